import { all, anyCode, code, codeList, date, flag, list, many, number, one, record, text, value } from '../core/record';
import {
  FrequencyDisplayType,
  MedicationInstructionEnum,
  MedicationRouteEnum,
  MedicationStatusEnum,
} from '../enumerations/app';
import { MedicationTypeEnum } from '../enumerations/medication';
import { DateRangeFilterClass, PatientBaseClass } from './core';

export class MedicationTakingDetailClass extends record({
  medicationId: text,
  medicationName: text,
  dosage: text,
  type: anyCode,
  medicationTypes: list,
  instructionEnum: anyCode,
  scheduledTs: number,
}) {}

export class MedicationHistoryItemClass extends record({
  modifiedAt: date,
  name: text,
  dosage: list,
  instruction: text,
  active: flag,
  originalValue: text,
  newValue: text,
  field: text,
}) {}

export class Medication$ReminderDetailClass extends record({ hour: number, minute: number }) {}

export class MedicationClass extends record(PatientBaseClass, {
  memberId: value,
  name: text,
  type: code(MedicationRouteEnum),
  healthCondition: anyCode,
  dosage: list,
  isSameDosage: flag,
  note: text,
  active: flag,
  histories: many(MedicationHistoryItemClass),
  startDate: date,
  endDate: date,
  otherMD: flag,
  status: code(MedicationStatusEnum),
  instruction: code(MedicationInstructionEnum),
  frequency: code(FrequencyDisplayType),
  reminders: many(Medication$ReminderDetailClass),
  visitId: value,
  endDateRange: one(DateRangeFilterClass),
  ...all(flag, 'isEnded', 'duplicate', 'conflict', 'confirmed'),
  dictionaryId: value,
  medicationType: codeList(MedicationTypeEnum),
}) {}
