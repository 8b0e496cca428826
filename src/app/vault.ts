import { sessionVault } from '#/auth/sessionVault';
import type { CarePlanState } from '#/features/carePlan/carePlanSlice';
import { withoutMeetingPasswords } from '#/features/carePlan/visitList';
import { persistedChat } from '#/features/chat/chatSlice';
import { joinStoredMeasurements, persistedMeasurements } from '#/measurement/readings/snapshots';
import type { MeasurementsState } from '#/measurement/readings/state';
import { cancelLocalNotification } from '#/platform/localNotifications';
import { PERSISTED_KEYS, type PersistedKey, type Stored, type Vault } from '#/store/persistence';
import type { AppState } from '#/store/store';

/** What is the phone's own, and what files each patient's data under their name. All else belongs to one patient. */
const SHARED: PersistedKey[] = [
  'auth',
  'rememberMe',
  'authorityStatus',
  'appOnboarding',
  'measurements',
  'measureForm',
  'exercise',
  'selfAssignment',
];

const isOnePatients = (key: PersistedKey) => !SHARED.includes(key);

type Marked = { storedFor?: string | null };

/** The phone would go on reminding of somebody else's doses and visits. */
function cancelReminders({ scheduledLocalNotificationIds = {} }: Partial<AppState['notifications']>) {
  for (const id of Object.keys(scheduledLocalNotificationIds)) void cancelLocalNotification(id);
}

/**
 * Slices are written one after the other: an app that was killed during a change of patients has the session of one
 * beside the messages of the other, which would go out in the wrong name.
 */
function withoutOtherPatients(stored: Stored, unread: Set<PersistedKey>): Stored {
  const own: Partial<Record<PersistedKey, unknown>> = { ...stored };
  for (const key of PERSISTED_KEYS.filter(isOnePatients)) {
    const { storedFor, ...slice } = (stored[key] ?? {}) as Marked;
    if (storedFor === undefined) continue;
    if (storedFor === null || storedFor === stored.auth?.lastLoggedInUserId) {
      own[key] = slice;
      continue;
    }
    delete own[key];
    // Whose the phone is will show at the next start.
    if (unread.has('auth')) unread.add(key);
    else if (key === 'notifications') cancelReminders(slice);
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

/**
 * A browser's tab that is closed ends its session and leaves the record for whoever opens the next one. What a sign-in
 * loads anew goes. What is left also holds what waits to be sent: the reset of an ended session parts the two.
 */
function withoutRecord({ carePlan, chart, orderSupplies, ...stored }: Stored): Stored {
  const { chat, mhr, videoMeeting } = stored;
  return {
    ...stored,
    ...(chat && { chat: { ...chat, messages: {} } }),
    ...(mhr && { mhr: { ...mhr, MHRs: {} } }),
    ...(videoMeeting && { videoMeeting: { ...videoMeeting, consentEntry: {}, signedConsentList: [] } }),
  };
}

export const vault: Vault = {
  ...sessionVault,
  conceal: (key, slice, state) => {
    const record = conceal(key, slice, state);
    return isOnePatients(key) ? { ...(record as object), storedFor: state.auth.lastLoggedInUserId } : record;
  },
  // The session names its back end in a slice that may be another patient's.
  async reveal(stored, unread) {
    const revealed = await sessionVault.reveal(withoutOtherPatients(stored, unread), unread);
    return revealed.auth?.isLoggedIn || unread.has('auth') ? revealed : withoutRecord(revealed);
  },
  joinReadings: joinStoredMeasurements,
};
