/*
 * Puts the figures of a goal into words. A goal's repeat is first reduced to one of three
 * routines, whose words then complete the keys; the figures of two ranges are subtracted, and the
 * sign and size of the change select a family of texts. Some functions return a translated
 * sentence with its numbers filled in, others only a key or an untranslated text, so callers must
 * know which they hold. Where several texts are equivalent one is drawn at random, so a second
 * call with the same input may answer differently.
 */
import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import type { UnitSelectionState } from '#/measurement/unitSelectionSlice';
import { getLabelByUnit } from '#/vitals/displayLabels';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import { averageStepsOfMonth, oneDecimal, type PerformanceFigures, type StepsDays } from './goalFigures';
import type { GoalNotice, PerformanceDetail } from './tasksRecords';

type Repeat = string | null | undefined;

/**
 * Also the fallback for other repeats. Its `range` is "week", because the figures of daily goals
 * are gathered over a week as well.
 */
const DAILY = { order: 0, name: 'Today', unit: 'day', period: 'daily', range: 'week' };

const ROUTINES: Record<string, typeof DAILY> = {
  WEEKLY: { order: 1, name: 'Weekly Routine', unit: 'week', period: 'weekly', range: 'week' },
  MONTHLY: { order: 2, name: 'Monthly Routine', unit: 'month', period: 'monthly', range: 'month' },
};

/**
 * SCHEDULED, DAILY, null and unknown values all end at the very same `DAILY` object, which is why
 * other functions can test for it with `===`.
 */
const routineOf = (repeat: Repeat) => ROUTINES[repeat ?? ''] ?? DAILY;

/**
 * Keyed by the full union of groups, so a new group doesn't compile until it has an entry here.
 * `order` is a sorting rank.
 */
const GROUPS: Record<
  ReadingGroupName,
  { order: number; name: string; averageLabel: string; iconName: string; color: string }
> = {
  BG: { order: 0, name: 'Blood Sugar', averageLabel: 'Average Glucose', iconName: 'AvatarBS', color: '#f09286' },
  BP: { order: 1, name: 'Blood Pressure', averageLabel: 'Average BP', iconName: 'AvatarBP', color: '#3e78b9' },
  HS: { order: 2, name: 'Weight', averageLabel: 'Average Weight', iconName: 'AvatarWeight', color: '#20c8bc' },
  PO: { order: 3, name: 'Blood Oxygen', averageLabel: 'Average SpO2', iconName: 'AvatarBO', color: '#8f64bc' },
  TM: {
    order: 4,
    name: 'Temperature',
    averageLabel: 'Average body temp',
    iconName: 'AvatarTemperature',
    color: '#ed9646',
  },
};

export const getTypeOrder = (type: ReadingGroupName) => GROUPS[type].order;
export const getVitalSignName = (type: ReadingGroupName) => GROUPS[type].name;
export const getAverageResultLabel = (type: ReadingGroupName) => GROUPS[type].averageLabel;
export const getRoutineOrder = (repeat: Repeat) => routineOf(repeat).order;
export const getRoutineName = (repeat: Repeat) => routineOf(repeat).name;

/**
 * `Math.random()` stays below 1, so the index never reaches the length: with three options, 0.6
 * gives 1. The list must not be empty, or the result is undefined.
 */
const oneOf = (options: string[]) => options[Math.floor(Math.random() * options.length)];

/** "3 times per week". */
export const getRoutingDescription = (repeat: Repeat, count: number) =>
  fillMarkers(t(`xx times per ${routineOf(repeat).unit}`), { xx: count });

/** "3 times/week". */
export const getRoutineDescription = (repeat: Repeat, count: number) =>
  fillMarkers(t(`${count > 1 ? 'xx times' : 'xx time'}/${routineOf(repeat).unit}`), { xx: count });

const DAY = 86_400_000;

/** The second line of a card. */
export function getActionDescription(
  repeat: Repeat,
  completed: boolean,
  readings: MeasurementRecord[],
  completedCount: number,
) {
  // Returns before the readings are touched, so an unfinished goal may come with an empty list.
  if (!completed) return t(completedCount > 0 ? 'Tap to see details' : 'Tap to start');
  // Relies on a completed goal having at least one reading, with the newest in front. Only full
  // days count: 47 hours give 1, 23 hours give 0.
  const daysSince = Math.trunc((Date.now() - readings[0].measuredAt) / DAY);
  const isDaily = routineOf(repeat) === DAILY;
  return isDaily || daysSince <= 0 ? t('Goal achieved!') : fillMarkers(t('Checked xx days ago'), { xx: daysSince });
}

/**
 * Endings of the progress sentences, by the readings wanted and, within these, by those taken. An open ending is
 * followed by "daily", "weekly" or "monthly".
 */
