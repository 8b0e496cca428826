import { anyCode, code, flag, many, one, record, text, value } from '../core/record';
import { CuffSizeEnum } from '../enumerations/device';
import { OrderStatusEnum } from '../enumerations/order';
import { InFilterClass, PatientBaseClass } from './core';
import { AddressClass, PhoneClass } from './shared';

export class ShipToClass extends record({
  name: text,
  fullName: text,
  phone: one(PhoneClass),
  address: one(AddressClass),
}) {}

export class OrderItemClass extends record({
  orderName: anyCode,
  cuffSize: code(CuffSizeEnum),
  deviceId: text,
  reason: text,
  rewardTitle: text,
}) {}

export class OrderClass extends record(PatientBaseClass, {
  memberId: value,
  orderPlanType: text,
  orderNumber: text,
  templateId: value,
  status: code(OrderStatusEnum),
  shipTo: one(ShipToClass),
  phone: one(PhoneClass),
  pickupLocation: text,
  amount: text,
  note: text,
  organizationId: value,
  pickup: flag,
  orderByName: text,
  orderItems: many(OrderItemClass),
  orderNamesIn: one(InFilterClass),
  orderFromPortal: flag,
}) {}

export class OrderStagingClass extends record(PatientBaseClass, {
  memberId: value,
  orderPlanType: text,
  note: text,
  pickup: flag,
  orderItems: one(OrderItemClass),
  orderByName: text,
}) {}
