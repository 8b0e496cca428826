/*
 * Defines the texts that describe a patient: origin, personal details, screening, risk, diagnoses
 * and what is incomplete in the record. Diagnoses, protocols and categories are three overlapping
 * sets, and moving a value between them needs care, as the notes on each explain.
 */
import { type Code, codes } from './codes';

export const PatientComplexityEnum = codes(['COMPLEX', 'NON_COMPLEX', 'NULL_CODES']);
export type PatientComplexityEnum = Code<typeof PatientComplexityEnum>;

export const PatientTypeEnum = codes(['APP_USER', 'NON_APP_USER']);
export type PatientTypeEnum = Code<typeof PatientTypeEnum>;

export const TranscribeOutstandingTypeEnum = codes(['INIT', 'A1C', 'FOLLOW_UP']);
export type TranscribeOutstandingTypeEnum = Code<typeof TranscribeOutstandingTypeEnum>;

export const PatientSourceEnum = codes([
  'BATCH_CREATED',
  'MANUALLY_CREATED',
  'MD_MA_REFERRED',
  'SCREENED_FROM_EHR_VISITS',
  'EHR_INTEGRATION_CREATED',
  'MIGRATION',
]);
export type PatientSourceEnum = Code<typeof PatientSourceEnum>;

export const GenderEnum = codes(['F', 'M']);
export type GenderEnum = Code<typeof GenderEnum>;

export const GenderIdentityEnum = codes(['MAN', 'WOMAN', 'NON_BINARY', 'SELF_IDENTIFY', 'PREFER_NOT_TO_SAY']);
export type GenderIdentityEnum = Code<typeof GenderIdentityEnum>;

/**
 * Its opt-out is 'NOT_TO_SAY', while `GenderIdentityEnum` uses 'PREFER_NOT_TO_SAY'; one check
 * cannot serve both.
 */
export const RaceEnum = codes([
  'AIAN',
  'ASIAN',
  'BAA',
  'HISPANIC',
  'MULTIRACIAL',
  'NHOPI',
  'NOT_TO_SAY',
  'OTHER',
  'WHITE',
]);
export type RaceEnum = Code<typeof RaceEnum>;

export const PatientTechLevelEnum = codes(['LOW', 'MEDIUM', 'HIGH']);
export type PatientTechLevelEnum = Code<typeof PatientTechLevelEnum>;

/**
 * 'ELIGIBLE' is also the end of 'INELIGIBLE', so test for equality and not for a part of the text.
 */
export const ScreenStatusEnum = codes(['UNSCREENED', 'ELIGIBLE', 'INELIGIBLE']);
export type ScreenStatusEnum = Code<typeof ScreenStatusEnum>;

/**
 * Not in ascending order: 'HIGH_RISK' has index 1 and 'MEDIUM_RISK' index 2, so sorting by index
 * would put medium above high.
 */
export const RiskLevelEnum = codes(['LOW_RISK', 'HIGH_RISK', 'MEDIUM_RISK']);
export type RiskLevelEnum = Code<typeof RiskLevelEnum>;

export const PatientDiagnosesEnum = codes([
  'HTN',
  'HLD',
  'DM2',
  'DM_OTHERS',
  'PRE_DM',
  'HYPOTENSION',
  'COPD',
  'OBESITY',
  'CKD',
  'CHF',
  'RDD',
  'OTHERS',
  'DM',
  'CKF',
  'ESRD_DIALYSIS',
]);
export type PatientDiagnosesEnum = Code<typeof PatientDiagnosesEnum>;

/**
 * The catch-all is 'OTHER', but `PatientDiagnosesEnum` has 'OTHERS'. The other four protocols are
 * diagnoses too.
 */
export const PatientProtocolEnum = codes(['HTN', 'DM2', 'OTHER', 'DM', 'PRE_DM']);
export type PatientProtocolEnum = Code<typeof PatientProtocolEnum>;

/**
 * Shares thirteen values with `PatientDiagnosesEnum`, without 'CKF' and 'ESRD_DIALYSIS' but with
 * 'HYPERLIPIDEMIA' and 'OTHER'. It contains every protocol, so a protocol can be assigned to a
 * category, while a diagnosis cannot. 'OTHER' and 'OTHERS' are both members and do not compare as
 * equal.
 */
export const PatientCategoryEnum = codes([
  'DM2',
  'HTN',
  'HLD',
  'PRE_DM',
  'CKD',
  'CHF',
  'COPD',
  'RDD',
  'HYPOTENSION',
  'OBESITY',
  'OTHERS',
  'DM_OTHERS',
  'HYPERLIPIDEMIA',
  'OTHER',
  'DM',
]);
export type PatientCategoryEnum = Code<typeof PatientCategoryEnum>;

export const ControlLevelEnum = codes(['CONTROLLED', 'UNCONTROLLED', 'UNCATEGORIZED']);
export type ControlLevelEnum = Code<typeof ControlLevelEnum>;

/**
 * Each value names one gap, so a record with two gaps needs a list of these values and not a
 * single one.
 */
export const IncompleteStatusEnum = codes([
  'MISS_INSURANCE_ELIGIBILITY',
  'INACTIVE_INSURANCE_ELIGIBILITY',
  'MISS_INSURANCE_NAME',
  'MISS_ICD_CODE',
  'MISMATCH_ICD_CODE_AND_DIAGNOSIS',
  'MISMATCH_ICD_CODE_AND_ENROLLED_PROGRAM',
  'MISS_ENROLLED_PROGRAM',
]);
export type IncompleteStatusEnum = Code<typeof IncompleteStatusEnum>;

/**
 * Only 'MNT' is also a `ProgramCategoryEnum` value, so a filter has to be translated before it is
 * compared with a program. The combined filter is 'RPM_CCM', the reverse of 'CCM_RPM' in
 * `RevenueModelCategoryEnum`.
 */
export const ProgramCategorySearchFilterEnum = codes(['RPM_ONLY', 'CCM_ONLY', 'RPM_CCM', 'VBC', 'MNT']);
export type ProgramCategorySearchFilterEnum = Code<typeof ProgramCategorySearchFilterEnum>;
