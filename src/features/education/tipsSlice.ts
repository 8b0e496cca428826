import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isDue, load } from '#/api/load';
import { createQueue } from '#/api/queue/queue';
import type { EducationTip, TipChange } from '#/api/records/educationRecords';
import { readingsOf } from '#/measurement/readings/merged';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import { type Action, type AppState, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { nextTip, TIP_CATEGORIES } from './tipChoice';

const actions = createActions(
  [
    'PROMISE_CREATE_TIPS',
    'RESOLVE_CREATE_TIPS',
    'REJECT_CREATE_TIPS',
    'PROMISE_LOAD_TIPS',
    'RESOLVE_LOAD_TIPS',
    'REJECT_LOAD_TIPS',
    'PROMISE_EDIT_TIPS',
    'RESOLVE_EDIT_TIPS',
    'REJECT_EDIT_TIPS',
    'ADD_OFFLINE_TIPS',
  ],
  'TIPS',
);

declare module '#/store/store' {
  interface ActionFields {
    'TIPS::PROMISE_CREATE_TIPS': Pick<EducationTip, 'category' | 'level'>;
    'TIPS::RESOLVE_CREATE_TIPS': { tip: EducationTip };
    'TIPS::REJECT_CREATE_TIPS': { error: unknown };
    'TIPS::PROMISE_LOAD_TIPS': {};
    'TIPS::RESOLVE_LOAD_TIPS': { data: EducationTip[] } & Pick<TipsState, 'pageInfo'>;
    'TIPS::REJECT_LOAD_TIPS': { error: unknown };
    'TIPS::PROMISE_EDIT_TIPS': {};
    'TIPS::RESOLVE_EDIT_TIPS': { tip: TipChange; sent: TipChange };
    'TIPS::REJECT_EDIT_TIPS': { error: unknown };
    'TIPS::ADD_OFFLINE_TIPS': { tips: TipChange };
  }
}

interface TipsState {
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

const initialTipsState: TipsState = {
  loading: false,
  lastLoadTime: null,
  tips: [],
  editingTips: false,
  editedTips: [],
  users: [{ username: null, userId: null, measurements: null }],
};

let app: AppServices;

/** Only the newest tip waits for an answer. */
function dismissOlder(tips: EducationTip[], { asyncDispatch }: Action) {
  const older = tips.filter(({ marked }) => marked === null).slice(0, -1);
  asyncDispatch(older.map(({ id }) => editTips({ id, marked: false, helpful: null })));
}

function filedAway({ tips, editedTips, users }: TipsState): TipsState {
  const { user, lastLoggedInUserId } = app.store.getState().auth;
  const userId = user.id ?? lastLoggedInUserId;
  // A second reset finds nothing, and must not replace what the first one has filed.
  if (!userId || tips.length + editedTips.length === 0) return { ...initialTipsState, users };
  const snapshot = { username: user.username ?? null, userId, measurements: { tips, editedTips } };
  return { ...initialTipsState, users: [...users.filter((each) => each.userId !== userId), snapshot] };
}

/** The snapshot goes, or a sign-in after an expired session would bring it back over newer tips. */
function broughtBack(state: TipsState): TipsState {
  const { id } = app.store.getState().auth.user;
  const own = state.users.find(({ userId }) => userId && userId === id);
  return own ? { ...initialTipsState, ...own.measurements, users: state.users.filter((each) => each !== own) } : state;
}

const changes = createQueue<TipChange, TipChange>({
  topic: 'tips',
  waiting: ({ tips }) => tips.editedTips,
  keyOf: ({ id }) => id,
  send: (change) => app.api!.tips.editEducationTips(change),
  promise: () => ({ type: actions.PROMISE_EDIT_TIPS }),
  resolve: (sent, tip) => ({ type: actions.RESOLVE_EDIT_TIPS, tip, sent }),
  reject(_, error) {
    trackWithProperties(events.EVENT_EDIT_EDUCATION_TIPS_FAILED, { [events.PROPERTIES_FAILED_REASON]: error });
    return { type: actions.REJECT_EDIT_TIPS, error };
  },
});

const tipsReducer: Reducer<TipsState> = (state = initialTipsState, action) => {
  changes.wakeOn(action);
  switch (action.type) {
    case 'MEASURE_FORM::VIEW_NEW_MEASUREMENT':
      if (app.store.getState().measureForm.vitalGroup?.name === 'BP') action.asyncDispatch(createTips());
      return state;
    case actions.RESOLVE_CREATE_TIPS: {
      const tips = [...state.tips.filter(({ id }) => id !== action.tip.id), action.tip];
      dismissOlder(tips, action);
      return { ...state, tips };
    }
    case actions.REJECT_CREATE_TIPS:
      return { ...state, error: action.error };

    case 'USER_PROFILE::RESOLVE_EDIT_LANGUAGE_PREFERENCE':
      action.asyncDispatch(loadTipsFormServer());
      return state;
    case actions.PROMISE_LOAD_TIPS:
      return { ...state, loading: true };
    case actions.RESOLVE_LOAD_TIPS:
      dismissOlder(action.data, action);
      return { ...state, tips: action.data, pageInfo: action.pageInfo, loading: false, lastLoadTime: Date.now() };
    case actions.REJECT_LOAD_TIPS:
      return { ...state, loading: false };

    case actions.ADD_OFFLINE_TIPS:
      action.asyncDispatch(changes.start());
      return { ...state, editedTips: [...state.editedTips.filter(({ id }) => id !== action.tips.id), action.tips] };
    case actions.PROMISE_EDIT_TIPS:
      return { ...state, editingTips: true };
    case actions.RESOLVE_EDIT_TIPS: {
      // An answer that the patient has given again meanwhile stays.
      const editedTips = state.editedTips.filter((change) => change !== action.sent);
      const tips = state.tips.map((tip) => (tip.id === action.tip.id ? { ...tip, ...action.tip } : tip));
      return { ...state, editingTips: false, editedTips, tips };
    }
    case actions.REJECT_EDIT_TIPS:
      return { ...state, editingTips: false };

    case 'APP::LOGOUT_RESET':
      return filedAway(state);
    case 'MEASUREMENTS::INITIALIZE':
      return broughtBack(state);
    case 'persist/REHYDRATE': {
      if (!action.payload.tips) return state;
      const { tips = [], editedTips = [], users = initialTipsState.users } = action.payload.tips;
      return { ...initialTipsState, tips, editedTips, users };
    }
    default:
      return state;
  }
};

export function initTipsStore(services: AppServices) {
  app = services;
  return tipsReducer;
}

export const createTips = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { tips, measurements } = getState();
  const wanted = nextTip(tips.tips, readingsOf(measurements.BP));
  if (!wanted) return;
  await dispatch(
    load({
      ungated: true,
      promise: { type: actions.PROMISE_CREATE_TIPS, ...wanted },
      request: () => app.api!.tips.createEducationTips(wanted.category, wanted.level),
      resolve: (tip) => ({ type: actions.RESOLVE_CREATE_TIPS, tip }),
      reject: (error) => ({ type: actions.REJECT_CREATE_TIPS, error }),
      failureEvent: events.EVENT_CREATE_EDUCATION_TIPS_FAILED,
    }),
  );
};

export const loadTipsFormServer = (force = true) =>
  load({
    topic: 'tips',
    when: ({ tips }) => !tips.loading && (force || isDue(tips.lastLoadTime)),
    promise: { type: actions.PROMISE_LOAD_TIPS },
    request: () => app.api!.tips.educationTipsList(),
    resolve: ({ data, pageInfo }) => ({ type: actions.RESOLVE_LOAD_TIPS, data, pageInfo }),
    reject: (error) => ({ type: actions.REJECT_LOAD_TIPS, error }),
    failureEvent: events.EVENT_GET_EDUCATION_TIPS_LIST_FAILED,
  });

export const editTips = (tips: TipChange): PlainAction => ({ type: actions.ADD_OFFLINE_TIPS, tips });

export type TitledTip = EducationTip & { title: string; iconName: string };

/** A category that the app doesn't know looks like the general one. */
const tipsThatAre = (marked: boolean | null) =>
  createSelector([(state: AppState) => state.tips.tips], (tips): TitledTip[] =>
    tips
      .filter((tip) => tip.marked === marked)
      .map((tip) => ({ ...tip, ...(TIP_CATEGORIES[tip.category] ?? TIP_CATEGORIES.GENERALIZED_AWARENESS) })),
  );

export const pendingTipsSelector = tipsThatAre(null);
export const markedTipsSelector = tipsThatAre(true);
