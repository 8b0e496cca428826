import { trackWithProperties } from '#/analytics/client';
import { EVENT_CHAT_ACK_ERROR, EVENT_CHAT_ACK_SUCCESS } from '#/analytics/events';
import { publishMessage } from '#/api/chatApi';
import type { ChatPayload } from '#/api/records/chatRecords';
import { setAppBadge } from '#/platform/appBadge';
import type { Action, AppState, Thunk } from '#/store/store';
import { timetokenOf } from './messages';
import { actions, type ChatState, heldMessages } from './state';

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

/** Tells the care team and the patient's other phones that everything has been read, unless they know. */
export const placeLastReadMarker = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { auth, chat } = getState();
  const { userUUID } = chat;
  if (!auth.isLoggedIn || !userUUID) return;
  const marker = chat.lastMarkerTimestamp[userUUID];
  const latest = heldMessages(chat).find(({ publisher }) => publisher !== userUUID);
  const needed = !marker || (latest !== undefined && latest.timetoken >= marker);
  const placed = needed && (await publishMarker(getState(), 'placeLastReadMarker'));
  if (getState().chat.userUUID !== userUUID) return;
  if (placed) dispatch({ type: actions.SEND_LAST_READ_MARKER, timetoken: timetokenOf(Date.now()) });
  else dispatch({ type: actions.MARK_CURRENT_CHANNEL_READ });
};

/** Marks one announcement or class notice as read. */
export const placeSystemMsgReadMarker =
  (timeToken: string, isOnlineClass?: boolean): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { chat, netInfo } = getState();
    if (!netInfo.isConnected || !chat.userUUID) return;
    const needed = isOnlineClass
      ? !chat.systemMsgReadMarkerTimestamp[chat.userUUID]?.includes(timeToken)
      : (chat.lastReadTimestamp[chat.userUUID] ?? '') <= timeToken;
    if (!needed) return;
    dispatch({ type: actions.SEND_SYSTEM_MSG_MARKER, timeToken, isOnlineClass });
    await publishMarker(getState(), 'placeSystemMsgReadMarker', { subType: 'systemMsg', msgTimeToken: timeToken });
  };

function withoutUnread(state: ChatState, key: string): ChatState {
  setAppBadge(0);
  return state.unreadCount[key] === 0 ? state : { ...state, unreadCount: { ...state.unreadCount, [key]: 0 } };
}

export const readUpTo = (state: ChatState, timetoken: string, key: string): ChatState => ({
  ...withoutUnread(state, key),
  lastMarkerTimestamp: { ...state.lastMarkerTimestamp, [key]: timetoken },
  lastReadTimestamp: { ...state.lastReadTimestamp, [key]: timetoken },
});

export function reduceReadMarkers(state: ChatState, action: Action): ChatState {
  const key = state.userUUID ?? '';
  switch (action.type) {
    case actions.SEND_LAST_READ_MARKER:
      return readUpTo(state, action.timetoken, key);
    case actions.MARK_CURRENT_CHANNEL_READ:
      return withoutUnread(state, key);
    case actions.SEND_SYSTEM_MSG_MARKER: {
      const read = [...new Set([...(state.systemMsgReadMarkerTimestamp[key] ?? []), action.timeToken])];
      return { ...state, systemMsgReadMarkerTimestamp: { ...state.systemMsgReadMarkerTimestamp, [key]: read } };
    }
    default:
      return state;
  }
}
