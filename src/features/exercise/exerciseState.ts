import { dayjs } from '#/i18n/dates';
import { US_DF } from '#/lib/utilities';
import type { FitnessRange, FitnessSample } from '#/platform/fitness';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import { createActions } from '#/store/store';
import type { StepsRecord } from '#/vitals/measurementRecord';
import type { TimePeriod } from '#/vitals/timePeriod';

export const actions = createActions(
  [
    'PROMISE_SUBMIT_STEPS',
    'RESOLVE_SUBMIT_STEPS',
    'REJECT_SUBMIT_STEPS',
    'PROMISE_LOAD_STEPS',
    'RESOLVE_LOAD_STEPS',
    'REJECT_LOAD_STEPS',
    'PROMISE_LOAD_MORE_STEPS',
    'RESOLVE_LOAD_MORE_STEPS',
    'REJECT_LOAD_MORE_STEPS',
    'UPDATE_SERVICE_STATUS',
    'PROMISE_READ_STEPS',
    'RESOLVE_READ_STEPS',
    'REJECT_READ_STEPS',
    'SELECT_VIEW_TYPE',
    'SELECT_TIME_PERIOD',
    'EXIT',
    'DO_ENABLE_NOTIFICATION_LOCALLY',
    'PROMISE_EDIT_PROGRAMS',
    'RESOLVE_EDIT_PROGRAMS',
    'REJECT_EDIT_PROGRAMS',
    'DO_UPDATE_STEPS_GOAL',
    'RESOLVE_EP_CHANGE_LOG',
    'REJECT_EP_CHANGE_LOG',
    'DO_GET_STEPS_GOAL',
  ],
  'EXERCISE',
);

interface StepsPage {
  measurements: StepsRecord[];
  pageInfo: { total: number };
}

interface ProgramChange {
  createdAt: number | string;
  change?: { tasks?: { type: string; activated?: boolean | null }[] | null } | null;
}

declare module '#/store/store' {
  interface ActionFields {
    'EXERCISE::PROMISE_SUBMIT_STEPS': {};
    'EXERCISE::RESOLVE_SUBMIT_STEPS': { id: string; day: string; measurement: StepsDay };
    'EXERCISE::REJECT_SUBMIT_STEPS': { error: unknown };
    'EXERCISE::PROMISE_LOAD_STEPS': {};
    'EXERCISE::RESOLVE_LOAD_STEPS': StepsPage;
    'EXERCISE::REJECT_LOAD_STEPS': { error: unknown };
    'EXERCISE::PROMISE_LOAD_MORE_STEPS': {};
    'EXERCISE::RESOLVE_LOAD_MORE_STEPS': StepsPage;
    'EXERCISE::REJECT_LOAD_MORE_STEPS': { error: unknown };
    'EXERCISE::UPDATE_SERVICE_STATUS': { status: number };
    'EXERCISE::PROMISE_READ_STEPS': {};
    'EXERCISE::RESOLVE_READ_STEPS': { steps: FitnessSample[]; startDate: number; endDate: number };
    'EXERCISE::REJECT_READ_STEPS': Pick<ExerciseState, 'errorMessage'>;
    'EXERCISE::SELECT_VIEW_TYPE': Pick<ExerciseState, 'viewType'>;
    'EXERCISE::SELECT_TIME_PERIOD': Pick<ExerciseState, 'timePeriod'>;
    'EXERCISE::EXIT': {};
    'EXERCISE::DO_ENABLE_NOTIFICATION_LOCALLY': { notificationEnabled: boolean };
    'EXERCISE::PROMISE_EDIT_PROGRAMS': { activate: boolean };
    'EXERCISE::RESOLVE_EDIT_PROGRAMS': { res: unknown; activate: boolean; goal: StepsGoal };
    'EXERCISE::REJECT_EDIT_PROGRAMS': { error: unknown };
    'EXERCISE::DO_UPDATE_STEPS_GOAL': StepsGoal & { update: boolean };
    'EXERCISE::RESOLVE_EP_CHANGE_LOG': { res: ProgramChange[] };
    'EXERCISE::REJECT_EP_CHANGE_LOG': {};
    'EXERCISE::DO_GET_STEPS_GOAL': { goal: StepsGoal };
  }
}

export interface StepsDay {
  measuredAt: number;
  startTime: number;
  endTime: number;
  /** Steps of the day. */
  value: number;
  /** The back end holds this value. */
  synced: boolean;
  details: unknown[];
  id?: string;
  resultId?: string;
}

