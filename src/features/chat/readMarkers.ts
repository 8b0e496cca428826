import { trackWithProperties } from '#/analytics/client';
import { EVENT_CHAT_ACK_ERROR, EVENT_CHAT_ACK_SUCCESS } from '#/analytics/events';
import { publishMessage } from '#/api/chatApi';
import type { ChatPayload } from '#/api/records/chatRecords';
import { samePatient } from '#/api/transport/openRequests';
import { setAppBadge } from '#/platform/appBadge';
import type { Action, AppState, Thunk } from '#/store/store';
import { isSystemMarker, tokenAfter, unreadIn } from './messages';
import { actions, type ChatState, heldMessages, isChatShown } from './state';

/** Markers go beside the queue: one that fails isn't worth sending later. */
async function publishMarker(state: AppState, step: string, fields?: ChatPayload) {
  const publisher = state.chat.userUUID ?? '';
  try {
    const response = await publishMessage(state, publisher, { type: 'ACK', publisher, ...fields });
    trackWithProperties(EVENT_CHAT_ACK_SUCCESS, { step, response });
    return true;
  } catch (error) {
    trackWithProperties(EVENT_CHAT_ACK_ERROR, { step, error });
    return false;
  }
}

const systemMarkerOf = (msgTimeToken: string): ChatPayload => ({ type: 'ACK', subType: 'systemMsg', msgTimeToken });

/** Tells the care team and the patient's other phones that everything has been read, unless they know. */
export const placeLastReadMarker = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { auth, chat } = getState();
  const { userUUID } = chat;
  if (!auth.isLoggedIn || !userUUID) return;
  dispatch({ type: actions.MARK_CURRENT_CHANNEL_READ });
  const marker = chat.lastMarkerTimestamp[userUUID];
  const held = heldMessages(chat);
  const latest = held.find(({ publisher }) => publisher !== userUUID);
  if (marker && (!latest || latest.timetoken < marker)) return;
  const isSamePatient = samePatient();
  const placed = await publishMarker(getState(), 'placeLastReadMarker');
  // The phone's clock may be wrong. With nothing to go by, the marker's own time comes with the next page.
  if (!placed || held.length === 0 || !isSamePatient()) return;
  dispatch({ type: actions.SEND_LAST_READ_MARKER, timetoken: tokenAfter(held[0].timetoken) });
};

/** Marks one announcement or class notice as read. */
export const placeSystemMsgReadMarker =
  (timeToken: string, isOnlineClass?: boolean): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { chat, netInfo } = getState();
    if (!netInfo.isConnected || !chat.userUUID) return;
    if (chat.systemMsgReadMarkerTimestamp[chat.userUUID]?.includes(timeToken)) return;
    dispatch({ type: actions.SEND_SYSTEM_MSG_MARKER, timeToken, isOnlineClass });
    await publishMarker(getState(), 'placeSystemMsgReadMarker', systemMarkerOf(timeToken));
  };

function withUnread(state: ChatState, key: string, unread: number): ChatState {
  setAppBadge(unread);
  return state.unreadCount[key] === unread ? state : { ...state, unreadCount: { ...state.unreadCount, [key]: unread } };
}

/** An answer may have come since the marker was placed. */
export const readUpTo = (state: ChatState, timetoken: string, key: string): ChatState => ({
  ...withUnread(state, key, isChatShown() ? 0 : unreadIn(state.messages[key] ?? [], key, timetoken)),
  lastMarkerTimestamp: { ...state.lastMarkerTimestamp, [key]: timetoken },
  lastReadTimestamp: { ...state.lastReadTimestamp, [key]: timetoken },
  firstMarkerTimestamp: { [key]: timetoken, ...state.firstMarkerTimestamp },
});

/** Takes what the patient's markers say of announcements and class notices. */
export function withSystemMessagesRead(state: ChatState, entries: ChatPayload[], key: string): ChatState {
  const before = state.systemMsgReadMarkerTimestamp[key] ?? [];
  const tokens = entries.filter(isSystemMarker).map(({ msgTimeToken }) => `${msgTimeToken}`);
  const read = [...new Set([...before, ...tokens.filter((token) => /^\d+$/.test(token))])];
  return { ...state, systemMsgReadMarkerTimestamp: { ...state.systemMsgReadMarkerTimestamp, [key]: read } };
}

export function reduceReadMarkers(state: ChatState, action: Action): ChatState {
  const key = state.userUUID ?? '';
  switch (action.type) {
    case actions.SEND_LAST_READ_MARKER:
      return readUpTo(state, action.timetoken, key);
    case actions.MARK_CURRENT_CHANNEL_READ:
      return withUnread(state, key, 0);
    case actions.SEND_SYSTEM_MSG_MARKER:
      return withSystemMessagesRead(state, [systemMarkerOf(action.timeToken)], key);
    default:
      return state;
  }
}
