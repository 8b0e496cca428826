/*
 * Uploads a local file to storage and tells its stages as store actions, which the reducer here
 * gathers into job records. The exported functions differ only in the kind they pass to
 * `startUpload`, which announces the job, sets `finish` going and returns the id without waiting.
 * `finish` sends the file through the product back end or through a presigned form, as the `isHV`
 * flag says, and closes with a RESOLVE or REJECT of the kind. `initFileUpload` has to run first,
 * because the uploads reach the store and the API through the shared `app`.
 */
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { FileCategoryEnum } from '#/backend/enumerations/app';
import { isNonBlankString } from '#/lib/utilities';
import { type UploadOutcome, uploadForm } from '#/platform/upload';
import { uuidV1 } from '#/platform/uuid';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';
import { uploadFileByCategory } from './fileManager';
import type { PresignedUpload } from './fileOpsApi';
import { NoAnswer, withTimeout } from './transport/request';

/**
 * Names are looked up as PROMISE_, RESOLVE_ or REJECT_ plus the kind's name, so a new kind needs
 * all three here and in `ActionFields`.
 */
const actions = createActions(
  [
    'PROMISE_UPLOAD',
    'RESOLVE_UPLOAD',
    'REJECT_UPLOAD',
    'PROMISE_FILE_UPLOAD',
    'RESOLVE_FILE_UPLOAD',
    'REJECT_FILE_UPLOAD',
    'PROMISE_INSURANCE_CARD_UPLOAD',
    'RESOLVE_INSURANCE_CARD_UPLOAD',
    'REJECT_INSURANCE_CARD_UPLOAD',
    'PROMISE_AVATAR_UPLOAD',
    'RESOLVE_AVATAR_UPLOAD',
    'REJECT_AVATAR_UPLOAD',
    'PROMISE_GET_SIGNED_URL',
    'RESOLVE_GET_SIGNED_URL',
    'REJECT_GET_SIGNED_URL',
    'ON_UPLOAD_START',
    'ON_UPLOAD_PROGRESS',
  ],
  'FILE_UPLOAD',
);

interface Begun {
  jobId: string;
  /**
   * The name for the storage, which for kinds with a prefix differs from the local one.
   */
  fileName: string;
  mimeType: string;
}

interface Stored {
  jobId: string;
  /** Any text that isn't blank proves that the file is stored. */
  location: string;
  /**
   * Comes from the product back end's answer or from the presigned form's `key` field.
   */
  fileKey: string;
}

interface Failed {
  jobId: string;
  error: unknown;
}

declare module '#/store/store' {
  interface ActionFields {
    'FILE_UPLOAD::PROMISE_UPLOAD': Begun & { filePath: string };
    'FILE_UPLOAD::RESOLVE_UPLOAD': Stored;
    'FILE_UPLOAD::REJECT_UPLOAD': Failed;
    'FILE_UPLOAD::PROMISE_FILE_UPLOAD': Begun;
    'FILE_UPLOAD::RESOLVE_FILE_UPLOAD': Stored;
    'FILE_UPLOAD::REJECT_FILE_UPLOAD': Failed;
    'FILE_UPLOAD::PROMISE_INSURANCE_CARD_UPLOAD': Begun;
    'FILE_UPLOAD::RESOLVE_INSURANCE_CARD_UPLOAD': Stored;
    'FILE_UPLOAD::REJECT_INSURANCE_CARD_UPLOAD': Failed;
    'FILE_UPLOAD::PROMISE_AVATAR_UPLOAD': Begun;
    'FILE_UPLOAD::RESOLVE_AVATAR_UPLOAD': Stored;
    'FILE_UPLOAD::REJECT_AVATAR_UPLOAD': Failed;
    'FILE_UPLOAD::PROMISE_GET_SIGNED_URL': { jobId: string };
    'FILE_UPLOAD::RESOLVE_GET_SIGNED_URL': { jobId: string; uploadUrl: string; fields: PresignedUpload['fields'] };
    'FILE_UPLOAD::REJECT_GET_SIGNED_URL': Failed;
    'FILE_UPLOAD::ON_UPLOAD_START': { jobId: string };
    'FILE_UPLOAD::ON_UPLOAD_PROGRESS': { jobId: string; percentComplete: number };
  }
}

export interface UploadJob {
  jobId: string;
  localFilePath: string;
  mimeType: string;
  status: 'pending' | 'uploading' | 'success' | 'error';
  /** Percent. */
  progress: number;
  /**
   * Milliseconds, set by ON_UPLOAD_START. It stays null on the product road, which never sends
   * that action.
   */
  uploadStart: number | null;
  /**
   * Set on success only; a failed job keeps null.
   */
  uploadComplete: number | null;
}

