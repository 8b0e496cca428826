import * as events from '#/analytics/events';
import { oneDecimal, type PerformanceFigures } from '#/features/carePlan/goalFigures';
import type { TaskDetail } from '#/features/carePlan/tasksRecords';
import { C_VALUE } from '#/lib/utilities';

export interface PerformanceTile {
  tag: 'POPUP_PERFORMANCE_T' | 'POPUP_PERFORMANCE_A' | 'POPUP_PERFORMANCE_N';
  event: string;
  value: string;
  /** Against the range before; only the direction shows. */
  change: number;
  /** Key of a text. */
  label?: string;
  /** Ready text that compares the two ranges. */
  sentence?: string;
}

const changeOf = (now = 0, before = 0) => oneDecimal(now - before);

/** One direction for the pair: up as soon as one of the two has risen. */
function pressureChange(now: PerformanceFigures, before: PerformanceFigures) {
  const changes = [
    (now.averageResultSys ?? 0) - (before.averageResultSys ?? 0),
    (now.averageResultDia ?? 0) - (before.averageResultDia ?? 0),
  ];
  if (changes.every((change) => Math.abs(change) <= 0.05)) return 0;
  return changes.some((change) => change > 0) ? 1 : -1;
}

function averageText(type: TaskDetail['type'], figures: PerformanceFigures) {
  if (type === 'EXERCISE') return C_VALUE(Math.round(figures.averageResult));
  if (type !== 'BP') return String(figures.averageResult);
  return `${Math.round(figures.averageResultSys ?? 0)}/${Math.round(figures.averageResultDia ?? 0)}`;
}

/** The figures of a goal's range. Weight has no range to be in, and walking no number of tests. */
export function performanceTiles({ type, performance, prePerformance, performanceDetail }: TaskDetail) {
  if (!performance || !prePerformance) return [];
  const inRange: PerformanceTile = {
    tag: 'POPUP_PERFORMANCE_T',
    event: events.CLICK_TESTS_IN_RANGE_ON_POPUP_PAGE,
    value: `${Math.round(performance.testsInRange)}%`,
    change: Math.round(performance.testsInRange) - Math.round(prePerformance.testsInRange),
    label: performance.testsInRangeLabel,
    sentence: performanceDetail.testsInRangeDetail,
  };
  const average: PerformanceTile = {
    tag: 'POPUP_PERFORMANCE_A',
    event: events.CLICK_AVERAGE_ON_POPUP_PAGE,
    value: averageText(type, performance),
    change:
      type === 'BP'
        ? pressureChange(performance, prePerformance)
        : changeOf(performance.averageResult, prePerformance.averageResult),
    label: performance.averageResultLabel,
    sentence: performanceDetail.averageResultDetail,
  };
  const count: PerformanceTile = {
    tag: 'POPUP_PERFORMANCE_N',
    event: events.CLICK_NUMBERS_OF_TEST_ON_POPUP_PAGE,
    value: String(performance.testsPerDay ?? 0),
    change: changeOf(performance.testsPerDay, prePerformance.testsPerDay),
    label: performance.testsPerDayLabel,
    sentence: performanceDetail.testsPerDayDetail,
  };
  if (type === 'EXERCISE') return [inRange, average];
  return type === 'HS' ? [average, count] : [inRange, average, count];
}
