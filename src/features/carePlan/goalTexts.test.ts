/*
 * Checks the wording chosen for goals, both the keys handed out for later translation and the
 * finished sentences. `Math.random` is pinned before each test, since the code picks among
 * equivalent texts by chance; a test that wants another variant pins it anew. One broad test walks
 * through the combinations of routine, group, share and change to prove that a text exists for
 * each, and the rest trace single cases to their exact result. The English translations must be
 * loaded first.
 */
import type { StepsDay } from '#/features/exercise/exerciseState';
import { translator } from '#/i18n/translator';
import type { UnitSelectionState } from '#/measurement/unitSelectionSlice';
import { type MeasurementRecord, READING_GROUPS, type ReadingGroupName } from '#/vitals/measurementRecord';
import type { PerformanceFigures } from './goalFigures';
import {
  geCompleteFirstGoal,
  geNoPerformance,
  getActionDescription,
  getEmojiDescription,
  getEmojiDescriptionExercise,
  getEmojiName,
  getPerformanceDetail,
  getPerformanceDetailExercise,
  getPerformanceHighlights,
  getProgressDescription,
  getRoutineDescription,
} from './goalTexts';

/**
 * No server units are needed here: the figures arrive converted, and the texts only print the
 * patient's unit behind them.
 */
const UNITS = {
  glucose_after_meal: 'mg/dL',
  weight: 'lbs',
  temperature: 'F',
  oxygen_saturation: '%',
} as UnitSelectionState;
const REPEATS = ['SCHEDULED', 'DAILY', 'WEEKLY', 'MONTHLY'];

const figures = (testsInRange: number, others: Partial<PerformanceFigures> = {}): PerformanceFigures => ({
  testsInRange,
  averageResult: 0,
  testsPerDay: 0,
  ...others,
});

/** The n-th of the equivalent texts. */
const choose = (part: number) => jest.spyOn(Math, 'random').mockReturnValue(part);

beforeAll(() => translator.start());
// With 0 the first variant is taken, unless a test chooses otherwise.
beforeEach(() => choose(0));
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('every text that a goal can ask for is there', () => {
  const keys = new Set<string>();
  const texts = new Set<string | undefined>();
  // One share for each band of faces, from the lowest to a full 100.
  const shares = [0, 20, 40, 60, 80, 90, 100];
  const changes = [-10, 0, 10];
  // These parts reach each variant: a list of three yields the indexes 0, 1, 1 and 2, a list of
  // two 0, 0, 1 and 1.
  for (const part of [0, 0.4, 0.6, 0.9]) {
    choose(part);
    for (const repeat of REPEATS) {
      // Nine is one more than the table of progress sentences holds, so the fallback is covered
      // too; `taken` equal to `total` gives the completed key.
      for (let total = 1; total <= 9; total++) {
        for (let taken = 0; taken <= total; taken++) keys.add(getProgressDescription(repeat, total, taken));
      }
      for (const type of READING_GROUPS) {
        keys.add(geNoPerformance(repeat, type).description);
        keys.add(geCompleteFirstGoal(repeat, type).description);
      }
      for (const share of shares) {
        for (const change of changes) {
          for (const other of changes) {
            const now = figures(share, { averageResultSys: change, averageResultDia: other, averageResult: change });
            // The share before is set back by `change`, so that the difference comes out as
            // `change`, except where the cap at 100 makes it 0.
            const before = figures(Math.min(share - change, 100), { testsPerDay: other, averageResult: 0 });
            keys.add(getEmojiDescription(repeat, now, before));
            // Subtracting `change - other` from `change` leaves `other`, so the steps rise, stay
            // or fall independently of the share in range.
            keys.add(getEmojiDescriptionExercise(now, { ...before, averageResult: change - other }));
            for (const type of READING_GROUPS) {
              for (const text of Object.values(getPerformanceDetail(repeat, now, before, type, UNITS))) texts.add(text);
            }
            for (const text of Object.values(getPerformanceDetailExercise(now, before))) texts.add(text);
          }
        }
      }
    }
  }
  const table = translator.translations.en ?? {};
  expect([...keys].filter((key) => !(key in table))).toEqual([]);
  // An underscore betrays a key that was never translated, "xx" or "00%" a marker that was never
  // filled. A genuine "100%" is removed first, as it contains "00%" as well.
  expect([...texts].filter((text) => !text || /_|xx|00%/.test(text.replace('100%', '')))).toEqual([]);
});

