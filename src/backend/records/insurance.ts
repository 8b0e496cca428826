/*
 * Models a patient's insurance: policies, eligibility checks, payers and prior authorisation
 * cases. InsuranceInfoClass is the common policy record; its request form adds a single case, its
 * response form a list of them. InsuranceSubmitFormClass nests both forms, and
 * InsuranceResponseClass extends it with details of the last update. Cases grow by inheritance
 * from PriorAuthCaseBaseClass to PriorAuthCaseClass and PriorAuthCaseRecordClass, so a field added
 * to the first appears in all three.
 */
import { all, anyCode, code, date, flag, list, many, map, number, one, record, text, value } from '../core/record';
import {
  BenefitOrderEnum,
  CptCodeUnitEnum,
  EligibilityStatusEnum,
  InsuranceRelationshipEnum,
  InsuranceSourceEnum,
  InsuranceVerificationStatusEnum,
  NoInsuranceCoverageReasonEnum,
  PriorAuthCaseStatusEnum,
} from '../enumerations/insurance';
import { BaseModelClass, LimitedUserClass, PatientBaseClass } from './core';

export class InsuranceInfoClass extends record({
  ...all(text, 'providerId', 'provider', 'policyNumber', 'wayStarInquiryId'),
  patientRelationship: code(InsuranceRelationshipEnum),
  eligibilityStatus: code(EligibilityStatusEnum),
  benefitOrder: code(BenefitOrderEnum),
  insuranceId: text,
}) {}

/**
 * reason is free text and reasonEnum a code from NoInsuranceCoverageReasonEnum; neither fills in
 * the other.
 */
export class NonCoveredClass extends record({
  isNonCovered: flag,
  reason: text,
  reasonEnum: code(NoInsuranceCoverageReasonEnum),
}) {}

/**
 * A summary of the latest case, read from its own raw fields. It isn't computed from a case list,
 * so it can lag behind unless the writer updates it with the case.
 */
export class PatientInsurance$PriorAuthorizationInfoClass extends record(BaseModelClass, {
  needPriorAuth: flag,
  latestCaseStatus: code(PriorAuthCaseStatusEnum),
  latestCaseId: value,
  latestCaseActionDate: date,
  latestCaseExpiredAt: date,
  latestCaseUpdatedAt: date,
}) {}

/**
 * hasCopay is a flag and copay a text, so an amount has to be parsed before it is used in a sum.
 */
export class PatientInsuranceClass extends record(PatientBaseClass, {
  insuranceInfoList: many(InsuranceInfoClass),
  result: text,
  submissionDate: date,
  priorAuth: one(PatientInsurance$PriorAuthorizationInfoClass),
  nonCovered: one(NonCoveredClass),
  note: text,
  markMedCareEligible: flag,
  hasCopay: flag,
  copay: text,
  deductible: text,
  insuranceVerificationStatus: code(InsuranceVerificationStatusEnum),
}) {}

export class EligibilityReportClass extends record(BaseModelClass, {
  patientId: value,
  eligibilityStatus: code(EligibilityStatusEnum),
  inquiryId: text,
  failReason: text,
  inquiredBy: value,
  ...all(text, 'shortHtml', 'fullHtml', 'eligibilityStartDate', 'eligibilityEndDate'),
  serviceDate: date,
  inquiredByUser: one(LimitedUserClass),
}) {}

export class InsurancePayerClass extends record(BaseModelClass, {
  wayStarPayerId: text,
  payerName: text,
  source: code(InsuranceSourceEnum),
}) {}

export class InsuranceProviderClass extends record(BaseModelClass, {
  ...all(text, 'payerId', 'payerName', 'description', 'clearingHouse'),
  hasCopay: flag,
  ...all(text, 'copay', 'deductible', 'nameNear', 'descriptionNear'),
}) {}

/**
 * Start and expiry appear twice: authStartDate and authExpiredDate use the date reader, while
 * localStartDate and localExpiredDate stay text. Setting one pair leaves the other unchanged.
 */
export class PriorAuthCaseBaseClass extends record({
  status: code(PriorAuthCaseStatusEnum),
  submissionDate: date,
  approvalDate: date,
  comment: text,
  authorizationNumber: text,
  cptCodeCategory: code(CptCodeUnitEnum),
  cptCodes: map,
  authStartDate: date,
  authExpiredDate: date,
  deniedDate: date,
  deniedReason: text,
  localStartDate: text,
  localExpiredDate: text,
}) {}

export class PriorAuthCaseClass extends record(PriorAuthCaseBaseClass, { needPriorAuth: flag }) {}

export class InsuranceInfoRequestClass extends record(InsuranceInfoClass, { priorAuthCase: one(PriorAuthCaseClass) }) {}

/**
 * needPriorAuth exists on the policy and again on each listed case, as separate values.
 */
export class InsuranceInfoResponseClass extends record(InsuranceInfoClass, {
  priorAuthCaseList: many(PriorAuthCaseClass),
  needPriorAuth: flag,
}) {}

export class InsuranceSubmitFormClass extends record({
  memberId: text,
  insuranceInfoRequests: many(InsuranceInfoRequestClass),
  insuranceInfoResponses: many(InsuranceInfoResponseClass),
  nonCovered: one(NonCoveredClass),
  markMedCareEligible: flag,
  note: text,
}) {}

/**
 * Declares the update fields itself, because the form it extends isn't based on BaseModelClass and
 * brings none.
 */
export class InsuranceResponseClass extends record(InsuranceSubmitFormClass, {
  updatedBy: value,
  updatedByUser: one(LimitedUserClass),
  updatedAt: date,
}) {}

export class PriorAuthCountResponseClass extends record({
  ...all(number, 'needAttentionCount', 'approvedCount', 'needSubmitCount', 'pendingResultCount', 'deniedCount'),
}) {}

/**
 * One row of a case list: the case fields are inherited, and member, provider and primary
 * insurance are copied in flat or nested beside them. latestCaseId is text here but uses the value
 * reader in PatientInsurance$PriorAuthorizationInfoClass, so don't assume equal types when
 * comparing them.
 */
export class PriorAuthCaseRecordClass extends record(PriorAuthCaseClass, {
  memberId: text,
  memberName: text,
  enrolledStatus: anyCode,
  primaryInsurance: one(InsuranceInfoClass),
  statusUpdatedAt: date,
  caseHistoryCount: number,
  ...all(text, 'mrn', 'gender', 'dateOfBirth', 'providerId', 'latestCaseId', 'providerName'),
  icdCodes: list,
  insuranceId: text,
}) {}
