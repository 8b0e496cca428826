import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';

export type FoodMeal = 'breakfast' | 'lunch' | 'dinner' | 'snack';

export interface FoodImage {
  /** Null until the picture is uploaded. */
  fileKey: string | null;
  link: string;
  thumbnailLink: string;
}

export interface FoodComment {
  text: string;
  commentedBy: { profile: { fullName: string } };
  commentedAt: string | number;
}

export interface FoodDiaryEntry {
  /** Absent while the entry is queued. */
  id?: string;
  /** Given on the phone. */
  tempId?: string;
  /** The GraphQL back end writes it in capitals. */
  mealType: FoodMeal | Uppercase<FoodMeal>;
  note: string;
  /** Only the first one is used. */
  images: FoodImage[];
  createdAt: number;
  /** The care team's review; without stars it is pending. */
  rating?: { star: number | null } | null;
  comments?: FoodComment[];
  submitting?: boolean;
  error?: { message: string } | null;
  uploadJobId?: string | null;
  loading?: boolean;
  loadError?: unknown;
}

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
