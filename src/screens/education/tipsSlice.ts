import type { AppServices } from '#/app/services';
import type { Reducer, Thunk } from '#/app/store';

export type TipCategory = 'LIFE_STYLE' | 'DIET' | 'EXERCISE' | 'MEDICATIONS' | 'GENERALIZED_AWARENESS';

export interface EducationTip {
  id: string;
  createdAt: string | number;
  updatedAt: string | number;
  memberId: string;
  category: TipCategory;
  level: 'HIGH' | 'NORMAL' | 'LOW';
  content: string;
  helpful: boolean | null;
  /** Saved or dismissed; null while the tip is pending. */
  marked: boolean | null;
}

export type TipChange = Pick<EducationTip, 'id' | 'marked' | 'helpful'>;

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

export function initTipsStore(_app: AppServices): Reducer<TipsState> {
  return (state = initialTipsState) => state;
}

/** Stands for the tips' own check after a new blood pressure until the tips are built. */
export const createTips = (): Thunk<void> => () => {};
