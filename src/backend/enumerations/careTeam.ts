/*
 * Defines the texts for care team work: priority cover, the items raised for a patient, the types
 * of work and the state of a monthly review.
 */
import { type Code, codes } from './codes';

export const PriorityCoverEnum = codes(['ALL', 'HIGH']);
export type PriorityCoverEnum = Code<typeof PriorityCoverEnum>;

/**
 * List order is not time order: the 14 day inactivity item comes before the 7 day one.
 * 'NEW_PATIENT_ENGAGEMENT' is also the start of two other values, so a prefix test would match
 * three items.
 */
export const PatientCareItemEnum = codes([
  'VISIT',
  'ONBOARDING_TO_DO',
  'MONTHLY_REVIEW',
  'MESSAGE',
  'FOOD_LOG',
  'COMPLIANCE_ALERT',
  'NEW_PATIENT_ENGAGEMENT_1_DAY',
  'NEW_PATIENT_ENGAGEMENT_14_DAY',
  'A1C_DUE',
  'VISIT_DUE',
  'INACTIVE_14_DAY',
  'MEDICAL_ALERT',
  'A1C_COLLECT',
  'ENROLLMENT_ENGAGEMENT_14_DAY',
  'NON_APP_USER_ENGAGEMENT',
  'VISIT_INCOMPLETE',
  'TODAY_VISIT',
  'NEW_PATIENT_ENGAGEMENT',
  'INACTIVE_7_DAY',
]);
export type PatientCareItemEnum = Code<typeof PatientCareItemEnum>;

/**
 * Six values also occur in `PatientCareItemEnum`; the other six add HIGH, MED or LOW to an alert.
 * The plain 'COMPLIANCE_ALERT' is a value of its own and does not stand for its three graded forms
 * in a comparison.
 */
export const WorkTypeEnum = codes([
  'ONBOARDING_TO_DO',
  'COMPLIANCE_ALERT_HIGH',
  'COMPLIANCE_ALERT_MED',
  'COMPLIANCE_ALERT_LOW',
  'MEDICAL_ALERT_HIGH',
  'MEDICAL_ALERT_MED',
  'MEDICAL_ALERT_LOW',
  'MESSAGE',
  'MONTHLY_REVIEW',
  'FOOD_LOG',
  'COMPLIANCE_ALERT',
  'MEDICAL_ALERT',
]);
export type WorkTypeEnum = Code<typeof WorkTypeEnum>;

export const MonthlyReviewStatusEnum = codes(['INIT', 'DONE', 'DRAFT', 'CLOSED']);
export type MonthlyReviewStatusEnum = Code<typeof MonthlyReviewStatusEnum>;