const PROGRESS: Record<number, string[][]> = {
  1: [['1_0_0', '1_0_1', '1_0_2']],
  2: [['2_0'], ['2_1_0', '2_1_1']],
  3: [['3_0'], ['3_1_'], ['3_2']],
  4: [['4_0'], ['4_1_'], ['4_2_'], ['4_3_0_', '4_3_1']],
  5: [['5_0'], ['5_1_'], ['5_2'], ['5_3'], ['5_4']],
  6: [['6_0'], ['6_1'], ['6_2'], ['6_3'], ['6_4'], ['6_5_0', '6_5_1']],
  7: [['7_0'], ['7_1'], ['7_2'], ['7_3'], ['7_4'], ['7_5'], ['7_6_0', '7_6_1']],
  8: [['8_0'], ['8_1'], ['8_2'], ['8_3'], ['8_4'], ['8_5'], ['8_6'], ['8_7_0', '8_7_1']],
};

/**
 * `3_1_` with "weekly" becomes `3_1_weekly`, while `3_2` is returned unchanged. The underscore at
 * the end of a table entry is therefore meaningful.
 */
const closed = (key: string, word: string) => (key.endsWith('_') ? key + word : key);

/** Key of the sentence about the readings taken so far. */
export function getProgressDescription(repeat: Repeat, total: number, completedCount: number) {
  const { period } = routineOf(repeat);
  // Has to come first: the rows of `PROGRESS` end one short of the total, so they hold no entry
  // for a goal that is met. A total of 0 counts as met too.
  if (completedCount >= total) return `progress_completed_${period}`;
  // Totals without a row, such as 9, use the ending `2_0`.
  return `progress_${closed(oneOf(PROGRESS[total]?.[completedCount] ?? ['2_0']), period)}`;
}

/**
 * Missing figures count as 0. The rounding also removes the residue of floating-point subtraction,
 * so that equal-looking figures give exactly 0 and 70.2 less 50 prints as 20.2.
 */
const difference = (now: number | undefined, before: number | undefined) => oneDecimal((now ?? 0) - (before ?? 0));

/** Which family of texts compares two figures; a difference up to `tolerance` is none to speak of. */
function trendOf(change: number, tolerance: number, [up, down]: [string, string]) {
  if (change === 0) return 'same';
  // With a tolerance of 0 this is never reached, as a change of 0 has already returned. Callers
  // that pass 0 therefore need no texts for `almost_same`.
  if (Math.abs(change) <= tolerance) return 'almost_same';
  return change > 0 ? up : down;
}

function testsInRangeDetail(change: number, range: string) {
  const trend = trendOf(change, 0.5, ['better', 'worse']);
  // `almost_same` has a single text without a number at its end; the other three trends have two
  // each. Changing the number of texts means changing this list.
  const key = trend === 'almost_same' ? trend : oneOf([`${trend}_0`, `${trend}_1`]);
  // The sign is dropped because the sentence itself says up or down. A change of 20.2 within a
  // week can give `Performance_better_0_week` with "20.2%" in place of "00%".
  return fillMarkers(t(`Performance_${key}_${range}`), { '00%': `${Math.abs(change)}%` });
}

function bloodPressureDetail(systolic: number, diastolic: number, range: string) {
  const sys = trendOf(systolic, 0, ['up', 'down']);
  const dia = trendOf(diastolic, 0, ['up', 'down']);
  // Equal trends share one key, `same` or for instance `both_up`; unequal ones name both. A
  // systolic change of -1.5 with a steady diastolic value gives `sys_down_dia_same`.
  const key = sys === dia ? (sys === 'same' ? sys : `both_${sys}`) : `sys_${sys}_dia_${dia}`;
  return fillMarkers(t(`Average_BP_${key}_${range}`), { sxx: Math.abs(systolic), dxx: Math.abs(diastolic) });
}

/**
 * Blood pressure is excluded by type, since its sentence takes two numbers and no unit from here.
 * Only temperature goes through a label; the other units are printed as stored.
 */
const averageUnit = (type: Exclude<ReadingGroupName, 'BP'>, units: UnitSelectionState) =>
  ({
    BG: units.glucose_after_meal,
    HS: units.weight,
    PO: units.oxygen_saturation,
    TM: getLabelByUnit(units.temperature),
  })[type];