export interface FileUploadState {
  /** Only the jobs of meal photos are whole: the screens draw their progress. */
  uploadJobs: Record<string, Partial<UploadJob>>;
}

const initialState: FileUploadState = { uploadJobs: {} };

/**
 * Read afresh at each dispatch, so a later `initFileUpload` also redirects uploads that are still
 * running.
 */
let app: AppServices;

/**
 * Merges into the job's entry and leaves the other jobs' objects as they are. An unknown id gets a
 * new entry with just the given changes.
 */
const withJob = (state: FileUploadState, jobId: string, changes: Partial<UploadJob>): FileUploadState => ({
  ...state,
  uploadJobs: { ...state.uploadJobs, [jobId]: { ...state.uploadJobs[jobId], ...changes } },
});

const fileUploadReducer: Reducer<FileUploadState> = (state = initialState, action) => {
  switch (action.type) {
    case actions.PROMISE_UPLOAD:
      return withJob(state, action.jobId, {
        jobId: action.jobId,
        localFilePath: action.filePath,
        mimeType: action.mimeType,
        status: 'pending',
        progress: 0,
        uploadStart: null,
        uploadComplete: null,
      });
    // Presigned uploads of each kind send this, so a chat file or an avatar gets a partial entry
    // here.
    case actions.ON_UPLOAD_START:
      return withJob(state, action.jobId, { status: 'uploading', progress: 0, uploadStart: Date.now() });
    case actions.ON_UPLOAD_PROGRESS:
      // A report that arrives after the job has ended, or for an unknown job, must not move the
      // bar or create an entry.
      return state.uploadJobs[action.jobId]?.status === 'uploading'
        ? withJob(state, action.jobId, { progress: action.percentComplete ?? 0 })
        : state;
    case actions.RESOLVE_UPLOAD:
      // Sets 100 itself, since the last progress report may have been held back by `afterPauses`
      // or never sent.
      return withJob(state, action.jobId, { status: 'success', progress: 100, uploadComplete: Date.now() });
    case actions.REJECT_UPLOAD:
      return withJob(state, action.jobId, { status: 'error', progress: 0 });
    default:
      return state;
  }
};

export function initFileUpload(services: AppServices): Reducer<FileUploadState> {
  app = services;
  return fileUploadReducer;
}

interface UploadKind {
  /** Ends the names of its actions. */
  name: 'UPLOAD' | 'FILE_UPLOAD' | 'INSURANCE_CARD_UPLOAD' | 'AVATAR_UPLOAD';
  /** Begins the stored file's name; without one the file keeps its own. */
  prefix?: string;
  /**
   * Category and bucket go to the product back end alone; the presigned road uses `presign`
   * instead.
   */
  category: FileCategoryEnum;
  bucket: string;
  presign: 'getPresignedUpload' | 'getPresignedFileUpload' | 'getAvatarUploadUrl';
  /** The way to the presigned form is told step by step. */
  tellsPresigning: boolean;
  /**
   * Reported when no form is got. `uploadFailed` follows in that case too, as it covers the whole
   * upload.
   */
  presignFailed: string;
  uploadFailed: string;
}

const MEAL_PHOTO: UploadKind = {
  name: 'UPLOAD',
  prefix: 'FoodLog',
  category: FileCategoryEnum.FOOD_LOG,
  bucket: 'PRIVATEIMAGEUPLOAD',
  presign: 'getPresignedUpload',
  tellsPresigning: true,
  presignFailed: events.EVENT_GET_PRESIGNED_FOOD_LOG_UPLOAD_FAILED,
  uploadFailed: events.EVENT_UPLOAD_FOOD_LOG_IMAGE_FAILED,
};

const CHAT_FILE: UploadKind = {
  name: 'FILE_UPLOAD',
  category: FileCategoryEnum.FILE_UPLOAD,
  bucket: 'FILESUPLOAD',
  presign: 'getPresignedFileUpload',
  tellsPresigning: true,
  presignFailed: events.EVENT_GET_PRESIGNED_FILE_UPLOAD_FAILED,
  uploadFailed: events.EVENT_REJECT_FILE_UPLOAD_FAILED,
};

/**
 * Shares its form call and `presignFailed` event with meal photos, and its category and
 * `uploadFailed` event with chat files. The action names and the prefix tell it apart.
 */
