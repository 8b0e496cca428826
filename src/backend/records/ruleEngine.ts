/*
 * Holds the shapes that a rule evaluation passes around; no rule is evaluated here. An event leads
 * to alert results, each with the rule result that succeeded, which in turn lists the outcome of
 * its conditions, while metric results stand next to them. DryRunResultClass pairs that tree with
 * a medical alert. On the definition side, AlertDetailClass adds rules to AlertBaseClass, and both
 * sides share RuleItemClass.
 */
import { anyCode, code, date, flag, list, many, one, record, text, value } from '../core/record';
import { AlertSourceType, AlertStatusEnum, MetricTypeEnum, MetricValueTypeEnum } from '../enumerations/ruleEngine';

/**
 * The dollar sign is an ordinary character in the class name, so this is a top-level export and
 * not a member of DryRunResultClass.
 */
export class DryRunResult$MedicalAlertClass extends record({
  alertType: text,
  alertCategory: anyCode,
  displayName: text,
  description: text,
  priority: anyCode,
  dueDate: date,
  measureId: text,
  reason: text,
  ruleId: text,
  eventType: anyCode,
  status: code(AlertStatusEnum),
  measureTime: date,
}) {}

export class EventClass extends record({
  _id: text,
  memberId: text,
  day: text,
  eventType: anyCode,
  timezone: text,
  date: date,
}) {}

/**
 * value goes through the value converter while operator is text, and ConditionResultClass reads
 * actualValue the same way, so expected and actual are treated alike.
 */
export class ConditionClass extends record({ metric: text, operator: text, value: value }) {}

export class RuleBaseClass extends record({
  name: text,
  conditions: many(ConditionClass),
  ruleType: anyCode,
  timeWindow: text,
}) {}

export class RuleItemClass extends record(RuleBaseClass, { id: text }) {}

export class EventEvaluationResult$ConditionResultClass extends record({
  condition: one(ConditionClass),
  success: flag,
  actualValue: value,
}) {}

/**
 * rule is a RuleItemClass, so a result carries the rule's id as well as its conditions. success is
 * a field of its own and is not worked out from conditionResults.
 */
export class EventEvaluationResult$RuleResultClass extends record({
  rule: one(RuleItemClass),
  success: flag,
  conditionResults: many(EventEvaluationResult$ConditionResultClass),
}) {}

/**
 * Has room for one rule result for an alert type, so rules that did not succeed have no field of
 * their own here.
 */
export class EventEvaluationResult$AlertResultClass extends record({
  alertType: text,
  successfulRule: one(EventEvaluationResult$RuleResultClass),
}) {}

/**
 * The measured value is called actualVal here but actualValue in the condition result, so code
 * shared between the two must not assume one name.
 */
export class EventEvaluationResult$MetricResultClass extends record({ metric: text, actualVal: value }) {}

export class EventEvaluationResultClass extends record({
  event: one(EventClass),
  alertResults: many(EventEvaluationResult$AlertResultClass),
  metricResults: many(EventEvaluationResult$MetricResultClass),
}) {}

export class DryRunResultClass extends record({
  medicalAlert: one(DryRunResult$MedicalAlertClass),
  eventEvaluationResult: one(EventEvaluationResultClass),
}) {}

export class AlertBaseClass extends record({
  alertType: text,
  alertCategory: anyCode,
  eventType: anyCode,
  priority: anyCode,
  displayName: text,
  description: text,
  reason: text,
  alertSourceType: code(AlertSourceType),
  active: flag,
  silencedDuration: text,
}) {}

export class AlertDetailClass extends record(AlertBaseClass, { rules: many(RuleItemClass) }) {}

export class MetricItem$FilterClass extends record({ name: text, value: value, operator: text }) {}

export class MetricItemClass extends record({
  name: text,
  description: text,
  metricType: code(MetricTypeEnum),
  supportedValues: list,
  metricValueType: code(MetricValueTypeEnum),
  field: text,
  supportedOperators: list,
  filters: many(MetricItem$FilterClass),
}) {}

export class AlertDisplayClass extends record({ alertCategory: anyCode, displayName: text, alertType: text }) {}

/**
 * Single-rule counterpart of EventEvaluationResultClass: it has one ruleResult where that class
 * has a list of alertResults, and keeps the same event and metric records.
 */
export class DryRunRuleResultClass extends record({
  metricResults: many(EventEvaluationResult$MetricResultClass),
  ruleResult: one(EventEvaluationResult$RuleResultClass),
  event: one(EventClass),
}) {}
