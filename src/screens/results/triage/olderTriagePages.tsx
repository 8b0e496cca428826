import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import {
  selectNoRecheck,
  selectRecheck,
  setBpMedication,
  switchToRecheckBpNotice,
  switchToResultPage,
  vitalsWithConvertedUnitsSelector,
} from '#/measurement/form/measureFormSlice';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { ArrhythmiaPopup } from '#/screens/readings/ArrhythmiaPopup';
import { PressureValues } from '#/screens/readings/PressureValues';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { Medicine, Stethoscope } from '../pictures/scenes';
import { useHeldBack } from '../useHeldBack';
import { TriageNotice } from './TriageNotice';
import { TriagePage } from './TriagePage';
import { TriageQuestion } from './TriageQuestion';

// An earlier form of the triage. Its routes stand, though nothing in the app leads to the first of them any more.

/** Asks how the patient feels about a critical first reading. */
export function TriageFirstMeasurementResultBpContainer({ route }: ScreenProps<'TriageFirstMeasurementResultBp'>) {
  const isHighTriage = route.params?.isHighTriage ?? false;
  const dispatch = useAppDispatch();
  const { vitalGroup, meta } = useAppState((state) => state.measureForm);
  const vitals = useAppState((state) => vitalsWithConvertedUnitsSelector(state, { manualInput: false }));
  const units = useAppState((state) => state.unitSelection);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const [explained, setExplained] = useState(false);
  const isFirstTap = useLeadingEdge(1000);
  const { f16 } = useFontStyle();
  useHeldBack();
  if (vitalGroup?.name !== 'BP') return null;

  const feelFine = () => {
    if (!isFirstTap()) return;
    trackWithProperties(events.CLICK_RECHECK_ON_BP_FIRST_RESULT_PAGE, { isHighTriage });
    dispatch(isHighTriage ? selectRecheck() : switchToRecheckBpNotice(true, false, false));
  };
  const feelUnwell = () => {
    if (!isFirstTap()) return;
    trackWithProperties(events.CLICK_NO_RECHECK_ON_BP_FIRST_RESULT_PAGE, { isHighTriage });
    dispatch(selectNoRecheck(isHighTriage));
  };
  const closeExplanation = () => {
    track(events.CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_FIRST_RESULT_PAGE);
    setExplained(false);
  };

  return (
    <TriagePage
      foot={
        <View style={styles.answers}>
          <PillButton label={t('I feel fine')} onPress={feelFine} />
          <PillButton label={t('I don’t feel well')} look="outlined" onPress={feelUnwell} />
          <Text style={[styles.note, f16]}>{t('Triage_high_1_reminder')}</Text>
        </View>
      }
    >
      <View style={styles.card}>
        <PressureValues
          vitals={vitals}
          units={units}
          thresholds={thresholds}
          arrhythmia={meta.arrhythmia}
          onExplain={() => setExplained(true)}
        />
      </View>
      <TriageNotice title="How do you feel?" text={isHighTriage ? 'Triage_high_1' : 'Triage_low_1'} />
      <DimmedModal visible={explained}>
        <ArrhythmiaPopup onClose={closeExplanation} />
      </DimmedModal>
    </TriagePage>
  );
}

const ANSWERS = [
  {
    title: 'Yes',
    hadMedicine: true,
    notTakeAny: false,
    event: events.CLICK_YES_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE,
  },
  {
    title: 'No',
    hadMedicine: false,
    notTakeAny: false,
    event: events.CLICK_NOT_YET_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE,
  },
  {
    title: "I'm not taking any",
    hadMedicine: false,
    notTakeAny: true,
    event: events.CLICK_NOT_TAKE_ANY_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE,
  },
];

/** Asks for the medication before the recheck of a high reading. */
export function TriageBpMedicationContainer() {
  const dispatch = useAppDispatch();
  const isFirstTap = useLeadingEdge(1000);
  useHeldBack();

  const give = ({ hadMedicine, notTakeAny, event }: (typeof ANSWERS)[number]) => {
    if (!isFirstTap()) return;
    dispatch(setBpMedication('measureform', hadMedicine));
    dispatch(switchToRecheckBpNotice(hadMedicine, notTakeAny, true));
    track(event);
  };

  return (
    <TriagePage foot={<TriageQuestion question="Triage_high_medication_body" answers={ANSWERS} onAnswer={give} />}>
      <TriageNotice picture={<Medicine />} text="Triage_high_medication_title" />
    </TriagePage>
  );
}

/** Sends a patient who doesn't feel well for help. */
export function TriageAskForHelpBpContainer({ route }: ScreenProps<'TriageAskForHelpBp'>) {
  const isHighTriage = route.params?.isHighTriage ?? false;
  const dispatch = useAppDispatch();
  const isFirstTap = useLeadingEdge(100);
  const { f16 } = useFontStyle();
  useHeldBack();

  const goOn = () => {
    if (!isFirstTap()) return;
    trackWithProperties(events.CLICK_GOT_IT_ON_ASK_FOR_HELP_PAGE, { isHighTriage });
    dispatch(switchToResultPage(false, isHighTriage));
  };

  return (
    <TriagePage foot={<PillButton label={t('Got it')} onPress={goOn} />}>
      <TriageNotice picture={<Stethoscope />} title="Ask for help" text="Call_911" />
      {isHighTriage && <Text style={[styles.note, styles.apart, f16]}>{t('Call_911_reminder')}</Text>}
    </TriagePage>
  );
}

const styles = StyleSheet.create({
  answers: { gap: 12 },
  card: { borderWidth: 1, borderRadius: 12, borderColor: Colors.faint },
  apart: { marginTop: 8 },
  note: { color: Colors.secondaryText, textAlign: 'center' },
});
