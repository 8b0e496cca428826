import { StackActions } from '@react-navigation/routers';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { outcomeOfUpload, uploadFileImage } from '#/api/fileUpload';
import { createQueue, outOfStorage } from '#/api/queue/queue';
import type { StoredFile } from '#/api/records/fileRecords';
import { PatientLeft, samePatient } from '#/api/transport/openRequests';
import { isNonBlankString } from '#/lib/utilities';
import { isPageOpen, replaceScreen } from '#/navigation/navService';
import { fileNameOf } from '#/platform/filePaths';
import { fileExists } from '#/platform/files';
import { uuidV1 } from '#/platform/uuid';
import type { AppServices } from '#/store/services';
import type { AppState, Dispatch, PlainAction, Reducer, Thunk } from '#/store/store';
import {
  actions,
  app,
  type FileEntry,
  fileOps,
  initialPhotoState,
  keepApp,
  type PhotoState,
  type TakenPhoto,
} from './photoState';

const IMAGE_GONE = 'Image no longer exists';

/** The step of an upload that failed, in the words that its entry keeps. */
const failedSteps = new WeakMap<FileEntry, string>();

const report = (event: string, reason: unknown) =>
  trackWithProperties(event, { [events.PROPERTIES_FAILED_REASON]: reason });

async function uploadAndSubmitEntry(entry: FileEntry, _: AppState, dispatch: Dispatch): Promise<StoredFile> {
  const { link } = entry.images[0];
  const isSamePatient = samePatient();
  failedSteps.set(entry, 'Upload failed');
  let uploadJobId: string;
  try {
    if (!(await fileExists(link))) {
      failedSteps.set(entry, IMAGE_GONE);
      throw new Error(`File does not exists: ${link}`);
    }
    if (!isSamePatient()) throw new PatientLeft(false);
    uploadJobId = uploadFileImage(link);
  } catch (error) {
    report(events.EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED, error);
    throw error;
  }
  dispatch({ type: actions.PROMISE_SUBMIT_ENTRY, tempId: entry.tempId, uploadJobId });
  const fileKey = await outcomeOfUpload(uploadJobId);
  // The storage takes a file without a session: only here does it show that the patient has left.
  if (!isSamePatient()) throw new PatientLeft(true);
  failedSteps.set(entry, 'Sync failed');
  try {
    return await fileOps().submitFileEntry({ createdAt: entry.createdAt, fileInfo: { fileKey } });
  } catch (error) {
    report(events.EVENT_CREATE_FILE_UPLOAD_FAILED, error);
    throw error;
  }
}

const waitingEntries = ({ photo }: AppState) => photo.offlineEntryIds.flatMap((id) => photo.offlineEntryMap[id] ?? []);

const queue = createQueue<FileEntry, StoredFile>({
  waiting: waitingEntries,
  keyOf: ({ tempId }) => tempId,
  // Longer than an upload takes at most: one that ended later would post the photo beside the next try's.
  longestWait: 120_000,
  promise: ({ tempId }) => ({ type: actions.PROMISE_SUBMIT_ENTRY, tempId, uploadJobId: null }),
  send: uploadAndSubmitEntry,
  // With the product back end nobody sees a file before its message, and the chat sends that only once.
  async findSent({ images }, { functionality }) {
    if (functionality.isHV) return undefined;
    const { files } = await fileOps().fileUploadList({ count: 50 });
    return files.find(({ fileInfo }) => fileNameOf(fileInfo.fileKey) === fileNameOf(images[0].link));
  },
  resolve: (entry, stored) => ({ type: actions.RESOLVE_SUBMIT_ENTRY, tempId: entry.tempId, entry, ...stored }),
  reject: (entry) => ({
    type: actions.REJECT_SUBMIT_ENTRY,
    tempId: entry.tempId,
    error: { message: failedSteps.get(entry) ?? 'Upload failed' },
  }),
});

export const submitNextQueuedFile = () => queue.start();

/** The photos that the chat is given, and the links through which shared files are shown. */
export function initPhoto(services: AppServices): Reducer<PhotoState> {
  keepApp(services);
  return photoReducer;
}

const imagesOf = (path: string) => [{ fileKey: null, link: path, thumbnailLink: path }];

function withEntry(state: PhotoState, tempId: string, changes: Partial<FileEntry>): PhotoState {
  const entry = state.offlineEntryMap[tempId];
  return entry
    ? { ...state, offlineEntryMap: { ...state.offlineEntryMap, [tempId]: { ...entry, ...changes } } }
    : state;
}

const dequeued = (state: PhotoState, tempId: string): PhotoState => ({
  ...state,
  offlineEntryIds: state.offlineEntryIds.filter((id) => id !== tempId),
});

const holdsJob = ({ offlineEntryMap }: PhotoState, jobId: string) =>
  Object.values(offlineEntryMap).some(({ uploadJobId }) => uploadJobId === jobId);

function restored(stored: Partial<PhotoState>): PhotoState {
  const entries = Object.entries(stored.offlineEntryMap ?? {});
  return {
    ...initialPhotoState,
    offlineEntryIds: stored.offlineEntryIds ?? [],
    offlineEntryMap: Object.fromEntries(
      entries.map(([id, entry]) => [id, { ...outOfStorage(entry), submitting: false, uploadJobId: null }]),
    ),
    entryMap: stored.entryMap ?? [],
    lastLoadTime: stored.lastLoadTime ?? null,
    entryMapFromWeb: stored.entryMapFromWeb ?? {},
    fileKeyPathMap: stored.fileKeyPathMap ?? {},
  };
}

