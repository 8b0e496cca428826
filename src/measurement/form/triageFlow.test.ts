import { resetStorage } from '#/platform/doubles/storage';
import type { PlainAction } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { bloodSugar, measuringPhone, nextTurns, pressure, restarted, setClock } from '#/testing/measureFormTesting';
import { reading, take } from '#/testing/measurementsTesting';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import {
  backToHomePage,
  exitManualInput,
  giveUpReading,
  measureWithManual,
  selectMedicationNew,
  setBpSymptoms,
  submitNewMeasurement,
  switchToRecheckBpNotice,
  switchToRecheckBpNoticeNew,
  switchToResultPage,
  switchToResultPageNew,
} from './measureFormSlice';
import { setNotTakeAnyMedicationsAt } from './takeMedicationsSlice';

const NOW = new Date('2024-03-12T15:00:00').getTime();
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  setClock(NOW);
});

afterEach(() => jest.useRealTimers());

interface Earlier extends Partial<MeasurementRecord> {
  /** Before the new reading. */
  ago: number;
  value?: [systolic: number, diastolic: number];
}

const earlier = ({ ago, value: [systolic, diastolic] = [125, 80], ...more }: Earlier) =>
  reading('BP', (NOW - ago) / 1000, { vitals: { systolic, diastolic, heart_rate: 70 }, measureIndex: 1, ...more });

const week = (...values: [number, number][]): Earlier[] =>
  values.map((value, day) => ({ ago: (day + 1) * DAY, value }));
const first = (triageLevel: MeasurementRecord['triageLevel'], minutes: number): Earlier => ({
  ago: minutes * MINUTE,
  value: [185, 95],
  triageLevel,
});

const FIRST_HIGH = ['TriageFirstMeasurementResultNewBp', { isHighTriage: true }];
const FIRST_LOW = ['TriageFirstMeasurementResultNewBp', { isHighTriage: false }];
const SECOND_HIGH = ['TriageSecondMeasurementResultBp', { isHighTriage: true }];
const SECOND_LOW = ['TriageSecondMeasurementResultBp', { isHighTriage: false }];
const RESULT = ['MeasurementResultBp', undefined];
const QUESTION = [
  'BpMedication',
  { measuredAt: NOW, from: 'measureform', title: 'Medication', hadMedicine: false, firstEdit: true },
];

/** Taken today, with the medication: nothing is left to ask. */
const ANSWERED: Earlier = { ago: 120 * MINUTE, hadMedicine: true };

test.each<[string, Earlier[], [number, number], unknown[]]>([
  ['high by the upper value', [], [180, 100], FIRST_HIGH],
  ['high by the lower value', [], [150, 120], FIRST_HIGH],
  ['just not high', [ANSWERED], [179, 119], RESULT],
  ['just not low', [ANSWERED], [90, 60], RESULT],
  ['high and low at once', [], [185, 55], FIRST_HIGH],
  ['low by the upper value', week([85, 70], [85, 70]), [85, 70], FIRST_LOW],
  ['low by both', week([115, 58], [115, 58]), [115, 58], FIRST_LOW],
  ['low without enough readings to compare', week([130, 58]), [130, 58], FIRST_LOW],
  ['as low as ever', week([132, 60], [132, 60]), [130, 58], QUESTION],
  ['lower value 5 under the average', week([132, 62], [132, 64]), [130, 58], FIRST_LOW],
  ['upper value 5 under the average', week([134, 60], [136, 60]), [130, 58], FIRST_LOW],
  ['readings older than a week', [{ ago: 8 * DAY, value: [132, 60] }, ...week([132, 60])], [130, 58], FIRST_LOW],

  ['still high after 8 minutes of rest', [first('TRIAGE_10_MIN', 8)], [182, 96], SECOND_HIGH],
  ['low after the rest', [first('TRIAGE_10_MIN', 8)], [88, 60], SECOND_LOW],
  ['normal after the rest', [first('TRIAGE_10_MIN', 8)], [140, 85], RESULT],
  ['measured again after 11 minutes', [first('TRIAGE_10_MIN', 11)], [182, 96], FIRST_HIGH],
  ['within three hours', [first('TRIAGE_3_HOUR', 179)], [182, 96], SECOND_HIGH],
  ['after seeking help', [first('TRIAGE_IMMEDIATE', 8)], [182, 96], FIRST_HIGH],
  ['after a recheck', [{ ...first('TRIAGE_10_MIN', 8), measureIndex: 2 }], [182, 96], FIRST_HIGH],

  ['medication unknown', week([125, 80]), [125, 80], QUESTION],
  ['medication taken today', [ANSWERED], [125, 80], RESULT],
  ['asked within the hour', [{ ago: 59 * MINUTE }], [125, 80], RESULT],
])('%s', async (_, before, value, expected) => {
  const { app, measure } = measuringPhone({ online: false });
  for (const each of before) take(app, earlier(each));
  const { atOnce, screen } = await measure('BP', pressure(...value));
  expect(atOnce).toBe(0);
  expect(screen).toEqual(['replace', ...expected]);
});

