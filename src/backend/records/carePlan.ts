/*
 * Describes a patient's care plan and the sections it is assembled from, as typed records over raw
 * data. Small item classes come first, section classes wrap them in lists with a visitId, and
 * CarePlanClass joins the sections with profile, program, assignees and visit. Some sections are
 * linked directly, others through PatientDataHistoryClass, a versioned wrapper whose content gets
 * its type from a converter supplied by the caller. Because each map is evaluated at module load,
 * items must stay above the sections and sections above the plan. Classification, alert settings
 * and ICD lookups are separate records.
 */
import {
  all,
  anyCode,
  type Converter,
  code,
  codeList,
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
import { AlertLevelEnum, TaskTypeEnum } from '../enumerations/alert';
import {
  ActivityLevelEnum,
  BehaviorGoalCategoryEnum,
  ChronicDiseaseEnum,
  ClinicGoalEnum,
  ConditionEnum,
  DietEnum,
  EatingRoutineEnum,
  FoodAccessEnum,
  MedicationComplianceEnum,
  MedicationReminderEnum,
  SleepingRoutineEnum,
} from '../enumerations/app';
import {
  BehaviorGoalTypeEnum,
  CarePlanUpdateFromEnum,
  GoalStatusEnum,
  IcdCodeMatchTypeEnum,
  PatientClassificationBasisEnum,
  TreatmentTypeEnum,
} from '../enumerations/carePlan';
import { MedicationReminderDeclineReasonEnum } from '../enumerations/medication';
import { PatientAssigneesClass } from './account';
import { BaseModelClass, InFilterClass, LimitedUserClass, PatientBaseClass } from './core';
import { MedicationClass } from './medication';
import { PatientEnrolledProgramClass } from './participation';
import { HealthConditionItemClass, PatientProfileClass } from './patient';
import { LimitedPatientClass } from './shared';
import { ClinicEventClass } from './visit';

/**
 * times only has meaning together with frequency: 2 with a daily code and 2 with a weekly code are
 * different rates, so compare both fields.
 */
export class MeasureFrequencyClass extends record({ times: number, frequency: anyCode }) {}

export class PhysicalActivityClass extends record({
  activityLevel: code(ActivityLevelEnum),
  activityValue: text,
  activityFreq: anyCode,
  activityDuration: text,
}) {}

/**
 * Serves both smokingHistory and drinkingHistory in LifestyleClass. smokingOrDrinking therefore
 * takes its meaning from the field that holds the record, and an instance on its own doesn't say
 * which habit it describes.
 */
export class SmokeDrinkHistoryClass extends record({
  smokingOrDrinking: flag,
  quitYear: text,
  activityValue: text,
  activityFreq: anyCode,
  drinkQuantity: text,
  drinkChoice: text,
}) {}

export class LifestyleClass extends record(PatientBaseClass, {
  physicalActivity: one(PhysicalActivityClass),
  sleepingRoutine: code(SleepingRoutineEnum),
  eatingRoutine: code(EatingRoutineEnum),
  foodAccessibility: code(FoodAccessEnum),
  smokingHistory: one(SmokeDrinkHistoryClass),
  drinkingHistory: one(SmokeDrinkHistoryClass),
  lifestylePattern: text,
  visitId: value,
}) {}

/**
 * mealFreq and skipFreq are free text, unlike JunkFoodFreqClass, which splits a frequency into a
 * number and a unit, so they can't be summed or compared as numbers.
 */
export class MealIntakeClass extends record({
  meal: anyCode,
  ...all(text, 'timeRange', 'foodTypeAmount', 'mealFreq', 'skipFreq'),
}) {}

export class JunkFoodFreqClass extends record({ value: number, unit: anyCode }) {}

export class NutritionClass extends record(PatientBaseClass, {
  previousDiets: codeList(DietEnum),
  intake: many(MealIntakeClass),
  fastFoodFreq: one(JunkFoodFreqClass),
  sweetBeverageFreq: one(JunkFoodFreqClass),
  nutritionUnderstanding: text,
  additionalComments: text,
  visitId: value,
}) {}

/**
 * Eleven independent flags that CarePlanClass holds as updatedContent, beside the section records
 * themselves. Nothing here sets a flag when a section is present, so the two must be kept in
 * agreement by whoever fills them.
 */
export class CarePlanContentClass extends record({
  ...all(
    flag,
    'hasHealthCondition',
    'hasSocialSupport',
    'hasDiseaseHistory',
    'hasMedication',
    'hasClinicGoal',
    'hasBehaviorGoal',
    'hasVitalMonitoring',
    'hasNutrition',
    'hasLifestyle',
    'hasDiagnosis',
    'hasMedicationList',
  ),
}) {}

/**
 * disease is a code from ChronicDiseaseEnum and customDisease is text, so a reader has to consider
 * both to name the condition. yearsWithCondition and diagnosedYear are stored separately: 5 years
 * noted for a 2015 diagnosis is right in 2020 but not in 2022, while the year stays valid.
 */
export class DiseaseHistoryItemClass extends record({
  disease: code(ChronicDiseaseEnum),
  customDisease: text,
  yearsWithCondition: number,
  diagnosedYear: number,
  measureFrequency: one(MeasureFrequencyClass),
  hasSeenDoctor: flag,
  hasSeenSpecialist: flag,
  nameAndContact: text,
  hasTestedBefore: flag,
  isTakingMedication: flag,
  otherTreatmentAndNotes: text,
  treatmentTypes: codeList(TreatmentTypeEnum),
  isManualInput: flag,
}) {}

export class DiseaseHistoryClass extends record(PatientBaseClass, {
  diseaseHistory: many(DiseaseHistoryItemClass),
  visitId: value,
}) {}

/**
 * One wrapper for documents of different kinds: className is text that can name the kind, and doc
 * holds the content. Doc can't appear in the extends clause, as with LoginResponseClass, so the
 * map reads doc as typed and the getter refines it.
 */
export class PatientDataHistoryClass<Doc = unknown> extends record(BaseModelClass, {
  memberId: value,
  version: text,
  doc: typed,
  className: text,
  classNameIn: one(InFilterClass),
}) {
  constructor(
    rawValue: unknown,
    private readonly toDoc?: Converter<Doc>,
  ) {
    super(rawValue);
  }

  override get doc() {
    return convert(super.doc, this.toDoc);
  }
}

/**
 * category is tied to an enumeration and customCategory is free text, so a goal outside the list
 * can still be named. Grouping by category alone would put such goals together.
 */
export class BehaviorGoalItemClass extends record({
  behaviorGoalType: code(BehaviorGoalTypeEnum),
  goalStatus: code(GoalStatusEnum),
  behaviorGoalValue: text,
  customCategory: text,
  category: code(BehaviorGoalCategoryEnum),
  updatedDate: date,
}) {}

export class RecommendVitalAndProgramClass extends record({
  ...all(flag, 'bloodGlucose', 'bloodPressure', 'weight', 'bloodOxygen', 'isCCM', 'isRPM', 'isVBC', 'isSaasModel'),
}) {}

export class PatientComplexityClass extends record(PatientBaseClass, {
  memberId: value,
  level: anyCode,
  manualInput: flag,
  patientInfo: one(LimitedPatientClass),
  memberIdIn: one(InFilterClass),
}) {}

/**
 * version is a number here but text in CarePlanClass and PatientDataHistoryClass, so a strict
 * comparison across them fails even for 3 and '3'.
 */
export class PatientClassificationClass extends record(BaseModelClass, {
  icdCodes: list,
  healthConditions: many(HealthConditionItemClass),
  diagnoses: list,
  patientCategories: list,
  protocol: anyCode,
  basis: code(PatientClassificationBasisEnum),
  version: number,
}) {}

export class VersionListItemClass extends record({
  version: text,
  updatedBy: value,
  updatedByUser: one(LimitedUserClass),
  isLatest: flag,
  entities: list,
}) {}

/**
 * alertLevel is a code here and a number in SmartAlertTaskClass, and snoozeInterval is text where
 * ComplianceAlertClass uses a code. isValid is read as given and is not derived from startDate and
 * endDate.
 */
export class SmartAlertConfigClass extends record({
  alertLevel: code(AlertLevelEnum),
  taskType: code(TaskTypeEnum),
  smartAlertType: anyCode,
  priorityLevel: anyCode,
  snoozeInterval: text,
  startDate: date,
  endDate: date,
  alertDisplay: text,
  isValid: flag,
}) {}

/**
 * Compliance and reminder are tracked separately, each with its own modification date, updating
 * user and edit flag. A change to one should touch only its own set, or the other would appear to
 * have been edited as well. The ByUser fields hold the user records for the bare values of the
 * same name.
 */
export class HvMedicationManagementClass extends record(PatientBaseClass, {
  ...all(text, 'reconciliationCompliance', 'reconciliationComplianceOther', 'otherInfo', 'extraNote'),
  visitId: value,
  medicationCompliance: code(MedicationComplianceEnum),
  medicationReminder: code(MedicationReminderEnum),
  medicationReminderDeclineReason: code(MedicationReminderDeclineReasonEnum),
  note: text,
  medicationComplianceLastModifiedAt: date,
  medicationReminderLastModifiedAt: date,
  updatedMedicationComplianceBy: value,
  updatedMedicationReminderBy: value,
  isEditMedicationCompliance: flag,
  isEditMedicationReminder: flag,
  updatedMedicationComplianceByUser: one(LimitedUserClass),
  updatedMedicationReminderByUser: one(LimitedUserClass),
}) {}

/**
 * Prescribed and discontinued medications are two lists of the same class, so the status of an
 * item is known from the list it came from; merging them loses that distinction unless it is kept
 * elsewhere.
 */
export class MedicationListSearchResponseClass extends record({
  medicationManagement: one(HvMedicationManagementClass),
  prescribedMedications: many(MedicationClass),
  discontinuedMedications: many(MedicationClass),
  updatedBy: value,
  lastUpdatedAt: date,
  updatedByUser: one(LimitedUserClass),
}) {}

export class ClinicalGoalItemClass extends record({
  condition: code(ConditionEnum),
  clinicalGoalName: code(ClinicGoalEnum),
  customCategory: text,
  customContent: text,
  updatedDate: date,
  isManualInput: flag,
  goalStatus: code(GoalStatusEnum),
}) {}

export class ClinicalGoalClass extends record(PatientBaseClass, {
  clinicalGoals: many(ClinicalGoalItemClass),
  visitId: value,
}) {}

export class BehaviorGoalClass extends record(PatientBaseClass, {
  behaviorGoals: many(BehaviorGoalItemClass),
  visitId: value,
}) {}

/**
 * updateIcdCodes and updateDiagnoses are flags next to the data, not the data itself: the
 * conditions are in healthConditions and the diagnoses in diagnoses.
 */
export class HealthConditionClass extends record(PatientBaseClass, {
  healthConditions: many(HealthConditionItemClass),
  diagnoses: list,
  visitId: value,
  updateIcdCodes: flag,
  updateDiagnoses: flag,
}) {}

/**
 * The lifestyle, nutrition, clinic goal and behavior goal sections are PatientDataHistoryClass
 * records, so their content is one level down in doc. one() receives just the class, with no
 * converter, so doc is typed unknown and must be narrowed before use. Health condition, disease
 * history and medication are typed section classes that can be read directly.
 */
export class CarePlanClass extends record(PatientBaseClass, {
  memberId: value,
  version: text,
  updateFrom: code(CarePlanUpdateFromEnum),
  isFullVersion: flag,
  isLatest: flag,
  visitId: value,
  visit: one(ClinicEventClass),
  updatedContent: one(CarePlanContentClass),
  profile: one(PatientProfileClass),
  medicalRecordId: text,
  enrolledProgram: one(PatientEnrolledProgramClass),
  assignees: one(PatientAssigneesClass),
  careTeamMembers: list,
  healthCondition: one(HealthConditionClass),
  diseaseHistory: one(DiseaseHistoryClass),
  medication: one(HvMedicationManagementClass),
  medicationList: many(MedicationClass),
  lifeStyleId: text,
  lifeStyle: one(PatientDataHistoryClass),
  nutritionId: text,
  nutrition: one(PatientDataHistoryClass),
  clinicGoalId: text,
  clinicGoal: one(PatientDataHistoryClass),
  behaviorGoalId: text,
  behaviorGoal: one(PatientDataHistoryClass),
}) {}

export class SmartAlertTasksConfigClass extends record(BaseModelClass, {
  memberId: value,
  configs: many(SmartAlertConfigClass),
}) {}

export class PatientBaselineClass extends record(PatientBaseClass, { bloodOxygen: number }) {}

/**
 * Returns the same item classes that DiseaseHistoryClass and ClinicalGoalClass store, so a
 * recommended entry has the fields of a saved one but lacks the patient and visit around it.
 */
export class HealthConditionRecommendResponseClass extends record({
  diseaseList: many(DiseaseHistoryItemClass),
  clinicalGoalList: many(ClinicalGoalItemClass),
}) {}

/**
 * nameNear, codeNear and titleNear are further text fields beside code and title, so a search term
 * placed in one does not overwrite the stored value.
 */
export class Icd10BillableClass extends record(BaseModelClass, {
  code: text,
  title: text,
  diagnosis: anyCode,
  nameNear: text,
  codeNear: text,
  titleNear: text,
}) {}

/**
 * Has room for a single icdCode and for a range with start and end, with matchType as the code for
 * how to match. The record does not enforce which fields are filled, so a matcher must handle an
 * empty range or an empty code. It also doesn't say whether a larger priority wins.
 */
export class IcdCodeConfigClass extends record(BaseModelClass, {
  icdCode: text,
  icdCodeRangeStart: text,
  icdCodeRangeEnd: text,
  matchType: code(IcdCodeMatchTypeEnum),
  patientCategory: anyCode,
  patientDiagnosesEnum: anyCode,
  priority: number,
  description: text,
}) {}

/**
 * The categories are named categories here but patientCategories in PatientClassificationClass, so
 * copying a result into that record needs a rename.
 */
export class PatientClassificationResultClass extends record({ diagnoses: list, categories: list }) {}
