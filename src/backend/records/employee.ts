/*
 * Models staff: their accounts, profiles, capacities, personal settings and place in the care
 * organisation. EmployeeClass builds on UserClass and nests the profile, the capacities and the
 * assignments; MemberItemClass and EmployeeResponseClass then wrap an employee with further data.
 * Smaller records cover answers about tokens, passwords, avatars and deactivation.
 */
import { all, anyCode, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { RoleTypeEnum } from '../enumerations/core';
import { EmployeeStatus, UserTypeEnum } from '../enumerations/employee';
import { RoleAssignmentClass, UserClass } from './account';
import { BaseModelClass, ImageSchemaClass, InFilterClass, NeFilterClass } from './core';
import {
  ClinicClass,
  HvOrganizationClass,
  MedicalOrganizationAssignmentClass,
  MedicalOrganizationClass,
} from './organization';
import { AddressClass, PhoneClass } from './shared';

export class CapacityClass extends record({ roleType: code(RoleTypeEnum), capacity: number }) {}

export class EmployeeProfileClass extends record({
  firstName: text,
  lastName: text,
  title: text,
  language: list,
  credentials: list,
  degree: text,
  specialties: list,
  workState: text,
  workTimezone: text,
  phone: one(PhoneClass),
  address: one(AddressClass),
  NPI: text,
  directAddress: text,
  avatar: one(ImageSchemaClass),
  firstNameNear: text,
  lastNameNear: text,
}) {}

/**
 * Names can be searched at two levels: firstNameNear and lastNameNear exist here and also in
 * EmployeeProfileClass. isObserverUserNe compares a flag through NeFilterClass, which is a
 * different condition from setting isObserverUser itself.
 */
export class EmployeeClass extends record(UserClass, {
  capacities: many(CapacityClass),
  isObserverUser: flag,
  dataAnalytics: flag,
  userType: code(UserTypeEnum),
  staffRole: anyCode,
  status: code(EmployeeStatus),
  loginId: text,
  ...all(value, 'defaultClinicId', 'createdBy', 'updatedBy', 'supervisingProviderId'),
  statusPriority: number,
  verified: flag,
  employeeProfile: one(EmployeeProfileClass),
  email: text,
  lastLoginTime: date,
  duration: number,
  description: text,
  assignedRoles: many(RoleAssignmentClass),
  assignedClinics: many(MedicalOrganizationAssignmentClass),
  staffMedicalOrgs: many(MedicalOrganizationClass),
  ...all(text, 'emailNear', 'firstNameNear', 'lastNameNear', 'nameNear'),
  ...all(one(InFilterClass), 'statusIn', 'userTypeIn', 'languageIn', 'titleIn', 'emailIn', 'staffRoleIn'),
  isObserverUserNe: one(NeFilterClass),
}) {}

/**
 * occupancyRate is read as received. With patientNum 30 and capacity 40 in the raw value, nothing
 * here works out a rate from them, so the sender has to supply it. clinic and clinicList are
 * independent too.
 */
export class MemberItemClass extends record({
  id: text,
  roleType: code(RoleTypeEnum),
  patientNum: number,
  capacity: number,
  occupancyRate: number,
  employee: one(EmployeeClass),
  organization: one(HvOrganizationClass),
  clinic: one(ClinicClass),
  clinicList: many(ClinicClass),
}) {}

/**
 * Flattens the hierarchy: the ids and names of four levels are fields of one record, paired by
 * prefix, such as careGroupId with careGroupName. A new level needs both fields.
 */
export class RoleOrganizationHierarchyResponseClass extends record({
  roleType: code(RoleTypeEnum),
  ...all(value, 'careGroupId', 'careCenterId', 'careDivisionId', 'rootId'),
  ...all(text, 'careGroupName', 'careCenterName', 'careDivisionName', 'rootName'),
}) {}

export class TokenVerificationResultClass extends record({ token: text, id: text }) {}

export class SetPasswordResultClass extends record({ username: text, id: text, token: text, active: flag }) {}

export class EmployeeAvatarModificationClass extends record({
  id: text,
  avatarBefore: one(ImageSchemaClass),
  avatarAfter: one(ImageSchemaClass),
}) {}

export class EmployeeResponseClass extends record({ employee: one(EmployeeClass), roles: many(RoleAssignmentClass) }) {}

export class WatchPatientClass extends record({ patientId: value, patientNote: text, addedTime: date }) {}

export class PinnedPatientClass extends record({ patientId: value, pinnedDate: date }) {}

/**
 * The two lists differ in their entries: a watched patient carries a note and addedTime, a pinned
 * one just its pinnedDate. Both refer to the patient by id, so patient details have to be loaded
 * separately.
 */
export class EmployeeSettingClass extends record(BaseModelClass, {
  watchPatients: many(WatchPatientClass),
  pinnedPatientList: many(PinnedPatientClass),
}) {}

export class MedicalAssistantAssignorClass extends record(BaseModelClass, {
  memberId: value,
  clinicId: value,
  providerIds: list,
  active: flag,
}) {}

/**
 * The flags are phrased as negatives, so true means that nothing of that kind remains, and false
 * marks an obstacle.
 */
export class EmployeeDeactivatePrerequisitesClass extends record({
  no_patients: flag,
  no_tasks: flag,
  no_visits: flag,
}) {}

export class MiniPersonResponseClass extends record({ ...all(text, 'id', 'firstName', 'lastName', 'fileKey') }) {}
