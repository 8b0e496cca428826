import { type Patient, perPatient } from '../../patients.ts';
import type { Employee } from '../../staff.ts';
import { type Item, type Payload, senderOf, timetokenAt } from './items.ts';
import { seededItems } from './seed.ts';

/** A patient's one conversation with the care team, read markers included. */
export const conversationOf = perPatient((patient) => ({
  /** Oldest first. */
  items: seededItems(patient),
  /** The live transports. */
  listeners: new Set<(item: Item) => void>(),
}));

/** Later than all that the conversation has, also within one millisecond. */
export function nextTimetoken(patient: Patient) {
  const latest = BigInt(conversationOf(patient).items.at(-1)?.timestamp ?? 0);
  const now = BigInt(timetokenAt(Date.now()));
  return String(now > latest ? now : latest + 1n);
}

/** Stores an item and tells the patient's phones. */
export function post(patient: Patient, payload: Payload) {
  const item = { timestamp: nextTimetoken(patient), payload };
  const { items, listeners } = conversationOf(patient);
  items.push(item);
  for (const tell of [...listeners]) tell(item);
  return item;
}

/** A message of one of the care team, or without a sender of the system. */
export const postAs = (patient: Patient, sender: Employee | null, payload: Payload) =>
  post(patient, { ...senderOf(sender), ...payload });

/** What the transports say of a message: only that there is one. */
export const noticeOf = (patient: Patient, { payload }: Item): Payload => ({
  patient: patient.memberId,
  publisher: payload.publisher,
  ...(payload.type === 'ACK' && { type: 'ACK' }),
});
