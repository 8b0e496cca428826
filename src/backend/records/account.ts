/*
 * Declares typed views over raw account, role, assignment and login data. Each class extends the
 * result of record(), which takes a map from field name to reader and, for many of them, a base
 * class whose fields are added to. Nested data goes through one() or many() with another record
 * class, and all() gives the same reader to several names. These maps are evaluated when the
 * module loads, so a class must be declared above the classes that name it. LoginResponseClass
 * alone adds its own step, a caller-supplied converter for the user data.
 */
import {
  all,
  anyCode,
  type Converter,
  code,
  convert,
  date,
  flag,
  list,
  many,
  number,
  one,
  record,
  text,
  typed,
  value,
} from '../core/record';
import { RoleTypeEnum } from '../enumerations/core';
import { BaseModelClass, ElemMatchFilterClass, InFilterClass, LimitedUserClass } from './core';
import {
  HeightClass,
  MiniOrganizationClass,
  MiniProviderClass,
  PatientAssignedHistoryClass,
  PhoneClass,
  WeightClass,
} from './shared';

/**
 * The key code does not shadow the imported reader code: property names in an object literal
 * create no variable, so both can be used in one map.
 */
export class BillableHealthConditionClass extends record(BaseModelClass, { description: text, code: text }) {}

export class ProgramCategoriesClass extends record({ name: anyCode, enrolled: flag }) {}

export class MedicationManagementClass extends record({
  reconcilationCompliance: text,
  otherInfo: text,
  extraNote: text,
}) {}

/**
 * Covers four of the codes in DeviceTypeEnum, so a lookup by another device code, such as CGM,
 * finds no date declared here.
 */
export class LastMeasuredByTypeClass extends record({ ...all(date, 'BG', 'BP', 'HS', 'TM') }) {}

/**
 * languageIn is a filter record sitting among plain profile values, while languages is a bare
 * list. Code that copies or compares profiles has to treat the two differently.
 */
export class ProfileClass extends record({
  ...all(text, 'gender', 'insuranceProvider', 'insuranceProvider2', 'firstName', 'lastName', 'language'),
  languages: list,
  memberId: text,
  billableHealthConditions: many(BillableHealthConditionClass),
  appLanguage: text,
  birthday: text,
  doctorId: value,
  doctorName: text,
  handouts: list,
  languageIn: one(InFilterClass),
  weight: one(WeightClass),
  height: one(HeightClass),
  npi: text,
  programCategories: many(ProgramCategoriesClass),
  medicationManagement: one(MedicationManagementClass),
  healthConditions: list,
  lastMeasuredByType: one(LastMeasuredByTypeClass),
  lastMeasuredAt: date,
}) {}

export class RoleClass extends record({
  organizationId: value,
  roleId: value,
  active: flag,
  startFrom: date,
  organizationIdIn: one(InFilterClass),
}) {}

export class EmailClass extends record({ address: text, verified: flag }) {}

export class AuthClass extends record({ suspended: flag, username: text }) {}

export class IdentificationClass extends record({ type: text, value: text, MRN: flag }) {}

/**
 * role, email, phone and identification are singular names for lists, since they are read with
 * many(); only profile and auth hold a single record among the stored values. The fields ending in
 * In or Match are filter records, so the same class can carry search criteria as well as account
 * data.
 */
export class AccountClass extends record(BaseModelClass, {
  profile: one(ProfileClass),
  role: many(RoleClass),
  email: many(EmailClass),
  majorRole: text,
  auth: one(AuthClass),
  monthlyMeasurementDays: number,
  timezone: text,
  ...all(
    one(InFilterClass),
    'profileLanguageIn',
    'profileAppLanguageIn',
    'profileDoctorIdIn',
    'profileBirthdayIn',
    'organizationIdIn',
  ),
  identification: many(IdentificationClass),
  identificationMatch: one(ElemMatchFilterClass),
  phone: many(PhoneClass),
  phoneMatch: one(ElemMatchFilterClass),
  majorRoleIn: one(InFilterClass),
}) {}

