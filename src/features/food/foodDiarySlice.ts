import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isDue, load as loadFromBackEnd } from '#/api/load';
import { outOfStorage } from '#/api/queue/queue';
import type { FoodDiaryEntry } from '#/api/records/logRecords';
import { NOTHING_LOADED, PAGE_SIZE } from '#/features/logs/journal';
import { isNonBlankString } from '#/lib/utilities';
import type { AppServices } from '#/store/services';
import type { AppState, Reducer, Thunk } from '#/store/store';
import { cleanCameraFolder } from './cameraFolder';
import { actions, diary, type FoodDiaryState, initialFoodDiaryState } from './diaryState';
import { keepApp, mealApi } from './mealApi';
import { IMAGE_GONE, mealQueue } from './mealQueue';

/** A queue that couldn't be read from storage looks empty, and its pictures would look unused. */
let areQueuesKnown = false;

export function initFoodDiary(services: AppServices): Reducer<FoodDiaryState> {
  keepApp(services);
  return foodDiaryReducer;
}

function restored(stored: Partial<FoodDiaryState>): FoodDiaryState {
  const { lastLoadTime, paginationData, ...state } = { ...initialFoodDiaryState, ...stored };
  const held = Object.entries(state.entryMap).map(([id, entry]) => [id, { ...entry, loading: false }]);
  const waiting = Object.values(state.offlineEntryMap).map((entry) => ({
    ...outOfStorage(entry),
    submitting: false,
    uploadJobId: null,
    error: entry.error ?? { message: 'Not synced' },
  }));
  const atRest = { ...state, ...NOTHING_LOADED, lastLoadTime, paginationData, entryMap: Object.fromEntries(held) };
  return diary.withWaiting(atRest, waiting);
}

const reportUpload = (error: string) => trackWithProperties(events.EVENT_UPLOAD_FILE_FAILED, { error });

const holdsJob = ({ offlineEntryMap }: FoodDiaryState, jobId: string) =>
  Object.values(offlineEntryMap).some(({ uploadJobId }) => uploadJobId === jobId);

export const foodDiaryReducer: Reducer<FoodDiaryState> = (state = initialFoodDiaryState, action) => {
  mealQueue.wakeOn(action);
  switch (action.type) {
    case actions.PROMISE_LOAD:
      return diary.loadBegun(state);
    case actions.RESOLVE_LOAD:
      return diary.loaded(state, action.entries, action.paginationData);
    case actions.REJECT_LOAD:
      return diary.loadFailed(state, action.error);
    case actions.PROMISE_LOAD_MORE:
      return diary.moreBegun(state);
    case actions.RESOLVE_LOAD_MORE:
      return diary.moreLoaded(state, action.entries, action.paginationData, action.page);
    case actions.REJECT_LOAD_MORE:
      return diary.moreFailed(state, action.error);
    case actions.DO_LOAD_SINGLE:
      action.asyncDispatch(loadSingle(action.foodLogId));
      return state;
    case actions.PROMISE_LOAD_SINGLE:
      return diary.singleBegun(state, action.entryId);
    case actions.RESOLVE_LOAD_SINGLE:
      return diary.singleLoaded(state, action.entryId, action.entry);
    case actions.REJECT_LOAD_SINGLE:
      return diary.singleFailed(state, action.entryId, action.error);
    case 'FOOD_ENTRY_FORM::RESOLVE_EDIT_FOOD_ENTRY': {
      const held = state.entryMap[action.edit.id];
      return held ? diary.singleLoaded(state, action.edit.id, { ...held, ...action.edit }) : state;
    }

    case actions.ADD_OFFLINE_ENTRY:
      track(events.EVENT_ADD_NEW_FOOD_LOG_TO_UPLOAD_BUFFER_LIST);
      action.asyncDispatch(mealQueue.start());
      return diary.queued(state, action.entry);
    case actions.PROMISE_SUBMIT_ENTRY: {
      const { tempId, uploadJobId } = action;
      return diary.changedInQueue(state, tempId, { submitting: true, tried: true, error: null, uploadJobId });
    }
    case actions.RESOLVE_SUBMIT_ENTRY:
      trackWithProperties(events.EVENT_UPLOAD_FOOD_LOG_SUCCESS, { [events.PROPERTIES_DATA_ID]: action.id });
      return diary.accepted(state, action.id, action.entry);
    case actions.REJECT_SUBMIT_ENTRY: {
      const { tempId, message } = action;
      trackWithProperties(events.EVENT_UPLOAD_FOOD_LOG_FAILED, { [events.PROPERTIES_ERROR]: message });
      return message === IMAGE_GONE
        ? diary.dequeued(state, tempId)
        : diary.changedInQueue(state, tempId, { submitting: false, error: { message } });
    }
    case 'FILE_UPLOAD::RESOLVE_UPLOAD':
      if (!isNonBlankString(action.location)) {
        reportUpload('Can not find location header in successful upload response from AWS S3');
      } else if (!holdsJob(state, action.jobId)) {
        reportUpload('Can not find tempId or offlineEntryMap[tempId] of successful upload');
      }
      return state;
    case 'FILE_UPLOAD::REJECT_UPLOAD':
      if (!holdsJob(state, action.jobId)) reportUpload('Can not find original food diary for failed image upload');
      return state;

    case 'persist/REHYDRATE':
      areQueuesKnown = Boolean(action.payload.foodDiary && action.payload.photo);
      return action.payload.foodDiary ? restored(action.payload.foodDiary) : state;
    case 'APP::READY':
      if (areQueuesKnown) action.asyncDispatch(cleanCameraFolder());
      return state;
    case 'APP_STATE::APP_WENT_TO_BACKGROUND':
      // A new object is written to storage once more.
      return { ...state };
    case 'APP::SESSION_EXPIRED_RESET':
      return diary.withWaiting(initialFoodDiaryState, Object.values(state.offlineEntryMap));
    case 'APP::LOGOUT_RESET':
      action.asyncDispatch(cleanCameraFolder());
      return initialFoodDiaryState;
    default:
      return state;
  }
};

