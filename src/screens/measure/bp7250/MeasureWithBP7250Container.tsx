import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextLink } from '#/components/buttons/TextLink';
import { Text } from '#/components/Text';
import { OmronBridge } from '#/devices/omronBridge';
import * as monitor from '#/devices/sessions/bp7250/measureWithBP7250Slice';
import { t } from '#/i18n/translator';
import { useKeepAwake } from '#/platform/phone';
import { BluetoothSign, PairingScreen, useInstructionStyles } from '#/screens/devices/omronPictures';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { GuidePage } from '../shared/guideParts';
import { useDeviceSession } from '../shared/useDeviceSession';
import { SyncStrip } from './SyncStrip';

function openBluetoothSettings() {
  console.log('opening bluetooth');
  OmronBridge.bluetoothSettings();
}

/** Fetches what the Omron monitor has kept. The instructions are the same in every language. */
export function MeasureWithBP7250Container() {
  useKeepAwake('MeasureWithBP7250');
  const dispatch = useAppDispatch();
  const { newData } = useDeviceSession((state) => state.measureWithBP7250, monitor);
  useEffect(() => {
    // Else the home tab would tell of it for as long as this page takes to slide away.
    if (newData) dispatch(monitor.dismissErrorMessage());
  }, [newData, dispatch]);
  const words = useInstructionStyles();
  if (!useAppState(monitor.hasOmronMonitor)) return null;
  return (
    <View style={styles.page}>
      <SyncStrip />
      <GuidePage
        footer={
          <TextLink
            underlined
            label={t('Can’t find device? Check if your device get paired')}
            style={styles.link}
            onPress={openBluetoothSettings}
          />
        }
      >
        <Text style={words.plain}>
          Make sure Bluetooth <BluetoothSign /> is enabled on your phone and your OMRON device is within{' '}
          <Text style={words.strong}>10</Text> feet of your phone.
        </Text>
        <PairingScreen />
      </GuidePage>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  link: { marginHorizontal: 12, marginBottom: 16 },
});