test('a patient without medication is not asked for it', async () => {
  const { app, measure } = measuringPhone({ online: false });
  take(app, earlier({ ago: DAY }));
  app.store.dispatch(setNotTakeAnyMedicationsAt(NOW - DAY));
  expect((await measure('BP', pressure(125, 80))).screen).toEqual(['replace', ...RESULT]);
});

test('symptoms lead to help, and go to the care team in the order in which they were given', async () => {
  const { app, measure, opened, stored } = measuringPhone();
  const { dispatch } = app.store;
  await measure('BP', pressure(190, 125));
  dispatch(selectMedicationNew(undefined, true));
  dispatch(setBpSymptoms('measureform', undefined, ['NUMBNESS', 'CHEST_PAIN'], true));
  dispatch(switchToResultPageNew(undefined, true, ['NUMBNESS', 'CHEST_PAIN']));
  expect(opened.slice(1)).toEqual([
    ['navigate', 'TriageBpSymptom', { hadMedicine: undefined, isHighTriage: true }],
    [
      'navigate',
      'TriageSeekAssistanceBp',
      { hadMedicine: undefined, isHighTriage: true, symptomsList: ['NUMBNESS', 'CHEST_PAIN'] },
    ],
    ['replace', 'MeasurementResultBp', undefined],
  ]);
  dispatch(submitNewMeasurement('BP'));
  await settled();
  const symptom = { symptomType: 'HIGH_BP', bpSymptomList: ['NUMBNESS', 'CHEST_PAIN'] };
  expect(stored).toEqual([expect.objectContaining({ symptom, measureIndex: 1 })]);
  expect(stored[0].hadMedicine ?? undefined).toBeUndefined();
  // Who was sent for help is not asked to measure again.
  expect((await measure('BP', pressure(190, 125))).screen).toEqual(['replace', ...FIRST_HIGH]);
});

test('a patient who feels fine rests, and the next reading names the first one', async () => {
  const { app, measure, opened, form, stored } = measuringPhone();
  const { dispatch } = app.store;
  await measure('BP', pressure(185, 95));
  dispatch(selectMedicationNew(false, true));
  dispatch(switchToRecheckBpNoticeNew(false, true));
  dispatch(switchToResultPage(true, true));
  expect(opened.slice(2)).toEqual([
    ['navigate', 'TriageRecheckBpNotice', { hadMedicine: false, isHighTriage: true }],
    ['replace', 'MeasurementResultBp', undefined],
  ]);
  dispatch(submitNewMeasurement('BP'));
  await settled();

  jest.setSystemTime(NOW + 4 * MINUTE);
  expect((await measure('BP', pressure(182, 96))).screen).toEqual(['replace', ...SECOND_HIGH]);
  dispatch(switchToResultPage(false, true));
  expect(form()).toMatchObject({ triageLevel: 'TRIAGE_10_MIN', symptomType: 'HIGH_BP' });
  dispatch(submitNewMeasurement('BP'));
  await settled();
  expect(stored[1]).toMatchObject({ measureIndex: 2, refMeasurementId: stored[0].id });
});

