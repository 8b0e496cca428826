import { EVENT_LOAD_CHART_DATA_FAILED } from '#/analytics/events';
import { getCgmReadings } from '#/api/customizationApi';
import { isDue, load } from '#/api/load';
import {
  type ChartData,
  type ChartPoint,
  transformChartFromHVMeasurements,
  transformChartResponse,
} from '#/api/parsers/chartTransforms';
import { utcText } from '#/api/parsers/measurementRequests';
import type { ServerMeasure } from '#/api/parsers/measurementTransforms';
import { dayjs } from '#/i18n/dates';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { createActions, type Reducer, type Thunk } from '#/store/store';
import { isReadingGroup, type MeasurementRecord, type VitalGroupName } from '#/vitals/measurementRecord';
import type { TimePeriod } from '#/vitals/timePeriod';
import { convert } from '#/vitals/units';
import type { UnitVital } from '#/vitals/vitalUnits';
import type { UnitSelectionState } from '../unitSelectionSlice';
import { readingsOf } from './merged';
import { remembered } from './selectors';

const actions = createActions(['PROMISE_LOAD', 'RESOLVE_LOAD', 'REJECT_LOAD', 'SELECT_TIME_PERIOD'], 'CHART');

export type ChartGroup = Exclude<VitalGroupName, 'AM'> | 'EXERCISE';

type Loaded = Pick<ChartData, 'vitals' | 'yMax' | 'yMin' | 'aggregation' | 'averageStep' | 'totalTicks'>;

/** Values in server units, times in milliseconds. */
export interface ChartSeries extends Loaded {
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  timePeriod: TimePeriod;
  /** The window that the chart shows. */
  tMax: number;
  tMin: number;
}

export type ChartState = Record<ChartGroup, ChartSeries>;

declare module '#/store/store' {
  interface ActionFields {
    'CHART::PROMISE_LOAD': { vitalGroupName: ChartGroup };
    'CHART::RESOLVE_LOAD': { vitalGroupName: ChartGroup } & Loaded;
    'CHART::REJECT_LOAD': { vitalGroupName: ChartGroup; error: unknown };
    'CHART::SELECT_TIME_PERIOD': { vitalGroupName: ChartGroup; timePeriod: TimePeriod; tMax: number; tMin: number };
  }
}

const DAY = 86_400_000;

/** Days of each period, and of the chart's window where that has another length. */
const PERIOD_DAYS: Record<TimePeriod, { days: number; windowDays?: number }> = {
  THREE_DAY: { days: 3 },
  ONE_WEEK: { days: 7 },
  TWO_WEEK: { days: 14 },
  ONE_MONTH: { days: 31 },
  THREE_MONTH: { days: 92, windowDays: 98 },
  TWELVE_MONTH: { days: 366, windowDays: 348 },
};

export const TIME_PERIODS = Object.keys(PERIOD_DAYS) as TimePeriod[];

const isTimePeriod = (period: string): period is TimePeriod => Object.hasOwn(PERIOD_DAYS, period);

const chartPeriodLength = (period: TimePeriod) => PERIOD_DAYS[period].days * DAY;

function seriesAtStart(now: number, vitals: string[], yMax: number, yMin: number): ChartSeries {
  return {
    lastLoadTime: null,
    loading: false,
    loadError: null,
    timePeriod: 'TWO_WEEK',
    aggregation: 'RAW',
    vitals: Object.fromEntries(vitals.map((vital) => [vital, []])),
    yMax,
    yMin,
    tMax: now,
    tMin: now - chartPeriodLength('TWO_WEEK'),
  };
}

const stateAtStart = (now: number): ChartState => ({
  BP: seriesAtStart(now, ['systolic', 'diastolic'], 120, 80),
  BG: seriesAtStart(now, ['glucose_before_meal', 'glucose_after_meal'], 9, 5),
  HS: seriesAtStart(now, ['weight'], 74, 70),
  PO: seriesAtStart(now, ['oxygen_saturation'], 99, 95),
  TM: seriesAtStart(now, ['temperature'], 39, 35),
  EXERCISE: { ...seriesAtStart(now, ['steps'], 10_000, 0), averageStep: 0, totalTicks: 12 },
  CGM: seriesAtStart(now, ['blood_glucose'], 250, 70),
});

const initialState = stateAtStart(Date.now());

let app: AppServices;

export function initChart(services: AppServices): Reducer<ChartState> {
  app = services;
  return chartReducer;
}

