import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { stepGoalSelector } from '#/features/exercise/exerciseSelectors';
import { getExerciseGoal, submitStepsGoal } from '#/features/exercise/walkingGoal';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { navigate } from '#/navigation/navService';
import { useCareTeamLink } from '#/screens/readings/useCareTeamLink';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { GoalChangeCard } from './GoalEditor';
import { Link, Section, sectionStyles } from './Section';

export function WalkingGoalPage() {
  const dispatch = useAppDispatch();
  const { f16, f34 } = useFontStyle();
  const quantity = useAppState((state) => state.exercise.goal.quantity);
  const dailyGoal = useAppState(stepGoalSelector);
  const [isEditing, setEditing] = useState(false);
  useEffect(() => void dispatch(getExerciseGoal()), [dispatch]);

  const save = (stepsPerDay: number) => {
    track(events.CLICK_SUBMIT_ON_EXERCISE_GOAL_PAGE);
    dispatch(submitStepsGoal(stepsPerDay, 'WEEKLY', true));
    setEditing(false);
  };
  const edit = tracked(events.CLICK_EDIT_ON_EXERCISE_GOAL_PAGE, () => setEditing(true));
  const discard = tracked(events.CLICK_DISCARD_ON_EXERCISE_GOAL_PAGE, () => setEditing(false));
  const { askCareTeam, notice } = useCareTeamLink(() => navigate('Chat'));
  const chat = tracked(events.CLICK_CONTACT_US_ON_EXERCISE_GOAL_PAGE, askCareTeam);

  return (
    <ScrollView style={sectionStyles.page}>
      <Section
        title={t('Current Goal')}
        beside={<Link text={t('Edit')} onPress={edit} />}
        figure={
          <View style={styles.figure}>
            <Text style={[styles.quantity, f34]}>{C_VALUE(Math.trunc(quantity))}</Text>
            <Text style={[styles.unit, f16]}>{t('steps/week')}</Text>
          </View>
        }
        text={t('We recommend setting up a proper steps goal with your care team')}
      >
        <Link text={`👉 ${t('Tap here to chat with us')}`} onPress={chat} />
      </Section>
      {notice}
      <DimmedModal visible={isEditing}>
        {isEditing && (
          <GoalChangeCard currentValue={dailyGoal} submitExerciseGoal={save} discardExerciseGoal={discard} />
        )}
      </DimmedModal>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', justifyContent: 'space-between' },
  quantity: { color: Colors.text, fontWeight: 'bold' },
  unit: { color: Colors.secondaryText },
});
