import { track } from '#/analytics/client';
import {
  CLICK_BLOOD_PRESSURE_ITEM_ON_BLOOD_PRESSURE_LIST_PAGE,
  CLICK_BLOOD_SUGAR_ITEM_ON_BLOOD_SUGAR_LIST_PAGE,
  CLICK_CGM_ITEM_ON_TM_LIST_PAGE,
  CLICK_SPO2_ITEM_ON_SPO2_LIST_PAGE,
  CLICK_TM_ITEM_ON_TM_LIST_PAGE,
  CLICK_WEIGHT_ITEM_ON_WEIGHT_LIST_PAGE,
  PULL_TO_REFRESH_ON_BLOOD_PRESSURE_LIST_PAGE,
  PULL_TO_REFRESH_ON_BLOOD_SUGAR_LIST_PAGE,
  PULL_TO_REFRESH_ON_EXERCISE_LIST_PAGE,
  PULL_TO_REFRESH_ON_SPO2_LIST_PAGE,
  PULL_TO_REFRESH_ON_TM_LIST_PAGE,
  PULL_TO_REFRESH_ON_WEIGHT_LIST_PAGE,
} from '#/analytics/events';
import { t } from '#/i18n/translator';

const OWN_WORDS: Record<string, string> = { BEDTIME: 'Before bed', OVERNIGHT: 'During sleep' };

const wordsOf = (code: string) =>
  code
    .toLowerCase()
    .split('_')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

/** AFTER_LUNCH gives "After Lunch" in the patient's language. */
export const getDisplayLabel = (code: string) => t(OWN_WORDS[code] ?? wordsOf(code));

export const getShortDisplayTimePeriod = (code: string | null | undefined) => (code ? getDisplayLabel(code) : '');

const AFTER_MEALS = new Set(['AFTER_BREAKFAST', 'AFTER_LUNCH', 'AFTER_DINNER']);

export const getDisplayTimePeriod = (code: string | null | undefined) =>
  getShortDisplayTimePeriod(code) + (code && AFTER_MEALS.has(code) ? t('(2 hr after meal)') : '');

export const getLabelByUnit = (unit: string) => (unit === 'C' || unit === 'F' ? `°${unit}` : unit);

const ITEM_EVENTS: Record<string, string> = {
  BG: CLICK_BLOOD_SUGAR_ITEM_ON_BLOOD_SUGAR_LIST_PAGE,
  BP: CLICK_BLOOD_PRESSURE_ITEM_ON_BLOOD_PRESSURE_LIST_PAGE,
  HS: CLICK_WEIGHT_ITEM_ON_WEIGHT_LIST_PAGE,
  PO: CLICK_SPO2_ITEM_ON_SPO2_LIST_PAGE,
  TM: CLICK_TM_ITEM_ON_TM_LIST_PAGE,
  CGM: CLICK_CGM_ITEM_ON_TM_LIST_PAGE,
};

const REFRESH_EVENTS: Record<string, string> = {
  BG: PULL_TO_REFRESH_ON_BLOOD_SUGAR_LIST_PAGE,
  BP: PULL_TO_REFRESH_ON_BLOOD_PRESSURE_LIST_PAGE,
  HS: PULL_TO_REFRESH_ON_WEIGHT_LIST_PAGE,
  PO: PULL_TO_REFRESH_ON_SPO2_LIST_PAGE,
  TM: PULL_TO_REFRESH_ON_TM_LIST_PAGE,
  EXERCISE: PULL_TO_REFRESH_ON_EXERCISE_LIST_PAGE,
};

const PERIOD_WORDS = { TWO_WEEK: '2WEEKS', ONE_MONTH: '1MONTH', THREE_MONTH: '3MONTH', TWELVE_MONTH: 'YEAR' } as const;

const PERIOD_PAGES = {
  BG: 'BLOOD_SUGAR_LIST_PAGE',
  BP: 'BLOOD_PRESSURE_LIST_PAGE',
  HS: 'WEIGHT_LIST_PAGE',
  PO: 'SPO2_LIST_PAGE',
  TM: 'TM_LIST_PAGE',
  EXERCISE: 'EXERCISE_SUMMARY_PAGE',
} as const;

export function notifyItemToMixpanel(vitalGroupName: string) {
  if (vitalGroupName in ITEM_EVENTS) track(ITEM_EVENTS[vitalGroupName]);
}

export function notifyRefreshToMixpanel(vitalGroupName: string) {
  if (vitalGroupName in REFRESH_EVENTS) track(REFRESH_EVENTS[vitalGroupName]);
}

export function notifyTimeDurationToMixpanel(vitalGroupName: string, timePeriod: string) {
  const period = PERIOD_WORDS[timePeriod as keyof typeof PERIOD_WORDS];
  const page = PERIOD_PAGES[vitalGroupName as keyof typeof PERIOD_PAGES];
  if (period && page) track(`CLICK_${period}_ON_${page}`);
}
