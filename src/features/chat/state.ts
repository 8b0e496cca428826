import type { ChatPayload } from '#/api/records/chatRecords';
import type { FileLinkType } from '#/api/records/fileRecords';
import type { MessageEvent } from '#/platform/messaging';
import type { AppServices } from '#/store/services';
import { createActions } from '#/store/store';
import type { ChatMessage, ClassMessage } from './messages';

export const actions = createActions(
  [
    'CHAT_TEXT_INPUT_CHANGE',
    'SEND_LAST_READ_MARKER',
    'SEND_SYSTEM_MSG_MARKER',
    'MARK_CURRENT_CHANNEL_READ',
    'MESSAGE_RECEIVED',
    'WS_MESSAGE_RECEIVED',
    'PROMISE_INITIALIZE',
    'REJECT_INITIALIZE',
    'RESOLVE_INITIALIZE_CHS',
    'PROMISE_LOAD_MORE',
    'RESOLVE_LOAD_MORE',
    'REJECT_LOAD_MORE',
    'REFRESH',
    'TOGGLE_SHARE_VIEW',
    'ADD_OFFLINE_MESSAGE',
    'PROMISE_SUBMIT_MESSAGE',
    'RESOLVE_SUBMIT_MESSAGE',
    'REJECT_SUBMIT_MESSAGE',
    'PRE_SHARE_FILE',
    'OPEN_SHARED_PHOTO',
    'DISMISS_SHARED_PHOTO',
    'CLOSE_ADD_CONTACTS_TUTORIAL',
    'DO_REFRESH_FILE_LINK',
    'ENROLL_ONLINE_CLASS',
    'CLOSE_ENROLL_ONLINE_CLASS',
    'INIT_CHAT_CHANNEL',
    'PROMISE_LOAD_UPCOMING_MESSAGE',
    'RESOLVE_LOAD_UPCOMING_MESSAGE',
    'REJECT_LOAD_UPCOMING_MESSAGE',
  ],
  'CHAT',
);

declare module '#/store/store' {
  interface ActionFields {
    'CHAT::INIT_CHAT_CHANNEL': {};
    'CHAT::REFRESH': {};
    'CHAT::PROMISE_INITIALIZE': {};
    'CHAT::RESOLVE_INITIALIZE_CHS': { newState: Credentials };
    'CHAT::REJECT_INITIALIZE': { error: unknown };
    'CHAT::MESSAGE_RECEIVED': { data: MessageEvent<ChatPayload> };
    'CHAT::WS_MESSAGE_RECEIVED': { data: SocketEnvelope };

    'CHAT::PROMISE_LOAD_MORE': { searchTimeToken: string };
    'CHAT::RESOLVE_LOAD_MORE': HistoryPage;
    'CHAT::REJECT_LOAD_MORE': { error: { message: string } };
    'CHAT::PROMISE_LOAD_UPCOMING_MESSAGE': { patientId: string };
    'CHAT::RESOLVE_LOAD_UPCOMING_MESSAGE': HistoryPage;
    'CHAT::REJECT_LOAD_UPCOMING_MESSAGE': { error: { message: string } };

    /** A message of the patient's, to be sent as soon as it can be. */
    'CHAT::ADD_OFFLINE_MESSAGE': { id: string; payload: ChatPayload; channel: string };
    'CHAT::PROMISE_SUBMIT_MESSAGE': { reqId: string };
    'CHAT::RESOLVE_SUBMIT_MESSAGE': { reqId: string };
    'CHAT::REJECT_SUBMIT_MESSAGE': { reqId: string; error: unknown };
    'CHAT::PRE_SHARE_FILE': { filePath: string; tempId: string };

    'CHAT::SEND_LAST_READ_MARKER': { timetoken: string };
    'CHAT::MARK_CURRENT_CHANNEL_READ': {};
    'CHAT::SEND_SYSTEM_MSG_MARKER': { timeToken: string; isOnlineClass?: boolean };

    'CHAT::CHAT_TEXT_INPUT_CHANGE': { value: string | null };
    'CHAT::TOGGLE_SHARE_VIEW': { showShareView: boolean };
    'CHAT::CLOSE_ADD_CONTACTS_TUTORIAL': {};
    'CHAT::ENROLL_ONLINE_CLASS': { data: ClassMessage };
    'CHAT::CLOSE_ENROLL_ONLINE_CLASS': {};
    'CHAT::OPEN_SHARED_PHOTO': { params: ViewedSharedFile };
    'CHAT::DO_REFRESH_FILE_LINK': { fileKey: string; link: string; linkType: FileLinkType };
    'CHAT::DISMISS_SHARED_PHOTO': {};
  }
}

