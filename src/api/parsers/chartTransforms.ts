import { dayjs, offsetOf } from '#/i18n/dates';
import { convert } from '#/vitals/units';
import { milligrams, type ServerMeasure, type ServerValue } from './measurementTransforms';
import type { ServerTime } from './parsedTimes';
import { parseTime } from './parseTime';

/** Milliseconds, and the value at that time. */
export type ChartPoint = [time: number, value: number];

export interface ChartData {
  vitalGroupName: string;
  aggregation?: string;
  yMax: number;
  yMin: number;
  vitals: Record<string, ChartPoint[]>;
  /** Of steps only. */
  averageStep?: number;
  totalTicks?: number;
}

/** How much room a chart leaves around its points. */
interface RangeRule {
  margin: number;
  /** The range before the first point, which it never gets narrower than. */
  from?: { yMax: number; yMin: number };
  /** Shown while there is nothing to show. */
  empty?: { yMax: number; yMin: number };
}

interface Series {
  vital: string;
  points: ChartPoint[];
  /** The ends of the range that the series moves; both when not given. */
  moves?: 'top' | 'bottom' | 'none';
}

const NOTHING_YET = { yMax: 0, yMin: 1000 };

function rangeAround(series: Series[], { margin, from = NOTHING_YET, empty }: RangeRule) {
  let { yMax, yMin } = from;
  for (const { points, moves } of series) {
    for (const [, value] of points) {
      if (!moves || moves === 'top') yMax = Math.max(yMax, value + margin);
      if (!moves || moves === 'bottom') yMin = Math.max(0, Math.min(yMin, value - margin));
    }
  }
  return yMax === 0 && empty ? empty : { yMax, yMin };
}

const chartOf = (vitalGroupName: string, aggregation: string | undefined, series: Series[], rule: RangeRule) => ({
  vitalGroupName,
  aggregation,
  ...rangeAround(series, rule),
  vitals: Object.fromEntries(series.map(({ vital, points }) => [vital, points])),
});

interface TrendItem {
  date?: ServerTime;
  value?: number | null;
}

/** What isn't a number can't be drawn or converted. */
const pointAt = (time: ServerTime | undefined, value: unknown): ChartPoint[] =>
  typeof value === 'number' ? [[parseTime(time), value]] : [];

const TICKS: Record<string, number> = { ONE_MONTH: 30, THREE_MONTH: 12, TWELVE_MONTH: 12 };

const ticksOf = (timePeriod: string | undefined, pointCount: number) => {
  if (timePeriod === 'TWO_WEEK') return 14;
  const least = TICKS[timePeriod ?? ''];
  return least ? Math.max(least, pointCount) : 12;
};

function stepsChart(points: ChartPoint[], timePeriod: string | undefined): ChartData {
  const values = points.map(([, value]) => value);
  const sum = values.reduce((total, value) => total + value, 0);
  return {
    vitalGroupName: 'EXERCISE',
    aggregation: 'RAW',
    yMax: values.reduce((most, value) => Math.max(most, value), 0),
    yMin: values.reduce((least, value) => Math.min(least, value), 10_000),
    vitals: { steps: points },
    averageStep: points.length ? Math.round(sum / points.length) : 0,
    totalTicks: ticksOf(timePeriod, points.length),
  };
}

const OXYGEN_RANGE: RangeRule = { margin: 1, from: { yMax: 99, yMin: 95 } };
const TEMPERATURE_RANGE: RangeRule = { margin: 1, from: { yMax: 39, yMin: 35 } };
const EMPTY_PRESSURE = { yMax: 120, yMin: 80 };
const EMPTY_GLUCOSE = { yMax: 9, yMin: 5 };

/** The series of the trend queries, each with the vital that it shows. */
const TREND_SERIES = {
  BP: { BP_systolic_blood_pressure: 'systolic', BP_diastolic_blood_pressure: 'diastolic' },
  BG: { BG_before_meal: 'glucose_before_meal', BG_after_meal: 'glucose_after_meal' },
  HS: { HS_body_weight: 'weight', HS_body_weight_change: 'weight_change' },
  PO: { PO_blood_oxygen: 'oxygen_saturation' },
  TM: { TM_body_temperature: 'temperature' },
};

export type TrendGroup = keyof typeof TREND_SERIES;

