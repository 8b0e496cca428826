import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CoachMark } from '#/components/hints/CoachMark';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { setBpMedication, switchToPreScreen } from '#/measurement/form/measureFormSlice';
import { notTakeAnySelector, setNotTakeAnyMedicationsAt } from '#/measurement/form/takeMedicationsSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { Medicine } from './pictures/scenes';
import { useHeldBack } from './useHeldBack';

const ANSWERS = [
  {
    title: 'Yes, I did',
    hadMedicine: true,
    notTakeAny: false,
    event: events.CLICK_YES_BUTTON_ON_BP_MEDICATION_PAGE,
  },
  {
    title: 'Not yet',
    hadMedicine: false,
    notTakeAny: false,
    event: events.CLICK_NOT_YET_BUTTON_ON_BP_MEDICATION_PAGE,
  },
  {
    title: "I'm not taking any",
    hadMedicine: false,
    notTakeAny: true,
    event: events.CLICK_NOT_TAKE_ANY_BUTTON_ON_BP_MEDICATION_PAGE,
  },
];

/** Asks whether the blood pressure medication was taken. Only an answer leads on. */
export function BpMedicationContainer({ route }: ScreenProps<'BpMedication'>) {
  const { measuredAt = Date.now(), from = 'measureform', firstEdit } = route.params ?? {};
  const dispatch = useAppDispatch();
  // A message may lead to this reading, and to another answer, over this page.
  const hadMedicine = useAppState((state) => state.measureForm.hadMedicine);
  const notTakeAny = useAppState((state) => notTakeAnySelector(state, { measuredAt }));
  const showsTour = useAppState((state) => state.appOnboarding.showBPIntroduction) && firstEdit;
  const isFirstTap = useLeadingEdge(1000);
  useHeldBack();

  const give = (answer: (typeof ANSWERS)[number]) => {
    if (!isFirstTap()) return;
    dispatch(setBpMedication(from, answer.hadMedicine));
    dispatch(setNotTakeAnyMedicationsAt(measuredAt, answer.notTakeAny));
    dispatch(switchToPreScreen(undefined, firstEdit));
    track(answer.event);
  };
  const isPresent = (answer: (typeof ANSWERS)[number]) =>
    !firstEdit &&
    answer.hadMedicine === Boolean(hadMedicine) &&
    (answer.hadMedicine || answer.notTakeAny === notTakeAny);

  const { f20 } = useFontStyle();
  // Large text needs the margins too.
  const width = Math.max(useWindowDimensions().width - 120, 11 * f20.fontSize);
  return (
    <ScrollingPage contentContainerStyle={styles.content}>
      <Medicine size={92} />
      <Text style={[styles.question, f20]}>{t('Taken blood pressure medications today?')}</Text>
      <View style={[styles.answers, { width }]}>
        {ANSWERS.map((answer) => (
          <PillButton
            key={answer.title}
            label={t(answer.title)}
            look={isPresent(answer) ? 'chosen' : 'outlined'}
            aria-selected={isPresent(answer)}
            onPress={() => give(answer)}
          />
        ))}
      </View>
      {showsTour && (
        <View style={styles.tour}>
          <CoachMark text="BP_tutorial_10" points="up" />
        </View>
      )}
    </ScrollingPage>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 28, paddingVertical: 32 },
  question: { marginVertical: 24, color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  answers: { gap: 16, maxWidth: '100%' },
  tour: { alignSelf: 'stretch', marginTop: 16 },
});
