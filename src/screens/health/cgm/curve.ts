import type { CgmReading } from '#/api/cgmApi';
import type { CgmRange } from '#/features/health/cgmNewSlice';
import { dayjs } from '#/i18n/dates';
import { timeOfSample } from './cgmHelpers';

/** In milliseconds and mg/dL. */
export type CurvePoint = [time: number, value: number];

interface Bounds {
  low: number;
  high: number;
}

export const CURVE_COLORS = { low: 'red', inRange: '#6B7178', high: 'orange' };

export function colorOf(value: number, { low, high }: Bounds) {
  if (value <= low) return CURVE_COLORS.low;
  return value > high ? CURVE_COLORS.high : CURVE_COLORS.inRange;
}

/** A reading without a value ends a stretch. */
function stretchesOf(readings: CgmReading[]) {
  const stretches: CurvePoint[][] = [[]];
  for (const reading of readings) {
    if (typeof reading.value === 'number') stretches[stretches.length - 1].push([timeOfSample(reading), reading.value]);
    else stretches.push([]);
  }
  return stretches.filter((stretch) => stretch.length > 0);
}

const STEPS = [0.25, 0.5, 0.75];

/** Rounds the corners, and never swings beyond two neighbours: the curve shows no low or high that wasn't measured. */
function smoothed(points: CurvePoint[]): CurvePoint[] {
  const rise = (index: number) => (points[index + 1] && points[index] ? points[index + 1][1] - points[index][1] : 0);
  const slope = (index: number) => {
    const [before, after] = [rise(index - 1), rise(index)];
    return before * after > 0 ? (2 * before * after) / (before + after) : 0;
  };
  return points.flatMap(([time, value], index): CurvePoint[] => {
    if (index === points.length - 1) return [[time, value]];
    const between = STEPS.map((s): CurvePoint => {
      const bend = s * (1 - s) * ((1 - s) * slope(index) - s * slope(index + 1));
      return [time + s * (points[index + 1][0] - time), value + s * s * (3 - 2 * s) * rise(index) + bend];
    });
    return [[time, value], ...between];
  });
}

/** The points at which the line from one point to the next passes a bound, in their order. */
function crossings([time, value]: CurvePoint, [nextTime, next]: CurvePoint, { low, high }: Bounds) {
  return (next > value ? [low, high] : [high, low])
    .filter((bound) => (value - bound) * (next - bound) < 0)
    .map((bound): CurvePoint => [time + ((nextTime - time) * (bound - value)) / (next - value), bound]);
}

/** The curve in pieces of one colour each. A reading that stands alone is a piece without length. */
export function piecesOf(readings: CgmReading[], bounds: Bounds) {
  return stretchesOf(readings).flatMap((stretch) => {
    const line = smoothed(stretch.length > 1 ? stretch : [stretch[0], stretch[0]]);
    const points = line.flatMap((point, index) => [...(index ? crossings(line[index - 1], point, bounds) : []), point]);
    const pieces: { color: string; points: CurvePoint[] }[] = [];
    for (let index = 1; index < points.length; index += 1) {
      const color = colorOf((points[index - 1][1] + points[index][1]) / 2, bounds);
      const last = pieces.at(-1);
      if (last?.color === color) last.points.push(points[index]);
      else pieces.push({ color, points: [points[index - 1], points[index]] });
    }
    return pieces;
  });
}

/** From 70 to 250, and further where the values go there. */
export function valueAxisOf(readings: CgmReading[]): [bottom: number, top: number] {
  const values = readings.flatMap(({ value }) => value ?? []);
  const [lowest, highest] = [Math.min(...values), Math.max(...values)];
  return [lowest <= 70 ? lowest - 10 : 70, highest > 250 ? highest + 10 : 250];
}

const TICK_HOURS: Record<CgmRange, number> = { '3_HOURS': 1, '6_HOURS': 3, '12_HOURS': 4, '24_HOURS': 4 };
const LABELLED_IN_A_DAY = [4, 12, 20];

/** The full hours of the time axis. */
export function ticksOf(start: number, end: number, range: CgmRange) {
  const ticks = [];
  for (let hour = dayjs(start).startOf('hour'); hour.valueOf() <= end; hour = hour.add(1, 'hour')) {
    if (hour.valueOf() < start || hour.hour() % TICK_HOURS[range] !== 0) continue;
    const isLabelled = range !== '24_HOURS' || LABELLED_IN_A_DAY.includes(hour.hour());
    ticks.push({ time: hour.valueOf(), label: isLabelled ? hour.format('hA') : '' });
  }
  return ticks;
}
