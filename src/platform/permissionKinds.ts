// The phone builds run this file and declare what it lists (app.config.js).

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
  activityRecognition: 'android.permission.ACTIVITY_RECOGNITION',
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

/** Android grants nothing that the app's manifest doesn't declare. */
export const ANDROID_DECLARED = [...Object.values(ANDROID_PERMISSIONS), 'android.permission.SCHEDULE_EXACT_ALARM'];

/** What iOS tells the patient when it asks. It ends an app that asks without such a text. */
export const IOS_USAGE_TEXTS = {
  NSCameraUsageDescription: 'To support video meeting, create food log and scan QR code',
  NSMicrophoneUsageDescription: 'To support video meeting',
  NSContactsUsageDescription:
    'Halvora will add care team contact number to your address book to better help you manage your health conditions.',
  NSBluetoothAlwaysUsageDescription: 'In order to use devices, please allow this app to access your phone bluetooth.',
  NSPhotoLibraryUsageDescription: 'To choose photos for your food log, messages, profile and insurance card',
  NSPhotoLibraryAddUsageDescription: 'To save the pictures that you choose to keep',
  NSHealthShareUsageDescription: 'To show your daily steps to you and your care team',
};

export type PermissionKind = keyof typeof ANDROID_PERMISSIONS | keyof typeof IOS_PERMISSIONS;

/** Why the app asks: Android shows it after an earlier refusal, iOS has its own texts. */
export interface PermissionRationale {
  title: string;
  message: string;
  buttonPositive: string;
}
