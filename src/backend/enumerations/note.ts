/*
 * Defines the texts for notes about patients: tags of care team notes, types and categories of
 * provider notes, notifications and service pauses. Some texts occur in several sets, so the
 * string alone does not tell which set it came from.
 */
import { type Code, codes } from './codes';

/**
 * 'MONTHLY_REVIEW' stands beside two longer forms for particular roles; a filter on it by equality
 * misses 'MONTHLY_REVIEW_CA' and 'MONTHLY_REVIEW_RD_HC'.
 */
export const CareNoteTagEnum = codes([
  'COMPLIANCE_ALERT',
  'MEDICAL_ALERT',
  'VISIT',
  'TASK_NOTES',
  'CALL_LOG',
  'PAUSED_SERVICE',
  'MONTHLY_REVIEW',
  'LIFE_EVENTS',
  'MEDICATION',
  'CLINIC_PROVIDER',
  'CARE_PLAN_REVIEW',
  'OFFLINE_TASK',
  'DISCHARGE_NOTE',
  'UNABLE_TO_ENGAGE',
  'GOAL_UPDATE',
  'OTHERS',
  'MONTHLY_REVIEW_CA',
  'MONTHLY_REVIEW_RD_HC',
  'CLINICAL_ALERT',
  'FOLLOW_UP_COUNSELING',
  'ENGAGEMENT',
  'IMPORTANT',
]);
export type CareNoteTagEnum = Code<typeof CareNoteTagEnum>;

export const CareTeamNotificationType = codes(['PATIENT_ENTER_MEETING', 'VISIT_REMINDER']);
export type CareTeamNotificationType = Code<typeof CareTeamNotificationType>;

export const ProviderNoteTypeEnum = codes(['MEMBER', 'TASK_RESULT', 'PROGRAM', 'SMART_ALERT', 'MONTHLY_REVIEW']);
export type ProviderNoteTypeEnum = Code<typeof ProviderNoteTypeEnum>;

export const PatientHiatusCategoryEnum = codes([
  'SEVEN_DAY_INACTIVITY',
  'VISITS_DUE',
  'BILLING_REPORT',
  'VITALS_MONITORING_HIATUS',
  'VISIT_HIATUS',
  'HIATUS_UNABLE_TO_ENGAGE',
]);
export type PatientHiatusCategoryEnum = Code<typeof PatientHiatusCategoryEnum>;

/**
 * The tense is mixed: 'RESUMED' is the value, and 'RESUME' is rejected by the compiler.
 */
export const ProviderHiatusActionEnum = codes(['CREATE', 'RESUMED', 'UPDATE']);
export type ProviderHiatusActionEnum = Code<typeof ProviderHiatusActionEnum>;

/**
 * Shares 'CALL_LOG', 'TASK_NOTES' and 'FOLLOW_UP_COUNSELING' with `CareNoteTagEnum`, and
 * 'SMART_ALERT' with `ProviderNoteTypeEnum`. Other names are only close: 'OFFLINE_TASK_LOG' here
 * is 'OFFLINE_TASK' among the tags.
 */
export const ProviderNoteCategoryEnum = codes([
  'GENERAL',
  'NURSING',
  'MED_RECONCILIATION',
  'CALL_LOG',
  'RE_ENGAGEMENT',
  'ALERTS',
  'UNFLAG',
  'PAUSE_FOLLOW_UP',
  'FOLLOW_UP_COUNSELING',
  'SMART_ALERT',
  'TASK_NOTES',
  'DOCTOR_REVIEWED',
  'OFFLINE_TASK_LOG',
  'MTPR',
  'MTPR_25',
  'MTPR_MANUAL',
  'MTPR_FOLLOW_UP',
  'MRE',
  'MTPR_ADDITIONAL',
  'MRE_ADDITIONAL',
]);
export type ProviderNoteCategoryEnum = Code<typeof ProviderNoteCategoryEnum>;
