import { login, type SignIn } from '#/auth/authSlice';
import { setTimerBp } from '#/features/home/notificationsSlice';
import { resetStorage } from '#/platform/doubles/storage';
import type { PlainAction } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { bloodSugar, measuringPhone, nextTurns, pressure, restarted, setClock } from '#/testing/measureFormTesting';
import { reading, take } from '#/testing/measurementsTesting';
import { layPages } from '#/testing/sessionsTesting';
import { createTestApp } from '#/testing/testApp';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import {
  backToHomePage,
  confirmManualInput,
  exitManualInput,
  exitView,
  hadInsulin,
  type ManualInput,
  measureWithManual,
  saveManualInput,
  saveNoteAndCloseManual,
  selectManualTime,
  selectPeriodOfTheDay,
  setNoteField,
  showDateSelectionModal,
  submitNewMeasurement,
  viewMeasurement,
} from './measureFormSlice';

const MORNING = new Date('2024-03-12T07:30:00').getTime();
const NOON = new Date('2024-03-12T12:10:00').getTime();

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  setClock(MORNING);
});

afterEach(() => jest.useRealTimers());

const weight = (kilograms: number) =>
  ({
    type: 'MEASURE_WITH_WL4::MEASUREMENT_RESULT',
    value: { weight: kilograms },
    unit: 'kg',
    deviceModel: 'WL6',
  }) as const;

const oxygen = {
  type: 'MEASURE_WITH_XP7::MEASUREMENT_RESULT',
  value: { heart_rate: 61.8, oxygen_saturation: 97.4, perfusion_index: 4.25 },
  unit: '%',
  deviceModel: 'XP7',
} as const;

const temperature = {
  type: 'MEASURE_WITH_YT9C::MEASUREMENT_RESULT',
  value: { temperature: '98.6' },
  unit: 'F',
  deviceModel: 'YT9C',
} as const;

const SUGAR_STEPS = ['MedicationAndActivities', { firstEdit: true }];

test.each<[ReadingGroupName, Parameters<ReturnType<typeof measuringPhone>['measure']>[1], object, object, unknown[]]>([
  ['BG', bloodSugar(110), { glucose_before_meal: 110 }, { periodOfTheDay: 'BEFORE_BREAKFAST' }, SUGAR_STEPS],
  ['HS', weight(70), { weight: 70.00001 }, { BMI: '22.9' }, ['MeasurementResultHs', undefined]],
  [
    'PO',
    oxygen,
    { heart_rate: 61, oxygen_saturation: 97, perfusion_index: 4.25 },
    {},
    ['MeasurementResultPo', undefined],
  ],
  ['TM', temperature, { temperature: expect.closeTo(37) }, {}, ['MeasurementResultTm', undefined]],
])('a %s reading from its device in server units', async (group, result, vitals, meta, screen) => {
  const { app, measure, form } = measuringPhone({ online: false });
  app.store.dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile: { height: { value: 175 } } } as never);
  expect(await measure(group, result)).toEqual({ atOnce: 0, screen: ['replace', ...screen] });
  expect(form().cachedNewMeasurement).toMatchObject({
    tempId: expect.stringMatching(/^temp-/),
    measuredAt: MORNING,
    vitalGroup: { name: group },
    vitals,
    meta: { ...meta, manualInput: false },
    point: true,
  });
});

test('a weight is compared with the one before it', async () => {
  const { app, measure, form } = measuringPhone({ online: false });
  take(app, reading('HS', 1000, { vitals: { weight: 69 } }));
  await measure('HS', weight(70));
  expect(form().meta.weight_change).toBeCloseTo(1, 1);
});

test('only the jack meter warns of a low blood sugar', async () => {
  const { measure, form } = measuringPhone({ online: false });
  await measure('BG', bloodSugar(65, 'QA7'));
  expect(form().errorMessage).toMatchObject({ title: 'Low Result Out of Range' });
  await measure('BG', bloodSugar(65, 'QC6'));
  expect(form().errorMessage).toBeNull();
});

