/*
 * Checks how readings and steps become the figures of a goal, with the clock frozen so that
 * "today", "this week" and "this month" are fixed dates. Small builders make goals and readings,
 * and the tests pass them through the same steps as a caller would: first the readings of the
 * range are picked, then they are counted or averaged. Most cases sit right on a limit, either of
 * time or of a healthy range. Dates are in local time, and their months count from 0.
 */
import type { StepsDay } from '#/features/exercise/exerciseState';
import type { UnitSelectionState } from '#/measurement/unitSelectionSlice';
import type { BgVital, MeasurementRecord, ReadingGroupName, Vitals } from '#/vitals/measurementRecord';
import {
  existMeasurementsBeforeCurrentTimeRange,
  existMeasurementsInLastTimeRange,
  getCompletedCount,
  getPerformance,
  getPerformanceExercise,
  getPerformanceMeasurementsInTimeRange,
  getPrePerformance,
  getTotalCount,
} from './goalFigures';
import type { VitalTask } from './tasksRecords';

/**
 * Weight and temperature differ between server and patient, so a forgotten conversion shows up in
 * the averages.
 */
const UNITS = {
  glucose_after_meal: 'mg/dL',
  weight: 'lbs',
  temperature: 'F',
  oxygen_saturation: '%',
  serverUnits: { glucose_after_meal: 'mg/dL', weight: 'kg', temperature: 'C', oxygen_saturation: '%' },
} as UnitSelectionState;

/**
 * Goals that aren't SCHEDULED take their total from the first entry's target alone; the default
 * makes that 3.
 */
const task = (
  type: ReadingGroupName,
  repeat: string,
  schedule: VitalTask['schedule'] = [{ target: 3 }],
): VitalTask => ({
  type,
  repeat,
  schedule,
});

const reading = (measuredAt: number | Date, vitals: Vitals = {}, meta: MeasurementRecord['meta'] = {}) =>
  ({ measuredAt: +measuredAt, vitals, meta }) as MeasurementRecord;

/**
 * The value is stored under the same name that `meta.bgVital` carries, because the figures find a
 * glucose value only through that name.
 */
const glucose = (value: number, bgVital: BgVital) => reading(Date.now(), { [bgVital]: value }, { bgVital });

const setNow = (...date: [number, number, number, number?, number?]) => jest.setSystemTime(new Date(...date));

beforeEach(() => {
  // Fake timers have to be installed before `setNow`, which can only move a faked clock.
  jest.useFakeTimers();
  // A Wednesday.
  setNow(2025, 5, 4, 12);
});
afterEach(() => jest.useRealTimers());

// Wednesday 4 June lies in the week from 1 June up to, but not including, 8 June, so of the four
// readings only the one at midnight on 1 June counts.
test('a week begins on Sunday at midnight', () => {
  const weekly = task('BP', 'WEEKLY');
  const readings = [new Date(2025, 5, 8), new Date(2025, 5, 1), new Date(2025, 4, 31, 23, 59), new Date(2025, 4, 25)];
  const list = readings.map((time) => reading(time));
  expect(getPerformanceMeasurementsInTimeRange(weekly, list)).toEqual([list[1]]);
  expect(existMeasurementsBeforeCurrentTimeRange(weekly, list.slice(0, 2))).toBe(false);
  expect(existMeasurementsBeforeCurrentTimeRange(weekly, list)).toBe(true);
  // 25 May at midnight is the first instant of the week before, and the start of a range belongs
  // to it.
  expect(existMeasurementsInLastTimeRange(weekly, [list[3]])).toBe(true);
  // Once the clock reaches Sunday 8 June, the reading of that midnight is in and the one of 1 June
  // has dropped out.
  setNow(2025, 5, 8);
  expect(getPerformanceMeasurementsInTimeRange(weekly, list)).toEqual([list[0]]);
});

test.each([
  [2024, 29],
  [2023, 28],
])('February %i has %i days', (year, days) => {
  setNow(year, 1, 10);
  const monthly = task('HS', 'MONTHLY');
  const list = [new Date(year, 1, 1), new Date(year, 1, days, 23, 59), new Date(year, 2, 1)].map((time) =>
    reading(time),
  );
  // The last minute of February still counts, while midnight on 1 March opens the next range.
  expect(getPerformanceMeasurementsInTimeRange(monthly, list)).toEqual(list.slice(0, 2));
  setNow(year, 2, 10);
  expect(existMeasurementsInLastTimeRange(monthly, [list[1]])).toBe(true);
});

test('a schedule wants the readings of the weekday', () => {
  const entry = (...calendar: string[]) => ({ calendar });
  const scheduled = task('BG', 'SCHEDULED', [entry('WEDNESDAY', 'FRIDAY'), entry('WEDNESDAY'), entry('MONDAY'), {}]);
  // Two entries name Wednesday; the one without a calendar is never due. On Tuesday the 3rd,
  // below, none is.
  expect(getTotalCount(scheduled)).toBe(2);
  setNow(2025, 5, 3);
  expect(getTotalCount(scheduled)).toBe(0);
  // Without a first entry there is no target, which gives 0 instead of an error.
  expect(getTotalCount(task('BG', 'DAILY', []))).toBe(0);
});

