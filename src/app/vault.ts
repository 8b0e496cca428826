import { sessionVault } from '#/auth/sessionVault';
import type { CarePlanState } from '#/features/carePlan/carePlanSlice';
import { withoutMeetingPasswords } from '#/features/carePlan/visitList';
import { persistedChat } from '#/features/chat/chatSlice';
import { joinStoredMeasurements, persistedMeasurements } from '#/measurement/readings/snapshots';
import type { MeasurementsState } from '#/measurement/readings/state';
import type { PersistedKey, Stored, Vault } from '#/store/persistence';

/** Slices that hold one patient's data and nothing else that must last. Those that file it per patient aren't here. */
const ONE_PATIENTS: PersistedKey[] = [
  'userDevices',
  'foodDiary',
  'symptomLog',
  'carePlan',
  'thresholds',
  'tasks',
  'userProfile',
  'chart',
  'chat',
  'photo',
  'takeMedications',
  'appRating',
  'tips',
  'points',
  'challenge',
  'insuranceCard',
  'orderSupplies',
  'mhr',
];

/**
 * Slices are written one after the other: an app that was killed during a change of patients has the session of one
 * beside the messages of the other, which would go out in the wrong name.
 */
function withoutOtherPatients(stored: Stored, unread: Set<PersistedKey>): Stored {
  const own: Partial<Record<PersistedKey, unknown>> = { ...stored };
  for (const key of ONE_PATIENTS) {
    const { storedFor, ...slice } = (stored[key] ?? {}) as { storedFor?: string | null };
    if (storedFor === undefined) continue;
    if (storedFor === null || storedFor === stored.auth?.lastLoggedInUserId) {
      own[key] = slice;
      continue;
    }
    delete own[key];
    // Whose the phone is will show at the next start.
    if (unread.has('auth')) unread.add(key);
  }
  return own as Stored;
}

/** Keeps out of plain storage the secrets (the session's, the chat's keys, the meetings' passwords), and what can be loaded again. */
const conceal: Vault['conceal'] = (key, slice, state) => {
  if (key === 'carePlan') return withoutMeetingPasswords(slice as CarePlanState);
  if (key === 'chat') return persistedChat(state.chat);
  if (key === 'measurements') return persistedMeasurements(slice as MeasurementsState);
  return sessionVault.conceal(key, slice, state);
};

export const vault: Vault = {
  ...sessionVault,
  conceal: (key, slice, state) => {
    const record = conceal(key, slice, state);
    return ONE_PATIENTS.includes(key) ? { ...(record as object), storedFor: state.auth.lastLoggedInUserId } : record;
  },
  reveal: async (stored, unread) => withoutOtherPatients(await sessionVault.reveal(stored, unread), unread),
  joinReadings: joinStoredMeasurements,
};
