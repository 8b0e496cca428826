import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { t } from '#/i18n/translator';

const OWN_WORDS: Record<string, string> = { BEDTIME: 'Before bed', OVERNIGHT: 'During sleep' };

export const wordsOf = (code: string) =>
  code
    .toLowerCase()
    .split('_')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

/** AFTER_LUNCH gives "After Lunch" in the patient's language. */
export const getDisplayLabel = (code: string) => t(OWN_WORDS[code] ?? wordsOf(code));

/** The plain words for a period of the day: "Bedtime", where `getDisplayLabel` says "Before bed". */
export const periodLabel = (code: string) => t(wordsOf(code));

export const getShortDisplayTimePeriod = (code: string | null | undefined) => (code ? getDisplayLabel(code) : '');

const AFTER_MEALS = new Set(['AFTER_BREAKFAST', 'AFTER_LUNCH', 'AFTER_DINNER']);

export const getDisplayTimePeriod = (code: string | null | undefined) =>
  getShortDisplayTimePeriod(code) + (code && AFTER_MEALS.has(code) ? t('(2 hr after meal)') : '');

export const getLabelByUnit = (unit: string) => (unit === 'C' || unit === 'F' ? `°${unit}` : unit);

const ITEM_EVENTS: Record<string, string> = {
  BG: events.CLICK_BLOOD_SUGAR_ITEM_ON_BLOOD_SUGAR_LIST_PAGE,
  BP: events.CLICK_BLOOD_PRESSURE_ITEM_ON_BLOOD_PRESSURE_LIST_PAGE,
  HS: events.CLICK_WEIGHT_ITEM_ON_WEIGHT_LIST_PAGE,
  PO: events.CLICK_SPO2_ITEM_ON_SPO2_LIST_PAGE,
  TM: events.CLICK_TM_ITEM_ON_TM_LIST_PAGE,
  CGM: events.CLICK_CGM_ITEM_ON_TM_LIST_PAGE,
};

const REFRESH_EVENTS: Record<string, string> = {
  BG: events.PULL_TO_REFRESH_ON_BLOOD_SUGAR_LIST_PAGE,
  BP: events.PULL_TO_REFRESH_ON_BLOOD_PRESSURE_LIST_PAGE,
  HS: events.PULL_TO_REFRESH_ON_WEIGHT_LIST_PAGE,
  PO: events.PULL_TO_REFRESH_ON_SPO2_LIST_PAGE,
  TM: events.PULL_TO_REFRESH_ON_TM_LIST_PAGE,
  EXERCISE: events.PULL_TO_REFRESH_ON_EXERCISE_LIST_PAGE,
};

const PERIOD_EVENTS: Record<string, Record<string, string> | undefined> = {
  BG: {
    TWO_WEEK: events.CLICK_2WEEKS_ON_BLOOD_SUGAR_LIST_PAGE,
    ONE_MONTH: events.CLICK_1MONTH_ON_BLOOD_SUGAR_LIST_PAGE,
    THREE_MONTH: events.CLICK_3MONTH_ON_BLOOD_SUGAR_LIST_PAGE,
    TWELVE_MONTH: events.CLICK_YEAR_ON_BLOOD_SUGAR_LIST_PAGE,
  },
  BP: {
    TWO_WEEK: events.CLICK_2WEEKS_ON_BLOOD_PRESSURE_LIST_PAGE,
    ONE_MONTH: events.CLICK_1MONTH_ON_BLOOD_PRESSURE_LIST_PAGE,
    THREE_MONTH: events.CLICK_3MONTH_ON_BLOOD_PRESSURE_LIST_PAGE,
    TWELVE_MONTH: events.CLICK_YEAR_ON_BLOOD_PRESSURE_LIST_PAGE,
  },
  HS: {
    TWO_WEEK: events.CLICK_2WEEKS_ON_WEIGHT_LIST_PAGE,
    ONE_MONTH: events.CLICK_1MONTH_ON_WEIGHT_LIST_PAGE,
    THREE_MONTH: events.CLICK_3MONTH_ON_WEIGHT_LIST_PAGE,
    TWELVE_MONTH: events.CLICK_YEAR_ON_WEIGHT_LIST_PAGE,
  },
  PO: {
    TWO_WEEK: events.CLICK_2WEEKS_ON_SPO2_LIST_PAGE,
    ONE_MONTH: events.CLICK_1MONTH_ON_SPO2_LIST_PAGE,
    THREE_MONTH: events.CLICK_3MONTH_ON_SPO2_LIST_PAGE,
    TWELVE_MONTH: events.CLICK_YEAR_ON_SPO2_LIST_PAGE,
  },
  TM: {
    TWO_WEEK: events.CLICK_2WEEKS_ON_TM_LIST_PAGE,
    ONE_MONTH: events.CLICK_1MONTH_ON_TM_LIST_PAGE,
    THREE_MONTH: events.CLICK_3MONTH_ON_TM_LIST_PAGE,
    TWELVE_MONTH: events.CLICK_YEAR_ON_TM_LIST_PAGE,
  },
  EXERCISE: {
    TWO_WEEK: events.CLICK_2WEEKS_ON_EXERCISE_SUMMARY_PAGE,
    ONE_MONTH: events.CLICK_1MONTH_ON_EXERCISE_SUMMARY_PAGE,
    THREE_MONTH: events.CLICK_3MONTH_ON_EXERCISE_SUMMARY_PAGE,
    TWELVE_MONTH: events.CLICK_YEAR_ON_EXERCISE_SUMMARY_PAGE,
  },
};

export function notifyItemToMixpanel(vitalGroupName: string) {
  if (vitalGroupName in ITEM_EVENTS) track(ITEM_EVENTS[vitalGroupName]);
}

export function notifyRefreshToMixpanel(vitalGroupName: string) {
  if (vitalGroupName in REFRESH_EVENTS) track(REFRESH_EVENTS[vitalGroupName]);
}

export function notifyTimeDurationToMixpanel(vitalGroupName: string, timePeriod: string) {
  const event = PERIOD_EVENTS[vitalGroupName]?.[timePeriod];
  if (event) track(event);
}
