/*
 * Declares the patient-side records, from small parts such as a watch note up to the full patient
 * and a tally of outstanding work. Each class extends what record() returns for a map of field
 * names to converters; one() and many() nest another record class, and a leading class argument
 * brings in inherited fields. Those arguments are evaluated while the module loads, so a class has
 * to stand above any class that nests it. Several records hold plain values and filter criteria
 * side by side, which matters when one is used as a query.
 */
import { all, anyCode, code, codeList, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { BehaviorChangeEnum } from '../enumerations/app';
import { ProgramCategoryEnum } from '../enumerations/core';
import {
  ControlLevelEnum,
  GenderEnum,
  GenderIdentityEnum,
  IncompleteStatusEnum,
  PatientCategoryEnum,
  PatientComplexityEnum,
  PatientDiagnosesEnum,
  PatientProtocolEnum,
  PatientSourceEnum,
  PatientTechLevelEnum,
  RaceEnum,
  RiskLevelEnum,
  ScreenStatusEnum,
  TranscribeOutstandingTypeEnum,
} from '../enumerations/patient';
import { BillableHealthConditionClass, UserClass } from './account';
import {
  BaseModelClass,
  ElemMatchFilterClass,
  ImageSchemaClass,
  InFilterClass,
  LimitedUserClass,
  NeFilterClass,
  OrFilterClass,
  RangeFilterClass,
  UnsetUpdateClass,
} from './core';
import { MedicalOrganizationAssignmentClass } from './organization';
import { TemplateDetailsClass } from './program';
import { AddressClass, HeightClass, LimitedClinicClass, PhoneClass, WeightClass } from './shared';

/**
 * updatedBy and updatedByUser are two separate inputs: the first goes through the plain value
 * converter, the second becomes a nested user record, and neither is filled from the other. The
 * profile nests this record as behaviorChangeInfo and also has a bare behaviorChange code from the
 * same enumeration, so a change to BehaviorChangeEnum reaches both.
 */
export class BehaviorChangeClass extends record({
  behaviorChangeLevel: code(BehaviorChangeEnum),
  updatedBy: value,
  updatedAt: date,
  isEdit: flag,
  updatedByUser: one(LimitedUserClass),
}) {}

/**
 * The all(text, ...) call spreads five text fields into the map, the same as writing firstName:
 * text and so on one by one. birthday goes through text rather than date, so a calendar day is not
 * turned into a point in time that a timezone could shift. $unset has the spelling of MongoDB's
 * field-removing update operator and sits beside the profile's own data, so code that walks over
 * the fields must not take it for a patient attribute.
 */
export class PatientProfileClass extends record({
  ...all(text, 'insuranceProvider', 'insuranceProvider2', 'firstName', 'lastName', 'nickName'),
  languages: list,
  memberId: value,
  billableHealthConditions: many(BillableHealthConditionClass),
  appLanguage: text,
  birthday: text,
  gender: code(GenderEnum),
  genderIdentity: code(GenderIdentityEnum),
  race: code(RaceEnum),
  avatar: one(ImageSchemaClass),
  timezone: text,
  weight: one(WeightClass),
  height: one(HeightClass),
  testPatient: flag,
  communitySupport: text,
  contactInfo: text,
  otherProviders: text,
  behaviorChangeInfo: one(BehaviorChangeClass),
  behaviorChange: code(BehaviorChangeEnum),
  patientTechLevel: code(PatientTechLevelEnum),
  doctorId: value,
  doctorUser: one(LimitedUserClass),
  $unset: one(UnsetUpdateClass),
}) {}

/**
 * Two fields come in pairs: totalTime is a figure, while totalTimeRange is a range filter on that
 * figure, and measurementDays works the same way. The eligibility flags are read as given, with no
 * threshold applied to the figures. monthOfYear is a number here but text in
 * ChallengeRewardStatisticsClass, so the two need converting before they are compared.
 */
export class MonthlyBillableStatisticClass extends record({
  totalTime: number,
  measurementDays: number,
  callEligible: flag,
  eligible: flag,
  monthOfYear: number,
  updatedAt: date,
  totalTimeRange: one(RangeFilterClass),
  measurementDaysRange: one(RangeFilterClass),
}) {}

/**
 * type and repeat use anyCode, which is given no enumeration, whereas ProgramTaskClass ties its
 * repeat to TaskRepeatEnum. templateDetails reuses the program-side class, so a change to the
 * weekly schedule there also reaches the vitals in a patient's list info.
 */
export class MonitoringVitalClass extends record(BaseModelClass, {
  type: anyCode,
  repeat: anyCode,
  templateDetails: one(TemplateDetailsClass),
  target: number,
  activated: flag,
}) {}

export class ProgramClass extends record(BaseModelClass, { category: code(ProgramCategoryEnum) }) {}

export class AdditionalServiceClass extends record({ service: anyCode, startDate: date }) {}

/**
 * $or is spelled like the MongoDB operator and holds a filter record, while its neighbours
 * describe the patient, so this class can carry both list data and a condition.
 */
export class LimitedPatientListInfoClass extends record({
  enrolledStatus: anyCode,
  vitals: many(MonitoringVitalClass),
  programs: many(ProgramClass),
  additionalServices: many(AdditionalServiceClass),
  enrollmentDate: date,
  dischargedAt: date,
  $or: one(OrFilterClass),
}) {}

export class AssociatedInfoClass extends record({
  clinicId: value,
  uploadedTime: date,
  uploadedFrom: text,
  doctorId: value,
  clinicInfo: one(LimitedClinicClass),
  doctorInfo: one(LimitedUserClass),
}) {}

export class PatientDeviceInfoClass extends record({
  recentUsedDeviceMacId: text,
  recentUsedTime: date,
  pairedTime: date,
}) {}

/**
 * The key named code does not hide the imported code() function: object keys create no variable,
 * so the diagnosis entry below it still calls the import.
 */
export class HealthConditionItemClass extends record({
  code: text,
  diagnosis: code(PatientDiagnosesEnum),
  condition: text,
  isBillable: flag,
  duplicate: flag,
  conflict: flag,
}) {}

/**
 * Keeps a list of doctors bound to one organization. PatientClass holds many of these in
 * patientAccessFilter; flattening them into one organization list and one doctor list would lose
 * which doctor goes with which organization.
 */
export class MedicalOrgPatientAccessClass extends record({ medicalOrgId: value, doctorIds: list }) {}

export class WatchInfoClass extends record({ isWatched: flag, watchNote: text, addedTime: date }) {}

export class PinInfoClass extends record({ pinnedDate: date }) {}

/**
 * Adds patient fields to UserClass. A name without a suffix holds the value itself, such as
 * riskLevel with one code, while riskLevelIn holds an InFilterClass; renaming a field therefore
 * usually means looking for its In, Near or Range partner too. The last all() call applies
 * one(InFilterClass) to thirteen names at once, so a new filter of that kind needs only its name
 * added there.
 */
export class PatientClass extends record(UserClass, {
  profile: one(PatientProfileClass),
  email: text,
  majorRole: anyCode,
  loginId: text,
  phone: many(PhoneClass),
  medicalRecordId: text,
  source: text,
  address: many(AddressClass),
  monthlyMeasurementDays: number,
  visitId: value,
  editWeight: flag,
  editHeight: flag,
  weightFixTag: text,
  monthlyBillableStatistic: one(MonthlyBillableStatisticClass),
  updatedBy: value,
  createdBy: value,
  patientSource: code(PatientSourceEnum),
  screenStatus: code(ScreenStatusEnum),
  clinicId: value,
  riskLevel: code(RiskLevelEnum),
  patientListInfo: one(LimitedPatientListInfoClass),
  assignedToRD: value,
  assignedToCA: value,
  tag: text,
  complexity: code(PatientComplexityEnum),
  associatedList: many(AssociatedInfoClass),
  bpDeviceInfo: one(PatientDeviceInfoClass),
  bgDeviceInfo: one(PatientDeviceInfoClass),
  deleteReason: text,
  inquiryIdList: list,
  loginFailCount: number,
  diagnoses: codeList(PatientDiagnosesEnum),
  icdCodes: list,
  healthConditions: many(HealthConditionItemClass),
  protocol: code(PatientProtocolEnum),
  patientCategories: codeList(PatientCategoryEnum),
  controlLevel: code(ControlLevelEnum),
  incompleteStatusList: codeList(IncompleteStatusEnum),
  monthlyMeasurementDaysRange: one(RangeFilterClass),
  ...all(
    text,
    'phoneNumberNear',
    'firstNameNear',
    'lastNameNear',
    'identificationNear',
    'birthdayNear',
    'medicalRecordIdNear',
  ),
  filterWatchedPatient: flag,
  filterPinnedPatient: flag,
  patientAccessFilter: many(MedicalOrgPatientAccessClass),
  incompleteStatusInFilter: one(InFilterClass),
  nameNear: text,
  phoneMatch: one(ElemMatchFilterClass),
  phoneNumberIn: one(InFilterClass),
  deletedNe: one(NeFilterClass),
  assignedToRDIn: one(InFilterClass),
  assignedToCAIn: one(InFilterClass),
  programCategoryFilter: anyCode,
  ...all(
    one(InFilterClass),
    'programIn',
    'vitalIn',
    'enrolledStatusIn',
    'riskLevelIn',
    'profileLanguageIn',
    'profileAppLanguageIn',
    'profileDoctorIdIn',
    'patientSourceIn',
    'screenStatusIn',
    'genderIn',
    'complexityIn',
    'tagIn',
    'clinicIdsIn',
  ),
  updatedByUser: one(LimitedUserClass),
  watchInfo: one(WatchInfoClass),
  pinInfo: one(PinInfoClass),
  clinic: one(LimitedClinicClass),
  medicalOrganizationAssignment: one(MedicalOrganizationAssignmentClass),
  assignedToRDUser: one(LimitedUserClass),
  assignedToCAUser: one(LimitedUserClass),
  controlLevelIn: one(InFilterClass),
}) {}

export class OnboardingOutstandingDetailClass extends record({
  hasAssignedDevice: flag,
  hasOnboardingVisit: flag,
  hasInitialVisit: flag,
}) {}

export class TranscribeOutstandingDetailClass extends record({
  id: text,
  dueDate: date,
  type: code(TranscribeOutstandingTypeEnum),
}) {}

/**
 * Counts and their details are converted independently. If the input has visitCount 2 and three
 * entries in visitIds, both stand as given, so whoever builds the input has to keep them in step.
 * The same goes for taskCount with taskIds and transcribeCount with transcribeDetails.
 */
export class OutstandingItemsClass extends record({
  visitCount: number,
  visitIds: list,
  ...all(number, 'messageCount', 'alertCount', 'snoozedAlertCount', 'monthlyReviewCount'),
  monthlyReviewId: value,
  foodLogCount: number,
  taskCount: number,
  taskIds: list,
  onboardingToDoCount: number,
  onboardingToDoDetail: one(OnboardingOutstandingDetailClass),
  transcribeCount: number,
  transcribeDetails: many(TranscribeOutstandingDetailClass),
  referralCount: number,
  enrollmentPrepCount: number,
}) {}
