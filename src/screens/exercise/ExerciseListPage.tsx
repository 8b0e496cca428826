import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { TabStrip } from '#/components/bars/TabStrip';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { ScrollView } from '#/components/ScrollView';
import { exerciseHighlightsSelector } from '#/features/carePlan/tasksSelectors';
import { exit, selectTimePeriod, selectView } from '#/features/exercise/exerciseSlice';
import type { ExerciseState } from '#/features/exercise/exerciseState';
import { readStepsFormLocal } from '#/features/exercise/steps';
import { getExerciseGoal } from '#/features/exercise/walkingGoal';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { TimePeriod } from '#/vitals/timePeriod';
import { ExerciseHistoryList } from './ExerciseHistoryList';
import { stepsPerWeek } from './GoalEditor';
import { Link, Section, sectionStyles } from './Section';
import { StepsChart } from './StepsChart';

/** Stands under the header's title. */
export function ExerciseTopMenu() {
  const dispatch = useAppDispatch();
  const viewType = useAppState((state) => state.exercise.viewType);
  const choose = (view: ExerciseState['viewType']) => {
    track(view === 'LIST' ? events.CLICK_LIST_ON_EXERCISE_TOP_MENU : events.CLICK_SUMMARY_ON_EXERCISE_TOP_MENU);
    dispatch(selectView(view));
  };
  const tabs = [
    { value: 'SUMMARY', label: t('Summary') },
    { value: 'LIST', label: t('History') },
  ] as const;
  return <TabStrip tabs={tabs} selected={viewType} onSelect={choose} />;
}

const PERIODS: { value: TimePeriod; label: string }[] = [
  { value: 'TWO_WEEK', label: '2 Ws' },
  { value: 'ONE_MONTH', label: '1 M' },
  { value: 'THREE_MONTH', label: '3 Ms' },
  { value: 'TWELVE_MONTH', label: '1 Y' },
];

function ExercisePeriodSelector() {
  const dispatch = useAppDispatch();
  const timePeriod = useAppState((state) => state.exercise.timePeriod);
  const isFirstTap = useLeadingEdge(100);
  return (
    <TabStrip
      look="segments"
      tabs={PERIODS.map(({ value, label }) => ({ value, label: t(label) }))}
      selected={timePeriod}
      onSelect={(period) => isFirstTap(period) && dispatch(selectTimePeriod('EXERCISE', period))}
    />
  );
}

function ExerciseSummaryView() {
  const highlights = useAppState(exerciseHighlightsSelector);
  const quantity = useAppState((state) => state.exercise.goal.quantity);
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      style={sectionStyles.page}
      contentContainerStyle={[sectionStyles.column, { paddingBottom: 24 + bottom }]}
    >
      <View style={sectionStyles.card}>
        <ExercisePeriodSelector />
        <StepsChart />
      </View>
      <Section title={t('Highlights')} text={highlights} />
      <Section title={t('Walking Goal')} text={`${t('Current Goal')}: ${stepsPerWeek(quantity)}`}>
        <Link
          text={t('Tap to set a new goal')}
          onPress={tracked(events.CLICK_SET_A_NEW_GOAL_ON_EXERCISE_SUMMARY_PAGE, () => navigate('WalkingGoal'))}
        />
      </Section>
    </ScrollView>
  );
}

/** Always opens on the summary of two weeks. */
export function ExerciseListPage() {
  const dispatch = useAppDispatch();
  const viewType = useAppState((state) => state.exercise.viewType);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const open = useEffectEvent(() => {
    void dispatch(getExerciseGoal());
    void dispatch(selectTimePeriod());
    dispatch(selectView());
    if (isConnected) void dispatch(readStepsFormLocal());
  });
  useEffect(() => {
    open();
    return () => void dispatch(exit());
  }, [dispatch]);
  return viewType === 'SUMMARY' ? <ExerciseSummaryView /> : <ExerciseHistoryList />;
}
