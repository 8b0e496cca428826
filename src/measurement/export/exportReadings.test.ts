import { Platform } from 'react-native';
import { abandonOpenRequests } from '#/api/transport/openRequests';
import { delay } from '#/lib/utilities';
import { contentOf } from '#/platform/doubles/files';
import { answerNextShare, shared } from '#/platform/doubles/sharing';
import type { FileToShare } from '#/platform/sharing';
import { settled } from '#/testing/localBackend';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import { layPages } from '#/testing/sessionsTesting';
import { readWorkbook } from '#/testing/workbookTesting';
import type { ReadingGroupName, Vitals } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import { readingsOf } from '../../../local-backend/readings';
import { loadMeasurements } from '../readings/loading';
import { setPreferredUnit } from '../unitSelectionSlice';
import { exportAndShareSpecificData } from './exportReadings';

const ALL = [VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM];
const march = (day: number, hour = 12, minute = 0) => new Date(2025, 2, day, hour, minute).getTime();

function openExport(options?: Parameters<typeof phone>[0]) {
  shared.length = 0;
  const made = phone(options);
  return {
    ...made,
    hold: (group: ReadingGroupName, time: number, vitals?: Vitals) =>
      take(made.app, reading(group, time / 1000, vitals && { vitals })),
    store: (time: number, kilograms: number) =>
      readingsOf(made.patient).add({ type: 'HS', date: time, body_weight: { value: kilograms, unit: 'kg' } }),
    async run(start: number, end: number, groups = ALL as Parameters<typeof exportAndShareSpecificData>[0]) {
      await made.dispatch(exportAndShareSpecificData(groups, start, end));
      const file = shared.at(-1) as FileToShare | undefined;
      return file ? readWorkbook(contentOf(file.path)) : {};
    },
  };
}

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));
afterEach(() => jest.restoreAllMocks());

/** Off line, with lists that are known to be empty at the back end. */
async function offline() {
  const made = openExport();
  for (const { name } of ALL) await made.dispatch(loadMeasurements(name));
  setOnline(made.app, false);
  return made;
}

test('one sheet for each group with readings in the window, unsent ones too', async () => {
  const { hold, run, dispatch } = await offline();
  const userProfile = { firstName: '=Ann & <Lee>', lastName: 'Wu', birthday: '1961-04-12' };
  dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile });
  hold('BG', march(3, 23, 59), { glucose_after_meal: 140.4 });
  hold('BG', march(3, 0, 0));
  hold('BG', march(2, 23, 59));
  hold('BP', march(4, 7, 5), { systolic: 121, diastolic: 79, heart_rate: 0 });
  hold('PO', march(5, 0, 0));
  const sheets = await run(march(3, 15), march(4, 1));

  expect(Object.keys(sheets)).toEqual(['Blood Sugar', 'Blood Pressure']);
  expect(sheets['Blood Sugar']).toEqual({
    rows: [
      ['Blood Sugar Measurement Report'],
      ['From Orlix Halvora (03/03/2025 - 03/03/2025)'],
      [],
      [],
      ['Name', '=Ann & <Lee> Wu'],
      ['DOB', '04/12/1961'],
      [],
      ['Date', 'Time', 'PeriodOfTheDay', 'Reading (mg/dL)'],
      ['03/03/25', '12:00:00 AM', 'Before Lunch', 110],
      [null, '11:59:00 PM', 'Before Lunch', 140],
    ],
    merges: ['A1:D1', 'A2:D2', 'B8:C8'],
  });
  expect(sheets['Blood Pressure'].rows.slice(7)).toEqual([
    ['Date', 'Time', 'Reading'],
    [null, null, 'Systolic (mmHg)', 'Diastolic (mmHg)', 'HeartRate (bpm)'],
    ['03/04/25', '7:05:00 AM', 121, 79],
  ]);
  expect(shared).toMatchObject([{ title: 'My Measurement Data (03/03/2025 - 03/04/2025)' }]);
});

