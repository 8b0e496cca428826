import { setPreferredLanguages } from '#/platform/doubles/localization';
import { failStorage, resetStorage } from '#/platform/doubles/storage';
import { storage } from '#/platform/storage';
import { dayjs } from './dates';
import { bestLanguage } from './languages';
import { fillMarkers, splitAtMarkers } from './markers';
import { t, translator } from './translator';

const startWith = async (phone: string[], stored?: string) => {
  setPreferredLanguages(phone);
  if (stored !== undefined) await storage.setItem('languageTag', stored);
  await translator.start();
};

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'debug').mockImplementation(() => {});
});

test.each([
  [['es-MX'], 'es'],
  [['zh-TW'], 'zh-Hant'],
  [['zh-Hant-HK'], 'zh-Hant'],
  [['zh-CN'], 'zh'],
  [['zh-Hans-CN'], 'zh-Hans'],
  [['zh-Hans-HK'], 'zh-Hans'],
  [['en-US'], 'en'],
  [['en-VN'], 'en-VN'],
  [['vi'], 'vi-VN'],
  [['vi-US'], 'vi-VN'],
  [['fr-FR', 'es-ES', 'en-US'], 'es'],
  [['fr-FR'], 'en'],
  [[], 'en'],
])('a phone with the languages %j gets %s', (tags, key) => {
  expect(bestLanguage(tags)).toBe(key);
});

describe('start', () => {
  test('takes the phone’s language when nothing is stored', async () => {
    await startWith(['es-MX']);
    expect(translator.currentLocale()).toBe('es');
    expect(dayjs('2024-03-07').format('MMMM')).toBe('MARZO');
  });

  test('the patient’s choice replaces the phone’s language, its alias kept', async () => {
    await startWith(['es-MX'], 'vi-VN');
    expect(translator.locale).toBe('vi-VN');
    expect(translator.defaultLocale).toBe('es');
    expect(Object.keys(translator.translations)).toEqual(['vi-VN']);
    expect(dayjs('2024-03-07').format('ll')).toBe('Mar 07, 2024');
  });

  test.each(['fr', 'constructor', ''])('an unknown stored language %j leaves the phone’s', async (stored) => {
    await startWith(['en-US'], stored);
    expect(translator.locale).toBe('en');
    expect(t('Log in')).toBe('Sign in');
  });

  test('a store that fails leaves the phone’s language', async () => {
    failStorage(new Error('disk'));
    await startWith(['en-US']);
    expect(t('Log in')).toBe('Sign in');
  });

  test('a table that fails to load leaves the language before it', async () => {
    jest.doMock('./tables/es.json', () => {
      throw new Error('no such chunk');
    });
    const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
    await jest.isolateModulesAsync(async () => {
      const isolated = require('./translator') as typeof import('./translator');
      const { setPreferredLanguages } =
        require('#/platform/localization') as typeof import('#/platform/doubles/localization');
      const { storage } = require('#/platform/storage') as typeof import('#/platform/storage');
      setPreferredLanguages(['es-MX']);
      await storage.setItem('languageTag', 'es');
      await isolated.translator.start();
      expect(isolated.translator.locale).toBe('en');
      expect(isolated.t('Log in')).toBe('Sign in');
    });
    expect(warn).toHaveBeenCalled();
    jest.dontMock('./tables/es.json');
  });
});

describe('t', () => {
  beforeEach(() => startWith(['en-US']));

  test.each([
    ['Go To Login Page', 'Go To Sign in Page'],
    ['Measuring', 'Measuring…'],
    ['Average Glucose', 'Average\nGlucose'],
    ['Checked xx days ago', 'Checked xx days ago'],
    ['daysOfWeek.Monday', 'Monday'],
    ['daysOfWeek.Funday', 'daysOfWeek.Funday'],
    ['daysOfWeek', 'daysOfWeek'],
    ['No.1', 'No.1'],
    ['No.length', 'No.length'],
    ['toString', 'toString'],
    ['Network error', 'Network error'],
    ['Unable to retrieve messages. Please try again', 'Unable to retrieve messages. Please try again'],
    ['', ''],
    [undefined, ''],
  ])('%j gives %j', (key, text) => {
    expect(t(key)).toBe(text);
  });

  test('an empty text is a text', () => {
    translator.translations = { en: { ago: '' } };
    expect(t('ago')).toBe('');
  });

  test('fills placeholders from the call and from the settings', () => {
    translator.setStandingValues({ supportPhone: '(800) 555-0142', shopUrl: 'https://shop.test', suppliesCode: '$&' });
    expect(t('medicationLogDescription', { date: 'Monday, 03/04/2024' })).toContain('for Monday, 03/04/2024. Keep');
    expect(t('Device Support Contact')).toContain('call us at (800) 555-0142.');
    expect(t('Self Mode Order Description')).toContain('the code $& to');
    expect(t('medicationLogDescription')).toContain('{{date}}');
  });
});

describe('dates', () => {
  const formats = ['L', 'LT', 'll', 'lll', 'llll', 'LLL', 'LLLL', 'MMM', 'dddd'];

  test.each([
    [
      'en-US',
      '03/07/2024|9:05 AM|Mar 07, 2024|03/07/2024 9:05 AM|9:05 AM, Mar 7, 2024|March 7th 2024 9:05 AM|Thursday, March 7 @ 9:05 AM|Mar|Thursday',
    ],
    [
      'es-MX',
      '03/07/2024|9:05 AM|MAR 07, 2024|03/07/2024 9:05 AM|9:05 AM, MAR 7, 2024|MARZO 7th 2024 9:05 AM|Thursday, MARZO 7 @ 9:05 AM|MAR|Thursday',
    ],
    [
      'zh-TW',
      '2024-03-07|9:05 AM|2024年3月7日|2024-03-07 9:05 AM|9:05 AM, 3月 7, 2024|March 7th 2024 9:05 AM|Thursday, March 7 @ 9:05 AM|3月|Thursday',
    ],
  ])('%s', async (phone, expected) => {
    await startWith([phone]);
    const date = dayjs('2024-03-07T09:05:00');
    expect(formats.map((format) => date.format(format)).join('|')).toBe(expected);
  });
});

describe('markers', () => {
  test('longer markers win, each is filled once, and values are plain text', () => {
    expect(fillMarkers('xxx_P on xxx_D, xxx', { xxx: 1, xxx_P: 'xxx', xxx_D: '$&' })).toBe('xxx on $&, 1');
    expect(fillMarkers('xx of xx', { xx: 2 })).toBe('2 of xx');
    expect(fillMarkers('up by 00%', { '00%': '12.5%' })).toBe('up by 12.5%');
    expect(fillMarkers('xx', {})).toBe('xx');
  });

  test('the summary of the time in range is cut at its three values', async () => {
    await startWith(['en-US']);
    const pieces = splitAtMarkers(t('CGM_Summary_copy1'), ['xxx', 'xxxx', 'xxxxx']);
    expect(pieces.filter((_, index) => index % 2 === 1)).toEqual(['xxx', 'xxxx', 'xxxxx']);
    expect(pieces[2]).toBe('-');
  });
});
