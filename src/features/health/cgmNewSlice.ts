import { type CgmMetricName, type CgmReading, type CgmReply, type CgmThresholds, cgmChartData } from '#/api/cgmApi';
import { load } from '#/api/load';
import { utcText } from '#/api/parsers/measurementRequests';
import { dayjs } from '#/i18n/dates';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(['SELECT_TIME_RANGE', 'PROMISE_LOAD', 'RESOLVE_LOAD', 'REJECT_LOAD'], 'CGM_NEW');

export const CGM_HOURS = { '3_HOURS': 3, '6_HOURS': 6, '12_HOURS': 12, '24_HOURS': 24 };
export type CgmRange = keyof typeof CGM_HOURS;

/** UTC texts without a zone. */
interface CgmWindow {
  cgmStartTime: string;
  cgmEndTime: string;
}

declare module '#/store/store' {
  interface ActionFields {
    'CGM_NEW::SELECT_TIME_RANGE': CgmWindow & { range: CgmRange };
    'CGM_NEW::PROMISE_LOAD': {};
    'CGM_NEW::RESOLVE_LOAD': CgmWindow & { cgmData: CgmData };
    'CGM_NEW::REJECT_LOAD': CgmWindow & { error: unknown };
  }
}

/** A share of yesterday's time, in percent. */
interface CgmMetric {
  metricName: CgmMetricName;
  value: number;
}

export interface CgmData {
  rawData: CgmReading[];
  thresholds: CgmThresholds;
  /** From very high to very low. */
  metrics: CgmMetric[];
  cgmRealGoal: { value: number };
  sumOfMetrics: number;
}

interface CgmNewState extends Partial<CgmWindow> {
  /** Empty before the first load. */
  cgmData: Partial<CgmData>;
  loading: boolean;
  loadError: unknown;
  lastLoadTime: number | null;
  /** The one chosen last. */
  range: CgmRange;
}

const initialState: CgmNewState = {
  cgmData: {},
  loading: false,
  loadError: null,
  lastLoadTime: null,
  range: '3_HOURS',
};

export const initCgmNew = (_app: AppServices) => cgmNewReducer;

const cgmNewReducer: Reducer<CgmNewState> = (state = initialState, action) => {
  const isAsked = ({ cgmStartTime, cgmEndTime }: CgmWindow) =>
    cgmStartTime === state.cgmStartTime && cgmEndTime === state.cgmEndTime;
  switch (action.type) {
    case actions.SELECT_TIME_RANGE: {
      const { cgmStartTime, cgmEndTime, range } = action;
      // A load that is under way is no longer waited for.
      return { ...state, cgmStartTime, cgmEndTime, range, loading: false };
    }
    case actions.PROMISE_LOAD:
      return { ...state, loading: true, loadError: null };
    case actions.RESOLVE_LOAD:
      return isAsked(action) ? { ...state, loading: false, cgmData: action.cgmData, lastLoadTime: Date.now() } : state;
    case actions.REJECT_LOAD:
      return isAsked(action) ? { ...state, loading: false, loadError: action.error } : state;
    case 'NET_INFO::CONNECTION_CHANGE':
      if (action.isConnected) action.asyncDispatch(selectCgmTimeRange(state.range));
      return state;
    case 'APP::LOGOUT_RESET':
    case 'APP::SESSION_EXPIRED_RESET':
      return initialState;
    default:
      return state;
  }
};

const METRICS: CgmMetricName[] = ['TAR_LEVEL_2', 'TAR_LEVEL_1', 'TIR', 'TBR_LEVEL_1', 'TBR_LEVEL_2'];

function joined(window: CgmReply | null | undefined, yesterday: CgmReply | null | undefined): CgmData {
  const thresholds = window?.context?.patientContext?.thresholds;
  if (!thresholds?.TIR) throw new Error('No thresholds');
  const amountOf = (name: CgmMetricName) =>
    yesterday?.metrics?.find(({ metricName }) => metricName === name)?.values?.value ?? 0;
  const sumOfMetrics = METRICS.reduce((sum, name) => sum + amountOf(name), 0);
  return {
    rawData: window?.rawData ?? [],
    thresholds,
    metrics: METRICS.map((metricName) => ({
      metricName,
      value: sumOfMetrics && (Math.round(amountOf(metricName)) / sumOfMetrics) * 100,
    })),
    cgmRealGoal: { value: thresholds.TIR.goalValue },
    sumOfMetrics,
  };
}

/** The readings of the window and the summary of yesterday. Only the product back end has them. */
const loadCgm = (window: CgmWindow, yesterdayStartTime: string, yesterdayEndTime: string) =>
  load({
    when: ({ functionality }) => functionality.isHV,
    promise: { type: actions.PROMISE_LOAD },
    request: (state) =>
      Promise.all([
        cgmChartData(state, window.cgmStartTime, window.cgmEndTime, true, false),
        cgmChartData(state, yesterdayStartTime, yesterdayEndTime, false, true),
      ]),
    resolve: ([raw, summary]) => ({ type: actions.RESOLVE_LOAD, ...window, cgmData: joined(raw.data, summary.data) }),
    reject: (error) => ({ type: actions.REJECT_LOAD, ...window, error }),
  });

/** Loads the window of that length which ends now. */
export const selectCgmTimeRange =
  (range: CgmRange = '3_HOURS'): Thunk<Promise<void>> =>
  (dispatch) => {
    const now = Date.now();
    const window = { cgmStartTime: utcText(now - CGM_HOURS[range] * 3_600_000), cgmEndTime: utcText(now) };
    const yesterday = dayjs(now).subtract(1, 'day');
    dispatch({ type: actions.SELECT_TIME_RANGE, ...window, range });
    return dispatch(
      loadCgm(window, utcText(yesterday.startOf('day').valueOf()), utcText(yesterday.endOf('day').valueOf())),
    );
  };
