import type { LoadedPrograms } from '#/api/programApi';
import type { MonitoredVital, ProgramTask, TaskSchedule } from '#/api/records/programRecords';
import { isReadingGroup, READING_GROUPS } from '#/vitals/measurementRecord';
import { type SchedulePeriod, VALID_DAYS, VALID_PERIODS, type VitalTask, type VitalTasks } from './tasksRecords';

/** How the product back end names the periods of a day. */
export const MAP_HV_BG: Record<SchedulePeriod, string> = {
  BEFORE_BREAKFAST: 'beforeBreakfast',
  AFTER_BREAKFAST: 'afterBreakfast',
  BEFORE_LUNCH: 'beforeLunch',
  AFTER_LUNCH: 'afterLunch',
  BEFORE_DINNER: 'beforeDinner',
  AFTER_DINNER: 'afterDinner',
  BEDTIME: 'bedtime',
  OVERNIGHT: 'overnight',
};

/** In the order of `VALID_DAYS`. */
const HV_DAYS = ['mon', 'tues', 'wed', 'thurs', 'fri', 'sat', 'sun'];

const BG_MEALS = ['BREAKFAST', 'LUNCH', 'DINNER', 'BEDTIME', 'OVERNIGHT'];

function bloodSugarSchedule({ templateDetails }: MonitoredVital): TaskSchedule[] {
  const days = templateDetails?.schedule ?? {};
  return VALID_PERIODS.flatMap((periodOfTheDay) =>
    VALID_DAYS.filter((_day, index) => days[HV_DAYS[index]]?.[MAP_HV_BG[periodOfTheDay]]).map((day) => ({
      calendar: [day],
      periodOfTheDay,
    })),
  );
}

function taskOfVital(vital: MonitoredVital): VitalTask | null {
  const { type } = vital;
  if (!isReadingGroup(type)) return null;
  if (type === 'BG') {
    return { ...vital, type, repeat: vital.repeat || 'SCHEDULED', schedule: bloodSugarSchedule(vital) };
  }
  return { ...vital, type, schedule: [{ ...vital, target: vital.target ?? 1 }] };
}

function taskOfProgram(task: ProgramTask): VitalTask | null {
  const { type, activated, schedule } = task;
  if (!activated || !isReadingGroup(type)) return null;
  const hasMeal = schedule?.some(({ mealType }) => mealType && BG_MEALS.includes(mealType));
  return type === 'BG' && !hasMeal ? null : { ...task, type };
}

/** The programme's tasks to measure a vital, by vital group. */
export function vitalTasksOf({ programs, addsOn }: LoadedPrograms, isHV: boolean): VitalTasks {
  const tasks = isHV
    ? (addsOn?.vitals ?? []).map(taskOfVital)
    : programs.flatMap((program) => program.tasks ?? []).map(taskOfProgram);
  return Object.fromEntries(
    READING_GROUPS.map((group) => [group, tasks.filter((task) => task?.type === group)]),
  ) as VitalTasks;
}