export const load = (force = true) =>
  loadFromBackEnd({
    topic: 'meals',
    when: ({ foodDiary }) => !foodDiary.loading && (force || isDue(foodDiary.lastLoadTime)),
    promise: { type: actions.PROMISE_LOAD },
    request: async () => mealApi().listMeals({ count: PAGE_SIZE, page: 1 }),
    resolve: (page) => ({ type: actions.RESOLVE_LOAD, ...page }),
    reject: (error) => ({ type: actions.REJECT_LOAD, error }),
    failureEvent: events.EVENT_LOAD_FOOD_DIARIES_FAILED,
    failureProperties: (error) => ({ error }),
  });

export const loadMore = (): Thunk<Promise<void>> => (dispatch, getState) => {
  const { foodDiary } = getState();
  const { loading, loadingMore, paginationData } = foodDiary;
  const page = diary.nextPage(foodDiary);
  return dispatch(
    loadFromBackEnd({
      topic: 'meals',
      when: () => !loading && !loadingMore && paginationData.hasNext,
      promise: { type: actions.PROMISE_LOAD_MORE },
      request: async () => mealApi().listMeals({ count: PAGE_SIZE, page }),
      resolve: (loaded) => ({ type: actions.RESOLVE_LOAD_MORE, ...loaded, page }),
      reject: (error) => ({ type: actions.REJECT_LOAD_MORE, error }),
      failureEvent: events.EVENT_LOAD_FOOD_DIARIES_FAILED,
      failureProperties: (error) => ({ error, options: { count: PAGE_SIZE, page } }),
    }),
  );
};

export const loadSingle = (entryId: string) =>
  loadFromBackEnd({
    topic: 'meals',
    when: (state) => !foodEntrySelector(state, entryId)?.loading,
    promise: { type: actions.PROMISE_LOAD_SINGLE, entryId },
    request: async () => mealApi().getMeal(entryId),
    resolve: (entry) => ({ type: actions.RESOLVE_LOAD_SINGLE, entryId, entry }),
    reject: (error) => ({ type: actions.REJECT_LOAD_SINGLE, entryId, error }),
    failureEvent: events.EVENT_LOAD_SINGLE_FOOD_DIARY_FAILED,
    failureProperties: (error) => ({ error }),
  });

/** Sends this entry before the others that wait. */
export const uploadAndSubmitEntry = (tempId: string) => mealQueue.start([tempId]);

export const foodDiaryAllEntriesSelector = diary.all;
export const foodDiaryLastEntrySelector = diary.last;
export const foodDiaryNotSyncSelector = diary.notSync;

/** Of an entry that is loaded for the first time, or failed to be, there is nothing but the id. */
export const foodEntrySelector = ({ foodDiary }: AppState, id: string): Partial<FoodDiaryEntry> | undefined =>
  foodDiary.entryMap[id];