// Nine wanted readings have no row and fall back to `2_0`. Endings left open, such as `3_1_`, gain
// the period, while closed ones stay as they are.
test.each([
  ['DAILY', 9, 4, 'progress_2_0'],
  ['WEEKLY', 3, 1, 'progress_3_1_weekly'],
  ['MONTHLY', 4, 3, 'progress_4_3_0_monthly'],
  ['SCHEDULED', 2, 2, 'progress_completed_daily'],
])('%s: %i wanted, %i taken', (repeat, total, taken, key) => {
  expect(getProgressDescription(repeat, total, taken)).toBe(key);
});

// The limits are not rounded: 89.9 misses the face that starts at 90.
test.each([
  [90, 'iconFace_Party'],
  [89.9, 'iconFace_Laugh'],
  [60, 'iconFace_BigSmile'],
  [0, 'iconFace_Curious'],
])('%d per cent in range: %s', (share, iconName) => {
  expect(getEmojiName(figures(share))).toBe(iconName);
});

test('fewer readings and fewer in range than before', () => {
  choose(0.9);
  const [now, before] = [figures(85, { testsPerDay: 1 }), figures(90, { testsPerDay: 2 })];
  // 85 per cent belongs to band 5, and both figures fell, which is column 3. The 0.9 picks the
  // second of two variants, `1_`, which the range completes.
  expect(getEmojiDescription('MONTHLY', now, before)).toBe('performance_5_3_1_month');
  expect(getEmojiDescription('DAILY', now, before)).toBe('performance_5_3_1_week');
});

test.each<[ReadingGroupName, Partial<PerformanceFigures>, string]>([
  ['HS', { averageResult: 150.3 }, 'Compared to last week, your average weight has gone up by 20.1 lbs'],
  ['TM', { averageResult: 130.2 }, 'Your average temperature is as same as last week'],
  [
    'BP',
    { averageResultSys: 128.5, averageResultDia: 80 },
    'Compared to last week, your average BP changed: SYS ↓ 1.5, DIA ↔',
  ],
])('%s is compared with the week before', (type, now, text) => {
  // The differences follow from these: 70.2 less 50 is 20.2, 150.3 less 130.2 is 20.1, and 128.5
  // less 130 is a fall of 1.5.
  const before = figures(50, { averageResult: 130.2, averageResultSys: 130, averageResultDia: 80 });
  expect(getPerformanceDetail('WEEKLY', figures(70.2, now), before, type, UNITS)).toMatchObject({
    testsInRangeDetail: 'Your results in range went up by 20.2% since last week',
    averageResultDetail: text,
  });
});

test('a weekly goal that was reached two days ago says so; routines count', () => {
  const hoursAgo = (hours: number) => [{ measuredAt: Date.now() - hours * 3_600_000 } as MeasurementRecord];
  // 47 hours hold one whole day, 23 hours none. A daily goal never mentions days.
  expect(getActionDescription('WEEKLY', true, hoursAgo(47), 3)).toBe('Checked 1 days ago');
  expect(getActionDescription('WEEKLY', true, hoursAgo(23), 3)).toBe('Goal achieved!');
  expect(getActionDescription('DAILY', true, hoursAgo(47), 3)).toBe('Goal achieved!');
  expect(getActionDescription('DAILY', false, [], 0)).toBe('Tap to start');
  expect([1, 2].map((count) => getRoutineDescription('MONTHLY', count))).toEqual(['1 time/month', '2 times/month']);
});

test('steps a day of this month against the last one', () => {
  jest.useFakeTimers({ now: new Date(2025, 4, 20) });
  const steps = { '05/02/2025': { value: 62_000 }, '04/30/2025': { value: 45_000 } } as object as Record<
    string,
    StepsDay
  >;
  // Totals are divided by the length of the month: 62,000 over 31 days is 2000, 45,000 over 30
  // days is 1500.
  expect(getPerformanceHighlights(steps)).toBe('You walked 500 more steps this month than last month.');
});
