import { asReceived, get, listOf, one, pageOf, post, standaloneService } from '../core/operation';
import {
  EhrJobRecordClass,
  EhrOrgDetailClass,
  EhrOrgMappingWithDetailClass,
  ReferPatientReqBodyClass,
} from '../records/ehr';
import { EhrClinicClass } from '../records/organization';
import { PatientClass } from '../records/patient';

export const ehrJob = standaloneService('EhrJob', '/ehr/job', {
  getMessage: get('/{jobId}/{index}', one(EhrJobRecordClass)),
  getMessagesByEhrInfo: post('/search', 'info', listOf(EhrJobRecordClass)),
  getMessages: get('/{jobId}', listOf(EhrJobRecordClass)),
});

export const ehrOrganization = standaloneService('EhrOrganization', '/v1/hv/ehr/organizations', {
  searchOrganizationsFromEhr: post('/search', 'filter', pageOf(EhrClinicClass)),
  searchDepartments: get('/{ehr}/{ehrOrganizationId}/departments', one(EhrClinicClass)),
});

export const ehrOrganizationMapping = standaloneService('EhrOrganizationMapping', '/v1/hv/organization-mapping', {
  update: post('/update/{hvClinicId}', 'request', listOf(EhrOrgMappingWithDetailClass)),
  insert: post('', 'record', asReceived),
  search: post('/search', 'filter', listOf(EhrOrgMappingWithDetailClass)),
  insertDetail: post('/detail', 'detail', one(EhrOrgDetailClass)),
});

export const ehrReferral = standaloneService('EhrReferral', '/v1/ehr', {
  referPatient: post('/{ehr}/patient/refer', 'request', one(EhrJobRecordClass)),
  createProviderMapping: post('/{ehr}/provider/mapping', 'request', one(ReferPatientReqBodyClass)),
  matchReferredPatient: post('/{ehr}/patient/match', 'request', asReceived),
  getPatientFromEhr: post('/{ehr}/patient/retrieve', 'request', one(PatientClass)),
});