const TREND_RANGES: Record<TrendGroup, RangeRule> = {
  BP: { margin: 2, empty: EMPTY_PRESSURE },
  BG: { margin: 1, empty: EMPTY_GLUCOSE },
  HS: { margin: 2, empty: { yMax: 74, yMin: 70 } },
  PO: OXYGEN_RANGE,
  TM: TEMPERATURE_RANGE,
};

export const isTrendGroup = (name: string): name is TrendGroup => Object.hasOwn(TREND_SERIES, name);

const movesOf = (vital: string): Pick<Series, 'moves'> => (vital === 'weight_change' ? { moves: 'none' } : {});

export interface TrendAnswer {
  meta?: { aggregation?: string | null } | null;
  series?: Record<string, TrendItem[] | null> | null;
}

export interface StepsAnswer {
  data?: TrendItem[] | null;
}

/** The answer of the glucose sensor's REST call. */
export interface SensorAnswer {
  data?: { data?: { displayTime?: ServerTime; value?: number | null }[] | null } | null;
}

function sensorChart(answer: SensorAnswer | null | undefined) {
  const readings = answer?.data?.data ?? [];
  const points = readings.flatMap(({ displayTime, value }) => pointAt(displayTime, value));
  return chartOf('CGM', 'RAW', [{ vital: 'blood_glucose', points }], {
    margin: 2,
    from: { yMax: 0, yMin: 70 },
    empty: { yMax: 250, yMin: 70 },
  });
}

function trendChart(group: TrendGroup, answer: TrendAnswer | null | undefined) {
  const series = Object.entries(TREND_SERIES[group]).map(([key, vital]) => ({
    vital,
    points: (answer?.series?.[key] ?? []).flatMap(({ date, value }) => pointAt(date, value)),
    ...movesOf(vital),
  }));
  return chartOf(group, answer?.meta?.aggregation ?? undefined, series, TREND_RANGES[group]);
}

/** A trend of the GraphQL back end, or the readings of a glucose sensor, as charts draw them. */
export function transformChartResponse(
  vitalGroupName: string,
  answer: TrendAnswer | StepsAnswer | SensorAnswer | null | undefined,
  timePeriod?: string,
): ChartData | undefined {
  if (vitalGroupName === 'CGM') return sensorChart(answer as SensorAnswer);
  if (vitalGroupName === 'EXERCISE') {
    const points = ((answer as StepsAnswer)?.data ?? []).flatMap(({ date, value }) => pointAt(date, value));
    return stepsChart(
      points.sort(([earlier], [later]) => later - earlier),
      timePeriod,
    );
  }
  return isTrendGroup(vitalGroupName) ? trendChart(vitalGroupName, answer as TrendAnswer) : undefined;
}

const pointsOf = (entries: ServerMeasure[], read: (entry: ServerMeasure) => ServerValue | null | undefined) =>
  entries.flatMap((entry) => pointAt(entry.date, read(entry)?.value));

const glucosePoints = (entries: ServerMeasure[]) =>
  pointsOf(entries, ({ blood_glucose: glucose }) =>
    typeof glucose?.value === 'number' ? { value: milligrams(glucose) } : undefined,
  );

/** A day belongs to the zone in which it was walked: it stands here at the hour that it was there. */
function asHere(time: number, zone: string) {
  try {
    return dayjs(dayjs.utc(time).add(offsetOf(time, zone), 'minute').format('YYYY-MM-DDTHH:mm:ss.SSS')).valueOf();
  } catch {
    return time;
  }
}

/** Phones send a day's steps more than once: a later count that isn't higher adds nothing. */
function stepsPoints(entries: ServerMeasure[]) {
  const most = new Map<ServerTime | undefined, number>();
  const kept = entries.filter(({ date, steps }) => {
    const value = steps?.value;
    if (typeof value !== 'number' || (most.get(date) ?? -1) >= value) return false;
    most.set(date, value);
    return true;
  });
  const here = dayjs.tz.guess();
  return kept.flatMap(({ date, timezone, steps }) =>
    pointAt(timezone && timezone !== here ? asHere(parseTime(date), timezone) : date, steps?.value),
  );
}

interface MeasureChart extends RangeRule {
  series(entries: ServerMeasure[]): Series[];
  aggregation?: string;
}

