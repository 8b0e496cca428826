import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_ADD_DEVICE_ON_NEW_DEVICE_PAGE, CLICK_CANCEL_ON_NEW_DEVICE_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { TextLink } from '#/components/buttons/TextLink';
import { Text } from '#/components/Text';
import { addDevice, fieldChange, goBack } from '#/devices/deviceFormSlice';
import { monitorIn, OmronBridge, type OmronEvent } from '#/devices/omronBridge';
import { descriptionOfModel } from '#/devices/userDevicesRegistry';
import { whenBluetoothReady } from '#/devices/whenBluetoothReady';
import { t } from '#/i18n/translator';
import { onDeviceEvent } from '#/platform/deviceEvents';
import { GuidePage } from '#/screens/measure/shared/guideParts';
import { useAppDispatch } from '#/store/useStore';
import { FormRow } from './FormRow';
import { DevicePicture } from './knowledgeBasePictures';
import { BluetoothSign, PairingScreen, PairingSign, useInstructionStyles } from './omronPictures';

const MODEL = 'BP7250';

/** The monitor tells its address only while it pairs. */
export function AddOmronBPContainer() {
  const dispatch = useAppDispatch();
  const [bluetoothMac, setBluetoothMac] = useState<string | null>(null);
  const [isSearching, setSearching] = useState(true);
  const isOpen = useRef(true);
  const scan = async () => {
    let isReady = false;
    await dispatch(
      whenBluetoothReady(() => {
        isReady = true;
        if (isOpen.current) OmronBridge.scanForDevices();
      }),
    );
    setSearching(isReady);
  };

  const hear = useEffectEvent((event: OmronEvent) => {
    const monitor = monitorIn(event);
    if (!monitor) return;
    if (monitor.bluetoothMac) {
      setBluetoothMac(monitor.bluetoothMac);
      dispatch(fieldChange('bluetoothMac', monitor.bluetoothMac));
    }
    OmronBridge.stopScan();
  });
  const begin = useEffectEvent(scan);
  useEffect(() => {
    const stopHearing = onDeviceEvent<OmronEvent>(OmronBridge.OMRON_ON_SCAN_DEVICE, (event) => hear(event));
    const stopWaiting = onDeviceEvent(OmronBridge.OMRON_ON_SCAN_FINISH, () => setSearching(false));
    isOpen.current = true;
    void begin();
    return () => {
      isOpen.current = false;
      stopHearing();
      stopWaiting();
    };
  }, []);

  if (!bluetoothMac) return <PairingView isSearching={isSearching} scan={scan} />;
  return <FoundView bluetoothMac={bluetoothMac} addDevice={() => dispatch(addDevice())} />;
}

/** The instructions are the same in every language. */
function PairingView({ isSearching, scan }: { isSearching: boolean; scan: () => void }) {
  const words = useInstructionStyles();
  const [showsButton, setShowsButton] = useState(false);
  const beginPairing = () => {
    setShowsButton(false);
    scan();
  };
  return (
    <GuidePage>
      <Text style={words.plain}>
        Press and hold the Bluetooth <BluetoothSign /> on your device for <Text style={words.strong}>3-5 seconds</Text>{' '}
        till you see a flashing <PairingSign /> on the device screen as below.
      </Text>
      {showsButton || !isSearching ? (
        <>
          <DevicePicture model={MODEL} size={200} />
          <PillButton label={t('Next: Begin Pairing')} onPress={beginPairing} />
        </>
      ) : (
        <>
          <PairingScreen />
          <TextLink
            underlined
            label={t('Need help finding the pairing button on your device?')}
            onPress={() => setShowsButton(true)}
          />
        </>
      )}
    </GuidePage>
  );
}

function FoundView({ bluetoothMac, addDevice }: { bluetoothMac: string; addDevice: () => void }) {
  const { title, subtitle } = descriptionOfModel(MODEL) ?? {};
  const add = () => {
    track(CLICK_ADD_DEVICE_ON_NEW_DEVICE_PAGE);
    addDevice();
  };
  const cancel = () => {
    track(CLICK_CANCEL_ON_NEW_DEVICE_PAGE);
    goBack();
  };
  return (
    <GuidePage>
      <DevicePicture model={MODEL} size={120} />
      <View style={styles.rows}>
        <FormRow label="Device" value={title} />
        <FormRow label="Type" value={subtitle} />
        <FormRow label="Interface" value="Bluetooth Low Energy" />
        <FormRow label="Bluetooth MAC" value={bluetoothMac} />
      </View>
      <View style={styles.buttons}>
        <PillButton label={t('Add Device')} onPress={add} />
        <TextLink underlined label={t('Cancel')} onPress={cancel} />
      </View>
    </GuidePage>
  );
}

const styles = StyleSheet.create({
  rows: { alignSelf: 'stretch', marginHorizontal: -20 },
  buttons: { alignSelf: 'stretch', gap: 8 },
});