test('a blood sugar that comes over the questions about the last one is sent at once, and asked about next', async () => {
  const { app, measure, form, opened, stored } = measuringPhone();
  const { dispatch } = app.store;
  const sugars = () =>
    stored.map(({ blood_glucose, hadInsulin }) => [Math.round((blood_glucose?.value ?? 0) * 18), hadInsulin]);
  await measure('BG', bloodSugar(65, 'QA7'));
  layPages({ name: 'MedicationAndActivities', params: { firstEdit: true } });
  dispatch(bloodSugar(48, 'QA7'));
  dispatch(hadInsulin(true));
  await settled();
  expect(sugars()).toEqual([[48, false]]);
  expect(form().vitals).toEqual({ glucose_before_meal: 65 });

  opened.length = 0;
  dispatch(submitNewMeasurement('BG'));
  layPages('MeasurementResultBg');
  // It must be read first: the next one may well be normal.
  expect(opened).toEqual([]);
  expect(form().errorMessage).toMatchObject({ title: 'Low Result Out of Range' });
  dispatch(backToHomePage('BG'));
  layPages('Home');
  expect(opened).toEqual([['navigate', ...SUGAR_STEPS]]);
  const cachedNewMeasurement = { id: expect.any(String), resultId: expect.any(String) };
  expect(form()).toMatchObject({ vitals: { glucose_before_meal: 48 }, hadInsulin: false, cachedNewMeasurement });
  expect(form().errorMessage).toMatchObject({ title: 'Low Result Out of Range' });
  dispatch(hadInsulin(true));
  dispatch(submitNewMeasurement('BG'));
  dispatch(exitView());
  await settled();
  expect(sugars()).toEqual([
    [48, true],
    [65, true],
  ]);
});

test('a blood sugar that has waited is told after the next sign-in, if the session ends before', async () => {
  const { app, measure, opened, form } = measuringPhone();
  const { dispatch, getState } = app.store;
  const { user } = getState().auth;
  await measure('BG', bloodSugar(110, 'QA7'));
  layPages({ name: 'MedicationAndActivities', params: { firstEdit: true } });
  dispatch(bloodSugar(45, 'QA7'));
  layPages('MeasurementResultBg', 'Chat');
  opened.length = 0;
  dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
  dispatch({ type: 'AUTH::RESOLVE_LOGOUT', dataStays: true });
  layPages('Login');
  expect(opened).toEqual([]);
  dispatch({ type: 'AUTH::LOGIN', user, sessionCredentials: {}, chatInfo: {}, isHV: true } as PlainAction);
  layPages('Home');
  expect(opened).toEqual([['navigate', ...SUGAR_STEPS]]);
  expect(form().vitals).toEqual({ glucose_before_meal: 45 });
});

test('a blood sugar that comes while the app is held is sent at once, and told when the app goes on', async () => {
  const { app, opened, stored } = measuringPhone();
  layPages('ForceBlockerScreen');
  app.store.dispatch(bloodSugar(45, 'QA7'));
  await settled();
  expect([stored.length, opened]).toEqual([1, []]);
  layPages('Home');
  expect(opened).toEqual([['navigate', ...SUGAR_STEPS]]);
});

test('a blood sugar that has waited stays out from under the alert of a session that ended while the app was closed', async () => {
  const { app, measure } = measuringPhone({ online: false });
  await measure('BG', bloodSugar(110, 'QA7'));
  layPages({ name: 'MedicationAndActivities', params: { firstEdit: true } });
  app.store.dispatch(bloodSugar(45, 'QA7'));
  const { store } = restarted(app);
  store.dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error: 'Session invalid or expired' });
  layPages('Home');
  expect(store.getState().measureForm.waiting).toHaveLength(1);
});

test('a pressure that has waited is never told to another patient', async () => {
  const { app, measure } = measuringPhone({ online: false });
  await measure('BG', bloodSugar(110, 'QA7'));
  layPages({ name: 'MedicationAndActivities', params: { firstEdit: true } });
  app.store.dispatch(pressure(192, 123));
  // Killed after the sign-out had been stored, and before the form was.
  const { measureForm } = app.store.getState();
  const { store, navigation } = createTestApp({ measureForm });
  navigation.navigate = jest.fn();
  store.dispatch({ type: 'APP::READY' });
  const user = { id: btoa('accounts:1099'), username: 'henry' };
  store.dispatch({ type: 'AUTH::LOGIN', user, sessionCredentials: {}, chatInfo: {}, isHV: true } as PlainAction);
  layPages('Home');
  expect(navigation.navigate).not.toHaveBeenCalled();
});

