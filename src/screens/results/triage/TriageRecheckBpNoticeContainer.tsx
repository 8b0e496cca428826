import { StyleSheet } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import {
  CLICK_GOT_IT_ON_RECHECK_BP_NOTICE_PAGE,
  CLICK_MEASUREMENT_TIPS_ON_RECHECK_BP_NOTICE_PAGE,
} from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { setTimerBp } from '#/features/home/notificationsSlice';
import { t } from '#/i18n/translator';
import { switchToResultPage } from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch } from '#/store/useStore';
import { FiveMinutes, MeasuringTips } from '../pictures/scenes';
import { useHeldBack } from '../useHeldBack';
import { TriageNotice } from './TriageNotice';
import { TriagePage } from './TriagePage';

const REST_MINUTES = 5;

/** A critical reading without symptoms: the patient rests and is reminded to measure again. */
export function TriageRecheckBpNoticeContainer({ navigation, route }: ScreenProps<'TriageRecheckBpNotice'>) {
  const { hadMedicine, isHighTriage = false } = route.params ?? {};
  const dispatch = useAppDispatch();
  const isFirstTap = useLeadingEdge(100);
  const { f18 } = useFontStyle();
  useHeldBack();

  const showTips = () => {
    if (!isFirstTap()) return;
    track(CLICK_MEASUREMENT_TIPS_ON_RECHECK_BP_NOTICE_PAGE);
    navigation.navigate('TriageMeasurementTips');
  };
  const goOn = () => {
    if (!isFirstTap()) return;
    trackWithProperties(CLICK_GOT_IT_ON_RECHECK_BP_NOTICE_PAGE, { hadMedicine, isHighTriage, recheckBP: true });
    dispatch(setTimerBp(0, REST_MINUTES, ''));
    dispatch(switchToResultPage(true, isHighTriage));
  };

  return (
    <TriagePage foot={<PillButton label={t('Got it')} onPress={goOn} />}>
      <TriageNotice
        picture={<FiveMinutes />}
        title="Take a break for 5 mins"
        text={isHighTriage ? 'Triage_high_5mins_description' : 'Triage_low_5mins_description'}
      />
      <TouchableOpacity role="button" onPress={showTips} style={styles.tips}>
        <MeasuringTips size={50} />
        <Text style={[styles.label, f18]}>{t('Triage_high_1_tips')}</Text>
        <Text style={styles.arrow}>›</Text>
      </TouchableOpacity>
    </TriagePage>
  );
}

const styles = StyleSheet.create({
  tips: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 16,
    padding: 12,
    borderWidth: 2,
    borderRadius: 12,
    borderColor: Colors.mainColor,
  },
  label: { flex: 1, color: Colors.text },
  arrow: { color: Colors.mainColor, fontSize: 28, lineHeight: 32 },
});
