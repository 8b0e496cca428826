import {
  all,
  anyCode,
  code,
  codeList,
  date,
  flag,
  list,
  many,
  number,
  one,
  record,
  text,
  toRecords,
  typedList,
  value,
} from '../core/record';
import {
  AlertSeverityEnum,
  BgBaselineSource,
  BgSeverityEnum,
  BpBaselineSource,
  BpSeverityEnum,
  BpSymptomEnum,
  BpTriageLevelEnum,
  CareStatusEnum,
  LabResultSourceEnum,
  MeasurementDeletionReasonEnum,
  PoSeverityEnum,
  SymptomTypeEnum,
  TimeOfTheDayEnum,
} from '../enumerations/measurement';
import {
  BaseModelClass,
  DateRangeFilterClass,
  InFilterClass,
  LimitedUserClass,
  NeFilterClass,
  PageResponseClass,
  PatientBaseClass,
} from './core';
import { BloodGlucoseClass, WeightClass } from './shared';

export class BloodPressureClass extends record({ value: number, unit: text }) {}

export class HeartRateClass extends record({ value: number, unit: text }) {}

export class BloodOxygenClass extends record({ value: number, unit: text }) {}

export class PerfusionIndexClass extends record({ value: number, unit: text }) {}

export class BodyTemperatureClass extends record({ value: number, unit: text }) {}

export class SymptomClass extends record({
  symptomType: code(SymptomTypeEnum),
  bpSymptomList: codeList(BpSymptomEnum),
}) {}

export class StepClass extends record({ value: number, unit: text }) {}

export class MeasurementResultDetailClass extends record({
  blood_oxygen: one(BloodOxygenClass),
  heart_rate: one(HeartRateClass),
  perfusion_index: one(PerfusionIndexClass),
  date: date,
  startTime: date,
  endTime: date,
  steps: one(StepClass),
}) {}

export class MeasurementClass extends record(BaseModelClass, {
  memberId: value,
  measureBy: value,
  measureHash: text,
  date: date,
  day: text,
  timeOfTheDay: code(TimeOfTheDayEnum),
  timezone: text,
  type: anyCode,
  deviceAddress: text,
  deviceModel: text,
  manualInput: flag,
  delayedUpload: flag,
  ...all(text, 'user_notes', 'imageUrl', 'dataId', 'msg'),
  hadMedicine: flag,
  hadActivity: flag,
  hadInsulin: flag,
  moodTags: list,
  measureIndex: number,
  triageLevel: code(BpTriageLevelEnum),
  symptom: one(SymptomClass),
  softDeleted: flag,
  deleteReason: code(MeasurementDeletionReasonEnum),
  deletedBy: value,
  deletedByUser: one(LimitedUserClass),
  softDeletedNe: one(NeFilterClass),
  triageInfo: text,
  refMeasurementId: value,
  systolic_blood_pressure: one(BloodPressureClass),
  diastolic_blood_pressure: one(BloodPressureClass),
  heart_rate: one(HeartRateClass),
  body_posture: text,
  arrhythmia: flag,
  wavelet: list,
  bpSeverity: code(BpSeverityEnum),
  blood_glucose: one(BloodGlucoseClass),
  beforeMeal: flag,
  mealTimePassed: number,
  mealType: anyCode,
  bgSeverity: code(BgSeverityEnum),
  body_weight: one(WeightClass),
  body_weight_change: one(WeightClass),
  blood_oxygen: one(BloodOxygenClass),
  perfusion_index: one(PerfusionIndexClass),
  poSeverity: code(PoSeverityEnum),
  isCopd: flag,
  body_temperature: one(BodyTemperatureClass),
  steps: one(BloodOxygenClass),
  details: many(MeasurementResultDetailClass),
  severity: code(AlertSeverityEnum),
  careStatus: code(CareStatusEnum),
  shouldAlert: flag,
  dateRange: one(DateRangeFilterClass),
  ...all(one(InFilterClass), 'typeIn', 'severityIn', 'careStatusIn', 'memberIdIn'),
  resultSource: anyCode,
  isBaseline: flag,
  source: text,
  resultId: value,
  weightFixTag: text,
  tag: text,
  resultSourceIn: one(InFilterClass),
}) {}

