/*
 * Defines the texts for medication types, reasons for declining reminders and the reminder log.
 */
import { type Code, codes } from './codes';

/**
 * 'supplement' is lower case beside two upper case values, so changing the case of input before
 * comparing would break one or the other.
 */
export const MedicationTypeEnum = codes(['BP', 'BG', 'supplement']);
export type MedicationTypeEnum = Code<typeof MedicationTypeEnum>;

export const MedicationReminderDeclineReasonEnum = codes([
  'FEELS_REMINDERS_ARE_UNNECESSARY',
  'FINDS_REMINDERS_DISTURBING_OR_INCONVENIENT',
  'PREFERS_MANUAL_TRACKING_OR_SELF_MANAGEMENT',
  'ALREADY_HAS_OTHER_REMINDER_SYSTEM_IN_PLACE',
  'PATIENT_DOES_NOT_HAVE_ANY_PRESCRIBED_MEDICATIONS_NO_NEED',
  'NOT_APPLICABLE_CELLULAR_DEVICE',
  'MEDICATION_REMINDERS_NOT_DISCUSSED',
]);
export type MedicationReminderDeclineReasonEnum = Code<typeof MedicationReminderDeclineReasonEnum>;

/**
 * Only the first letter is a capital, and the text is matched as written: 'TAKEN' equals neither
 * value.
 */
export const MedicationReminderLogStatus = codes(['Skipped', 'Taken']);
export type MedicationReminderLogStatus = Code<typeof MedicationReminderLogStatus>;