const photoReducer: Reducer<PhotoState> = (state = initialPhotoState, action) => {
  queue.wakeOn(action);
  switch (action.type) {
    case 'CHAT::RESOLVE_SUBMIT_MESSAGE':
      action.asyncDispatch(submitNextQueuedFile());
      return state;
    case 'persist/REHYDRATE':
      return action.payload.photo ? restored(action.payload.photo) : state;
    case 'APP::LOGOUT_RESET':
      return initialPhotoState;
    case 'APP::SESSION_EXPIRED_RESET':
      return { ...initialPhotoState, offlineEntryIds: state.offlineEntryIds, offlineEntryMap: state.offlineEntryMap };

    case actions.NEW_PHOTO_SAVED: {
      if (app.store.getState().navService.currentRouteName === 'TakePhoto') {
        action.asyncDispatch(() => replaceScreen('PhotoPreview'));
      }
      const { uri, width, height } = action.data;
      return { ...state, uri, width, height, images: imagesOf(uri), createdAt: Date.now() };
    }
    case actions.ADD_OFFLINE_ENTRY: {
      const { entry } = action;
      action.asyncDispatch(submitNextQueuedFile());
      const offlineEntryMap = { ...state.offlineEntryMap, [entry.tempId]: entry };
      return { ...state, offlineEntryIds: [...state.offlineEntryIds, entry.tempId], offlineEntryMap };
    }
    case actions.PROMISE_SUBMIT_ENTRY: {
      const { tempId, uploadJobId } = action;
      return withEntry(state, tempId, { submitting: true, tried: true, error: null, uploadJobId });
    }
    case actions.RESOLVE_SUBMIT_ENTRY: {
      const { [action.tempId]: done, ...offlineEntryMap } = state.offlineEntryMap;
      return { ...dequeued(state, action.tempId), offlineEntryMap };
    }
    case actions.REJECT_SUBMIT_ENTRY: {
      const { tempId, error } = action;
      const failed = withEntry(state, tempId, { error, submitting: false });
      return error.message === IMAGE_GONE ? dequeued(failed, tempId) : failed;
    }

    case 'FILE_UPLOAD::RESOLVE_FILE_UPLOAD':
      if (!isNonBlankString(action.location)) {
        const reason = 'Can not find location header in successful upload response from AWS S3';
        report(events.EVENT_RESOLVE_FILE_UPLOAD_FAILED, reason);
      } else if (!holdsJob(state, action.jobId)) {
        const reason = 'Can not find tempId or offlineEntryMap[tempId] of successful upload';
        report(events.EVENT_RESOLVE_FILE_UPLOAD_FAILED, reason);
      }
      return state;
    case 'FILE_UPLOAD::REJECT_FILE_UPLOAD':
      if (!holdsJob(state, action.jobId)) {
        report(events.EVENT_REJECT_FILE_UPLOAD_FAILED, 'Can not find original photo for failed image upload');
      }
      return state;

    case actions.RESOLVE_GET_SIGNED_FILE_DOWNLOAD: {
      const { fileKey, linkType, link } = action;
      const links = { ...state.entryMapFromWeb[fileKey], [linkType]: link };
      return { ...state, entryMapFromWeb: { ...state.entryMapFromWeb, [fileKey]: links } };
    }
    case actions.SAVE_FILE_KEY_AND_LOCAL_PATH: {
      const { fileKey, linkType = 'link', path } = action.params;
      const paths = { ...state.fileKeyPathMap[fileKey], [linkType]: path };
      return { ...state, fileKeyPathMap: { ...state.fileKeyPathMap, [fileKey]: paths } };
    }
    case actions.PROMISE_GET_FILE_UPLOAD_LIST:
      return { ...state, loading: true, loadError: null };
    case actions.RESOLVE_GET_FILE_UPLOAD_LIST:
      return { ...state, loading: false, entryMap: action.files, pageInfo: action.pageInfo, lastLoadTime: Date.now() };
    case actions.REJECT_GET_FILE_UPLOAD_LIST:
      return { ...state, loading: false, loadError: action.error };
    default:
      return state;
  }
};

export const newPhotoSaved = (data: TakenPhoto): PlainAction => ({ type: actions.NEW_PHOTO_SAVED, data });

/** Announces a waiting picture to the chat, which posts it when it's uploaded. Once is enough; too late does nothing. */
export const preShareFile =
  ({ tempId, images }: { tempId: string; images: { link: string }[] }): Thunk<void> =>
  (dispatch, getState) => {
    if (!getState().photo.offlineEntryMap[tempId]) return;
    dispatch({ type: 'CHAT::PRE_SHARE_FILE', filePath: images[0].link, tempId });
  };

/** The chat hears of the picture first: its upload may end at once. */
export const selectPhotoAndShareToChat =
  (path: string, createdAt = Date.now()): Thunk<FileEntry> =>
  (dispatch) => {
    const entry = { tempId: `temp-${uuidV1()}`, images: imagesOf(path), createdAt };
    dispatch({ type: 'CHAT::PRE_SHARE_FILE', filePath: path, tempId: entry.tempId });
    dispatch({ type: actions.ADD_OFFLINE_ENTRY, entry });
    return entry;
  };

/** Sends the photo that was just taken, and goes on in the chat. */
export const savePhotoAndShareToChat = (): Thunk<void> => (dispatch, getState) => {
  const { uri, createdAt } = getState().photo;
  if (!uri) return;
  const entry = dispatch(selectPhotoAndShareToChat(uri, createdAt));
  // What lies under the chat stays open: a reading, or a meal that is being entered.
  if (!isPageOpen((page) => page === 'Chat')) app.navigation.dispatch(StackActions.popToTop());
  app.navigation.navigate({ routeName: 'Chat', params: { fileUpload: { ...entry } } });
};

/** The files that no clean-up may take: they are the only copies. */
export const waitingPhotoPaths = (state: AppState) => waitingEntries(state).map(({ images }) => images[0].link);
