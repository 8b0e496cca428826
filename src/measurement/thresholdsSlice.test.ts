import { createTestApp } from '#/testing/testApp';
import type { TaskThreshold } from '#/vitals/thresholds';
import { thresholdsWithConvertedUnitSelector } from './thresholdsSlice';
import { setPreferredUnit } from './unitSelectionSlice';

const load = (isHV: boolean, ...threshold: TaskThreshold[]) => {
  const app = createTestApp({ functionality: { isHV } });
  const programs = [{ tasks: [{ threshold }] }] as never;
  app.store.dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS', programs });
  return app;
};

const converted = (app: ReturnType<typeof load>) => thresholdsWithConvertedUnitSelector(app.store.getState());

test.each([
  ['mmol/L', [0, 4, 7, 0], { criticallyHigh: 180, high: 126, low: 72, criticallyLow: 36 }],
  ['mg/dL', [null, 72, 126, null], { criticallyHigh: 180, high: 126, low: 72, criticallyLow: 36 }],
  ['mg/dL', [50, 72, 126, 210], { criticallyHigh: 210, high: 126, low: 72, criticallyLow: 50 }],
  // Neither tells what it means in mg/dL, so the standard range holds.
  ['grains', [3, 4, 7, 9], { criticallyHigh: 200, high: 130, low: 80, criticallyLow: 60 }],
  ['mg/dL', [72, 126, 200], { criticallyHigh: 200, high: 130, low: 80, criticallyLow: 60 }],
])("a care plan's range in %s: %j", (unit, range, expected) => {
  const app = load(false, { measure: 'BEFORE_MEAL', unit, range });
  expect(converted(app).glucose_before_meal).toEqual({ ...expected, unit: 'mg/dL' });
});

test('ranges of the care plan last until the next load, and hold on the GraphQL back end only', () => {
  const pressure = { measure: 'SYSTOLIC', unit: 'mmHg', range: [80, 95, 150, 190] };
  expect(converted(load(true, pressure)).systolic.high).toBe(140);

  const app = load(false, pressure);
  expect(converted(app).systolic).toEqual({ high: 150, low: 95, unit: 'mmHg' });
  app.store.dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS', programs: [] });
  expect(converted(app).systolic.high).toBe(140);
});

test("thresholds follow the patient's unit, and are the same record until something changes", () => {
  const app = load(true);
  const before = converted(app);
  expect(converted(app)).toBe(before);
  app.store.dispatch(setPreferredUnit('temperature', 'C'));
  expect(converted(app).temperature).toMatchObject({ criticallyLow: 35, unit: 'C' });
});

test('a choice for weight survives a restart, one for blood sugar does not', () => {
  const app = createTestApp({ unitSelection: { weight: 'kg', glucose_before_meal: 'mmol/L' } });
  expect(app.store.getState().unitSelection).toMatchObject({
    weight: 'kg',
    temperature: 'F',
    glucose_before_meal: 'mg/dL',
    serverUnits: { weight: 'kg', temperature: 'C' },
  });
  app.store.dispatch({ type: 'APP::LOGOUT_RESET' });
  expect(app.store.getState().unitSelection.weight).toBe('lbs');
});
