import { asReceived, del, get, listOf, one, pageOf, post, put, service } from '../core/operation';
import { RoleAssignmentClass } from '../records/account';
import { LimitedUserClass } from '../records/core';
import {
  EmployeeAvatarModificationClass,
  EmployeeClass,
  EmployeeDeactivatePrerequisitesClass,
  EmployeeResponseClass,
  EmployeeSettingClass,
  MedicalAssistantAssignorClass,
  MemberItemClass,
  MiniPersonResponseClass,
  RoleOrganizationHierarchyResponseClass,
  SetPasswordResultClass,
  TokenVerificationResultClass,
} from '../records/employee';
import { AvatarDownloadUrlOutputClass, MedicalOrganizationAssignmentClass } from '../records/organization';

export const employee = service('Employee', '/v1/hv/employees', EmployeeClass, {
  getOrlixEmployeeMedicalOrganizationAccess: post(
    '/{id}/medical-organization-access',
    {},
    listOf(MedicalOrganizationAssignmentClass),
  ),
  searchEmployees: post('/filter', 'searchRequest', pageOf(EmployeeClass)),
  verifyOnBoardToken: post('/verifyOnBoardToken', 'token', one(TokenVerificationResultClass)),
  setUserPassword: post('/setUserPassword', 'spInput', one(SetPasswordResultClass)),
  resetPassword: post('/resetPassword', 'rpInput', one(TokenVerificationResultClass)),
  avatarDownloadUrl: post('/avatar/download-url', 'avatarDownloadUrlInput', one(AvatarDownloadUrlOutputClass)),
  avatarDelete: del('/{id}/avatar', one(EmployeeAvatarModificationClass)),
  getEmployeeWithRoles: get('/{id}/with-roles', one(EmployeeResponseClass)),
  updateWithRoleAndReturn: put('/{id}/with-roles', 'employeeCreateRequest', one(EmployeeResponseClass)),
  deactivateEmployee: post('/{id}/deactivate', {}, asReceived),
  reactivateEmployee: post('/{id}/reactivate', {}, asReceived),
  deactivatePrerequisites: get('/{id}/deactivate-prerequisites', one(EmployeeDeactivatePrerequisitesClass)),
  avatarUpload: put('/{id}/avatar?photo', {}, one(EmployeeAvatarModificationClass)),
  addToWatch: post('/add-to-watch', 'addRequest', one(EmployeeSettingClass)),
  removeFromWatch: post('/remove-from-watch', 'removeRequest', one(EmployeeSettingClass)),
  pinPatient: post('/pin-patient', 'pinRequest', one(EmployeeSettingClass)),
  unpinPatient: post('/unpin-patient', 'unpinRequest', one(EmployeeSettingClass)),
  searchAssociatedOrlixEmployeeByMedOrgId: post('/medical-org-associates/{medOrgId}', {}, listOf(EmployeeClass)),
  searchClinicalStaff: post('/search-clinical-staff', 'searchRequest', pageOf(EmployeeClass)),
  getOrlixEmployeeRoleWithOrganizationHierarchy: post(
    '/{id}/orlix-role-organization-hierarchy',
    {},
    listOf(RoleOrganizationHierarchyResponseClass),
  ),
  searchBillingSupervisor: post('/search-billing-supervisor', 'request', listOf(EmployeeClass)),
  createEmployee: post('/createUser', 'employeeCreateRequest', one(EmployeeClass)),
  createEmployeeWithRoles: post('/create-with-roles', 'employeeCreateRequest', one(EmployeeResponseClass)),
  resendOnBoardEmail: post('/resendOnBoardEmail', 'resendEmailInput', asReceived),
  forgotPasswordEmail: post('/forgotPasswordEmail', 'resendEmailInput', asReceived),
  coworkers: post('/coworkers', 'searchRequest', listOf(EmployeeClass)),
  searchUser: post('/mini-user/search', 'searchRequest', pageOf(LimitedUserClass)),
  searchOrlixEmployee: post('/search-orlix-employee', 'searchRequest', pageOf(EmployeeClass)),
  upsertMedicalAssistantAssignor: post(
    '/medical-assistant-assignors',
    'request',
    listOf(MedicalAssistantAssignorClass),
  ),
  miniEmployeeList: post('/mini-employee-list', 'request', listOf(MiniPersonResponseClass)),
});

export const roleAssignment = service('RoleAssignment', '/v1/hv/role-assignments', RoleAssignmentClass, {
  getProviders: get('/getProviders/{organizationId}', listOf(LimitedUserClass)),
  getByEmployee: get('/getByEmployee/{memberId}', listOf(MemberItemClass)),
  upsertManagerByOrganization: post('/upsertManagerByOrganization', 'request', listOf(RoleAssignmentClass)),
  getManagers: get('/getManagers/{organizationId}', listOf(EmployeeClass)),
  listOrganizationMembers: post('/list/members', 'searchRequest', pageOf(MemberItemClass)),
  listClinicStaffs: post('/list/staffs', 'searchRequest', pageOf(MemberItemClass)),
  multiUpsert: post('/multi-upsert', 'request', listOf(RoleAssignmentClass)),
  insertMulti: post('/insert-multi', 'request', listOf(RoleAssignmentClass)),
  overwriteCurrentRolesInOrganization: post('/overwrite-organization', 'request', listOf(RoleAssignmentClass)),
  overwriteCurrentRoles: post('/overwrite', 'request', listOf(RoleAssignmentClass)),
  deactivateRoleAssignment: post('/deactivate-role-assignment', 'request', listOf(RoleAssignmentClass)),
});
