/*
 * Describes alerts as typed records over raw data: compliance alerts, medical alerts, smart alert
 * tasks, and the summaries and listings built around them. The alert classes extend
 * PatientBaseClass or BaseModelClass, while result and summary classes stand alone and group or
 * count alerts. Fields read with code() are tied to one enumeration; anyCode names none, so the
 * same concept can be strict in one class and open in another. Filter fields share the class with
 * stored values. No state changes or close rules are applied here.
 */
import { all, anyCode, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import {
  AlertCategoryEnum,
  ComplianceAlertTypeEnum,
  EventTypeEnum,
  MedicalAlertCategoryEnum,
  PriorityLevelEnum,
  SmartAlertTaskStatus,
  SnoozeIntervalEnum,
} from '../enumerations/alert';
import { BaseModelClass, DateRangeFilterClass, InFilterClass, LimitedUserClass, PatientBaseClass } from './core';

export class AlertConfigClass extends record(BaseModelClass, {
  patientId: value,
  alertType: code(ComplianceAlertTypeEnum),
  startDate: date,
  endDate: date,
}) {}

export class AlertReasonDetailClass extends record({
  patientEnrolledDate: date,
  lastMeasurementDate: date,
  isAppUser: flag,
}) {}

/**
 * Neither bound is tied to the other: nothing in the record orders startTime before endTime or
 * fills in a missing one.
 */
export class TimeWindowClass extends record({ startTime: date, endTime: date }) {}

/**
 * The closing time is closeAt here but closedAt in MedicalAlertClass, although both use
 * closeAtRange for the filter. Shared code can't read the time from both under one name.
 */
export class ComplianceAlertClass extends record(PatientBaseClass, {
  memberId: value,
  alertType: code(ComplianceAlertTypeEnum),
  priority: code(PriorityLevelEnum),
  dueDate: date,
  status: code(SmartAlertTaskStatus),
  reason: text,
  reasonDetail: one(AlertReasonDetailClass),
  snoozeInterval: code(SnoozeIntervalEnum),
  snoozeReason: text,
  closeAt: date,
  snoozedDate: date,
  a1cTestWindow: one(TimeWindowClass),
  closedBy: value,
  closedByUser: one(LimitedUserClass),
  ...all(one(InFilterClass), 'priorityIn', 'alertTypeIn', 'statusIn', 'memberIdIn'),
  closeAtRange: one(DateRangeFilterClass),
}) {}

/**
 * priority and status are read with anyCode, while ComplianceAlertClass ties them to
 * PriorityLevelEnum and SmartAlertTaskStatus. A switch over these values therefore needs a default
 * branch.
 */
export class MedicalAlertClass extends record(PatientBaseClass, {
  memberId: value,
  measureId: value,
  ruleId: value,
  eventType: code(EventTypeEnum),
  alertType: text,
  alertCategory: code(MedicalAlertCategoryEnum),
  priority: anyCode,
  dueDate: date,
  status: anyCode,
  reason: text,
  description: text,
  displayName: text,
  closedAt: date,
  closedBy: value,
  measureTime: date,
  systemNote: text,
  delayed: flag,
  closedByUser: one(LimitedUserClass),
  ...all(one(InFilterClass), 'priorityIn', 'alertTypeIn', 'statusIn', 'alertCategoryIn', 'memberIdIn', 'measureIdIn'),
  closeAtRange: one(DateRangeFilterClass),
}) {}

export class LimitedProviderNoteClass extends record({ id: value, content: text, createdAt: date, createdBy: value }) {}

/**
 * closedBy is the user record here and closeBy the bare value, whereas in the other two alert
 * classes closedBy is the bare value and closedByUser the record. Level and type are also held
 * twice, as in the number alertLevel and the code alertLevelEnum, with nothing here keeping each
 * pair in step.
 */
export class SmartAlertTaskClass extends record(BaseModelClass, {
  organizationId: value,
  teamId: value,
  memberId: value,
  firstName: text,
  lastName: text,
  category: text,
  alertLevel: number,
  alertLevelEnum: anyCode,
  replyTime: number,
  alertLog: text,
  visitWindow: text,
  measureId: value,
  taskType: text,
  taskTypeEnum: anyCode,
  status: anyCode,
  closeAt: date,
  closeBy: value,
  closedBy: one(LimitedUserClass),
  alertDisplay: text,
  alertRecord: text,
  reason: list,
  providerNotes: many(LimitedProviderNoteClass),
  ...all(one(InFilterClass), 'alertLevelEnumIn', 'taskTypeIn', 'statusIn', 'memberIdIn'),
}) {}

/**
 * In date: date the left side is only a key and the right side is the imported reader.
 */
export class CareNoteHistoryClass extends record({ content: text, date: date }) {}

/**
 * The dollar sign is an ordinary identifier character, so this is a top-level class and not a
 * member of PatientAlertRecordClass. The Ts fields are plain numbers, so they need converting
 * before being compared with date fields.
 */
export class PatientAlertRecord$MedicalAlertItemClass extends record({
  alertName: text,
  triggeredOnTs: number,
  resolvedOnTs: number,
  resolvedNote: text,
  reason: text,
  priority: anyCode,
  status: anyCode,
}) {}

export class PatientAlertRecordClass extends record({
  memberId: text,
  memberName: text,
  alertItemList: many(PatientAlertRecord$MedicalAlertItemClass),
  providerName: text,
  assignedTo: text,
}) {}

/**
 * Groups alerts under one display name; priority and dueDate are fields of the group and are not
 * computed from the alerts list here.
 */
export class MedicalAlertResultClass extends record({
  displayName: text,
  alerts: many(MedicalAlertClass),
  priority: anyCode,
  alertCategory: anyCode,
  dueDate: date,
}) {}

/**
 * alertCategory follows AlertCategoryEnum, while MedicalAlertClass uses MedicalAlertCategoryEnum,
 * so values should not be passed between them unchecked. openedCount and totalCount are
 * independent numbers: 3 opened of 5 in total arrives as two fields, not as a derived share.
 */
export class MedicalAlertSummaryClass extends record({
  alertDisplayName: text,
  lastTriggeredOnTs: number,
  priority: text,
  eventType: anyCode,
  alertCategory: code(AlertCategoryEnum),
  openedCount: number,
  totalCount: number,
}) {}
