import { asReceived, one, pageOf, post, service, standaloneService } from '../core/operation';
import { CountTaskClass, PatientCareDetailClass, RPMPatientReviewClass } from '../records/careTeam';
import { OnCallClass } from '../records/note';

export const patientCare = service('PatientCare', '/v1/hv/patient-care', PatientCareDetailClass, {
  getPatientCareCountTask: post('/count-task', 'filter', one(CountTaskClass)),
  getMyPatientCareResponse: post('/my-list', 'request', pageOf(PatientCareDetailClass)),
});

export const rpmPatientReview = service('RPMPatientReview', '/v1/hv/rpm-patient-review', RPMPatientReviewClass);

export const onCall = service('OnCall', '/v1/hv/on-call', OnCallClass, {
  save: post('/save', 'onCall', one(OnCallClass)),
});

export const careTeamNotification = standaloneService('CareTeamNotification', '/v1/hv/care-team-notification', {
  send: post('/send', 'request', asReceived),
});

export const chs = standaloneService('Chs', '/v1/hv/chs', {
  sendBatchMessage: post('/batch-message', 'notificationRequestBody', asReceived),
});
