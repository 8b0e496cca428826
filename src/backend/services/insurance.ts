/*
 * Describes the insurance calls in two services: one for eligibility and payers, one for a
 * patient's stored insurance and its prior authorizations. Readers differ by operation, so a
 * call's result type follows from its own entry and not from the class bound to the service.
 */
import { asReceived, get, listOf, one, pageOf, post, put, service } from '../core/operation';
import {
  EligibilityReportClass,
  InsurancePayerClass,
  InsuranceProviderClass,
  InsuranceResponseClass,
  PatientInsuranceClass,
  PriorAuthCaseClass,
  PriorAuthCaseRecordClass,
  PriorAuthCountResponseClass,
} from '../records/insurance';

/**
 * The first path segment changes meaning: eligibility and its history go by memberId, while a
 * single report goes by inquiryId.
 */
export const insuranceProvider = service('InsuranceProvider', '/v1/hv/insurance-provider', InsuranceProviderClass, {
  verifyEligibility: post('/{memberId}/eligibility', 'request', one(EligibilityReportClass)),
  searchPayers: post('/search-payer', 'request', pageOf(InsurancePayerClass)),
  getEligibilityHistory: get('/{memberId}/eligibility-history', listOf(EligibilityReportClass)),
  getEligibilityReport: get('/{inquiryId}/get-report', one(EligibilityReportClass)),
});

/**
 * The path of update is empty, so it goes to the base path and only the request can say which
 * insurance is meant. Renewing sends primaryInsurance, cancelling has a fixed {} instead of a
 * named body. History takes memberId in the path and insuranceId in the query.
 */
export const patientInsurance = service('PatientInsurance', '/v1/hv/insurance', PatientInsuranceClass, {
  update: put('', 'request', one(InsuranceResponseClass)),
  getPriorAuth: get('/all/{memberId}', one(InsuranceResponseClass)),
  renewPriorAuth: put('/prior-auth/{memberId}/renew', 'primaryInsurance', one(PriorAuthCaseClass)),
  cancelPriorAuth: put('/prior-auth/{memberId}/cancel', {}, one(PriorAuthCaseClass)),
  updatePriorAuth: put('/prior-auth/{memberId}', 'request', one(PriorAuthCaseClass)),
  getActionRequiredCount: get('/prior-auth/action-required/count', one(PriorAuthCountResponseClass)),
  getPriorAuthHistory: get('/prior-auth/{memberId}/history?insuranceId', listOf(PriorAuthCaseClass)),
  getPriorAuthCases: post('/prior-auth/list', 'request', pageOf(PriorAuthCaseRecordClass)),
  getPriorAuthStatusCounts: post('/prior-auth/status/counts', 'request', one(PriorAuthCountResponseClass)),
  closeIncompleteInsurance: put('/{memberId}/close-incomplete-insurance', 'nonCoveredInfo', asReceived),
  updateInsuranceNote: put('/{memberId}/update-insurance-note', 'note', asReceived),
});