const INSURANCE_CARD: UploadKind = {
  name: 'INSURANCE_CARD_UPLOAD',
  prefix: 'InsuranceCard',
  category: FileCategoryEnum.FILE_UPLOAD,
  bucket: 'PRIVATEIMAGEUPLOAD',
  presign: 'getPresignedUpload',
  tellsPresigning: true,
  presignFailed: events.EVENT_GET_PRESIGNED_FOOD_LOG_UPLOAD_FAILED,
  uploadFailed: events.EVENT_REJECT_FILE_UPLOAD_FAILED,
};

const AVATAR: UploadKind = {
  name: 'AVATAR_UPLOAD',
  prefix: 'Avatar',
  category: FileCategoryEnum.AVATAR,
  bucket: 'PRIVATEIMAGEUPLOAD',
  presign: 'getAvatarUploadUrl',
  tellsPresigning: false,
  presignFailed: events.EVENT_GET_AVATAR_UPLOAD_FAILED,
  uploadFailed: events.EVENT_REJECT_FILE_UPLOAD_FAILED,
};

interface Job {
  jobId: string;
  kind: UploadKind;
  path: string;
  fileName: string;
  mimeType: string;
}

type Place = Pick<Stored, 'location' | 'fileKey'>;

const report = (event: string, error: unknown, properties = {}) =>
  trackWithProperties(event, { [events.PROPERTIES_FAILED_REASON]: error, ...properties });

/**
 * Takes what follows the last dot of the last path segment, capitals kept: meal.one.JPG gives JPG,
 * while a.b/c and a name ending in a dot give an empty text and an event.
 */
function extensionOf(path: string) {
  const extension = /\.([^./]*)$/.exec(path)?.[1] ?? '';
  if (!extension) {
    // A "data:" address holds the picture itself.
    const filePath = path.replace(/^(data:[^,]*),.*$/s, '$1');
    trackWithProperties(events.EVENT_FILE_EXTENSION_NOT_FOUND, { filePath });
  }
  return extension;
}

/**
 * Gives names like FoodLog_1500000000000_42.JPG. Without a prefix it takes the text after the last
 * slash, or the whole path if there is none.
 */
const storedName = ({ prefix }: UploadKind, path: string, extension: string) =>
  prefix
    ? `${prefix}_${Date.now()}_${Math.ceil(Math.random() * 100)}.${extension}`
    : path.slice(path.lastIndexOf('/') + 1);

/**
 * Holds unfinished uploads only. Failures are kept as values, so an upload nobody waits for raises
 * no unhandled rejection.
 */
const running = new Map<string, Promise<Place | { error: unknown }>>();

/** For a queue that waits for the job which it has just started: the stored file's key, or the upload's own error. */
export async function outcomeOfUpload(jobId: string): Promise<string> {
  // An entry goes as soon as its upload ends, so ask right after starting; a finished job counts
  // as unknown.
  const outcome = (await running.get(jobId)) ?? { error: new Error('No such upload') };
  // Tests for the key, not its value, so even a thrown undefined counts as a failure.
  if ('error' in outcome) throw outcome.error;
  return outcome.fileKey;
}

/** Milliseconds. On a slow network a picture takes its time; one that hangs is to be sent again. */
const LONGEST_UPLOAD = 110_000;

/** Starts an upload and gives its job's id at once; the outcome comes as an action of the kind. */
function startUpload(kind: UploadKind, path: string): string {
  const jobId = uuidV1();
  const extension = extensionOf(path);
  const mimeType = `image/${extension.toLowerCase() || 'jpg'}`;
  const fileName = storedName(kind, path, extension);
  const begun = { jobId, fileName, mimeType };
  // Must precede `finish`, which may dispatch within the same call: the job's entry has to exist
  // before later steps change it.
  if (kind.name === 'UPLOAD') app.store.dispatch({ type: actions.PROMISE_UPLOAD, ...begun, filePath: path });
  else app.store.dispatch({ type: actions[`PROMISE_${kind.name}`], ...begun });
  const outcome = finish({ jobId, kind, path, fileName, mimeType });
  running.set(jobId, outcome);
  // Runs after the current code at the earliest, so the entry can't be deleted before it is set.
  void outcome.then(() => running.delete(jobId));
  return jobId;
}

/**
 * Turns a failed upload into a value instead of rejecting. The RESOLVE lies outside the try, so an
 * error thrown while it is dispatched doesn't lead to a REJECT for a stored file.
 */
async function finish(job: Job) {
  const { jobId, kind } = job;
  let place: Place;
  try {
    // The flag is read once per upload; a change midway doesn't switch roads.
    const store = app.store.getState().functionality.isHV ? storeWithProduct : storePresigned;
    place = await withTimeout((signal) => store(job, signal), LONGEST_UPLOAD);
  } catch (error) {
    report(kind.uploadFailed, error);
    app.store.dispatch({ type: actions[`REJECT_${kind.name}`], jobId, error });
    return { error };
  }
  app.store.dispatch({ type: actions[`RESOLVE_${kind.name}`], jobId, ...place });
  return place;
}

