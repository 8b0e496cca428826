/*
 * Defines the texts for insurance work: prior authorization cases, the insured person's
 * relationship, eligibility, benefit order, verification, units and the reasons for having no
 * coverage.
 */
import { type Code, codes } from './codes';

/**
 * `FINISHED_STATUSES` is a field holding its own name, not a list of statuses. Calling
 * `includes('APPROVED')` on it searches the text 'FINISHED_STATUSES' and gives false.
 */
export const PriorAuthCaseStatusEnum = codes(
  ['NEED_SUBMISSION', 'PENDING_RESULT', 'APPROVED', 'CLOSED', 'DENIED'],
  ['description', 'FINISHED_STATUSES'],
);
export type PriorAuthCaseStatusEnum = Code<typeof PriorAuthCaseStatusEnum>;

export const InsuranceRelationshipEnum = codes(['SUBSCRIBER', 'DEPENDENT']);
export type InsuranceRelationshipEnum = Code<typeof InsuranceRelationshipEnum>;

/**
 * Test for equality, since 'ACTIVE' is also a part of 'INACTIVE'.
 */
export const EligibilityStatusEnum = codes(['ACTIVE', 'INACTIVE', 'FAILED', 'INCOMPLETE']);
export type EligibilityStatusEnum = Code<typeof EligibilityStatusEnum>;

/**
 * The list runs from first to third, and `valuesOf` keeps that order, so moving an entry changes
 * what such a list shows.
 */
export const BenefitOrderEnum = codes(['PRIMARY', 'SECONDARY', 'TERTIARY']);
export type BenefitOrderEnum = Code<typeof BenefitOrderEnum>;

export const InsuranceVerificationStatusEnum = codes(['INIT', 'PENDING', 'DONE']);
export type InsuranceVerificationStatusEnum = Code<typeof InsuranceVerificationStatusEnum>;

export const CptCodeUnitEnum = codes(['THREE_MONTH_UNITS', 'SIX_MONTH_UNITS']);
export type CptCodeUnitEnum = Code<typeof CptCodeUnitEnum>;

export const NoInsuranceCoverageReasonEnum = codes([
  'HIGH_DEDUCTIBLE_PLAN',
  'INSURANCE_CAPITATED',
  'PROVIDER_CAPITATED',
  'INSURANCE_NOT_COVERING_CCM_RPM',
  'CLOSED_CASE_FROM_CENTRALIZE_INSURANCE_MANAGEMENT',
  'NO_INSURANCE_INFORMATION_AVAILABLE',
  'OTHER',
]);
export type NoInsuranceCoverageReasonEnum = Code<typeof NoInsuranceCoverageReasonEnum>;

export const InsuranceSourceEnum = codes(['WAYSTAR', 'MANUAL']);
export type InsuranceSourceEnum = Code<typeof InsuranceSourceEnum>;
