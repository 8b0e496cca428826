/*
 * Declares the templates that staff data is built from: lab results with reference levels, clinic
 * and behavior goals, device guides and weekly schedules. ReferenceLevelClass is also nested by
 * transcribed lab results, so a change to it affects both.
 */
import { all, anyCode, code, flag, list, many, one, record, text } from '../core/record';
import { ConditionCheckboxEnum } from '../enumerations/template';
import { BaseModelClass } from './core';
import { WeeklyBGScheduleTemplatesScheduleClass } from './task';

/**
 * The bounds gt and lt are text, so they need converting to numbers before a comparison; as
 * strings, "10" sorts before "9". isGte and isLte are separate flags to be read together with
 * them.
 */
export class ReferenceLevelClass extends record({
  gt: text,
  lt: text,
  isGte: flag,
  isLte: flag,
  description: anyCode,
  gender: text,
}) {}

export class LabResultTemplateItemClass extends record({
  ...all(text, 'name', 'unit', 'value', 'interval'),
  referenceLevels: many(ReferenceLevelClass),
}) {}

export class LabResultTemplateClass extends record(BaseModelClass, {
  templateId: text,
  templateName: text,
  items: many(LabResultTemplateItemClass),
  isCommon: flag,
  templateIdNear: text,
  templateNameNear: text,
}) {}

export class DeviceModelInfoClass extends record(BaseModelClass, {
  model: anyCode,
  quickStartGuideUrl: text,
  troubleshootingUrl: text,
}) {}

export class ClinicGoalTemplateClass extends record(BaseModelClass, {
  codes: list,
  condition: anyCode,
  chronicDisease: anyCode,
  vitals: list,
  conditionCheckbox: code(ConditionCheckboxEnum),
  values: list,
  goals: list,
  isRPM: flag,
  isCCM: flag,
  isMNT: flag,
}) {}

/**
 * The list is called values but its search field is valueNear, in the singular.
 */
export class BehaviorGoalTemplateClass extends record(BaseModelClass, {
  type: anyCode,
  category: anyCode,
  values: list,
  typeNear: text,
  categoryNear: text,
  valueNear: text,
}) {}

export class WeeklyBGScheduleTemplateClass extends record(BaseModelClass, {
  name: text,
  description: text,
  schedule: one(WeeklyBGScheduleTemplatesScheduleClass),
  isDefault: flag,
}) {}
