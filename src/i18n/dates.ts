import dayjs, { type ConfigType } from 'dayjs';
import english from 'dayjs/locale/en';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import isoWeek from 'dayjs/plugin/isoWeek';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';
import type { LanguageKey } from './languages';

// The plugin extended last formats first: long formats must be expanded before "Do" and "z" are looked for.
dayjs.extend(utc);
dayjs.extend(timezone);
dayjs.extend(isoWeek);
dayjs.extend(customParseFormat);
dayjs.extend(advancedFormat);
dayjs.extend(localizedFormat);

/** The library expands a long format once only, so "lll" and its like are spelled out here. */
const longFormats = ({ L, ll, ...others }: { L: string; ll: string; LL?: string }) => ({
  LT: 'h:mm A',
  LTS: 'h:mm:ss A',
  L,
  l: 'M/D/YYYY',
  LL: 'MMMM D, YYYY',
  ll,
  LLL: 'MMMM Do YYYY h:mm A',
  lll: `${L} h:mm A`,
  LLLL: 'dddd, MMMM D @ h:mm A',
  llll: 'h:mm A, MMM D, YYYY',
  ...others,
});

const ENGLISH = { ...english, formats: longFormats({ L: 'MM/DD/YYYY', ll: 'MMM DD, YYYY' }) };

const SPANISH = {
  ...ENGLISH,
  name: 'es',
  months: [
    'ENERO',
    'FEBRERO',
    'MARZO',
    'ABRIL',
    'MAYO',
    'JUNIO',
    'JULIO',
    'AGOSTO',
    'SEPTIEMBRE',
    'OCTUBRE',
    'NOVIEMBRE',
    'DICIEMBRE',
  ],
  monthsShort: ['ENE', 'FEB', 'MAR', 'ABR', 'MAY', 'JUN', 'JUL', 'AGO', 'SEP', 'OCT', 'NOV', 'DIC'],
};

const CHINESE = {
  ...ENGLISH,
  name: 'zh',
  monthsShort: Array.from({ length: 12 }, (_, month) => `${month + 1}月`),
  formats: longFormats({ L: 'YYYY-MM-DD', LL: 'MMMM Do YYYY', ll: 'YYYY年M月D日' }),
};

const vocabularyOf = (language: LanguageKey) => {
  if (language === 'es') return SPANISH;
  return language.startsWith('zh') ? CHINESE : ENGLISH;
};

/** Weekdays and AM/PM stay English in every language: screens translate them through the text tables. */
export const tuneDates = (language: LanguageKey) => {
  dayjs.locale(vocabularyOf(language));
};

tuneDates('en');

/** A day of the phone's calendar as YYYY-MM-DD; today without a time. */
export const dayKey = (time?: ConfigType) => dayjs(time).format('YYYY-MM-DD');

/** An input for selectors whose answer changes with the time alone. */
export const thisMinute = () => Math.floor(Date.now() / 60_000);

/** A day of the phone's calendar, so many days from today. One day of the year has 23 hours, another 25. */
export function dayRange(daysAway = 0) {
  const midnight = (away: number) => dayjs().add(away, 'day').startOf('day').valueOf();
  return { start: midnight(daysAway), end: midnight(daysAway + 1) };
}

/**
 * By how many minutes a zone's clock is ahead of UTC; the phone's own without a name. The library's `tz` would read a
 * date back from a text for people, which phones can't.
 */
export function offsetOf(now: number, timeZone?: string) {
  const clock = { year: 'numeric', month: 'numeric', day: 'numeric', hour: 'numeric', minute: 'numeric' } as const;
  const parts = new Intl.DateTimeFormat('en-US', { ...clock, hour12: false, timeZone }).formatToParts(now);
  const part = (name: string) => Number(parts.find(({ type }) => type === name)?.value);
  const shown = Date.UTC(part('year'), part('month') - 1, part('day'), part('hour') % 24, part('minute'));
  return shown / 60_000 - Math.floor(now / 60_000);
}

/** The time of what is of today, the date of what is older. */
export const timeOrDate = (time: number) => dayjs(time).format(dayKey(time) === dayKey() ? 'LT' : 'L');

export { dayjs };
