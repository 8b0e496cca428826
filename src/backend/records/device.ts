/*
 * Describes the devices patients use: what is assigned, what is on loan, how a connected device is
 * configured and how assignments changed. AssignDeviceInfoClass is the common description of a
 * device, grouped by vital type in DeviceAssignmentClass, which PatientDeviceClass lists in turn.
 * DeviceAssignmentHistoryClass is shared by loaned, connected and patient devices, so a change to
 * it reaches all three.
 */
import { all, anyCode, code, date, flag, many, number, one, record, text, value } from '../core/record';
import { MonitorMethodEnum } from '../enumerations/app';
import { CuffSizeEnum, DeviceDeliveryMethodEnum, LoanDeviceStatusEnum } from '../enumerations/device';
import { BaseModelClass, InFilterClass, PatientBaseClass } from './core';
import { PatientClass } from './patient';
import { AddressClass } from './shared';

export class AssignDeviceInfoClass extends record({
  deviceId: text,
  deviceType: anyCode,
  deviceModel: anyCode,
  deviceMethod: anyCode,
  deviceFirmware: text,
  deviceHardware: text,
  accessedAt: date,
  pairTime: date,
  cuffSize: code(CuffSizeEnum),
  deviceLanguage: text,
  bpReadOut: flag,
}) {}

export class PatientDeviceEntityClass extends record({
  patient: one(PatientClass),
  devices: many(AssignDeviceInfoClass),
}) {}

/**
 * cuffSize exists here and again on each nested device, and nothing here keeps the two equal.
 */
export class DeviceAssignmentClass extends record({
  vitalType: anyCode,
  monitorMethod: code(MonitorMethodEnum),
  cuffSize: code(CuffSizeEnum),
  devices: many(AssignDeviceInfoClass),
}) {}

export class DeviceAssignmentHistoryClass extends record(PatientBaseClass, {
  deviceId: text,
  action: anyCode,
  memberId: value,
}) {}

export class LoanDeviceClass extends record(PatientBaseClass, {
  serialNumber: text,
  deviceId: text,
  deviceType: text,
  history: many(DeviceAssignmentHistoryClass),
  status: code(LoanDeviceStatusEnum),
  appVersion: text,
  memberId: value,
  osVersion: text,
  deviceIdNear: text,
}) {}

/**
 * Reads deviceList and loanDevices as separate lists, so a search through a patient's devices has
 * to look in both. deviceIdIn is a condition at the top level, while the ids are nested.
 */
export class PatientDeviceClass extends record(PatientBaseClass, {
  deviceList: many(DeviceAssignmentClass),
  history: many(DeviceAssignmentHistoryClass),
  deviceDeliveryMethod: code(DeviceDeliveryMethodEnum),
  patientTechLevel: anyCode,
  saveAddress: flag,
  shippingAddress: one(AddressClass),
  loanDevices: many(LoanDeviceClass),
  deviceIdIn: one(InFilterClass),
}) {}

/**
 * Here cuffSize is read with anyCode, not tied to CuffSizeEnum as in AssignDeviceInfoClass.
 */
export class IotDeviceClass extends record(BaseModelClass, {
  deviceId: text,
  position: number,
  isActive: flag,
  memberId: value,
  deviceType: anyCode,
  language: text,
  accessedAt: date,
  brand: text,
  history: many(DeviceAssignmentHistoryClass),
  cuffSize: anyCode,
}) {}

export class IotDeviceConfigClass extends record(BaseModelClass, {
  deviceId: text,
  deviceStatus: anyCode,
  name: text,
  deviceModel: anyCode,
  language: text,
  volume: number,
  lastSeenAt: date,
  deviceIdNear: text,
  deviceModelIn: one(InFilterClass),
  battery: number,
  ...all(text, 'bpStandard', 'bpUnit', 'countryId', 'dateFormat', 'firmwareVersion'),
  isActive: flag,
  ...all(text, 'latitude', 'longitude', 'protocol', 'temperatureUnit'),
  timbre: number,
  timeFormat: number,
  timezone: text,
}) {}

export class PatientDeviceStatusClass extends record({ devices: many(IotDeviceClass) }) {}
