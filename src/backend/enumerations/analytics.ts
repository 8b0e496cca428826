/*
 * Lists the codes of the analytics filters and insights, each list as a constant and a type of one
 * name.
 */
import { type Code, codes } from './codes';

export const DemographicsFilterEnum = codes(['CLINIC', 'PROVIDER', 'AGE', 'VITALS', 'PROGRAM', 'SPOKEN_LANGUAGE']);
export type DemographicsFilterEnum = Code<typeof DemographicsFilterEnum>;

export const VitalInsightEnum = codes([
  'CLINIC_OUTCOMES_BP',
  'CLINIC_OUTCOMES_BG',
  'COMPLIANCE_RATE_BP',
  'COMPLIANCE_RATE_BG',
]);
export type VitalInsightEnum = Code<typeof VitalInsightEnum>;

/**
 * Take these codes whole instead of building them from a prefix: BP ends in
 * `VISIT_COMPLIANT_RATE`, BG in `VISIT_COMPLIANCE_RATE`. The two A1C codes leave the range from 7
 * to 9 without one.
 */
export const VitalResolveEnum = codes([
  'HTN_CRISIS',
  'HTN_STAGE_2',
  'A1C_HIGHER_THAN_9',
  'A1C_LESS_THAN_7',
  'BP_VISIT_COMPLIANT_RATE',
  'BG_VISIT_COMPLIANCE_RATE',
  'BG_A1C_COMPLIANCE_RATE',
]);
export type VitalResolveEnum = Code<typeof VitalResolveEnum>;

export const BillableInsightEnum = codes(['TOTAL_BILLABLE_TIMES', 'BILLABLE_RATE']);
export type BillableInsightEnum = Code<typeof BillableInsightEnum>;

export const DateEnum = codes(['DAILY', 'MONTHLY']);
export type DateEnum = Code<typeof DateEnum>;

export const InsightRoleTypeEnum = codes(['RD_HC', 'CA', 'COMBINED']);
export type InsightRoleTypeEnum = Code<typeof InsightRoleTypeEnum>;
