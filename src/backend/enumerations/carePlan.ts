/*
 * Defines the texts for care plan data: which entity a history entry concerns, treatments, goals,
 * the origin of an update and how a patient is classified. A value missing from an array is
 * rejected by the compiler wherever the matching type is required.
 */
import { type Code, codes } from './codes';

/**
 * `BY_CLASS_NAME` is spelled like a value but sits among the fields, so it is left out of the type
 * and of `valuesOf`, together with `label` and `className`.
 */
export const PatientDataHistoryEntityEnum = codes(
  [
    'CLINICAL_GOAL',
    'BASELINE',
    'NUTRITION',
    'LIFESTYLE',
    'VITALS_MONITORING_GOAL',
    'GOAL',
    'BEHAVIOR_GOAL',
    'DISEASE_HISTORY',
    'HEALTH_CONDITION',
    'COMPLEXITY',
    'INSURANCE',
  ],
  ['label', 'className', 'BY_CLASS_NAME'],
);
export type PatientDataHistoryEntityEnum = Code<typeof PatientDataHistoryEntityEnum>;

export const TreatmentTypeEnum = codes([
  'NO_TREATMENT',
  'ORAL_MEDICATION',
  'HERBAL_MEDICATION',
  'INJECTABLE_MEDICATION',
  'INSULIN',
  'OXYGEN_THERAPY',
  'DIET',
  'EXERCISE',
  'OTHER',
]);
export type TreatmentTypeEnum = Code<typeof TreatmentTypeEnum>;

export const GoalStatusEnum = codes(['MEETING', 'NOT_MEETING', 'UNABLE_TO_CONCLUDE', 'NONE']);
export type GoalStatusEnum = Code<typeof GoalStatusEnum>;

export const CarePlanUpdateFromEnum = codes([
  'PROFILE',
  'INIT_ASSESSMENT',
  'FOLLOW_UP',
  'ADDITIONAL',
  'OTHER',
  'INITIAL',
  'POST_MD_FOLLOW_UP',
]);
export type CarePlanUpdateFromEnum = Code<typeof CarePlanUpdateFromEnum>;

/**
 * 'BLOOD_GLUCOSE_MANAGEMENT' and 'GLUCOSE_MANAGEMENT' are separate values; a check for one does
 * not cover the other.
 */
export const BehaviorGoalTypeEnum = codes([
  'BLOOD_GLUCOSE_MANAGEMENT',
  'GLUCOSE_MANAGEMENT',
  'BLOOD_PRESSURE_MANAGEMENT',
  'LIPID_MANAGEMENT',
  'WEIGHT_REDUCTION',
  'CANCER',
  'UNDERWEIGHT',
  'CHRONIC_KIDNEY_DISEASE',
  'CONGESTIVE_HEART_FAILURE',
  'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE',
  'WELLNESS',
  'NONE',
]);
export type BehaviorGoalTypeEnum = Code<typeof BehaviorGoalTypeEnum>;

/**
 * 'NULL' is a four-letter string, hence truthy: a null check does not catch it, only a comparison
 * with the member does.
 */
export const PatientClassificationBasisEnum = codes(['ICD_CODE', 'DIAGNOSIS', 'NULL']);
export type PatientClassificationBasisEnum = Code<typeof PatientClassificationBasisEnum>;

export const IcdCodeMatchTypeEnum = codes(['PREFIX_MATCH', 'EXACT_MATCH', 'RANGE']);
export type IcdCodeMatchTypeEnum = Code<typeof IcdCodeMatchTypeEnum>;
