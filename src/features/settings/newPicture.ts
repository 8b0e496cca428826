import { trackWithProperties } from '#/analytics/client';
import { EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { canLoad } from '#/api/load';
import type { Topic } from '#/api/topics';
import { isSessionOver } from '#/api/transport/failureText';
import { write } from '#/api/write';
import { isNonBlankString } from '#/lib/utilities';
import { deleteFile, fileExists } from '#/platform/files';
import type { Photo } from '#/platform/pictureShape';
import type { AppState, PlainAction, Thunk } from '#/store/store';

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

export const sendFailure = (description: string): SendFailure => ({ title: 'Upload failed', description });

/** Deletes the picture's file, which nothing else names. */
export function discardPicture({ uri }: NewPicture) {
  if (uri) deleteFile(uri).catch((error) => console.log('picture', error));
}

/** The new picture takes the place of the last, whose file goes unless an upload still reads it. */
export function withPhoto<State extends NewPicture>(state: State, { uri, width, height }: Photo): State {
  if (!state.submitting && state.uri !== uri) discardPicture(state);
  return { ...state, uri, width, height, fileInfo: { fileKey: null, link: uri } };
}

export const sending = <State extends NewPicture>(state: State, uploadJobId: string): State => ({
  ...state,
  uploadJobId,
  submitting: true,
  sentUri: state.uri,
});

export const stored = <State extends NewPicture>(state: State, fileKey: string): State =>
  state.fileInfo && state.sentUri === state.uri ? { ...state, fileInfo: { ...state.fileInfo, fileKey } } : state;

/** Whether the preview still shows the picture that was sent. */
export const showsSent = ({ uri, sentUri }: NewPicture) => uri === sentUri;

/** An upload may outlast its patient's session: the next patient's record must not get the picture. */
export const awaitsUpload = (state: NewPicture, jobId: string) => state.submitting && state.uploadJobId === jobId;

interface PictureRoad<Response> {
  topic: Topic;
  /** What usage events call the picture. */
  type: string;
  pictureOf(state: AppState): NewPicture;
  /** Gives the job's id. */
  upload(path: string): string;
  /** Names the stored file in the patient's record. */
  record(fileKey: string, state: AppState): Promise<Response>;
  /** Looks for a record whose answer was lost. Needed where a second one would double it. */
  findRecord?(fileKey: string): Promise<Response | undefined>;
  promise(uploadJobId: string): PlainAction;
  resolve(response: Response): PlainAction;
  reject(errorMessage: SendFailure | undefined): PlainAction;
  noLocationEvent: string;
  recordFailedEvent: string;
}

const NO_LOCATION = 'Can not find location header in successful upload response from AWS S3';

/** The two halves of a send: the file goes to the storage, and then its key into the patient's record. */
export function pictureSender<Response>(road: PictureRoad<Response>) {
  const pathToSend = (state: AppState) => {
    const { submitting, fileInfo } = road.pictureOf(state);
    return canLoad(state) && !submitting ? fileInfo?.link : undefined;
  };

  const upload = (): Thunk<Promise<void>> => async (dispatch, getState) => {
    const path = pathToSend(getState());
    if (!path) return;
    const { fileInfo, uploadJobId } = road.pictureOf(getState());
    if (fileInfo?.fileKey && uploadJobId) {
      dispatch(road.promise(uploadJobId));
      return dispatch(record({ location: path, fileKey: fileInfo.fileKey }));
    }
    try {
      const exists = await fileExists(path);
      // A second tap, or a sign-out, may have come meanwhile.
      if (path !== pathToSend(getState())) return;
      dispatch(exists ? road.promise(road.upload(path)) : road.reject(sendFailure('Image no longer exists')));
    } catch (error) {
      trackWithProperties(EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED, { type: road.type, [PROPERTIES_FAILED_REASON]: error });
    }
  };

  const record =
    ({ location, fileKey }: { location: string; fileKey: string }): Thunk<Promise<void>> =>
    async (dispatch) => {
      if (!isNonBlankString(location)) {
        trackWithProperties(road.noLocationEvent, { [PROPERTIES_FAILED_REASON]: NO_LOCATION });
        dispatch(road.reject(sendFailure('Can not find upload location')));
        return;
      }
      const { findRecord } = road;
      const outcome = await dispatch(
        write({
          topic: road.topic,
          request: (state) => road.record(fileKey, state),
          findSent: findRecord && (() => findRecord(fileKey)),
          key: fileKey,
          resolve: road.resolve,
          reject: (error) => road.reject(isSessionOver(error) ? undefined : sendFailure('Sync failed')),
          failureEvent: road.recordFailedEvent,
        }),
      );
      if (outcome === 'notSent') dispatch(road.reject(sendFailure('Sync failed')));
    };

  return { upload, record };
}
