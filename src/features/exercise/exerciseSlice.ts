import { trackWithProperties } from '#/analytics/client';
import { EVENT_GOOGLE_PLAY_SERVICE_STATUS } from '#/analytics/events';
import { parseTime } from '#/api/parsers/parseTime';
import type { EnrolledProgram } from '#/api/records/programRecords';
import { isDischarged } from '#/auth/careStatus';
import { selectTimePeriod as selectChartPeriod } from '#/measurement/readings/chartSlice';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { Action, PlainAction, Reducer, Thunk } from '#/store/store';
import type { TimePeriod } from '#/vitals/timePeriod';
import {
  actions,
  app,
  type ExerciseState,
  firstDayToRead,
  initialExerciseState,
  isTracking,
  keepApp,
  startOfDay,
  stepsKey,
} from './exerciseState';
import { filedAway, forPatient, restored } from './keptPerPatient';
import { checkServiceStatus, readStepsFormLocal, stepsQueue, submitSteps } from './steps';
import { withBackEndCounts, withPhoneCounts, withUploaded } from './stepsMerging';
import { exerciseTaskOf, getExerciseEnabledAt, saveGoal } from './walkingGoal';

export function initExerciseStore(services: AppServices): Reducer<ExerciseState> {
  keepApp(services);
  return exerciseReducer;
}

const switchedOff = (state: ExerciseState) => ({ ...state, featureEnabled: false, readableFrom: Date.now() });

/** The days since the last read still have the patient's consent: they are read once the health platform answers again. */
function switchedOffHere(state: ExerciseState): ExerciseState {
  const { enabledBeforeEdit, readableFrom, lastReadDay, unread } = state;
  const endDate = Date.now();
  if (!enabledBeforeEdit || readableFrom === null || lastReadDay === stepsKey(endDate)) return switchedOff(state);
  return { ...switchedOff(state), unread: [...unread, { startDate: firstDayToRead(state), endDate }] };
}

function withProgram(state: ExerciseState, program: EnrolledProgram | undefined, action: Action): ExerciseState {
  if (isDischarged(app.store.getState())) return switchedOff(state);
  const task = exerciseTaskOf(program);
  const featureEnabled = task ? Boolean(task.activated) : state.featureEnabled;
  const { target, timeUnit } = task?.threshold?.[0]?.exerciseGoal ?? {};
  const goal = { quantity: target ?? state.goal.quantity, repeat: timeUnit ?? state.goal.repeat };
  const next = {
    ...state,
    id: task?.id ?? null,
    featureEnabled,
    goal,
    savedGoal: goal,
    exerciseStatus: { ...state.exerciseStatus, isActive: featureEnabled },
  };
  if (!featureEnabled) return switchedOff(next);
  const isNewPhone = state.readableFrom === null;
  if (isNewPhone && program?.id) action.asyncDispatch(getExerciseEnabledAt(program.id));
  if (state.featureEnabled) return next;
  action.asyncDispatch(readStepsFormLocal());
  return isNewPhone ? next : { ...next, readableFrom: Date.now() };
}

/** A phone that is new to a tracking patient goes on with the last day that the back end has. */
function withFirstReadableDay(state: ExerciseState, action: Action): ExerciseState {
  if (state.readableFrom !== null) return state;
  action.asyncDispatch(readStepsFormLocal());
  const days = Object.keys(state.steps).map(startOfDay);
  return { ...state, readableFrom: Math.min(Date.now(), days.length > 0 ? Math.max(...days) : Date.now()) };
}

function withServiceStatus(state: ExerciseState, status: number): ExerciseState {
  const serviceAvailable = status === 0;
  const reason = serviceAvailable ? '' : `Google fit not available :: ${status}`;
  const changes = { serviceAvailable, exerciseStatus: { ...state.exerciseStatus, reason } };
  trackWithProperties(EVENT_GOOGLE_PLAY_SERVICE_STATUS, changes);
  return { ...state, ...changes };
}

const checkServiceAndRead = (): Thunk<Promise<void>> => async (dispatch) => {
  await dispatch(checkServiceStatus());
  await dispatch(readStepsFormLocal(false));
};

