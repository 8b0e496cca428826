import { getExerciseCompletedCount, getExerciseInTimeRange } from '#/features/carePlan/goalFigures';
import { dayjs } from '#/i18n/dates';
import { translator } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';
import { type StepsDay, startOfDay, stepsKey } from './exerciseState';

const days = ({ exercise }: AppState) => exercise.steps;
const weeklyGoal = ({ exercise }: AppState) => exercise.goal.quantity;
const today = () => stepsKey(Date.now());

export const todayStepSelector = (state: AppState): StepsDay | undefined => days(state)[today()];

export const weekStepSelector = createSelector([days, weeklyGoal, today], (steps, totalCount) => ({
  completedCount: getExerciseCompletedCount(getExerciseInTimeRange(steps)),
  totalCount,
}));

/** Steps a day. */
export const stepGoalSelector = (state: AppState) => Math.round(weeklyGoal(state) / 7);

export interface StepsRow {
  measuredAt: string;
  value: string;
  metGoal: boolean;
  isToday: boolean;
}

/** The history, latest day first. */
export const stepsSelector = createSelector(
  [days, stepGoalSelector, today, () => translator.locale],
  (steps, goal, todaysKey): StepsRow[] =>
    Object.entries(steps)
      .map(([key, { value }]) => ({ key, value, start: startOfDay(key) }))
      .sort((one, other) => other.start - one.start)
      .map(({ key, value, start }) => ({
        measuredAt: dayjs(start).format('ll'),
        value: C_VALUE(Math.round(value)),
        metGoal: value >= goal,
        isToday: key === todaysKey,
      })),
);
