/*
 * Describes the calls that edit alert rules, configure alerts by clinic and try rules out. Rules
 * hang on an alertType in the path, clinic settings on a clinicId or on the request. The service
 * is bound to MedicalAlertClass, but the operations added here read other classes.
 */
import { asReceived, get, listOf, one, post, put, service } from '../core/operation';
import { MedicalAlertClass } from '../records/alert';
import { BaseResponseClass } from '../records/core';
import {
  AlertDetailClass,
  AlertDisplayClass,
  DryRunResultClass,
  DryRunRuleResultClass,
  MetricItemClass,
} from '../records/ruleEngine';

/**
 * Adding and updating a rule share one path and differ only in verb, POST against PUT; custom
 * alerts do the same. Deletions are PUTs to paths of their own, because they send a request body.
 * Dry runs below /rules/dry-run/rule give DryRunRuleResultClass, the other two DryRunResultClass.
 */
export const ruleEngine = service('RuleEngine', '/v1/hv/rule-engine', MedicalAlertClass, {
  dryRun: post('/rules/dry-run', 'request', listOf(DryRunResultClass)),
  addRule: post('/alert-configs/{alertType}/rule', 'rule', one(AlertDetailClass)),
  getAllMetrics: get('/metrics/list?eventType', listOf(MetricItemClass)),
  updateRule: put('/alert-configs/{alertType}/rule', 'rule', one(AlertDetailClass)),
  deleteRule: put('/alert-configs/{alertType}/rule/delete', 'request', one(AlertDetailClass)),
  getAlert: get('/alert-configs/{alertType}', one(AlertDetailClass)),
  updateClinicConfig: put('/clinic-alert-configs', 'request', one(BaseResponseClass)),
  deleteClinicConfig: put('/clinic-alert-configs/delete-alerts', 'request', one(BaseResponseClass)),
  getClinicConfig: get('/clinic-alert-configs/{clinicId}', asReceived),
  getClinicActiveConfig: get('/clinic-alert-configs/{clinicId}/active', asReceived),
  getAlertTypes: get('/clinic-alert-configs/{clinicId}/alert-types', listOf(AlertDisplayClass)),
  addCustomAlert: post('/clinic-alert-configs/custom-alert', 'request', listOf(AlertDetailClass)),
  updateCustomAlert: put('/clinic-alert-configs/custom-alert', 'request', listOf(AlertDetailClass)),
  dryRunOnTheFly: post('/rules/dry-run/on-the-fly', 'request', listOf(DryRunResultClass)),
  dryRunRule: post('/rules/dry-run/rule', 'request', listOf(DryRunRuleResultClass)),
  dryRunRuleOnTheFly: post('/rules/dry-run/rule/on-the-fly', 'request', listOf(DryRunRuleResultClass)),
});