const MEASURE_CHARTS: Record<TrendGroup, MeasureChart> = {
  BP: {
    series: (entries) => [
      { vital: 'systolic', points: pointsOf(entries, (entry) => entry.systolic_blood_pressure), moves: 'top' },
      { vital: 'diastolic', points: pointsOf(entries, (entry) => entry.diastolic_blood_pressure), moves: 'bottom' },
    ],
    aggregation: 'RAW',
    margin: 15,
    empty: EMPTY_PRESSURE,
  },
  BG: {
    series: (entries) => [
      { vital: 'glucose_before_meal', points: glucosePoints(entries.filter(({ beforeMeal }) => beforeMeal === true)) },
      { vital: 'glucose_after_meal', points: glucosePoints(entries.filter(({ beforeMeal }) => beforeMeal !== true)) },
    ],
    aggregation: 'RAW',
    margin: 3,
    empty: EMPTY_GLUCOSE,
  },
  HS: {
    series: (entries) => [
      { vital: 'weight', points: pointsOf(entries, (entry) => entry.body_weight) },
      { vital: 'weight_change', points: pointsOf(entries, (entry) => entry.body_weight_change), moves: 'none' },
    ],
    margin: 20,
    empty: { yMax: 74, yMin: 30 },
  },
  PO: {
    series: (entries) => [{ vital: 'oxygen_saturation', points: pointsOf(entries, (entry) => entry.blood_oxygen) }],
    aggregation: 'RAW',
    ...OXYGEN_RANGE,
  },
  TM: {
    series: (entries) => [{ vital: 'temperature', points: pointsOf(entries, (entry) => entry.body_temperature) }],
    aggregation: 'RAW',
    ...TEMPERATURE_RANGE,
  },
};

/** Readings of the product back end as charts draw them. */
export function transformChartFromHVMeasurements(
  { vitalGroupName }: { vitalGroupName: string },
  entries: ServerMeasure[],
  timePeriod?: string,
): ChartData | undefined {
  if (vitalGroupName === 'EXERCISE') return stepsChart(stepsPoints(entries), timePeriod);
  if (!isTrendGroup(vitalGroupName)) return undefined;
  const { series, aggregation, ...rule } = MEASURE_CHARTS[vitalGroupName];
  return chartOf(vitalGroupName, aggregation, series(entries), rule);
}

interface ReportOptions {
  vitalGroupName: string;
  /** The patient's unit of the group. */
  preferredUnit?: string;
}

type ReportSeries =
  'systolic' | 'diastolic' | 'beforeMeal' | 'afterMeal' | 'weight' | 'oxygen_saturation' | 'temperature';

/** The group's series lie beside the range. */
export type ReportChart = { vitalGroupName: string; yMax: number; yMin: number } & {
  [S in ReportSeries]?: ChartPoint[];
};

/** The series that a report shows of each group with their vitals, and the unit they come in. */
const REPORT_SERIES: Record<TrendGroup, { names: { [S in ReportSeries]?: string }; unit?: string }> = {
  BP: { names: { systolic: 'systolic', diastolic: 'diastolic' } },
  BG: { names: { beforeMeal: 'glucose_before_meal', afterMeal: 'glucose_after_meal' }, unit: 'mg/dL' },
  HS: { names: { weight: 'weight' }, unit: 'kg' },
  PO: { names: { oxygen_saturation: 'oxygen_saturation' } },
  TM: { names: { temperature: 'temperature' }, unit: 'C' },
};

/** The readings of a monthly report in the patient's unit. */
export function transformMHRChart(
  { vitalGroupName, preferredUnit }: ReportOptions,
  data: ServerMeasure[] | null | undefined,
): ReportChart | undefined {
  const chart = transformChartFromHVMeasurements({ vitalGroupName }, data ?? []);
  if (!chart || !isTrendGroup(vitalGroupName)) return undefined;
  const { names, unit } = REPORT_SERIES[vitalGroupName];
  const shown = (value: number) => (unit && preferredUnit ? convert(value).from(unit).to(preferredUnit) : value);
  const series = Object.entries(names).map(([name, vital]) => [
    name,
    chart.vitals[vital].map(([time, value]): ChartPoint => [time, shown(value)]),
  ]);
  return { ...Object.fromEntries(series), vitalGroupName, yMax: shown(chart.yMax), yMin: shown(chart.yMin) };
}
