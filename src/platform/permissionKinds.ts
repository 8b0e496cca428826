export type PermissionAnswer = 'granted' | 'denied' | 'blocked' | 'unavailable';

/** What each system calls the permissions; it has none of those that it doesn't name. */
export const ANDROID_PERMISSIONS = {
  camera: 'android.permission.CAMERA',
  microphone: 'android.permission.RECORD_AUDIO',
  contacts: 'android.permission.READ_CONTACTS',
  writeContacts: 'android.permission.WRITE_CONTACTS',
  photos: 'android.permission.READ_EXTERNAL_STORAGE',
  location: 'android.permission.ACCESS_FINE_LOCATION',
  coarseLocation: 'android.permission.ACCESS_COARSE_LOCATION',
  bluetoothScan: 'android.permission.BLUETOOTH_SCAN',
  bluetoothConnect: 'android.permission.BLUETOOTH_CONNECT',
  notifications: 'android.permission.POST_NOTIFICATIONS',
} as const;

export const IOS_PERMISSIONS = {
  camera: 'ios.permission.CAMERA',
  microphone: 'ios.permission.MICROPHONE',
  contacts: 'ios.permission.CONTACTS',
  photos: 'ios.permission.PHOTO_LIBRARY',
  location: 'ios.permission.LOCATION_WHEN_IN_USE',
  locationAlways: 'ios.permission.LOCATION_ALWAYS',
  notifications: 'ios.permission.NOTIFICATIONS',
} as const;

export type PermissionKind = keyof typeof ANDROID_PERMISSIONS | keyof typeof IOS_PERMISSIONS;

/** Why the app asks: Android shows it after an earlier refusal, iOS has its own texts. */
export interface PermissionRationale {
  title: string;
  message: string;
  buttonPositive: string;
}
