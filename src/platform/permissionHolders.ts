/*
 * Looks after the permissions that Expo modules handle alike on Android and iOS, and turns their
 * replies into the app's own answers. A platform's code finds the holder of a kind, calls check or
 * request and passes the reply through answerOf.
 */
import type { PermissionResponse } from 'expo';
import * as ImagePicker from 'expo-image-picker';
import * as Notifications from 'expo-notifications';
import type { PermissionAnswer, PermissionKind } from './permissionKinds';

interface Holder {
  check(): Promise<PermissionResponse>;
  request(): Promise<PermissionResponse>;
}

export type Holders = { [K in PermissionKind]?: Holder };

/** These know what each version of each system asks for. */
export const HOLDERS_ON_ALL_PHONES: Holders = {
  photos: {
    check: () => ImagePicker.getMediaLibraryPermissionsAsync(),
    request: () => ImagePicker.requestMediaLibraryPermissionsAsync(),
  },
  notifications: {
    check: () => Notifications.getPermissionsAsync(),
    request: () => Notifications.requestPermissionsAsync(),
  },
};

export const answerOf = ({ granted, canAskAgain }: PermissionResponse): PermissionAnswer => {
  if (granted) return 'granted';
  // A refusal is 'blocked' once the system won't ask again.
  return canAskAgain ? 'denied' : 'blocked';
};
