/*
 * Groups work items for staff and patients with the counters that sum them up for display.
 * TaskAssignmentClass is the richest, nesting its assignment history, resolution note and read
 * mark, and can be gathered by patient in TaskAssignmentPatientGroupClass. TaskClass and
 * PatientTaskClass are separate shapes that share only the base model. The weekly schedule records
 * at the end are nested by the templates in template.ts.
 */
import { all, anyCode, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import {
  PatientTaskNameEnum,
  PatientTaskStatus,
  PatientTaskTypeEnum,
  TaskAssignmentStatusEnum,
  TaskPriorityLevelEnum,
} from '../enumerations/task';
import { BaseModelClass, DateRangeFilterClass, InFilterClass, LimitedUserClass } from './core';
import { LimitedPatientClass } from './shared';

/**
 * One hand-over of a task. assignedTo and assignedBy each have a nested user record next to them,
 * supplied separately, so the user can be absent while the id is present.
 */
export class TaskAssignmentHistoryTypeClass extends record({
  note: text,
  assignedTo: value,
  assignedBy: value,
  assignedAt: date,
  assignedToUser: one(LimitedUserClass),
  assignedByUser: one(LimitedUserClass),
}) {}

export class ResolvedNoteClass extends record({
  note: text,
  resolvedAt: date,
  resolvedBy: value,
  resolvedByUser: one(LimitedUserClass),
}) {}

/**
 * Here value is a flag, so read state is isRead.value on the assignment. Testing isRead itself
 * would be true for a record whose value is false, because any object is truthy in JavaScript.
 */
export class IsReadTypeClass extends record({ value: flag, readAt: date, readBy: value }) {}

/**
 * priorityLevel is a code from TaskPriorityLevelEnum and priorityScore a number; PatientTaskClass
 * uses the name priorityLevel for a number, so sorting code cannot be shared between them
 * unchanged. The five names ending in In hold filters, not task data.
 */
export class TaskAssignmentClass extends record(BaseModelClass, {
  memberId: value,
  organizationId: value,
  teamId: value,
  dueDate: date,
  assignedTo: value,
  createdBy: value,
  priorityLevel: code(TaskPriorityLevelEnum),
  reason: text,
  status: code(TaskAssignmentStatusEnum),
  history: many(TaskAssignmentHistoryTypeClass),
  priorityScore: number,
  doctorId: value,
  resolvedNote: one(ResolvedNoteClass),
  assignedToDate: date,
  isAddToProviderNote: flag,
  isRead: one(IsReadTypeClass),
  ...all(one(InFilterClass), 'createdByIn', 'assignedToIn', 'statusIn', 'priorityLevelIn', 'doctorIdIn'),
  createdByUser: one(LimitedUserClass),
  assignedToUser: one(LimitedUserClass),
  doctorUser: one(LimitedUserClass),
}) {}

/**
 * Does not extend the base model, so it declares its own _id; the tasks inside are full
 * assignments.
 */
export class TaskAssignmentPatientGroupClass extends record({
  _id: value,
  patientUser: one(LimitedPatientClass),
  tasks: many(TaskAssignmentClass),
}) {}

export class TaskPayloadClass extends record({ alertId: text, category: text }) {}

export class TaskClass extends record(BaseModelClass, {
  identifier: text,
  organizationId: value,
  patientId: value,
  teamId: value,
  eventType: text,
  taskCategory: text,
  taskType: text,
  payload: one(TaskPayloadClass),
  assignedToRD: text,
  assignedToCA: text,
}) {}

/**
 * assigneeType is a list although its name is singular, and priority is a code while priorityLevel
 * is a number.
 */
export class PatientTaskClass extends record(BaseModelClass, {
  patientId: value,
  assigneeType: list,
  type: code(PatientTaskTypeEnum),
  name: code(PatientTaskNameEnum),
  status: code(PatientTaskStatus),
  dueDate: date,
  priority: anyCode,
  priorityLevel: number,
  referenceId: text,
  finishedTime: date,
  patientIdIn: one(InFilterClass),
  nameIn: one(InFilterClass),
  typeIn: one(InFilterClass),
  dueDateRange: one(DateRangeFilterClass),
  referenceIdIn: one(InFilterClass),
}) {}

/**
 * Nine numbers, total among them. total is read like the rest and not added up from the other
 * fields.
 */
export class CareDetailClass extends record({
  ...all(
    number,
    'total',
    'dueToday',
    'medicalAlerts',
    'messages',
    'foodDiaries',
    'visitIncomplete',
    'monthlyReview',
    'complianceAlerts',
    'onboardingToDos',
  ),
}) {}

export class StatusDetailClass extends record({ total: number, dueToday: number }) {}

/**
 * Three of the four nested details share StatusDetailClass, so a field added there shows up for
 * enrollment, tickets and transcription at once, but not for careDetail.
 */
export class ToDoClass extends record(BaseModelClass, {
  careDetail: one(CareDetailClass),
  enrollmentDetail: one(StatusDetailClass),
  ticketDetail: one(StatusDetailClass),
  transcribeDetail: one(StatusDetailClass),
  hasScreening: flag,
}) {}

export class WeeklyBGScheduleTemplatesScheduleDetailsClass extends record({
  ...all(
    flag,
    'beforeBreakfast',
    'afterBreakfast',
    'beforeLunch',
    'afterLunch',
    'beforeDinner',
    'afterDinner',
    'bedtime',
    'overnight',
  ),
}) {}

export class MedicationDictionaryItemClass extends record({
  id: text,
  ingredient: text,
  brandName: text,
  type: list,
  displayName: text,
}) {}

/**
 * Has the same seven day keys as WeeklyMealScheduleClass but no _id, and its days use the details
 * class from this module, which therefore has to stay above it.
 */
export class WeeklyBGScheduleTemplatesScheduleClass extends record({
  ...all(one(WeeklyBGScheduleTemplatesScheduleDetailsClass), 'mon', 'tues', 'wed', 'thurs', 'fri', 'sat', 'sun'),
}) {}
