import type { TaskSchedule } from '#/api/records/programRecords';
import { type StepsDay, type StepsGoal, startOfDay } from '#/features/exercise/exerciseState';
import { dayjs, dayRange } from '#/i18n/dates';
import type { UnitSelectionState } from '#/measurement/unitSelectionSlice';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import { convert, format } from '#/vitals/units';
import type { TaskProgress, VitalTask } from './tasksRecords';

export interface PerformanceFigures {
  /** Per cent of the readings; of walking, of the days that met the daily goal. */
  testsInRange: number;
  /** In the patient's unit; of walking, steps a day. */
  averageResult: number;
  /** Readings of the range, or of one day for daily goals. */
  testsPerDay?: number;
  /** Blood pressure only, else 0. */
  averageResultSys?: number;
  averageResultDia?: number;
}

type Readings = MeasurementRecord[];
export type StepsDays = Record<string, StepsDay>;

interface Timed {
  measuredAt: number;
}
/** In milliseconds; the end belongs to the next range. */
interface Range {
  start: number;
  end: number;
}

const nameOfToday = () => dayjs().format('dddd').toUpperCase();

/** Midnight of the Sunday that opened this week, or one some weeks away. */
const sunday = (weeksAway: number) => dayRange(7 * weeksAway - new Date().getDay()).start;

const weekRange = (weeksAway = 0): Range => ({ start: sunday(weeksAway), end: sunday(weeksAway + 1) });

const daysOfMonth = (monthsAway: number) => {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth() + monthsAway + 1, 0).getDate();
};

function monthRange(monthsAway = 0): Range {
  const now = new Date();
  const first = (month: number) => new Date(now.getFullYear(), month, 1).getTime();
  return { start: first(now.getMonth() + monthsAway), end: first(now.getMonth() + monthsAway + 1) };
}

const rangeOf = (repeat: string | null | undefined, away = 0) =>
  repeat === 'MONTHLY' ? monthRange(away) : weekRange(away);

const within =
  ({ start, end }: Range) =>
  ({ measuredAt }: Timed) =>
    measuredAt >= start && measuredAt < end;

const countsWholeRange = ({ repeat }: VitalTask) => repeat === 'WEEKLY' || repeat === 'MONTHLY';
const isForToday = ({ calendar }: TaskSchedule) => Boolean(calendar?.includes(nameOfToday()));

/** Readings wanted today, this week or this month. */
export function getTotalCount({ repeat, schedule }: VitalTask): number {
  const entries = schedule ?? [];
  return repeat === 'SCHEDULED' ? entries.filter(isForToday).length : (entries[0]?.target ?? 0);
}

/** The readings that count towards the goal and into its figures: those typed in do neither. */
export const getPerformanceMeasurementsInTimeRange = ({ repeat }: VitalTask, readings: Readings) =>
  readings.filter(within(rangeOf(repeat))).filter(({ meta }) => !meta?.manualInput);

export const getCompletedCount = ({ repeat }: VitalTask, counted: Readings) =>
  repeat === 'SCHEDULED' || repeat === 'DAILY' ? counted.filter(within(dayRange())).length : counted.length;

export function existMeasurementsBeforeCurrentTimeRange({ repeat }: VitalTask, readings: Readings) {
  const { start } = rangeOf(repeat);
  return readings.some(({ measuredAt }) => measuredAt < start);
}

export const existMeasurementsInLastTimeRange = ({ repeat }: VitalTask, readings: Readings) =>
  readings.some(within(rangeOf(repeat, -1)));

/** Whether the newest reading is the only one of today in its period of the day, and that period is scheduled. */
export function checkBGCompletedStatus({ repeat, schedule }: VitalTask, readings: Readings) {
  const period = readings[0]?.meta?.periodOfTheDay;
  if (repeat !== 'SCHEDULED' || !period) return false;
  const sameToday = readings.filter(within(dayRange())).filter(({ meta }) => meta?.periodOfTheDay === period);
  return sameToday.length === 1 && (schedule ?? []).filter(isForToday).some((each) => each.periodOfTheDay === period);
}

/**
 * Whether the goal has been reached by this reading: the cards before it had it, and not as completed. A goal that has
 * come since, with midnight, has no card among them that could celebrate.
 */
export const checkFirstTimeCompletedStatus = (type: ReadingGroupName, cardsBefore: TaskProgress[], done: boolean) =>
  done && cardsBefore.some((card) => card.type === type && !card.completed);

const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);
const sum = (values: (number | undefined)[]) => values.filter(isNumber).reduce((total, value) => total + value, 0);
export const oneDecimal = (value: number) => format(value).decimals(1).round();
const percentage = (part: number, whole: number) => oneDecimal((part / whole) * 100);

const glucoseOf = ({ vitals, meta }: MeasurementRecord) => meta.bgVital && vitals[meta.bgVital];

const between = (value: number | undefined, lowest: number, highest: number) =>
  isNumber(value) && value >= lowest && value <= highest;

