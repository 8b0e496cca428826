import type { FoodDiaryEntry } from '#/api/records/logRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface FoodEntryFormState
  extends Pick<
    FoodDiaryEntry,
    'tempId' | 'mealType' | 'note' | 'images' | 'comments' | 'error' | 'uploadJobId' | 'loading' | 'loadError'
  > {
  formMode: 'new' | 'view';
  id: string | null;
  rating: FoodDiaryEntry['rating'];
  createdAt: number | null;
  /** An edit is being saved. */
  editing: boolean;
}

export const initialFoodEntryFormState: FoodEntryFormState = {
  formMode: 'new',
  id: null,
  rating: null,
  mealType: 'breakfast',
  note: '',
  images: [],
  createdAt: null,
  editing: false,
};

export function initFoodEntryForm(_app: AppServices): Reducer<FoodEntryFormState> {
  return (state = initialFoodEntryFormState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialFoodEntryFormState;
      default:
        return state;
    }
  };
}
