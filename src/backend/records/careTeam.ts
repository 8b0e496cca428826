/*
 * Shapes raw care-team data into typed records: on-call cover, task counts, a patient's care
 * priorities and due dates, and reviews by month. Small records become fields of larger ones
 * through one and many. PatientCareDetailClass and MonthlyReviewClass mix the data of a document
 * with search conditions on it, so the same type can describe a row or a query on rows.
 */
import { all, anyCode, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { MonthlyReviewStatusEnum, PriorityCoverEnum } from '../enumerations/careTeam';
import { PatientTypeEnum } from '../enumerations/patient';
import { ClinicalGoalItemClass } from './carePlan';
import {
  BaseModelClass,
  ContainAllFilterClass,
  DateRangeFilterClass,
  InFilterClass,
  LimitedUserClass,
  NeFilterClass,
  PatientBaseClass,
  RangeFilterClass,
} from './core';
import { PatientControlLevelClass } from './measurement';
import { LimitedClinicClass } from './shared';
import { ClinicEventClass } from './visit';

export class OnCallForClass extends record({
  employeeIds: list,
  employees: many(LimitedUserClass),
  role: anyCode,
  priority: code(PriorityCoverEnum),
  allSelected: flag,
}) {}

export class CountTaskClass extends record({ totalTask: number, completedTask: number }) {}

export class PatientCarePriorityClass extends record({
  priority: anyCode,
  priorityLevel: number,
  priorityItem: text,
}) {}

export class PatientCareDueDateClass extends record({ dueDateItem: text, dueDate: date }) {}

/**
 * The four priorities and the four level numbers are separate raw fields under matching prefixes;
 * no level is worked out from its priority here. itemSize likewise stands beside items, so whoever
 * builds a raw value has to set both. Programs have three conditions: programsIn and
 * programsFilterIn take in and nin lists, while programsContain takes containsAll.
 */
export class PatientCareDetailClass extends record(PatientBaseClass, {
  firstName: text,
  lastName: text,
  ...all(anyCode, 'priority', 'caPriority', 'rdPriority', 'caRdPriority'),
  ...all(number, 'priorityLevel', 'caPriorityLevel', 'rdPriorityLevel', 'caRdPriorityLevel'),
  priorityList: many(PatientCarePriorityClass),
  dueDate: date,
  overDue: flag,
  dueDateList: many(PatientCareDueDateClass),
  items: list,
  itemSize: number,
  vitals: list,
  programs: list,
  programsIn: one(InFilterClass),
  enrolledOn: date,
  upcomingVisit: date,
  patientType: code(PatientTypeEnum),
  doctorId: value,
  clinicId: value,
  isCompleted: flag,
  isTestPatient: flag,
  controlLevel: one(PatientControlLevelClass),
  workTypes: list,
  memberIdIn: one(InFilterClass),
  itemSizeNe: one(NeFilterClass),
  itemSizeRange: one(RangeFilterClass),
  ...all(one(InFilterClass), 'priorityIn', 'caPriorityIn', 'rdPriorityIn', 'caRdPriorityIn'),
  dueDateRange: one(DateRangeFilterClass),
  ...all(one(InFilterClass), 'itemsIn', 'workTypesIn', 'vitalsIn', 'programsFilterIn', 'controlLevelIn'),
  programsContain: one(ContainAllFilterClass),
  enrolledOnRange: one(DateRangeFilterClass),
  upcomingVisitRange: one(DateRangeFilterClass),
  patientTypeIn: one(InFilterClass),
  doctorIdIn: one(InFilterClass),
  clinicIdIn: one(InFilterClass),
  clinicInfo: one(LimitedClinicClass),
  doctorInfo: one(LimitedUserClass),
  updatedAtRange: one(DateRangeFilterClass),
  filterWatchedPatient: flag,
}) {}

export class MonthlyReviewClass extends record(PatientBaseClass, {
  memberId: value,
  organizationId: value,
  teamId: value,
  status: code(MonthlyReviewStatusEnum),
  type: anyCode,
  monthOfYear: number,
  dueDate: date,
  note: text,
  reviewedBy: value,
  createdBy: value,
  signedOffBy: value,
  signedOffAt: date,
  goals: many(ClinicalGoalItemClass),
  previousGoals: many(ClinicalGoalItemClass),
  ...all(one(InFilterClass), 'memberIdIn', 'statusIn', 'monthOfYearIn', 'typeIn'),
  monthOfYearRange: one(RangeFilterClass),
}) {}

/**
 * Has to stay below MonthlyReviewClass: many(MonthlyReviewClass) runs while this class is being
 * defined, and reading a class before its declaration throws a ReferenceError.
 */
export class MtprEligibilityClass extends record({
  followUpVisits: many(ClinicEventClass),
  completedMtprs: many(MonthlyReviewClass),
}) {}

/**
 * Extends BaseModelClass rather than PatientBaseClass, so it has an id and timestamps but no
 * notes, source or updatedBy.
 */
export class RPMPatientReviewClass extends record(BaseModelClass, {
  memberId: value,
  monthOfYear: number,
  reviewedBy: value,
  comment: text,
}) {}
