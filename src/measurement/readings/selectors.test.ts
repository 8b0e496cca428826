import type { AppState } from '#/store/store';
import { reading } from '#/testing/measurementsTesting';
import { createTestApp } from '#/testing/testApp';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import {
  convertMeasurementToPreferredUnits,
  makeLatestMeasurementWithConvertedUnitSelector,
  makeMeasurementsWithConvertedUnitSelector,
  makeTriageSelector,
} from './selectors';

/** A state with some readings of one group. */
function holding(
  group: ReadingGroupName,
  measurements: MeasurementRecord[],
  offlineMeasurements: MeasurementRecord[] = [],
  unitSelection: Partial<AppState['unitSelection']> = {},
) {
  const { store } = createTestApp({
    measurements: { [group]: { measurements, offlineMeasurements } } as Partial<AppState['measurements']>,
    unitSelection,
  });
  return store;
}

const uploaded = (group: ReadingGroupName, second: number, more: Partial<MeasurementRecord> = {}) =>
  reading(group, second, { tempId: undefined, id: `${second}`, resultId: `${second}`, ...more });

test('the list holds each reading once, the buffered form first, and is ordered by time', () => {
  const loaded = [uploaded('BP', 2, { tempId: 'BP 2' }), uploaded('BP', 3), uploaded('BP', 1)];
  const state = holding('BP', loaded, [reading('BP', 2, { meta: { note: 'new' } }), reading('BP', 4)]).getState();
  const list = makeMeasurementsWithConvertedUnitSelector()(state, { vitalGroupName: 'BP', height: -1 });
  expect(list.map(({ measuredAt }) => measuredAt / 1000)).toEqual([4, 3, 2, 1]);
  expect(list[2]).toMatchObject({ meta: { note: 'new' } });
});

test('weights know the one before and the patient’s height', () => {
  const weight = (second: number, value: number) => uploaded('HS', second, { vitals: { weight: value } });
  const state = holding('HS', [weight(2, 81), weight(1, 80), weight(3, 70)], [], { weight: 'kg' }).getState();
  const select = makeMeasurementsWithConvertedUnitSelector();
  const metaOf = (height: number) =>
    select(state, { vitalGroupName: 'HS', height }).map(({ meta }) => [meta.BMI, meta.weight_change]);
  expect(metaOf(1.75)).toEqual([
    ['22.9', -11],
    ['26.4', 1],
    ['26.1', 0],
  ]);
  expect(metaOf(-1).map(([index]) => index)).toEqual(['--', '--', '--']);
  const latest = makeLatestMeasurementWithConvertedUnitSelector();
  expect(latest(state, { vitalGroupName: 'HS', height: 1.75, measuredAt: 2500 })).toMatchObject({
    vitals: { weight: 81 },
    meta: { weight_change: 1 },
  });
  expect(latest(state, { vitalGroupName: 'HS', height: 1.75, measuredAt: 999 })).toBeNull();
});

test('values come in the patient’s units, typed ones exactly as typed', () => {
  const typed = uploaded('HS', 2, { vitals: { weight: 69.9892456 }, meta: { manualInput: true } });
  const state = holding('HS', [typed, uploaded('HS', 1, { vitals: { weight: 70.00001 } })]).getState();
  const [exact, shown] = makeMeasurementsWithConvertedUnitSelector()(state, { vitalGroupName: 'HS', height: -1 });
  expect(exact.vitals.weight).toBeCloseTo(154.29969, 4);
  expect(shown.vitals.weight).toBe(154.3);
  expect(convertMeasurementToPreferredUnits(state, typed).vitals).toEqual(exact.vitals);
  expect(convertMeasurementToPreferredUnits(state, null)).toBeNull();
});

test('a blood sugar’s own ranges are converted too, whatever unit they claim', () => {
  const range = { high: 7, low: 4, unit: 'mmol/L' };
  const threshold = { glucose_before_meal: range, glucose_after_meal: { ...range, unit: 'spoons' } };
  const units = { glucose_before_meal: 'mg/dL', glucose_after_meal: 'mg/dL' };
  const state = holding('BG', [uploaded('BG', 1, { threshold })], [], units).getState();
  const [{ threshold: shown }] = makeMeasurementsWithConvertedUnitSelector()(state, {
    vitalGroupName: 'BG',
    height: -1,
  });
  expect(shown).toEqual({
    glucose_before_meal: { high: 126, low: 72, unit: 'mg/dL' },
    glucose_after_meal: expect.objectContaining({ high: 180, low: 100, unit: 'mg/dL' }),
  });
});

test('only what changed is converted anew', () => {
  const store = holding('BP', [uploaded('BP', 3), uploaded('BP', 2), uploaded('BP', 1)]);
  const props = { vitalGroupName: 'BP', height: -1 } as const;
  const before = makeMeasurementsWithConvertedUnitSelector()(store.getState(), props);
  expect(makeMeasurementsWithConvertedUnitSelector()(store.getState(), props)).toBe(before);
  store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT', measurement: reading('BP', 9) });
  store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION', id: '2', hadMedicine: true });
  const [taken, third, second, first] = makeMeasurementsWithConvertedUnitSelector()(store.getState(), props);
  expect(taken).toMatchObject({ tempId: 'BP 9' });
  expect(second).toMatchObject({ id: '2', hadMedicine: true });
  expect(first).toBe(before[2]);
  expect(third).toEqual(before[0]);
});

test.each([
  ['TRIAGE_10_MIN', 1, 600.9, true],
  ['TRIAGE_10_MIN', 1, 601, false],
  ['TRIAGE_3_HOUR', 1, 10_800, true],
  ['TRIAGE_IMMEDIATE', 1, 60, false],
  ['TRIAGE_10_MIN', 2, 60, false],
] as const)(
  'after %s of measurement %d, a reading %d s later is a recheck: %s',
  (triageLevel, measureIndex, later, is) => {
    const state = holding('BP', [uploaded('BP', 5, { triageLevel, measureIndex })]).getState();
    expect(makeTriageSelector()(state, { vitalGroupName: 'BP', measuredAt: 5000 + later * 1000 })).toEqual({
      triageLevel: 'TRIAGE_NOOP',
      measureIndex: is ? 2 : 1,
      refMeasurementId: is ? '5' : '',
    });
  },
);
