import { asReceived, get, listOf, one, post, service, standaloneService } from '../core/operation';
import {
  AccountClass,
  LoginResponseClass,
  PatientAssigneesClass,
  PatientAssignmentClass,
  PatientListResultClass,
  ReassignOptionClass,
} from '../records/account';

export const auth = standaloneService('Auth', '/v1/hv/auth', {
  login: post('/login', 'loginRequest', one(LoginResponseClass)),
  logout: get('/logout', asReceived),
  refreshToken: get('/refresh-token', one(LoginResponseClass)),
  sendOtpCode: post('/send-otp', 'phone', asReceived),
  sendRecoverCode: post('/send-recover-code', 'request', asReceived),
  recoverPassword: post('/recover-password', 'request', asReceived),
  getLoginResponse: get('/me', one(LoginResponseClass)),
  verifyRecoverCode: post('/verify-recover-code', 'request', one(LoginResponseClass)),
});

export const account = service('Account', '/v1/hv/account', AccountClass, {
  getPatientAssignees: get('/get/patient/{id}/assignees', one(PatientAssigneesClass)),
  listFilters: get('/list/patients/filters', one(ReassignOptionClass)),
  listPatients: post('/list/patients', 'filter', listOf(PatientListResultClass)),
  updatePatientAssignees: post('/update/patient/assignees', 'patientAssigneesRequest', asReceived),
  upsertPatientAssignees: post('/upsert/patient/assignees', 'patientAssigneesRequest', asReceived),
});

export const patientAssignees = service('PatientAssignees', '/v1/hv/patient-assignees', PatientAssigneesClass);

export const patientAssignment = service('PatientAssignment', '/v1/hv/patient-assignment', PatientAssignmentClass);
