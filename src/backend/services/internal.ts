/*
 * Collects set-up, demo, migration and trigger calls below /v1/hv/internal. They have no record
 * class in common, so standaloneService takes none and each entry names its own reader. Entries
 * with {} in the body position need no body argument, whereas the others name the one that is
 * sent.
 */
import { asReceived, get, one, pageOf, post, standaloneService } from '../core/operation';
import { MedicalAlertClass } from '../records/alert';
import { PatientConsentClass } from '../records/consent';
import { MeasurementClass, PatientControlLevelClass, VoidClass } from '../records/measurement';

/**
 * The initialisers for all patients and for one patient differ in the last path segment:
 * /patient-classification-init/all against /patient-classification-init/{patientId}. The word
 * "all" is therefore taken and can't serve as a patient id there. Control levels follow the same
 * pattern, but the single call is read as PatientControlLevelClass and the one for all as
 * VoidClass.
 */
export const internal = standaloneService('Internal', '/v1/hv/internal', {
  insert: post('/medical-alerts', 'medicalAlert', one(MedicalAlertClass)),
  search: post('/search-patient-consent', 'searchRequest', pageOf(PatientConsentClass)),
  clearCache: get('/clear-cache?name', asReceived),
  authByProviderId: get('/auth-by-providerId?providerId', asReceived),
  setDemoIntervention: post('/demo-intervention', 'memberIds', asReceived),
  refreshComplianceAlert: post('/compliance-alerts/trigger', 'patientIds', asReceived),
  refreshOutstandingItem: post('/outstanding-item/trigger', {}, asReceived),
  triggerMonthlyReview: post('/monthly-review/trigger', 'patientIds', asReceived),
  updateMonthlyReviewDueDate: post('/monthly-review-due-date', {}, asReceived),
  isPatientMigrated: get('/migration/patient?id', asReceived),
  isClinicMigrated: get('/migration/clinic?id', asReceived),
  createRM8FromPB: post('/measurement/rm8', 'measurement', one(MeasurementClass)),
  createDemoPatient: post('/create-demo-patient', 'request', asReceived),
  enrollDemoPatient: post('/enroll-demo-patient', 'memberIds', asReceived),
  initAllPatientClassification: post('/patient-classification-init/all', {}, one(VoidClass)),
  initSinglePatientClassification: post('/patient-classification-init/{patientId}', {}, one(VoidClass)),
  initPatientControlLevelForAll: post('/patient-control-level-init/all', {}, one(VoidClass)),
  initPatientControlLevel: post('/patient-control-level-init/{patientId}', {}, one(PatientControlLevelClass)),
  initIcdCodeConfigs: post('/icd-code-configs/init', {}, one(VoidClass)),
  fillUpMissingGCalVisits: post('/fill-up-missing-gcal-visits', {}, asReceived),
  sendConsentToAllPatientsWithinClinic: post('/batch-consent', 'medicalOrgIds', asReceived),
  fillUpDiagnosisByIcdCode: post('/fill-up-diagnosis-by-icd-code', {}, one(VoidClass)),
});