test.each([
  ['SCHEDULED', 1],
  ['DAILY', 1],
  ['WEEKLY', 2],
  ['MONTHLY', 3],
])('%s counts %i of the readings, none typed in', (repeat, count) => {
  // The typed-in reading is dropped first. Of the rest, 4 June is today, 3 June is in the same
  // week and 20 June only in the same month, hence 1, 2 and 3.
  const list = [
    reading(Date.now(), {}, { manualInput: true }),
    reading(new Date(2025, 5, 4)),
    reading(new Date(2025, 5, 3)),
    reading(new Date(2025, 5, 20)),
  ];
  const goal = task('PO', repeat);
  expect(getCompletedCount(goal, getPerformanceMeasurementsInTimeRange(goal, list))).toBe(count);
});

test.each<[string, ReadingGroupName, MeasurementRecord[], object]>([
  [
    'blood pressure',
    'BP',
    [reading(Date.now(), { systolic: 120, diastolic: 80 }), reading(Date.now(), { systolic: 140, diastolic: 90 })],
    { testsInRange: 100, averageResult: 107.5, averageResultSys: 130, averageResultDia: 85, testsPerDay: 2 },
  ],
  [
    'blood sugar, before meals',
    'BG',
    [glucose(130.4, 'glucose_before_meal'), glucose(130.5, 'glucose_before_meal'), glucose(80, 'glucose_before_meal')],
    { testsInRange: 66.7, averageResult: 113.6 },
  ],
  [
    'blood sugar, after meals',
    'BG',
    [glucose(99, 'glucose_after_meal'), glucose(180, 'glucose_after_meal')],
    { testsInRange: 50, averageResult: 139.5 },
  ],
  ['weight', 'HS', [reading(Date.now(), { weight: 70 })], { testsInRange: 0, averageResult: 154.3 }],
  ['temperature', 'TM', [reading(Date.now(), { temperature: 37 })], { testsInRange: 100, averageResult: 98.6 }],
  [
    'blood oxygen',
    'PO',
    [reading(Date.now(), { oxygen_saturation: 94 }), reading(Date.now(), { oxygen_saturation: 98 })],
    { testsInRange: 50, averageResult: 96 },
  ],
])('the figures of %s', (_name, type, readings, figures) => {
  expect(getPerformance(task(type, 'WEEKLY'), readings, UNITS)).toMatchObject(figures);
});

test('glucose is averaged in the unit of the patient', () => {
  const readings = [glucose(90, 'glucose_before_meal'), glucose(99, 'glucose_after_meal')];
  const units = { ...UNITS, glucose_after_meal: 'mmol/L' };
  // The mean, 94.5 mg/dL, is taken in the server's unit, then converted once and rounded to one
  // decimal.
  expect(getPerformance(task('BG', 'WEEKLY'), readings, units).averageResult).toBe(5.3);
});

test('the range before counts what was typed in; a daily goal compares with the same weekday', () => {
  const list = [
    reading(new Date(2025, 4, 28, 8), { oxygen_saturation: 97 }, { manualInput: true }),
    reading(new Date(2025, 4, 26, 8), { oxygen_saturation: 90 }),
  ];
  // Both readings lie in the week of 25 May, and 97 is in range while 90 is not. For the daily
  // goal only Wednesday 28 May, seven days back, counts as its day, so `testsPerDay` is 1 instead
  // of 2.
  expect(getPrePerformance(task('PO', 'DAILY'), list, UNITS)).toMatchObject({ testsInRange: 50, testsPerDay: 1 });
  expect(getPrePerformance(task('PO', 'WEEKLY'), list, UNITS)).toMatchObject({ testsInRange: 50, testsPerDay: 2 });
  expect(getPrePerformance(task('PO', 'MONTHLY'), [], UNITS)).toEqual({
    testsInRange: 0,
    averageResult: 0,
    testsPerDay: 0,
  });
});

test('the same weekday begins and ends at midnight, although the clocks have changed since', () => {
  // They went back an hour on the first Sunday of November.
  setNow(2025, 10, 4, 12);
  // Going back 7 times 24 hours from midnight would land at 1:00 on 28 October and lose the
  // reading of that midnight. Counting calendar days keeps the first two and leaves out 27
  // October.
  const list = [new Date(2025, 9, 28, 23, 30), new Date(2025, 9, 28), new Date(2025, 9, 27, 23)];
  const readings = list.map((time) => reading(time, { oxygen_saturation: 97 }));
  expect(getPrePerformance(task('PO', 'DAILY'), readings, UNITS).testsPerDay).toBe(2);
});

test('walking', () => {
  const days = [2500, 2000, 2200].map((value) => ({ value, measuredAt: Date.now() })) as StepsDay[];
  // 2500 and 2200 meet the goal of 2200, so 2 of 3 days do; 6700 steps over 3 days give 2233.3. No
  // days at all give zeros, not a division by zero.
  expect(getPerformanceExercise(days, 2200, 6700)).toEqual({ testsInRange: 66.7, averageResult: 2233.3 });
  expect(getPerformanceExercise([], 2200, 0)).toEqual({ testsInRange: 0, averageResult: 0 });
});
