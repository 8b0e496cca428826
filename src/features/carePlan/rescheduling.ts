import { dayjs, offsetOf } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { US_DF } from '#/lib/utilities';

export interface DayCell {
  /** The day of the month. */
  label: number;
  /** 0 is Sunday. */
  weekday: number;
  selectable: boolean;
}

export interface CalendarMonth {
  /** YYYY-MM. */
  key: string;
  calenderDays: DayCell[];
  /** Rows of seven cells, from Sunday on. */
  mapWeeks: (DayCell | { isEmpty: true })[][];
}

const MONTHS_OFFERED = 4;
const DAYS_AHEAD = 100;

/** The days that a visit may be moved to: the weekdays from tomorrow on, by month. */
export function nextAvailableDates(): Record<string, CalendarMonth> {
  const today = dayjs().startOf('day');
  const bound = today.add(DAYS_AHEAD, 'day');
  const months = Array.from({ length: MONTHS_OFFERED }, (_, index): CalendarMonth => {
    const first = today.add(1, 'day').startOf('month').add(index, 'month');
    const calenderDays = Array.from({ length: first.daysInMonth() }, (_, place) => {
      const day = first.date(place + 1);
      const weekday = day.day();
      const selectable = weekday >= 1 && weekday <= 5 && day.isAfter(today) && day.isBefore(bound);
      return { label: place + 1, weekday, selectable };
    });
    const mapWeeks = Array.from({ length: Math.ceil((first.day() + calenderDays.length) / 7) }, (_, week) =>
      Array.from({ length: 7 }, (_, place) => calenderDays[7 * week + place - first.day()] ?? { isEmpty: true }),
    );
    return { key: first.format('YYYY-MM'), calenderDays, mapWeeks };
  });
  return Object.fromEntries(months.map((month) => [month.key, month]));
}

const CARE_TEAM_ZONE = 'America/Los_Angeles';
const DAY_IN_MINUTES = 24 * 60;
const STEP = 15;

/**
 * The times of day that may be asked for, in minutes after the phone's midnight: the care team's 6:00 to 18:00, or the
 * phone's own where that is more than five hours away.
 */
export function offeredTimes(timeZone?: string) {
  const now = Date.now();
  const distance = offsetOf(now, timeZone) - offsetOf(now, CARE_TEAM_ZONE);
  const first = 6 * 60 + (Math.abs(distance) > 5 * 60 ? 0 : distance);
  return Array.from({ length: DAY_IN_MINUTES / 2 / STEP + 1 }, (_, index) => first + index * STEP);
}

/** A time of day on a day of the phone's calendar. */
export const timeOn = (day: number, minutes: number) =>
  dayjs(day)
    .hour(Math.floor(minutes / 60))
    .minute(minutes % 60);

/** Each kind of English knows only the abbreviations of its own part of the world. */
const ENGLISHES = ['en-US', 'en-CA', 'en-GB', 'en-AU', 'en-IN', 'en-SG', 'en-HK', 'en-ZA'];

/** "GMT+8", "GMT+5:45", "GMT". */
function distanceFromGmt(offset: number) {
  if (offset === 0) return 'GMT';
  const [hours, minutes] = [Math.floor(Math.abs(offset) / 60), Math.abs(offset) % 60];
  return `GMT${offset < 0 ? '-' : '+'}${hours}${minutes ? `:${String(minutes).padStart(2, '0')}` : ''}`;
}

/** "PDT"; the distance from GMT for a zone that has no abbreviation. */
export function zoneAbbreviation(instant: number, timeZone?: string) {
  const names = ENGLISHES.map((locale) => {
    const parts = new Intl.DateTimeFormat(locale, { timeZoneName: 'short', timeZone }).formatToParts(instant);
    return parts.find(({ type }) => type === 'timeZoneName')?.value ?? '';
  });
  // An iPhone gives the "GMT" of "GMT+8" as the name.
  const abbreviation = names.find((name) => /^[A-Z]+$/i.test(name) && name !== 'GMT');
  return abbreviation ?? distanceFromGmt(offsetOf(instant, timeZone));
}

/** What the care team reads in the chat. */
export function rescheduleMessage(day: number, minutes: number) {
  const slot = timeOn(day, minutes);
  const xxx = `${slot.format(US_DF)} ${slot.format('LT')} (${zoneAbbreviation(slot.valueOf())})`;
  return fillMarkers(t('Please help me reschedule my visit'), { xxx });
}
