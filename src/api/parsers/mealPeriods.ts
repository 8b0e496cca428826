import type { PeriodOfTheDay } from '#/vitals/measurementRecord';
import type { EnrolledProgram, ProgramTask, TaskSchedule } from '../records/programRecords';

const MEALS = ['BREAKFAST', 'LUNCH', 'DINNER'];
const NIGHT = ['BEDTIME', 'OVERNIGHT'];
const BEFORE: unknown[] = [true, 'ANY_TIME', 'BEFORE_MEAL'];

/** The app's period of the day for a meal of the back end. */
export function convertIncomingPeriod(mealType?: string | null, beforeMeal?: boolean | string | null): PeriodOfTheDay {
  if (mealType && MEALS.includes(mealType)) {
    return `${BEFORE.includes(beforeMeal) ? 'BEFORE' : 'AFTER'}_${mealType}` as PeriodOfTheDay;
  }
  return mealType && NIGHT.includes(mealType) ? (mealType as PeriodOfTheDay) : 'OTHER';
}

const withPeriod = (entry: TaskSchedule): TaskSchedule => ({
  ...entry,
  periodOfTheDay: convertIncomingPeriod(entry.mealType, entry.beforeMeal),
});

/** Gives a blood-sugar task with a single schedule its period of the day. */
export const convertIncomingTask = <T extends { type: string; schedule?: TaskSchedule | null }>(task: T): T =>
  task.type === 'BG' ? { ...task, schedule: withPeriod(task.schedule ?? {}) } : { ...task };

const withPeriods = (task: ProgramTask): ProgramTask =>
  task.type === 'BG' ? { ...task, schedule: task.schedule?.map(withPeriod) } : { ...task };

/** Gives the blood-sugar tasks their periods of the day. Programmes without tasks are refused. */
export const convertIncomingPrograms = (programs: EnrolledProgram[]): EnrolledProgram[] =>
  programs.map((program) => {
    if (!program.tasks) throw new Error('A programme without tasks');
    return { ...program, tasks: program.tasks.map(withPeriods) };
  });
