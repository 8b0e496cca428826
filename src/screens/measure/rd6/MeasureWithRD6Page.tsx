import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { fitLines } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { pageStateOf } from '#/devices/sessions/sessionState';
import { t } from '#/i18n/translator';
import { useKeepAwake } from '#/platform/phone';
import { AidButtons } from '../shared/AidButtons';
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

/** Its icon and its margins. */
const AROUND_REMINDER = 62;

function Reminder({ text }: { text: string }) {
  const { f16 } = useFontStyle();
  const font = fitLines(t(text), f16, useWindowDimensions().width - AROUND_REMINDER, 2);
  return (
    <View style={styles.reminder}>
      <Icon name="information" size={22} color={Colors.mainColor} />
      <Text style={[styles.shrinks, font]}>{t(text)}</Text>
    </View>
  );
}

const REMINDERS = ['Sit calmly', 'Keep leg uncrossed, feet flat'].map((text) => <Reminder key={text} text={text} />);

export function MeasureWithRD6Page(props: MeasureWithRD6PageProps) {
  useKeepAwake('MeasureWithRD6');
  const { session } = props;
  const { f16 } = useFontStyle();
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

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      {pageState !== 'measuring' && (
        <AidButtons
          onTips={tracked(events.CLICK_TIPS_ON_BP_MEASURE_PAGE, toggleTips)}
          onTutorial={tracked(events.CLICK_TUTORIAL_ON_BP_MEASURE_PAGE, toggleTutorial)}
        />
      )}
      <BatteryLevel batteryLevel={session.batteryLevel} />
      {pageState === 'measuring' ? (
        <View style={styles.measuring}>
          <BpMeasuringView {...session} />
          <RollingTicker items={REMINDERS} style={{ height: 2 * f16.lineHeight }} />
          <PillButton label={t('STOP')} look="outlined" size="f20" style={styles.button} onPress={stop} />
        </View>
      ) : (
        <>
          <View style={styles.body}>
            <BpCuffSteps autoScroll={pageState === 'ready' && !aidOpen} />
          </View>
          <PillButton
            label={t('START MEASUREMENT')}
            size="f20"
            disabled={pageState !== 'ready'}
            style={styles.button}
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
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingTop: 8 },
  measuring: { flex: 1, justifyContent: 'space-between', paddingTop: 12 },
  reminder: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
  shrinks: { flexShrink: 1 },
  button: { marginHorizontal: 20, marginTop: 4, marginBottom: 16 },
});
