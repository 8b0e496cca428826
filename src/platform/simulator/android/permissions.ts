import { Linking } from 'react-native';
import type { PermissionAnswer, PermissionKind } from '../../permissionKinds';
import { androidVersion, isAndroidChosen } from './phone';
import { visitSettings } from './settings';

const KEY = 'halvora-android-permissions';

/** What Android asks for together: the patient answers once for all of it. */
const GROUPS: { [K in PermissionKind]?: string } = {
  bluetoothScan: 'nearby devices',
  bluetoothConnect: 'nearby devices',
  writeContacts: 'contacts',
  coarseLocation: 'location',
};
const groupOf = (kind: PermissionKind) => GROUPS[kind] ?? kind;

type Held = Record<string, PermissionAnswer | undefined>;

/** Earlier versions give these without a question, and don't know those. */
const ASKED_SINCE: Record<string, number | undefined> = { activityRecognition: 10, notifications: 13, exactAlarms: 14 };
const KNOWN_SINCE: Record<string, number | undefined> = {
  'nearby devices': 12,
  locationAlways: Number.POSITIVE_INFINITY,
};

const read = (): Held => JSON.parse(localStorage.getItem(KEY) ?? '{}');
const keep = (changes: Held) => localStorage.setItem(KEY, JSON.stringify({ ...read(), ...changes }));

export const isGranted = (group: string) => androidVersion < (ASKED_SINCE[group] ?? 0) || read()[group] === 'granted';

/** Android tells "blocked" only after a request. */
export async function checkPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  const group = groupOf(kind);
  if (androidVersion < (KNOWN_SINCE[group] ?? 0)) return 'unavailable';
  return isGranted(group) ? 'granted' : 'denied';
}

/** A first refusal leaves one more question. After the second the phone asks no more. */
export async function requestPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  const now = await checkPermission(kind);
  const group = groupOf(kind);
  const before = read()[group];
  if (now !== 'denied' || before === 'blocked') return before ?? now;
  const isAllowed = confirm(`Android asks: allow Halvora “${group}”?`);
  const answer = isAllowed ? 'granted' : before === 'denied' ? 'blocked' : 'denied';
  keep({ [group]: answer });
  return answer;
}

const allowAll = () => keep(Object.fromEntries(Object.keys(read()).map((kind) => [kind, 'granted'])));

if (isAndroidChosen()) {
  // A browser's framework has no such call.
  Object.assign(Linking, { openSettings: () => visitSettings('allow all that was refused?', allowAll) });
}

export const openAlarmsSettings = () =>
  visitSettings('allow “Alarms & reminders”?', () => keep({ exactAlarms: 'granted' }));
