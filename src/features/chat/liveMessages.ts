import type { ChatPayload } from '#/api/records/chatRecords';
import { isAndroid } from '#/platform/os';
import type { Action, AsyncDispatch } from '#/store/store';
import { loadsFor, withMessages, withoutConfirmedFiles } from './arrivals';
import { loadUpcomingMessages } from './history';
import { isMarker, isSystemMarker } from './messages';
import { placeLastReadMarker, readUpTo, withSystemMessagesRead } from './readMarkers';
import { actions, app, type ChatState, isChatShown } from './state';

interface Delivery {
  entry: ChatPayload;
  timetoken: string;
  /** The conversation that it belongs to. */
  key?: string;
}

function receive(state: ChatState, { entry, timetoken, key }: Delivery, asyncDispatch: AsyncDispatch): ChatState {
  // A notice says no more than that the conversation has changed.
  if (entry.patient && entry.patient === state.userUUID) {
    asyncDispatch(loadUpcomingMessages(entry.patient));
    return state;
  }
  if (!key) return state;
  const { arrived, preShareFiles } = withoutConfirmedFiles(state.preShareFiles, [{ entry, timetoken }]);
  const { messages, added } = withMessages(state.messages[key] ?? [], arrived);
  if (added.length === 0) return state;
  const marking = isChatShown() && entry.publisher !== state.userUUID ? [placeLastReadMarker()] : [];
  asyncDispatch([...loadsFor(added), ...marking]);
  return { ...state, messages: { ...state.messages, [key]: messages }, preShareFiles };
}

/** What either transport delivers. */
export function reduceLiveMessages(state: ChatState, action: Action): ChatState {
  switch (action.type) {
    case actions.MESSAGE_RECEIVED: {
      const { channel, message, publisher, timetoken } = action.data;
      const key = channel.slice(channel.lastIndexOf('-') + 1);
      const entry = { publisher, ...message };
      if (!isMarker(entry)) return receive(state, { entry, timetoken, key }, action.asyncDispatch);
      if (entry.publisher !== state.userUUID) return state;
      return isSystemMarker(entry) ? withSystemMessagesRead(state, [entry], key) : readUpTo(state, timetoken, key);
    }
    case actions.WS_MESSAGE_RECEIVED: {
      const { build_version, payload, timetoken } = action.data;
      const entry: ChatPayload = JSON.parse(payload);
      const lowestBuild = build_version?.[isAndroid() ? 'android' : 'ios'] ?? 0;
      if (isMarker(entry) || Number(app.store.getState().deviceInfo.buildNumber) < lowestBuild) return state;
      return receive(state, { entry, timetoken, key: entry.patient }, action.asyncDispatch);
    }
    default:
      return state;
  }
}
