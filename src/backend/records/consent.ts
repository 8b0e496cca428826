/*
 * Describes consent data as records: templates and their groups, the consent of one patient, and
 * the outcome of sending consents in a batch. ConsentTemplateClass carries a groupId instead of a
 * nested group, so the two have to be joined elsewhere. The upload and batch results both nest
 * FileDownloadUrlOutputClass for their file.
 */
import { all, code, date, flag, list, one, record, text, value } from '../core/record';
import { ConsentFormType, ConsentStatusEnum, SignatureCollectionMethodEnum } from '../enumerations/app';
import { RevenueModelCategoryEnum } from '../enumerations/consent';
import { BaseModelClass, InFilterClass, LimitedUserClass } from './core';
import { FileInfoClass, LimitedClinicClass } from './shared';

export class FileDownloadUrlOutputClass extends record({ fileKey: text, url: text, fileName: text }) {}

export class UploadPatientListResultClass extends record({
  fileDownloadUrlOutput: one(FileDownloadUrlOutputClass),
  patientIdList: list,
}) {}

export class BatchConsentResultClass extends record(BaseModelClass, {
  ptDownloadFileOutput: one(FileDownloadUrlOutputClass),
  medicalOrgId: value,
  patientIdList: list,
  sentAt: date,
  medicalOrg: one(LimitedClinicClass),
  medicalOrgIdsIn: one(InFilterClass),
}) {}

export class ConsentTemplateClass extends record(BaseModelClass, {
  title: text,
  language: text,
  groupId: value,
  ...all(text, 'content', 'template', 'appTemplate', 'templateWithTerm', 'version', 'note'),
  effectiveDate: date,
}) {}

/**
 * consentType is tied to SignatureCollectionMethodEnum and formType to ConsentFormType, so their
 * codes aren't interchangeable. organizationId and organizationIds are read separately; setting
 * one doesn't fill the other.
 */
export class PatientConsentClass extends record(BaseModelClass, {
  memberId: value,
  status: code(ConsentStatusEnum),
  provider: one(LimitedUserClass),
  consentType: code(SignatureCollectionMethodEnum),
  formType: code(ConsentFormType),
  effectiveDate: date,
  signatureAt: date,
  content: text,
  fileInfo: one(FileInfoClass),
  source: text,
  consent: flag,
  date: date,
  isDischarged: flag,
  enrolledBy: value,
  consentTitle: text,
  consentSubTitle: text,
  templateTitle: text,
  updatedConsent: flag,
  batchSentConsent: flag,
  organizationId: value,
  organizationIds: list,
}) {}

export class TemplateGroupClass extends record(BaseModelClass, {
  name: text,
  revenueModel: code(RevenueModelCategoryEnum),
  addOnServiceList: list,
  programCategory: list,
  programCategoryIn: one(InFilterClass),
  revenueModelIn: one(InFilterClass),
  addOnServiceIn: one(InFilterClass),
}) {}

/**
 * Inherits the fields and the In conditions of TemplateGroupClass, and through it those of
 * BaseModelClass.
 */
export class ConsentFormClass extends record(TemplateGroupClass, { languages: list }) {}
