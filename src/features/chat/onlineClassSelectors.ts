import type { ClassSession } from '#/api/records/chatRecords';
import { thisMinute } from '#/i18n/dates';
import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';
import { type ChatMessage, type ClassMessage, isGeneralMessage, isOnlineClassMessage, timetokenOf } from './messages';
import { heldMessages } from './state';

/** Class notices from before this day pop up only while they are unread. */
const CUT_OFF = timetokenOf(new Date(2021, 8, 29).getTime());
const NONE: string[] = [];

const systemMessages = createSelector([({ chat }) => heldMessages(chat)], (held) =>
  held.filter(({ subType }) => subType !== undefined),
);
const lastRead = ({ chat }: AppState): string | undefined => chat.lastReadTimestamp[chat.userUUID ?? ''];
const firstMarker = ({ chat }: AppState): string | undefined => chat.firstMarkerTimestamp[chat.userUUID ?? ''];
const readTokens = ({ chat }: AppState) => chat.systemMsgReadMarkerTimestamp[chat.userUUID ?? ''] ?? NONE;
const handledIds = ({ onlineClass }: AppState) => onlineClass.handledMessagesId;
const links = ({ photo }: AppState) => photo.entryMapFromWeb;

const isPending = ({ id, timetoken }: ChatMessage, read: string[], handled: string[]) =>
  !read.includes(timetoken) && !handled.includes(id);

export const isUpcoming = ({ expireTime }: ClassSession) => expireTime > Date.now();

/** The oldest announcement that the patient hasn't dealt with. Reading the chat, which doesn't list it, is no answer. */
export const generalMessagesSelector = createSelector(
  [systemMessages, firstMarker, readTokens, handledIds, links],
  (messages, tooOld, read, handled, linksOf) => {
    if (!tooOld) return null;
    const message = messages
      .filter((each) => isGeneralMessage(each) && each.timetoken > tooOld && isPending(each, read, handled))
      .at(-1);
    return message ? { ...message, picture: linksOf[message.fileKey ?? '']?.THUMBNAIL ?? message.bigPictureUrl } : null;
  },
);

/** Newest first, each with all sessions of its class. */
export const onlineClassAllMessagesSelector = createSelector(
  [systemMessages, ({ onlineClass }) => onlineClass.classMap, links, thisMinute],
  (messages, classMap, linksOf) =>
    messages.filter(isOnlineClassMessage).map((message): ClassMessage => {
      const { title = '', sessions = [], enrolled = null } = classMap[message.subjectId ?? ''] ?? {};
      const picture = linksOf[message.fileKey ?? '']?.THUMBNAIL ?? null;
      return { ...message, picture, title, classSessions: sessions, isOpen: sessions.some(isUpcoming), enrolled };
    }),
);

/** The oldest notice that the patient hasn't dealt with, of a class that can still be joined. */
export const onlineClassMessagesSelector = createSelector(
  [onlineClassAllMessagesSelector, lastRead, readTokens, handledIds, ({ onlineClass }) => onlineClass.receive],
  (messages, readUpTo, read, handled, receive): ClassMessage | null => {
    if (receive === false) return null;
    const isNews = ({ timetoken }: ChatMessage) => timetoken > CUT_OFF || timetoken > (readUpTo ?? CUT_OFF);
    const message = messages.filter((each) => isNews(each) && isPending(each, read, handled) && each.isOpen).at(-1);
    return message ? { ...message, classSessions: message.classSessions.filter(isUpcoming), manual: false } : null;
  },
);

export const onlineClassUnhandledMessagesSelector = createSelector(
  [onlineClassAllMessagesSelector, readTokens, handledIds],
  (messages, read, handled) =>
    messages.filter(({ id, timetoken }) => !read.includes(timetoken) || !handled.includes(id)),
);
