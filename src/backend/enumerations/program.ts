/*
 * Builds the code lists for programs, tasks, devices, assessments and alerts by passing string
 * arrays to codes(). Each constant has a type of the same name derived from it through Code, so
 * one import serves as both value and type, and the array is the single place to edit when a code
 * is added or removed.
 */
import { type Code, codes } from './codes';

export const ProgramStatusEnum = codes(['DRAFT', 'ACTIVE']);
export type ProgramStatusEnum = Code<typeof ProgramStatusEnum>;

/**
 * DAILY, WEEKLY and MONTHLY also occur in FrequencyUnitEnum, but ANNUALLY exists only there and
 * SCHEDULED and WEEKLYMEAL only here, so the two lists can't stand in for each other.
 */
export const TaskRepeatEnum = codes(['SCHEDULED', 'DAILY', 'WEEKLY', 'MONTHLY', 'WEEKLYMEAL']);
export type TaskRepeatEnum = Code<typeof TaskRepeatEnum>;

export const TaskScheduleBeforeAfterEnum = codes(['ANY_TIME', 'BEFORE_MEAL', 'AFTER_MEAL']);
export type TaskScheduleBeforeAfterEnum = Code<typeof TaskScheduleBeforeAfterEnum>;

/**
 * Adds OTHER to the six meals of MealTypeEnum in ruleEngine.ts, so converting to that list needs a
 * decision for OTHER.
 */
export const BgMealTypeEnum = codes(['BREAKFAST', 'LUNCH', 'DINNER', 'SNACK', 'BEDTIME', 'OVERNIGHT', 'OTHER']);
export type BgMealTypeEnum = Code<typeof BgMealTypeEnum>;

export const NotificationEnum = codes(['SMS', 'EMAIL', 'PUSH_NOTIFICATION']);
export type NotificationEnum = Code<typeof NotificationEnum>;

export const AlertTriggerEnum = codes(['CRITICAL_LOW', 'LOW', 'NORMAL', 'HIGH', 'CRITICAL_HIGH']);
export type AlertTriggerEnum = Code<typeof AlertTriggerEnum>;

export const AssessmentQuestionCategoryEnum = codes(['OPEN_ENDED', 'CLOSED_ENDED']);
export type AssessmentQuestionCategoryEnum = Code<typeof AssessmentQuestionCategoryEnum>;

export const AssessmentQuestionTypeEnum = codes([
  'TRUE_OR_FALSE',
  'SINGLE_SELECT',
  'MULTI_SELECT',
  'SCALED',
  'INPUT_LONG',
  'INPUT_SHORT',
  'INPUT_NUMBER',
  'INPUT_DATE',
]);
export type AssessmentQuestionTypeEnum = Code<typeof AssessmentQuestionTypeEnum>;

export const DeviceTypeEnum = codes(['TABLET', 'HR', 'BG', 'BP', 'HS', 'PO', 'TM', 'EXERCISE', 'CGM']);
export type DeviceTypeEnum = Code<typeof DeviceTypeEnum>;

export const CalendarLengthEnum = codes(['MINUTE', 'HOUR', 'DAY', 'WEEK', 'MONTH']);
export type CalendarLengthEnum = Code<typeof CalendarLengthEnum>;

export const FrequencyUnitEnum = codes(['DAILY', 'WEEKLY', 'MONTHLY', 'ANNUALLY']);
export type FrequencyUnitEnum = Code<typeof FrequencyUnitEnum>;

/**
 * An exact test for HYPERTENSION does not match STAGE_1_HYPERTENSION, because the staged codes are
 * separate entries. DEFAULT is an entry too, so a loop over the conditions meets it.
 */
export const HealthConditionEnum = codes([
  'DIABETES',
  'HEART_FAILURE',
  'AMI',
  'COPD',
  'HYPERTENSION',
  'DEFAULT',
  'STAGE_1_HYPERTENSION',
  'STAGE_2_HYPERTENSION_CONTROLLED',
  'STAGE_2_HYPERTENSION_UNCONTROLLED',
  'TYPE_1_DIABETES',
  'TYPE_2_DIABETES',
  'GESTATIONAL_DIABETES',
]);
export type HealthConditionEnum = Code<typeof HealthConditionEnum>;

/**
 * Combined codes stand beside their parts: a check for SYSTOLIC alone misses
 * SYSTOLIC_OR_DIASTOLIC.
 */
export const AlertFormulaEnum = codes([
  'SYSTOLIC',
  'DIASTOLIC',
  'SYSTOLIC_OR_DIASTOLIC',
  'HEART_RATE',
  'BEFORE_MEAL',
  'AFTER_MEAL',
  'BEFORE_OR_AFTER_MEAL',
  'WEIGHT',
  'WEIGHT_CHANGE',
  'WEIGHT_CHANGE_BASELINE',
  'BLOOD_OXYGEN',
  'PERFUSION_INDEX',
  'BODY_TEMPERATURE',
  'EXERCISE',
]);
export type AlertFormulaEnum = Code<typeof AlertFormulaEnum>;
