import { asReceived, get, listOf, one, post, put, service, standaloneService } from '../core/operation';
import {
  BillableTimeItemClass,
  HierarchyClinicsClass,
  PatientVitalClass,
  PerformanceClass,
  TeamGoalClass,
} from '../records/analytics';
import { ClinicAnalyticsClass } from '../records/organization';

export const clinicAnalytics = service('ClinicAnalytics', '/v1/hv/clinic-analytics', ClinicAnalyticsClass, {
  getClinicAnalytics: post('/get-one', 'request', one(ClinicAnalyticsClass)),
  updatePotentialPatientNum: put('/potential-patient-num?clinicId&number', {}, one(ClinicAnalyticsClass)),
  updateMonthlyEnrollGoal: put('/monthly-enroll-goal?clinicId&number', {}, one(ClinicAnalyticsClass)),
});

export const insight = standaloneService('Insight', '/v1/hv/insight', {
  listDemographics: get('/demographics?id&filter', asReceived),
  getVitalInsight: post('/vital', 'patientVital', listOf(PatientVitalClass)),
  getBillableData: post('/total-billable-data', 'billableRequest', listOf(BillableTimeItemClass)),
});

export const insights = standaloneService('Insights', '/v1/hv/insights', {
  getDemographics: get('/demographics?dimension&roleType', asReceived),
  getBillableRate: get('/billable-rate?startDate&endDate&granularity&roleType', asReceived),
  getActiveRate: get('/active-rate?startDate&endDate&granularity&roleType', asReceived),
  getTotalBillable: get('/total-billable-time?startDate&endDate&granularity&roleType', asReceived),
  getBgClinicalOutcome: get('/clinical-outcome-bg?roleType', asReceived),
  getBpClinicalOutcome: get('/clinical-outcome-bp?roleType', asReceived),
  getBgComplianceRate: get('/compliance-rate-bg?roleType', asReceived),
  getBpComplianceRate: get('/compliance-rate-bp?roleType', asReceived),
});

export const performance = standaloneService('Performance', '/v1/hv/performance', {
  listPerformance: post('/list', 'request', listOf(PerformanceClass)),
  getPerformance: post('/get-one', 'request', one(PerformanceClass)),
});

export const teamGoal = standaloneService('TeamGoal', '/v1/hv/team-goal', {
  getGoals: get('/goals/{clinicId}', one(TeamGoalClass)),
  saveGoals: put('/goals/{clinicId}', 'teamGoal', one(TeamGoalClass)),
  getClinics: get('/clinics', one(HierarchyClinicsClass)),
});
