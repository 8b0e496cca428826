/*
 * Describes appointments in three parallel forms: VisitClass, ClinicEventClass and
 * CalendarEventClass, each extending the base model. They overlap in meaning but not in field
 * names or enumerations, so data moving between them has to be mapped. Smaller records for vitals,
 * participants, meeting credentials and overlaps come alongside, and each stands above the class
 * that nests it because record() receives it at load time.
 */
import { all, anyCode, code, codeList, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { CalendarSourceEnum, VisitTypeEnum, VitalEnumType } from '../enumerations/app';
import { EnrolledProgramStatusEnum } from '../enumerations/participation';
import { PatientSourceEnum } from '../enumerations/patient';
import { TranscribeStatusEnum } from '../enumerations/transcription';
import {
  CalendarEvent$CalendarSource,
  CalendarEvent$VisitEnum,
  OnboardingChecklistItemEnum,
  VisitChartingStatusEnum,
  VisitMethodEnum,
  VisitParticipantRoleEnum,
  VisitStatusEnum,
  ZoomStatusEnum,
} from '../enumerations/visit';
import { ProfileClass } from './account';
import { BaseModelClass, DateRangeFilterClass, InFilterClass, LimitedUserClass } from './core';
import { BodyTemperatureClass } from './measurement';
import { HeightClass, LimitedClinicClass, LimitedPatientClass, MiniProviderClass, WeightClass } from './shared';

export class A1CSchemaClass extends record({
  a1cId: value,
  name: text,
  value: number,
  dateCollected: date,
  isInHouse: flag,
  unit: text,
}) {}

/**
 * The three status fields here are codes rather than flags, so a plain truth test does not tell
 * one status from another. Height and weight reuse the shared measurement records with their
 * units.
 */
export class VisitDetailClass extends record({
  height: one(HeightClass),
  weight: one(WeightClass),
  addToContactsStatus: anyCode,
  autoUpdateStatus: anyCode,
  appIsUptoDate: anyCode,
  EMRAttached: text,
  temperature: one(BodyTemperatureClass),
}) {}

/**
 * Each role holds a MiniProviderClass with name and id, so an assignee can be shown without
 * looking up the user.
 */
export class VisitAssigneeClass extends record({
  assignedToRD: one(MiniProviderClass),
  assignedToCA: one(MiniProviderClass),
  assignedToHC: one(MiniProviderClass),
}) {}

/**
 * Several fields that sound like yes or no, such as shouldSeeDoctor and needInHouseA1C, are text.
 * A text of "false" is truthy in JavaScript, so compare the content instead of testing the field
 * directly. conditionsList is likewise a single text, while providerIds and programIds are lists.
 */
export class VisitClass extends record(BaseModelClass, {
  memberId: value,
  organizationId: value,
  providerIds: list,
  programIds: list,
  createdBy: value,
  modifiedBy: value,
  lastRemindedAt: date,
  rescheduledFromId: value,
  type: anyCode,
  actualType: anyCode,
  labResultId: value,
  reason: text,
  ...all(date, 'appointmentAt', 'checkinAt', 'checkoutAt', 'appointmentTo'),
  visitRoles: list,
  shouldSeeDoctor: text,
  conditionsList: text,
  needInHouseA1C: text,
  A1C: one(A1CSchemaClass),
  reviewBillable: text,
  associatedVisitId: text,
  category: anyCode,
  doctorNotes: text,
  assignees: one(VisitAssigneeClass),
  declineToCheckVital: flag,
  unableToCheckVital: text,
  details: one(VisitDetailClass),
  memberIdIn: one(InFilterClass),
  appointmentAtRange: one(DateRangeFilterClass),
  appointmentToRange: one(DateRangeFilterClass),
}) {}

/**
 * role and roleInVisit are distinct: the first is a code without a named enumeration, the second
 * comes from VisitParticipantRoleEnum. participantInfo is the nested user for participantId and is
 * supplied separately.
 */
export class VisitParticipantClass extends record({
  role: anyCode,
  participantId: value,
  hasSentReminder: flag,
  roleInVisit: code(VisitParticipantRoleEnum),
  participantInfo: one(LimitedUserClass),
}) {}

/**
 * The key text and the converter text share a name without clashing. ClinicEventClass holds many
 * of these in visitSummaryHistory, next to the single visitSummary text.
 */
export class CommonHistoryItemClass extends record({
  text: text,
  updatedAt: date,
  updatedBy: value,
  updatedByUser: one(LimitedUserClass),
}) {}

/**
 * createTime is kept with the credential, but no expiry is stored, so this record alone does not
 * tell whether the signature still holds.
 */
export class ZoomCredentialClass extends record({
  ...all(text, 'meetingNumber', 'password', 'signature', 'clientId'),
  createTime: date,
}) {}

export class LastMeasurementResponseClass extends record({ type: anyCode, date: date }) {}

/**
 * vitals is a list of codes from VitalEnumType, while each last measurement has a type read
 * through anyCode; matching them up depends on both using the same codes.
 */
export class MeasurementEntityClass extends record({
  lastMeasurementResponses: many(LastMeasurementResponseClass),
  vitals: codeList(VitalEnumType),
}) {}

export class EventOwnerClass extends record({ employeeId: text, name: text, email: text }) {}

export class LimitedEnrolledProgramClass extends record({ status: code(EnrolledProgramStatusEnum), programs: list }) {}

/**
 * Scheduled and actual times are separate: startTime and endTime beside checkInTime and
 * checkOutTime. hasCheckedOut is its own flag and is not derived from checkOutTime.
 * hasSentReminder occurs here and on each participant, so the event's flag says nothing certain
 * about one person. The my-prefixed filters, myVisitTypeIn and myCalendarSourceIn, are separate
 * from visitTypeIn and calendarSourceIn and can be set together with them.
 */
export class ClinicEventClass extends record(BaseModelClass, {
  patientId: value,
  clinicId: value,
  providerId: value,
  calendarEventId: text,
  summary: text,
  calendarSource: code(CalendarSourceEnum),
  visitType: code(VisitTypeEnum),
  visitMethod: code(VisitMethodEnum),
  responseStatus: text,
  visitParticipants: many(VisitParticipantClass),
  description: text,
  declineToCheckVital: flag,
  transcribeId: value,
  eventTitle: text,
  visitSummary: text,
  visitSummaryHistory: many(CommonHistoryItemClass),
  visitChartingStatus: code(VisitChartingStatusEnum),
  followupVisitSkipped: flag,
  visitStatus: code(VisitStatusEnum),
  onboardingChecklist: codeList(OnboardingChecklistItemEnum),
  zoomStatus: code(ZoomStatusEnum),
  accessToView: flag,
  source: code(PatientSourceEnum),
  ...all(date, 'startTime', 'endTime', 'checkInTime', 'checkOutTime'),
  hasSentReminder: flag,
  checkOwnPatients: flag,
  measurementResponse: one(MeasurementEntityClass),
  createdBy: value,
  updatedBy: value,
  zoomCredential: one(ZoomCredentialClass),
  owner: one(EventOwnerClass),
  hasCheckedOut: flag,
  transcribeStatus: code(TranscribeStatusEnum),
  patientInfo: one(LimitedPatientClass),
  doctorInfo: one(LimitedUserClass),
  enrolledProgramInfo: one(LimitedEnrolledProgramClass),
  clinicInfo: one(LimitedClinicClass),
  patientIdIn: one(InFilterClass),
  startTimeRange: one(DateRangeFilterClass),
  endTimeRange: one(DateRangeFilterClass),
  ...all(
    one(InFilterClass),
    'participantsIn',
    'visitTypeIn',
    'myVisitTypeIn',
    'visitMethodIn',
    'clinicIdIn',
    'calendarSourceIn',
    'myCalendarSourceIn',
  ),
}) {}

export class CalendarEmployeeClass extends record({
  employeeId: value,
  email: text,
  employeeInfo: one(LimitedUserClass),
}) {}

/**
 * patientId and clinicId are text here but go through value in ClinicEventClass, and visitType
 * uses CalendarEvent$VisitEnum instead of VisitTypeEnum. Comparing the two kinds of event directly
 * can therefore fail even when they describe the same appointment.
 */
export class CalendarEventClass extends record(BaseModelClass, {
  calendarEventId: text,
  patientId: text,
  summary: text,
  eventSource: code(CalendarEvent$CalendarSource),
  referenceId: text,
  visitType: code(CalendarEvent$VisitEnum),
  responseStatus: text,
  teamMembers: list,
  eventOwner: one(ProfileClass),
  eventType: text,
  clinicId: text,
  description: text,
  clinic: one(LimitedClinicClass),
  patient: one(LimitedPatientClass),
  employees: many(CalendarEmployeeClass),
  startTime: date,
  endTime: date,
  startTimeRange: one(DateRangeFilterClass),
  teamMembersIn: one(InFilterClass),
  visitTypeIn: one(InFilterClass),
  patientIdIn: one(InFilterClass),
}) {}

/**
 * A subset of ZoomCredentialClass with just clientId and signature; meetingNumber and password are
 * not part of it.
 */
export class ZoomResponseClass extends record({ clientId: text, signature: text }) {}

export class SimpleDateRangeClass extends record({ startDate: date, endDate: date }) {}

/**
 * Uses startTime and endTime, where SimpleDateRangeClass uses startDate and endDate, so one cannot
 * stand in for the other.
 */
export class OverlapEventClass extends record({ startTime: date, endTime: date }) {}

/**
 * Collects the overlapping events of one employee, so a check over several employees needs one
 * such record for each.
 */
export class OverlapEventResponseClass extends record({
  overlapEvents: many(OverlapEventClass),
  employeeId: value,
  employeeUser: one(LimitedUserClass),
}) {}

/**
 * The two counts are kept apart and no total is stored, so a caller that wants one adds them: 4
 * visits and 3 others make 7.
 */
export class ClinicEventCountClass extends record({ visitCount: number, otherCount: number }) {}
