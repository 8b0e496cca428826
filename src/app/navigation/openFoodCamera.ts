import { Linking } from 'react-native';
import { navigate } from '#/navigation/navService';
import { isAndroid } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';

async function mayUseCamera() {
  // On iOS the camera page asks by itself.
  if (!isAndroid()) return true;
  try {
    return (await requestPermission('camera')) === 'granted';
  } catch {
    return false;
  }
}

/** Takes a photo of a meal, or shows the settings where the patient can allow the camera. */
export async function openFoodCamera() {
  if (await mayUseCamera()) navigate('TakeFoodPhoto');
  else Linking.openSettings().catch(() => console.warn('cannot open settings'));
}
