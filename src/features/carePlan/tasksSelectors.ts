import type { ExerciseState } from '#/features/exercise/exerciseState';
import { dayKey, thisMinute } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t, translator } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { readingsOf } from '#/measurement/readings/merged';
import type { UnitSelectionState } from '#/measurement/unitSelectionSlice';
import { createSelector, type Input, type ValuesOf } from '#/store/createSelector';
import type { AppState } from '#/store/store';
import { type MeasurementRecord, READING_GROUPS, type ReadingGroupName } from '#/vitals/measurementRecord';
import {
  checkBGCompletedStatus,
  checkFirstTimeCompletedStatus,
  existExerciseInLastTimeRange,
  existMeasurementsBeforeCurrentTimeRange,
  existMeasurementsInLastTimeRange,
  getCompletedCount,
  getExerciseCompletedCount,
  getExerciseInTimeRange,
  getPerformance,
  getPerformanceExercise,
  getPerformanceMeasurementsInTimeRange,
  getPrePerformance,
  getPrePerformanceExercise,
  getTotalCount,
  NO_FIGURES,
} from './goalFigures';
import {
  geCompleteFirstGoal,
  geNoPerformance,
  getActionDescription,
  getAverageResultLabel,
  getEmojiDescription,
  getEmojiDescriptionExercise,
  getEmojiName,
  getPerformanceDetail,
  getPerformanceDetailExercise,
  getPerformanceHighlights,
  getProgressDescription,
  getProgressDescriptionExercise,
  getRoutineName,
  getRoutineOrder,
  getRoutingDescription,
  getTypeOrder,
  getVitalSignName,
  geWelcomeOnBoard,
} from './goalTexts';
import {
  type CompletedTask,
  type ScheduleDay,
  type SchedulePeriod,
  type TaskCongrats,
  type TaskDetail,
  type TaskProgress,
  type TasksState,
  VALID_DAYS,
  VALID_PERIODS,
} from './tasksRecords';

type Readings = Record<ReadingGroupName, MeasurementRecord[]>;

const tasks = (state: AppState) => state.tasks;
/** Of every group, the newest first. They stay the same while a load is under way. */
const allReadings = createSelector(
  READING_GROUPS.map((group) => (state) => readingsOf(state.measurements[group])),
  (...lists) => Object.fromEntries(lists.map((list, place) => [READING_GROUPS[place], list])) as Readings,
);
const exercise = (state: AppState) => state.exercise;
const units = (state: AppState) => state.unitSelection;
/** Goals begin anew at midnight, and the ready texts are in the language of the moment. */
const dayAndLanguage = () => `${dayKey()} ${translator.currentLocale()}`;

/** A selector that keeps its last result for every vital group. */
function selectorByGroup<I extends Input[], R>(
  inputs: [...I],
  compute: (group: ReadingGroupName, ...values: ValuesOf<I>) => R,
) {
  const selectors = new Map(
    READING_GROUPS.map((group) => [group, createSelector(inputs, (...values) => compute(group, ...values))]),
  );
  return (state: AppState, { taskType }: { taskType: ReadingGroupName }) => selectors.get(taskType)?.(state) ?? null;
}

const isCompleted = (completedCount: number, totalCount: number) => completedCount > 0 && completedCount >= totalCount;

/** How far the patient is with a group's goal, which is the first of its tasks. */
function progressOf({ programTasks }: TasksState, measured: Readings, group: ReadingGroupName) {
  const [task] = programTasks[group];
  if (!task) return null;
  const readings = measured[group];
  const counted = getPerformanceMeasurementsInTimeRange(task, readings);
  const totalCount = getTotalCount(task);
  const completedCount = getCompletedCount(task, counted);
  const completed = isCompleted(completedCount, totalCount);
  return { task, readings, counted, totalCount, completedCount, completed };
}

export const goalProgress = (state: AppState, group: ReadingGroupName) =>
  progressOf(state.tasks, allReadings(state), group);

