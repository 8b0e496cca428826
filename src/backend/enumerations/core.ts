/*
 * Defines texts shared by wider parts of the program: where a result came from, program
 * categories, phone types, roles and sort directions.
 */
import { type Code, codes } from './codes';

export const ResultSourceEnum = codes([
  'VISIT',
  'PROFILE',
  'MEASUREMENT',
  'MANUALLY_INPUT',
  'TRANSCRIBING',
  'EHR',
  'BASELINE_TRANSCRIBING',
  'MIXED',
]);
export type ResultSourceEnum = Code<typeof ResultSourceEnum>;

export const ProgramCategoryEnum = codes(['CCM', 'RPM', 'VALUE_BASED', 'APCM', 'MEMBERSHIP', 'MNT'], ['value']);
export type ProgramCategoryEnum = Code<typeof ProgramCategoryEnum>;

export const PhoneTypeEnum = codes(['HOME', 'MOBILE', 'WORK']);
export type PhoneTypeEnum = Code<typeof PhoneTypeEnum>;

/**
 * `order` and `label` are fields that read as their own names. `RoleTypeEnum.order` is the string
 * 'order', so it cannot rank two roles, and neither field is accepted where a role is required.
 */
export const RoleTypeEnum = codes(
  [
    'SUPER_ADMIN',
    'ADMIN',
    'MANAGER',
    'PROVIDER',
    'MA',
    'CLINICAL_GROUP_BILLER',
    'CLINICAL_MANAGER',
    'BILLER',
    'RD',
    'HC',
    'CA',
    'CALL_CENTER_REPRESENTATIVE',
    'NP',
    'QUALITY_TEAM_MEMBER',
    'ACCOUNTING_AUDIT',
    'MEMBER',
  ],
  ['order', 'label'],
);
export type RoleTypeEnum = Code<typeof RoleTypeEnum>;

export const Sort$Direction = codes(['ASC', 'DESC']);
export type Sort$Direction = Code<typeof Sort$Direction>;

/**
 * Holds the same two texts as `Sort$Direction`. Both types come out as 'ASC' | 'DESC', so values
 * pass freely between them.
 */
export const SortDirection = codes(['ASC', 'DESC']);
export type SortDirection = Code<typeof SortDirection>;
