import { sessionVault } from '#/auth/sessionVault';
import { resetStorage } from '#/platform/doubles/storage';
import * as persistence from '#/store/persistence';
import { type Persistor, persistStore } from '#/store/persistence';
import type { AppServices } from '#/store/services';
import { settled } from '#/testing/localBackend';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import { createTestApp } from '#/testing/testApp';
import { type MeasurementRecord, READING_GROUPS } from '#/vitals/measurementRecord';
import { loadMeasurements } from './loading';
import { makeNotSyncMeasurementSelector } from './selectors';
import { hasUnsyncedDataSelector, submitMeasurement, uploadAllOfflineMeasurements } from './uploadBuffer';

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

/** How many requests were open at once at most. */
function watchRequests() {
  const seen = { open: 0, most: 0 };
  const { fetch } = globalThis;
  globalThis.fetch = (async (...request: Parameters<typeof fetch>) => {
    // Other queues and loads start with the network too.
    if (!/insert|\/measurement /.test(`${request[0]} ${request[1]?.body}`)) return fetch(...request);
    seen.open += 1;
    seen.most = Math.max(seen.most, seen.open);
    try {
      return await fetch(...request);
    } finally {
      seen.open -= 1;
    }
  }) as typeof fetch;
  return seen;
}

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test('readings taken offline wait, say so, and go out one at a time when the network returns', async () => {
    const { app, state, sent, waiting } = phone({ isHV, online: false });
    const isMissing = makeNotSyncMeasurementSelector();
    const requests = watchRequests();
    for (const [group, time] of [
      ['HS', 1],
      ['BP', 2],
      ['BP', 3],
      ['TM', 4],
      ['PO', 5],
      ['BG', 6],
    ] as const) {
      take(app, reading(group, time));
    }
    await settled();
    expect(sent()).toEqual([]);
    expect(hasUnsyncedDataSelector(app.store.getState())).toBe(true);
    expect(isMissing(app.store.getState(), { vitalGroupName: 'BP' })).toBe(true);

    setOnline(app, true);
    await settled();
    expect(sent()).toEqual(['BG 6', 'BP 2', 'BP 3', 'HS 1', 'PO 5', 'TM 4']);
    expect(requests.most).toBe(1);
    expect(waiting()).toEqual([]);
    expect(hasUnsyncedDataSelector(app.store.getState())).toBe(false);
    expect(isMissing(app.store.getState(), { vitalGroupName: 'BP' })).toBe(false);
    expect(state().BP.measurements).toEqual([
      expect.objectContaining({ tempId: 'BP 3', id: expect.any(String), resultId: expect.any(String) }),
      expect.objectContaining({ tempId: 'BP 2' }),
    ]);
  });

  test('a reading that the back end refuses holds up no other and is tried again at the next start', async () => {
    const { app, backend, sent, waiting } = phone({ isHV, online: false });
    for (const time of [1, 2, 3]) take(app, reading('BP', time));
    backend.faults.add({ kind: 'refuse', path: isHV ? 'insert-from-app' : 'insertBP', times: 1 });
    setOnline(app, true);
    await settled();
    expect(sent()).toEqual(['BP 2', 'BP 3']);
    expect(waiting()).toEqual([expect.objectContaining({ tempId: 'BP 1', attempts: 1, error: expect.anything() })]);

    setOnline(app, false);
    setOnline(app, true);
    await settled();
    expect(sent()).toEqual(['BP 2', 'BP 3', 'BP 1']);
    expect(waiting()).toEqual([]);
  });

  test('without an answer the others don’t try', async () => {
    const { app, backend, sent, waiting } = phone({ isHV, online: false });
    for (const time of [1, 2, 3]) take(app, reading('BG', time));
    backend.faults.add({ kind: 'drop', path: isHV ? '/measurement' : 'insertBG', times: 1 });
    setOnline(app, true);
    await settled();
    expect(sent()).toEqual([]);
    expect(waiting().map(({ attempts }) => attempts)).toEqual([1, undefined, undefined]);
  });
});

test('a connection that comes back during a request starts another round', async () => {
  const { app, backend, sent } = phone();
  const release = backend.faults.hold('/measurement');
  backend.faults.add({ kind: 'drop', path: '/measurement', times: 1 });
  take(app, reading('HS', 1));
  await settled();
  setOnline(app, false);
  setOnline(app, true);
  release();
  await settled();
  expect(sent()).toEqual(['HS 1']);
});

test('“Try again” during another upload sends the reading after it', async () => {
  const { app, backend, dispatch, sent } = phone({ online: false });
  take(app, reading('BP', 1));
  take(app, reading('HS', 2));
  backend.faults.add({ kind: 'refuse', path: '/measurement', times: 1 });
  const [refuse, release] = [1, 2].map(() => backend.faults.hold('/measurement'));
  setOnline(app, true);
  await settled();
  // The round that tries both goes on with the second.
  refuse();
  await settled();
  dispatch(submitMeasurement('BP', 'BP 1'));
  release();
  await settled();
  expect(sent()).toEqual(['HS 2', 'BP 1']);
});

