import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { BottomSheet } from '#/components/dialogs/BottomSheet';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { Icon } from '#/components/icons/Icon';
import { DeviceSearchIndicator } from '#/components/loading/DeviceSearchIndicator';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useUrgent } from '#/components/Urgent';
import * as monitor from '#/devices/sessions/bp7250/measureWithBP7250Slice';
import { t } from '#/i18n/translator';
import { DevicePicture } from '#/screens/devices/knowledgeBasePictures';
import { BluetoothSign, useInstructionStyles } from '#/screens/devices/omronPictures';
import { useAppDispatch, useAppState } from '#/store/useStore';

const RED = '#DA6453';
const ORANGE = '#EF973B';

function SheetBody({
  icon,
  color,
  title,
  children,
}: Record<'icon' | 'color' | 'title', string> & { children: ReactNode }) {
  const { f20 } = useFontStyle();
  return (
    <View style={styles.sheet}>
      <View style={styles.row}>
        <Icon name={icon} size={24} color={color} />
        <Text role="heading" style={[styles.title, f20]}>
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
}

function FailureSteps() {
  const words = useInstructionStyles();
  return (
    <SheetBody icon="iconAbout" color={RED} title={t('Sync Unsuccessful')}>
      <Text style={words.plain}>{t('Please take the following steps and try again.')}</Text>
      <Text style={words.plain}>1. {t('Press the “Start/Stop” button to clear the monitor screen.')}</Text>
      <Text style={words.plain}>
        2. {t('Next, press the Bluetooth ')}
        <BluetoothSign />
        {t(' button.')}
      </Text>
      <DevicePicture model="BP7250" size={100} />
      <Text style={words.plain}>3. {t('Tap on the “Try again” button below')}</Text>
    </SheetBody>
  );
}

function Success({ count }: { count: number }) {
  const words = useInstructionStyles();
  return (
    <SheetBody icon="iconcheck1" color={Colors.mainColor} title={t('Sync Successful!')}>
      <Text style={words.plain}>
        {count > 0
          ? t('xxx new blood pressure readings has been synced').replace('xxx', String(count))
          : t('Your BP7250 has no new readings at this moment')}
      </Text>
    </SheetBody>
  );
}

/** Starts a sync of the Omron monitor and shows how it goes. After a failure a tap tells what to do. */
export function SyncStrip({ tellsSuccess = false }: { tellsSuccess?: boolean }) {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const { connecting, errorMessage, newData } = useAppState((state) => state.measureWithBP7250);
  const [displayErrorPop, setDisplayErrorPop] = useState(false);
  const isFirstTap = useLeadingEdge(300);
  const hasFailed = errorMessage !== null;
  const synced = tellsSuccess && !displayErrorPop ? newData : null;
  const isSheetShown = useDialogTurn(displayErrorPop || synced !== null);

  const press = () => {
    if (!isFirstTap()) return;
    if (hasFailed) setDisplayErrorPop(true);
    else if (connecting) console.log('Syncing data now');
    else void dispatch(monitor.prepareForMeasurement());
  };
  const close = (event: string) => {
    track(event);
    setDisplayErrorPop(false);
    dispatch(monitor.dismissErrorMessage());
  };
  const tryAgain = () => {
    close(events.CLICK_TRY_AGAIN_ON_SYNC_FAILED_POPUP);
    dispatch(monitor.startScanDevice());
  };
  const showReadings = () => {
    close(events.CLICK_CHECK_DATA_ON_SYNC_SUCCESS_POPUP);
    dispatch(monitor.navigateToBPListPage());
  };

  const failure = t('Can’t sync your Blood Pressure data');
  useUrgent(hasFailed ? failure : '');
  const label = connecting ? 'Syncing your blood pressure data' : 'Tap to sync data';
  return (
    <View>
      <TouchableOpacity
        role="button"
        onPress={press}
        style={[styles.row, styles.strip, { backgroundColor: hasFailed ? RED : ORANGE }]}
      >
        {connecting && !hasFailed ? (
          <DeviceSearchIndicator actionType="BPProcess" width={20} height={20} color="white" />
        ) : (
          <Icon name={hasFailed ? 'iconAbout' : 'refresh'} size={hasFailed ? 24 : 20} color="white" />
        )}
        <Text style={[styles.label, f16]}>{hasFailed ? failure : t(label)}</Text>
      </TouchableOpacity>
      <BottomSheet
        visible={isSheetShown}
        ignoresBackKey
        onClose={() => close(events.CLICK_OUTSIDE_ON_SYNC_RESULT_POPUP)}
        footer={
          <>
            {synced && <PillButton look="text" label={t('Check your data in Health page')} onPress={showReadings} />}
            {displayErrorPop && (
              <>
                <PillButton label={t('Try again')} onPress={tryAgain} />
                <PillButton
                  look="text"
                  label={t('Cancel')}
                  onPress={() => close(events.CLICK_CANCEL_ON_SYNC_FAILED_POPUP)}
                />
              </>
            )}
          </>
        }
      >
        {synced && <Success count={synced.length} />}
        {displayErrorPop && <FailureSteps />}
      </BottomSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  strip: { minHeight: 40, paddingHorizontal: 12, paddingVertical: 4 },
  label: { flexShrink: 1, color: 'white', fontWeight: 'bold' },
  sheet: { alignItems: 'center', gap: 10, paddingHorizontal: 20, paddingTop: 12 },
  title: { flexShrink: 1, color: Colors.text, fontWeight: 'bold' },
});
