import { useEffect } from 'react';
import { tracked } from '#/analytics/client';
import { CLICK_EXERCISE_CARD_ON_HEALTH_PAGE } from '#/analytics/events';
import { TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { exerciseHighlightsSelector } from '#/features/carePlan/tasksSelectors';
import { weekStepSelector } from '#/features/exercise/exerciseSelectors';
import { loadStepsFormServer, readStepsFormLocal } from '#/features/exercise/steps';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { ExerciseSummaryItem } from '#/screens/health/cards/ExerciseSummaryItem';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** The week's steps, on the health tab. */
export function ExerciseCard() {
  const dispatch = useAppDispatch();
  const week = useAppState(weekStepSelector);
  const highlights = useAppState(exerciseHighlightsSelector);
  useEffect(() => {
    void dispatch(readStepsFormLocal());
    // The week may have days that only the back end knows of.
    void dispatch(loadStepsFormServer(false));
  }, [dispatch]);
  return (
    <TouchableOpacity
      {...testTag('HEALTH_EXERCISE_SUMMARY', t('EXERCISE'))}
      role="button"
      onPress={tracked(CLICK_EXERCISE_CARD_ON_HEALTH_PAGE, () => navigate('ExerciseList'))}
    >
      <ExerciseSummaryItem measurement={week} highLights={highlights} />
    </TouchableOpacity>
  );
}
