import { parseTime } from '#/api/parsers/parseTime';
import type { PointsRecord } from '#/api/records/rewardRecords';
import { dayjs, dayRange } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { readingsOf } from '#/measurement/readings/merged';
import type { AppState } from '#/store/store';
import { isReadingGroup } from '#/vitals/measurementRecord';
import { monthlyPointsListSelector } from './pointsSlice';

export const StatusMap = { NORMAL: 'Normal', BOUNDARY: 'Warning', EXCEED: 'Failed' } as const;

/** How far the patient has come this month. */
export interface ChallengeProgress {
  type: '16_DAYS_MEASURE_CHALLENGE';
  routineName: 'Monthly Routine';
  totalCount: number;
  /** Today's device readings. */
  todayMeasurement: { checkedTimes: number; checked: boolean };
  /** The month's days with a reading. */
  completedCount: number;
  /** The bonuses granted for 16, 4, 8 and 12 days, each with its time or 0. */
  completed?: boolean;
  completed4?: boolean;
  completed8?: boolean;
  completed12?: boolean;
  completedAt: number;
  completed4At: number;
  completed8At: number;
  completed12At: number;
  status: (typeof StatusMap)[keyof typeof StatusMap];
}

export const CHALLENGE_DAYS = 16;
export const DAYS_TO_A_BONUS = 4;

/** The month's bonuses: the type of each in the history, and its flag in the progress. */
export const BONUSES = [
  { days: 4, points: 50, type: 'MEASUREMENT_MILESTONE_4', flag: 'completed4' },
  { days: 8, points: 100, type: 'MEASUREMENT_MILESTONE_8', flag: 'completed8' },
  { days: 12, points: 150, type: 'MEASUREMENT_MILESTONE_12', flag: 'completed12' },
  { days: CHALLENGE_DAYS, points: 200, type: 'VITALS_MEASUREMENT', flag: 'completed' },
] as const;

/** What a sensor records by itself earns no points, and so uses up none of the day's rewarded readings. */
function deviceReadingsToday({ measurements }: AppState) {
  const { start, end } = dayRange();
  let count = 0;
  for (const { name } of measurements.supportedVitalGroups) {
    if (!isReadingGroup(name)) continue;
    for (const { measuredAt, meta } of readingsOf(measurements[name])) {
      if (measuredAt < start) break;
      if (measuredAt < end && !meta?.manualInput) count += 1;
    }
  }
  return count;
}

/** The month's days with readings, by either count. A profile from last month has counted the days of that month. */
export function daysMeasured({ userProfile }: AppState, count: 'measurementDays' | 'monthlyMeasurementDays') {
  const days = userProfile[count];
  return typeof days === 'number' && dayjs(userProfile.loadedAt).isSame(dayjs(), 'month') ? days : 0;
}

/** Not remembered between calls: it changes at midnight, when nothing in the state does. */
export function tasksProgressesSelector(state: AppState): ChallengeProgress {
  const checkedTimes = deviceReadingsToday(state);
  const progress: ChallengeProgress = {
    type: '16_DAYS_MEASURE_CHALLENGE',
    routineName: 'Monthly Routine',
    totalCount: CHALLENGE_DAYS,
    todayMeasurement: { checkedTimes, checked: checkedTimes > 0 },
    completedCount: daysMeasured(state, state.functionality.isHV ? 'measurementDays' : 'monthlyMeasurementDays'),
    completedAt: 0,
    completed4At: 0,
    completed8At: 0,
    completed12At: 0,
    status: StatusMap.NORMAL,
  };
  for (const { type, date } of monthlyPointsListSelector(state).milestones) {
    const flag = BONUSES.find((bonus) => bonus.type === type)?.flag;
    if (!flag) continue;
    progress[flag] = true;
    progress[`${flag}At`] = parseTime(date);
  }
  return progress;
}

export function getTaskStatus(totalCount: number, completedCount: number, daysLeft: number) {
  const spareDays = daysLeft - (totalCount - completedCount);
  if (spareDays === 0) return StatusMap.BOUNDARY;
  return spareDays < 0 ? StatusMap.EXCEED : StatusMap.NORMAL;
}

export function getProgressDescription(
  totalCount: number,
  completedCount: number,
  today: { checked: boolean },
  pointsWon: number,
  readings: number,
) {
  if (completedCount >= totalCount) {
    return fillMarkers(t('You took xx measurements this month and won yy Health points'), {
      xx: readings,
      yy: pointsWon,
    });
  }
  if (completedCount === 0) return t('Start the testing today to unlock your gift!');
  const sinceBonus = completedCount % DAYS_TO_A_BONUS;
  if (sinceBonus === 0 && completedCount < CHALLENGE_DAYS) {
    return t('Take measurement for another 4 days to unlock your next gift!');
  }
  const text = t(
    today.checked
      ? 'You took measurement today, xx days to go to unlock your gift!'
      : 'xx days to go to unlock your gift!',
  );
  return fillMarkers(text, { xx: DAYS_TO_A_BONUS - sinceBonus });
}

/** What was earned between two moments, both included. */
export const getPointsInTimeRange = (lines: PointsRecord[] | null | undefined, from: number, to: number) =>
  (lines ?? [])
    .filter(({ date, points }) => date >= from && date <= to && typeof points === 'number' && points > 0)
    .reduce((sum, { points }) => sum + points, 0);
