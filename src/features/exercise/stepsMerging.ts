// A day's count only grows: of two counts, the phone's and the back end's, the higher one holds.
import { dayjs } from '#/i18n/dates';
import type { FitnessSample } from '#/platform/fitness';
import type { StepsRecord } from '#/vitals/measurementRecord';
import { dayKey, type StepsDay } from './exerciseState';

type Days = Record<string, StepsDay>;

export function withPhoneCounts(held: Days, samples: FitnessSample[]): Days {
  const days = { ...held };
  for (const { startDate, endDate, quantity: value } of samples) {
    const key = dayKey(startDate);
    const [startTime, endTime] = [startDate, endDate].map((date) => dayjs(date).valueOf());
    const day: StepsDay | undefined = days[key];
    if (!day) days[key] = { measuredAt: endTime - 1, startTime, endTime, value, synced: false, details: [] };
    else if (value > day.value) days[key] = { ...day, value, synced: false, details: [] };
  }
  return days;
}

export function withBackEndCounts(held: Days, records: StepsRecord[]): Days {
  const days = { ...held };
  for (const { id, resultId, value, details, measuredAt } of records) {
    const key = dayKey(measuredAt);
    const day: StepsDay | undefined = days[key];
    const times = day ?? { measuredAt, startTime: measuredAt, endTime: measuredAt };
    days[key] =
      day && day.value >= value
        ? { ...day, id, resultId }
        : { ...times, id, resultId, value, details: details ?? [], synced: true };
  }
  return days;
}

/** Steps that were counted while the day was on its way are still to be sent. */
export function withUploaded(held: Days, key: string, id: string, sent: StepsDay): Days {
  const day: StepsDay | undefined = held[key];
  return day ? { ...held, [key]: { ...day, id, synced: day.synced || day.value === sent.value } } : held;
}
