// A day's count only grows: of two counts, the phone's and the back end's, the higher one holds.
import { dayjs } from '#/i18n/dates';
import type { FitnessSample } from '#/platform/fitness';
import type { StepsRecord } from '#/vitals/measurementRecord';
import { type StepsDay, startOfDay, stepsKey } from './exerciseState';

type Days = Record<string, StepsDay>;

export function withPhoneCounts(held: Days, samples: FitnessSample[]): Days {
  const days = { ...held };
  for (const { startDate, endDate, quantity: value } of samples) {
    const key = stepsKey(startDate);
    const [startTime, endTime] = [startDate, endDate].map((date) => dayjs(date).valueOf());
    const day: StepsDay | undefined = days[key];
    if (!day) days[key] = { measuredAt: endTime - 1, startTime, endTime, value, synced: false, details: [] };
    else if (value > day.value) days[key] = { ...day, value, synced: false, details: [] };
  }
  return days;
}

const calendars: Record<string, Intl.DateTimeFormat> = {};

/** The day of a back end's record. It was walked in the record's own zone, which needn't be the phone's. */
export function dayOf({ measuredAt, timezone }: StepsRecord): string {
  if (!timezone) return stepsKey(measuredAt);
  try {
    calendars[timezone] ??= new Intl.DateTimeFormat('en-US', {
      timeZone: timezone,
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
    });
    return calendars[timezone].format(measuredAt);
  } catch {
    return stepsKey(measuredAt);
  }
}

/**
 * Older versions sent days of a journey with the wrong zone, and filed records in the zone of the moment. Either makes a
 * day seem later than it was, never earlier.
 */
const earlier = (one: string, other: string | undefined) =>
  other !== undefined && startOfDay(other) < startOfDay(one) ? other : one;

/** A record belongs to one day. What older versions have filed under another is sent anew if the phone counted it. */
function takeFrom(days: Days, key: string) {
  const { id: _, resultId: __, ...day } = days[key];
  if (day.startTime === day.endTime) delete days[key];
  else days[key] = { ...day, synced: false };
}

export function withBackEndCounts(held: Days, records: StepsRecord[]): Days {
  const days = { ...held };
  const holders = new Map<string, string[]>();
  for (const [key, { id }] of Object.entries(held)) if (id) holders.set(id, [...(holders.get(id) ?? []), key]);

  for (const record of records) {
    const { id, resultId, value, details, measuredAt } = record;
    const known = holders.get(id) ?? [];
    const key = known.reduce(earlier, dayOf(record));
    for (const other of known) if (other !== key && days[other]?.id === id) takeFrom(days, other);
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
