import { Platform } from 'react-native';
import { Fitness, READ_STEPS } from '#/platform/fitness';
import { isAndroid } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';

const ANDROID_10 = 29;

/** Asks for what is missing, and tells whether steps may be read now. */
export async function connectHealthPlatform(): Promise<boolean> {
  try {
    const needsPermission = isAndroid() && Number(Platform.Version) >= ANDROID_10;
    if (needsPermission && (await requestPermission('activityRecognition')) !== 'granted') {
      console.warn('For Android 10+, if no activity permission granted, need to guide the user open the permission');
      return false;
    }
    return (await Fitness.isAuthorized(READ_STEPS)) || (await Fitness.requestPermissions(READ_STEPS));
  } catch {
    return false;
  }
}
