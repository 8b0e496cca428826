/*
 * Checks and requests permissions on Android. A kind with a shared holder goes to that, even if it
 * has an Android name as well, such as photos; the others go to PermissionsAndroid by name.
 */
import { type Permission, PermissionsAndroid } from 'react-native';
import { answerOf, HOLDERS_ON_ALL_PHONES } from './permissionHolders';
import {
  ANDROID_PERMISSIONS,
  type PermissionAnswer,
  type PermissionKind,
  type PermissionRationale,
} from './permissionKinds';

/**
 * The looser type lets any kind be looked up: one that only iOS has, such as locationAlways, gives
 * undefined.
 */
const NAMES: { [K in PermissionKind]?: Permission } = ANDROID_PERMISSIONS;

const ANSWERS = { granted: 'granted', denied: 'denied', never_ask_again: 'blocked' } as const;

/** Android tells "blocked" only after a request. */
export async function checkPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  const holder = HOLDERS_ON_ALL_PHONES[kind];
  if (holder) return answerOf(await holder.check());
  const name = NAMES[kind];
  if (!name) return 'unavailable';
  return (await PermissionsAndroid.check(name)) ? 'granted' : 'denied';
}

export async function requestPermission(
  kind: PermissionKind,
  rationale?: PermissionRationale,
): Promise<PermissionAnswer> {
  const holder = HOLDERS_ON_ALL_PHONES[kind];
  // The rationale goes no further here: a holder's request takes none.
  if (holder) return answerOf(await holder.request());
  const name = NAMES[kind];
  return name ? ANSWERS[await PermissionsAndroid.request(name, rationale)] : 'unavailable';
}
