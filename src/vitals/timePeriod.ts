export type TimePeriod = 'THREE_DAY' | 'ONE_WEEK' | 'TWO_WEEK' | 'ONE_MONTH' | 'THREE_MONTH' | 'TWELVE_MONTH';
