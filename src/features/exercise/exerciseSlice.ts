import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface StepsDay {
  measuredAt: number;
  startTime: number;
  endTime: number;
  /** Steps of the day. */
  value: number;
  /** The back end holds this value. */
  synced: boolean;
  details: { startTime: number; endTime: number; steps: number }[];
  id?: string;
  resultId?: string;
}

export interface StepsGoal {
  /** Steps in the time unit that `repeat` names. */
  quantity: number;
  repeat: string;
}

/** What is kept of a patient who signs out. */
type KeptExercise = Pick<
  ExerciseState,
  | 'notificationEnabled'
  | 'featureEnabledAt'
  | 'featureEnabled'
  | 'serviceAvailable'
  | 'steps'
  | 'lastReadDate'
  | 'exerciseStatus'
  | 'pageInfo'
>;

export interface ExerciseState {
  notificationEnabled: boolean;
  featureEnabledAt: number;
  featureEnabled: boolean;
  /** The phone's health platform can be used. */
  serviceAvailable: boolean;
  submitting: boolean;
  loading: boolean;
  loadingMore: boolean;
  pageInfo: { total: number };
  lastLoadTime: number | null;
  errorMessage: { title: string; description: string } | null;
  /** By local date, MM/DD/YYYY. */
  steps: Record<string, StepsDay>;
  lastReadTime: number | null;
  lastReadDate: number | null;
  reading: boolean;
  goal: StepsGoal;
  viewType: 'SUMMARY' | 'LIST';
  timePeriod: 'THREE_DAY' | 'ONE_WEEK' | 'TWO_WEEK' | 'ONE_MONTH' | 'THREE_MONTH' | 'TWELVE_MONTH';
  editingPrograms: boolean;
  editProgramError: unknown;
  /** The exercise task of the patient's first programme. */
  id: string | null;
  users: { username: string | null; userId: string | null; measurements: KeptExercise | null }[];
  exerciseStatus: { isActive: boolean; reason: string };
}

export const initialExerciseState: ExerciseState = {
  notificationEnabled: false,
  featureEnabledAt: Date.now(),
  featureEnabled: false,
  serviceAvailable: !isAndroid(),
  submitting: false,
  loading: false,
  loadingMore: false,
  pageInfo: { total: 0 },
  lastLoadTime: null,
  errorMessage: null,
  steps: {},
  lastReadTime: null,
  lastReadDate: null,
  reading: false,
  goal: { repeat: 'WEEKLY', quantity: 15400 },
  viewType: 'SUMMARY',
  timePeriod: 'TWO_WEEK',
  editingPrograms: false,
  editProgramError: null,
  id: null,
  users: [{ username: null, userId: null, measurements: null }],
  exerciseStatus: { isActive: false, reason: '' },
};

export function initExerciseStore(_app: AppServices): Reducer<ExerciseState> {
  return (state = initialExerciseState) => state;
}