/**
 * One call does it all, without start or progress actions, so a meal photo goes from pending
 * straight to success or error.
 */
async function storeWithProduct({ kind, path, fileName, mimeType }: Job): Promise<Place> {
  const state = app.store.getState();
  const { data } = await uploadFileByCategory(state, kind.category, path, mimeType, fileName, kind.bucket);
  if (!data?.fileKey) throw new Error('The back end named no stored file');
  return { location: 'legacy', fileKey: data.fileKey };
}

async function storePresigned(job: Job, signal: AbortSignal): Promise<Place> {
  const { jobId, path, mimeType } = job;
  const { url, fields } = await presignedForm(job);
  // The fields come as an object or as JSON text; both must hold the `key` under which the file is
  // stored.
  const given: Record<string, string> = typeof fields === 'string' ? JSON.parse(fields) : fields;
  // Checked before ON_UPLOAD_START, so a useless form fails the job without it ever counting as
  // uploading. The `?.` covers the JSON text null.
  if (!url || !given?.key) throw new Error('The upload form names no place');
  app.store.dispatch({ type: actions.ON_UPLOAD_START, jobId });
  // Content-Type comes after the given fields and so replaces one that the form brings.
  const outcome = await uploadForm({
    url,
    fields: { ...given, 'Content-Type': mimeType },
    path,
    mimeType,
    signal,
    onProgress: afterPauses((percentComplete: number | null) => {
      // Null means that no percentage is known; the bar keeps its last value.
      if (percentComplete === null) return;
      app.store.dispatch({ type: actions.ON_UPLOAD_PROGRESS, jobId, percentComplete });
    }),
  });
  return { location: placeIn(outcome), fileKey: given.key };
}

async function presignedForm({ jobId, kind, fileName }: Job): Promise<PresignedUpload> {
  try {
    if (kind.tellsPresigning) app.store.dispatch({ type: actions.PROMISE_GET_SIGNED_URL, jobId });
    // Asked for anew by each upload. A missing API gives undefined and ends as "No upload form".
    const form = await app.api?.fileOps[kind.presign](fileName);
    if (!form) throw new Error('No upload form');
    if (kind.tellsPresigning) {
      app.store.dispatch({ type: actions.RESOLVE_GET_SIGNED_URL, jobId, uploadUrl: form.url, fields: form.fields });
    }
    return form;
  } catch (error) {
    report(kind.presignFailed, error);
    if (kind.tellsPresigning) app.store.dispatch({ type: actions.REJECT_GET_SIGNED_URL, jobId, error });
    // Thrown on so that `finish` reports the upload as failed and closes the job.
    throw error;
  }
}

/** The storage says 204 and where the file lies; a proxy's page with status 200 proves nothing. */
function placeIn(outcome: UploadOutcome): string {
  if (outcome.listener === 'load' && outcome.status === 204 && isNonBlankString(outcome.location)) {
    return outcome.location;
  }
  const { listener, ...answer } = outcome;
  report(events.EVENT_UPLOAD_FILE_FAILED, answer, { [events.PROPERTIES_LISTENER]: listener });
  // A wrong answer becomes a plain Error, while error, timeout and abort become NoAnswer, so the
  // two can be told apart later.
  throw listener === 'load'
    ? new Error(`The storage answered ${outcome.status}`)
    : new NoAnswer(`Upload ended by ${listener}`);
}

const PAUSE = 150;

/** Lets a call through when none came in the 150 ms before it. */
function afterPauses<T>(act: (value: T) => void) {
  // Lets the first call through whatever the clock says.
  let lastCall = Number.NEGATIVE_INFINITY;
  return (value: T) => {
    const now = Date.now();
    const paused = now - lastCall >= PAUSE;
    // Dropped calls count as well, so a steady stream stays silent: after calls at 0, 50 and 190
    // ms, one at 340 passes because 340 - 190 is 150.
    lastCall = now;
    if (paused) act(value);
  };
}

/**
 * The one kind whose PROMISE action fills a whole job entry, local path included.
 */
export const uploadImage = (path: string) => startUpload(MEAL_PHOTO, path);
export const uploadFileImage = (path: string) => startUpload(CHAT_FILE, path);
export const uploadInsuranceCardImage = (path: string) => startUpload(INSURANCE_CARD, path);
export const uploadAvatarImage = (path: string) => startUpload(AVATAR, path);