test.each(['maria', 'henry'])(
  'a pressure that waits when the session ends is kept for its triage, or for its patient when %s signs in',
  async (next) => {
    const { app, measure, waiting } = measuringPhone({ online: false });
    const { dispatch, getState } = app.store;
    const signIn = (user: object) =>
      dispatch(login({ user, sessionCredentials: {}, chatInfo: {}, userProfile: {}, isHV: true } as SignIn));
    const { user } = getState().auth;
    const pressures = () => waiting().filter(({ vitalGroup }) => vitalGroup.name === 'BP');
    signIn(user);
    await measure('BG', bloodSugar(110, 'QA7'));
    layPages({ name: 'MedicationAndActivities', params: { firstEdit: true } });
    dispatch(pressure(192, 123));
    dispatch({ type: 'AUTH::PROMISE_LOGOUT' });
    dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
    dispatch({ type: 'AUTH::RESOLVE_LOGOUT', dataStays: true });
    layPages('Login');
    if (next === 'henry') signIn({ id: btoa('accounts:1099'), username: next });
    expect(pressures()).toEqual([]);
    signIn(user);
    expect([getState().measureForm.waiting.length, pressures().length]).toEqual(next === 'maria' ? [1, 0] : [0, 1]);
  },
);

test('no reminder asks for a second blood pressure that was measured, and waits to be told', async () => {
  const { app, measure } = measuringPhone();
  app.store.dispatch(setTimerBp(0, 5, ''));
  await measure('BG', bloodSugar(110, 'QA7'));
  layPages('MeasureWithRD6', 'Chat', { name: 'MedicationAndActivities', params: { firstEdit: true } });
  expect(Object.keys(app.store.getState().notifications.timersBp)).toHaveLength(1);
  app.store.dispatch(pressure(150, 95));
  expect(app.store.getState().notifications.timersBp).toEqual({});
});

test('a kill between two blood sugars costs neither', async () => {
  const { app, measure } = measuringPhone({ online: false });
  await measure('BG', bloodSugar(65, 'QA7'));
  layPages({ name: 'MedicationAndActivities', params: { firstEdit: true } });
  app.store.dispatch(bloodSugar(48, 'QA7'));
  const { measurements, measureForm } = restarted(app).store.getState();
  expect(measurements.BG.offlineMeasurements.map(({ vitals }) => vitals.glucose_before_meal)).toEqual([48, 65]);
  // Nobody has seen the second one.
  expect(measureForm.waiting).toMatchObject([{ reading: { vitals: { glucose_before_meal: 48 } } }]);
});

test('a reading is filed under the group of its device, whatever has been selected since', () => {
  const { app, form, select } = measuringPhone({ online: false });
  select('BP');
  app.store.dispatch(weight(70));
  expect(form()).toMatchObject({ vitalGroup: { name: 'HS' }, cachedNewMeasurement: { vitalGroup: { name: 'HS' } } });
});

test('a patient whose clinic has left earns no points', async () => {
  const { app, measure, form } = measuringPhone({ online: false });
  const functionality = { ...app.store.getState().functionality, patientClinicStatus: 'CLINIC_TERMINATED' };
  app.store.dispatch({ type: 'persist/REHYDRATE', payload: { functionality } } as PlainAction);
  await measure('BG', bloodSugar(110));
  expect(form().cachedNewMeasurement.point).toBe(false);
});

