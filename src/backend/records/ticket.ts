/*
 * Models support tickets, their change history and their comments. A ticket nests its histories,
 * while a comment stands alone and points back through ticketId, so loading a ticket does not
 * bring its comments along. Ids of people are kept beside optional-looking user records that are
 * supplied separately.
 */
import { all, code, date, flag, many, number, one, record, text, value } from '../core/record';
import { PriorityLevelEnum } from '../enumerations/alert';
import { TicketHistoryEnum, TicketStatusEnum } from '../enumerations/ticket';
import { BaseModelClass, InFilterClass, LimitedUserClass } from './core';
import { LimitedClinicClass, LimitedPatientClass } from './shared';

/**
 * One shape serves different kinds of entry, told apart by type. Changes are stored as pairs: a
 * due date moved from the 3rd to the 5th has the 3rd in oldDueDate and the 5th in updatedDueDate.
 * Description, priority level and patient name follow the same pattern, so a new tracked field
 * needs both halves.
 */
export class TicketHistoryClass extends record({
  type: code(TicketHistoryEnum),
  assignedBy: value,
  assignedTo: value,
  editBy: value,
  ...all(
    text,
    'assignedByFullNameTitle',
    'assignedToFullNameTitle',
    'editByFullNameTitle',
    'updatedDescription',
    'oldDescription',
  ),
  updatedDueDate: date,
  oldDueDate: date,
  updatedPriorityLevel: code(PriorityLevelEnum),
  oldPriorityLevel: code(PriorityLevelEnum),
  updatedPatientFullName: text,
  oldPatientFullName: text,
  comment: text,
  assignedAt: date,
  createdAt: date,
  assignedToUser: one(LimitedUserClass),
  assignedByUser: one(LimitedUserClass),
  editByUser: one(LimitedUserClass),
}) {}

/**
 * ticketNumber is a number and is filtered through ticketNumberIn, while ticketNumberDisplay is
 * text with ticketNumberDisplayNear. resolvedBy is matched by resolvedByDoctorUser, but closedBy
 * has no nested user record.
 */
export class TicketClass extends record(BaseModelClass, {
  ticketNumber: number,
  ticketNumberDisplay: text,
  memberId: value,
  firstName: text,
  lastName: text,
  patientUser: one(LimitedPatientClass),
  organizationId: value,
  description: text,
  assignedTo: value,
  createdBy: value,
  priorityLevel: code(PriorityLevelEnum),
  priority: number,
  status: code(TicketStatusEnum),
  histories: many(TicketHistoryClass),
  assignedToDate: date,
  dueDate: date,
  resolvedAt: date,
  resolvedBy: value,
  closedAt: date,
  closedBy: value,
  ...all(text, 'ticketNumberDisplayNear', 'firstNameNear', 'lastNameNear', 'nameNear'),
  ...all(
    one(InFilterClass),
    'ticketNumberIn',
    'memberIdIn',
    'createdByIn',
    'assignedToIn',
    'statusIn',
    'priorityLevelIn',
  ),
  ...all(one(LimitedUserClass), 'createdByUser', 'assignedToUser', 'doctorUser', 'resolvedByDoctorUser'),
  clinic: one(LimitedClinicClass),
}) {}

export class TicketCommentClass extends record(BaseModelClass, {
  comment: text,
  ticketId: value,
  employeeId: value,
  generateCareNote: flag,
  employeeUser: one(LimitedUserClass),
}) {}
