import {
  all,
  anyCode,
  code,
  codeList,
  date,
  flag,
  list,
  many,
  number,
  one,
  record,
  text,
  toRecords,
  typedList,
  value,
} from '../core/record';
import { RoleTypeEnum } from '../enumerations/core';
import {
  AddOnServiceEnum,
  AlternativeDeviveType,
  BillingFeeModelEnum,
  BillingGenerationEnum,
  ClinicStatus,
  InvoiceCycleEnum,
  MedicalOrganizationStatus,
  MedicalOrganizationType,
  OrganizationTypeEnum,
} from '../enumerations/organization';
import { DailyPatientNumClass, MonthlyEnrollGoalItemClass } from './analytics';
import { BaseModelClass, ImageSchemaClass, InFilterClass, NeFilterClass } from './core';
import { AddressClass, FileInfoClass, LimitedClinicClass, MiniOrganizationClass } from './shared';

export class MedicalOrganizationAssignmentClass extends record(BaseModelClass, {
  ...all(value, 'medicalOrgId', 'careGroupId', 'careCenterId', 'careDivisionId', 'rootId'),
  deleted: flag,
  ...all(one(InFilterClass), 'medicalOrgIdIn', 'careGroupIdIn', 'careCenterIdIn', 'careDivisionIdIn', 'rootIdIn'),
  medicalOrganization: one(LimitedClinicClass),
  careGroup: one(MiniOrganizationClass),
  deletedNe: one(NeFilterClass),
}) {}

export class MedicalOrganizationProfileClass extends record({
  businessName: text,
  alias: value,
  ...all(text, 'description', 'phone', 'address', 'address2'),
  addresses: many(AddressClass),
  ...all(text, 'state', 'city', 'zip', 'timezone', 'orgNumber'),
}) {}

export class BillingEntityClass extends record({
  billingEntityName: text,
  netSuiteCustomerId: text,
  businessAddress: one(AddressClass),
  addressName: text,
  officeNpi: text,
  taxId: text,
  medicalOrgRecipientsEmails: list,
  orlixInternalRecipientsEmails: list,
  orlixInternalCCRecipientsEmails: list,
  otherNetSuiteCustomerId: text,
}) {}

export class CodeCapClass extends record({ code: text, capUnits: number }) {}

export class PerCodeFeeModelClass extends record({
  ...all(text, 'dataServiceFee', 'first20MinutesFee', 'moreThan40MinutesFee', 'cgmServiceFee'),
}) {}

export class UnitFeeModelClass extends record({ unitFee: text }) {}

export class BillingFeeModelClass extends record({
  type: code(BillingFeeModelEnum),
  perCode: one(PerCodeFeeModelClass),
  pmapm: one(UnitFeeModelClass),
  pbpm: one(UnitFeeModelClass),
  pepm: one(UnitFeeModelClass),
  codes: many(CodeCapClass),
  invoiceCycle: code(InvoiceCycleEnum),
  isReportRequiredForInsurance: flag,
  billingGeneration: code(BillingGenerationEnum),
}) {}

export class ProgramParticipationClass extends record({
  name: anyCode,
  consentFormId: value,
  templateGroupName: text,
  consentFormLanguages: list,
}) {}

export class CoBrandConfigClass extends record({ coBrandName: text, logo: one(ImageSchemaClass) }) {}

export class ServiceConfigClass extends record({
  inClinicInventory: flag,
  callCenterLocalNumber: text,
  nonSmartPhoneAlternatives: codeList(AlternativeDeviveType),
  coBrandConfig: one(CoBrandConfigClass),
}) {}

export class CareQualityStatusClass extends record({
  agreedToJoin: flag,
  fileInfo: one(FileInfoClass),
  signedDate: date,
}) {}

export class EhrClinicClass extends record(MedicalOrganizationProfileClass, {
  id: text,
  ehr: anyCode,
  departments: typedList,
}) {
  override get departments(): EhrClinicClass[] | null | undefined {
    return toRecords(super.departments, EhrClinicClass);
  }
}

export class IntegrationFeatureClass extends record({
  ehrServiceProvider: anyCode,
  isReferralEnabled: flag,
  isAutoBillingEnabled: flag,
  athenaPracticeId: text,
  athenaDepartments: many(EhrClinicClass),
}) {}

export class CareServiceConfigClass extends record({
  ...all(
    flag,
    'medicalAlertTrigger',
    'complianceAlertTrigger',
    'onboardingTodoTrigger',
    'mtprTrigger',
    'sendAutoMessageTrigger',
    'foodLogTrigger',
    'messageTrigger',
  ),
}) {}

