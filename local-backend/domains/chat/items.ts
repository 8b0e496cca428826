import { type Employee, fullName } from '../../staff.ts';

export interface Payload {
  type?: string;
  text?: string;
  publisher?: string;
  [field: string]: unknown;
}

export interface Item {
  /** A timetoken: ten-thousandths of a millisecond, as text. */
  timestamp: string;
  payload: Payload;
}

export const timetokenAt = (milliseconds: number) => `${Math.floor(milliseconds)}0000`;

export const senderOf = (sender: Employee | null) =>
  sender
    ? { publisher: sender.id, displayName: fullName(sender), role: sender.roles[0] }
    : { publisher: 'system', displayName: 'Halvora' };

/** Stands for the back end's address, which only a request tells. */
export const ORIGIN = '{origin}';

export const withOrigin = <T>(record: T, origin: string): T =>
  JSON.parse(JSON.stringify(record).replaceAll(ORIGIN, origin));
