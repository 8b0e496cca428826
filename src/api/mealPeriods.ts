import type { PeriodOfTheDay } from '#/measurement/measurementRecord';
import type { EnrolledProgram, ProgramTask } from './programRecords';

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

const withPeriods = (task: ProgramTask): ProgramTask =>
  task.type === 'BG'
    ? {
        ...task,
        schedule: task.schedule?.map((entry) => ({
          ...entry,
          periodOfTheDay: convertIncomingPeriod(entry.mealType, entry.beforeMeal),
        })),
      }
    : { ...task };

/** Gives the blood-sugar tasks their periods of the day. Programmes without tasks are refused. */
export const convertIncomingPrograms = (programs: EnrolledProgram[]): EnrolledProgram[] =>
  programs.map((program) => {
    if (!program.tasks) throw new Error('A programme without tasks');
    return { ...program, tasks: program.tasks.map(withPeriods) };
  });
