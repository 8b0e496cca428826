/*
 * Describes the calls for organizations, medical organizations, clinics, clinic assignments and HV
 * organizations as five separate services. Each has its own base path, so equal relative paths
 * such as /logo/download-url in two of them are different addresses. The reader in an entry
 * decides the shape a caller gets: one record, a list or a page. Similar searches differ in this,
 * so check the entry before reusing code written for another.
 */
import { asReceived, del, get, listOf, one, pageOf, post, put, service } from '../core/operation';
import { EmployeeClass, EmployeeResponseClass } from '../records/employee';
import {
  AvatarDownloadUrlOutputClass,
  ClientsOptionClass,
  ClinicAnalyticsClass,
  ClinicAssignmentAggregationResultClass,
  ClinicAssignmentClass,
  ClinicClass,
  ClinicListAggregationResultClass,
  ClinicWithParentSeqClass,
  CoBrandingLogoModificationClass,
  DirectMembersCountClass,
  HvOrganizationClass,
  HvOrganizationDeletePrerequisitesClass,
  MedicalOrganizationAssignmentClass,
  MedicalOrganizationClass,
  OrganizationClass,
  RemoveAssociationCheckResponseClass,
  RemoveRoleValidationResponseClass,
} from '../records/organization';
import { FileInfoClass, LimitedClinicClass, MiniOrganizationClass } from '../records/shared';

export const organization = service('Organization', '/v1/hv/organizations', OrganizationClass);

/**
 * Assignments are reached by two kinds of id: /{id}/assignments starts from the organization,
 * /assignments/{assignmentId} from the assignment itself. Upserting puts to /assignments with no
 * id, so the body has to identify the record. Both removal checks send ids and read the same
 * response class, but the second also fixes a userId in the path. Of the two assignment searches,
 * the associated one gives a plain list and the general one a page. For logoUpload the photo is a
 * query parameter and the body is {}, so the picture does not travel as a named body argument.
 */
export const medicalOrganization = service(
  'MedicalOrganization',
  '/v1/hv/medical-organization',
  MedicalOrganizationClass,
  {
    getConfiguration: get('/{id}/configuration', one(MedicalOrganizationClass)),
    searchList: post('/search-list', 'searchRequest', pageOf(MedicalOrganizationClass)),
    updateOutstandingConfig: put('/{id}/configuration/outstanding', 'configUpdate', asReceived),
    logoDownloadUrl: post('/logo/download-url', 'avatarDownloadUrlInput', one(AvatarDownloadUrlOutputClass)),
    logoUpload: put('/{id}/configuration/co-brand-logo?photo', {}, one(CoBrandingLogoModificationClass)),
    logoDelete: del('/{id}/configuration/co-brand-logo', one(CoBrandingLogoModificationClass)),
    searchAllMedicalOrg: post('/search-all-medical-org', 'searchRequest', pageOf(LimitedClinicClass)),
    searchPriorAuthEnabledMedicalOrg: post(
      '/search-prior-auth-enabled-medical-org',
      'searchRequest',
      pageOf(LimitedClinicClass),
    ),
    upsertAssignment: put('/assignments', 't', one(MedicalOrganizationAssignmentClass)),
    removeAssociationCheck: post(
      '/assignments/remove-association-check',
      'ids',
      listOf(RemoveAssociationCheckResponseClass),
    ),
    removeMedicalOrgFromUserCheck: post(
      '/assignments/remove-medical-org-from-user-check/{userId}',
      'ids',
      listOf(RemoveAssociationCheckResponseClass),
    ),
    initiatedTerminateMedicalOrg: post('/{medicalOrgId}/initiate-termination', {}, one(MedicalOrganizationClass)),
    searchCareUnitMedicalOrg: post('/search-care-unit-medical-org', 'request', listOf(MiniOrganizationClass)),
    searchLinkedAccessMedicalOrg: post(
      '/search-linked-access-medical-org',
      'searchRequest',
      pageOf(LimitedClinicClass),
    ),
    addStaff: post('/add-staff', 'request', one(MedicalOrganizationClass)),
    removeStaff: post('/remove-staff', 'request', one(MedicalOrganizationClass)),
    searchStaff: post('/search-staff', 'searchRequest', pageOf(EmployeeClass)),
    updateStaffRole: put('/update-staff-role', 'request', one(EmployeeClass)),
    searchAllAccessMedicalOrg: post('/search-all-access-medical-org', 'searchRequest', pageOf(LimitedClinicClass)),
    getMedicalOrgAssignments: get('/{id}/assignments', one(MedicalOrganizationAssignmentClass)),
    getMedicalOrgAssignmentsById: get('/assignments/{assignmentId}', one(MedicalOrganizationAssignmentClass)),
    multiUpsertAssignments: post('/assignments/multi-upsert', 'request', listOf(MedicalOrganizationAssignmentClass)),
    searchAssociatedMedicalOrg: post(
      '/assignments/associated-med-org',
      'searchRequest',
      listOf(MedicalOrganizationAssignmentClass),
    ),
    medicalOrganizationAssignmentSearch: post(
      '/assignments/search',
      'searchRequest',
      pageOf(MedicalOrganizationAssignmentClass),
    ),
    removeStaffCheck: post('/remove-role-check', 'request', listOf(RemoveRoleValidationResponseClass)),
    uploadConsent: put('/{medicalOrgId}/upload-consent', 'request', one(FileInfoClass)),
  },
);

