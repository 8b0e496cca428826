import { trackWithProperties } from '#/analytics/client';
import { EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { canLoad } from '#/api/load';
import type { Topic } from '#/api/topics';
import { isSessionOver } from '#/api/transport/failureText';
import { write } from '#/api/write';
import { isNonBlankString } from '#/lib/utilities';
import { isPageOpen, replaceScreen } from '#/navigation/navService';
import { deleteFile, fileExists } from '#/platform/files';
import type { Action, AppState, PlainAction, Thunk } from '#/store/store';

export interface SendFailure {
  title: string;
  description: string;
}

/** One picture on its way from the camera to the back end. */
export interface NewPicture {
  uri: string | null;
  width?: number | null;
  height?: number | null;
  /** The key comes once the storage has the picture: another try only has to record it. */
  fileInfo?: { fileKey: string | null; link: string };
  uploadJobId?: string;
  /** The picture that is on its way. The patient may have taken another one since. */
  sentUri?: string | null;
  submitting: boolean;
  errorMessage?: SendFailure;
}

const sendFailure = (description: string): SendFailure => ({ title: 'Upload failed', description });

const discard = (uri: string | null | undefined) =>
  uri && deleteFile(uri).catch((error) => console.log('picture', error));

/** Deletes the picture's file, which nothing else names, and that of an earlier one that is on its way. */
export function discardPicture({ uri, sentUri, submitting }: NewPicture) {
  for (const file of new Set([uri, submitting ? sentUri : null])) discard(file);
}

interface PictureRoad<Response> {
  prefix: 'USER_AVATAR' | 'INSURANCE_CARD';
  /** What the actions of the upload call it. */
  kind: 'AVATAR' | 'INSURANCE_CARD';
  topic: Topic;
  /** What usage events call it. */
  type: string;
  camera: 'TakeAvatarPhoto' | 'TakeInsuranceCardPhoto';
  preview: 'AvatarPhotoPreview' | 'InsuranceCardPreview';
  pictureOf(state: AppState): NewPicture;
  /** Gives the job's id. */
  upload(path: string): string;
  /** Names the stored file in the patient's record. */
  record(fileKey: string, state: AppState): Promise<Response>;
  /** Looks for a record whose answer was lost. Needed where a second one would double it. */
  findRecord?(fileKey: string): Promise<Response | undefined>;
  resolve(response: Response): PlainAction;
  noLocationEvent: string;
  recordFailedEvent: string;
}

const NO_LOCATION = 'Can not find location header in successful upload response from AWS S3';

/**
 * A new picture's way from the camera over its preview to the back end, in two halves: the file goes to the storage, and
 * then its key into the patient's record.
 */
export function createPicture<Response>(road: PictureRoad<Response>) {
  const { prefix, kind } = road;
  const SAVED = `${prefix}::NEW_PHOTO_SAVED` as const;
  const PROMISE = `${prefix}::PROMISE_SUBMIT_ENTRY` as const;
  const RESOLVE = `${prefix}::RESOLVE_SUBMIT_ENTRY` as const;
  const REJECT = `${prefix}::REJECT_SUBMIT_ENTRY` as const;
  const STORED = `FILE_UPLOAD::RESOLVE_${kind}_UPLOAD` as const;
  const NOT_STORED = `FILE_UPLOAD::REJECT_${kind}_UPLOAD` as const;

  const promise = (uploadJobId: string): PlainAction => ({ type: PROMISE, uploadJobId });
  const reject = (errorMessage: SendFailure | undefined): PlainAction => ({ type: REJECT, errorMessage });

  const pathToSend = (state: AppState) => {
    const { submitting, fileInfo } = road.pictureOf(state);
    return canLoad(state) && !submitting ? fileInfo?.link : undefined;
  };

  const upload = (): Thunk<Promise<void>> => async (dispatch, getState) => {
    const path = pathToSend(getState());
    if (!path) return;
    const { fileInfo, uploadJobId } = road.pictureOf(getState());
    if (fileInfo?.fileKey && uploadJobId) {
      dispatch(promise(uploadJobId));
      return dispatch(record({ location: path, fileKey: fileInfo.fileKey }));
    }
    try {
      const exists = await fileExists(path);
      // A second tap, or a sign-out, may have come meanwhile.
      if (path !== pathToSend(getState())) return;
      dispatch(exists ? promise(road.upload(path)) : reject(sendFailure('Image no longer exists')));
    } catch (error) {
      trackWithProperties(EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED, { type: road.type, [PROPERTIES_FAILED_REASON]: error });
    }
  };

  const record =
    ({ location, fileKey }: { location: string; fileKey: string }): Thunk<Promise<void>> =>
    async (dispatch) => {
      if (!isNonBlankString(location)) {
        trackWithProperties(road.noLocationEvent, { [PROPERTIES_FAILED_REASON]: NO_LOCATION });
        dispatch(reject(sendFailure('Can not find upload location')));
        return;
      }
      const { findRecord } = road;
      const outcome = await dispatch(
        write({
          topic: road.topic,
          request: (state) => road.record(fileKey, state),
          findSent: findRecord && (() => findRecord(fileKey)),
          resolve: road.resolve,
          reject: (error) => reject(isSessionOver(error) ? undefined : sendFailure('Sync failed')),
          failureEvent: road.recordFailedEvent,
        }),
      );
      if (outcome === 'offline') dispatch(reject(sendFailure('Sync failed')));
    };

  /** The end of a send, whatever came of it. The file of a picture that has been replaced since goes now. */
  function ended<State extends NewPicture>(state: State): State {
    if (state.submitting && state.sentUri !== state.uri) discard(state.sentUri);
    return { ...state, submitting: false };
  }

  function reduce<State extends NewPicture>(state: State, action: Action): State {
    // An upload may outlast its patient's session: the next patient's record must not get the picture.
    const isAwaited = (jobId: string) => state.submitting && state.uploadJobId === jobId;

    if (action.type === SAVED) {
      const { uri, width, height } = action.data;
      action.asyncDispatch((_, getState) => {
        if (getState().navService.currentRouteName === road.camera) replaceScreen(road.preview);
      });
      // An upload still reads the file that it sends.
      if (state.uri !== uri && !(state.submitting && state.uri === state.sentUri)) discard(state.uri);
      return { ...state, uri, width, height, fileInfo: { fileKey: null, link: uri } };
    }
    if (action.type === PROMISE) {
      return { ...state, uploadJobId: action.uploadJobId, submitting: true, sentUri: state.uri };
    }
    if (action.type === STORED && isAwaited(action.jobId)) {
      action.asyncDispatch(record(action));
      const { fileInfo, sentUri, uri } = state;
      return fileInfo && sentUri === uri ? { ...state, fileInfo: { ...fileInfo, fileKey: action.fileKey } } : state;
    }
    if (action.type === NOT_STORED && isAwaited(action.jobId)) {
      return { ...ended(state), errorMessage: sendFailure('Please try again') };
    }
    if (action.type === RESOLVE) return ended(state);
    if (action.type === REJECT) return { ...ended(state), errorMessage: action.errorMessage };
    return state;
  }

  /** Whoever has left the preview, or taken another picture, isn't led on. The chat may lie over it. */
  const isOnPreview = (state: AppState) => {
    const { uri, sentUri } = road.pictureOf(state);
    return isPageOpen((page) => page === road.preview) && uri === sentUri;
  };

  return { upload, reduce, isOnPreview };
}