describe('nothing of one reading reaches the next', () => {
  const typed: ManualInput = { vitalName: 'BP', systolic: 125, diastolic: 80, heart_rate: 64 };

  test('neither triage nor heartbeat of a measured one', async () => {
    const { app, measure, stored } = measuringPhone();
    const { dispatch } = app.store;
    await measure('BP', pressure(190, 125, true));
    dispatch({
      type: 'MEASURE_FORM::SWITCH_TO_RESULT_PAGE_NEW',
      hadMedicine: false,
      isHighTriage: true,
      symptomsList: ['CHEST_PAIN'],
    });
    dispatch(submitNewMeasurement('BP'));
    dispatch(backToHomePage('BP'));
    dispatch(measureWithManual('BP'));
    dispatch(saveManualInput(typed));
    dispatch(saveNoteAndCloseManual(null, 'BP'));
    await measure('BP', pressure(124, 79));
    dispatch(submitNewMeasurement('BP'));
    await settled();

    expect(stored).toHaveLength(3);
    expect(stored[0]).toMatchObject({ arrhythmia: true, symptom: { symptomType: 'HIGH_BP' } });
    for (const next of stored.slice(1)) {
      expect(next.arrhythmia).toBeFalsy();
      expect(next.symptom).toBeUndefined();
    }
  });

  test('no chosen time, no note, no annotation', async () => {
    const { app, select, measure, form, stored } = measuringPhone();
    const { dispatch } = app.store;
    select('BG');
    dispatch(measureWithManual('BG'));
    dispatch(selectManualTime(new Date(MORNING - 3_600_000)));
    dispatch(saveManualInput({ vitalName: 'BG', value: 120 }));
    dispatch(setNoteField('before the run'));
    dispatch(hadInsulin(true));
    dispatch(saveNoteAndCloseManual(null, 'BG'));

    setClock(NOON);
    await measure('BG', bloodSugar(140));
    dispatch(selectPeriodOfTheDay('AFTER_LUNCH'));
    expect(form()).toMatchObject({ hadInsulin: false, noteField: '', measuredAt: NOON });
    dispatch(submitNewMeasurement('BG'));
    await settled();
    expect(stored).toMatchObject([
      { date: MORNING - 3_600_000, hadInsulin: true, user_notes: 'before the run' },
      { date: NOON, hadInsulin: false, beforeMeal: false, mealType: 'LUNCH' },
    ]);
    expect(stored[1].user_notes).toBeFalsy();
  });

  test('nothing of a stored one that was looked at', () => {
    const { app, select, form } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    const meta = { note: 'old', bgVital: 'glucose_before_meal' } as const;
    take(app, reading('BG', 1, { meta, hadInsulin: true, moodTags: ['Sad'] }));
    dispatch(viewMeasurement(reading('BG', 1)));
    expect(form()).toMatchObject({ formMode: 'view', noteField: 'old', hadInsulin: true });
    select('BG');
    dispatch(measureWithManual('BG'));
    expect(form()).toMatchObject({ noteField: '', hadInsulin: false, moodTags: [] });
    expect(form().cachedNewMeasurement).toMatchObject({ hadInsulin: false, moodTags: [] });
  });

  test('nothing of one that is looked at while the next is typed', () => {
    const { app, select, form } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    const meta = { bgVital: 'glucose_after_meal', periodOfTheDay: 'BEDTIME' } as const;
    take(app, reading('BG', 1, { meta, vitals: { glucose_after_meal: 200 } }));
    select('BG');
    dispatch(measureWithManual('BG'));
    dispatch(viewMeasurement(reading('BG', 1)));
    // The covered field loses the focus.
    dispatch(saveManualInput({ vitalName: 'BG', value: 120 }));
    const typed = { vitals: { glucose_before_meal: 120 }, meta: { periodOfTheDay: 'BEFORE_BREAKFAST' } };
    expect(form()).toMatchObject({ ...typed, cachedNewMeasurement: typed });
  });
});

test.each([
  ['left open behind other apps', 'APP_STATE::APP_CAME_TO_FOREGROUND'],
  // The app keeps the screen on.
  ['left open in front', 'APP_STATE::MINUTE_BEGAN'],
] as const)('a page for typing that was %s takes the present time, until something is entered', (_, type) => {
  const { app, select, form } = measuringPhone({ online: false });
  const { dispatch } = app.store;
  const comeBack = (time: number) => {
    setClock(time);
    dispatch({ type });
  };
  select('BG');
  dispatch(measureWithManual('BG'));
  const { tempId } = form();
  comeBack(NOON);
  expect(form()).toMatchObject({ tempId, measuredAt: NOON, meta: { periodOfTheDay: 'BEFORE_LUNCH' } });
  dispatch(selectPeriodOfTheDay('AFTER_BREAKFAST'));
  comeBack(NOON + 60_000);
  expect(form()).toMatchObject({ tempId, measuredAt: NOON, meta: { periodOfTheDay: 'AFTER_BREAKFAST' } });
});

