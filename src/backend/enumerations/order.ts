/*
 * Defines the texts for the state of an order and the items it can hold.
 */
import { type Code, codes } from './codes';

export const OrderStatusEnum = codes(['APPROVED', 'PICKED_UP', 'REJECTED']);
export type OrderStatusEnum = Code<typeof OrderStatusEnum>;

/**
 * 'RM8_HOTSPOT' and 'LOAN_DEVICE' are device models as well, but most items are not, so an item
 * cannot be used as a `DeviceModelEnum`.
 */
export const OrderItemEnum = codes([
  'BLOOD_GLUCOSE_SUPPLY',
  'OSMI_CUFF',
  'RM8_CUFF',
  'RM8_ROUTER',
  'RM8_HOTSPOT',
  'REWARD_ITEM',
  'ORLIX_SUCRA',
  'ORLIX_OSMI',
  'ORLIX_LIMPA',
  'ORLIX_VEXA',
  'ORLIX_AERIN',
  'LOAN_DEVICE',
  'CELLULAR_PYLO',
  'CELLULAR_BIOLAND',
  'A1C',
  'OTHER',
]);
export type OrderItemEnum = Code<typeof OrderItemEnum>;
