import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { CustomButton } from '#/components/buttons/CustomButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { pageStateOf } from '#/devices/sessions/rd6/rd6State';
import { t } from '#/i18n/translator';
import { useKeepAwake } from '#/platform/phone';
import { BatteryLevel } from '../shared/BatteryLevel';
import { PopupLayer } from '../shared/ConnectionPopups';
import { BpIntroduction, useBpIntroduction } from './BpIntroduction';
import { BpCuffSteps } from './BpMeasuringAids';
import { BpMeasuringView } from './BpMeasuringView';
import { RollingTicker } from './RollingTicker';
import { type PopupProps, useRD6Popup } from './rd6Popup';

interface MeasureWithRD6PageProps extends PopupProps {
  stopMeasurement: () => void;
  /** The patient is new to the screen. */
  showBPIntroduction: boolean;
  cancelBPIntroduction: () => void;
}

const HeaderButton = ({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) => {
  const { f16 } = useFontStyle();
  return (
    <TouchableOpacity role="button" style={styles.headerButton} onPress={onPress}>
      <Icon name={icon} size={24} color={Colors.mainColor} />
      <Text style={[styles.headerLabel, f16]}>{label}</Text>
    </TouchableOpacity>
  );
};

function Reminder({ text }: { text: string }) {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.reminder}>
      <Icon name="information" size={22} color={Colors.mainColor} />
      <Text style={f16}>{t(text)}</Text>
    </View>
  );
}

const REMINDERS = ['Sit calmly', 'Keep leg uncrossed, feet flat'].map((text) => <Reminder key={text} text={text} />);

export function MeasureWithRD6Page(props: MeasureWithRD6PageProps) {
  useKeepAwake('MeasureWithRD6');
  const { session } = props;
  const { f16, f20 } = useFontStyle();
  const pageState = pageStateOf(session);
  const aidOpen = session.displayMeasurementTips || session.displayMeasurementTutorial;
  const introduction = useBpIntroduction(aidOpen);
  const mayToggleTips = useLeadingEdge(300);
  const mayToggleTutorial = useLeadingEdge(300);
  const mayStart = useLeadingEdge(300);
  const mayStop = useLeadingEdge(300);

  const toggleTips = () => mayToggleTips() && props.toggleMeasurementTips();
  const toggleTutorial = () => mayToggleTutorial() && props.toggleMeasurementTutorial();
  const start = () => {
    if (!mayStart()) return;
    track(events.CLICK_START_BUTTON_ON_BP_MEASURE_PAGE);
    props.startMeasurement();
  };
  const stop = () => {
    if (!mayStop()) return;
    track(events.CLICK_STOP_BUTTON_ON_BP_MEASURE_PAGE);
    props.stopMeasurement();
  };

  const popup = useRD6Popup(pageState, {
    ...props,
    startMeasurement: start,
    toggleMeasurementTips: toggleTips,
    toggleMeasurementTutorial: toggleTutorial,
  });
  const bigButton = { minHeight: 2 * f20.lineHeight };

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      {pageState !== 'measuring' && (
        <View style={styles.header}>
          <HeaderButton
            icon="iconawareness"
            label={t('Tips')}
            onPress={() => {
              track(events.CLICK_TIPS_ON_BP_MEASURE_PAGE);
              toggleTips();
            }}
          />
          <HeaderButton
            icon="play-circle-outline"
            label={t('Tutorial')}
            onPress={() => {
              track(events.CLICK_TUTORIAL_ON_BP_MEASURE_PAGE);
              toggleTutorial();
            }}
          />
        </View>
      )}
      <BatteryLevel batteryLevel={session.batteryLevel} />
      {pageState === 'measuring' ? (
        <View style={styles.measuring}>
          <BpMeasuringView {...session} />
          <RollingTicker items={REMINDERS} style={{ height: 2 * f16.lineHeight }} />
          <CustomButton
            title={t('STOP')}
            buttonStyle={[styles.button, bigButton, styles.stop]}
            textStyle={[styles.stopLabel, f20]}
            onPress={stop}
          />
        </View>
      ) : (
        <>
          <ScrollView contentContainerStyle={styles.body}>
            <BpCuffSteps autoScroll={pageState === 'ready' && !aidOpen} />
          </ScrollView>
          <CustomButton
            title={t('START MEASUREMENT')}
            disabled={pageState !== 'ready'}
            buttonStyle={[styles.button, bigButton, pageState === 'ready' ? styles.start : styles.disabled]}
            textStyle={[styles.startLabel, f20]}
            onPress={() => {
              start();
              introduction.end();
            }}
          />
        </>
      )}
      {props.showBPIntroduction && !popup && pageState !== 'measuring' && (
        <BpIntroduction step={introduction.step} onBegin={introduction.begin} onRefuse={props.cancelBPIntroduction} />
      )}
      <PopupLayer>{popup}</PopupLayer>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  header: { flexDirection: 'row', gap: 16, paddingHorizontal: 16, paddingTop: 12 },
  headerButton: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    borderRadius: 100,
    backgroundColor: 'white',
  },
  headerLabel: { color: Colors.mainColor, fontWeight: 'bold' },
  body: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8 },
  measuring: { flex: 1, justifyContent: 'space-between', paddingTop: 12 },
  reminder: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
  button: { height: undefined, marginHorizontal: 20, marginVertical: 16, borderRadius: 100 },
  start: { borderColor: Colors.mainColor, backgroundColor: Colors.mainColor },
  disabled: { borderColor: '#BBBBBB', backgroundColor: '#BBBBBB' },
  startLabel: { color: 'white', fontWeight: 'bold' },
  stop: { borderWidth: 2, borderColor: Colors.mainColor, backgroundColor: 'white' },
  stopLabel: { color: Colors.mainColor, fontWeight: 'bold' },
});
