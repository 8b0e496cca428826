import type { ComponentProps } from 'react';
import { getRoutingDescription } from '#/features/carePlan/goalTexts';
import { t } from '#/i18n/translator';
import type { RoutineTaskItem } from '#/screens/home/cards/RoutineTaskItem';

export type TourType = 'BG' | 'BP' | 'HS' | 'EXERCISE';

export type SampleTask = ComponentProps<typeof RoutineTaskItem>['item'];

const NAMES = { BG: 'Blood Sugar', BP: 'Blood Pressure', HS: 'Weight', EXERCISE: 'Exercise' };

const task = (type: TourType, actionDescription: string, completedCount: number, totalCount: number): SampleTask => ({
  type,
  routineName: 'Today',
  vitalSignName: NAMES[type],
  actionDescription,
  completedCount,
  totalCount,
});

/** From the top down, like the next. */
export const VITAL_TASKS = [
  task('BG', 'Tap to start', 1, 5),
  task('BP', 'Tap to start', 2, 5),
  task('HS', 'Tap to start', 3, 5),
];

export const EXERCISE_TASKS = [
  task('BG', 'Tap to start', 0, 5),
  task('BP', 'Goal Achieved!', 0, 2),
  task('HS', 'Goal Achieved!', 0, 1),
  task('EXERCISE', '100 Steps', 0, 2200),
];

export interface SampleTile {
  value: string;
  /** Up, down or level. */
  trend: 1 | -1 | 0;
  /** Key of a text. */
  label: string;
}

/** Its texts are ready. */
export interface SampleTaskInfo {
  type: TourType;
  vitalSignName: string;
  routineDescription: string;
  progressDescription: string;
  description: string;
  completedCount: number;
  totalCount: number;
  performance: SampleTile[];
}

const IN_RANGE: SampleTile = { value: '50%', trend: 1, label: 'Results in range' };
const TESTS: SampleTile = { value: '2', trend: 0, label: 'Number of tests' };

const TILES: Record<TourType, SampleTile[]> = {
  BG: [IN_RANGE, { value: '134', trend: -1, label: 'Average Glucose' }, TESTS],
  BP: [IN_RANGE, { value: '100/83', trend: -1, label: 'Average BP' }, TESTS],
  HS: [{ value: '81', trend: 1, label: 'Average Weight' }, TESTS],
  EXERCISE: [
    { value: '90', trend: 1, label: 'Reach Goal' },
    { value: '1500', trend: -1, label: 'Average Steps' },
  ],
};

export function sampleTaskInfo(type: TourType): SampleTaskInfo {
  const shared = { type, vitalSignName: t(NAMES[type]), performance: TILES[type] };
  if (type === 'EXERCISE') {
    return {
      ...shared,
      routineDescription: `${t('Goal')}: 15,400 ${t('steps/week')}`,
      progressDescription: `${t('Your progress is')} 50%.`,
      description: t('Exercise_performance_3_0_1'),
      completedCount: 1100,
      totalCount: 2200,
    };
  }
  return {
    ...shared,
    routineDescription: getRoutingDescription('DAILY', 6),
    progressDescription: t('progress_6_2'),
    description: t('performance_3_0_0'),
    completedCount: 2,
    totalCount: 6,
  };
}
