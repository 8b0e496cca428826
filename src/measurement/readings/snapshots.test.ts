import { loginWithUsernamePassWord } from '#/api/authApi';
import { parseAuthInfo } from '#/api/parsers/profileParsers';
import { login, logout } from '#/auth/authSlice';
import type { AppState } from '#/store/store';
import { settled, useLocalBackend } from '#/testing/localBackend';
import { reading, setOnline, take } from '#/testing/measurementsTesting';
import { createTestApp } from '#/testing/testApp';
import { DEMO_PASSWORD } from '../../../local-backend/patients';
import { readingsOf } from '../../../local-backend/readings';
import { makeTriageSelector } from './selectors';
import { joinStoredMeasurements, persistedMeasurements } from './snapshots';
import { uploadAllOfflineMeasurements } from './uploadBuffer';

let backend: ReturnType<typeof useLocalBackend>;

beforeEach(() => {
  backend = useLocalBackend();
  for (const method of ['log', 'warn'] as const) jest.spyOn(console, method).mockImplementation(() => {});
  for (const patient of backend.services.patients) readingsOf(patient).list.length = 0;
});

/** What the back end holds of a patient: "BP 2". */
const sentAs = (username: string) => {
  const patient = backend.services.patients.find((each) => each.username === username);
  return patient ? readingsOf(patient).list.map(({ type, date }) => `${type} ${date / 1000}`) : [];
};

function startPhone(stored: Partial<AppState> = {}) {
  const app = createTestApp({ ...stored, netInfo: { isConnected: true } });
  const { dispatch, getState } = app.store;
  const signIn = async (username: string) => {
    const answer = await loginWithUsernamePassWord(getState(), username, DEMO_PASSWORD);
    dispatch(login({ ...parseAuthInfo(answer), isHV: true }));
  };
  const waiting = () => getState().measurements.BP.offlineMeasurements.map(({ tempId }) => tempId);
  const takeOffline = (...seconds: number[]) => {
    setOnline(app, false);
    for (const second of seconds) take(app, reading('BP', second));
  };
  return { app, signIn, waiting, takeOffline, dispatch, getState };
}

/** As it comes back from storage. */
const persisted = (state: AppState) =>
  JSON.parse(JSON.stringify({ auth: state.auth, measurements: persistedMeasurements(state.measurements) }));

test('two patients on one phone: each sees and sends their own readings, once', async () => {
  const { app, signIn, waiting, takeOffline, dispatch, getState } = startPhone();
  await signIn('maria');
  await settled();
  takeOffline(1, 2);
  dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', tempId: 'BP 2', vitalGroupName: 'BP', note: 'tired' });
  await dispatch(logout());

  await signIn('james');
  expect(waiting()).toEqual([]);
  setOnline(app, true);
  take(app, reading('BP', 5));
  await settled();
  expect([sentAs('maria'), sentAs('james')]).toEqual([[], ['BP 5']]);
  await dispatch(logout());

  await signIn('maria');
  await settled();
  expect([sentAs('maria'), sentAs('james')]).toEqual([['BP 1', 'BP 2'], ['BP 5']]);
  expect(getState().measurements.BP.measurements).toHaveLength(2);
  // The lists no longer tell what has gone.
  dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
  await dispatch(logout());
  await signIn('maria');
  await settled();
  expect(sentAs('maria')).toEqual(['BP 1', 'BP 2']);
  expect(getState().measurements.users.map(({ username }) => username)).toEqual([null, 'james', 'maria']);
});

test('a failed programme load between two patients mixes nothing', async () => {
  const { app, signIn, waiting, takeOffline, dispatch, getState } = startPhone();
  await signIn('maria');
  await settled();
  takeOffline(1);
  await dispatch(logout());
  // Her reading is back in place when the load fails, and nobody is signed in then.
  backend.faults.add({ kind: 'refuse', path: 'enrolled-programs', times: 1 });
  await signIn('maria');
  await settled();
  expect(getState().auth.isLoggedIn).toBe(false);
  expect(waiting()).toEqual(['BP 1']);

  setOnline(app, true);
  await signIn('james');
  await settled();
  expect(waiting()).toEqual([]);
  expect([sentAs('maria'), sentAs('james')]).toEqual([[], []]);
  await dispatch(logout());
  await signIn('maria');
  await settled();
  expect([sentAs('maria'), sentAs('james')]).toEqual([['BP 1'], []]);
});

