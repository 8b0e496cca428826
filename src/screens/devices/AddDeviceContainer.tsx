import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { addSelectedDevice, onDeviceSelected, startDiscovery, stopDiscovery } from '#/devices/addDeviceSlice';
import { switchVideo } from '#/features/carePlan/videoMeetingSlice';
import { cancelHSIntroduction } from '#/features/onboarding/appOnboardingSlice';
import type { ScreenNavigation } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { AddDevicePage } from './AddDevicePage';

/** Searches for the device that a measurement needs. */
export function AddDeviceContainer() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<ScreenNavigation<'AddDevice'>>();
  const { candidateList, firstTimeUp, deviceModel } = useAppState((state) => state.addDevice);
  const isMyVideoMuted = useAppState((state) => state.videoMeeting.isMyVideoMuted);
  const showHSIntroduction = useAppState((state) => state.appOnboarding.showHSIntroduction);

  // Before anything is drawn: the list may still hold what the last search found.
  useLayoutEffect(() => {
    dispatch(startDiscovery());
  }, [dispatch]);

  // The patient may have chosen another one since the list was drawn.
  const add = (bluetoothMac: string) =>
    dispatch((send, getState) => {
      const chosen = getState().addDevice.candidateList.find(({ selected }) => selected);
      send(addSelectedDevice(chosen?.bluetoothMac ?? bluetoothMac));
    });

  return (
    <AddDevicePage
      candidateList={candidateList}
      firstTimeUp={firstTimeUp}
      deviceModel={deviceModel}
      showHSIntroduction={showHSIntroduction}
      startDiscovery={() => dispatch(startDiscovery())}
      stopDiscovery={() => dispatch(stopDiscovery())}
      addSelectedDevice={add}
      onDeviceSelected={(bluetoothMac) => dispatch(onDeviceSelected(bluetoothMac))}
      cancelHSIntroduction={() => dispatch(cancelHSIntroduction())}
      markFound={(back) => navigation.setParams({ back })}
      openScanner={() => {
        navigation.replace('AddDeviceByScanDeviceBarcode', { deviceModel });
        if (!isMyVideoMuted) switchVideo();
      }}
    />
  );
}
