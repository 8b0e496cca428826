/*
 * Holds the patient's points: the balance, the history in pages of 50 and the statistics of a
 * month. The loaders hand load the request and the actions of one fetch; the answer passes through
 * the reducer into the state, and two selectors shape it for display and for the challenge's
 * progress. A full load starts the history over at page 1, while loadMore appends the page after
 * those held, and the two may overlap. initPointsStore must run before the requests that use the
 * services it stores.
 */
import * as events from '#/analytics/events';
import { isDue, load } from '#/api/load';
import type { MonthlyPointsStatistics, PointsRecord } from '#/api/records/rewardRecords';
import { getMonthlyPoints } from '#/api/rewardsApi';
import { dayjs } from '#/i18n/dates';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type PlainAction, type Reducer } from '#/store/store';

const actions = createActions(
  [
    'SELECT_VIEW_TYPE',
    'PROMISE_LOAD_POINTS_LIST',
    'RESOLVE_LOAD_POINTS_LIST',
    'REJECT_LOAD_POINTS_LIST',
    'PROMISE_LOAD_MORE',
    'RESOLVE_LOAD_MORE',
    'REJECT_LOAD_MORE',
    'RESOLVE_LOAD_POINTS_SUMMARY',
    'UPLOAD_POINTS',
    'PROMISE_UPLOAD_POINTS',
    'RESOLVE_UPLOAD_POINTS',
    'REJECT_UPLOAD_POINTS',
    'DO_LOAD_MONTHLY_POINTS',
    'SHOW_HEALTH_POINTS_POP',
    'DISMISS_HEALTH_POINTS_POP',
  ],
  'POINTS',
);

type HistoryPage = { data: PointsRecord[] } & Pick<PointsState, 'pageInfo'>;

declare module '#/store/store' {
  interface ActionFields {
    'POINTS::PROMISE_LOAD_POINTS_LIST': {};
    'POINTS::RESOLVE_LOAD_POINTS_LIST': HistoryPage;
    'POINTS::REJECT_LOAD_POINTS_LIST': { error: unknown };
    'POINTS::PROMISE_LOAD_MORE': {};
    'POINTS::RESOLVE_LOAD_MORE': HistoryPage & { page: number };
    'POINTS::REJECT_LOAD_MORE': { error: unknown };
    'POINTS::RESOLVE_LOAD_POINTS_SUMMARY': { points: number };
    'POINTS::DO_LOAD_MONTHLY_POINTS': { data?: MonthlyPointsStatistics | null };
    'POINTS::SHOW_HEALTH_POINTS_POP': {};
    'POINTS::DISMISS_HEALTH_POINTS_POP': {};
  }
}

export interface PointsState {
  points: number;
  pointsList: PointsRecord[];
  loading: boolean;
  loadError?: unknown;
  /**
   * Milliseconds of the last successful load of the first page, null before it. A failure leaves
   * it alone, so isDue judges by the last success.
   */
  lastLoadTime: number | null;
  loadingMore: boolean;
  loadMoreError?: unknown;
  offlinePoints: unknown[];
  submittingPoints: boolean;
  pageInfo: { total: number; lastPage?: number };
  /** Empty before the first load. */
  monthlyPoints: Partial<MonthlyPointsStatistics>;
  isShowHealthPointsPop: boolean;
}

const initialPointsState: PointsState = {
  points: 100,
  pointsList: [],
  loading: false,
  lastLoadTime: null,
  loadingMore: false,
  offlinePoints: [],
  submittingPoints: false,
  pageInfo: { total: 0 },
  monthlyPoints: {},
  isShowHealthPointsPop: false,
};

const PAGE_SIZE = 50;

/**
 * Counts pages from the lines held: 0 lines give page 1, 50 give page 2. Rounding up matters once
 * repeated lines were dropped: 99 lines give ceil(1.98) + 1 = 3, not page 2 again.
 */
const nextPage = ({ pointsList }: PointsState) => Math.ceil(pointsList.length / PAGE_SIZE) + 1;

