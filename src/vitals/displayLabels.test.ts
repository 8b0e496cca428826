import * as events from '#/analytics/events';
import { translator } from '#/i18n/translator';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import {
  getDisplayTimePeriod,
  getLabelByUnit,
  getShortDisplayTimePeriod,
  notifyItemToMixpanel,
  notifyRefreshToMixpanel,
  notifyTimeDurationToMixpanel,
} from './displayLabels';

beforeAll(() => translator.start());

test.each([
  ['AFTER_DINNER', 'After Dinner(2 hr after meal)', 'After Dinner'],
  ['BEFORE_LUNCH', 'Before Lunch', 'Before Lunch'],
  ['BEDTIME', 'Before bed', 'Before bed'],
  ['OVERNIGHT', 'During sleep', 'During sleep'],
  ['SNACK', 'Snack', 'Snack'],
  [undefined, '', ''],
])('%s reads %s', (code, long, short) => {
  expect(getDisplayTimePeriod(code)).toBe(long);
  expect(getShortDisplayTimePeriod(code)).toBe(short);
});

test('units', () => {
  expect(['C', 'F', 'mmol/L'].map(getLabelByUnit)).toEqual(['°C', '°F', 'mmol/L']);
});

test('taps on lists send events of the catalogue, and none where it has none', () => {
  resetAnalyticsRecord();
  for (const group of ['BG', 'BP', 'HS', 'PO', 'TM', 'CGM', 'EXERCISE']) {
    notifyItemToMixpanel(group);
    notifyRefreshToMixpanel(group);
    for (const period of ['THREE_DAY', 'ONE_WEEK', 'TWO_WEEK', 'ONE_MONTH', 'THREE_MONTH', 'TWELVE_MONTH']) {
      notifyTimeDurationToMixpanel(group, period);
    }
  }
  const sent = analyticsRecord.events.map(({ name }) => name);
  expect(new Set(sent).size).toBe(6 + 6 + 24);
  expect(sent.filter((name) => !Object.hasOwn(events, name))).toEqual([]);
});