/** One element of the socket's transmissions. */
interface SocketEnvelope {
  /** The lowest builds that may show it. */
  build_version?: { ios?: number; android?: number };
  /** As JSON text. */
  payload: string;
  timetoken: string;
}

export interface HistoryPage {
  /** In the reverse of the service's order. */
  messages: { entry: ChatPayload; timetoken: string }[];
  startTimeToken: string;
  endTimeToken: string;
  hasMore: boolean;
  patientId: string;
  /** The timetoken below which it was asked for; none for the conversation's newest items. */
  below?: string;
}

export type Credentials = Pick<
  ChatState,
  'userUUID' | 'publishKey' | 'subscribeKey' | 'authKey' | 'channels' | 'chs_channels' | 'chs_channel_group'
>;

export interface OfflineMessageRequest {
  id: string;
  payload: ChatPayload;
  channel: string;
  timetoken: string;
  /** The payload as the screens show it while it waits. */
  message: ChatPayload;
  error?: unknown;
  attempts?: number;
  /** It has gone out before, and may have arrived. */
  tried?: boolean | 'perhaps';
}

/** A shared file on its way to the chat; older versions stored its path alone. */
export type PreSharedFile = { filePath: string; tempId: string } | string;

export interface ViewedSharedFile {
  file: { fileKey: string; link?: string };
  isPDF?: boolean;
  time: number;
  /** The phone's own copy of a PDF. */
  linkPath?: string;
}

export interface ChatState {
  /** Pages are merged into the held messages; otherwise the next one replaces them. */
  loadLatestMessage: boolean;
  initialized: boolean;
  initializing: boolean;
  initializationError: unknown;
  publishKey: string | null;
  subscribeKey: string | null;
  authKey: string | null;
  /** The patient's chat id. */
  userUUID: string | null;
  channels: (string | { uuid: string; teamId: string; description: string })[];
  chs_channels?: string[];
  chs_channel_group?: string;
  /** These six by channel. Messages are held newest first. */
  messages: Record<string, ChatMessage[]>;
  lastReadTimestamp: Record<string, string>;
  lastMarkerTimestamp: Record<string, string>;
  /** The marker that this phone knew first: announcements from before it are too old to pop up. */
  firstMarkerTimestamp: Record<string, string>;
  systemMsgReadMarkerTimestamp: Record<string, string[]>;
  unreadCount: Record<string, number>;
  loadingMore: boolean;
  loadMoreError: { message: string } | null;
  hasMore: boolean;
  loadingUpcoming: boolean;
  /** The conversation has changed since the newest page was asked for. */
  upcomingOutdated: boolean;
  /** The timetokens between which the pages have brought every item, markers included. */
  paged: { oldest: string; newest: string } | null;
  chatTextInputValue: string | null;
  showShareView: boolean;
  /** Messages that the back end hasn't taken yet, oldest first. */
  offlineMessageRequests: OfflineMessageRequest[];
  submittingMessage: boolean;
  submittingMessageId: string | null;
  preShareFiles: PreSharedFile[];
  viewSharedPhoto: ViewedSharedFile | null;
  displayTutorialAndroid: boolean;
  displayEnrollOnlineClass: boolean;
  enrollOnlineClassMessage: ClassMessage | null;
}

export const initialChatState: ChatState = {
  loadLatestMessage: false,
  initialized: false,
  initializing: false,
  initializationError: null,
  publishKey: null,
  subscribeKey: null,
  authKey: null,
  userUUID: null,
  channels: [],
  messages: {},
  lastReadTimestamp: {},
  lastMarkerTimestamp: {},
  firstMarkerTimestamp: {},
  systemMsgReadMarkerTimestamp: {},
  unreadCount: {},
  loadingMore: false,
  loadMoreError: null,
  hasMore: true,
  loadingUpcoming: false,
  upcomingOutdated: false,
  paged: null,
  chatTextInputValue: null,
  showShareView: false,
  offlineMessageRequests: [],
  submittingMessage: false,
  submittingMessageId: null,
  preShareFiles: [],
  viewSharedPhoto: null,
  displayTutorialAndroid: true,
  displayEnrollOnlineClass: false,
  enrollOnlineClassMessage: null,
};

export let app: AppServices;

export const keepApp = (services: AppServices) => {
  app = services;
};

/** The Chat route is the current one, and the patient can see it. */
export function isChatShown() {
  const { navService, appState } = app.store.getState();
  return navService.currentRouteName === 'Chat' && appState.appState !== 'background';
}

const NO_MESSAGES: ChatMessage[] = [];

/** The patient's own conversation, newest first. */
export const heldMessages = ({ messages, userUUID }: ChatState) => messages[userUUID ?? ''] ?? NO_MESSAGES;
