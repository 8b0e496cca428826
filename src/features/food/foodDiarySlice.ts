import type { FoodDiaryEntry } from '#/api/records/logRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface FoodDiaryState {
  /** The queue, oldest first. */
  offlineEntryIds: string[];
  offlineEntryMap: Record<string, FoodDiaryEntry>;
  /** Loaded entries, newest first. */
  entryIds: string[];
  entryMap: Record<string, FoodDiaryEntry>;
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  loadingMore: boolean;
  loadMoreError: unknown;
  paginationData: { hasNext: boolean; total?: number; page?: number; lastPage?: number };
}

export const initialFoodDiaryState: FoodDiaryState = {
  offlineEntryIds: [],
  offlineEntryMap: {},
  entryIds: [],
  entryMap: {},
  lastLoadTime: null,
  loading: false,
  loadError: null,
  loadingMore: false,
  loadMoreError: null,
  paginationData: { hasNext: false },
};

export function initFoodDiary(_app: AppServices): Reducer<FoodDiaryState> {
  return (state = initialFoodDiaryState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialFoodDiaryState;
      default:
        return state;
    }
  };
}
