/*
 * Turns raw sensor data into records: single readings, a series of points with its interval, and
 * the device tied to a member. CgmDataResponseClass nests its points, while CgmDeviceClass and
 * CgmReadingClass take id and timestamps from BaseModelClass.
 */
import { all, anyCode, code, date, flag, many, number, record, text, value } from '../core/record';
import { CgmModelEnum, IntervalEnum } from '../enumerations/cgm';
import { BaseModelClass } from './core';

export class CGMDataItemClass extends record({ value: number, displayTime: date }) {}

export class CgmDataResponseClass extends record({
  memberId: value,
  deviceType: anyCode,
  startDate: date,
  endDate: date,
  interval: code(IntervalEnum),
  data: many(CGMDataItemClass),
}) {}

export class PatientCgmStatusClass extends record({ isCGMEnabled: flag, cgmBrand: text, lastSeen: date }) {}

export class CgmDeviceClass extends record(BaseModelClass, {
  memberId: value,
  cgmModel: code(CgmModelEnum),
  cgmDeviceId: text,
  isLinked: flag,
  ...all(date, 'startTime', 'endTime', 'linkedAt', 'unlinkedAt'),
}) {}

/**
 * The key value is the reading and uses number; the imported reader of the same name serves
 * memberId.
 */
export class CgmReadingClass extends record(BaseModelClass, {
  memberId: value,
  deviceId: text,
  updatedTime: date,
  value: number,
  ...all(text, 'recordId', 'transmitterId', 'transmitterTicks', 'trend'),
  trendRate: number,
  ...all(text, 'unit', 'rateUnit', 'displayDevice', 'transmitterGeneration'),
}) {}
