import type { ChartPoint } from '#/api/parsers/chartTransforms';
import { dayjs } from '#/i18n/dates';
import type { ChartSeries } from '#/measurement/readings/chartSlice';

/** From the top of the drawing. */
export const BASE_LINE = 134;

type Window = Pick<ChartSeries, 'timePeriod' | 'tMin' | 'tMax' | 'yMax' | 'totalTicks'>;

const RADIUS: Partial<Record<Window['timePeriod'], number>> = { TWO_WEEK: 2, ONE_MONTH: 1 };

/** A bar ends at its time. A day without steps still has a stub. */
export function barsOf(points: ChartPoint[], { timePeriod, tMin, tMax, yMax, totalTicks = 12 }: Window, width: number) {
  const radius = RADIUS[timePeriod] ?? 4;
  const barWidth = (width - 24) / totalTicks / 2;
  return points.map(([time, steps]) => ({
    x: ((time - tMin) / (tMax - tMin)) * width - barWidth,
    width: barWidth,
    height: Math.max(radius + 2, steps > 0 ? (BASE_LINE * steps) / yMax : 0),
    radius,
  }));
}

/** The last twelve months by their numbers, else five dates as month over day. */
export function labelsOf({ timePeriod, tMin, tMax }: Window, width: number) {
  const last = timePeriod === 'TWELVE_MONTH' ? 11 : 4;
  return Array.from({ length: last + 1 }, (_, index) => {
    const date = dayjs(tMin + (index / last) * (tMax - tMin));
    const month = dayjs().subtract(last - index, 'month');
    const inward = Number(index === 0) - Number(index === last);
    return {
      x: (index / last) * width,
      lines: timePeriod === 'TWELVE_MONTH' ? [month.format('M')] : [date.format('MMM'), date.format('D')],
      anchor: (['end', 'middle', 'start'] as const)[inward + 1],
      /** Of the second line. */
      shift: 5 * inward,
    };
  });
}
