import { openAppSettings } from '#/platform/openAddress';
import { isAndroid } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';
import { navigate } from './navService';

async function mayUseCamera() {
  // On iOS the camera page asks by itself.
  if (!isAndroid()) return true;
  try {
    return (await requestPermission('camera')) === 'granted';
  } catch {
    return false;
  }
}

type CameraRoute = 'TakeFoodPhoto' | 'TakePhoto' | 'TakeAvatarPhoto' | 'TakeInsuranceCardPhoto';

/** Opens a camera page, or shows the settings where the patient can allow the camera. */
export async function openCamera(route: CameraRoute, open: (route: CameraRoute) => void = navigate) {
  if (await mayUseCamera()) open(route);
  else await openAppSettings();
}