test('the same patient’s live readings are never replaced by older ones', async () => {
  const first = startPhone();
  await first.signIn('maria');
  await settled();
  first.takeOffline(1);
  await first.dispatch(logout());
  await first.signIn('maria');
  await settled();
  first.takeOffline(2);

  // The app was closed while a sign-out waited for the back end.
  const stored = persisted(first.getState());
  const second = startPhone({ ...stored, auth: { ...stored.auth, isLoggedIn: false } });
  await second.signIn('maria');
  await settled();
  expect(sentAs('maria').sort()).toEqual(['BP 1', 'BP 2']);
});

test('a sign-out during an upload doesn’t send the reading again', async () => {
  const { app, signIn, dispatch, waiting } = startPhone();
  await signIn('maria');
  await settled();
  const release = backend.faults.hold('insert-from-app', 'answer');
  take(app, reading('BP', 1));
  await settled();
  await dispatch(logout());
  await signIn('james');
  release();
  await settled();
  expect(sentAs('maria')).toEqual(['BP 1']);
  await dispatch(logout());
  await signIn('maria');
  await settled();
  expect(waiting()).toEqual([]);
  expect([sentAs('maria'), sentAs('james')]).toEqual([['BP 1'], []]);
});

test('an app that was killed in the middle of a change of patients keeps them apart', async () => {
  const { signIn, takeOffline, dispatch, getState } = startPhone();
  await signIn('maria');
  await settled();
  takeOffline(1);
  const before = persisted(getState());
  await dispatch(logout());
  await signIn('james');
  // The session had been written, the readings not yet.
  const again = startPhone({ auth: getState().auth, measurements: before.measurements });
  again.dispatch({ type: 'APP::READY' });
  await settled();
  expect(again.waiting()).toEqual([]);
  await again.dispatch(logout());
  await again.signIn('maria');
  await settled();
  expect([sentAs('maria'), sentAs('james')]).toEqual([['BP 1'], []]);
});

