import { asReceived, del, get, one, post, put, service } from '../core/operation';
import { CgmDataResponseClass, CgmDeviceClass, CgmReadingClass, PatientCgmStatusClass } from '../records/cgm';

export const cgm = service('Cgm', '/v1/hv/cgm', CgmReadingClass, {
  getPatientCgmData: get('/patients/{memberId}?startDate&endDate&interval', one(CgmDataResponseClass)),
  getPatientCgmStatus: get('/patients/{memberId}/status', one(PatientCgmStatusClass)),
  updatePatientCgmStatus: put('/patients/{memberId}/status', 'updateRequest', one(PatientCgmStatusClass)),
  deleteCgmAuth: del('/auth/deauthenticate?memberId', asReceived),
  getRecentCgmDevice: get('/recent-device/{memberId}', one(CgmDeviceClass)),
  getCgmAuth: post('/auth/url', 'cgmAuthRequest', asReceived),
});
