import { openAppSettings } from '#/platform/openAddress';
import { isAndroid } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';

/** Android's scan page needs the permission beforehand; elsewhere the camera asks by itself. */
export async function ifCameraAllowed(goOn: () => void) {
  if (!isAndroid()) {
    goOn();
    return;
  }
  const answer = await requestPermission('camera').catch(() => 'unavailable');
  if (answer === 'granted') goOn();
  else await openAppSettings();
}