test.each([true, false])('an upload that is never answered ends, with the product back end on: %s', async (isHV) => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  const { app, backend, state, waiting } = phone({ isHV });
  backend.faults.add({ kind: 'delay', path: isHV ? '/measurement' : 'insertBP', milliseconds: 86_400_000, times: 1 });
  take(app, reading('BP', 1));
  await jest.advanceTimersByTimeAsync(61_000);
  jest.useRealTimers();
  expect(state().submitting).toBe(false);
  expect(waiting()).toEqual([expect.objectContaining({ attempts: 1 })]);
});

test('an expired session refuses one reading, not all', async () => {
  const { app, backend, waiting } = phone({ online: false });
  for (const time of [1, 2, 3]) take(app, reading('BP', time));
  backend.expireSessions();
  setOnline(app, true);
  await settled();
  expect(waiting().map(({ attempts }) => attempts)).toEqual([1, undefined, undefined]);
});

describe('after the app was killed', () => {
  const keepStored = ({ store }: AppServices) =>
    new Promise<Persistor>((resolve) => {
      const persistor = persistStore(store, sessionVault, () => resolve(persistor));
    });

  /** Lets the phone do something, and starts the app anew from what lies in its storage then. */
  async function killAfter(before: AppServices, act: () => void, isConnected: boolean) {
    const { auth } = before.store.getState();
    const persistor = await keepStored(before);
    // The phone's storage was empty.
    before.store.dispatch({ type: 'persist/REHYDRATE', payload: { auth } });
    act();
    await persistor.flush();
    persistor.stop();
    const app = createTestApp({ netInfo: { isConnected } });
    await keepStored(app);
    app.store.dispatch({ type: 'APP::READY' });
    return app;
  }

  test('an offline reading goes out once, with its note, when the network returns', async () => {
    const { app, stored, dispatch } = phone({ online: false });
    const act = () => {
      take(app, reading('BP', 1));
      dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', tempId: 'BP 1', vitalGroupName: 'BP', note: 'dizzy' });
    };
    const again = await killAfter(app, act, false);
    await settled();
    expect(hasUnsyncedDataSelector(again.store.getState())).toBe(true);
    setOnline(again, true);
    await settled();
    expect(stored).toEqual([expect.objectContaining({ date: 1000, user_notes: 'dizzy' })]);
    expect(hasUnsyncedDataSelector(again.store.getState())).toBe(false);
  });

  test('a reading whose upload was cut off goes out by itself on a phone that stays online', async () => {
    const { app, backend, sent } = phone();
    backend.faults.add({ kind: 'drop', path: 'insert-from-app', times: 1 });
    await killAfter(app, () => take(app, reading('BP', 1)), true);
    await settled();
    expect(sent()).toEqual(['BP 1']);
  });
});

test('“everything” settles when each reading and each edit was tried once, whatever fails', async () => {
  const { app, api, backend, stored, sent, waiting, state, dispatch } = phone({ online: false });
  const { id = '', resultId = '' } = await api.measurement.submitMeasurement(reading('BP', 1));
  dispatch({
    type: 'MEASUREMENTS::RESOLVE_LOAD_MEASUREMENTS',
    vitalGroupName: 'BP',
    measurements: [reading('BP', 1, { id, resultId, tempId: undefined })],
    missedMeasurements: [],
    pageInfo: { total: 1 },
  });
  dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', vitalGroupName: 'BP', id, note: 'calm' });
  for (const time of [2, 3, 4, 5]) take(app, reading('BP', time));
  // Never taken by itself: the back end would refuse it.
  take(app, reading('TM', 6, { vitals: { temperature: 3 } }));
  await expect(dispatch(uploadAllOfflineMeasurements())).resolves.toBeUndefined();
  expect(stored).toHaveLength(1);

  // Online, but nothing has started the uploads yet.
  app.store.getState().netInfo.isConnected = true;
  backend.faults.add({ kind: 'drop', path: 'insert-from-app', times: 1 });
  await dispatch(uploadAllOfflineMeasurements());
  expect(sent()).toEqual(['BP 1', 'BP 3', 'BP 4', 'BP 5', 'TM 6']);
  expect(stored[0]).toMatchObject({ user_notes: 'calm' });
  expect(waiting()).toEqual([expect.objectContaining({ tempId: 'BP 2', attempts: 1 })]);
  expect(state().offlineNoteRequests).toEqual([]);
});

