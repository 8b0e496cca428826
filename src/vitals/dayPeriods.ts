import type { PeriodOfTheDay } from './measurementRecord';

/** The periods in which a blood sugar is due, in the order of the day. */
export const DAY_PERIODS = [
  'BEFORE_BREAKFAST',
  'AFTER_BREAKFAST',
  'BEFORE_LUNCH',
  'AFTER_LUNCH',
  'BEFORE_DINNER',
  'AFTER_DINNER',
  'BEDTIME',
  'OVERNIGHT',
] as const satisfies PeriodOfTheDay[];

export type DayPeriod = (typeof DAY_PERIODS)[number];
