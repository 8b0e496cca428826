import { setClock } from '#/testing/measureFormTesting';
import { phone, reading, take } from '#/testing/measurementsTesting';
import type { MeasurementRecord, MissedMeasurement, PeriodOfTheDay } from '#/vitals/measurementRecord';
import { makeLogbookMeasurementsWithConvertedUnitSelector } from './logbook';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** The night before had only 23 hours. */
const NOW = new Date(2026, 2, 9, 0, 30).getTime();

const sugar = (measuredAt: number, value = 110, periodOfTheDay: PeriodOfTheDay = 'BEFORE_LUNCH') =>
  reading('BG', measuredAt / 1000, {
    id: `id ${measuredAt}`,
    vitals: { glucose_before_meal: value },
    meta: { bgVital: 'glucose_before_meal', periodOfTheDay },
  });

const missed = (measuredAt: number, periodOfTheDay: PeriodOfTheDay) => ({
  id: `missed ${measuredAt}`,
  measuredAt,
  meta: { periodOfTheDay },
});

function logbookOf(measurements: MeasurementRecord[], missedMeasurements: MissedMeasurement[] = []) {
  const { app, dispatch } = phone({ online: false });
  const page = { measurements, missedMeasurements, pageInfo: {}, page: 1 };
  dispatch({ type: 'MEASUREMENTS::RESOLVE_LOAD_MORE', vitalGroupName: 'BG', ...page });
  const select = makeLogbookMeasurementsWithConvertedUnitSelector();
  return { app, days: () => select(app.store.getState()) };
}

beforeEach(() => setClock(NOW));
afterEach(() => jest.useRealTimers());

test.each([
  [[], [], 14],
  [[5 * DAY], [], 14],
  [[20 * DAY - HOUR], [], 20],
  [[HOUR, 20 * DAY + HOUR], [], 21],
  [[HOUR], [30 * DAY], 31],
  [[300 * DAY], [], 180],
])('readings %j and missed ones %j ago make %d days', (taken, left, count) => {
  const { days } = logbookOf(
    taken.map((ago) => sugar(NOW - ago)),
    left.map((ago) => missed(NOW - ago, 'BEDTIME')),
  );
  expect(days()).toHaveLength(count);
});

test('across both clock changes every day stands once, with its own first and last minute', () => {
  const edges = [new Date(2026, 2, 8), new Date(2025, 10, 2)].flatMap((day) => [
    sugar(day.setHours(23, 59), 101, 'BEDTIME'),
    sugar(day.setHours(0, 0), 102, 'OVERNIGHT'),
  ]);
  const days = logbookOf([...edges, sugar(NOW - 200 * DAY)]).days();
  const dates = days.map(({ MEASURE_DATE }) => MEASURE_DATE);
  expect([dates.slice(0, 3), dates.at(-1), new Set(dates).size]).toEqual([
    ['03/09/26', '03/08/26', '03/07/26'],
    '09/11/25',
    180,
  ]);
  const filled = days.flatMap(({ MEASURE_DATE, cells }) =>
    Object.values(cells).flatMap(({ measurements }) => measurements.map(({ value }) => `${MEASURE_DATE} ${value}`)),
  );
  expect(filled).toEqual(['03/08/26 101', '03/08/26 102', '11/02/25 101', '11/02/25 102']);
});

test('a box holds its readings once each, newest first, and a reading ends its missed mark', () => {
  const noon = NOW - 12 * HOUR;
  const critical = sugar(noon, 310);
  const { app, days } = logbookOf(
    [critical, sugar(noon + 60_000, 123.5)],
    [missed(noon, 'BEFORE_LUNCH'), missed(noon + 1, 'AFTER_LUNCH')],
  );
  take(app, { ...critical, id: undefined });
  expect(days()[1].cells).toMatchObject({
    BEFORE_LUNCH: {
      missedSchedule: false,
      measurements: [
        { value: 124, severity: 'Normal', color: 'rgb(54, 204, 141)' },
        { value: 310, severity: 'CriticallyHigh', color: 'rgb(255,100,100)' },
      ],
    },
    AFTER_LUNCH: { missedSchedule: true, measurements: [] },
    BEDTIME: { missedSchedule: false, measurements: [] },
  });
});

test('a period that was changed offline moves the reading and judges it anew', () => {
  const high = sugar(NOW - HOUR, 160);
  const { app, days } = logbookOf([high]);
  expect(days()[1].cells.BEFORE_LUNCH.measurements).toMatchObject([{ severity: 'High' }]);
  const period = { periodOfTheDay: 'AFTER_LUNCH', mealType: 'lunch', bgVital: 'glucose_after_meal' } as const;
  app.store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEAL_TYPE', ...high, ...period, vitalValue: 160 });
  expect(days()[1].cells).toMatchObject({
    BEFORE_LUNCH: { measurements: [] },
    AFTER_LUNCH: { measurements: [{ value: 160, severity: 'Normal' }] },
  });
});

test('after midnight the logbook begins with the new day', () => {
  const { days } = logbookOf([]);
  expect(days()[0].MEASURE_DATE).toBe('03/09/26');
  jest.setSystemTime(NOW + DAY);
  expect(days()[0].MEASURE_DATE).toBe('03/10/26');
});
