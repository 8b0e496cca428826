import { all, anyCode, code, codeList, date, flag, list, many, number, one, record, text, value } from '../core/record';
import {
  CallResultEnum,
  DischargeReasonEnum,
  HiatusStatusReasonEnum,
  PatientHiatusStatusEnum,
  ServiceCategoryEnum,
} from '../enumerations/participation';
import { PatientAssigneesClass } from './account';
import {
  BaseModelClass,
  DateRangeFilterClass,
  InFilterClass,
  LimitedUserClass,
  NeFilterClass,
  PatientBaseClass,
} from './core';
import { AssignDeviceInfoClass } from './device';
import { EnrollmentRequestClass } from './enrollment';
import { MedicalOrganizationProfileClass } from './organization';
import {
  AdditionalServiceClass,
  AssociatedInfoClass,
  MonitoringVitalClass,
  PatientClass,
  ProgramClass,
} from './patient';
import { LimitedClinicClass, PhoneClass } from './shared';

export class EnrollServiceClass extends record(BaseModelClass, { category: code(ServiceCategoryEnum) }) {}

export class DischargedDetailClass extends record({
  dischargedAt: date,
  dischargedBy: value,
  note: text,
  reason: code(DischargeReasonEnum),
  devices: many(AssignDeviceInfoClass),
}) {}

export class PauseServiceInfoClass extends record({
  status: anyCode,
  reason: list,
  pausedBy: value,
  resumedBy: value,
  isEdit: flag,
  ...all(date, 'startDate', 'startDay', 'endDate', 'endDay', 'updatedAt', 'updatedDay'),
}) {}

export class PatientHiatusStatusClass extends record(PatientBaseClass, {
  vitalMonitoring: one(PauseServiceInfoClass),
  visitService: one(PauseServiceInfoClass),
  billingReport: one(PauseServiceInfoClass),
  note: text,
  status: code(PatientHiatusStatusEnum),
  hasRefactored: flag,
  vitalMonitoringStatusIn: one(InFilterClass),
  visitServiceStatusIn: one(InFilterClass),
  billingReportStatusIn: one(InFilterClass),
  pauseVitalMonitoring: flag,
  pauseVisitService: flag,
  pauseBillingReport: flag,
  reason: codeList(HiatusStatusReasonEnum),
  resumeBy: value,
  isPauseAction: flag,
  startDate: date,
  endDate: date,
  memberId: value,
  organizationId: value,
  timezone: text,
  vitalsMonitoringHiatus: flag,
  visitHiatus: flag,
  hiatusUnableToEngage: flag,
}) {}

export class UnableToEngageClass extends record({
  hiatusUnableToEngage: flag,
  unableToEngageReason: text,
  unableToEngageUpdateTime: date,
  updatedBy: value,
  hiatusUnableToEngageNe: one(NeFilterClass),
}) {}

export class PatientEnrolledProgramClass extends record(PatientBaseClass, {
  vitals: many(MonitoringVitalClass),
  programs: many(ProgramClass),
  services: many(EnrollServiceClass),
  additionalServices: many(AdditionalServiceClass),
  enrollmentDate: date,
  startDate: date,
  endDate: date,
  dischargedDetail: one(DischargedDetailClass),
  hiatusDetail: one(PatientHiatusStatusClass),
  unableToEngage: one(UnableToEngageClass),
  enrolledStatus: anyCode,
  visitId: value,
  onboardingFinishTime: date,
  removedVitalList: list,
  isEditVitals: flag,
  isEditPrograms: flag,
  ...all(one(InFilterClass), 'programIn', 'vitalIn', 'enrolledStatusIn', 'hiatusNoteIn'),
  enrollmentDateRange: one(DateRangeFilterClass),
}) {}

export class OutReachCallClass extends record({
  callerId: value,
  caller: text,
  callResult: code(CallResultEnum),
  comment: text,
  round: number,
}) {}

export class PatientOutReachCallClass extends record(PatientBaseClass, {
  outReachCallRoundOne: one(OutReachCallClass),
  outReachCallRoundTwo: one(OutReachCallClass),
  outReachCallRoundThree: one(OutReachCallClass),
  ...all(
    one(InFilterClass),
    'roundOneCallResultEnumIn',
    'roundTwoCallResultEnumIn',
    'roundThreeCallResultEnumIn',
    'callerRoundOneIn',
    'callerRoundTwoIn',
    'callerRoundThreeIn',
  ),
}) {}

export class PatientResultClass extends record(PatientClass, {
  enrolledProgram: one(PatientEnrolledProgramClass),
  assignee: one(PatientAssigneesClass),
  enrollmentRequest: one(EnrollmentRequestClass),
  outReachCallResult: one(PatientOutReachCallClass),
  dischargedAt: date,
}) {}

export class PatientViewerClass extends record(BaseModelClass, {
  patientId: value,
  userId: value,
  limitedUser: one(LimitedUserClass),
  userIdIn: one(InFilterClass),
}) {}

export class PatientProfileSearchModelClass extends record({
  ...all(text, 'firstName', 'lastName', 'nickName', 'birthday'),
  gender: anyCode,
  doctorId: value,
  doctorUser: one(LimitedUserClass),
}) {}

export class LimitedPatientListInfoSearchModelClass extends record({
  enrolledStatus: anyCode,
  programs: many(ProgramClass),
  enrollmentDate: date,
  dischargedAt: date,
}) {}

export class PatientSearchModelClass extends record(BaseModelClass, {
  profile: one(PatientProfileSearchModelClass),
  phone: many(PhoneClass),
  medicalRecordId: text,
  clinicId: value,
  patientListInfo: one(LimitedPatientListInfoSearchModelClass),
  clinic: one(LimitedClinicClass),
  associatedList: many(AssociatedInfoClass),
}) {}

export class PatientSearchResultClass extends record(PatientSearchModelClass, {
  enrolledProgram: one(PatientEnrolledProgramClass),
  dischargedAt: date,
}) {}

export class TagClass extends record(BaseModelClass, { name: value, patientIds: list }) {}

export class IncompleteStatusPatientClass extends record({
  memberId: text,
  memberName: text,
  birthday: text,
  enrollmentDate: date,
  billingEligibility: flag,
  assignedToCA: value,
  incompleteStatusList: list,
  clinic: one(MedicalOrganizationProfileClass),
}) {}

export class PatientInClinicResultClass extends record({ clinicId: value, count: number }) {}

export class PatientCountResultClass extends record({
  ...all(number, 'enrolledPtCount', 'unEnrolledPtCount', 'allPtCount', 'watchedPtCount', 'assignedPtCount'),
  patientInClinicResults: many(PatientInClinicResultClass),
}) {}
