import { trackWithProperties } from '#/analytics/client';
import { EVENT_GET_BLUETOOTH_STATUS_FAILED } from '#/analytics/events';
import { readBluetoothState } from '#/platform/bluetoothState';
import { isAndroid } from '#/platform/os';
import type { Thunk } from '#/store/store';
import { androidCheckLocationPermissions, showTutorial, showTutorialForiOS } from './authorityStatusSlice';

/** Goes on once the phone may search for devices; otherwise the patient is shown what is missing. */
export const whenBluetoothReady =
  (goOn: () => void): Thunk<Promise<void>> =>
  async (dispatch) => {
    const [reading] = await Promise.allSettled([readBluetoothState()]);
    if (reading.status === 'rejected') {
      trackWithProperties(EVENT_GET_BLUETOOTH_STATUS_FAILED, { error: reading.reason });
      return;
    }
    const isOn = reading.value === 'on';
    if (!isAndroid()) {
      if (isOn) goOn();
      else dispatch(showTutorialForiOS(reading.value));
    } else if (isOn) await androidCheckLocationPermissions(goOn);
    else dispatch(showTutorial());
  };
