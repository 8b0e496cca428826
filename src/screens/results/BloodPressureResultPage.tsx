import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { useLeadingEdge } from '#/components/scanner/hooks';
import { Text } from '#/components/Text';
import { t } from '#/i18n/translator';
import { switchToBpMedication } from '#/measurement/measureFormSlice';
import { format } from '#/measurement/units';
import { cancelBPIntroduction } from '../onboarding/appOnboardingSlice';
import { AnnotationRow } from './AnnotationRow';
import { ArrhythmiaPopup } from './ArrhythmiaPopup';
import { BpChart } from './BpChart';
import { BpStageBar } from './BpStageBar';
import { CardCarousel } from './CardCarousel';
import { FirstResultBubble } from './FirstResultBubble';
import { HeartbeatMarker } from './HeartbeatMarker';
import { ResultPageFrame } from './ResultPageFrame';
import type { ResultPageProps } from './resultProps';
import { notTakeAnySelector } from './takeMedicationsSlice';
import { VitalRow } from './VitalRow';

const EVENTS = {
  contact: events.CLICK_CONTACT_US_ON_BLOOD_PRESSURE_RESULT_PAGE,
  notes: events.CLICK_NOTES_ON_BLOOD_PRESSURE_RESULT_PAGE,
  home: events.CLICK_BACK_BUTTON_ON_BLOOD_PRESSURE_RESULT_PAGE,
};

const ROWS = [
  { label: 'SYS', vital: 'systolic' },
  { label: 'DIA', vital: 'diastolic' },
  { label: 'PULSE', vital: 'heart_rate' },
] as const;

const medicationText = (hadMedicine: boolean | undefined, notTakeAny: boolean) => {
  if (hadMedicine) return t('Took medication');
  return t(notTakeAny ? "I'm not taking any" : 'Did not take medication');
};

export function BloodPressureResultPage(result: ResultPageProps) {
  const { vitals, units, thresholds, meta, measurement, hadMedicine, symptomsList, navigation } = result;
  const dispatch = useAppDispatch();
  const measuredAt = measurement.measuredAt ?? Date.now();
  const notTakeAny = useAppState((state) => notTakeAnySelector(state, { measuredAt }));
  const showBPIntroduction = useAppState((state) => state.appOnboarding.showBPIntroduction);
  const [explained, setExplained] = useState(false);
  const isFirstTap = useLeadingEdge(1000);

  const editMedication = () => {
    if (!isFirstTap()) return;
    track(events.CLICK_MEDICATION_ON_BLOOD_PRESSURE_RESULT_PAGE);
    dispatch(switchToBpMedication(Date.now(), 'measureform', 'Medication', hadMedicine));
  };
  const closeExplanation = () => {
    track(events.CLICK_ARRHYTHMIA_ICON_ON_BLOOD_PRESSURE_RESULT_PAGE);
    setExplained(false);
  };
  const showSymptomLog = () => {
    if (symptomsList) navigation.navigate('SymptomLogList');
  };

  return (
    <ResultPageFrame
      result={result}
      events={EVENTS}
      onLeave={showSymptomLog}
      popup={explained && <ArrhythmiaPopup onClose={closeExplanation} />}
      introduction={
        showBPIntroduction &&
        measurement.resultId && (
          <FirstResultBubble text="BP_tutorial_12" onEnd={() => dispatch(cancelBPIntroduction())} />
        )
      }
      rows={
        <AnnotationRow
          title="Medication"
          action="Edit"
          description={medicationText(hadMedicine, notTakeAny)}
          onPress={editMedication}
        />
      }
    >
      <CardCarousel peekAfter={300}>
        <View>
          <BpStageBar measurement={{ vitals }} thresholds={thresholds} />
          {ROWS.map(({ label, vital }) => (
            <VitalRow
              key={vital}
              label={label}
              unit={units[vital]}
              marker={
                vital === 'heart_rate' && (
                  <HeartbeatMarker arrhythmia={meta.arrhythmia} onExplain={() => setExplained(true)} />
                )
              }
            >
              <Text style={styles.value}>{format(vitals[vital] ?? 0).round()}</Text>
            </VitalRow>
          ))}
        </View>
        <BpChart thresholds={thresholds} />
      </CardCarousel>
    </ResultPageFrame>
  );
}

const styles = StyleSheet.create({
  value: { color: '#2D3238', fontSize: 44, lineHeight: 54, fontWeight: 'bold' },
});
