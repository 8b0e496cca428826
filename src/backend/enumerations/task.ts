/*
 * Supplies the codes that describe tasks: a name, a broader type, an assignee kind, a priority and
 * a status, each with a type derived from its list.
 */
import { type Code, codes } from './codes';

export const TaskPriorityLevelEnum = codes(['URGENT', 'MEDIUM', 'LOW']);
export type TaskPriorityLevelEnum = Code<typeof TaskPriorityLevelEnum>;

export const TaskAssignmentStatusEnum = codes(['OPEN', 'RESOLVED']);
export type TaskAssignmentStatusEnum = Code<typeof TaskAssignmentStatusEnum>;

/**
 * Finer than PatientTaskTypeEnum and only partly overlapping with it: VISIT and MEDICAL_ALERT
 * occur in both, but COMPLIANCE_ALERTS here is COMPLIANCE_ALERT there. Compare whole codes, since
 * a prefix test for VISIT_DUE would also catch VISIT_DUE_INIT.
 */
export const PatientTaskNameEnum = codes([
  'VISIT',
  'NEW_PATIENT_ENGAGEMENT_1_DAY',
  'NEW_PATIENT_ENGAGEMENT_14_DAY',
  'NEW_PATIENT_ENGAGEMENT',
  'VISIT_DUE_FOLLOW_UP',
  'VISIT_DUE_INIT',
  'VISIT_DUE_TECH_ONBOARDING',
  'A1C_DUE',
  'INACTIVE_7_DAY',
  'INACTIVE_14_DAY',
  'DEVICE_PENDING',
  'NO_VISIT_SCHEDULED',
  'MTPR',
  'A1C_TRANSCRIBE',
  'INIT_TRANSCRIBE',
  'FOLLOW_UP_TRANSCRIBE',
  'VISIT_TRANSCRIBE',
  'TASK',
  'MEDICAL_ALERT',
  'FOOD_LOG',
  'MESSAGE',
  'VISIT_INCOMPLETE',
  'TODAY_VISIT',
  'A1C_COLLECT',
  'NON_APP_ENGAGEMENT',
  'ENROLLMENT_ENGAGEMENT_14_DAY',
  'VISIT_DUE',
  'UNMATCHED',
  'COMPLIANCE_ALERTS',
]);
export type PatientTaskNameEnum = Code<typeof PatientTaskNameEnum>;

export const PatientTaskAssigneeTypeEnum = codes(['ASSIGNED_CA', 'ASSIGNED_RD', 'ASSIGNED_HC', 'ASSIGNED_TEAM']);
export type PatientTaskAssigneeTypeEnum = Code<typeof PatientTaskAssigneeTypeEnum>;

export const PatientTaskTypeEnum = codes([
  'ENROLLMENT',
  'TRANSCRIBE',
  'VISIT',
  'COMPLIANCE_ALERT',
  'MEDICAL_ALERT',
  'FOOD_LOG',
  'ONBOARDING_TODO',
  'MONTHLY_REVIEW',
  'TASK',
  'MESSAGE',
]);
export type PatientTaskTypeEnum = Code<typeof PatientTaskTypeEnum>;

/**
 * Repeats the four codes of AlertStatusEnum in ruleEngine.ts as a separate list, so an edit to one
 * leaves the other unchanged.
 */
export const PatientTaskStatus = codes(['TODO', 'DONE', 'MUTE', 'SILENCED']);
export type PatientTaskStatus = Code<typeof PatientTaskStatus>;
