import { resetStorage } from '#/platform/doubles/storage';
import { bloodSugar, measuringPhone, pressure } from '#/testing/measureFormTesting';
import { reading, take } from '#/testing/measurementsTesting';
import {
  isMeasureWithQC6Selector,
  measurementShareWithConvertedUnitsSelector,
  measurementWithConvertedUnitsSelector,
  measureWithManual,
  saveManualInput,
  selectPeriodOfTheDay,
  setNoteField,
  setPullOutStripReminder,
  viewMeasurement,
  vitalsWithConvertedUnitsSelector,
} from './measureFormSlice';

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

test('a typed weight comes back as it was typed, one from the scale as the scale shows it', () => {
  const { app, select } = measuringPhone({ online: false });
  const { dispatch, getState } = app.store;
  select('HS');
  dispatch(measureWithManual('HS'));
  dispatch(saveManualInput({ vitalName: 'HS', value: 69.9892456, BMI: '--', weight_change: 0 }));
  expect(vitalsWithConvertedUnitsSelector(getState(), { manualInput: true }).weight).toBeCloseTo(154.3, 3);
  expect(measurementWithConvertedUnitsSelector(getState()).vitals.weight).toBeCloseTo(154.3, 3);

  take(app, reading('HS', 1, { vitals: { weight: 69 } }));
  take(app, reading('HS', 2, { vitals: { weight: 70.00001 }, meta: { manualInput: false } }));
  dispatch(viewMeasurement(reading('HS', 2)));
  const inPounds = measurementWithConvertedUnitsSelector(getState());
  expect(inPounds).toMatchObject({ vitals: { weight: 154.3 }, meta: { BMI: '--' } });
  expect(inPounds.meta?.weight_change).toBeCloseTo(2.2, 5);
  expect(measurementShareWithConvertedUnitsSelector(getState())).toMatchObject({ unit: 'lbs', severity: '--' });
  dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile: { height: { value: 175 } } as never });
  expect(measurementShareWithConvertedUnitsSelector(getState())).toMatchObject({ severity: 'NORMAL' });
});

test('changes of a stored reading show before the back end has them', () => {
  const { app } = measuringPhone({ online: false });
  const { dispatch, getState } = app.store;
  const stored = reading('BG', 1, { id: 'result', resultId: 'result' });
  const page = { measurements: [stored], missedMeasurements: [], pageInfo: {} };
  dispatch({ type: 'MEASUREMENTS::RESOLVE_LOAD_MEASUREMENTS', vitalGroupName: 'BG', ...page });
  dispatch(viewMeasurement(stored));
  dispatch(selectPeriodOfTheDay('AFTER_LUNCH'));
  dispatch(setNoteField('late', true));
  const shown = measurementWithConvertedUnitsSelector(getState());
  expect(shown).toMatchObject({
    vitals: { glucose_after_meal: 110 },
    meta: { periodOfTheDay: 'AFTER_LUNCH', note: 'late' },
    measuredAt: 1000,
  });
  // Screens draw anew whenever they are given another object.
  expect(measurementWithConvertedUnitsSelector(getState())).toBe(shown);
});

test('the care team is told how a reading is judged', async () => {
  const { app, measure } = measuringPhone({ online: false });
  const shared = () => measurementShareWithConvertedUnitsSelector(app.store.getState());
  expect(shared()).toEqual({});
  await measure('BP', pressure(150, 95));
  expect(shared()).toMatchObject({ unit: 'mmHg', severity: 'Hypertension Stage 2' });
  await measure('BG', bloodSugar(400));
  expect(shared()).toMatchObject({ unit: 'mg/dL', severity: 'CriticallyHigh' });
});

test('the strip reminder is for patients with the meter that ejects its strips, until they decline', () => {
  const { app, select, registered } = measuringPhone({ online: false });
  const reminds = () => isMeasureWithQC6Selector(app.store.getState());
  select('BG');
  expect(reminds()).toBe(false);
  app.store.dispatch({ type: 'USER_DEVICES::ADD_DEVICE_AUTO', device: registered('QC6') });
  expect(reminds()).toBe(true);
  app.store.dispatch(setPullOutStripReminder(false));
  expect(reminds()).toBe(false);
});