export class ControlLevelItemClass extends record({
  serialVersionUID: number,
  controlLevel: anyCode,
  updatedAt: date,
}) {}

export class BpBaselineClass extends record({
  serialVersionUID: number,
  sbp: number,
  dbp: number,
  source: code(BpBaselineSource),
  refIds: list,
  refStart: date,
  refEnd: date,
  updatedAt: date,
}) {}

export class BgBaselineClass extends record({
  serialVersionUID: number,
  a1c: number,
  a1cDate: date,
  updatedAt: date,
  source: code(BgBaselineSource),
}) {}

export class BpStatDataClass extends record({
  ...all(number, 'serialVersionUID', 'sbp', 'dbp', 'count'),
  periodStart: date,
  periodEnd: date,
  startDay: number,
  endDay: number,
  updatedAt: date,
}) {}

export class BgStatDataClass extends record({
  serialVersionUID: number,
  latestA1c: number,
  a1cDate: date,
  updatedAt: date,
}) {}

export class BpGoalClass extends record({
  serialVersionUID: number,
  sbp: number,
  dbp: number,
  updatedBy: value,
  note: text,
  updatedAt: date,
}) {}

export class BgGoalClass extends record({
  serialVersionUID: number,
  a1c: number,
  note: text,
  updatedBy: value,
  updatedAt: date,
}) {}

export class PatientControlLevelClass extends record(BaseModelClass, {
  enrollmentDate: date,
  firstEnrollmentDate: date,
  ...all(flag, 'hasBpCategory', 'hasBpVital', 'hasBp', 'hasBgCategory', 'hasBgVital', 'hasBg'),
  protocol: anyCode,
  patientCategories: list,
  controlLevel: one(ControlLevelItemClass),
  bpControlLevel: one(ControlLevelItemClass),
  bgControlLevel: one(ControlLevelItemClass),
  bpBaseline: one(BpBaselineClass),
  bgBaseline: one(BgBaselineClass),
  hsBaseline: one(WeightClass),
  firstBpMeasurementDate: date,
  bpStatData: one(BpStatDataClass),
  bgStatData: one(BgStatDataClass),
  bpGoal: one(BpGoalClass),
  bgGoal: one(BgGoalClass),
  note: text,
  version: number,
}) {}

export class NumberClass extends record({ serialVersionUID: number }) {}

export class VitalStatDetailClass extends record({
  count: number,
  average: list,
  range: many(NumberClass),
  inRangePercentage: number,
}) {}

export class BpStatClass extends record({
  ...all(
    one(VitalStatDetailClass),
    'all',
    'overnight',
    'morning',
    'afternoon',
    'evening',
    'low',
    'normal',
    'elevated',
    'hypertension1',
    'hypertension2',
    'criticalHigh',
    'arrhythmia',
    'pulsePressure',
  ),
}) {}

export class BgStatClass extends record({
  ...all(
    one(VitalStatDetailClass),
    'all',
    'fasting',
    'beforeMeal',
    'afterMeal',
    'bedtimeOvernightHypo',
    'bedtime',
    'overnight',
    'criticalHigh',
    'criticalLow',
  ),
}) {}

export class POVitalStatDetailClass extends record({
  count: number,
  average: number,
  range: list,
  perfusionIndexAverage: number,
  pulseRateAverage: number,
}) {}

export class PoStatClass extends record({
  ...all(
    one(POVitalStatDetailClass),
    'all',
    'overnight',
    'morning',
    'afternoon',
    'evening',
    'normal',
    'low',
    'criticalLow',
  ),
  highestPO: number,
}) {}