/**
 * Does not build on BaseModelClass, so id and updatedAt are declared here. The assignees are full
 * MiniProviderClass records, unlike PatientAssigneesClass, where the same names are read with
 * value.
 */
export class PatientListResultClass extends record({
  id: text,
  profile: one(ProfileClass),
  doctor: one(MiniProviderClass),
  organization: one(MiniOrganizationClass),
  ...all(one(MiniProviderClass), 'assignedToCA', 'assignedToRD', 'reassignedFromCA', 'reassignedFromRD'),
  tag: text,
  updatedAt: date,
  complexity: anyCode,
}) {}

/**
 * An assignee appears twice: assignedToRD is a bare value and assignedToRDUser the matching user
 * record. The NotNecessary flags are separate fields again, so an empty assignee does not by
 * itself say that none is needed.
 */
export class PatientAssigneesClass extends record(BaseModelClass, {
  __v: number,
  assignedToRD: value,
  assignedToCA: value,
  assignedToRDNotNecessary: flag,
  assignedToCANotNecessary: flag,
  tag: text,
  ...all(value, 'reassignedFromRD', 'reassignedFromCA', 'doctorId', 'medicalOrgId'),
  assignedHistory: many(PatientAssignedHistoryClass),
  createdBy: value,
  updatedBy: value,
  ...all(
    one(InFilterClass),
    'assignedToRDIn',
    'assignedToCAIn',
    'reassignedFromRDIn',
    'reassignedFromCAIn',
    'assignedVersionIn',
    'tagIn',
    'doctorIdIn',
    'meidcalOrgIdIn',
  ),
  assignedToRDUser: one(LimitedUserClass),
  assignedToCAUser: one(LimitedUserClass),
}) {}

/**
 * Uses the field names of PatientListResultClass but makes each a list, because this record holds
 * the available choices and not one patient's values.
 */
export class ReassignOptionClass extends record({
  ...all(many(MiniProviderClass), 'assignedToRD', 'assignedToCA', 'reassignedFromRD', 'reassignedFromCA', 'doctor'),
  organization: many(MiniOrganizationClass),
  ...all(list, 'language', 'appLanguage', 'complexity', 'tag'),
}) {}

export class ChatInfoClass extends record({ authKey: text, publishKey: text, subscribeKey: text }) {}

export class RoleAssignmentClass extends record(BaseModelClass, {
  memberId: value,
  organizationId: value,
  roleType: code(RoleTypeEnum),
  active: flag,
  organizationIdIn: one(InFilterClass),
  roleIn: one(InFilterClass),
  memberIdIn: one(InFilterClass),
  miniOrganization: one(MiniOrganizationClass),
}) {}

/**
 * UserInfo cannot be named in the extends clause, since TypeScript bars base class expressions
 * from using the class's type parameters. The map therefore reads userInfo as typed, and the
 * getter below gives it its real type through the converter.
 */
export class LoginResponseClass<UserInfo = unknown> extends record({
  sessionToken: text,
  gqlToken: text,
  sessionId: text,
  authenticated: flag,
  userInfo: typed,
  roles: many(RoleAssignmentClass),
  chatInfo: one(ChatInfoClass),
}) {
  constructor(
    rawValue: unknown,
    private readonly toUserInfo?: Converter<UserInfo>,
  ) {
    // Parameter properties are assigned only after super() returns, so toUserInfo is still
    // undefined while the base constructor runs. Reading userInfo from there would miss the
    // converter.
    super(rawValue);
  }

  /**
   * Conversion happens on each read, not at construction, so keep the result in a local when it is
   * used repeatedly. toUserInfo is optional, and convert() then receives undefined as its second
   * argument.
   */
  override get userInfo() {
    return convert(super.userInfo, this.toUserInfo);
  }
}

export class PatientAssignmentClass extends record(BaseModelClass, {
  patientId: value,
  roleAssigmentId: value,
  active: flag,
}) {}

export class UserClass extends record(BaseModelClass, {
  auth: one(AuthClass),
  hasPassword: flag,
  hash: text,
  salt: text,
  ...all(flag, 'isDefaultPassword', 'isTestUser', 'deleted', 'isNew'),
}) {}
