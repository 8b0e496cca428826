import type { LanguageTable } from './translator';

const load = (name: string): LanguageTable => require(`./tables/${name}.json`);

const english = load('en');

/** Chinese sentences may leave a word to the text that a screen joins to them; Spanish says "ago" before the number. */
const MAY_BE_EMPTY: Record<string, string[]> = {
  es: ['ago'],
  zh: ['on the next screen', 'You took'],
  'zh-Hant': ['on the next screen', 'You took'],
  vi: [],
};

/** Texts that one table alone may have or lack, because no other language needs them. */
const KEYS_OF_THEIR_OWN = [
  '4 Boxes are good for 100 times uses',
  '4 Boxes are good for 200 times uses',
  'Call us for help',
  'Education Article Reminders',
  'Education Articles',
  'Education Articles Reminders',
  'Featured Articles (Recommended)',
  'Notify me for featured articles',
  'Please contact your healthcare provider, visit the nearest emergency center, or call 911.',
  'Recommended (Default)',
  'Triage_high_2hours_description',
  'Triage_high_2hours_description_',
];

const LANGUAGE_NAMES = { en: 'English', es: 'Español', vn: 'Tiếng Việt', zh: '简体中文', 'zh-Hant': '繁體中文' };

const keysOf = (table: LanguageTable) =>
  Object.keys(table)
    .filter((key) => !KEYS_OF_THEIR_OWN.includes(key))
    .sort();

const MARKERS =
  /\{\{\w+\}\}|(?<![a-z])(?:xxx_(?:ME|FR|[PDC])|xx_d|yy_p|[sd]xx|x{2,5}|y{2,3})(?![a-z])|(?<![\d,.:])00%?(?!\d)/g;

const markersOf = (text: LanguageTable[string]) => (typeof text === 'string' ? (text.match(MARKERS) ?? []).sort() : []);

test('the English table is whole', () => {
  expect(Object.keys(english).length).toBeGreaterThanOrEqual(2216);
  expect(Object.keys(english.daysOfWeek)).toHaveLength(7);
  expect(Object.entries(english).filter(([, text]) => text === '')).toEqual([]);
});

describe.each(Object.keys(MAY_BE_EMPTY))('the table %s', (name) => {
  const table = load(name);

  test('has the keys of the English one', () => {
    expect(keysOf(table)).toEqual(keysOf(english));
    expect(Object.keys(table.daysOfWeek)).toEqual(Object.keys(english.daysOfWeek));
  });

  test('keeps every marker and placeholder', () => {
    const changed = Object.keys(english).filter(
      (key) => key in table && markersOf(table[key]).join() !== markersOf(english[key]).join(),
    );
    expect(changed).toEqual([]);
  });

  test('has a text for every key', () => {
    const empty = Object.keys(table).filter((key) => table[key] === '');
    expect(empty.filter((key) => !MAY_BE_EMPTY[name].includes(key))).toEqual([]);
  });

  test('names the languages in their own words', () => {
    expect(table).toMatchObject(LANGUAGE_NAMES);
  });

  test('names a sound file for each spoken step', () => {
    for (let step = 1; step <= 6; step += 1) {
      expect(table[`Tutorial_Step_${step}`]).toMatch(new RegExp(`^[a-z]+_step_${step}\\.m4a$`));
      expect(table[`QC6_Tutorial_Step_${step}`]).toMatch(new RegExp(`^qc6_[a-z]+_step_${step}\\.(mp3|m4a|mp4)$`));
    }
  });
});
