import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Illustration } from '#/components/illustrations/Illustration';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { giveUpReading, selectMedicationNew } from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useHeldBack } from '../useHeldBack';
import { TriagePage } from './TriagePage';
import { TriageQuestion } from './TriageQuestion';
import { TriageResult } from './TriageResult';

/** A patient without any medication is none who has not taken it: their answer is no answer. */
const ANSWERS = [
  { title: 'Yes', hadMedicine: true, event: events.CLICK_YES_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE },
  { title: 'No', hadMedicine: false, event: events.CLICK_NOT_YET_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE },
  {
    title: "I'm not taking any",
    hadMedicine: undefined,
    event: events.CLICK_NOT_TAKE_ANY_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE,
  },
];

/** A first reading that is critically high or low: triage begins with the medication. */
export function TriageFirstMeasurementResultNewBpContainer({
  navigation,
  route,
}: ScreenProps<'TriageFirstMeasurementResultNewBp'>) {
  const isHighTriage = route.params?.isHighTriage ?? false;
  const dispatch = useAppDispatch();
  const isBloodPressure = useAppState((state) => state.measureForm.vitalGroup?.name === 'BP');
  const [leaving, setLeaving] = useState(false);
  const isFirstTap = useLeadingEdge(1000);
  const { f20 } = useFontStyle();
  useHeldBack();
  if (!isBloodPressure) return null;

  const give = ({ hadMedicine, event }: (typeof ANSWERS)[number]) => {
    if (!isFirstTap()) return;
    dispatch(selectMedicationNew(hadMedicine, isHighTriage));
    track(event);
  };
  const exit = () => {
    track(events.CLICK_EXIT_BUTTON_ON_BP_TRIAGE_MEDICATION_PAGE);
    setLeaving(false);
    dispatch(giveUpReading());
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      <ThemeableHeader title={t('Blood Pressure')} headerLeft={<HeaderArrow onPress={() => setLeaving(true)} />} />
      <TriagePage foot={<TriageQuestion question="Triage_high_medication_body" answers={ANSWERS} onAnswer={give} />}>
        <TriageResult explanationEvent={events.CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_FIRST_RESULT_PAGE} />
      </TriagePage>
      <DimmedModal visible={leaving}>
        <PopupCard
          picture={<Illustration name="illustration_QuitOnboarding_2.png" width={150} height={80} />}
          text={t('exit_bp_warning')}
          textStyle={f20}
          buttons={[
            { label: t('Yes, Exit'), onPress: exit },
            { label: t('Not Now'), size: 'f16', labelStyle: styles.stayLabel, onPress: () => setLeaving(false) },
          ]}
        />
      </DimmedModal>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  stayLabel: { textDecorationLine: 'underline' },
});
