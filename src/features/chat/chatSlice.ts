import { outOfStorage } from '#/api/queue/queue';
import { memberIdOf } from '#/api/transport/productBackend';
import { setAppBadge } from '#/platform/appBadge';
import { fileExists } from '#/platform/files';
import type { AppServices } from '#/store/services';
import type { Action, PlainAction, Reducer, Thunk } from '#/store/store';
import { loadMore, reduceHistory } from './history';
import { reduceLiveMessages } from './liveMessages';
import type { ClassMessage } from './messages';
import { flushOfflineMessages, reduceQueue } from './outgoingQueue';
import { refreshSignedFileDownloadLink, saveFileKeyAndPath } from './photoLinks';
import type { PhotoState } from './photoState';
import { reduceReadMarkers } from './readMarkers';
import { actions, app, type ChatState, initialChatState, keepApp, type ViewedSharedFile } from './state';
import { endTransports, forgetTransports, initialize, prepareRestart, startTransport } from './transports';

/** Enough to read without a network. A long conversation would outgrow what a phone stores under one key. */
const STORED_MESSAGES = 200;

export function initChat(services: AppServices): Reducer<ChatState> {
  keepApp(services);
  forgetTransports();
  return (state = initialChatState, action) => REDUCERS.reduce((before, reduce) => reduce(before, action), state);
}

const REDUCERS = [reduceLifecycle, reduceHistory, reduceLiveMessages, reduceQueue, reduceReadMarkers, reduceView];

/** What outlives a restart of the chat or of the app: all else, the keys above all, comes with the next start-up. */
const lastingOf = (chat: Partial<ChatState>) => ({
  messages: chat.messages ?? {},
  offlineMessageRequests: chat.offlineMessageRequests ?? [],
  userUUID: chat.userUUID ?? null,
  unreadCount: chat.unreadCount ?? {},
  lastReadTimestamp: chat.lastReadTimestamp ?? {},
  lastMarkerTimestamp: chat.lastMarkerTimestamp ?? {},
  firstMarkerTimestamp: chat.firstMarkerTimestamp ?? chat.lastReadTimestamp ?? {},
  systemMsgReadMarkerTimestamp: chat.systemMsgReadMarkerTimestamp ?? {},
  preShareFiles: chat.preShareFiles ?? [],
  channels: chat.channels ?? [],
  chatTextInputValue: chat.chatTextInputValue ?? null,
  displayTutorialAndroid: chat.displayTutorialAndroid ?? false,
});

export function persistedChat(chat: ChatState) {
  const newest = Object.entries(chat.messages).map(([key, list]) => [key, list.slice(0, STORED_MESSAGES)]);
  return lastingOf({ ...chat, messages: Object.fromEntries(newest) });
}

/** A photo that neither queue has would stay an empty bubble for ever: the app ended before it was stored. */
function restored(stored: Partial<ChatState>, photo?: Partial<PhotoState>): ChatState {
  const chat = { ...initialChatState, ...lastingOf(stored) };
  const isOnItsWay = (tempId: string) =>
    !photo || photo.offlineEntryMap?.[tempId] || chat.offlineMessageRequests.some(({ id }) => id === tempId);
  return {
    ...chat,
    offlineMessageRequests: chat.offlineMessageRequests.map(outOfStorage),
    preShareFiles: chat.preShareFiles.filter((file) => typeof file === 'string' || isOnItsWay(file.tempId)),
  };
}

/** A message that is being sent stays so. */
const keepingReset = (state: ChatState): ChatState => ({
  ...initialChatState,
  ...lastingOf(state),
  submittingMessage: state.submittingMessage,
  submittingMessageId: state.submittingMessageId,
});

const withoutPatient = ({ displayTutorialAndroid }: ChatState) => ({ ...initialChatState, displayTutorialAndroid });

function reduceLifecycle(state: ChatState, action: Action): ChatState {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return action.payload.chat ? restored(action.payload.chat, action.payload.photo) : state;
    case 'AUTH::LOGIN':
      return { ...state, userUUID: memberIdOf(action.user.id) };

    // Whether the patient's unsent work stays is for the reset that follows to say.
    case 'AUTH::PROMISE_LOGOUT':
    case 'APP::SESSION_EXPIRED_RESET':
    case 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED':
      endTransports();
      setAppBadge(0);
      return keepingReset(state);
    case 'APP::LOGOUT_RESET':
      endTransports();
      setAppBadge(0);
      return withoutPatient(state);

    case actions.INIT_CHAT_CHANNEL:
      action.asyncDispatch([initialize(), loadMore(), flushOfflineMessages()]);
      return state;
    case actions.REFRESH:
    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
      prepareRestart();
      action.asyncDispatch(initialize());
      // The share sheet sends the app to the background while a file is being looked at.
      return { ...keepingReset(state), viewSharedPhoto: state.viewSharedPhoto };
    case 'NET_INFO::CONNECTION_CHANGE':
      // Without a network the start-up failed, or the messaging service's client has given up.
      if (action.isConnected && (state.initialized || state.initializationError)) action.asyncDispatch(initialize());
      return state;
    case 'NET_INFO::CONNECTION_RENEWED':
      if (state.initializationError) action.asyncDispatch(initialize());
      return state;

    case actions.PROMISE_INITIALIZE: {
      const cleared = { initializationError: null, loadMoreError: null, loadingMore: false };
      return { ...state, ...cleared, initialized: false, initializing: true };
    }
    case actions.RESOLVE_INITIALIZE_CHS:
      action.asyncDispatch([loadMore(), startTransport(action.newState), flushOfflineMessages()]);
      return { ...state, ...action.newState, initialized: true, initializing: false };
    case actions.REJECT_INITIALIZE:
      return { ...state, initialized: false, initializing: false, initializationError: action.error };
    default:
      return state;
  }
}

