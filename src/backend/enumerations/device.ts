/*
 * Defines the texts for cuff sizes, device assignment, delivery, loan state and device models.
 */
import { type Code, codes } from './codes';

export const CuffSizeEnum = codes(['MINI', 'STANDARD', 'LARGE', 'EXTRA_LARGE']);
export type CuffSizeEnum = Code<typeof CuffSizeEnum>;

/**
 * Shares no value with `LoanDeviceStatusEnum`, so the compiler rejects a loan state where an
 * assignment state is required.
 */
export const DeviceStatusEnum = codes(['ASSIGN', 'UNASSIGN', 'LOST']);
export type DeviceStatusEnum = Code<typeof DeviceStatusEnum>;

export const DeviceDeliveryMethodEnum = codes(['SHIP', 'PICK_UP']);
export type DeviceDeliveryMethodEnum = Code<typeof DeviceDeliveryMethodEnum>;

export const LoanDeviceStatusEnum = codes(['IN_USE', 'AVAILABLE']);
export type LoanDeviceStatusEnum = Code<typeof LoanDeviceStatusEnum>;

/**
 * Not every entry is a specific model: 'UNKNOWN', 'LOAN_DEVICE' and 'EXERCISE' are values too and
 * turn up in `valuesOf`, so a list of models to choose from has to filter them.
 */
export const DeviceModelEnum = codes([
  'UNKNOWN',
  'IPAD_MINI',
  'RD6',
  'RF2',
  'BP7250',
  'RM8',
  'RM8_HOTSPOT',
  'LOAN_DEVICE',
  'QC3',
  'QA7',
  'QA9',
  'QC6',
  'QC8',
  'XP7',
  'WL4',
  'WN8',
  'WN9',
  'WL6',
  'YT6',
  'YT9C',
  'MX_615_LTE',
  'BIOLAND',
  'EXERCISE',
  'RK_770WX',
  'RM9',
  'RD4',
]);
export type DeviceModelEnum = Code<typeof DeviceModelEnum>;
