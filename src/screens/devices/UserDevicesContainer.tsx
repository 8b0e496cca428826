/*
 * Feeds the devices page from the store and handles the greeting of a device that has just been
 * added. That device arrives as a route parameter, is copied into local state at mount and is
 * dropped again after a fixed time. Actions from the page go back out as dispatches or navigation.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { isDischarged } from '#/auth/careStatus';
import { preventEarlyMounting } from '#/components/loading/preventEarlyMounting';
import { goToViewDevicePage } from '#/devices/deviceFormSlice';
import { prepareForMeasurement as syncOmronMonitor } from '#/devices/sessions/bp7250/measureWithBP7250Slice';
import { loadRegisteredDevices, unregisteredDevicesSelector } from '#/devices/userDevicesSlice';
import {
  cancelAddDeviceFinishIntroduction,
  cancelRemoveDeviceFinishIntroduction,
} from '#/features/onboarding/appOnboardingSlice';
import { nextTurn } from '#/lib/nextTurn';
import { navigate } from '#/navigation/navService';
import type { ScreenNavigation } from '#/navigation/screenProps';
import { paramsOf } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { UserDevicesPage } from './UserDevicesPage';

const GREETING_TIME = 3000;

/** The device that the patient has just added, for as long as the page greets it. */
function useAddedDevice() {
  const navigation = useNavigation<ScreenNavigation<'UserDevices'>>();
  const dispatch = useAppDispatch();
  const { device } = paramsOf<'UserDevices'>(useRoute());
  // The parameter is read just once, as the initial state. The greeting then lasts until
  // endGreeting clears it, whatever happens to the route in between.
  const [addedNewDevice, setAddedNewDevice] = useState(device ?? null);

  // Runs when the greeting time is over. For a BP7250 it first dispatches the monitor's
  // preparation. Clearing the parameter keeps a later mount on the same route from greeting again,
  // and clearing the state closes the pop-up.
  const endGreeting = useEffectEvent(() => {
    if (addedNewDevice?.model === 'BP7250') void dispatch(syncOmronMonitor());
    navigation.setParams({ device: null });
    setAddedNewDevice(null);
  });
  const greet = useEffectEvent(() => {
    // Not cleared when the page closes: it would greet the device again at its next opening.
    if (device) setTimeout(() => endGreeting(), GREETING_TIME);
  });
  // The empty list makes this run at mount, and without a device in the parameters no timer is
  // set. Being an effect event, greet needs no place in the dependencies.
  useEffect(() => greet(), []);

  return addedNewDevice;
}

function UserDevices() {
  const dispatch = useAppDispatch();
  const { registeredDevices, loading, defaultDeviceOf } = useAppState((state) => state.userDevices);
  const unregisteredDevices = useAppState(unregisteredDevicesSelector);
  const onboarding = useAppState((state) => state.appOnboarding);
  const addedNewDevice = useAddedDevice();
  // Registered devices come first and unregistered ones after them. The page uses the ids as list
  // keys, so an id must not occur in both lists. Reloading and opening the catalogue go through
  // nextTurn instead of running directly in the handler.
  return (
    <UserDevicesPage
      devices={[...registeredDevices, ...unregisteredDevices]}
      loading={loading}
      defaultDeviceOf={defaultDeviceOf}
      isDischarge={useAppState(isDischarged)}
      onboarding={onboarding}
      addedNewDevice={addedNewDevice}
      reload={() => nextTurn(() => void dispatch(loadRegisteredDevices()))}
      addNewDevice={() => nextTurn(() => navigate('DeviceCatalog'))}
      goToViewDevicePage={(device) => dispatch(goToViewDevicePage(device))}
      cancelAddDeviceFinishIntroduction={() => dispatch(cancelAddDeviceFinishIntroduction())}
      cancelRemoveDeviceFinishIntroduction={() => dispatch(cancelRemoveDeviceFinishIntroduction())}
    />
  );
}

/**
 * The wrapper decides when UserDevices mounts, and the greeting's timer starts at that moment, not
 * when the route is opened.
 */
export const UserDevicesContainer = preventEarlyMounting()(UserDevices, 'UserDevices');