test.each([
  ['BG', { glucose_before_meal: 0 }, false],
  ['BG', { glucose_before_meal: 0, glucose_after_meal: 1500 }, true],
  ['BG', { glucose_after_meal: 1501 }, false],
  ['BP', { systolic: 120, diastolic: 80, heart_rate: 0 }, true],
  ['BP', { systolic: 120, diastolic: 80, heart_rate: 301 }, false],
  ['HS', { weight: 9 }, false],
  ['HS', { weight: 310 }, true],
  ['PO', { oxygen_saturation: 101 }, false],
  ['TM', { temperature: 10 }, true],
] as const)('the uploader takes %s %j by itself: %s', async (group, vitals, isTaken) => {
  const { app, waiting } = phone({ online: false });
  take(app, reading(group, 1, { vitals }));
  setOnline(app, true);
  await settled();
  expect(waiting()).toHaveLength(isTaken ? 0 : 1);
});

test('a reading that a page of the list has brought before its answer came is listed once', async () => {
  const { app, backend, dispatch, state } = phone();
  const release = backend.faults.hold('insert-from-app', 'answer');
  take(app, reading('BP', 1));
  await settled();
  await dispatch(loadMeasurements('BP', true));
  release();
  await settled();
  expect(state().BP.measurements).toHaveLength(1);
});

test('a direct upload starts at once or not at all', async () => {
  const { app, dispatch, sent } = phone({ online: false });
  take(app, reading('TM', 1));
  expect(dispatch(submitMeasurement('TM', 'TM 1'))).toBeUndefined();
  setOnline(app, true);
  expect(dispatch(submitMeasurement('TM', 'TM 1'))).toBeUndefined();
  await settled();
  expect(sent()).toEqual(['TM 1']);
  expect(dispatch(submitMeasurement('TM', 'TM 1'))).toBeUndefined();
});

describe.each([true, false])('an upload whose answer was lost, with the product back end on: %s', (isHV) => {
  async function lostAnswerOf(taken: MeasurementRecord) {
    const one = phone({ isHV });
    one.backend.faults.add({ kind: 'lose-answer', path: isHV ? '/measurement' : 'insert', times: 1 });
    take(one.app, taken);
    await settled();
    expect([one.stored.length, one.waiting().length]).toEqual([1, 1]);
    const comeBack = async (to: 'the network' | 'the foreground' = 'the network') => {
      if (to === 'the foreground') one.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
      else for (const isOnline of [false, true]) setOnline(one.app, isOnline);
      await settled();
      expect(one.waiting()).toEqual([]);
    };
    return { ...one, comeBack };
  }

  test.each(READING_GROUPS)('isn’t sent again: %s', async (group) => {
    const { sent, comeBack } = await lostAnswerOf(reading(group, 1));
    await comeBack();
    expect(sent()).toEqual([`${group} 1`]);
  });

  test('gets what was changed since, its time too', async () => {
    const { stored, dispatch, comeBack } = await lostAnswerOf(reading('HS', 1));
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', tempId: 'HS 1', vitalGroupName: 'HS', note: 'in shoes' });
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', tempId: 'HS 1', measuredAt: 9000 });
    await comeBack();
    expect(stored).toEqual([expect.objectContaining({ date: 9000, user_notes: 'in shoes' })]);
  });

  test('is found under its new time, when that has arrived before a kill', async () => {
    const { stored, dispatch, comeBack } = await lostAnswerOf(reading('HS', 1));
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', tempId: 'HS 1', measuredAt: 9000 });
    stored[0].date = 9000;
    await comeBack();
    expect(stored).toHaveLength(1);
  });

  test('is found behind many later readings', async () => {
    const { stored, comeBack } = await lostAnswerOf(reading('TM', 1));
    for (let hour = 1; hour <= 120; hour += 1) stored.push({ ...stored[0], id: `${hour}`, date: hour * 3_600_000 });
    await comeBack();
    expect(stored).toHaveLength(121);
  });

  test('isn’t taken for another reading of that second', async () => {
    const { stored, comeBack } = await lostAnswerOf(reading('BP', 1));
    stored[0].systolic_blood_pressure = { value: 122, unit: 'mmHg' };
    await comeBack('the foreground');
    expect(stored).toHaveLength(2);
  });
});

test('a weight’s new time goes out only once it is stored, as a kill would leave no way to find the weight', async () => {
  const { app, dispatch, stored } = phone({ online: false });
  take(app, reading('HS', 1));
  let endWrite = (_isStored: boolean) => {};
  const write = new Promise<boolean>((resolve) => (endWrite = resolve));
  const whenStored = jest.spyOn(persistence, 'whenStored').mockReturnValue(() => write);
  whenStored.mockReturnValueOnce(() => {
    // While the weight's own write is on its way, and so too late for it.
    dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', tempId: 'HS 1', measuredAt: 9000 });
    return Promise.resolve(true);
  });
  setOnline(app, true);
  await settled();
  expect(stored).toEqual([expect.not.objectContaining({ date: 9000 })]);

  endWrite(true);
  await settled();
  expect(stored).toEqual([expect.objectContaining({ date: 9000 })]);
  whenStored.mockRestore();
});
