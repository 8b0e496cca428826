import { guessMealByTheTimeOfDay, guessPeriodByTheTimeOfDay } from './mealTimes';

const today = (time: string) => new Date(`2026-03-10T${time}:00`).getTime();
const reading = (time: string, mealType: string, bgVital: string, day = today) => ({
  measuredAt: day(time),
  meta: { mealType, bgVital },
});
const before = (time: string, meal = 'breakfast') => reading(time, meal, 'glucose_before_meal');
const after = (time: string, meal = 'breakfast') => reading(time, meal, 'glucose_after_meal');
const yesterday = (time: string) => today(time) - 24 * 3_600_000;

afterEach(() => jest.useRealTimers());

test.each([
  ['05:59', [], 'OVERNIGHT', 'glucose_before_meal'],
  ['07:00', [], 'BEFORE_BREAKFAST', 'glucose_before_meal'],
  ['08:04', [before('07:50')], 'BEFORE_BREAKFAST', 'glucose_before_meal'],
  ['08:05', [before('07:50')], 'AFTER_BREAKFAST', 'glucose_after_meal'],
  [
    '08:30',
    [reading('07:50', 'breakfast', 'glucose_before_meal', yesterday)],
    'BEFORE_BREAKFAST',
    'glucose_before_meal',
  ],
  ['14:59', [after('12:30', 'lunch')], 'AFTER_LUNCH', 'glucose_after_meal'],
  ['12:00', [before('11:30')], 'BEFORE_LUNCH', 'glucose_before_meal'],
  ['21:00', [], 'BEFORE_DINNER', 'glucose_before_meal'],
  ['21:01', [], 'BEDTIME', 'glucose_after_meal'],
])('at %s after %j the guess is %s', (now, readings, periodOfTheDay, bgVital) => {
  jest.useFakeTimers({ now: today(now) });
  expect(guessPeriodByTheTimeOfDay(readings, [])).toMatchObject({ periodOfTheDay, bgVital });
});

test.each([
  ['10:59', 'breakfast'],
  ['16:59', 'lunch'],
  ['17:00', 'dinner'],
])('the meal at %s is %s', (now, meal) => {
  jest.useFakeTimers({ now: today(now) });
  expect(guessMealByTheTimeOfDay()).toBe(meal);
});
