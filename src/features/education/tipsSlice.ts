import type { EducationTip, TipChange } from '#/api/records/educationRecords';
import type { AppServices } from '#/store/services';
import type { Reducer, Thunk } from '#/store/store';

export interface TipsState {
  loading: boolean;
  lastLoadTime: number | null;
  tips: EducationTip[];
  editingTips: boolean;
  /** Changes that the back end hasn't accepted yet, one for a tip at most. */
  editedTips: TipChange[];
  /** What is kept of patients who signed out. */
  users: {
    username: string | null;
    userId: string | null;
    measurements: Pick<TipsState, 'tips' | 'editedTips'> | null;
  }[];
  pageInfo?: { total: number; lastPage: number };
  error?: unknown;
}

export const initialTipsState: TipsState = {
  loading: false,
  lastLoadTime: null,
  tips: [],
  editingTips: false,
  editedTips: [],
  users: [{ username: null, userId: null, measurements: null }],
};

export function initTipsStore(app: AppServices): Reducer<TipsState> {
  return (state = initialTipsState, action) => {
    if (
      action.type === 'MEASURE_FORM::VIEW_NEW_MEASUREMENT' &&
      app.store.getState().measureForm.vitalGroup?.name === 'BP'
    ) {
      action.asyncDispatch(createTips());
    }
    return state;
  };
}

/** Stands for the tips' own check after a new blood pressure until the tips are built. */
export const createTips = (): Thunk<void> => () => {};