test('an expired session clears the lists and keeps what waits', async () => {
  const { app, signIn, takeOffline, dispatch, getState, waiting } = startPhone();
  await signIn('maria');
  await settled();
  take(app, reading('BP', 1));
  await settled();
  takeOffline(2);
  // The scale has forgotten it.
  const data = [{ dataID: 'a', date: 1, value: 70, model: 'WL6' }];
  dispatch({ type: 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT', vitalGroupName: 'HS', data });
  const { users } = getState().measurements;
  dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
  expect(waiting()).toEqual(['BP 2']);
  expect(getState().measurements.HS.offlineMeasurementsFromDevice).toHaveLength(1);
  expect(getState().measurements).toMatchObject({ users, BP: { measurements: [], lastLoadTime: null } });
});

test('storage holds one page of each list, and the list goes on from there', () => {
  const measurements = Array.from({ length: 500 }, (_, index) => reading('HS', 1000 - index, { id: `${index}` }));
  const waiting = Array.from({ length: 70 }, (_, index) => reading('HS', 2000 + index));
  const { getState } = startPhone({
    measurements: {
      HS: {
        measurements,
        offlineMeasurements: waiting,
        pageInfo: { total: 5000 },
        coveredEntries: 500,
        lastLoadTime: 9,
      },
    } as AppState['measurements'],
  });
  const { HS } = startPhone(persisted(getState())).getState().measurements;
  expect(HS).toMatchObject({ coveredEntries: 50, lastLoadTime: 9, pageInfo: { total: 5000 } });
  expect(HS.measurements).toEqual(measurements.slice(0, 50));
  expect(HS.offlineMeasurements).toMatchObject(waiting);
});

test('of a patient who leaves, only what the back end lacks is kept', async () => {
  const { app, signIn, takeOffline, dispatch, getState } = startPhone();
  await signIn('maria');
  const minutesAgo = (minutes: number) => Date.now() / 1000 - 60 * minutes;
  take(app, reading('BP', minutesAgo(9), { triageLevel: 'TRIAGE_10_MIN', measureIndex: 1 }));
  take(app, reading('BP', minutesAgo(99), { triageLevel: 'TRIAGE_10_MIN', measureIndex: 1 }));
  take(app, reading('HS', 1));
  await settled();
  takeOffline(2);
  const stored = persisted(getState());
  const own = stored.measurements;
  await dispatch(logout());
  const kept = () => getState().measurements.users.at(-1)?.measurements;
  const onlyUnsent = {
    BP: { measurements: [{ triageLevel: 'TRIAGE_10_MIN' }], offlineMeasurements: [{ tempId: 'BP 2' }] },
    HS: { measurements: [] },
  };
  expect(kept()).toMatchObject(onlyUnsent);

  // A recheck stays one.
  setOnline(app, true);
  await signIn('maria');
  await settled();
  const next = { vitalGroupName: 'BP', measuredAt: Date.now() } as const;
  expect(makeTriageSelector()(getState(), next)).toMatchObject({ measureIndex: 2 });

  // What an earlier version has kept shrinks with the next start.
  const users = [{ userId: 'maria', username: 'maria', measurements: own }];
  dispatch({ type: 'persist/REHYDRATE', payload: { measurements: { ...own, owner: null, users } } });
  expect(kept()).toMatchObject(onlyUnsent);
});

test('a form’s copy of a reading that had gone before its patient left isn’t sent again', async () => {
  const { app, signIn, dispatch } = startPhone();
  await signIn('maria');
  take(app, reading('BP', 1));
  await settled();
  const { id: patientId = '' } = app.store.getState().auth.user;
  await dispatch(logout());
  await signIn('james');
  dispatch({ type: 'MEASUREMENTS::FILE_MEASUREMENT', patientId, measurement: reading('BP', 1) });
  await dispatch(logout());
  await signIn('maria');
  await settled();
  expect([sentAs('maria'), sentAs('james')]).toEqual([['BP 1'], []]);
});

test('a reading that a later copy of the storage has as sent isn’t sent again', async () => {
  const { app, signIn, takeOffline, getState } = startPhone();
  await signIn('maria');
  await settled();
  takeOffline(1);
  const earlier = persisted(getState());
  setOnline(app, true);
  await settled();
  const later = persisted(getState());
  const measurements = joinStoredMeasurements(earlier.measurements, later.measurements) as AppState['measurements'];
  startPhone({ ...later, measurements }).dispatch({ type: 'APP::READY' });
  await settled();
  expect(sentAs('maria')).toEqual(['BP 1']);
});

test('a stored slice with missing parts restores to an empty one', () => {
  const stored = { BP: { offlineMeasurements: [reading('BP', 1)] } } as unknown as AppState['measurements'];
  const { measurements } = startPhone({ measurements: stored }).getState();
  expect(measurements).toMatchObject({
    users: [{ username: null, measurements: null, userId: null }],
    offlineNoteRequests: [],
    submitting: false,
    BP: { offlineMeasurements: [{ tempId: 'BP 1' }], measurements: [], lastLoadTime: null },
  });
});

test.each(['before', 'after'])(
  'a note on a slow upload arrives when its patient is back %s the answer',
  async (when) => {
    const { app, signIn, dispatch } = startPhone();
    await signIn('maria');
    const release = backend.faults.hold('insert-from-app', 'answer');
    // The late answer itself must name the reading.
    backend.faults.add({ kind: 'refuse', path: 'measurement/search' });
    take(app, reading('BP', 1));
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', tempId: 'BP 1', vitalGroupName: 'BP', note: 'dizzy' });
    await settled();
    await dispatch(logout());
    if (when === 'after') release();
    await settled();
    await signIn('maria');
    const uploading = dispatch(uploadAllOfflineMeasurements());
    await settled();
    release();
    await uploading;
    await settled();
    expect(readingsOf(backend.services.patients[0]).list).toEqual([expect.objectContaining({ user_notes: 'dizzy' })]);
  },
);
