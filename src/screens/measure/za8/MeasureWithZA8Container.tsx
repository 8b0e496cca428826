/*
 * Shows the tracker's last basic info as raw JSON above a scrolling list of command buttons, with
 * the connection popup over both. Mounting the page begins the session through useDeviceSession,
 * and leaving it ends the session. The session goes to the output and to useConnectionPopup, which
 * alone decides whether a popup is due. Answers to a command can show here only by way of the
 * session in the store.
 */
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import * as tracker from '#/devices/sessions/za8/measureWithZA8Slice';
import { useKeepAwake } from '#/platform/phone';
import { ChargingDevice } from '#/screens/devices/devicePictures';
import { useAppDispatch } from '#/store/useStore';
import { PopupLayer } from '../shared/ConnectionPopups';
import { useConnectionPopup } from '../shared/useConnectionPopup';
import { useDeviceSession } from '../shared/useDeviceSession';

/** The same in every language. */
const COMMANDS = {
  'Get basic info': tracker.getBasicInfo,
  'Bind device': tracker.bind,
  'Unbind device': tracker.unbind,
  'Set time': tracker.setTime,
  'Set unit': tracker.setUnit,
  'Set user info': tracker.setUserInfo,
  'Set hand mode': tracker.setHandWearMode,
  'Get live data': tracker.getLiveData,
  'Sync data': tracker.syncHealthData,
  'Stop sync': tracker.stopSyncHealthData,
  Reboot: tracker.reboot,
};

/**
 * Passed on to the popup hook, which tracks each of these before it acts on the press.
 */
const EVENTS = {
  charge: events.CLICK_CHARGE_ON_AM_CONNECT_FAILED_POPUP,
  retry: events.CLICK_TRY_AGAIN_AM_CONNECT_FAILED_POPUP,
  cancel: events.CLICK_CANCEL_ON_AM_MEASURE_PAGE,
};

/** The activity tracker's console: what it last told, and a button for each of its commands. */
export function MeasureWithZA8Container() {
  // Has the same lifetime as the page, whatever state the session is in.
  useKeepAwake('MeasureWithZA8');
  const dispatch = useAppDispatch();
  const { f14 } = useFontStyle();
  // The module supplies the preparing and ending operations. After the session has ended, the last
  // picture of it stays here, so the output doesn't empty while the page leaves.
  const session = useDeviceSession((state) => state.measureWithZA8, tracker);
  // The hook holds state, so it has to be called on every render, also when it gives null and the
  // popup layer stays empty.
  const popup = useConnectionPopup({
    model: 'ZA8',
    picture: (
      <View style={styles.picture}>
        <ChargingDevice />
      </View>
    ),
    session,
    events: EVENTS,
    // This and the cancelling below go through dispatch, while the command buttons call their
    // functions directly.
    dismissErrorMessage: () => dispatch(tracker.dismissErrorMessage()),
    cancelConnectingProcess: () => dispatch(tracker.cancelConnectingProcess()),
  });

  // Output and commands each take an equal share of the height and scroll on their own, so a long
  // info can't push the buttons away. The info is indented by two spaces.
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <ScrollView style={styles.output} contentContainerStyle={styles.content}>
        <Text style={[styles.text, f14]}>{`Output Info: ${JSON.stringify(session.basicInfo, null, 2)}`}</Text>
      </ScrollView>
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        {Object.entries(COMMANDS).map(([label, send]) => (
          <PillButton key={label} label={label} look="outlined" size="f16" onPress={() => send()} />
        ))}
      </ScrollView>
      <PopupLayer>{popup}</PopupLayer>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  output: { flex: 1, backgroundColor: 'white' },
  content: { gap: 8, padding: 16 },
  text: { color: Colors.text },
  picture: { width: 200, height: 112 },
});