export const chartReducer: Reducer<ChartState> = (state = initialState, action) => {
  const change = (name: ChartGroup, fields: Partial<ChartSeries>) => ({
    ...state,
    [name]: { ...state[name], ...fields },
  });
  switch (action.type) {
    case actions.PROMISE_LOAD:
      return change(action.vitalGroupName, { loading: true, loadError: null });
    case actions.RESOLVE_LOAD: {
      const { vitalGroupName, vitals, yMax, yMin, aggregation, averageStep, totalTicks } = action;
      const loaded = { vitals, yMax, yMin, aggregation, averageStep, totalTicks };
      return change(vitalGroupName, { ...loaded, loading: false, lastLoadTime: Date.now() });
    }
    case actions.REJECT_LOAD:
      return change(action.vitalGroupName, { loading: false, loadError: action.error });
    case actions.SELECT_TIME_PERIOD: {
      const { vitalGroupName, timePeriod, tMax, tMin } = action;
      return change(vitalGroupName, { timePeriod, tMax, tMin });
    }
    case 'APP::LOGOUT_RESET':
      return initialState;
    case 'persist/REHYDRATE':
      return action.payload.chart ? restored(action.payload.chart) : state;
    default:
      return state;
  }
};

/** The last series show at once, and are loaded again without waiting. */
function restored(stored: Partial<ChartState>): ChartState {
  const groups = Object.keys(initialState) as ChartGroup[];
  const series = groups.map((name) => [
    name,
    { ...initialState[name], ...stored[name], lastLoadTime: null, loading: false, loadError: null },
  ]);
  return Object.fromEntries(series);
}

async function requestSeries(state: AppState, name: ChartGroup): Promise<Loaded | undefined> {
  const { timePeriod, tMax, tMin } = state.chart[name];
  if (name !== 'CGM') return app.api?.chart.getChartData(name, timePeriod, tMax, tMin);
  const now = Date.now();
  const answer = await getCgmReadings(state, {
    startDate: utcText(now - chartPeriodLength(timePeriod)),
    endDate: utcText(now),
    interval: timePeriod === 'TWELVE_MONTH' ? 'ONE_YEAR' : timePeriod,
  });
  if (answer.code !== 200) throw new Error(answer.msg);
  return transformChartResponse('CGM', answer, timePeriod);
}

/** Loads one group's series; without `force` only when the last ones are older than five minutes. */
export const loadChartData =
  (vitalGroupName: ChartGroup, force = true): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { loading, lastLoadTime, tMax, tMin } = getState().chart[vitalGroupName];
    if (loading) return;
    await dispatch(
      load({
        when: () => force || isDue(lastLoadTime),
        promise: { type: actions.PROMISE_LOAD, vitalGroupName },
        request: (state) => requestSeries(state, vitalGroupName),
        resolve: (series) => {
          if (!series) throw new Error('No series');
          return { ...series, type: actions.RESOLVE_LOAD, vitalGroupName };
        },
        reject: (error) => ({ type: actions.REJECT_LOAD, vitalGroupName, error }),
        failureEvent: EVENT_LOAD_CHART_DATA_FAILED,
        failureProperties: (error) => ({ vitalGroupName, error }),
      }),
    );
    const now = getState().chart[vitalGroupName];
    // The patient has chosen another period meanwhile, which these series don't fill.
    if (now.tMax !== tMax || now.tMin !== tMin) await dispatch(loadChartData(vitalGroupName));
  };

/** Weeks of steps end with their Saturday, years of steps in the middle of the month. */
function windowEnd(name: ChartGroup, period: TimePeriod) {
  const today = dayjs().startOf('day');
  if (name === 'EXERCISE' && period === 'THREE_MONTH') return today.add(7 - today.day(), 'day').valueOf();
  if (name === 'EXERCISE' && period === 'TWELVE_MONTH') return today.startOf('month').valueOf() + 15 * DAY;
  return undefined;
}

/** Shows another period. Charts know no single week: they show two. */
export const selectTimePeriod =
  (vitalGroupName: string, period: string): Thunk<Promise<void>> =>
  async (dispatch) => {
    const timePeriod = period === 'ONE_WEEK' ? 'TWO_WEEK' : period;
    if (!isTimePeriod(timePeriod) || !isChartGroup(vitalGroupName)) return;
    const end = windowEnd(vitalGroupName, timePeriod);
    const { days, windowDays = days } = PERIOD_DAYS[timePeriod];
    // Days of the calendar: one of them has 25 hours.
    const tMin = dayjs(end).subtract(windowDays, 'day').startOf('day').valueOf();
    const tMax = end ?? dayjs().endOf('day').valueOf();
    dispatch({ type: actions.SELECT_TIME_PERIOD, vitalGroupName, timePeriod, tMax, tMin });
    await dispatch(loadChartData(vitalGroupName));
  };

