import type { FoodDiaryEntry } from '#/api/records/logRecords';
import { createJournal, NOTHING_LOADED, type PageData, type Paging } from '#/features/logs/journal';
import { createActions } from '#/store/store';

export const actions = createActions(
  [
    'ADD_OFFLINE_ENTRY',
    'PROMISE_LOAD',
    'RESOLVE_LOAD',
    'REJECT_LOAD',
    'PROMISE_LOAD_MORE',
    'RESOLVE_LOAD_MORE',
    'REJECT_LOAD_MORE',
    'DO_LOAD_SINGLE',
    'PROMISE_LOAD_SINGLE',
    'RESOLVE_LOAD_SINGLE',
    'REJECT_LOAD_SINGLE',
    'PROMISE_SUBMIT_ENTRY',
    'RESOLVE_SUBMIT_ENTRY',
    'REJECT_SUBMIT_ENTRY',
  ],
  'FOOD_DIARY',
);

export interface MealPage {
  entries: FoodDiaryEntry[];
  paginationData: PageData;
}

declare module '#/store/store' {
  interface ActionFields {
    'FOOD_DIARY::ADD_OFFLINE_ENTRY': { entry: FoodDiaryEntry };
    'FOOD_DIARY::PROMISE_LOAD': {};
    'FOOD_DIARY::RESOLVE_LOAD': MealPage;
    'FOOD_DIARY::REJECT_LOAD': { error: unknown };
    'FOOD_DIARY::PROMISE_LOAD_MORE': {};
    'FOOD_DIARY::RESOLVE_LOAD_MORE': MealPage & { page: number };
    'FOOD_DIARY::REJECT_LOAD_MORE': { error: unknown };
    'FOOD_DIARY::DO_LOAD_SINGLE': { foodLogId: string };
    'FOOD_DIARY::PROMISE_LOAD_SINGLE': { entryId: string };
    'FOOD_DIARY::RESOLVE_LOAD_SINGLE': { entryId: string; entry: FoodDiaryEntry };
    'FOOD_DIARY::REJECT_LOAD_SINGLE': { entryId: string; error: unknown };
    /** Comes as the entry's turn begins, and again with the job once its picture goes out. */
    'FOOD_DIARY::PROMISE_SUBMIT_ENTRY': { tempId: string; uploadJobId: string | null };
    'FOOD_DIARY::RESOLVE_SUBMIT_ENTRY': { id: string; tempId: string; entry: FoodDiaryEntry };
    /** The entry keeps `message`; `error` is what went wrong. */
    'FOOD_DIARY::REJECT_SUBMIT_ENTRY': { tempId: string; message: string; error: unknown };
  }
}

export interface FoodDiaryState extends Paging {
  /** The queue, oldest first. */
  offlineEntryIds: string[];
  offlineEntryMap: Record<string, FoodDiaryEntry>;
  /** Loaded entries, newest first. */
  entryIds: string[];
  entryMap: Record<string, FoodDiaryEntry>;
}

export const initialFoodDiaryState: FoodDiaryState = {
  ...NOTHING_LOADED,
  offlineEntryIds: [],
  offlineEntryMap: {},
  entryIds: [],
  entryMap: {},
};

export const diary = createJournal<FoodDiaryState, FoodDiaryEntry>((state) => state.foodDiary, {
  waitingIds: 'offlineEntryIds',
  waiting: 'offlineEntryMap',
  ids: 'entryIds',
  held: 'entryMap',
});
