/*
 * Defines reference levels and condition checkboxes as code lists with matching types.
 */
import { type Code, codes } from './codes';

export const ReferenceLevelEnum = codes(['LOW', 'NORMAL', 'HIGH', 'DIABETES', 'PRE_DIABETES', 'UNCONTROLLED']);
export type ReferenceLevelEnum = Code<typeof ReferenceLevelEnum>;

/**
 * Casing is mixed, as in PreDM and Obesity, so upper-casing input before a comparison would miss
 * these codes.
 */
export const ConditionCheckboxEnum = codes([
  'DM',
  'HLD',
  'HTN',
  'PreDM',
  'CHF',
  'CKD',
  'COPD',
  'Obesity',
  'ESRD_Dialysis',
  'NONE',
]);
export type ConditionCheckboxEnum = Code<typeof ConditionCheckboxEnum>;
