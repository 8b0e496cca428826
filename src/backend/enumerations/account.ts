/*
 * Lists the user type codes, as a constant and a type.
 */
import { type Code, codes } from './codes';

export const AuthUserTypeEnum = codes(['EMPLOYEE', 'PATIENT']);
export type AuthUserTypeEnum = Code<typeof AuthUserTypeEnum>;
