/*
 * Maps the exchange with external health record systems: job records, organisation mappings and
 * the bodies of patient requests. EhrOrgDetailClass describes an organisation and a department
 * alike, since EhrOrgMappingWithDetailClass nests it for both.
 */
import { all, code, flag, number, one, record, text, value } from '../core/record';
import { EhrJobTypeEnum, JobStatusEnum } from '../enumerations/ehr';
import { BaseModelClass } from './core';

/**
 * Two statuses share JobStatusEnum and have an error text each, so one side of a job can fail
 * while the other succeeds.
 */
export class EhrJobRecordClass extends record(BaseModelClass, {
  jobId: text,
  index: number,
  jobType: code(EhrJobTypeEnum),
  hvJobStatus: code(JobStatusEnum),
  pelbrookJobStatus: code(JobStatusEnum),
  ...all(text, 'hvError', 'pelbrookError', 'memberId', 'ehr', 'ehrOrgId', 'ehrDepartmentId', 'ehrUserId'),
}) {}

export class EhrOrgDetailClass extends record({
  id: number,
  ...all(text, 'ehr', 'ehrOrgId', 'name', 'address', 'city', 'state', 'zipcode', 'ehrParentOrgId'),
}) {}

export class EhrOrgMappingWithDetailClass extends record({
  id: number,
  ehr: text,
  ehrOrgId: text,
  ehrOrgInformation: one(EhrOrgDetailClass),
  ehrDepartmentId: text,
  ehrDepartmentInformation: one(EhrOrgDetailClass),
  hvOrgId: text,
  isDefault: flag,
}) {}

export class PatientRequestClass extends record({
  ehrOrgId: value,
  ehrDepartmentId: text,
  ehrPatientId: value,
  ehrPatientSecondaryId: text,
  ehrProviderId: value,
  ehrProviderSecondaryId: text,
}) {}

/**
 * Adds the hv ids to the ehr ids inherited from PatientRequestClass.
 */
export class ReferPatientReqBodyClass extends record(PatientRequestClass, {
  ...all(text, 'hvPatientId', 'hvProviderId', 'hvClinicId', 'hvPrimaryProviderId', 'hvReferralProviderId'),
}) {}
