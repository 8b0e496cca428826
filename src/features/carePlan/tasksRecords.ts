import type { ProgramTask } from '#/api/records/programRecords';
import { DAY_PERIODS } from '#/vitals/dayPeriods';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import type { PerformanceFigures } from './goalFigures';

export const VALID_DAYS = ['MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY', 'SUNDAY'] as const;
export type ScheduleDay = (typeof VALID_DAYS)[number];

export const VALID_PERIODS = DAY_PERIODS;
export type SchedulePeriod = (typeof VALID_PERIODS)[number];

/** A task to measure one vital group. The product back end's tasks have no id. */
export interface VitalTask extends Omit<ProgramTask, 'id' | 'type'> {
  id?: string;
  type: ReadingGroupName;
}

export type VitalTasks = Record<ReadingGroupName, VitalTask[]>;

export type TaskType = ReadingGroupName | 'EXERCISE';

/** One card of the home page. */
export interface TaskProgress {
  type: TaskType;
  typeOrder: number;
  routineOrder: number;
  /** Keys of texts. */
  routineName: string;
  vitalSignName: string;
  /** Readings, or steps, wanted in the current range. */
  totalCount: number;
  completedCount: number;
  completed: boolean;
  /** Ready text. */
  actionDescription: string;
}

/** A notice in place of figures: `title` and `description` are keys of texts. */
export interface GoalNotice {
  iconName: string;
  title?: string;
  description: string;
  color: string;
}

type LabelledFigures = PerformanceFigures & {
  /** Keys of texts. */
  testsInRangeLabel: string;
  averageResultLabel: string;
  testsPerDayLabel?: string;
};

/** Ready texts that compare this range with the one before. */
export interface PerformanceDetail {
  testsInRangeDetail?: string;
  averageResultDetail?: string;
  testsPerDayDetail?: string;
}

/** What opens when a card is tapped. `...Description` is a ready text unless it says key. */
export interface TaskDetail {
  type: TaskType;
  /** Keys. */
  routineName: string;
  vitalSignName: string;
  totalCount: number;
  routineDescription: string;
  /** Of walking: the daily goal. */
  routineSubDescription?: string;
  /** The range before this one has readings; of walking: steps were counted before it began. */
  isCurrentUser: boolean;
  hasPerformance?: boolean;
  /** The group has no reading at all. */
  onBoading?: boolean;
  completedCount: number;
  completed: boolean;
  /** Key. */
  progressDescription: string;
  /** Of walking. */
  actionDescription?: string;
  performance?: LabelledFigures;
  prePerformance?: PerformanceFigures;
  performanceDetail: PerformanceDetail;
  emojiName?: string;
  /** Key. */
  emojiDescription?: string;
  noPerformance?: GoalNotice;
  welcomeOnBoard?: GoalNotice;
}

/** The congratulation after a patient's first readings of a group. */
export interface TaskCongrats {
  type: ReadingGroupName;
  isCurrentUser: false;
  /** The patient's very first reading of all. */
  firstTest: boolean;
  congrats?: GoalNotice;
}

/** The card that has just been completed. */
export interface CompletedTask {
  type: ReadingGroupName;
  isCurrentUser: true;
}

export interface TasksState {
  /** By vital group, in the programme's order. The first of a list is the group's goal everywhere. */
  programTasks: VitalTasks;
  /** The open card. */
  popupMessage: TaskDetail | null;
  /** The day of which it tells. */
  popupDay: string;
  congratsMessage: TaskCongrats | null;
  /** The cards as they were when the latest new reading began. */
  preTasksProgresses: TaskProgress[];
  /** The card to animate on the home page, which shows `preTasksProgresses` meanwhile. */
  currentTask: (CompletedTask & { animating: boolean }) | null;
}