function vitalCard(state: TasksState, measured: Readings, type: ReadingGroupName): TaskProgress | null {
  const progress = progressOf(state, measured, type);
  if (!progress || progress.totalCount <= 0) return null;
  const { task, readings, totalCount, completedCount, completed } = progress;
  return {
    type,
    typeOrder: getTypeOrder(type),
    routineOrder: getRoutineOrder(task.repeat),
    routineName: getRoutineName(task.repeat),
    vitalSignName: getVitalSignName(type),
    totalCount,
    completedCount,
    completed,
    actionDescription: getActionDescription(task.repeat, completed, readings, completedCount),
  };
}

function walkingProgress({ goal, steps }: ExerciseState) {
  const days = getExerciseInTimeRange(steps);
  const completedCount = getExerciseCompletedCount(days);
  return { days, completedCount, completed: isCompleted(completedCount, goal.quantity) };
}

function walkingCard(state: ExerciseState): TaskProgress {
  const { completedCount, completed } = walkingProgress(state);
  return {
    type: 'EXERCISE',
    typeOrder: 5,
    routineOrder: 3,
    routineName: getRoutineName(state.goal.repeat),
    vitalSignName: 'Exercise',
    totalCount: state.goal.quantity,
    completedCount,
    completed,
    actionDescription: completed ? t('Goal achieved!') : `${C_VALUE(Math.trunc(completedCount))} ${t('Steps')}`,
  };
}

/** The cards of the home page in their order: what is still to be done comes first. Some tell how old a reading is. */
export const tasksProgressesSelector = createSelector(
  [tasks, allReadings, exercise, thisMinute, dayAndLanguage],
  (state, measured, walking): TaskProgress[] =>
    [
      ...READING_GROUPS.map((group) => vitalCard(state, measured, group)),
      walking.featureEnabled ? walkingCard(walking) : null,
    ]
      .filter((card) => card !== null)
      .sort(
        (a, b) =>
          Number(a.completed) - Number(b.completed) || a.routineOrder - b.routineOrder || a.typeOrder - b.typeOrder,
      ),
);

function detailOf(
  type: ReadingGroupName,
  state: TasksState,
  measured: Readings,
  unitSelection: UnitSelectionState,
): TaskDetail | null {
  const progress = progressOf(state, measured, type);
  if (!progress) return null;
  const { task, readings, counted, totalCount, completedCount, completed } = progress;
  const { repeat } = task;
  const isCurrentUser = existMeasurementsInLastTimeRange(task, readings);
  const onBoading = readings.length === 0;
  const detail: TaskDetail = {
    type,
    routineName: getRoutineName(repeat),
    vitalSignName: getVitalSignName(type),
    totalCount,
    routineDescription: getRoutingDescription(repeat, totalCount),
    isCurrentUser,
    hasPerformance: counted.length > 0,
    ...(isCurrentUser ? {} : { onBoading }),
    completedCount,
    completed,
    progressDescription: getProgressDescription(repeat, totalCount, completedCount),
    performanceDetail: {},
  };
  if (onBoading) return { ...detail, welcomeOnBoard: geWelcomeOnBoard(type) };
  if (counted.length === 0) return { ...detail, noPerformance: geNoPerformance(repeat, type) };

  const performance = getPerformance(task, counted, unitSelection);
  const prePerformance = isCurrentUser ? getPrePerformance(task, readings, unitSelection) : NO_FIGURES;
  return {
    ...detail,
    performance: {
      ...performance,
      testsInRangeLabel: 'Results in range',
      averageResultLabel: getAverageResultLabel(type),
      testsPerDayLabel: 'Number of tests',
    },
    prePerformance,
    performanceDetail: isCurrentUser
      ? getPerformanceDetail(repeat, performance, prePerformance, type, unitSelection)
      : {},
    emojiName: getEmojiName(performance),
    emojiDescription: getEmojiDescription(repeat, performance, prePerformance),
  };
}

/** What a vital group's card opens; null without a task. */
export const taskProgressDetailSelector = selectorByGroup(
  [tasks, allReadings, units, dayAndLanguage],
  (group, state, measured, unitSelection) => detailOf(group, state, measured, unitSelection),
);