test('after a low reading its own medication answer stands', async () => {
  const { app, measure, form } = measuringPhone({ online: false });
  take(app, earlier(ANSWERED));
  await measure('BP', pressure(85, 55));
  app.store.dispatch(switchToRecheckBpNotice(false, false, false));
  expect(form().cachedNewMeasurement).toMatchObject({ hadMedicine: true, triageLevel: 'TRIAGE_3_HOUR' });
  // It says nothing about a blood sugar.
  await measure('BG', bloodSugar(110));
  expect(form().cachedNewMeasurement.hadMedicine).toBe(false);
});

describe('a critical reading whose triage was left', () => {
  test('goes out at the next start with the symptoms given so far', async () => {
    const { app, measure, stored } = measuringPhone();
    await measure('BP', pressure(190, 125));
    app.store.dispatch(selectMedicationNew(true, true));
    app.store.dispatch(setBpSymptoms('measureform', true, ['CHEST_PAIN'], true));
    await nextTurns();
    expect(stored).toEqual([]);

    const again = restarted(app);
    await settled();
    const symptom = { symptomType: 'HIGH_BP', bpSymptomList: ['CHEST_PAIN'] };
    expect(stored).toEqual([expect.objectContaining({ hadMedicine: true, symptom })]);
    expect(again.store.getState().measureForm.cachedNewMeasurement).toEqual({});
    restarted(again);
    await settled();
    expect(stored).toHaveLength(1);
  });

  test('waits in the upload buffer when the patient signs out', async () => {
    const { app, measure, waiting } = measuringPhone();
    await measure('BP', pressure(190, 125));
    app.store.dispatch({ type: 'AUTH::PROMISE_LOGOUT' });
    expect(waiting()).toEqual([expect.objectContaining({ vitals: { systolic: 190, diastolic: 125, heart_rate: 70 } })]);
  });

  test('waits there, too, when the patient goes home from it', async () => {
    const { app, measure, waiting } = measuringPhone({ online: false });
    await measure('BP', pressure(190, 125));
    app.store.dispatch(backToHomePage('BP'));
    expect(waiting()).toMatchObject([{ vitals: { systolic: 190 } }]);
  });

  test('goes nowhere before the next start when the patient gave it up', async () => {
    const { app, measure, waiting } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    await measure('BP', pressure(190, 125));
    dispatch(giveUpReading());
    const { offlineMeasurements } = restarted(app).store.getState().measurements.BP;
    expect(offlineMeasurements).toMatchObject([{ vitals: { systolic: 190 } }]);
    dispatch({ type: 'AUTH::PROMISE_LOGOUT' });
    dispatch(measureWithManual('BP'));
    dispatch(exitManualInput());
    expect(waiting()).toEqual([]);
    await measure('BP', pressure(190, 125));
    dispatch(giveUpReading());
    await measure('BP', pressure(124, 79));
    expect(waiting()).toEqual([]);
  });

  test('reaches the care team, too, when the patient gave it up and signs in again', async () => {
    const { app, measure, waiting } = measuringPhone({ online: false });
    const { dispatch, getState } = app.store;
    await measure('BP', pressure(190, 125));
    dispatch(giveUpReading());
    dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
    const { user } = getState().auth;
    dispatch({ type: 'AUTH::LOGIN', user, sessionCredentials: {}, chatInfo: {}, isHV: true } as PlainAction);
    expect(waiting()).toMatchObject([{ vitals: { systolic: 190 } }]);
  });

  test('goes out when the next reading comes', async () => {
    const { measure, waiting } = measuringPhone({ online: false });
    await measure('BP', pressure(190, 125));
    await measure('BP', pressure(124, 79));
    expect(waiting()).toMatchObject([{ vitals: { systolic: 190 } }]);
  });
});
