import type { PeriodOfTheDay } from '#/vitals/measurementRecord';
import type { PhoneEntry } from '../parsers/profileParsers';

export interface TaskSchedule {
  /** "MONDAY" to "SUNDAY". */
  calendar?: string[] | null;
  /** Readings wanted per day, week or month. */
  target?: number | null;
  /** Four digits, hours then minutes. */
  start?: string | null;
  end?: string | null;
  beforeMeal?: boolean | string | null;
  mealType?: string | null;
  periodOfTheDay?: PeriodOfTheDay;
}

interface TaskThreshold {
  measure?: string | null;
  unit?: string | null;
  baseline?: number | null;
  /** Critically low, low, high, critically high. */
  range?: (number | null)[] | null;
  exerciseGoal?: { target?: number | null; unit?: string | null; timeUnit?: string | null } | null;
}

export interface ProgramTask {
  id: string;
  /** A vital group, or "EXERCISE". */
  type: string;
  activated?: boolean | null;
  repeat?: string | null;
  schedule?: TaskSchedule[] | null;
  threshold?: TaskThreshold[] | null;
}

/** A vital to be measured, as the product back end sends it beside the programmes. */
export interface MonitoredVital {
  type: string;
  /** "SCHEDULED", "DAILY", "WEEKLY" or "MONTHLY". */
  repeat?: string | null;
  target?: number | null;
  activated?: boolean | null;
  templateDetails?: {
    /** Of blood sugar: the periods of the day to measure in, by "mon" to "sun". */
    schedule?: Record<string, Record<string, boolean> | null> | null;
  } | null;
}

interface CareTeamUser {
  primary?: boolean | null;
  user?: {
    id?: string;
    allRoles?: { name?: string | null }[] | null;
    profile?: {
      title?: string | null;
      firstName?: string | null;
      lastName?: string | null;
      fullName?: string | null;
      avatar?: { link?: string | null } | null;
    } | null;
  } | null;
}

export interface CareTeam {
  id?: string;
  name?: string | null;
  contactName?: string | null;
  phone?: PhoneEntry | null;
  members?: CareTeamUser[] | null;
}

/** The patient's programme, whichever back end answered. The first of the list is the programme everywhere. */
export interface EnrolledProgram {
  id: string;
  name?: string | null;
  description?: string | null;
  /** "CREATED", "STARTED" or "DISCHARGED". */
  status?: string | null;
  startDate?: number | string | null;
  endDate?: number | null;
  healthCondition?: string | null;
  updatedAt?: number | string | null;
  tasks?: ProgramTask[] | null;
  team?: CareTeam[] | null;
  /** Vital groups measured with a device. */
  deviceInputEnabledTaskTypes?: string[] | null;
  /** Vital groups that may be entered by hand. */
  manualInputEnabledTaskTypes?: string[] | null;
  manualInputEnable?: boolean | null;
  organization?: {
    id?: string;
    name?: string | null;
    description?: string | null;
    identifier?: string | null;
    brandedName?: string | null;
    logo?: string | null;
    timezone?: string | null;
  } | null;
  behavioralGoals?: { type?: string | null; category?: string | null; value?: unknown }[] | null;
}
