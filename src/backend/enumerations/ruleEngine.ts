/*
 * Lists the codes used around alert rules, from metric kinds and value types to alert status and
 * action, each paired with a derived type of the same name.
 */
import { type Code, codes } from './codes';

export const AlertSourceType = codes(['CUSTOM', 'DEFAULT']);
export type AlertSourceType = Code<typeof AlertSourceType>;

export const MetricTypeEnum = codes(['RAW_VALUE', 'AGGREGATION']);
export type MetricTypeEnum = Code<typeof MetricTypeEnum>;

export const MetricValueTypeEnum = codes(['INT', 'DOUBLE', 'STRING', 'DATE', 'LIST', 'BOOLEAN']);
export type MetricValueTypeEnum = Code<typeof MetricValueTypeEnum>;

/**
 * Has no OTHER, unlike BgMealTypeEnum in program.ts, so a value from that list may have no match
 * here.
 */
export const MealTypeEnum = codes(['BEDTIME', 'BREAKFAST', 'DINNER', 'LUNCH', 'OVERNIGHT', 'SNACK']);
export type MealTypeEnum = Code<typeof MealTypeEnum>;

export const AlertStatusEnum = codes(['TODO', 'DONE', 'MUTE', 'SILENCED']);
export type AlertStatusEnum = Code<typeof AlertStatusEnum>;

export const ActionTypeEnum = codes(['GENERATE', 'CLOSE', 'RECHECK']);
export type ActionTypeEnum = Code<typeof ActionTypeEnum>;
