import { useState } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { CustomButton } from '#/components/buttons/CustomButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { Illustration } from '#/components/illustrations/Illustration';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { selectMedicationNew } from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useHeldBack } from '../useHeldBack';
import { WideButton } from '../WideButton';
import { TriagePage } from './TriagePage';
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
  const { f16, f18, f20, f24 } = useFontStyle();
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
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      <ThemeableHeader title={t('Blood Pressure')} headerLeft={<HeaderArrow onPress={() => setLeaving(true)} />} />
      <TriagePage
        foot={
          <View style={styles.answers}>
            {ANSWERS.map((answer) => (
              <WideButton key={answer.title} title={answer.title} look="outlined" onPress={() => give(answer)} />
            ))}
          </View>
        }
      >
        <TriageResult explanationEvent={events.CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_FIRST_RESULT_PAGE} />
        <View style={styles.place}>
          <Text style={[styles.question, f24]}>{t('Triage_high_medication_body')}</Text>
        </View>
      </TriagePage>
      <DimmedModal visible={leaving}>
        <View style={styles.warning}>
          <Illustration name="illustration_QuitOnboarding_2.png" width={150} height={80} />
          <Text style={[styles.text, f20]}>{t('exit_bp_warning')}</Text>
          <CustomButton
            title={t('Yes, Exit')}
            onPress={exit}
            buttonStyle={styles.exit}
            textStyle={[styles.exitLabel, f18]}
          />
          <TouchableOpacity role="button" hitSlop={8} onPress={() => setLeaving(false)} style={styles.stay}>
            <Text style={[styles.stayLabel, f16]}>{t('Not Now')}</Text>
          </TouchableOpacity>
        </View>
      </DimmedModal>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  place: { flexGrow: 1, justifyContent: 'center', paddingVertical: 16 },
  question: { color: '#2D3238', fontWeight: 'bold', textAlign: 'center' },
  answers: { gap: 12 },
  warning: {
    alignItems: 'center',
    gap: 16,
    width: Dimensions.get('window').width - 40,
    padding: 20,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  text: { color: '#2D3238', textAlign: 'center' },
  exit: {
    height: 'auto',
    minHeight: 50,
    paddingVertical: 8,
    minWidth: 160,
    paddingHorizontal: 20,
    borderWidth: 0,
    borderRadius: 25,
    backgroundColor: Colors.mainColor,
  },
  exitLabel: { color: 'white', fontWeight: 'bold' },
  stay: { justifyContent: 'center', minHeight: 44 },
  stayLabel: { color: Colors.mainColor, textDecorationLine: 'underline' },
});
