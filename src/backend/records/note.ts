import { anyCode, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { ProviderHiatusActionEnum, ProviderNoteTypeEnum } from '../enumerations/note';
import { CareNoteHistoryClass } from './alert';
import { OnCallForClass } from './careTeam';
import { BaseModelClass, InFilterClass, LimitedUserClass, PatientBaseClass } from './core';

export class CareNoteClass extends record(BaseModelClass, {
  memberId: value,
  createdBy: value,
  updatedBy: value,
  tags: list,
  content: text,
  histories: many(CareNoteHistoryClass),
  startTime: date,
  endTime: date,
  nonBillable: flag,
  isOfflineCall: flag,
  createdByUser: one(LimitedUserClass),
  tagsIn: one(InFilterClass),
}) {}

export class MemoClass extends record(BaseModelClass, {
  memberId: value,
  note: text,
  createdBy: value,
  updatedBy: value,
  createdByUser: one(LimitedUserClass),
  updatedByUser: one(LimitedUserClass),
}) {}

export class PostItClass extends record(BaseModelClass, {
  memberId: value,
  organizationId: value,
  note: text,
  createdBy: value,
  modifiedBy: value,
}) {}

export class OnCallClass extends record(BaseModelClass, {
  onCallFor: many(OnCallForClass),
  active: flag,
  taskOnCallFor: many(OnCallForClass),
  taskOnCallActive: flag,
}) {}

export class ProviderNoteClass extends record(PatientBaseClass, {
  organizationId: value,
  memberId: value,
  type: code(ProviderNoteTypeEnum),
  category: anyCode,
  content: text,
  hiatusCategories: list,
  hiatusStartDate: date,
  hiatusAction: code(ProviderHiatusActionEnum),
  tags: list,
  creatorRole: text,
  createdBy: value,
  modifiedBy: value,
  smartAlertId: value,
  smartAlertTaskType: text,
  smartAlertLevel: text,
  resumeDate: date,
  techCall: flag,
  pauseDuration: number,
  enrolledProgramId: value,
  patientHiatusStatusId: value,
}) {}
