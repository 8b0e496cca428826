import { asReceived, get, listOf, pageOf, post, service } from '../core/operation';
import {
  AssignDeviceInfoClass,
  IotDeviceConfigClass,
  LoanDeviceClass,
  PatientDeviceClass,
  PatientDeviceEntityClass,
} from '../records/device';

export const patientDevice = service('PatientDevice', '/v1/hv/patient-device', PatientDeviceClass, {
  getUserType: get('/{memberId}/patient-type', asReceived),
  getAvailableDevicesByModel: post('/available-devices', 'searchRequest', pageOf(IotDeviceConfigClass)),
  getAvailableLoanDevice: post('/available-loan-devices', 'searchRequest', pageOf(LoanDeviceClass)),
  getToBeRemovedDevice: post('/{memberId}/to-be-removed-device', 'removedVitals', listOf(AssignDeviceInfoClass)),
  getPatientDeviceList: post('/patient-device-list', 'medicalOrgIds', listOf(PatientDeviceEntityClass)),
});