function averageDetail(
  change: number,
  type: Exclude<ReadingGroupName, 'BP'>,
  range: string,
  units: UnitSelectionState,
) {
  // Any change that survives the rounding to one decimal is reported, since the tolerance is 0.
  const trend = trendOf(change, 0, ['up', 'down']);
  // An unchanged average has one text, a rise or a fall three.
  const key = trend === 'same' ? trend : oneOf([`${trend}_0`, `${trend}_1`, `${trend}_2`]);
  // The texts of blood sugar always speak of the last week.
  const ending = type === 'BG' ? '' : `_${range}`;
  return fillMarkers(t(`Average_${type}_${key}${ending}`), { xx: `${Math.abs(change)} ${averageUnit(type, units)}` });
}

function testsPerDayDetail(repeat: Repeat, change: number, type: ReadingGroupName) {
  const trend = trendOf(change, 0, ['more', 'less']);
  const { range } = routineOf(repeat);
  // A daily goal is compared with the same weekday one week earlier, so the sentence names today's
  // weekday; weekly and monthly goals name their range.
  const before = routineOf(repeat) === DAILY ? dayjs().format('dddd') : range;
  // An equal number of readings has one sentence for all groups, while more or fewer has one for
  // each.
  return fillMarkers(t(trend === 'same' ? 'Tests_same' : `Tests_${trend}_${type}`), { xx: t(before) });
}

/** Compares the figures of this range with those of the range before. */
export function getPerformanceDetail(
  repeat: Repeat,
  figures: PerformanceFigures,
  previous: PerformanceFigures,
  type: ReadingGroupName,
  units: UnitSelectionState,
): PerformanceDetail {
  const { range } = routineOf(repeat);
  // Blood pressure is compared by its two separate averages, because `averageResult` mixes them
  // and could hide a rise in one behind a fall in the other.
  return {
    testsInRangeDetail: testsInRangeDetail(difference(figures.testsInRange, previous.testsInRange), range),
    averageResultDetail:
      type === 'BP'
        ? bloodPressureDetail(
            difference(figures.averageResultSys, previous.averageResultSys),
            difference(figures.averageResultDia, previous.averageResultDia),
            range,
          )
        : averageDetail(difference(figures.averageResult, previous.averageResult), type, range, units),
    testsPerDayDetail: testsPerDayDetail(repeat, difference(figures.testsPerDay, previous.testsPerDay), type),
  };
}

/** By the lowest per cent in range that earns the face. */
const FACES = [
  { from: 100, band: 7, iconName: 'iconFace_Party' },
  { from: 90, band: 6, iconName: 'iconFace_Party' },
  { from: 80, band: 5, iconName: 'iconFace_Laugh' },
  { from: 60, band: 4, iconName: 'iconFace_BigSmile' },
  { from: 40, band: 3, iconName: 'iconFace_Smile' },
  { from: 20, band: 2, iconName: 'iconFace_Neutral' },
  { from: Number.NEGATIVE_INFINITY, band: 1, iconName: 'iconFace_Curious' },
];

/**
 * The first match wins, so `FACES` must stay sorted from high to low. The last entry takes every
 * remaining number; only NaN finds no face, and that is what the callers' fallbacks are for.
 */
const faceOf = ({ testsInRange }: PerformanceFigures) => FACES.find(({ from }) => testsInRange >= from);

export const getEmojiName = (figures: PerformanceFigures) => faceOf(figures)?.iconName ?? 'iconFace_BigSmile';

/** By band and column, see `columnOf`. An open ending is followed by "week" or "month". */
const FACE_SENTENCES: Record<number, string[][]> = {
  7: [['0'], ['0'], ['0'], ['0']],
  6: [
    ['0', '1', '2'],
    ['0_', '1', '2'],
    ['0', '1', '2'],
    ['0', '1_', '2_'],
  ],
  5: [
    ['0', '1'],
    ['0_', '1'],
    ['0', '1'],
    ['0', '1_'],
  ],
  4: [['0'], ['0'], ['0'], ['0_']],
  3: [
    ['0', '1'],
    ['0', '1'],
    ['0', '1'],
    ['0', '1_'],
  ],
  2: [
    ['0', '1', '2'],
    ['0', '1', '2_'],
    ['0', '1', '2'],
    ['0', '1', '2'],
  ],
  1: [
    ['0', '1'],
    ['0', '1'],
    ['0', '1'],
    ['0', '1'],
  ],
};

/** 0 when neither figure has fallen, 1 for the second, 2 for the share in range, 3 for both. */
const columnOf = (inRangeChange: number, secondChange: number) =>
  (inRangeChange < 0 ? 2 : 0) + (secondChange < 0 ? 1 : 0);

