/*
 * Shapes analytics results into typed records: vital goals, billable time, enrolment goals, clinic
 * trees and performance figures. Most classes are flat maps of readers, and many() links a parent
 * to its rows. The clinic tree is the exception, because a clinic contains clinics, and it is
 * resolved in a getter. Totals and percentages are read as given, not calculated.
 */
import { all, code, date, many, number, record, text, toRecords, typedList, value } from '../core/record';
import { VitalInsightEnum, VitalResolveEnum } from '../enumerations/analytics';
import { OrganizationTypeEnum } from '../enumerations/organization';

/**
 * date is text here, a number in BillableTimeItemClass and a date in DailyPatientNumClass, so rows
 * from these classes can't be joined on it without conversion.
 */
export class VitalGoalResultClass extends record({
  vitalResolveEnum: code(VitalResolveEnum),
  date: text,
  value: number,
}) {}

export class PatientVitalClass extends record({
  id: text,
  vitalInsightEnum: code(VitalInsightEnum),
  totalPatients: number,
  curDateTime: date,
  vitalGoalResults: many(VitalGoalResultClass),
}) {}

export class BillableTimeItemClass extends record({
  ...all(number, 'date', 'totalTimeByViewer', 'totalTimeByCovered', 'billableRate', 'dailyAverage'),
}) {}

export class MonthlyEnrollGoalItemClass extends record({ date: date, goal: number }) {}

export class DailyPatientNumClass extends record({ date: date, patientNum: number }) {}

export class GoalItemClass extends record({ weekOfYear: text, goal: number, actual: number, updatedAt: date }) {}

export class TeamGoalClass extends record({ clinicId: text, goals: many(GoalItemClass) }) {}

/**
 * Using many(ClinicItemClass) in this map would read the class before it is initialised and throw
 * a ReferenceError, as the extends clause runs first. typedList holds the place until the getter
 * can name the class.
 */
export class ClinicItemClass extends record({ id: text, name: text, childClinics: typedList }) {
  /**
   * Turns the raw children into ClinicItemClass records on each read, and a child's own children
   * pass through the same getter one level down. The result can be null or undefined, so a
   * recursive walk must check before looping.
   */
  override get childClinics(): ClinicItemClass[] | null | undefined {
    return toRecords(super.childClinics, ClinicItemClass);
  }
}

export class HierarchyClinicsClass extends record({ teams: many(ClinicItemClass) }) {}

/**
 * enrolledPct arrives beside the counts and is not worked out from them here, so changing a count
 * would not update it.
 */
export class PerformanceClass extends record({
  organizationId: value,
  organizationType: code(OrganizationTypeEnum),
  ...all(
    number,
    'newPatientNum',
    'clinicNum',
    'enrolledPatientNum',
    'potentialPatientNum',
    'enrolledPct',
    'providerNum',
  ),
}) {}
