/*
 * Chooses where an axis has its ticks and what they say. Both makers of major ticks pick the step
 * whose number of ticks comes closest to the one wanted, then list its ticks in rising order;
 * `minorTicks` fills the gaps of such a list.
 */
import { dayjs } from '#/i18n/dates';
import type { Domain } from './chartContext';

export interface Tick {
  value: number;
  label: string;
}

/** The step whose ticks come closest in number to those asked for. */
const closest = <S>(steps: S[], lengthOf: (step: S) => number, range: number, count: number) =>
  steps.reduce((best, step) =>
    Math.abs(range / lengthOf(step) - count) < Math.abs(range / lengthOf(best) - count) ? step : best,
  );

/** Round numbers within the domain, about `count` of them. */
export function valueTicks([min, max]: Domain, count: number): Tick[] {
  const range = max - min;
  // Written as a negation so that NaN is caught too, along with empty, reversed and endless
  // domains.
  if (!(range > 0 && range < Number.POSITIVE_INFINITY)) return [];
  // From 62 to 168 with 5 ticks, 21.2 per tick gives the power 1 and the steps 10, 20, 50 and 100.
  // 20 comes closest, with 5.3 ticks.
  const power = Math.floor(Math.log10(range / count));
  const steps = [1, 2, 5, 10].map((digit) => digit * 10 ** power);
  const step = closest(steps, (length) => length, range, count);
  const decimals = Math.max(0, -Math.floor(Math.log10(step)));
  const first = Math.ceil(min / step);
  const last = Math.floor(max / step);
  // Multiplying whole numbers, instead of adding up the step, keeps rounding errors from growing.
  return Array.from({ length: last - first + 1 }, (_, index) => {
    const value = (first + index) * step;
    return { value, label: value.toFixed(decimals) };
  });
}

const DAY = 86_400_000;
const DAY_STEPS = [1, 2, 3, 4, 7, 14, 21];
const MONTH_STEPS = [1, 2, 3, 6, 12];
/** Longer axes name months. */
const LONGEST_IN_DAYS = 120 * DAY;

/** Midnights up to the last day, or first days of months; local time. */
export function timeTicks([min, max]: Domain, count: number): Tick[] {
  const range = max - min;
  if (!(range > 0 && range < Number.POSITIVE_INFINITY)) return [];
  const inMonths = range > LONGEST_IN_DAYS;
  const unit = inMonths ? 'month' : 'day';
  const step = inMonths
    ? closest(MONTH_STEPS, (months) => months * 30.4 * DAY, range, count)
    : closest(DAY_STEPS, (days) => days * DAY, range, count);

  const ticks: Tick[] = [];
  // Counts back from the end, so the latest day or month has a tick.
  let moment = dayjs(max).startOf(unit);
  while (moment.valueOf() >= min) {
    ticks.unshift({ value: moment.valueOf(), label: moment.format(inMonths ? 'MMM' : 'M/D') });
    moment = moment.subtract(step, unit);
  }
  return ticks;
}

/** Evenly between neighbouring ticks. */
export const minorTicks = (ticks: Tick[], count: number): number[] =>
  ticks.slice(1).flatMap(({ value }, index) => {
    // `slice(1)` shifts the index by one, so it points at the previous tick.
    const before = ticks[index].value;
    return Array.from({ length: count }, (_, place) => before + ((place + 1) / (count + 1)) * (value - before));
  });