const pointsReducer: Reducer<PointsState> = (state = initialPointsState, action) => {
  switch (action.type) {
    case actions.PROMISE_LOAD_POINTS_LIST:
      return { ...state, loading: true, loadError: null };
    case actions.RESOLVE_LOAD_POINTS_LIST:
      // The first page replaces the list, so lines added by loadMore are gone until it runs again.
      return { ...state, loading: false, lastLoadTime: Date.now(), pointsList: action.data, pageInfo: action.pageInfo };
    case actions.REJECT_LOAD_POINTS_LIST:
      return { ...state, loading: false, loadError: action.error };
    case actions.PROMISE_LOAD_MORE:
      return { ...state, loadingMore: true, loadMoreError: null };
    case actions.RESOLVE_LOAD_MORE: {
      // A reload has cut the list back meanwhile: this page would leave a gap.
      if (action.page > nextPage(state)) return { ...state, loadingMore: false };
      // When the history grows between two requests, a page can repeat lines already held. They
      // are recognised by id, and the copy held stays.
      const held = new Set(state.pointsList.map(({ id }) => id));
      const pointsList = [...state.pointsList, ...action.data.filter(({ id }) => !held.has(id))];
      return { ...state, loadingMore: false, pointsList, pageInfo: action.pageInfo };
    }
    case actions.REJECT_LOAD_MORE:
      return { ...state, loadingMore: false, loadMoreError: action.error };
    case actions.RESOLVE_LOAD_POINTS_SUMMARY:
      return { ...state, points: action.points };
    case actions.DO_LOAD_MONTHLY_POINTS:
      // Spreading null or undefined gives {}, so an answer without data clears the statistics
      // held.
      return { ...state, monthlyPoints: { ...action.data } };
    case actions.SHOW_HEALTH_POINTS_POP:
      return { ...state, isShowHealthPointsPop: true };
    case actions.DISMISS_HEALTH_POINTS_POP:
      return { ...state, isShowHealthPointsPop: false };
    case 'APP::LOGOUT_RESET':
      return initialPointsState;
    // No request survives a restart, so the busy flags are reset: a stored loading of true would
    // keep loadPointsList from starting. The initial state is spread first to fill fields that the
    // stored one lacks.
    case 'persist/REHYDRATE': {
      const stored = action.payload.points;
      if (!stored) return state;
      const pageInfo = stored.pageInfo ?? initialPointsState.pageInfo;
      return {
        ...initialPointsState,
        ...stored,
        loading: false,
        loadingMore: false,
        submittingPoints: false,
        pageInfo,
      };
    }
    default:
      return state;
  }
};

let app: AppServices;

export function initPointsStore(services: AppServices) {
  app = services;
  return pointsReducer;
}

/**
 * The page number travels with the answer, so the reducer can tell whether the page still fits the
 * list.
 */
const historyPage = async (page: number) => ({
  ...(await app.api!.points.challengeRewardList({ count: PAGE_SIZE, page })),
  page,
});

export const loadPointsList = (force = true) =>
  load({
    topic: 'rewards',
    // Force skips the age check, but not the one for a load already running.
    when: ({ points }) => !points.loading && (force || isDue(points.lastLoadTime)),
    promise: { type: actions.PROMISE_LOAD_POINTS_LIST },
    request: () => historyPage(1),
    resolve: ({ data, pageInfo }) => ({ type: actions.RESOLVE_LOAD_POINTS_LIST, data, pageInfo }),
    reject: (error) => ({ type: actions.REJECT_LOAD_POINTS_LIST, error }),
    failureEvent: events.EVENT_LOAD_POINTS_LIST_FAILED,
  });

export const loadMore = () =>
  load({
    // A total of 0 counts as not known yet and lets it run, as do 50 lines of 120; 120 of 120 do
    // not. A running loadPointsList does not hold it back, which is why the reducer checks the
    // page.
    when: ({ points: { loadingMore, pageInfo, pointsList } }) =>
      !loadingMore && (pageInfo.total === 0 || pointsList.length < pageInfo.total),
    promise: { type: actions.PROMISE_LOAD_MORE },
    request: ({ points }) => historyPage(nextPage(points)),
    resolve: (answer) => ({ type: actions.RESOLVE_LOAD_MORE, ...answer }),
    reject: (error) => ({ type: actions.REJECT_LOAD_MORE, error }),
  });

export const getPatientReward = () =>
  load({
    topic: 'rewards',
    request: () => app.api!.points.getPatientReward(),
    resolve: ({ points }) => ({ type: actions.RESOLVE_LOAD_POINTS_SUMMARY, points }),
    failureEvent: events.EVENT_GET_PATIENT_REWARD_FAILED,
  });

/**
 * The selector below compares this text with the monthOfYear held, so both have to keep the same
 * form.
 */
const thisMonth = () => dayjs().format('YYYYMM');

export const loadMonthlyPoints = () =>
  load({
    request: (state) => getMonthlyPoints(state, thisMonth()),
    resolve: ({ data }) => ({ type: actions.DO_LOAD_MONTHLY_POINTS, data }),
    failureEvent: events.EVENT_LOAD_MONTHLY_POINTS_FAILED,
  });

export const showHealthPointsPop = (): PlainAction => ({ type: actions.SHOW_HEALTH_POINTS_POP });
export const dismissHealthPointsPop = (): PlainAction => ({ type: actions.DISMISS_HEALTH_POINTS_POP });

const NEVER_SHOWN = ['HEALTHY_STREAK', 'HEALTHY_100'];

/**
 * The filter returns a new array, so the sort leaves the list in the state as it is. The newest
 * lines come first, and lines without a numeric points value are left out.
 */
export const pointsListSelector = createSelector([(state: AppState) => state.points.pointsList], (lines) =>
  lines
    .filter(({ type, points }) => !NEVER_SHOWN.includes(type) && typeof points === 'number')
    .sort((one, other) => other.date - one.date),
);

/** Statistics of an earlier month count as none. */
export const monthlyPointsListSelector = createSelector(
  [(state: AppState) => state.points.monthlyPoints, thisMonth],
  (held, monthOfYear): MonthlyPointsStatistics => {
    // The month is an input beside the statistics, so its turn alone changes the inputs. Missing
    // values become 0 or an empty list, and callers can loop over milestones without a check.
    const { totalPoints, milestones } = held?.monthOfYear === monthOfYear ? held : initialPointsState.monthlyPoints;
    return { monthOfYear, totalPoints: totalPoints ?? 0, milestones: milestones ?? [] };
  },
);
