import { trackWithProperties } from '#/analytics/client';
import { EVENT_SUBMIT_FOOD_DIARY_FAILED, EVENT_UPLOAD_FILE_FAILED } from '#/analytics/events';
import { outcomeOfUpload, uploadImage } from '#/api/fileUpload';
import { canSend, createQueue } from '#/api/queue/queue';
import type { FoodDiaryEntry } from '#/api/records/logRecords';
import { PatientLeft } from '#/api/transport/openRequests';
import { findInPages, PAGE_SIZE } from '#/features/logs/journal';
import { fileExists } from '#/platform/files';
import type { AppState, Thunk } from '#/store/store';
import { actions, diary } from './diaryState';
import { mealApi } from './mealApi';

export const IMAGE_GONE = 'Image no longer exists';
const SYNC_FAILED = 'Sync failed';

/** The step at which an entry's present try would fail, in the words that the entry keeps. */
const steps = new WeakMap<FoodDiaryEntry, string>();

interface Uploaded {
  uploadJobId: string;
  fileKey: string;
}

const keyOf = ({ tempId = '' }: FoodDiaryEntry) => tempId;

const queuedForm = (state: AppState, entry: FoodDiaryEntry): FoodDiaryEntry | undefined =>
  state.foodDiary.offlineEntryMap[keyOf(entry)];

const uploadPicture =
  (entry: FoodDiaryEntry): Thunk<Promise<Uploaded>> =>
  async (dispatch, getState) => {
    const path = entry.images[0].link;
    const exists = await fileExists(path).catch((error) => {
      trackWithProperties(EVENT_UPLOAD_FILE_FAILED, { error });
      throw error;
    });
    if (!exists) {
      steps.set(entry, IMAGE_GONE);
      trackWithProperties(EVENT_UPLOAD_FILE_FAILED, { error: `File does not exists: ${path}` });
      throw new Error(IMAGE_GONE);
    }
    if (!queuedForm(getState(), entry)) throw new PatientLeft(false);
    const uploadJobId = uploadImage(path);
    dispatch({ type: actions.PROMISE_SUBMIT_ENTRY, tempId: keyOf(entry), uploadJobId });
    return { uploadJobId, fileKey: await outcomeOfUpload(uploadJobId) };
  };

const submitQueuedEntry =
  (entry: FoodDiaryEntry, { uploadJobId, fileKey }: Uploaded): Thunk<Promise<string>> =>
  async (_, getState) => {
    const queued = queuedForm(getState(), entry);
    // An upload that ends after the queue has given up on it creates nothing: the next try does.
    const isAwaited = queued?.submitting && queued.uploadJobId === uploadJobId;
    steps.set(entry, SYNC_FAILED);
    if (!isAwaited || !canSend(getState())) throw new Error(SYNC_FAILED);
    try {
      return await mealApi().createMeal({ ...entry, images: [{ ...entry.images[0], fileKey }] });
    } catch (error) {
      trackWithProperties(EVENT_SUBMIT_FOOD_DIARY_FAILED, { error });
      throw error;
    }
  };

export const mealQueue = createQueue<FoodDiaryEntry, string>({
  topic: 'meals',
  waiting: diary.waiting,
  keyOf,
  longestWait: 120_000,
  promise: (entry) => ({ type: actions.PROMISE_SUBMIT_ENTRY, tempId: keyOf(entry), uploadJobId: null }),
  findSent: (entry) =>
    findInPages(
      entry,
      async (page) => (await mealApi().listMeals({ count: PAGE_SIZE, page })).entries,
      ({ note, mealType }) => (note ?? '') === entry.note && mealType.toLowerCase() === entry.mealType,
    ),
  async send(entry, _, dispatch) {
    steps.set(entry, 'Upload failed');
    return dispatch(submitQueuedEntry(entry, await dispatch(uploadPicture(entry))));
  },
  resolve: (entry, id) => ({ type: actions.RESOLVE_SUBMIT_ENTRY, id, tempId: keyOf(entry), entry }),
  reject: (entry, error) => ({
    type: actions.REJECT_SUBMIT_ENTRY,
    tempId: keyOf(entry),
    message: steps.get(entry) ?? SYNC_FAILED,
    error,
  }),
});