/** What the walking card opens. */
export const exerciseProgressDetailSelector = createSelector([exercise, dayAndLanguage], (walking): TaskDetail => {
  const { goal, steps, featureEnabledAt } = walking;
  const { days, completedCount, completed } = walkingProgress(walking);
  const dailyGoal = Math.round(goal.quantity / 7);
  const performance = getPerformanceExercise(days, dailyGoal, completedCount);
  const prePerformance = getPrePerformanceExercise(steps, dailyGoal);
  return {
    type: 'EXERCISE',
    routineName: getRoutineName(goal.repeat),
    vitalSignName: 'Exercise',
    totalCount: goal.quantity,
    routineDescription: fillMarkers(t('xx steps/week'), { xx: C_VALUE(Math.trunc(goal.quantity)) }),
    routineSubDescription: `(${fillMarkers(t('xx steps/day'), { xx: C_VALUE(dailyGoal) })})`,
    isCurrentUser: existExerciseInLastTimeRange(goal, featureEnabledAt),
    completedCount,
    completed,
    progressDescription: getProgressDescriptionExercise(goal.repeat, goal.quantity, completedCount),
    actionDescription: completed ? t('Goal achieved!') : `${completedCount} ${t('Steps')}`,
    performance: { ...performance, testsInRangeLabel: 'Reach Goal', averageResultLabel: 'Average Steps' },
    prePerformance,
    performanceDetail: getPerformanceDetailExercise(performance, prePerformance),
    emojiName: getEmojiName(performance),
    emojiDescription: getEmojiDescriptionExercise(performance, prePerformance),
  };
});

/** Of the days alone: its wording is drawn by lot, and must not change with every tap on the page. */
export const exerciseHighlightsSelector = createSelector([(state) => exercise(state).steps, dayAndLanguage], (steps) =>
  getPerformanceHighlights(steps),
);

function congratsOf(type: ReadingGroupName, state: TasksState, measured: Readings): TaskCongrats | null {
  const progress = progressOf(state, measured, type);
  if (!progress) return null;
  const { task, readings, completedCount, totalCount } = progress;
  if (existMeasurementsBeforeCurrentTimeRange(task, readings)) return null;

  const otherGroups = READING_GROUPS.filter((group) => group !== type && state.programTasks[group].length > 0);
  const firstTest = readings.length === 1 && otherGroups.every((group) => measured[group].length === 0);
  if (firstTest) return { type, isCurrentUser: false, firstTest };

  const justReached = completedCount > 0 && completedCount === totalCount;
  if (!justReached || (type === 'BG' && !checkBGCompletedStatus(task, readings))) return null;
  return { type, isCurrentUser: false, firstTest, congrats: geCompleteFirstGoal(task.repeat, type) };
}

/** The congratulation that a new patient's reading earns. */
export const taskCongratsSelector = selectorByGroup([tasks, allReadings, dayAndLanguage], congratsOf);

/** The card that an established patient's reading has just completed. */
export const taskCompletedSelector = selectorByGroup(
  [tasks, allReadings, dayAndLanguage],
  (type, state, measured): CompletedTask | null => {
    const progress = progressOf(state, measured, type);
    if (!progress || !existMeasurementsBeforeCurrentTimeRange(progress.task, progress.readings)) return null;
    const justReached = progress.completedCount > 0 && progress.completedCount === progress.totalCount;
    return checkFirstTimeCompletedStatus(type, state.preTasksProgresses, justReached)
      ? { type, isCurrentUser: true }
      : null;
  },
);

export type ProgramSchedule = Record<ScheduleDay, Record<SchedulePeriod, boolean>>;

/** When blood sugar is to be measured, by weekday and period. */
export const bgProgramScheduleSelector = createSelector([tasks], ({ programTasks }): ProgramSchedule => {
  const entries = programTasks.BG.filter(({ repeat }) => repeat === 'SCHEDULED').flatMap(
    ({ schedule }) => schedule ?? [],
  );
  const isScheduled = (day: string, period: string) =>
    entries.some(({ calendar, periodOfTheDay }) => periodOfTheDay === period && calendar?.includes(day));
  return Object.fromEntries(
    VALID_DAYS.map((day) => [
      day,
      Object.fromEntries(VALID_PERIODS.map((period) => [period, isScheduled(day, period)])),
    ]),
  ) as ProgramSchedule;
});
