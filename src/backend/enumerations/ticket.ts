/*
 * Holds ticket states and the kinds of history entry as code lists with types derived from them.
 */
import { type Code, codes } from './codes';

export const TicketStatusEnum = codes(['OPEN', 'RESOLVED', 'CLOSED']);
export type TicketStatusEnum = Code<typeof TicketStatusEnum>;

/**
 * RESOLVE differs from the status RESOLVED while CLOSED equals its status, so history codes can't
 * be compared directly with TicketStatusEnum.
 */
export const TicketHistoryEnum = codes([
  'CREATE',
  'REOPEN',
  'RESOLVE',
  'DESCRIPTION',
  'DUE_DATE',
  'PATIENT_NAME',
  'PRIORITY',
  'ASSIGN',
  'ADD_COMMENT',
  'EDIT_COMMENT',
  'DELETE_COMMENT',
  'CLOSED',
]);
export type TicketHistoryEnum = Code<typeof TicketHistoryEnum>;
