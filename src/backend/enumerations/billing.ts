/*
 * Defines the texts for billable events and their review, for reports and invoices, and for the
 * time tracking events. Members are plain strings, so equal names in two sets, such as 'PENDING'
 * for report generation and report approval, compare as equal.
 */
import { type Code, codes } from './codes';

export const BillableEventStatusEnum = codes([
  'PROCESSING',
  'REVIEW_REQUIRED',
  'CONFIRMED',
  'MERGED_DROP',
  'SYSTEM_DROP',
  'REVIEW_EXPIRED',
]);
export type BillableEventStatusEnum = Code<typeof BillableEventStatusEnum>;

/**
 * 'RD_HC' is one value here, while `RoleTypeEnum` keeps 'RD' and 'HC' apart, so a role needs
 * mapping before it fits this type.
 */
export const TrackingEventRoleEnumType = codes(['RD_HC', 'CA', 'MD', 'MA', 'UNKNOWN']);
export type TrackingEventRoleEnumType = Code<typeof TrackingEventRoleEnumType>;

export const BillableSegmentSourceEnum = codes(['MANUAL', 'TRACKING', 'MERGED']);
export type BillableSegmentSourceEnum = Code<typeof BillableSegmentSourceEnum>;

/**
 * Each of these four values is also in `BillableEventStatusEnum`, so a process status can be
 * assigned to an event status. The reverse fails to compile because of 'MERGED_DROP' and
 * 'SYSTEM_DROP'.
 */
export const BillableProcessStatusEnum = codes(['PROCESSING', 'REVIEW_REQUIRED', 'CONFIRMED', 'REVIEW_EXPIRED']);
export type BillableProcessStatusEnum = Code<typeof BillableProcessStatusEnum>;

export const BillableReviewActionType = codes(['APPROVE', 'CORRECT_AND_APPROVE']);
export type BillableReviewActionType = Code<typeof BillableReviewActionType>;

/**
 * The steps are uneven: 15 to 20 spans five minutes, 20 to 35 spans fifteen. Neighbours share a
 * boundary such as 15, and the names do not tell which of the two owns it.
 */
export const BillableTimeSegmentEnum = codes([
  'TEN_MINUTES',
  'TEN_TO_FIFTEEN_MINUTES',
  'FIFTEEN_TO_TWENTY_MINUTES',
  'TWENTY_TO_THIRTY_FIVE_MINUTES',
  'THIRTY_FIVE_TO_FORTY_MINUTES',
  'FORTY_TO_FIFTY_FIVE_MINUTES',
  'FIFTY_FIVE_TO_SIXTY_MINUTES',
  'SIXTY_TO_ABOVE_MINUTES',
]);
export type BillableTimeSegmentEnum = Code<typeof BillableTimeSegmentEnum>;

export const ReportTypeEnum = codes([
  'CLAIM',
  'NON_BILLABLE',
  'FQHC_CLAIM',
  'INVOICE_SUMMARY',
  'INVOICE_ITEMIZED',
  'DUMP_REPORT',
  'MISSING_INFORMATION',
  'INDIVIDUAL_SUMMARY',
  'ADDITIONAL_CLAIM',
]);
export type ReportTypeEnum = Code<typeof ReportTypeEnum>;

export const ReportGenerateStatusEnum = codes(['PENDING', 'SUCCESS', 'FAILED']);
export type ReportGenerateStatusEnum = Code<typeof ReportGenerateStatusEnum>;

export const RowType = codes(['FOLDER', 'FILE']);
export type RowType = Code<typeof RowType>;

export const ReportApproveStatusEnum = codes(['PENDING', 'APPROVED']);
export type ReportApproveStatusEnum = Code<typeof ReportApproveStatusEnum>;

/**
 * Compare whole values: 'PAID' is also a part of 'UNPAID' and 'PARTIALLY_PAID', so a substring
 * test matches all three.
 */
export const InvoiceStatusEnum = codes(['UNPAID', 'PAID', 'PARTIALLY_PAID']);
export type InvoiceStatusEnum = Code<typeof InvoiceStatusEnum>;

export const TimeTrackingEventEnum = codes([
  'LOGIN',
  'LOGOUT',
  'COMPONENT_MOUNT',
  'COMPONENT_UNMOUNT',
  'IDLE',
  'ACTIVE',
  'HEARTBEAT',
  'INTERVENTION',
  'COMPLETE_TASK',
]);
export type TimeTrackingEventEnum = Code<typeof TimeTrackingEventEnum>;