/**
 * Co-branding calls sit below /program-service/{id}, apart from the logo's download address, which
 * is asked for with a POST that has no id in its path. Changing the logo gives a
 * CoBrandingLogoModificationClass, but changing the name gives a ClinicClass, so a caller can't
 * treat the two answers alike. Client lists and clinic searches are both pages, of different
 * record classes.
 */
export const clinic = service('Clinic', '/v1/hv/clinics', ClinicClass, {
  bulkUpdate: post('/bulk', 'clinicUpdateRequest', one(ClinicClass)),
  listClients: post('/list/clients', 'searchRequest', pageOf(ClinicListAggregationResultClass)),
  listClientsFilter: get('/list/clients-filter', one(ClientsOptionClass)),
  groupAnalytics: post('/group-analytics', 'request', one(ClinicAnalyticsClass)),
  getProgramService: get('/program-service/{id}', one(ClinicClass)),
  clinicWithParentSeq: get('/with-parent-seq/{id}', one(ClinicWithParentSeqClass)),
  logoDownloadUrl: post('/logo/download-url', 'avatarDownloadUrlInput', one(AvatarDownloadUrlOutputClass)),
  searchClinicList: post('/search-list', 'searchRequest', pageOf(LimitedClinicClass)),
  logoUpload: put('/program-service/{id}/co-brand-logo?photo', {}, one(CoBrandingLogoModificationClass)),
  logoDelete: del('/program-service/{id}/co-brand-logo', one(CoBrandingLogoModificationClass)),
  updateCoBrandName: put('/program-service/{id}/co-brand-name', 'coBrandConfig', one(ClinicClass)),
});

/**
 * Both list calls read aggregation results, not the ClinicAssignmentClass bound here; multiUpsert
 * does give a list of that class.
 */
export const clinicAssignment = service('ClinicAssignment', '/v1/hv/clinic-assignments', ClinicAssignmentClass, {
  list: post('/list', 'searchRequest', pageOf(ClinicAssignmentAggregationResultClass)),
  listClinics: post('/list/clinics', 'searchRequest', pageOf(ClinicListAggregationResultClass)),
  multiUpsert: post('/multi-upsert', 'request', listOf(ClinicAssignmentClass)),
});

/**
 * The three additions start from the organization's id. The employee list narrows it with a second
 * path value, medOrgId, so both are needed for that call.
 */
export const hvOrganization = service('HvOrganization', '/v1/hv/hv-organizations', HvOrganizationClass, {
  deletePrerequisites: get('/{id}/delete-prerequisites', one(HvOrganizationDeletePrerequisitesClass)),
  directMembersCount: get('/{id}/direct-members-count', one(DirectMembersCountClass)),
  getAssignedPatientEmployeeList: get('/{id}/assigned-patient-employee-list/{medOrgId}', listOf(EmployeeResponseClass)),
});
