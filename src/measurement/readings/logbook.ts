import { dayjs } from '#/i18n/dates';
import { LOG_BOOK_DF } from '#/lib/utilities';
import type { AppState } from '#/store/store';
import { DAY_PERIODS, type DayPeriod } from '#/vitals/dayPeriods';
import type { MeasurementRecord, MissedMeasurement } from '#/vitals/measurementRecord';
import { type BgSeverity, decideHighNormalLowBG } from '#/vitals/severity';
import type { ReadingThresholds } from '#/vitals/thresholds';
import { format } from '#/vitals/units';
import { heightInMetres } from '../form/selectors';
import { thresholdsWithConvertedUnitSelector } from '../thresholdsSlice';
import { makeMeasurementsWithConvertedUnitSelector, remembered } from './selectors';

export interface LogbookReading extends MeasurementRecord {
  /** Rounded, in `unit`. */
  value: number;
  unit: string;
  severity: BgSeverity;
  color: string;
  /** Of the badge that counts the readings of a box. */
  timesColor: string;
}

export interface LogbookCell {
  missedSchedule: boolean;
  /** Newest first. */
  measurements: LogbookReading[];
}

export interface LogbookDay {
  MEASURE_DATE: string;
  /** Filled when first asked for: a page shows only some of the days. */
  readonly cells: Record<DayPeriod, LogbookCell>;
}

const OUT_OF_RANGE = { color: 'rgb(253, 181, 67)', timesColor: 'rgb(245,137,28)' };
const CRITICAL = { color: 'rgb(255,100,100)', timesColor: 'rgb(209,71,71)' };

const COLORS: Record<BgSeverity, typeof CRITICAL> = {
  Normal: { color: 'rgb(54, 204, 141)', timesColor: 'rgb(0,170,98)' },
  High: OUT_OF_RANGE,
  Low: OUT_OF_RANGE,
  CriticallyHigh: CRITICAL,
  CriticallyLow: CRITICAL,
};

const DAY = 86_400_000;
const FEWEST_DAYS = 14;
export const MOST_DAYS = 180;

interface Entries {
  /** In the patient's unit, newest first. */
  readings: MeasurementRecord[];
  missed: MissedMeasurement[];
  thresholds: ReadingThresholds;
  unit: string;
}

function judged(reading: MeasurementRecord, { thresholds, unit }: Entries): LogbookReading {
  const { glucose_before_meal, glucose_after_meal = 0 } = reading.vitals;
  const value = format(glucose_before_meal || glucose_after_meal)
    .autoUnit(unit)
    .round();
  const severity = decideHighNormalLowBG(reading, thresholds);
  return { ...reading, value, unit, severity, ...COLORS[severity] };
}

function cellsBetween(start: number, end: number, entries: Entries) {
  const isInside = ({ measuredAt }: { measuredAt: number }) => measuredAt >= start && measuredAt < end;
  const readings = entries.readings.filter(isInside);
  const missed = entries.missed.filter(isInside);
  const cellOf = (period: DayPeriod): LogbookCell => {
    const isOfPeriod = ({ meta }: MeasurementRecord | MissedMeasurement) => meta?.periodOfTheDay === period;
    const measurements = readings.filter(isOfPeriod).map((reading) => judged(reading, entries));
    return { measurements, missedSchedule: measurements.length === 0 && missed.some(isOfPeriod) };
  };
  return Object.fromEntries(DAY_PERIODS.map((period) => [period, cellOf(period)])) as LogbookDay['cells'];
}

/** Days of the calendar: one of them has 23 hours, another 25. */
function dayBefore(today: number, daysAgo: number, entries: Entries): LogbookDay {
  const midnight = (back: number) => {
    const date = new Date(today);
    return new Date(date.getFullYear(), date.getMonth(), date.getDate() - back).getTime();
  };
  let date: string | undefined;
  let cells: LogbookDay['cells'] | undefined;
  return {
    get MEASURE_DATE() {
      date ??= dayjs(midnight(daysAgo)).format(LOG_BOOK_DF);
      return date;
    },
    get cells() {
      cells ??= cellsBetween(midnight(daysAgo), midnight(daysAgo - 1), entries);
      return cells;
    },
  };
}

function countDays(readings: MeasurementRecord[], missed: MissedMeasurement[]) {
  const now = Date.now();
  const oldest = missed.reduce(
    (time, { measuredAt }) => Math.min(time, measuredAt),
    readings.at(-1)?.measuredAt ?? now,
  );
  return Math.min(MOST_DAYS, Math.max(FEWEST_DAYS, Math.floor((now - oldest) / DAY) + 1));
}

/** The blood sugars by day and period of the day, today first. Edits that wait for their upload are in the readings. */
export function makeLogbookMeasurementsWithConvertedUnitSelector() {
  const selectReadings = makeMeasurementsWithConvertedUnitSelector();
  const build = remembered(
    (
      readings: MeasurementRecord[],
      missed: MissedMeasurement[],
      thresholds: ReadingThresholds,
      unit: string,
      today: number,
    ) => {
      const entries = { readings, missed, thresholds, unit };
      return Array.from({ length: countDays(readings, missed) }, (_, daysAgo) => dayBefore(today, daysAgo, entries));
    },
  );
  return (state: AppState): LogbookDay[] =>
    build(
      selectReadings(state, { vitalGroupName: 'BG', height: heightInMetres(state) }),
      state.measurements.BG.missedMeasurements,
      thresholdsWithConvertedUnitSelector(state),
      state.unitSelection.glucose_after_meal,
      new Date().setHours(0, 0, 0, 0),
    );
}
