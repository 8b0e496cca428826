/*
 * Describes care programs in two forms: the admin definition, AdminProgramClass with its
 * ProgramTaskClass tasks, and a member's enrolment, EnrolledProgramClass with HVTaskClass tasks.
 * Both forms share the threshold, notification, template and device records, so editing one of
 * those changes both sides. The small records come first because each class passes the ones it
 * nests to record() as the module loads.
 */
import { all, anyCode, code, codeList, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { DeviceModelEnum } from '../enumerations/device';
import { MeasureTypeEnum } from '../enumerations/measurement';
import {
  AlertFormulaEnum,
  AlertTriggerEnum,
  AssessmentQuestionCategoryEnum,
  AssessmentQuestionTypeEnum,
  BgMealTypeEnum,
  CalendarLengthEnum,
  DeviceTypeEnum,
  FrequencyUnitEnum,
  HealthConditionEnum,
  ProgramStatusEnum,
  TaskRepeatEnum,
} from '../enumerations/program';
import { UserClass } from './account';
import { BaseModelClass, InFilterClass } from './core';

/**
 * Differs in more than name from HVTaskScheduleClass: frequency is text here but a number with a
 * separate unit there, and beforeMeal is a code here but the flag isBeforeMeal there. Copying one
 * into the other needs a conversion field by field.
 */
export class TaskScheduleClass extends record({
  frequency: text,
  target: number,
  start: date,
  end: date,
  beforeMeal: anyCode,
  mealType: code(BgMealTypeEnum),
}) {}

export class ExerciseGoalClass extends record({ target: number, unit: text, timeUnit: text }) {}

/**
 * baseline and baselineUpdatedAt are independent inputs, so setting a new baseline does not move
 * its timestamp. exerciseGoal nests a single goal with its own target and units, apart from the
 * threshold's unit.
 */
export class AlertThresholdClass extends record({
  measure: code(MeasureTypeEnum),
  unit: text,
  baseline: number,
  baselineUpdatedAt: date,
  range: list,
  exerciseGoal: one(ExerciseGoalClass),
}) {}

export class NotificationSettingClass extends record({
  formula: code(AlertFormulaEnum),
  type: list,
  trigger: codeList(AlertTriggerEnum),
  chance: number,
}) {}

export class AssessmentOptionClass extends record({ label: text, meaning: text }) {}

export class AssessmentAnswerClass extends record({ content: text, type: text, other: text }) {}

/**
 * The question holds many options but a single answer record, whose content is text, so the answer
 * is not linked by type to one of the options.
 */
export class AssessmentQuestionClass extends record({
  category: code(AssessmentQuestionCategoryEnum),
  type: code(AssessmentQuestionTypeEnum),
  text: text,
  options: many(AssessmentOptionClass),
  answer: one(AssessmentAnswerClass),
}) {}

export class TaskAssessmentClass extends record({
  name: text,
  description: text,
  version: number,
  questions: many(AssessmentQuestionClass),
}) {}

/**
 * Expands to eight flags, one for each slot of a day.
 * WeeklyBGScheduleTemplatesScheduleDetailsClass lists the same eight names separately, so a slot
 * added here does not appear there.
 */
export class DailyMealScheduleClass extends record({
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

/**
 * One daily record for each of seven day keys. The spellings are uneven, tues and thurs beside mon
 * and wed, so a key cut from the first three letters of a day name would miss Tuesday and
 * Thursday.
 */
export class WeeklyMealScheduleClass extends record({
  _id: value,
  ...all(one(DailyMealScheduleClass), 'mon', 'tues', 'wed', 'thurs', 'fri', 'sat', 'sun'),
}) {}

export class TemplateDetailsClass extends record({
  name: text,
  description: text,
  schedule: one(WeeklyMealScheduleClass),
}) {}

export class ProgramTaskClass extends record({
  type: anyCode,
  description: text,
  activated: flag,
  repeat: code(TaskRepeatEnum),
  schedule: many(TaskScheduleClass),
  threshold: many(AlertThresholdClass),
  notification: many(NotificationSettingClass),
  assessment: one(TaskAssessmentClass),
  scheduleType: text,
  templateDetails: one(TemplateDetailsClass),
}) {}

export class ProgramDeviceClass extends record({ type: code(DeviceTypeEnum), model: code(DeviceModelEnum) }) {}

export class DurationClass extends record({ length: number, calendar: code(CalendarLengthEnum) }) {}

export class AdminProgramClass extends record(BaseModelClass, {
  organizationId: value,
  name: text,
  description: text,
  isDefault: flag,
  status: code(ProgramStatusEnum),
  healthCondition: code(HealthConditionEnum),
  tasks: many(ProgramTaskClass),
  devices: many(ProgramDeviceClass),
  duration: one(DurationClass),
}) {}

export class HVTaskScheduleClass extends record({
  unit: code(FrequencyUnitEnum),
  mealType: anyCode,
  isBeforeMeal: flag,
  frequency: number,
}) {}

/**
 * The enrolled counterpart of ProgramTaskClass, but not a drop-in one: it has a single
 * taskSchedule instead of a list named schedule, adds id and missedCounter, and has no assessment
 * or scheduleType.
 */
export class HVTaskClass extends record({
  id: value,
  type: anyCode,
  description: text,
  missedCounter: number,
  activated: flag,
  repeat: anyCode,
  taskSchedule: one(HVTaskScheduleClass),
  threshold: many(AlertThresholdClass),
  notification: many(NotificationSettingClass),
  templateDetails: one(TemplateDetailsClass),
}) {}

/**
 * adminProgramId sits beside name, description and tasks held directly on the enrolment, so these
 * are read from the enrolment's own input and not looked up through the admin program.
 */
export class EnrolledProgramClass extends record(BaseModelClass, {
  organizationId: value,
  name: text,
  description: text,
  memberId: value,
  adminProgramId: value,
  managers: text,
  tasks: many(HVTaskClass),
  teamId: value,
  healthCondition: anyCode,
  operationStatus: anyCode,
  startDate: date,
  vendors: many(UserClass),
  manualInputEnable: flag,
  manualInputEnabledTaskTypes: list,
  deviceInputEnabledTaskTypes: list,
  devices: many(ProgramDeviceClass),
  timezone: text,
  memberIdIn: one(InFilterClass),
  vitalIn: one(InFilterClass),
}) {}
