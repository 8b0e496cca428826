import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_GOAL_ACHIEVED,
  PROPERTIES_EXCEED,
  PROPERTIES_TASK_COMPLETE_COUNT,
  PROPERTIES_TASK_REPEAT,
  PROPERTIES_TASK_TOTAL_COUNT,
  PROPERTIES_TASK_TYPE,
} from '#/analytics/events';
import { dayKey } from '#/i18n/dates';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';
import { isReadingGroup, type ReadingGroupName } from '#/vitals/measurementRecord';
import { vitalTasksOf } from './tasksLists';
import type { TasksState, TaskType } from './tasksRecords';
import {
  exerciseProgressDetailSelector,
  goalProgress,
  taskCompletedSelector,
  taskCongratsSelector,
  taskProgressDetailSelector,
  tasksProgressesSelector,
} from './tasksSelectors';

const actions = createActions(
  [
    'RESET',
    'UPDATE_TASK_LIST',
    'VIEW_TASK_DETAIL',
    'DISMISS_TASK_DETAIL',
    'VIEW_TEST_SCHEDULE',
    'ANIMATION_FINISHED',
    'SWITCH_CARD',
  ],
  'TASKS',
);

declare module '#/store/store' {
  interface ActionFields {
    'TASKS::RESET': {};
    /** The task lists have been made anew. */
    'TASKS::UPDATE_TASK_LIST': {};
    'TASKS::VIEW_TASK_DETAIL': { taskType: TaskType };
    'TASKS::DISMISS_TASK_DETAIL': {};
    'TASKS::VIEW_TEST_SCHEDULE': { taskType: TaskType };
    'TASKS::ANIMATION_FINISHED': {};
    'TASKS::SWITCH_CARD': {};
  }
}

const initialState: TasksState = {
  programTasks: { BG: [], BP: [], HS: [], PO: [], TM: [] },
  popupMessage: null,
  popupDay: '',
  congratsMessage: null,
  preTasksProgresses: [],
  currentTask: null,
};

let app: AppServices;

export function initTasks(services: AppServices): Reducer<TasksState> {
  app = services;
  return tasksReducer;
}

const tasksReducer: Reducer<TasksState> = (state = initialState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      // What ends a celebration went with the app, and the cards would stay as they were before it.
      return { ...state, ...action.payload.tasks, popupMessage: null, currentTask: null };
    case actions.RESET:
    case 'APP::SESSION_EXPIRED_RESET':
    case 'APP::LOGOUT_RESET':
      return initialState;

    case 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS': {
      action.asyncDispatch({ type: actions.UPDATE_TASK_LIST });
      const { auth, functionality } = app.store.getState();
      const programTasks = auth.isLoggedIn ? vitalTasksOf(action, functionality.isHV) : initialState.programTasks;
      return { ...state, programTasks };
    }

    case actions.VIEW_TASK_DETAIL:
      return withDetail(state, action.taskType);
    case 'APP_STATE::APP_STATE_CHANGE':
    case 'APP_STATE::MINUTE_BEGAN': {
      const { popupMessage, popupDay } = state;
      return popupMessage && popupDay !== dayKey() ? withDetail(state, popupMessage.type) : state;
    }
    case actions.DISMISS_TASK_DETAIL:
      return { ...state, popupMessage: null, congratsMessage: null, currentTask: null };
    case actions.VIEW_TEST_SCHEDULE: {
      const { taskType } = action;
      action.asyncDispatch(() => app.navigation.navigate({ routeName: 'Schedule', params: { fromScreen: taskType } }));
      return state;
    }
    case 'NAV_SERVICE::ROUTE_CHANGED':
      if (state.popupMessage === null || ['Home', 'Schedule'].includes(action.routeName)) return state;
      return { ...state, popupMessage: null };

    case 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT': {
      const { name } = action.measurement.vitalGroup;
      if (isReadingGroup(name)) action.asyncDispatch(checkGoalStatus(name));
      return state;
    }
    case 'MEASURE_FORM::PROMISE_NEW_MEASUREMENT':
      // A celebration under way can't end any more: among these cards its own is complete.
      return { ...state, preTasksProgresses: tasksProgressesSelector(app.store.getState()), currentTask: null };
    case 'MEASURE_FORM::BACK_TO_HOME_PAGE': {
      const group = { taskType: action.vitalName };
      const completed = taskCompletedSelector(app.store.getState(), group);
      return {
        ...state,
        currentTask: completed && { ...completed, animating: true },
        congratsMessage: taskCongratsSelector(app.store.getState(), group),
      };
    }
    case actions.ANIMATION_FINISHED:
      return { ...state, currentTask: state.currentTask && { ...state.currentTask, animating: false } };
    case actions.SWITCH_CARD:
      return { ...state, currentTask: null };

    default:
      return state;
  }
};

function withDetail(tasks: TasksState, taskType: TaskType): TasksState {
  const state = app.store.getState();
  const popupMessage =
    taskType === 'EXERCISE' ? exerciseProgressDetailSelector(state) : taskProgressDetailSelector(state, { taskType });
  return { ...tasks, popupMessage, popupDay: dayKey() };
}

export const viewTaskDetail =
  (taskType: TaskType): Thunk<void> =>
  (dispatch) =>
    dispatch({ type: actions.VIEW_TASK_DETAIL, taskType });

export const dismissTaskDetail = (): Thunk<void> => (dispatch) => dispatch({ type: actions.DISMISS_TASK_DETAIL });

export const toSeeMySchedule =
  (taskType: TaskType): Thunk<void> =>
  (dispatch) =>
    dispatch({ type: actions.VIEW_TEST_SCHEDULE, taskType });

export const switchCard = (): Thunk<void> => (dispatch) => dispatch({ type: actions.SWITCH_CARD });

export const animationFinished = (): Thunk<void> => (dispatch) => dispatch({ type: actions.ANIMATION_FINISHED });

/** Reports a reached goal, once the new reading lies in the upload buffer. */
export const checkGoalStatus =
  (group: ReadingGroupName): Thunk<void> =>
  (_dispatch, getState) => {
    const goal = goalProgress(getState(), group);
    if (!goal?.completed) return;
    const { task, totalCount, completedCount } = goal;
    trackWithProperties(EVENT_GOAL_ACHIEVED, {
      [PROPERTIES_TASK_TYPE]: group,
      [PROPERTIES_TASK_REPEAT]: task.repeat,
      [PROPERTIES_TASK_TOTAL_COUNT]: totalCount,
      [PROPERTIES_TASK_COMPLETE_COUNT]: completedCount,
      [PROPERTIES_EXCEED]: completedCount > totalCount,
    });
  };