/** A copy on the phone is used only while it's there: clearing the app's storage takes it. */
const findFile =
  (fileKey: string, isPDF?: boolean): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const path = getState().photo.fileKeyPathMap[fileKey]?.link;
    const isThere = path !== undefined && (await fileExists(path).catch(() => false));
    if (path && !isThere) dispatch(saveFileKeyAndPath({ fileKey }));
    if (!isThere || !isPDF) await dispatch(refreshSignedFileDownloadLink(fileKey, 'REGULAR'));
  };

function reduceView(state: ChatState, action: Action): ChatState {
  const viewed = state.viewSharedPhoto;
  switch (action.type) {
    case actions.CHAT_TEXT_INPUT_CHANGE:
      return action.value === state.chatTextInputValue ? state : { ...state, chatTextInputValue: action.value };
    case actions.TOGGLE_SHARE_VIEW:
      return action.showShareView === state.showShareView ? state : { ...state, showShareView: action.showShareView };
    case actions.CLOSE_ADD_CONTACTS_TUTORIAL:
      return state.displayTutorialAndroid ? { ...state, displayTutorialAndroid: false } : state;
    case actions.ENROLL_ONLINE_CLASS:
      return { ...state, displayEnrollOnlineClass: true, enrollOnlineClassMessage: action.data };
    case actions.CLOSE_ENROLL_ONLINE_CLASS:
      return { ...state, displayEnrollOnlineClass: false };

    case actions.OPEN_SHARED_PHOTO: {
      const { file, isPDF } = action.params;
      if (file.fileKey) action.asyncDispatch(findFile(file.fileKey, isPDF));
      const linkPath = isPDF ? app.store.getState().photo.fileKeyPathMap[file.fileKey]?.link : undefined;
      return { ...state, viewSharedPhoto: { ...action.params, linkPath } };
    }
    case 'NET_INFO::CONNECTION_CHANGE':
      if (action.isConnected && viewed && !viewed.file.link) {
        action.asyncDispatch(findFile(viewed.file.fileKey, viewed.isPDF));
      }
      return state;
    case 'PHOTO::SAVE_FILE_KEY_AND_LOCAL_PATH': {
      const isLost = viewed?.file.fileKey === action.params.fileKey && !action.params.path;
      return isLost ? { ...state, viewSharedPhoto: { ...viewed, linkPath: undefined } } : state;
    }
    case actions.DO_REFRESH_FILE_LINK:
      if (viewed?.file.fileKey !== action.fileKey) return state;
      return { ...state, viewSharedPhoto: { ...viewed, file: { ...viewed.file, link: action.link } } };
    case actions.DISMISS_SHARED_PHOTO:
      return { ...state, viewSharedPhoto: null };
    default:
      return state;
  }
}

export const initChatChannel = (): PlainAction => ({ type: actions.INIT_CHAT_CHANNEL });
export const refresh = (): PlainAction => ({ type: actions.REFRESH });
export const toggleShareView = (show: boolean): PlainAction => ({
  type: actions.TOGGLE_SHARE_VIEW,
  showShareView: show,
});
export const chatTextInputChange = (value: string | null): PlainAction => ({
  type: actions.CHAT_TEXT_INPUT_CHANGE,
  value,
});
export const closeTutorial = (): PlainAction => ({ type: actions.CLOSE_ADD_CONTACTS_TUTORIAL });
export const enrollOnlineClass = (data: ClassMessage): PlainAction => ({ type: actions.ENROLL_ONLINE_CLASS, data });
export const closeEnrollOnlineClass = (): PlainAction => ({ type: actions.CLOSE_ENROLL_ONLINE_CLASS });
export const openSharedPhoto = (params: ViewedSharedFile): PlainAction => ({ type: actions.OPEN_SHARED_PHOTO, params });
export const dismissSharedPhoto = (): PlainAction => ({ type: actions.DISMISS_SHARED_PHOTO });
