/*
 * Defines the texts for the account state, user type and languages of staff.
 */
import { type Code, codes } from './codes';

/**
 * `priority` is a field holding its own name, not a rank, and `valuesOf` leaves it out.
 */
export const EmployeeStatus = codes(['PENDING', 'ACTIVATED', 'DEACTIVATED', 'DELETED'], ['priority']);
export type EmployeeStatus = Code<typeof EmployeeStatus>;

export const UserTypeEnum = codes(['ORLIX_EMPLOYEE', 'CLINICAL_STAFF']);
export type UserTypeEnum = Code<typeof UserTypeEnum>;

/**
 * The upper case form is part of the value: 'cn' does not equal 'CN'.
 */
export const EmployeeLanguageEnum = codes(['CN', 'EL', 'JP', 'LR', 'MN', 'SP', 'TA', 'TW', 'VN']);
export type EmployeeLanguageEnum = Code<typeof EmployeeLanguageEnum>;