/** Loads a chart that comes into view. Its window may have ended before the latest reading. */
export const openChart =
  (vitalGroupName: ChartGroup): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    const { tMax, timePeriod } = getState().chart[vitalGroupName];
    return dispatch(tMax < Date.now() ? selectTimePeriod(vitalGroupName, timePeriod) : loadChartData(vitalGroupName));
  };

const isChartGroup = (name: string): name is ChartGroup => Object.hasOwn(initialState, name);

export interface ChartProps {
  vitalGroupName: ChartGroup;
  vitalName: string;
}

/** To the patient's unit. Steps and changes of weight have none: they stay as they are. */
function converter(vitalName: string, units: UnitSelectionState) {
  const from = units.serverUnits[vitalName as UnitVital];
  const to = units[vitalName as UnitVital];
  return (value: number) => (from && to && typeof value === 'number' ? convert(value).from(from).to(to) : value);
}

const serverMeasureOf = ({ measuredAt, vitals }: MeasurementRecord): ServerMeasure => ({
  date: measuredAt,
  systolic_blood_pressure: { value: vitals.systolic },
  diastolic_blood_pressure: { value: vitals.diastolic },
  blood_glucose: { value: vitals.glucose_before_meal || vitals.glucose_after_meal, unit: 'mg/dL' },
  beforeMeal: Boolean(vitals.glucose_before_meal),
  body_weight: { value: vitals.weight },
  blood_oxygen: { value: vitals.oxygen_saturation },
  body_temperature: { value: vitals.temperature },
});

const secondOf = (time: number) => Math.floor(time / 1000);

/** The series with what the list has before and after them: without a network, that may be all there is. */
function withListed(series: ChartSeries, vitalGroupName: ChartGroup, listed: MeasurementRecord[]): ChartSeries {
  const { aggregation = 'RAW', vitals, tMin, tMax } = series;
  if (aggregation !== 'RAW' || listed.length === 0) return series;
  const seconds = Object.values(vitals).flatMap((points) => points.map(([time]) => secondOf(time)));
  const first = seconds.reduce((least, second) => Math.min(least, second), Number.POSITIVE_INFINITY);
  const last = seconds.reduce((most, second) => Math.max(most, second), Number.NEGATIVE_INFINITY);
  const isMissing = ({ measuredAt: time }: MeasurementRecord) =>
    time >= tMin && time <= tMax && (secondOf(time) < first || secondOf(time) > last);
  const missing = listed.filter(isMissing);
  const own = transformChartFromHVMeasurements({ vitalGroupName }, missing.map(serverMeasureOf));
  if (!own || missing.length === 0) return series;
  const inOrder = (points: ChartPoint[]) => points.sort(([earlier], [later]) => earlier - later);
  const joined = Object.entries(own.vitals).map(([vital, points]) => [
    vital,
    inOrder([...(vitals[vital] ?? []), ...points]),
  ]);
  const range = seconds.length > 0 ? [series, own] : [own];
  return {
    ...series,
    vitals: { ...vitals, ...Object.fromEntries(joined) },
    yMax: Math.max(...range.map(({ yMax }) => yMax)),
    yMin: Math.min(...range.map(({ yMin }) => yMin)),
  };
}

const NOTHING: MeasurementRecord[] = [];

const makeChartSelector = <R>(
  read: (series: ChartSeries, vitalName: string, shown: (value: number) => number) => R,
) => {
  const join = remembered(withListed);
  const select = remembered((series: ChartSeries, vitalName: string, units: UnitSelectionState) =>
    read(series, vitalName, converter(vitalName, units)),
  );
  return ({ chart, measurements, unitSelection }: AppState, { vitalGroupName: name, vitalName }: ChartProps) => {
    const listed = isReadingGroup(name) ? readingsOf(measurements[name]) : NOTHING;
    return select(join(chart[name], name, listed), vitalName, unitSelection);
  };
};

/** The points of one series within the chart's window. */
export const makeVitalsWithConvertedUnitSelector = () =>
  makeChartSelector(({ vitals, tMin, tMax }, vitalName, shown) =>
    (vitals[vitalName] ?? [])
      .filter(([time]) => time >= tMin && time <= tMax)
      .map(([time, value]): ChartPoint => [time, shown(value)]),
  );

export const makeConvertUpperLimit = () => makeChartSelector(({ yMax }, _vitalName, shown) => shown(yMax));

export const makeConvertLowerLimit = () => makeChartSelector(({ yMin }, _vitalName, shown) => shown(yMin));
