import { trackWithProperties } from '#/analytics/client';
import { EVENT_SEND_OFFLINE_MESSAGE_FAILED, EVENT_SEND_OFFLINE_MESSAGE_SUCCESS } from '#/analytics/events';
import { getHistoryMessages, publishMessage } from '#/api/chatApi';
import { createQueue } from '#/api/queue/queue';
import type { Action } from '#/store/store';
import { loadUpcomingMessages } from './history';
import { timetokenOf } from './messages';
import { chatIdOf, shareFile } from './outgoingMessages';
import { actions, type ChatState, type OfflineMessageRequest, type PreSharedFile } from './state';

/** How many of the newest items are searched for a message whose answer was lost. */
const SEARCHED = 100;

const queue = createQueue<OfflineMessageRequest, unknown>({
  waiting: ({ chat }) => chat.offlineMessageRequests,
  keyOf: ({ id }) => id,
  promise: ({ id }) => ({ type: actions.PROMISE_SUBMIT_MESSAGE, reqId: id }),
  // Older versions queued messages without sender and channel. The id tells a message again in the history.
  send: ({ id, channel, payload }, state) =>
    publishMessage(state, channel || chatIdOf(state), {
      ...payload,
      publisher: payload.publisher || chatIdOf(state),
      tempId: id,
    }),
  async findSent({ id }, state) {
    const items = await getHistoryMessages(state, { patientIds: [chatIdOf(state)], count: SEARCHED, origin: 'new' });
    return items.find(({ payload }) => payload?.tempId === id)?.timestamp;
  },
  resolve({ id }, response) {
    trackWithProperties(EVENT_SEND_OFFLINE_MESSAGE_SUCCESS, { response });
    return { type: actions.RESOLVE_SUBMIT_MESSAGE, reqId: id };
  },
  reject(req, error) {
    trackWithProperties(EVENT_SEND_OFFLINE_MESSAGE_FAILED, { error, req });
    return { type: actions.REJECT_SUBMIT_MESSAGE, reqId: req.id, error };
  },
});

export const flushOfflineMessages = () => queue.start();

const changed = (
  { offlineMessageRequests }: ChatState,
  id: string,
  change: (request: OfflineMessageRequest) => Partial<OfflineMessageRequest>,
) => offlineMessageRequests.map((request) => (request.id === id ? { ...request, ...change(request) } : request));

const isAnnounced = (files: PreSharedFile[], tempId: string) =>
  files.some((file) => typeof file !== 'string' && file.tempId === tempId);

const NOT_SUBMITTING = { submittingMessage: false, submittingMessageId: null };

export function reduceQueue(state: ChatState, action: Action): ChatState {
  queue.wakeOn(action);
  switch (action.type) {
    case actions.ADD_OFFLINE_MESSAGE: {
      const { id, payload, channel } = action;
      // A photo is uploaded again when the app ended too soon to note that its message had gone out.
      const tried = payload.type === 'fileUpload' && { tried: true };
      const request = { id, payload, channel, timetoken: timetokenOf(Date.now()), message: { ...payload }, ...tried };
      const waiting = state.offlineMessageRequests;
      const offlineMessageRequests = waiting.some((queued) => queued.id === id) ? waiting : [...waiting, request];
      action.asyncDispatch(flushOfflineMessages());
      return { ...state, offlineMessageRequests, showShareView: false };
    }
    case actions.PROMISE_SUBMIT_MESSAGE: {
      const offlineMessageRequests = changed(state, action.reqId, () => ({ tried: true }));
      return { ...state, offlineMessageRequests, submittingMessage: true, submittingMessageId: action.reqId };
    }
    case actions.RESOLVE_SUBMIT_MESSAGE: {
      if (state.userUUID) action.asyncDispatch(loadUpcomingMessages(state.userUUID));
      const offlineMessageRequests = state.offlineMessageRequests.filter(({ id }) => id !== action.reqId);
      return { ...state, offlineMessageRequests, ...NOT_SUBMITTING };
    }
    case actions.REJECT_SUBMIT_MESSAGE: {
      const { reqId, error } = action;
      const offlineMessageRequests = changed(state, reqId, ({ attempts = 0 }) => ({ error, attempts: attempts + 1 }));
      return { ...state, offlineMessageRequests, ...NOT_SUBMITTING };
    }

    // What the history has needn't wait, whatever became of the answer to its sending.
    case actions.RESOLVE_LOAD_MORE:
    case actions.RESOLVE_LOAD_UPCOMING_MESSAGE: {
      const waiting = state.offlineMessageRequests;
      const arrived = waiting.filter(({ id }) => action.messages.some(({ entry }) => entry.tempId === id));
      if (arrived.length === 0) return state;
      // The lost answer has stopped those behind it.
      if (arrived.some(({ error }) => error)) action.asyncDispatch(flushOfflineMessages());
      return { ...state, offlineMessageRequests: waiting.filter((request) => !arrived.includes(request)) };
    }

    case actions.PRE_SHARE_FILE: {
      const { filePath, tempId } = action;
      if (isAnnounced(state.preShareFiles, tempId)) return state;
      return { ...state, preShareFiles: [...state.preShareFiles, { filePath, tempId }], showShareView: false };
    }
    case 'PHOTO::RESOLVE_SUBMIT_ENTRY':
      if (isAnnounced(state.preShareFiles, action.tempId)) action.asyncDispatch(shareFile(action));
      return state;
    default:
      return state;
  }
}