const IN_RANGE: Record<ReadingGroupName, (reading: MeasurementRecord) => boolean> = {
  BG: (reading) => {
    const value = glucoseOf(reading);
    const [lowest, highest] = reading.meta.bgVital?.endsWith('after_meal') ? [100, 180] : [80, 130];
    return isNumber(value) && between(Math.round(value), lowest, highest);
  },
  BP: ({ vitals }) => between(vitals.systolic, 90, 140) && between(vitals.diastolic, 60, 90),
  HS: () => false,
  PO: ({ vitals }) => between(vitals.oxygen_saturation, 95, 100),
  TM: ({ vitals }) => between(vitals.temperature, 35.4, 37.7),
};

function averages(type: ReadingGroupName, readings: Readings, units: UnitSelectionState) {
  const mean = (valueIn: (reading: MeasurementRecord) => number | undefined) =>
    sum(readings.map(valueIn)) / readings.length;
  const inUnitOf = (vital: 'glucose_after_meal' | 'weight' | 'temperature', value: number) =>
    oneDecimal(convert(value).from(units.serverUnits[vital]).to(units[vital]));

  switch (type) {
    case 'BG':
      return { averageResult: inUnitOf('glucose_after_meal', mean(glucoseOf)) };
    case 'HS':
      return {
        averageResult: inUnitOf(
          'weight',
          mean(({ vitals }) => vitals.weight),
        ),
      };
    case 'TM':
      return {
        averageResult: inUnitOf(
          'temperature',
          mean(({ vitals }) => vitals.temperature),
        ),
      };
    case 'PO':
      return { averageResult: oneDecimal(mean(({ vitals }) => vitals.oxygen_saturation)) };
    case 'BP': {
      const isWhole = ({ vitals }: MeasurementRecord) => isNumber(vitals.systolic) && isNumber(vitals.diastolic);
      const systolic = mean((reading) => (isWhole(reading) ? reading.vitals.systolic : undefined));
      const diastolic = mean((reading) => (isWhole(reading) ? reading.vitals.diastolic : undefined));
      return {
        averageResult: oneDecimal((systolic + diastolic) / 2),
        averageResultSys: oneDecimal(systolic),
        averageResultDia: oneDecimal(diastolic),
      };
    }
  }
}

function figuresOf({ type }: VitalTask, readings: Readings, testsPerDay: number, units: UnitSelectionState) {
  const figures = { testsInRange: 0, averageResult: 0, testsPerDay, averageResultSys: 0, averageResultDia: 0 };
  if (readings.length === 0) return figures;
  const testsInRange = percentage(readings.filter(IN_RANGE[type]).length, readings.length);
  return { ...figures, testsInRange, ...averages(type, readings, units) };
}

/** The figures of the current range, of its counted readings. */
export function getPerformance(task: VitalTask, counted: Readings, units: UnitSelectionState): PerformanceFigures {
  const tests = countsWholeRange(task) ? counted : counted.filter(within(dayRange()));
  return figuresOf(task, counted, tests.length, units);
}

export const NO_FIGURES: PerformanceFigures = { testsInRange: 0, averageResult: 0, testsPerDay: 0 };

/** The figures of the range before, of all its readings. */
export function getPrePerformance(task: VitalTask, readings: Readings, units: UnitSelectionState): PerformanceFigures {
  const previous = readings.filter(within(rangeOf(task.repeat, -1)));
  if (previous.length === 0) return NO_FIGURES;
  const tests = countsWholeRange(task) ? previous : readings.filter(within(dayRange(-7)));
  return figuresOf(task, previous, tests.length, units);
}

/** A day keeps its date, wherever it was walked. */
const stepsWithin = (steps: StepsDays, range: Range) =>
  Object.keys(steps)
    .filter((day) => within(range)({ measuredAt: startOfDay(day) }))
    .map((day) => steps[day]);

/** This week's days. */
export const getExerciseInTimeRange = (steps: StepsDays) => stepsWithin(steps, weekRange());

export const getExerciseCompletedCount = (days: StepsDay[]) => sum(days.map(({ value }) => value));

export const existExerciseInLastTimeRange = ({ repeat }: StepsGoal, enabledAt: number) =>
  enabledAt < rangeOf(repeat, -1).start;

export function getPerformanceExercise(days: StepsDay[], dailyGoal: number, steps: number): PerformanceFigures {
  if (days.length === 0) return { testsInRange: 0, averageResult: 0 };
  return {
    testsInRange: percentage(days.filter(({ value }) => value >= dailyGoal).length, days.length),
    averageResult: oneDecimal(steps / days.length),
  };
}

export function getPrePerformanceExercise(steps: StepsDays, dailyGoal: number) {
  const days = stepsWithin(steps, weekRange(-1));
  return getPerformanceExercise(days, dailyGoal, getExerciseCompletedCount(days));
}

/** Steps a day in this month, or in one some months away. */
export function averageStepsOfMonth(steps: StepsDays, monthsAway = 0) {
  const days = stepsWithin(steps, monthRange(monthsAway));
  return Math.round(getExerciseCompletedCount(days) / daysOfMonth(monthsAway));
}
