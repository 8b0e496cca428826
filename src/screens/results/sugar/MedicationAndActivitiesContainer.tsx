import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import * as form from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { DOINGS, type Doing } from '#/screens/readings/bloodSugar';
import type { PlainAction } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { FirstResultBubble } from '../FirstResultBubble';
import { Medicine } from '../pictures/scenes';
import { StepPage } from './StepPage';

const EVENTS: Record<Doing, string> = {
  hadMedicine: events.CLICK_MEDICATION_ON_MEDICATION_AND_ACTIVITY_PAGE,
  hadInsulin: events.CLICK_INSULIN_ON_MEDICATION_AND_ACTIVITY_PAGE,
  hadActivity: events.CLICK_EXERCISED_ON_MEDICATION_AND_ACTIVITY_PAGE,
};

const SETTERS = { hadMedicine: form.hadMedicine, hadInsulin: form.hadInsulin, hadActivity: form.hadActivity };

const FLAGS = Object.keys(DOINGS) as Doing[];

/** What the patient did before the blood sugar was taken. */
export function MedicationAndActivitiesContainer({ route }: ScreenProps<'MedicationAndActivities'>) {
  const firstEdit = Boolean(route.params?.firstEdit);
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const answers = useAppState((state) => state.measureForm);
  const showsTour = useAppState((state) => state.appOnboarding.showBGIntroduction) && firstEdit;
  const [isGreeted, setGreeted] = useState(false);
  const isFirstTap = useLeadingEdge(100);
  const noneApplies = answers.noneMedicationAndActivity;
  const isAnswered = noneApplies || FLAGS.some((flag) => answers[flag]);

  const toggle = (flag: Doing): PlainAction => {
    trackWithProperties(EVENTS[flag], { [events.PROPERTIES_VALUE]: !answers[flag] });
    return SETTERS[flag](!answers[flag]);
  };
  const choice = (label: string, checked: boolean, answer: () => PlainAction) => (
    <PillButton
      key={label}
      role="checkbox"
      aria-checked={checked}
      once={false}
      label={t(label)}
      look={checked ? 'chosen' : 'outlined'}
      color={noneApplies && !checked ? Colors.secondaryText : undefined}
      onPress={() => isFirstTap(label) && dispatch(answer())}
    />
  );

  return (
    <>
      <StepPage
        firstEdit={firstEdit}
        button={isAnswered ? 'ready' : 'inert'}
        pointsAtNext={showsTour && isAnswered}
        onNext={tracked(events.CLICK_NEXT_ON_MEDICATION_AND_ACTIVITY_PAGE, () =>
          dispatch(form.replaceWithTimePeriod()),
        )}
        onDone={tracked(events.CLICK_DONE_ON_MEDICATION_AND_ACTIVITY_PAGE, () => dispatch(form.switchToPreScreen()))}
      >
        <View style={styles.choices}>
          <Medicine size={92} />
          <Text style={[styles.note, f16]}>{t('(Multi-selection)')}</Text>
          {FLAGS.map((flag) => choice(DOINGS[flag], Boolean(answers[flag]), () => toggle(flag)))}
          {choice('None of above applies', noneApplies, form.clearMedicationAndActivities)}
        </View>
      </StepPage>
      {showsTour && !isAnswered && !isGreeted && (
        <FirstResultBubble text="BG_tutorial_7" time={4000} onEnd={() => setGreeted(true)} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  choices: { alignItems: 'center', gap: 14, paddingHorizontal: 40 },
  note: { color: Colors.secondaryText, textAlign: 'center' },
});
