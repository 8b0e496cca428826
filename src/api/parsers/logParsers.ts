import type { DueMedication, FoodDiaryEntry, SymptomLogEntry } from '../records/logRecords';
import { type ServerTime, withTimes } from './parsedTimes';

interface LogPage<T> {
  content?: T[] | null;
  totalSize?: number;
  page?: number;
}

const paginationOf = (page: LogPage<unknown> | null | undefined) => ({ total: page?.totalSize, page: page?.page });

type Sent<Entry, Changed extends keyof Entry> = Partial<Omit<Entry, Changed> & { [Field in Changed]: ServerTime }>;

export type ServerFoodLog = Sent<FoodDiaryEntry, 'mealType' | 'createdAt'>;

const foodEntryOf = (log: ServerFoodLog) =>
  ({
    ...withTimes(log, 'createdAt'),
    ...(log.mealType && { mealType: String(log.mealType).toLowerCase() }),
  }) as FoodDiaryEntry;

export const parseFoodLogList = (page: LogPage<ServerFoodLog> | null | undefined) => ({
  entries: (page?.content ?? []).map(foodEntryOf),
  paginationData: paginationOf(page),
});

export const parseFoodLog = (log: ServerFoodLog) => ({ entry: foodEntryOf(log) });

export type ServerSymptomLog = Sent<SymptomLogEntry, 'createdAt'>;

const symptomLogOf = (log: ServerSymptomLog) => withTimes(log, 'createdAt') as SymptomLogEntry;

export const parseSymptomLogList = (page: LogPage<ServerSymptomLog> | null | undefined) => ({
  logs: (page?.content ?? []).map(symptomLogOf),
  paginationData: paginationOf(page),
});

export const parseSymptomLog = (log: ServerSymptomLog) => ({ log: symptomLogOf(log) });

const dueMedicationOf = ({
  medicationId,
  medicationName,
  dosage,
  type,
  medicationTypes,
  scheduledTs,
}: DueMedication): DueMedication => ({ medicationId, medicationName, dosage, type, medicationTypes, scheduledTs });

/** The doses due, by their scheduled time in milliseconds. */
export function parseMedicationReminderList(answer?: { data?: Record<string, unknown> | null } | null): {
  medicationReminderList: Record<string, DueMedication[]>;
} {
  if (!answer?.data) {
    console.log('Invalid response format:', answer);
    return { medicationReminderList: {} };
  }
  const due = Object.entries(answer.data).filter((entry): entry is [string, DueMedication[]] =>
    Array.isArray(entry[1]),
  );
  return {
    medicationReminderList: Object.fromEntries(due.map(([time, doses]) => [time, doses.map(dueMedicationOf)])),
  };
}
