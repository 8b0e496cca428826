import { asReceived, get, listOf, pageOf, post, put, service } from '../core/operation';
import {
  AlertConfigClass,
  ComplianceAlertClass,
  MedicalAlertClass,
  MedicalAlertResultClass,
  MedicalAlertSummaryClass,
  PatientAlertRecordClass,
  SmartAlertTaskClass,
} from '../records/alert';

export const complianceAlert = service('ComplianceAlert', '/v1/hv/compliance-alert', ComplianceAlertClass, {
  getSnoozedAlertList: get('/snooze-list/{memberId}', listOf(AlertConfigClass)),
  updateSnoozeConfig: put('/snooze/{memberId}', 'request', asReceived),
  getComplianceAlertByMemberId: get('/patient-list/{memberId}', listOf(ComplianceAlertClass)),
  closeSmartAlertById: put('/close', 'resolveAlertRequest', asReceived),
});

export const medicalAlert = service('MedicalAlert', '/v1/hv/medical-alerts', MedicalAlertClass, {
  searchPatientAlerts: post('/search-alerts', 'searchRequest', pageOf(PatientAlertRecordClass)),
  getAlertsByMemberId: get('?memberId', listOf(MedicalAlertResultClass)),
  getAlertHistoryByMemberId: post('/search-history', 'searchRequest', pageOf(MedicalAlertClass)),
  resolveSmartAlerts: post('/resolve', 'resolveAlertRequest', asReceived),
  getPatientAlertSummary: get(
    '/{memberId}/summary?triggeredOnTsStart&triggeredOnTsEnd',
    listOf(MedicalAlertSummaryClass),
  ),
});

export const smartAlertTask = service('SmartAlertTask', '/v1/hv/smart-alert-tasks', SmartAlertTaskClass, {
  getComplianceSmartAlertByMemberId: get('/patient-list/{memberId}/compliance', listOf(SmartAlertTaskClass)),
  closeSmartAlertById: put('/close/{alertId}', {}, asReceived),
  getMedicalSmartAlertByMemberId: get('/patient-list/{memberId}/medical', listOf(SmartAlertTaskClass)),
  getSmartAlertByMemberId: get('/patient-list/{memberId}', listOf(SmartAlertTaskClass)),
  getSmartAlertByOrganizationId: get('/organization-list/{organizationId}', listOf(SmartAlertTaskClass)),
});