export const exerciseReducer: Reducer<ExerciseState> = (state = initialExerciseState, action) => {
  stepsQueue.wakeOn(action);
  switch (action.type) {
    case actions.PROMISE_READ_STEPS:
      return { ...state, reading: true };
    case actions.RESOLVE_READ_STEPS: {
      action.asyncDispatch(submitSteps());
      const steps = withPhoneCounts(state.steps, action.steps);
      const unread = state.unread.filter(({ startDate }) => startDate < action.startDate);
      const lastRead = {
        lastReadDate: action.endDate,
        lastReadDay: stepsKey(action.endDate),
        lastReadTime: Date.now(),
      };
      return { ...state, steps, unread, ...lastRead, reading: false };
    }
    case actions.REJECT_READ_STEPS:
      return { ...state, reading: false, errorMessage: action.errorMessage };
    case actions.UPDATE_SERVICE_STATUS:
      return withServiceStatus(state, action.status);

    case actions.PROMISE_SUBMIT_STEPS:
      return { ...state, submitting: true };
    case actions.RESOLVE_SUBMIT_STEPS:
      return {
        ...state,
        submitting: false,
        steps: withUploaded(state.steps, action.day, action.id, action.measurement),
      };
    case actions.REJECT_SUBMIT_STEPS:
      return { ...state, submitting: false, errorMessage: null };

    case actions.PROMISE_LOAD_STEPS:
      return { ...state, loading: true };
    case actions.RESOLVE_LOAD_STEPS: {
      const steps = withBackEndCounts(state.steps, action.measurements);
      const loaded = { ...state, steps, pageInfo: action.pageInfo, loading: false, lastLoadTime: Date.now() };
      return withFirstReadableDay(loaded, action);
    }
    case actions.REJECT_LOAD_STEPS:
      return { ...state, loading: false, errorMessage: null };
    case actions.PROMISE_LOAD_MORE_STEPS:
      return { ...state, loadingMore: true };
    case actions.RESOLVE_LOAD_MORE_STEPS: {
      const steps = withBackEndCounts(state.steps, action.measurements);
      return { ...state, steps, pageInfo: action.pageInfo, loadingMore: false };
    }
    case actions.REJECT_LOAD_MORE_STEPS:
      return { ...state, loadingMore: false, errorMessage: null };

    case actions.DO_GET_STEPS_GOAL:
      return { ...state, goal: action.goal, savedGoal: action.goal };
    case actions.DO_UPDATE_STEPS_GOAL: {
      const goal = { quantity: action.quantity, repeat: action.repeat };
      if (action.update) action.asyncDispatch(saveGoal(goal));
      return { ...state, goal };
    }
    case actions.PROMISE_EDIT_PROGRAMS:
      return {
        ...state,
        editingPrograms: true,
        editProgramError: null,
        enabledBeforeEdit: state.featureEnabled,
        featureEnabled: action.activate,
      };
    case actions.RESOLVE_EDIT_PROGRAMS: {
      const { activate: featureEnabled, goal: savedGoal } = action;
      const written = { ...state, editingPrograms: false, featureEnabled, savedGoal };
      if (!action.activate) return switchedOffHere(written);
      action.asyncDispatch(readStepsFormLocal());
      return state.enabledBeforeEdit ? written : { ...written, featureEnabledAt: Date.now(), readableFrom: Date.now() };
    }
    case actions.REJECT_EDIT_PROGRAMS:
      return {
        ...state,
        editingPrograms: false,
        editProgramError: action.error,
        featureEnabled: isTracking(state),
      };
    case 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS':
      return withProgram(state, action.programs[0], action);
    case actions.RESOLVE_EP_CHANGE_LOG: {
      const first = action.res.find(({ change }) =>
        change?.tasks?.some(({ type, activated }) => type === 'EXERCISE' && activated),
      );
      return first ? { ...state, featureEnabledAt: parseTime(first.createdAt) } : state;
    }
    case actions.REJECT_EP_CHANGE_LOG: {
      const [program] = app.store.getState().carePlan.programs;
      const startDate = exerciseTaskOf(program) && program.startDate;
      return startDate ? { ...state, featureEnabledAt: parseTime(startDate) } : state;
    }

    case actions.SELECT_VIEW_TYPE:
      return { ...state, viewType: action.viewType };
    case actions.SELECT_TIME_PERIOD:
      return { ...state, timePeriod: action.timePeriod };
    case actions.EXIT:
      return { ...state, timePeriod: 'TWO_WEEK', viewType: 'SUMMARY' };
    case actions.DO_ENABLE_NOTIFICATION_LOCALLY:
      return { ...state, notificationEnabled: action.notificationEnabled };

    case 'APP::MOUNT':
    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
      if (isAndroid()) action.asyncDispatch(checkServiceAndRead());
      return state;
    case 'NET_INFO::CONNECTION_CHANGE':
      if (action.isConnected) action.asyncDispatch(readStepsFormLocal());
      return state;
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      if (action.navMode === 'patient') action.asyncDispatch([submitSteps(), readStepsFormLocal()]);
      return state;

    case 'persist/REHYDRATE': {
      const { exercise, auth } = action.payload;
      const found = exercise ? restored(state, exercise) : state;
      return auth?.isLoggedIn && auth.user ? forPatient(found, auth.user) : found;
    }
    case 'MEASUREMENTS::INITIALIZE':
      return forPatient(state, app.store.getState().auth.user);
    case 'APP::LOGOUT_RESET':
      return filedAway(state);
    default:
      return state;
  }
};

export const enableExerciseNotification = (notificationEnabled = true): PlainAction => ({
  type: actions.DO_ENABLE_NOTIFICATION_LOCALLY,
  notificationEnabled,
});

export const selectView = (viewType: ExerciseState['viewType'] = 'SUMMARY'): PlainAction => ({
  type: actions.SELECT_VIEW_TYPE,
  viewType,
});

export const selectTimePeriod =
  (vitalGroupName = 'EXERCISE', timePeriod: TimePeriod = 'TWO_WEEK'): Thunk<Promise<void>> =>
  (dispatch) => {
    dispatch({ type: actions.SELECT_TIME_PERIOD, timePeriod });
    return dispatch(selectChartPeriod(vitalGroupName, timePeriod));
  };

export const exit = (): PlainAction => ({ type: actions.EXIT });

export const openExerciseTrackingTutorial = (): Thunk<void> => () =>
  app.navigation.navigate('ExerciseOnBoardingTutorial');
