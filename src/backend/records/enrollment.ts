/*
 * Covers the way a patient enters a programme, on site, remotely or by bulk upload.
 * EnrollmentRequestClass gathers the steps of one enrollment, from programme and basic information
 * to devices, consent and visits. RemoteEnrollmentClass tracks calls and tasks instead, using
 * RemoteTaskStatusClass for the state of a task. Bulk uploads pair a PatientUploadJobManagerClass
 * with PatientUploadClass rows that carry its jobId.
 */
import { all, anyCode, code, date, flag, list, many, map, number, one, record, text, value } from '../core/record';
import { ConsentFormType } from '../enumerations/app';
import {
  EnrollmentActionEnum,
  EnrollmentStatusEnum,
  PatientUploadJobStatus,
  PatientUploadResult,
  RemoteEnrollmentStatusEnum,
} from '../enumerations/enrollment';
import { BaseModelClass, InFilterClass, NeFilterClass, PatientBaseClass } from './core';
import { LoanDeviceClass, PatientDeviceClass } from './device';
import { PatientInsuranceClass } from './insurance';
import { PatientProfileClass } from './patient';
import { AddressClass, MiniProviderClass, PhoneClass } from './shared';
import { ClinicEventClass } from './visit';

export class ProgramEnrollmentClass extends record(BaseModelClass, {
  patientDiagnoses: list,
  patientInsurance: one(PatientInsuranceClass),
  programCategories: list,
  vitalTypes: list,
  addOnServices: list,
  patientProfile: one(PatientProfileClass),
  hasSmartDevice: flag,
  ableToJoinProgram: flag,
  reason: text,
}) {}

export class BasicInformationClass extends record({
  providerId: value,
  spokenLanguages: list,
  ...all(text, 'username', 'password', 'countryCode', 'mobilePhone', 'homePhone'),
  allowOTP: flag,
  clinicId: value,
}) {}

/**
 * consentType is read with anyCode here, while formType is tied to ConsentFormType.
 */
export class ConsentRequestClass extends record({
  consentType: anyCode,
  formType: code(ConsentFormType),
  userData: map,
  source: text,
  signedDate: date,
  consentContent: text,
  batchSentConsent: flag,
}) {}

export class EnrollmentStatusClass extends record({ updatedAt: date, status: code(EnrollmentStatusEnum) }) {}

/**
 * There is no single current status: statuses pairs each status with its updatedAt, and a reader
 * has to choose by that date, since no order is promised here. The diagnoses, provider and
 * insurance conditions are flat fields, although the data they concern is nested in the enrollment
 * parts.
 */
export class EnrollmentRequestClass extends record(PatientBaseClass, {
  programEnrollment: one(ProgramEnrollmentClass),
  basicInformation: one(BasicInformationClass),
  patientDevice: one(PatientDeviceClass),
  loanDeviceRequest: many(LoanDeviceClass),
  patientAssigneeIds: list,
  consentRequest: one(ConsentRequestClass),
  action: code(EnrollmentActionEnum),
  waiveTechOnboarding: flag,
  statuses: many(EnrollmentStatusClass),
  markEligible: flag,
  techOnboardingVisitEvent: one(ClinicEventClass),
  initialAssessmentVisitEvent: one(ClinicEventClass),
  ...all(
    one(InFilterClass),
    'diagnosesIn',
    'providerIn',
    'provider2In',
    'provider3In',
    'insuranceVerificationStatusIn',
  ),
  providerNear: text,
  provider2Near: text,
  provider3Near: text,
}) {}

export class RemoteEnrollmentVisitClass extends record({ visitId: value, appointmentAt: date }) {}

/**
 * The key value is the state of the task, read as a flag. The two providers are nested records,
 * not ids, so names needn't be looked up separately.
 */
export class RemoteTaskStatusClass extends record({
  value: flag,
  createdBy: one(MiniProviderClass),
  createdAt: date,
  updatedBy: one(MiniProviderClass),
  updatedAt: date,
}) {}

export class CallRecordClass extends record({ providerId: value, isPickedUp: flag, name: text, callDate: date }) {}

export class ShippingInfoClass extends record({ shippingNumber: text, shippingDate: date }) {}

/**
 * confirmedBy is the provider itself, but doctorReferralBy is a RemoteTaskStatusClass, so the
 * provider there is one level down, in createdBy or updatedBy. nextVisitDate stands beside
 * nextVisit.appointmentAt, and lastCallDate beside callHistories; none is derived from the other
 * here, so a writer has to keep them in step.
 */
export class RemoteEnrollmentClass extends record(BaseModelClass, {
  memberId: value,
  organizationId: value,
  nextVisit: one(RemoteEnrollmentVisitClass),
  nextVisitDate: date,
  status: code(RemoteEnrollmentStatusEnum),
  deleted: flag,
  doctorReferral: flag,
  doctorReferralDate: date,
  doctorReferralBy: one(RemoteTaskStatusClass),
  confirmedBy: one(MiniProviderClass),
  confirmedDate: date,
  callers: many(MiniProviderClass),
  callHistories: many(CallRecordClass),
  lastCallDate: date,
  nutritionAssessment: one(RemoteTaskStatusClass),
  techOnBoard: one(RemoteTaskStatusClass),
  deviceDelivered: one(RemoteTaskStatusClass),
  shippingInfo: one(ShippingInfoClass),
  ...all(one(RemoteTaskStatusClass), 'carePlanFiled', 'consentFiled', 'billingCodeAttached', 'pinnedToEMR'),
  createdBy: one(MiniProviderClass),
  updatedBy: one(MiniProviderClass),
  excludedReason: text,
  conditionsList: map,
}) {}

/**
 * Progress is the pair completedPatient and totalPatient: 40 and 100 mean 60 rows are left. Both
 * come from the raw value and aren't counted from the upload rows.
 */
export class PatientUploadJobManagerClass extends record(BaseModelClass, {
  status: code(PatientUploadJobStatus),
  orgId: value,
  docId: value,
  ...all(flag, 'previewMode', 'addStickyNotes', 'addVBCPrefix', 'useExactMatch'),
  timezone: text,
  totalPatient: number,
  startAt: date,
  endAt: date,
  completedPatient: number,
  statusNe: one(NeFilterClass),
}) {}

/**
 * Keeps the uploaded row as flat fields beside its outcome, so result and detail can be traced
 * back to the input through row.
 */
export class PatientUploadClass extends record(BaseModelClass, {
  jobId: value,
  result: code(PatientUploadResult),
  detail: text,
  row: number,
  firstName: text,
  lastName: text,
  username: text,
  mainAddress: one(AddressClass),
  ...all(text, 'insuranceProvider', 'insuranceProvider2', 'birthday', 'language', 'medId'),
  gender: anyCode,
  email: text,
  phoneList: many(PhoneClass),
  note: text,
  doctorId: value,
  doctorName: text,
  resultIn: one(InFilterClass),
}) {}

export class PatientUploadJobDetailsClass extends record({
  patientUploadJobManager: one(PatientUploadJobManagerClass),
  completedPatients: many(PatientUploadClass),
}) {}
