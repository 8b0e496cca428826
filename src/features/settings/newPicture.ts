import { trackWithProperties } from '#/analytics/client';
import { EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { canLoad } from '#/api/load';
import { clearingCount } from '#/api/transport/openRequests';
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
  fileInfo?: { fileKey: string | null; link: string };
  uploadJobId?: string;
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

/** An upload may outlast its patient's session: the next patient's record must not get the picture. */
export const awaitsUpload = (state: NewPicture, jobId: string) => state.submitting && state.uploadJobId === jobId;

interface PictureRoad<Response> {
  /** What usage events call the picture. */
  type: string;
  pictureOf(state: AppState): NewPicture;
  /** Gives the job's id. */
  upload(path: string): string;
  /** Names the stored file in the patient's record. */
  record(fileKey: string, state: AppState): Promise<Response>;
  promise(uploadJobId: string): PlainAction;
  resolve(response: Response): PlainAction;
  reject(errorMessage: SendFailure): PlainAction;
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
    async (dispatch, getState) => {
      const clearings = clearingCount();
      const fail = (event: string, reason: unknown, description: string) => {
        trackWithProperties(event, { [PROPERTIES_FAILED_REASON]: reason });
        dispatch(road.reject(sendFailure(description)));
      };
      if (!isNonBlankString(location)) return fail(road.noLocationEvent, NO_LOCATION, 'Can not find upload location');
      try {
        dispatch(road.resolve(await road.record(fileKey, getState())));
      } catch (error) {
        if (clearings === clearingCount()) fail(road.recordFailedEvent, error, 'Sync failed');
      }
    };

  return { upload, record };
}
