import { translator } from '#/i18n/translator';
import { storage } from '#/platform/storage';
import { convertThresholds, DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { SERVER_UNITS } from '#/vitals/vitalUnits';
import { badgeOf, type PatientMeasures, type Report } from './badges';
import { type CountedSection, fastingSentence, leadSentence, periodSentence, type ReportGroup } from './sentences';

async function speak(language: string) {
  await storage.setItem('languageTag', language);
  await translator.start();
}

const counted = (counts: Record<string, number>, measurementDays = 1): CountedSection => ({
  statistics: Object.fromEntries(Object.entries(counts).map(([name, count]) => [name, { count }])),
  measurementDays,
  data: [{ date: new Date(2026, 4, 3, 23).getTime() }],
});

beforeAll(() => jest.spyOn(console, 'debug').mockImplementation(() => {}));
beforeEach(() => speak('en'));

test.each<[ReportGroup, Record<string, number>, string]>([
  [
    'BP',
    { all: 6, morning: 2, afternoon: 3, evening: 1 },
    'Over the past 30 days, you took 2 measurements in the Morning, 3 in the Afternoon and 1 in the Evening.',
  ],
  ['PO', { all: 2, overnight: 2 }, 'Over the past 30 days, you took 2 measurements in the Overnight.'],
  ['TM', { all: 1, morning: 1, overnight: 1 }, 'You took the measurement in the Overnight on 05/03/2026.'],
  [
    'BG',
    { all: 7, beforeMeal: 4, afterMeal: 1, bedtime: 1, overnight: 1 },
    'Over the past 30 days, you took 4 Pre-meal measurements, 1 Post-meal measurement and 2 measurements in the night.',
  ],
  [
    'BG',
    { all: 3, fasting: 2, beforeMeal: 3 },
    'Over the past 30 days, you had 2 fasting readings.You took 3 Pre-meal measurements.',
  ],
  ['BG', { all: 1, fasting: 1, beforeMeal: 1 }, 'You took 1 Pre-meal measurement on 05/03/2026.'],
])('%s with %j', (group, counts, text) => {
  expect(fastingSentence(counted(counts)) + periodSentence(group, counted(counts))).toBe(text);
});

test('the lead counts readings and days', () => {
  expect(leadSentence('HS', counted({ all: 5 }))).toBe(
    'You took 5 measurements in 1 day.\nYour last weight reading was:',
  );
  expect(leadSentence('BP', counted({ all: 5 }, 4))).toBe('You took 5 measurements in 4 days.\nYour average was:');
  expect(leadSentence('BP', counted({ all: 1 }))).toBe('Over the past 30 days, you had 1 measurement:');
});

test.each([
  ['es', /2 mediciones en la .+ y 1 medición en la .+\.$/],
  ['zh', /^[^a-z]+。$/i],
])('in %s every part keeps its noun', async (language, sentence) => {
  await speak(language);
  expect(periodSentence('BP', counted({ all: 3, morning: 2, evening: 1 }))).toMatch(sentence);
});

const MEASURES: PatientMeasures = {
  BGUnit: 'mmol/L',
  HSUnit: 'lbs',
  TMUnit: 'F',
  height: 1.8,
  thresholds: convertThresholds(DEFAULT_THRESHOLDS, { ...SERVER_UNITS, temperature: 'F' }),
};

const averaging = (...average: number[]) => ({ statistics: { all: { count: 2, average } } });
const weighing = (...kilograms: number[]) => ({ data: kilograms.map((value) => ({ body_weight: { value } })) });

test.each<[ReportGroup, object, Partial<PatientMeasures>, string, string]>([
  ['BP', { ...averaging(128, 79), severity: 'Elevated' }, {}, 'Elevated - 128/79 mmHg', '#FDB543'],
  ['BG', { ...averaging(50), severity: 'CriticallyLow' }, {}, 'Critical - 2.8 mmol/L', 'rgb(240, 102, 107)'],
  ['BG', averaging(120.4), { BGUnit: 'mg/dL' }, 'Normal - 120 mg/dL', 'rgb(54, 204, 141)'],
  ['HS', weighing(80, 120), {}, '176.3 lbs', '#36CC8D'],
  ['HS', weighing(120), { HSUnit: 'kg' }, '120 kg', '#FF6464'],
  ['HS', weighing(120), { HSUnit: 'kg', height: -1 }, '120 kg', '#36CC8D'],
  ['PO', averaging(89), {}, 'Critical - 89 %', '#EF4545'],
  ['TM', averaging(36.8), {}, 'Normal - 98.2 °F', '#69D376'],
  ['TM', averaging(), {}, '--', 'white'],
])('the badge of %s with %j and %j is "%s"', (group, section, measures, text, color) => {
  expect(badgeOf(group, { [group]: section } as Report, { ...MEASURES, ...measures })).toEqual({ text, color });
});