test.each([
  ['HS', 'weight', 'lbs', 70, 'Weight (lbs)', 154],
  ['HS', 'weight', 'kg', 19.46, 'Weight (kg)', 19.5],
  ['HS', 'weight', 'kg', 19.6, 'Weight (kg)', 20],
  ['TM', 'temperature', 'F', 37, 'Temperature (°F)', 98.6],
  ['TM', 'temperature', 'C', 36.84, 'Temperature (°C)', 36.8],
  ['BG', 'glucose_before_meal', 'mmol/L', 110, 'Reading (mmol/L)', 6.1],
] as const)('%s: %s in %s, %d stands under "%s" as %d', async (group, vital, unit, value, header, written) => {
  const { hold, run, dispatch } = await offline();
  dispatch(setPreferredUnit(vital, unit));
  hold(group, march(3), { [vital]: value });
  const [{ rows }] = Object.values(await run(0, march(9)));
  expect(rows.slice(7).map((row) => row.at(-1))).toEqual([header, written]);
  expect(shared).toMatchObject([{ title: 'My Measurement Data (03/03/2025 - 03/09/2025)' }]);
});

describe.each([true, false])('with isHV %s', (isHV) => {
  test('readings beyond the loaded page are fetched, also behind an old one that came late, each once', async () => {
    const { store, run, dispatch } = openExport({ isHV });
    for (let count = 0; count < 250; count++) store(count === 150 ? march(1) : march(10, 0, count), 80);
    await dispatch(loadMeasurements('HS'));
    expect((await run(march(10), march(10), [VITAL_GROUP_HS])).Weight.rows.slice(8)).toHaveLength(249);
  });

  test('readings behind more than a page of older ones that came late are exported', async () => {
    const { store, run } = openExport({ isHV });
    for (const day of [8, 9, 10]) store(march(day), 80);
    for (let count = 0; count < 120; count++) store(march(1, 0, count), 80);
    expect((await run(march(7), march(10), [VITAL_GROUP_HS])).Weight.rows.slice(8)).toHaveLength(3);
  });
});

test('no part is shared for the whole, and nothing after a sign-out', async () => {
  const { app, store, run, dispatch, state } = openExport();
  for (let count = 0; count < 60; count++) store(march(10, 0, count), 80);
  await dispatch(loadMeasurements('HS'));
  setOnline(app, false);
  await run(0, march(10), [VITAL_GROUP_HS]);
  expect(state()).toMatchObject({ sharing: false, errorMessage: { title: 'Error' } });

  setOnline(app, true);
  void run(0, march(10), [VITAL_GROUP_HS]);
  abandonOpenRequests();
  dispatch({ type: 'APP::LOGOUT_RESET' });
  await delay(150);
  expect(state()).toMatchObject({ sharing: false, errorMessage: null });
  expect(shared).toEqual([]);
});

test('the sheet stays clear of a reading that has begun meanwhile', async () => {
  const { store, run } = openExport();
  store(march(3), 80);
  layPages('TriageSeekAssistanceBp');
  const exporting = run(0, march(3));
  await settled();
  expect(shared).toEqual([]);
  layPages('Home');
  await exporting;
  expect(shared).toHaveLength(1);
});

test('a list that was never loaded is no empty one', async () => {
  const { app, hold, run, state } = openExport();
  setOnline(app, false);
  hold('HS', march(3));
  await run(0, march(9), [VITAL_GROUP_HS]);
  expect(state().errorMessage).toMatchObject({ title: 'Error' });
  expect(shared).toEqual([]);
});

test.each([
  ['ios', { shared: true }, 'kept', { shareSuccess: true, errorMessage: null }],
  ['ios', { shared: false }, 'kept', { errorMessage: { title: 'Error' } }],
  ['android', new Error('No sheet'), 'cache', { errorMessage: { title: 'Error' } }],
] as const)('on %s the sheet answers %j', async (os, answer, folder, outcome) => {
  jest.replaceProperty(Platform, 'OS', os);
  const { store, run, state } = openExport();
  store(march(3), 80);
  answerNextShare(answer);
  await run(0, march(3));
  await delay(150);
  expect(state()).toMatchObject({ sharing: false, ...outcome });
  expect(shared).toMatchObject([{ path: expect.stringMatching(`${folder}/Halvora_\\d+\\.xlsx$`) }]);
});