export class MedicalOrganizationClass extends record(BaseModelClass, {
  type: code(MedicalOrganizationType),
  profile: one(MedicalOrganizationProfileClass),
  billingEntity: one(BillingEntityClass),
  feeModel: one(BillingFeeModelClass),
  status: code(MedicalOrganizationStatus),
  programParticipation: many(ProgramParticipationClass),
  addOnServices: codeList(AddOnServiceEnum),
  serviceConfig: one(ServiceConfigClass),
  careServiceConfig: one(CareServiceConfigClass),
  enableSharePatientAccess: flag,
  staffList: list,
  careQualityStatus: one(CareQualityStatusClass),
  careQualityHistory: many(CareQualityStatusClass),
  ehr: anyCode,
  integrationFeature: one(IntegrationFeatureClass),
  createdBy: value,
  updatedBy: value,
  migratedAt: date,
  isSaasModel: flag,
  terminationInitiatedDate: date,
  terminationDate: date,
  source: text,
  staffIn: one(InFilterClass),
  typeIn: one(InFilterClass),
  statusIn: one(InFilterClass),
  businessNameNear: text,
  aliasNear: text,
  orgNumberNear: text,
  orgNumberIn: one(InFilterClass),
  careUnit: one(MiniOrganizationClass),
  ...all(text, 'stateNear', 'cityNear', 'name', 'nameNear', 'fullNameNear'),
  complianceAlertTriggerNe: one(NeFilterClass),
  mtprTriggerNe: one(NeFilterClass),
}) {}

export class ClinicClass extends record(MedicalOrganizationClass, {
  ...all(text, 'nickNameNear', 'stateNear', 'cityNear', 'sequenceNumberNear'),
  timezoneIn: one(InFilterClass),
  patientLanguagesIn: one(InFilterClass),
}) {}

export class HvOrganizationClass extends record(BaseModelClass, {
  name: text,
  organizationType: code(OrganizationTypeEnum),
  ...all(value, 'parentId', 'careDivisionId', 'careCenterId', 'rootId'),
  deleted: flag,
  ...all(
    one(InFilterClass),
    'parentIdIn',
    'careDivisionIdIn',
    'careCenterIdIn',
    'languageIn',
    'organizationTypeIn',
    'nameIn',
  ),
  nameNear: text,
  deletedNe: one(NeFilterClass),
}) {}

export class ClinicAssignmentClass extends MedicalOrganizationAssignmentClass {}

export class ClinicAssignmentAggregationResultClass extends record(ClinicAssignmentClass, {
  clinic: one(ClinicClass),
  organization: one(HvOrganizationClass),
}) {}

export class ClinicAnalyticsClass extends record(BaseModelClass, {
  clinicId: value,
  ...all(
    number,
    'enrolledPatientNum',
    'potentialPatientNum',
    'enrolledPctTotal',
    'newPatientNumThisMonth',
    'monthlyEnrollGoal',
    'enrolledPctThisMonth',
  ),
  monthlyEnrollGoalList: many(MonthlyEnrollGoalItemClass),
  newPatientNumLastMonth: number,
  newPatientNum: number,
  dailyPatientNums: many(DailyPatientNumClass),
}) {}

export class ClinicListAggregationResultClass extends record({
  id: value,
  clinic: one(ClinicClass),
  careGroups: many(HvOrganizationClass),
  clinicAnalytics: one(ClinicAnalyticsClass),
}) {}

export class ClientsOptionClass extends record({
  careGroups: list,
  patientLanguages: list,
  clinicStatus: codeList(ClinicStatus),
}) {}

export class ClinicWithParentSeqClass extends record(ClinicClass, { parentSequenceNumber: text }) {}

export class AvatarDownloadUrlOutputClass extends record({ fileKey: text, url: text }) {}

export class CoBrandingLogoModificationClass extends record({
  id: text,
  logoBefore: one(ImageSchemaClass),
  logoAfter: one(ImageSchemaClass),
}) {}

export class RemoveAssociationCheckResponseClass extends record({ id: value, removable: flag }) {}

export class CareGroupAssociatedMapClass extends record({
  clinicIds: list,
  careGroup: one(MiniOrganizationClass),
  limitedClinics: many(LimitedClinicClass),
}) {}

export class RemoveRoleValidationResponseClass extends record({
  roles: list,
  limitedClinics: many(LimitedClinicClass),
  careGroups: many(HvOrganizationClass),
  careGroupAssociatedMaps: many(CareGroupAssociatedMapClass),
}) {}

export class OrganizationClass extends record(BaseModelClass, {
  ...all(text, 'name', 'brandedName', 'internalName', 'description', 'identifier', 'parentId'),
  active: flag,
  systemNote: text,
}) {}

export class HvOrganizationDeletePrerequisitesClass extends record({
  exists: flag,
  allow_deleted_type: flag,
  no_children: flag,
}) {}

export class RoleCountClass extends record({ roleType: code(RoleTypeEnum), count: number }) {}

export class DirectMembersCountClass extends record({ total: number, roles: many(RoleCountClass) }) {}