/** Key of the sentence under the face. */
export function getEmojiDescription(repeat: Repeat, figures: PerformanceFigures, previous: PerformanceFigures) {
  const face = faceOf(figures);
  if (!face) return 'Keep going! Start a new test to move forward.';
  // A fall from 90 to 85 per cent counts 2 and one from 2 readings to 1 counts 1, together column
  // 3. A figure that stays equal hasn't fallen.
  const column = columnOf(
    difference(figures.testsInRange, previous.testsInRange),
    difference(figures.testsPerDay, previous.testsPerDay),
  );
  // Each band needs all four columns in `FACE_SENTENCES`; a missing one would make `oneOf` fail on
  // undefined.
  const variant = oneOf(FACE_SENTENCES[face.band][column]);
  // Band 5, column 3 and the variant `1_` give `performance_5_3_1_month` for a monthly goal, and
  // the same with "week" for a daily one.
  return `performance_${face.band}_${column}_${closed(variant, routineOf(repeat).range)}`;
}

/** In place of the figures, while no reading of the range counts. */
export const geNoPerformance = (repeat: Repeat, type: ReadingGroupName): GoalNotice => ({
  iconName: `${GROUPS[type].iconName}_warning`,
  title: 'Oops! There’s no data',
  description: `No_${type}_performance_${routineOf(repeat).range}`,
  color: GROUPS[type].color,
});

/** Before the first reading of the group. */
export const geWelcomeOnBoard = (type: ReadingGroupName): GoalNotice => ({
  iconName: GROUPS[type].iconName,
  title: 'Welcome on board!',
  description: 'After completing the first measurement, you’ll see your performance here!',
  color: GROUPS[type].color,
});

/**
 * Carries no title, unlike the other notices. Blood sugar has one text for all routines, so its
 * key goes without a period.
 */
export const geCompleteFirstGoal = (repeat: Repeat, type: ReadingGroupName): GoalNotice => ({
  iconName: GROUPS[type].iconName,
  description: type === 'BG' ? 'First_complete_BG' : `First_complete_${type}_${routineOf(repeat).period}`,
  color: GROUPS[type].color,
});

/**
 * Shares the completed keys with the readings, but before that there is one fixed sentence,
 * whatever the progress.
 */
export const getProgressDescriptionExercise = (repeat: Repeat, total: number, completedCount: number) =>
  completedCount >= total ? `progress_completed_${routineOf(repeat).period}` : 'Good job, keep going!';

const SAME_WALKING = ['same_0', 'same_1', 'same_2'];

function walkingInRangeDetail(change: number) {
  const trend = trendOf(change, 0.5, ['better', 'worse']);
  // `endsWith` catches both `same` and `almost_same`, so for walking a change of up to half a
  // point reads like none.
  const key = oneOf(trend.endsWith('same') ? SAME_WALKING : [`${trend}_0`, `${trend}_1`]);
  return fillMarkers(t(`Exercise_Performance_${key}_week`), { '00%': `${Math.abs(change)}%` });
}

function averageStepsDetail(change: number) {
  // Up to 50 steps a day either way is `almost_same`. Here that and `same` keep a text each,
  // unlike in the share of days above.
  const trend = trendOf(change, 50, ['up', 'down']);
  const key = trend.endsWith('same') ? trend : oneOf([`${trend}_0`, `${trend}_1`, `${trend}_2`]);
  return fillMarkers(t(`Average_Exercise_${key}`), { xx: C_VALUE(Math.abs(change)) });
}

/** Compares this week's walking with last week's. */
export const getPerformanceDetailExercise = (
  figures: PerformanceFigures,
  previous: PerformanceFigures,
): PerformanceDetail => ({
  testsInRangeDetail: walkingInRangeDetail(difference(figures.testsInRange, previous.testsInRange)),
  averageResultDetail: averageStepsDetail(difference(figures.averageResult, previous.averageResult)),
});

/** Key of the sentence under the face of walking. */
export function getEmojiDescriptionExercise(figures: PerformanceFigures, previous: PerformanceFigures) {
  const face = faceOf(figures);
  if (!face) return 'Excellent! You’re doing well, keep walking!';
  // The second figure is the steps a day, where goals with readings use the number of tests,
  // because walking has no `testsPerDay`.
  const column = columnOf(
    difference(figures.testsInRange, previous.testsInRange),
    difference(figures.averageResult, previous.averageResult),
  );
  // Each band and column has two sentences and no open ending, so no table is needed.
  return `Exercise_performance_${face.band}_${column}_${oneOf(['0', '1'])}`;
}

/** Compares the steps a day of this month with those of the last one. */
export function getPerformanceHighlights(steps: StepsDays) {
  const change = averageStepsOfMonth(steps) - averageStepsOfMonth(steps, -1);
  // An unchanged average counts as better, with a difference of 0 in the sentence.
  const key = `Exercise_performance_highlights_${change >= 0 ? 'better' : 'worse'}_${oneOf(['0', '1', '2'])}`;
  return fillMarkers(t(key), { '00': C_VALUE(Math.abs(change)) });
}
