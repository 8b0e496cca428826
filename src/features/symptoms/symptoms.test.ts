import type { SymptomsWithSeverity } from '#/api/records/logRecords';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect, restarted } from '#/testing/logsTesting';
import { setOnline } from '#/testing/measurementsTesting';
import { symptomLogsOf } from '../../../local-backend/domains/symptoms';
import { addOfflineSymptom, setAddedSymptomAndSeverity, setAddedSymptoms, viewSymptomItem } from './symptomFormSlice';
import { load, loadSingle, symptomLogsAllEntriesSelector } from './symptomLogSlice';

function logOf(username: string) {
  const { app, backend, patient } = onlineApp(true, username);
  const { dispatch, getState } = app.store;
  const save = (symptoms: SymptomsWithSeverity) => {
    dispatch(setAddedSymptomAndSeverity(symptoms));
    return dispatch(addOfflineSymptom(true));
  };
  return { app, backend, dispatch, getState, save, arrived: symptomLogsOf(patient) };
}

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));
afterEach(() => jest.restoreAllMocks());

test('logs saved offline outlast a restart and go in order, with the time of saving, past a refused one', async () => {
  const { app, backend, save, arrived } = logOf('james');
  setOnline(app, false);
  const clock = jest.spyOn(Date, 'now').mockReturnValue(1_500_000_000_000);
  await save({ RASH: 'MILD' });
  await save({ NAUSEA: 'SEVERE', added_back_pain: 'NOT_SURE' });
  await save({ HEADACHE: 'MILD' });
  clock.mockRestore();

  const next = restarted(app, 'symptomLog');
  // The search for the first one, and then the log itself.
  backend.faults.add({ kind: 'refuse', path: 'symptom-logs', times: 2 });
  setOnline(next, true);
  await settled();
  expect(arrived.map(({ symptomList }) => symptomList)).toEqual([
    [
      { symptom: 'NAUSEA', severity: 'SEVERE' },
      { manualSymptom: 'back_pain', severity: 'NOT_SURE' },
    ],
    [{ symptom: 'HEADACHE', severity: 'MILD' }],
  ]);
  expect(arrived[0].createdAt).toBe('2017-07-14T02:40:00');

  reconnect(next);
  await settled();
  expect(arrived).toHaveLength(3);
});

test('a list that was read just before a log arrived does not take that log away', async () => {
  const { backend, dispatch, getState, save, arrived } = logOf('james');
  const release = backend.faults.hold('symptom-logs/list', 'answer');
  const loading = dispatch(load());
  await settled();
  await save({ RASH: 'MILD' });
  await settled();
  release();
  await loading;
  await settled();
  expect(symptomLogsAllEntriesSelector(getState()).map(({ id }) => id)).toEqual(arrived.map(({ id }) => id));
  expect(arrived).toHaveLength(1);
});

test('the form takes the reloaded log, unless a new one is being entered by then', async () => {
  const { dispatch, getState, arrived } = logOf('maria');
  const [{ id, symptomList }] = arrived;
  dispatch(viewSymptomItem({ id }));
  await settled();
  expect(getState().symptomForm.symptoms).toEqual(symptomList);

  const reloading = dispatch(loadSingle(id));
  dispatch(setAddedSymptoms(['RASH']));
  await reloading;
  expect(getState().symptomForm).toMatchObject({ formMode: 'new', symptoms: ['RASH'] });
});

test('an id from a message cannot address another path', async () => {
  const { dispatch } = logOf('maria');
  const requests = jest.spyOn(globalThis, 'fetch');
  await dispatch(loadSingle('../auth/logout'));
  expect(requests.mock.calls[0][0]).toMatch(/symptom-logs\/\.\.%2Fauth%2Flogout$/);
});
