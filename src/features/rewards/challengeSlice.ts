/*
 * Stores a snapshot of the monthly measuring challenge, together with the chosen view and the
 * months whose card was closed. Three actions make the reducer work the progress out anew from the
 * whole app state through tasksProgressesSelector; returning to the home page may also fetch the
 * profile and monthly points that this selector reads. Those answers land in other slices, so they
 * show here only after the next such action. initMeasureChallenge must have stored the services
 * before then.
 */
import { loadUserProfile } from '#/features/settings/userProfileSlice';
import { dayKey } from '#/i18n/dates';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer } from '#/store/store';
import { type ChallengeProgress, tasksProgressesSelector } from './challengeRules';
import { loadMonthlyPoints } from './pointsSlice';

const actions = createActions(['REMOVE_FROM_HOME_PAGE', 'INIT_PROGRESS', 'SELECT_VIEW_TYPE'], 'MEASURE_CHALLENGE');

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_CHALLENGE::REMOVE_FROM_HOME_PAGE': { month: string; removeDoubleConfirm: boolean };
    'MEASURE_CHALLENGE::INIT_PROGRESS': {};
    'MEASURE_CHALLENGE::SELECT_VIEW_TYPE': Pick<ChallengeState, 'viewType'>;
  }
}

export interface ChallengeState {
  /** As it stood when the last measurement started. */
  preTasksProgress: ChallengeProgress | null;
  /** Empty until first worked out. */
  challengeProgress: Partial<ChallengeProgress>;
  /** The months (YYYY-MM) for which the home page's card was closed. */
  removedFromHomePage: string[];
  removedFromHomePageFlag: boolean;
  isNeedDoubleConfirm?: boolean;
  /** By day, YYYY-MM-DD. */
  handledMap: Record<
    string,
    { handled6Measurements: boolean; handled16Measurements: boolean; handledMilestoneMeasurement: boolean }
  >;
  viewType: 'STORE' | 'ACTIVITY';
  currentMonth: string;
}

const initialChallengeState: ChallengeState = {
  preTasksProgress: null,
  challengeProgress: {},
  removedFromHomePage: [],
  removedFromHomePageFlag: false,
  handledMap: {},
  viewType: 'STORE',
  currentMonth: '',
};

/** Only a day's first readings can add a day, and with it a bonus. */
const FIRST_READINGS = 3;

let app: AppServices;

const measureChallengeReducer: Reducer<ChallengeState> = (state = initialChallengeState, action) => {
  switch (action.type) {
    case actions.SELECT_VIEW_TYPE:
      return { ...state, viewType: action.viewType };
    case actions.INIT_PROGRESS:
    case 'MEASURE_FORM::PROMISE_NEW_MEASUREMENT':
    case 'MEASURE_FORM::BACK_TO_HOME_PAGE': {
      const progress = tasksProgressesSelector(app.store.getState());
      // With 0, 1 or 2 device readings today the points and the profile are fetched again; at 3
      // the check 3 < 3 fails and nothing is asked. The progress was worked out before these
      // requests, so it holds no result of theirs.
      if (
        action.type === 'MEASURE_FORM::BACK_TO_HOME_PAGE' &&
        progress.todayMeasurement.checkedTimes < FIRST_READINGS
      ) {
        action.asyncDispatch([loadMonthlyPoints(), loadUserProfile()]);
      }
      // Both fields get the same progress. The spread copies one level, so todayMeasurement is one
      // object shared by the two and must not be changed in place.
      return { ...state, challengeProgress: progress, preTasksProgress: { ...progress } };
    }
    case actions.REMOVE_FROM_HOME_PAGE:
      // A month closed twice is listed twice. isNeedDoubleConfirm stays true only if it was true
      // and the action asks for it too; undefined becomes false.
      return {
        ...state,
        removedFromHomePage: [...state.removedFromHomePage, action.month],
        isNeedDoubleConfirm: action.removeDoubleConfirm && Boolean(state.isNeedDoubleConfirm),
        removedFromHomePageFlag: true,
      };
    case 'APP::LOGOUT_RESET':
      return initialChallengeState;
    default:
      return state;
  }
};

export function initMeasureChallenge(services: AppServices) {
  app = services;
  return measureChallengeReducer;
}

export const selectView = (viewType: ChallengeState['viewType'] = 'STORE'): PlainAction => ({
  type: actions.SELECT_VIEW_TYPE,
  viewType,
});

/** The month is written YYYY-MM. */
export const removeFromHomepage = (month: string, removeDoubleConfirm: boolean): PlainAction => ({
  type: actions.REMOVE_FROM_HOME_PAGE,
  month,
  removeDoubleConfirm,
});

export const initProgress = (): PlainAction => ({ type: actions.INIT_PROGRESS });

/**
 * One shared object, so calls without an entry for the day return the same reference each time.
 */
const NOT_HANDLED = { handled6Measurements: false, handled16Measurements: false, handledMilestoneMeasurement: false };

export function handledStatusSelector({ challenge }: AppState) {
  const today = challenge.handledMap[dayKey()];
  // An entry without any fields counts as no entry.
  return today && Object.keys(today).length > 0 ? today : NOT_HANDLED;
}
