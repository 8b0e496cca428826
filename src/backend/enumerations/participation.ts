/*
 * Defines the texts for a patient's part in the programs: reasons for leaving or pausing, message
 * templates, call results, and the list and date filters.
 */
import { type Code, codes } from './codes';

/**
 * Shares only 'PROGRAM_OVERWHELMING' and 'OTHERS' with `HiatusStatusReasonEnum`. Insurance is
 * worded differently in each, so a pause reason cannot be carried over as a discharge reason
 * without mapping.
 */
export const DischargeReasonEnum = codes(
  [
    'DEVICE_ISSUES',
    'SWITCH_TO_ANOTHER_DEVICE',
    'TECHNICAL_CHALLENGES_TO_USE',
    'REFUSE_TO_MONITOR_VITALS',
    'DEVICE_UNDERUSED',
    'PROGRAM_OVERWHELMING',
    'PATIENT_HEALTH_STABLE',
    'PCP_CHANGE',
    'INSURANCE_RELATED_ISSUES',
    'DECEASED',
    'BEHAVIOR_POSES_RISK_TO_CT',
    'OTHERS',
  ],
  ['value'],
);
export type DischargeReasonEnum = Code<typeof DischargeReasonEnum>;

export const HiatusStatusReasonEnum = codes(
  [
    'INACTIVITY',
    'EXTENDED_TRAVEL',
    'HOSPITALIZATION',
    'INSURANCE_MATTERS',
    'HEALTH_WELL_CONTROL',
    'PROGRAM_OVERWHELMING',
    'FAMILY_ISSUES',
    'OTHERS',
  ],
  ['value'],
);
export type HiatusStatusReasonEnum = Code<typeof HiatusStatusReasonEnum>;

/**
 * Do not assemble these names from parts: 1440 exists with both TECH and OTHER, but 15 only with
 * OTHER, so 'VIRTUAL_MEETING_NOTIFICATION_15_TECH' would be no member.
 */
export const MsgTemplateTypeEnum = codes([
  'APP_INVITATION',
  'APP_MANUAL',
  'PRIME_APP_MANUAL',
  'PRIME_APP_INVITATION',
  'APP_UPGRADE',
  'PROMOTE_HALVORA',
  'PROGRAM_INTRODUCTION',
  'OTP',
  'MSR_BG',
  'MSR_BP',
  'MSR_OTHER',
  'VIRTUAL_MEETING_NOTIFICATION_15_OTHER',
  'VIRTUAL_MEETING_NOTIFICATION_1440_TECH',
  'VIRTUAL_MEETING_NOTIFICATION_1440_OTHER',
  'ONE_CLICK_VISIT',
  'VISIT_CONFIRMATION',
  'REWARD_REDEEM_ORLIX_GIFT',
  'VISIT_TEXT_NOTIFICATION',
  'RESET_PASSWORD',
]);
export type MsgTemplateTypeEnum = Code<typeof MsgTemplateTypeEnum>;

export const ServiceCategoryEnum = codes(['ENGAGEMENT_AUTO_MESSAGES', 'ROUTINE_VISITS', 'NUTRITION_SERVICE']);
export type ServiceCategoryEnum = Code<typeof ServiceCategoryEnum>;

export const PatientHiatusStatusEnum = codes(['PENDING', 'RESUMED', 'PAUSED']);
export type PatientHiatusStatusEnum = Code<typeof PatientHiatusStatusEnum>;

export const CallResultEnum = codes([
  'AGREED_TO_ENROLL',
  'VISIT_SCHEDULED',
  'DECISION_PENDING',
  'NO_PICK_UP',
  'NEED_INS_VERIFICATION',
  'REJECTED_TO_ENROLL',
]);
export type CallResultEnum = Code<typeof CallResultEnum>;

/**
 * 'ALL' is an ordinary value that code must handle itself; it does not stand for the other five in
 * a comparison.
 */
export const PatientListTypeEnum = codes(['ENROLLED', 'UNENROLLED', 'SCREENING', 'CONVERSION', 'ONBOARDING', 'ALL']);
export type PatientListTypeEnum = Code<typeof PatientListTypeEnum>;

/**
 * The plurals differ from `IntervalEnum`: 'TWO_WEEKS' here is 'TWO_WEEK' there, and only
 * 'ONE_MONTH' is in both.
 */
export const EnrollmentDateSegmentEnum = codes(['ONE_WEEK', 'TWO_WEEKS', 'ONE_MONTH', 'THREE_MONTHS', 'ALL']);
export type EnrollmentDateSegmentEnum = Code<typeof EnrollmentDateSegmentEnum>;

/**
 * 'ENROLLED' and 'UNENROLLED' are also list types in `PatientListTypeEnum`; 'DISCHARGED' and
 * 'REJECTED' are not, so a status cannot directly select a list.
 */
export const EnrolledProgramStatusEnum = codes(['UNENROLLED', 'ENROLLED', 'DISCHARGED', 'REJECTED']);
export type EnrolledProgramStatusEnum = Code<typeof EnrolledProgramStatusEnum>;