test('the wheel on which a time is being chosen doesn’t move by itself', () => {
  const { app, select, form } = measuringPhone({ online: false });
  const { dispatch } = app.store;
  setClock(NOON);
  select('BP');
  dispatch(measureWithManual('BP'));
  dispatch(showDateSelectionModal());
  setClock(NOON + 60_000);
  dispatch({ type: 'APP_STATE::MINUTE_BEGAN' });
  expect(form().measuredAt).toBe(NOON);
});

describe('a typed reading', () => {
  const startEntry = (options = {}) => {
    const phone = measuringPhone({ online: false, ...options });
    const { dispatch } = phone.app.store;
    phone.select('BG');
    dispatch(measureWithManual('BG'));
    dispatch(saveManualInput({ vitalName: 'BG', value: 250 }));
    return { ...phone, dispatch };
  };

  test('moves to the vital of its period', () => {
    const { dispatch, form, opened } = startEntry();
    expect(opened).toEqual([['navigate', 'MeasurementManualBg', { vitalName: 'BG' }]]);
    expect(form().vitals).toEqual({ glucose_before_meal: 250 });
    dispatch(selectPeriodOfTheDay('BEDTIME'));
    expect(form().cachedNewMeasurement).toMatchObject({
      vitals: { glucose_after_meal: 250 },
      meta: { periodOfTheDay: 'BEDTIME', beforeMeal: false },
      measuredAt: MORNING,
    });
    expect(form().vitals).toEqual({ glucose_after_meal: 250 });
  });

  test('is dropped when its page is left, or the app ends, without "Submit"', () => {
    const { app, dispatch, form, waiting } = startEntry();
    const killed = restarted(app);
    expect(killed.store.getState().measurements.BG.offlineMeasurements).toEqual([]);
    dispatch(exitManualInput());
    expect(form()).toMatchObject({ formMode: 'old', cachedNewMeasurement: {} });
    dispatch({ type: 'APP::READY' });
    expect(waiting()).toEqual([]);
  });

  test('is saved once after "Submit", whatever ends the question before it is stored', () => {
    const { app, dispatch, waiting } = startEntry();
    dispatch(confirmManualInput());
    const killed = restarted(app);
    expect(killed.store.getState().measurements.BG.offlineMeasurements).toHaveLength(1);
    dispatch(saveNoteAndCloseManual(null, 'BG'));
    // The field loses the focus, and the page closes, when all is over.
    dispatch(saveManualInput({ vitalName: 'BG', value: 250 }));
    dispatch(exitManualInput());
    dispatch({ type: 'APP::READY' });
    expect(waiting()).toHaveLength(1);
  });

  test('is saved as well when a meter measures while that question is open', async () => {
    const { dispatch, measure, waiting } = startEntry();
    dispatch(confirmManualInput());
    await measure('BG', bloodSugar(110));
    expect(waiting()).toMatchObject([{ vitals: { glucose_before_meal: 250 } }]);
  });

  test('survives the late end of the page before it', () => {
    const { dispatch, form, waiting } = startEntry();
    const { tempId } = form();
    dispatch(saveNoteAndCloseManual(null, 'BG'));
    dispatch(measureWithManual('BG'));
    dispatch(exitManualInput(tempId));
    dispatch(saveManualInput({ vitalName: 'BG', value: 90 }));
    dispatch(saveNoteAndCloseManual(null, 'BG'));
    expect(waiting().map(({ vitals }) => vitals.glucose_before_meal)).toEqual([250, 90]);
  });

  test('takes the place of no measured one that was left unsent', async () => {
    const { app, measure, waiting } = measuringPhone({ online: false });
    await measure('BP', pressure(190, 125));
    app.store.dispatch(measureWithManual('BP'));
    app.store.dispatch(exitManualInput());
    expect(waiting()).toMatchObject([{ vitals: { systolic: 190 } }]);
  });

  test('goes home when it is saved', async () => {
    const { dispatch, opened } = startEntry();
    opened.length = 0;
    dispatch(saveNoteAndCloseManual(null, 'BG'));
    await nextTurns();
    expect(opened).toEqual([['navigate', 'Home']]);
  });
});