export interface StepsGoal {
  /** Steps in the time unit that `repeat` names. */
  quantity: number;
  repeat: string;
}

/** What outlasts a restart and a sign-out. */
export interface KeptExercise {
  notificationEnabled: boolean;
  featureEnabledAt: number;
  featureEnabled: boolean;
  /**
   * No day before this one is read from the health platform: the patient's consent doesn't cover it. Null while this
   * phone has seen tracking neither switched on nor off.
   */
  readableFrom: number | null;
  /** Earlier times with consent that had not been read when the patient switched off, as she does to connect anew. */
  unread: FitnessRange[];
  /** By the date on which they were walked, MM/DD/YYYY, in the order of upload. That date holds in every time zone. */
  steps: Record<string, StepsDay>;
  /** The end of the last read's range. */
  lastReadDate: number | null;
  /** The date of that day: the next read begins with it. Older versions didn't store it. */
  lastReadDay?: string | null;
  exerciseStatus: { isActive: boolean; reason: string };
  pageInfo: { total: number };
}

export interface ExerciseState extends KeptExercise {
  /** Whose steps these are. */
  owner: { username: string | null; userId: string } | null;
  /** The phone's health platform can be used. */
  serviceAvailable: boolean;
  submitting: boolean;
  loading: boolean;
  loadingMore: boolean;
  lastLoadTime: number | null;
  errorMessage: { title: string; description: string } | null;
  lastReadTime: number | null;
  reading: boolean;
  goal: StepsGoal;
  /** The goal that the back end is known to hold. */
  savedGoal: StepsGoal;
  viewType: 'SUMMARY' | 'LIST';
  timePeriod: TimePeriod;
  editingPrograms: boolean;
  /** `featureEnabled` as it was before the write that is under way. */
  enabledBeforeEdit: boolean;
  editProgramError: unknown;
  /** The exercise task of the patient's first programme. */
  id: string | null;
  /** Patients who have signed out. */
  users: { username: string | null; userId: string | null; measurements: KeptExercise | null }[];
}

export const DEFAULT_GOAL: StepsGoal = { repeat: 'WEEKLY', quantity: 15400 };

export const initialExerciseState: ExerciseState = {
  owner: null,
  notificationEnabled: false,
  featureEnabledAt: Date.now(),
  featureEnabled: false,
  readableFrom: null,
  unread: [],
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
  lastReadDay: null,
  reading: false,
  goal: DEFAULT_GOAL,
  savedGoal: DEFAULT_GOAL,
  viewType: 'SUMMARY',
  timePeriod: 'TWO_WEEK',
  editingPrograms: false,
  enabledBeforeEdit: false,
  editProgramError: null,
  id: null,
  users: [{ username: null, userId: null, measurements: null }],
  exerciseStatus: { isActive: false, reason: '' },
};

const DAY = 86_400_000;
const WEEK = 7 * DAY;

/** The date under which a day's steps are filed. */
export const stepsKey = (time: number | string) => dayjs(time).format(US_DF);

/** When a day begins where the patient is now. */
export function startOfDay(key: string) {
  const [month, day, year] = key.split('/').map(Number);
  return new Date(year, month - 1, day).getTime();
}

/** A write that the back end hasn't answered yet counts for nothing. */
export const isTracking = (state: ExerciseState) =>
  state.editingPrograms ? state.enabledBeforeEdit : state.featureEnabled;

/** Where the next read begins. */
export function firstDayToRead({ readableFrom, lastReadDate, lastReadDay }: KeptExercise) {
  const [consent, lastRead] = [readableFrom ?? 0, lastReadDate ?? 0];
  // Without the date of the last read, a week more makes up for days that were lost on a journey.
  let first = Math.max(consent, lastRead - WEEK);
  if (lastReadDay && lastRead >= consent) {
    const lastDay = startOfDay(lastReadDay);
    // A flight east over the date line brings the day before back, and so does a clock that was set back.
    first = Math.min(lastDay, Math.max(consent, lastDay - DAY));
  }
  // After a flight over the date line, the last day may not have begun here.
  return dayjs(Math.min(first, Date.now())).startOf('day').valueOf();
}

export let app: AppServices;

export function keepApp(services: AppServices) {
  app = services;
}

export function backEnd() {
  if (!app.api) throw new Error('No back end yet');
  return app.api;
}
