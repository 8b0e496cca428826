/*
 * Defines the texts for clinics and the organizations around them: status, type, record system,
 * billing terms and alternative devices. Several sets also carry a field, `value` or `priority`,
 * which reads as its own name and stays out of the type and of `valuesOf`.
 */
import { type Code, codes } from './codes';

export const AlternativeDeviveType = codes(
  ['LOANER_PHONE', 'WIFI_ROUTER', 'HOTSPOT', 'BP_LIMPA', 'BP_CELLULAR_PYLO'],
  ['value'],
);
export type AlternativeDeviveType = Code<typeof AlternativeDeviveType>;

/**
 * The array order is simply the order in which `valuesOf` lists the statuses.
 * `ClinicStatus.priority` is the string 'priority', so sorting by importance needs ranks kept
 * elsewhere.
 */
export const ClinicStatus = codes(
  ['PENDING', 'ACTIVE', 'HIATUS', 'SERVICE_ENDED', 'TERMINATED', 'TERMINATION_INITIATED', 'DELETED'],
  ['priority'],
);
export type ClinicStatus = Code<typeof ClinicStatus>;

export const EhrServiceName = codes(
  [
    'E_CLINICAL_WORKS',
    'HALVORA',
    'PRACTICE_FUSION',
    'LCMC',
    'ATHENA',
    'CAREQUALITY',
    'EPIC_SYSTEMS',
    'OFFICE_ALLY',
    'LIQUID',
    'E_MDS',
    'IMS',
    'CITRIX_WORKSPACE',
    'AMAZING_CHART',
    'E_MED_REC',
    'EHI',
    'ALL_SCRIPTS',
    'CERNER',
    'CHART_LOGIC',
    'EBIO',
    'ELATION',
    'HEALTH_FUSION',
    'PRACTICE_SUITE',
    'OTHERS',
    'NOT_USING_ANY_EHR',
  ],
  ['value'],
);
export type EhrServiceName = Code<typeof EhrServiceName>;

/**
 * Overlaps with `EhrServiceName`, yet each set has values that the other lacks, so neither type
 * can be assigned to the other without narrowing or mapping. Both end with 'OTHERS' and
 * 'NOT_USING_ANY_EHR'.
 */
export const EhrServiceType = codes(
  [
    'AMAZING_CHART',
    'ATHENA_HEALTH',
    'CITRIX_WORKSPACE',
    'E_CLINICAL_WORKS',
    'EHI',
    'E_MDS',
    'E_MED_REC',
    'EPIC_SYSTEMS',
    'HEALTH_FUSION',
    'IMS',
    'LIQUID',
    'OFFICE_ALLY',
    'PRACTICE_FUSION',
    'PRACTICE_PARTNER',
    'OTHERS',
    'NOT_USING_ANY_EHR',
  ],
  ['value'],
);
export type EhrServiceType = Code<typeof EhrServiceType>;

export const OrganizationTypeEnum = codes(
  ['ROOT', 'CARE_CENTER', 'CARE_DIVISION', 'CARE_GROUP', 'CARE_DEPARTMENT'],
  ['priority'],
);
export type OrganizationTypeEnum = Code<typeof OrganizationTypeEnum>;

/**
 * All four values are also in `ClinicStatus`, so this status fits there. A clinic status does not
 * fit here, since it may be 'PENDING', 'HIATUS' or 'SERVICE_ENDED'.
 */
export const MedicalOrganizationStatus = codes(['ACTIVE', 'TERMINATED', 'TERMINATION_INITIATED', 'DELETED']);
export type MedicalOrganizationStatus = Code<typeof MedicalOrganizationStatus>;

/**
 * Shares no value with `OrganizationTypeEnum`, which keeps the two kinds of organization apart at
 * compile time.
 */
export const MedicalOrganizationType = codes(['CLINIC', 'MEDICAL_GROUP', 'CUSTOM']);
export type MedicalOrganizationType = Code<typeof MedicalOrganizationType>;

export const BillingFeeModelEnum = codes(['PER_CODE', 'PEPM', 'PBPM', 'PMAPM', 'NA']);
export type BillingFeeModelEnum = Code<typeof BillingFeeModelEnum>;

export const InvoiceCycleEnum = codes(['MONTHLY', 'QUARTERLY']);
export type InvoiceCycleEnum = Code<typeof InvoiceCycleEnum>;

export const BillingGenerationEnum = codes(['SINGLE', 'SPLIT']);
export type BillingGenerationEnum = Code<typeof BillingGenerationEnum>;

/**
 * With one value the type is a single literal; a second entry would widen it and make exhaustive
 * checks on it fail to compile.
 */
export const AddOnServiceEnum = codes(['CGM']);
export type AddOnServiceEnum = Code<typeof AddOnServiceEnum>;

export const CareUnitMedicalOrgRequest$Type = codes(['CARE_UNIT', 'MEDICAL_ORGANIZATION', 'ALL']);
export type CareUnitMedicalOrgRequest$Type = Code<typeof CareUnitMedicalOrgRequest$Type>;
