/*
 * Supplies small records that patient, reward, task, ticket, transcription and visit records nest.
 * It imports the record helpers and enumerations but no other record module, which keeps it free
 * of import cycles; since nested classes are needed while modules load, that is worth preserving.
 */
import { all, anyCode, code, date, flag, number, record, text, value } from '../core/record';
import { ClinicStatus, MedicalOrganizationStatus } from '../enumerations/organization';
import { GenderEnum } from '../enumerations/patient';

/**
 * bmi is stored next to value and not recomputed from it, so a new weight leaves the old bmi in
 * place unless both are supplied.
 */
export class WeightClass extends record({ value: number, unit: text, bmi: number, source: anyCode, updatedAt: date }) {}

export class HeightClass extends record({ value: number, unit: text }) {}

/**
 * The digits are text because a number would lose leading zeros: 0123 would become 123.
 */
export class PhoneClass extends record({
  countryCode: text,
  areaCode: text,
  number: text,
  verified: flag,
  isPrimary: flag,
  isPrivate: flag,
  type: anyCode,
  canUseForLogin: flag,
  isSmartPhone: flag,
}) {}

/**
 * address is one text here, unlike the structured AddressClass, so the two cannot be swapped.
 */
export class LimitedClinicClass extends record({
  ...all(text, 'id', 'businessName', 'alias', 'orgNumber', 'address', 'address2', 'state', 'city', 'timezone'),
  medicalOrgStatus: code(MedicalOrganizationStatus),
  enableShareAccess: flag,
  isMyClinics: flag,
  sequenceNumber: text,
  nickName: text,
  clinicStatus: code(ClinicStatus),
}) {}

export class BloodGlucoseClass extends record({ value: number, unit: text }) {}

export class FileInfoClass extends record({ fileName: text, bucket: text, fileKey: text }) {}

export class LimitedPatientClass extends record({
  id: value,
  firstName: text,
  lastName: text,
  gender: code(GenderEnum),
  birthday: text,
  timezone: text,
  clinicId: value,
}) {}

export class MiniProviderClass extends record({ name: text, id: value }) {}

export class MiniOrganizationClass extends record({ ...all(text, 'id', 'name', 'businessName', 'orgNumber') }) {}

export class PatientAssignedHistoryClass extends record({ assignedToRD: text, start: date, end: date }) {}

export class AddressClass extends record({
  ...all(text, 'type', 'streetName', 'streetNumber', 'floor', 'unit', 'city', 'state', 'country', 'postCode'),
}) {}
