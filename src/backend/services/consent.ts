import { asReceived, one, pageOf, post, service } from '../core/operation';
import {
  BatchConsentResultClass,
  ConsentFormClass,
  ConsentTemplateClass,
  TemplateGroupClass,
  UploadPatientListResultClass,
} from '../records/consent';

export const consentTemplate = service('ConsentTemplate', '/v1/hv/consent_template', ConsentTemplateClass);

export const templateGroup = service('TemplateGroup', '/v1/hv/template_group', TemplateGroupClass, {
  consentForms: post('/consent-forms', 'searchRequest', pageOf(ConsentFormClass)),
});

export const batchSendConsent = service('BatchSendConsent', '/v1/hv/batch-send-consent', BatchConsentResultClass, {
  sendConsentFormPN: post('/send-consent-form-pn', 'request', asReceived),
  uploadPatientList: post('/upload-patient-list?ptListFile', {}, one(UploadPatientListResultClass)),
  batchSendConsentResultList: post('/list', 'searchRequest', pageOf(BatchConsentResultClass)),
  downloadSignStatusList: post('/download-sign-status-list', 'fileInfo', asReceived),
});