export class PeriodicWeightSummaryClass extends record({
  ...all(number, 'total', 'average', 'bmi', 'min', 'max', 'changePercent'),
}) {}

export class DailyWeightClass extends record({
  measurementId: text,
  source: anyCode,
  date: date,
  timezone: text,
  dailyCount: number,
  weight: number,
  unit: text,
  notes: text,
  withMedication: flag,
  isOutlier: flag,
  bmi: number,
  weightChange: number,
  dailyWeightDetails: typedList,
}) {
  override get dailyWeightDetails(): DailyWeightClass[] | null | undefined {
    return toRecords(super.dailyWeightDetails, DailyWeightClass);
  }
}

export class WeightTickDetailClass extends record({
  tickStartDate: date,
  measurementCount: number,
  tickWeight: one(WeightClass),
  hasMedication: flag,
}) {}

export class ExerciseStatClass extends record({
  ...all(number, 'target', 'total', 'aboveTarget', 'belowTarget', 'aboveRatio', 'belowRatio'),
}) {}

export class MeasurementResultsStatsClass extends record({
  bp: one(BpStatClass),
  bg: one(BgStatClass),
  po: one(PoStatClass),
  periodicWeightSummary: one(PeriodicWeightSummaryClass),
  dailyWeight: many(DailyWeightClass),
  weightTickDetails: many(WeightTickDetailClass),
  exercise: one(ExerciseStatClass),
}) {}

export class LastMeasurementClass extends record({ _id: anyCode, latestMeasurementDate: date }) {}

export class MeasurementResponseClass extends record({
  results: one(PageResponseClass),
  stats: one(MeasurementResultsStatsClass),
  lastMeasurements: many(LastMeasurementClass),
}) {}

export class WeightChartClass extends record({
  ...all(number, 'changeFromHsBaseline', 'highLimit', 'normalLimit', 'lowLimit'),
  tickFrequency: anyCode,
  weightTickDetails: many(WeightTickDetailClass),
}) {}

export class WeightSummaryClass extends record({
  lastHsDate: date,
  dailyWeightSummaries: many(DailyWeightClass),
  total: number,
  average: number,
  bmi: number,
  hsBaseline: one(WeightClass),
  currentWeightStat: one(PeriodicWeightSummaryClass),
  previousWeightStat: one(PeriodicWeightSummaryClass),
  overallWeightStat: one(PeriodicWeightSummaryClass),
  weightChart: one(WeightChartClass),
}) {}

export class AverageValueClass extends record({
  startTime: date,
  endTime: date,
  totalMeasInRange: number,
  bloodGlucose: one(BloodGlucoseClass),
  systolicBloodPressure: one(BloodPressureClass),
  diastolicBloodPressure: one(BloodPressureClass),
}) {}

export class MonthlyMeasurementClass extends record({
  lastMeasurementDate: date,
  measurementDays: number,
  totalMeasurements: number,
  averageValue: many(AverageValueClass),
  normalPercentage: number,
  condition: anyCode,
}) {}

export class LabResultItemClass extends record({
  ...all(text, 'dbKey', 'name', 'unit', 'value', 'flag', 'interval'),
  isInHouse: flag,
  isManual: flag,
}) {}

export class LabResultClass extends record(PatientBaseClass, {
  userId: value,
  viewerId: value,
  templateId: text,
  templateName: text,
  dateCollected: date,
  localDateCollected: text,
  dateReceived: date,
  dateReported: date,
  specimen: text,
  requisition: text,
  labRef: text,
  deleted: flag,
  results: many(LabResultItemClass),
  labSource: code(LabResultSourceEnum),
  ...all(one(InFilterClass), 'templateIdIn', 'resultNameIn', 'resultFlagIn', 'userIdIn', 'localDateCollectedIn'),
}) {}

export class ClassClass extends record({}) {}

export class VoidClass extends record({ TYPE: one(ClassClass) }) {}
