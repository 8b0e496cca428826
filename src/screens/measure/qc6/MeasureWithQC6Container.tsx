import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Colors } from '#/components/theme/theme';
import * as qc6 from '#/devices/sessions/qc6/measureWithQC6Slice';
import { t } from '#/i18n/translator';
import { isMeetingRunning } from '#/platform/meetingTypes';
import { useKeepAwake } from '#/platform/phone';
import { Advice } from '#/screens/devices/DeviceParts';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { AidButtons } from '../shared/AidButtons';
import { NextStep } from '../shared/AidCard';
import { BatteryLevel } from '../shared/BatteryLevel';
import { DeviceAtWork, DeviceConnected, PopupLayer } from '../shared/ConnectionPopups';
import { MovingPicture, StillPicture } from '../shared/MovingPicture';
import { useConnectionPopup } from '../shared/useConnectionPopup';
import { useDeviceSession } from '../shared/useDeviceSession';
import { QC6MeasurementTips, QC6StepTutorial } from './qc6Aids';
import { applyBlood, insertStrip, MeterCharger, MeterWithStrip } from './sugarPictures';

const EVENTS = {
  charge: events.CLICK_CHARGE_ON_BG_CONNECT_FAILED_POPUP,
  retry: events.CLICK_TRY_AGAIN_BG_CONNECT_FAILED_POPUP,
  cancel: events.CLICK_CANCEL_ON_BG_MEASURE_PAGE,
};

const INSERT_STRIP = {
  scene: insertStrip,
  title: 'Insert Test Strip',
  text: 'Insert the test strip into the glucose meter',
};

const OBTAIN_BLOOD = {
  scene: applyBlood,
  title: 'Obtain Blood Sample',
  text: 'Press the button on the lancing device to obtain the blood sample',
};

const SessionExpired = () => (
  <MessageModalBody hideButton title={t('Session expired')} description={t('Session expired description')} />
);

const PullOutCable = () => (
  <PopupCard title={t('Pull out the charge cable')}>
    <Advice flush text="Please note the glucose meter can not continue measure while in the charging state" />
  </PopupCard>
);

const Analyzing = () => (
  <PopupCard
    picture={<DeviceAtWork picture={(size) => <StillPicture Drawing={MeterWithStrip} size={size} />} />}
    title={t('Analyzing blood sample')}
    text={t('Move your finger away and Do not pull out the test trip until you results show up')}
  />
);

/** A blood sugar with the Bluetooth meter. The page has no button for it: the meter tells of every step. */
export function MeasureWithQC6Container() {
  useKeepAwake('MeasureWithQC6');
  const dispatch = useAppDispatch();
  const { width, height } = useWindowDimensions();
  const session = useDeviceSession((state) => state.measureWithQC6, qc6);
  const isInVisit = useAppState((state) => isMeetingRunning(state.videoMeeting.meetingStatus));
  const isFirstTap = useLeadingEdge(300);
  const { connected, stripInserted, bloodDetected } = session;

  const toggleTips = () => isFirstTap('tips') && dispatch(qc6.toggleMeasurementTips());
  const toggleTutorial = () => isFirstTap('tutorial') && dispatch(qc6.toggleMeasurementTutorial(true));
  const connectionPopup = useConnectionPopup({
    model: 'QC6',
    picture: <StillPicture Drawing={MeterCharger} size={200} />,
    session,
    events: EVENTS,
    dismissErrorMessage: () => dispatch(qc6.dismissErrorMessage()),
    cancelConnectingProcess: () => dispatch(qc6.cancelConnectingProcess()),
  });

  const popup = () => {
    // These two have no button: only a meter that is connected can end them.
    if (connected && session.obtainBloodTimeout) return <SessionExpired />;
    if (connected && session.chargingLineInserted) return <PullOutCable />;
    if (connectionPopup) return connectionPopup;
    if (connected && !stripInserted && session.displayBatteryLevel) return <DeviceConnected model="QC6" />;
    if (connected && stripInserted && bloodDetected) return <Analyzing />;
    if (session.displayMeasurementTutorial) return <QC6StepTutorial playMusic={!isInVisit} onClose={toggleTutorial} />;
    return session.displayMeasurementTips && <QC6MeasurementTips onClose={toggleTips} />;
  };
  const { scene, title, text } = connected && stripInserted && !bloodDetected ? OBTAIN_BLOOD : INSERT_STRIP;

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <AidButtons
        onTips={tracked(events.CLICK_TIPS_ON_BG_MEASURE_PAGE, toggleTips)}
        onTutorial={tracked(events.CLICK_TUTORIAL_ON_BG_MEASURE_PAGE, toggleTutorial)}
      />
      <BatteryLevel batteryLevel={session.batteryLevel} />
      <ScrollingContent style={styles.page} contentContainerStyle={styles.body}>
        <View style={styles.picture}>
          <MovingPicture
            key={title}
            scene={scene}
            size={Math.max(80, Math.min(width - 80, 0.4 * height, height - 410))}
          />
        </View>
        <NextStep title={title} text={text} />
      </ScrollingContent>
      <PopupLayer>{popup()}</PopupLayer>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  body: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 16 },
  picture: { overflow: 'hidden', borderRadius: 16 },
});
