import type { PlainAction } from '#/store/store';
import { reading } from '#/testing/measurementsTesting';
import { createTestApp } from '#/testing/testApp';
import {
  haveTakenSelector,
  notTakeAnySelector,
  reminderSelector,
  setNotTakeAnyMedicationsAt,
} from './takeMedicationsSlice';

const at = (text: string) => new Date(text).getTime();

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

interface Case {
  now?: string;
  /** Readings, and whether the medication was taken before them. */
  readings?: [time: string, hadMedicine?: boolean][];
  list?: string[];
}

function phone({ now = '2024-03-10T12:00:00', readings = [], list = [] }: Case) {
  jest.setSystemTime(at(now));
  const measurements = readings.map(([time, hadMedicine]) => reading('BP', at(time) / 1000, { hadMedicine }));
  return createTestApp({
    takeMedications: { notTakeAnyMedicationsList: list },
    measurements: { BP: { measurements } } as object,
  });
}

const YESTERDAY: [string] = ['2024-03-09T12:00:00'];

test.each<[string, Case, boolean]>([
  ['no reading yet', { list: ['2024-03-10'] }, true],
  ['taken today', { readings: [['2024-03-10T07:00:00', true]] }, false],
  ['taken yesterday', { readings: [['2024-03-09T23:59:00', true]] }, true],
  ['measured 59 minutes ago', { readings: [['2024-03-10T11:01:00']] }, false],
  ['measured an hour ago', { readings: [['2024-03-10T11:00:00']] }, true],
  [
    '28 days after the answer',
    { now: '2024-01-29T23:00:00', readings: [['2024-01-28T12:00:00']], list: ['2024-01-01'] },
    false,
  ],
  [
    '29 days after the answer',
    { now: '2024-01-30T00:00:00', readings: [['2024-01-28T12:00:00']], list: ['2024-01-01'] },
    true,
  ],
  ['the latest answer counts', { readings: [YESTERDAY], list: ['2024-02-20', '2024-01-01'] }, false],
  // The clock goes forward on March 10.
  ['28 days over a clock change', { now: '2024-03-20T00:30:00', readings: [YESTERDAY], list: ['2024-02-21'] }, false],
  ['29 days over a clock change', { now: '2024-03-21T00:00:00', readings: [YESTERDAY], list: ['2024-02-21'] }, true],
])('whether to ask for the medication: %s', (_, given, expected) => {
  expect(reminderSelector(phone(given).store.getState())).toBe(expected);
});

test('a reading of today presets the next one', () => {
  const taken = (...readings: NonNullable<Case['readings']>) => haveTakenSelector(phone({ readings }).store.getState());
  expect(taken()).toBe(false);
  expect(taken(['2024-03-10T00:00:00', true], ['2024-03-10T09:00:00', false])).toBe(true);
  expect(taken(['2024-03-09T23:59:59', true])).toBe(false);
});

test('"I’m not taking any" lists the day once; another answer takes back what it contradicts', () => {
  const { store } = phone({ list: ['2024-02-01', '2024-04-06', '2024-04-07'] });
  const list = () => store.getState().takeMedications.notTakeAnyMedicationsList;
  const evening = at('2024-03-10T23:30:00');
  store.dispatch(setNotTakeAnyMedicationsAt(evening));
  store.dispatch(setNotTakeAnyMedicationsAt(undefined));
  expect(list()).toEqual(['2024-02-01', '2024-04-06', '2024-04-07', '2024-03-10']);
  expect(notTakeAnySelector(store.getState(), { measuredAt: at('2024-03-10T00:00:00') })).toBe(true);

  store.dispatch({ type: 'APP::LOGOUT_RESET' } as PlainAction);
  store.dispatch(setNotTakeAnyMedicationsAt(evening, false));
  expect(list()).toEqual(['2024-04-07']);
});
