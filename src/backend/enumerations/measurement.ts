/*
 * Defines the texts for vital sign measurements: time of day, triage, symptoms, severities,
 * baselines and the measured quantity. Each kind of reading has its own severity set, because the
 * scales differ in length and order even where they reuse a word.
 */
import { type Code, codes } from './codes';

export const TimeOfTheDayEnum = codes(['MORNING', 'AFTERNOON', 'EVENING', 'OVERNIGHT']);
export type TimeOfTheDayEnum = Code<typeof TimeOfTheDayEnum>;

/**
 * The order is not a scale of urgency: the list rises to 'TRIAGE_IMMEDIATE' and then ends with
 * 'TRIAGE_NOOP_IGNORE'. A check for 'TRIAGE_NOOP' does not cover that last value.
 */
export const BpTriageLevelEnum = codes(
  ['TRIAGE_NOOP', 'TRIAGE_3_HOUR', 'TRIAGE_10_MIN', 'TRIAGE_IMMEDIATE', 'TRIAGE_NOOP_IGNORE'],
  ['info'],
);
export type BpTriageLevelEnum = Code<typeof BpTriageLevelEnum>;

export const SymptomTypeEnum = codes(['LOW_BP', 'HIGH_BP']);
export type SymptomTypeEnum = Code<typeof SymptomTypeEnum>;

/**
 * 'OTHER' comes first, so a list built with `valuesOf` opens with it unless the caller moves it.
 * 'NECK_OR_BACK_PAIN' and 'BACK_PAIN' are separate values.
 */
export const BpSymptomEnum = codes([
  'OTHER',
  'CONFUSION',
  'DIZZINESS',
  'NAUSEA',
  'FAINTING',
  'FATIGUE',
  'NECK_OR_BACK_PAIN',
  'HEADACHE',
  'BLURRED_VISION',
  'HEART_PALPITATIONS',
  'IRREGULAR_HEARTBEAT',
  'CHEST_PAIN',
  'SHORTNESS_OF_BREATH',
  'BACK_PAIN',
  'NUMBNESS',
  'WEAKNESS',
  'CHANGE_IN_VISION',
  'DIFFICULTY_SPEAKING',
]);
export type BpSymptomEnum = Code<typeof BpSymptomEnum>;

export const MeasurementDeletionReasonEnum = codes([
  'CREATED_BY_MISTAKE',
  'CREATED_BY_SOMEONE_ELSE',
  'DUPLICATE_ENTRY',
  'FAULTY_READING',
  'PRIVACY_CONCERN',
]);
export type MeasurementDeletionReasonEnum = Code<typeof MeasurementDeletionReasonEnum>;

export const BpSeverityEnum = codes([
  'LOW',
  'NORMAL',
  'ELEVATED',
  'HYPERTENSION_STAGE_1',
  'HYPERTENSION_STAGE_2',
  'HYPERTENSIVE_CRISIS',
]);
export type BpSeverityEnum = Code<typeof BpSeverityEnum>;

/**
 * Positions cannot be compared between scales: 'LOW' has index 1 here but 0 in `BpSeverityEnum`,
 * where 'NORMAL' has index 1.
 */
export const BgSeverityEnum = codes(['VERY_LOW', 'LOW', 'NORMAL', 'HIGH', 'CRITICAL']);
export type BgSeverityEnum = Code<typeof BgSeverityEnum>;

/**
 * Starts at 'NORMAL' and goes down, so here a later position means a lower reading.
 */
export const PoSeverityEnum = codes(['NORMAL', 'LOW', 'CRITICAL_LOW']);
export type PoSeverityEnum = Code<typeof PoSeverityEnum>;

/**
 * 'MISSED' stands before 'NORMAL' and is no grade of a reading; code that ranks alerts by index
 * would place it lowest.
 */
export const AlertSeverityEnum = codes(['MISSED', 'NORMAL', 'RISK', 'CRITICAL']);
export type AlertSeverityEnum = Code<typeof AlertSeverityEnum>;

export const CareStatusEnum = codes(['NEW', 'HANDLED', 'CLOSED']);
export type CareStatusEnum = Code<typeof CareStatusEnum>;

export const BpBaselineSource = codes(['EHR', 'ON_SITE', 'AVG']);
export type BpBaselineSource = Code<typeof BpBaselineSource>;

/**
 * Has no value in common with `BpBaselineSource`, so the two kinds of baseline cannot be mixed up
 * unnoticed by the compiler.
 */
export const BgBaselineSource = codes(['TRANSCRIBED_A1C_BEFORE_ENROLLMENT', 'A1C_AFTER_ENROLLMENT']);
export type BgBaselineSource = Code<typeof BgBaselineSource>;

export const LabResultSourceEnum = codes(['LLM', 'EHR']);
export type LabResultSourceEnum = Code<typeof LabResultSourceEnum>;

export const MeasureTypeEnum = codes([
  'SYSTOLIC',
  'DIASTOLIC',
  'HEART_RATE',
  'ECG_HEART_RATE',
  'BEFORE_MEAL',
  'AFTER_MEAL',
  'WEIGHT',
  'WEIGHT_CHANGE',
  'WEIGHT_CHANGE_BASELINE',
  'BLOOD_OXYGEN',
  'BODY_TEMPERATURE',
  'EXERCISE',
]);
export type MeasureTypeEnum = Code<typeof MeasureTypeEnum>;
