import { settled } from '#/testing/localBackend';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import { createTestApp } from '#/testing/testApp';
import type { MissedMeasurement } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_CGM, VITAL_GROUP_HS } from '#/vitals/vitalGroups';
import { readingsOf } from '../../../local-backend/readings';
import { loadCgmReadings, loadMeasurements, loadMore } from './loading';
import { makeMeasurementsWithConvertedUnitSelector } from './selectors';
import { persistedMeasurements } from './snapshots';

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

/** Blood sugars of one an hour, every seventh of them missed. */
function withHistory(count: number, isHV = true, isMissed = (hour: number) => hour % 7 === 0) {
  const one = phone({ isHV });
  const store = readingsOf(one.patient);
  for (let hour = 0; hour < count; hour += 1) {
    store.add({
      type: 'BG',
      date: hour * 3_600_000,
      ...(isMissed(hour)
        ? { severity: 'MISSED' as const, schedule: { mealType: 'LUNCH', beforeMeal: true } }
        : { blood_glucose: { value: 6, unit: 'mmol/L' }, beforeMeal: true, mealType: 'LUNCH' }),
    });
  }
  return one;
}

const idsOf = (records: { id?: string }[]) => records.map(({ id }) => id).sort();

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test.each([0, 1, 30, 60])(
    'the list pages to the last reading without gap or double, with %d readings taken on the way',
    async (taken) => {
      const { app, state, api, dispatch } = withHistory(223, isHV);
      await dispatch(loadMeasurements('BG'));
      for (let scrolls = 0; scrolls < 8; scrolls += 1) {
        if (scrolls === 1) {
          for (let count = 0; count < taken; count += 1) take(app, reading('BG', 900_000 + count));
          await settled();
        }
        await dispatch(loadMore('BG'));
      }
      const all = await api.measurement.getResultList('BG', { count: 1000, page: 1 });
      expect(state().BG.measurements).toHaveLength(191 + taken);
      expect(idsOf(state().BG.measurements)).toEqual(idsOf(all.measurements));
      expect(idsOf(state().BG.missedMeasurements)).toEqual(idsOf(all.missedMeasurements));
    },
  );
});

test('a page that comes after the list was loaded anew leaves no gap', async () => {
  const { backend, state, dispatch } = withHistory(223);
  await dispatch(loadMeasurements('BG'));
  await dispatch(loadMore('BG'));
  const release = backend.faults.hold('measurement/search', 'answer');
  const third = dispatch(loadMore('BG'));
  await settled();
  await dispatch(loadMeasurements('BG', true));
  release();
  await third;
  for (let scrolls = 0; scrolls < 4; scrolls += 1) await dispatch(loadMore('BG'));
  expect(state().BG.measurements).toHaveLength(191);
});

test('nor does it leave the list empty when nothing was measured for two weeks', async () => {
  const { backend, state, dispatch } = withHistory(223, true, (hour) => hour >= 160);
  await dispatch(loadMeasurements('BG'));
  for (let scrolls = 0; scrolls < 2; scrolls += 1) await dispatch(loadMore('BG'));
  const release = backend.faults.hold('measurement/search', 'answer');
  const late = dispatch(loadMore('BG'));
  await settled();
  await dispatch(loadMeasurements('BG', true));
  release();
  await late;
  await settled();
  expect(state().BG.measurements).not.toHaveLength(0);
});

describe.each([true, false])('when a scale has handed out its old memory (product back end: %s)', (isHV) => {
  const DAY = 86_400_000;
  const LATEST = [0, 1, 2, 3, 4, 5, 6, 7, 201, 202];

  function withLateMemory() {
    const one = phone({ isHV });
    const weigh = (daysAgo: number) =>
      readingsOf(one.patient).add({
        type: 'HS',
        date: Date.now() - daysAgo * DAY,
        body_weight: { value: 80, unit: 'kg' },
      });
    for (let daysAgo = 7; daysAgo >= 0; daysAgo -= 1) weigh(daysAgo);
    for (let daysAgo = 330; daysAgo > 200; daysAgo -= 1) weigh(daysAgo);
    const select = makeMeasurementsWithConvertedUnitSelector();
    /** How many days ago the readings of the list were taken, from its top. */
    const listed = ({ store } = one.app) =>
      select(store.getState(), { vitalGroupName: 'HS', height: -1 }).map(({ measuredAt }) =>
        Math.round((Date.now() - measuredAt) / DAY),
      );
    const load = () => one.dispatch(loadMeasurements('HS', true));
    return { ...one, listed, load };
  }

  test('the latest readings are on top: on a fresh phone, after a reload and after a restart', async () => {
    const { app, listed, load, state, dispatch } = withLateMemory();
    await load();
    expect(listed().slice(0, 10)).toEqual(LATEST);
    await load();
    expect(listed().slice(0, 10)).toEqual(LATEST);

    for (let scrolls = 0; scrolls < 4; scrolls += 1) await dispatch(loadMore('HS'));
    expect(listed()).toHaveLength(138);
    await load();
    const { auth } = app.store.getState();
    const stored = JSON.parse(JSON.stringify({ auth, measurements: persistedMeasurements(state()) }));
    expect(listed(createTestApp(stored)).slice(0, 10)).toEqual(LATEST);
  });

  test('what arrives while the latest are looked for doubles none of them', async () => {
    const { patient, stored, state, load } = withLateMemory();
    // The latest stand around the hundredth place, where the GraphQL form's second page begins.
    const memory = stored.splice(8);
    stored.unshift(...memory.splice(0, 34));
    stored.push(...memory);
    const { fetch } = globalThis;
    globalThis.fetch = (async (...request: Parameters<typeof fetch>) => {
      const answer = await fetch(...request);
      readingsOf(patient).add({ type: 'HS', date: 1000, body_weight: { value: 80, unit: 'kg' } });
      return answer;
    }) as typeof fetch;
    await load();
    const ids = state().HS.measurements.map(({ id }) => id);
    expect(new Set(ids).size).toBe(ids.length);
  });

  test('a latest reading that the care team has deleted goes', async () => {
    const { stored, listed, load } = withLateMemory();
    await load();
    stored.splice(7, 1);
    await load();
    expect(listed().slice(0, 3)).toEqual([1, 2, 3]);
    // So do all that were younger than the memory.
    stored.splice(0, 7);
    await load();
    expect(listed().slice(0, 3)).toEqual([201, 202, 203]);
  });

  test('a phone finds what another one has sent before a memory', async () => {
    const { stored, listed, load } = withLateMemory();
    const [memory, recent] = [stored.splice(8), stored.splice(6)];
    await load();
    expect(listed()).toEqual([2, 3, 4, 5, 6, 7]);
    stored.push(...recent, ...memory);
    await load();
    expect(listed().slice(0, 10)).toEqual(LATEST);
  });
});

test('entries that hold no value move the list on all the same', async () => {
  const { patient, state, dispatch } = withHistory(120);
  for (const [index, entry] of readingsOf(patient).list.entries())
    if (index % 10 === 1) entry.blood_glucose = undefined;
  await dispatch(loadMeasurements('BG'));
  for (let scrolls = 0; scrolls < 4; scrolls += 1) await dispatch(loadMore('BG'));
  expect(state().BG.measurements.at(-1)?.measuredAt).toBe(2 * 3_600_000);
});

test('a list whose first pages hold missed entries only goes on until it has a reading', async () => {
  const { patient, state, dispatch } = withHistory(130);
  for (const entry of readingsOf(patient).list.slice(25)) entry.severity = 'MISSED';
  await dispatch(loadMeasurements('BG'));
  await settled();
  expect(state().BG).toMatchObject({ loadingMore: false, pageInfo: { total: 130 } });
  expect(state().BG.measurements).toHaveLength(21);
});

test('an empty list is asked for once more and no further', async () => {
  const { dispatch } = phone();
  const send = jest.spyOn(globalThis, 'fetch');
  await dispatch(loadMeasurements('TM'));
  await settled();
  expect(send).toHaveBeenCalledTimes(2);
});

test('a list is fresh for five minutes', async () => {
  const { dispatch, app } = phone();
  take(app, reading('BP', 1));
  await settled();
  await dispatch(loadMeasurements('BP'));
  const send = jest.spyOn(globalThis, 'fetch');
  const now = Date.now();
  jest.spyOn(Date, 'now').mockReturnValue(now + 200_000);
  await dispatch(loadMeasurements('BP'));
  expect(send).not.toHaveBeenCalled();
  await dispatch(loadMeasurements('BP', true));
  expect(send).toHaveBeenCalledTimes(1);
  jest.spyOn(Date, 'now').mockReturnValue(now + 501_000);
  await dispatch(loadMeasurements('BP'));
  expect(send).toHaveBeenCalledTimes(2);
  setOnline(app, false);
  await dispatch(loadMeasurements('BP', true));
  expect(send).toHaveBeenCalledTimes(2);
  jest.restoreAllMocks();
});

test('a failed load keeps the list', async () => {
  const { app, backend, state, dispatch } = phone();
  take(app, reading('BP', 1));
  await settled();
  backend.faults.add({ kind: 'refuse', path: 'search' });
  await dispatch(loadMeasurements('BP'));
  expect(state().BP).toMatchObject({ loading: false, loadError: expect.anything(), lastLoadTime: null });
  expect(state().BP.measurements).toHaveLength(1);
});

test('a reload keeps what the next blood pressure is judged by', async () => {
  const { app, stored, state, dispatch } = phone();
  take(app, reading('BP', 1, { triageLevel: 'TRIAGE_10_MIN', measureIndex: 1 }));
  await settled();
  expect(stored[0]).not.toHaveProperty('triageLevel');
  for (const answered of [undefined, 'TRIAGE_NOOP']) {
    stored[0].triageLevel = answered;
    await dispatch(loadMeasurements('BP', true));
    expect(state().BP.measurements).toEqual([
      expect.objectContaining({ id: stored[0].id, triageLevel: 'TRIAGE_10_MIN', measureIndex: 1 }),
    ]);
  }
});

test('a reading that goes out while the list is loaded stays in it, once', async () => {
  const { app, backend, state, dispatch } = withHistory(60);
  // The page is made before the reading comes, and arrives after.
  const release = backend.faults.hold('search', 'answer');
  const loading = dispatch(loadMeasurements('BG'));
  await settled();
  take(app, reading('BG', 900_000));
  await settled();
  release();
  await loading;
  expect(state().BG.measurements[0]).toMatchObject({ tempId: 'BG 900000', id: expect.any(String) });
  await dispatch(loadMore('BG'));
  expect(state().BG.measurements).toHaveLength(52);
});

test('the sensor’s readings come in their order, with UTC times', async () => {
  const { backend, state, dispatch } = phone();
  const { fetch } = backend;
  globalThis.fetch = (async (...request: [RequestInfo, RequestInit]) =>
    String(request[0]).includes('/cgm/')
      ? Response.json({
          code: 200,
          data: { data: [{ value: 104, displayTime: '2026-01-05T08:00:00', user_notes: 'x' }] },
        })
      : fetch(new Request(...request))) as typeof globalThis.fetch;
  await dispatch(loadCgmReadings({ startDate: '2026-01-05T00:00:00', endDate: '2026-01-06T00:00:00' }));
  expect(state().CGM.measurements).toEqual([
    expect.objectContaining({
      vitals: { blood_glucose: 104 },
      meta: { note: 'x', manualInput: false },
      measuredAt: Date.UTC(2026, 0, 5, 8),
      vitalGroup: VITAL_GROUP_CGM,
    }),
  ]);
});

test('the programme’s tasks and the sensor say what is measured, in the app’s order', () => {
  const { store } = createTestApp({
    functionality: { cgmStatus: { isCGMEnabled: true } },
    tasks: { programTasks: { HS: [{}], BP: [{}], BG: [], PO: [], TM: [] } as never },
  });
  store.dispatch({ type: 'APP::READY' });
  expect(store.getState().measurements.supportedVitalGroups).toEqual([VITAL_GROUP_CGM, VITAL_GROUP_BP, VITAL_GROUP_HS]);
  expect(store.getState().measurements.supportedVitalGroups).not.toContain(VITAL_GROUP_BG);
});

test('missed entries are listed once', async () => {
  const { dispatch, state } = phone();
  const missed = { id: '7', measuredAt: 1 } as MissedMeasurement;
  const page = {
    vitalGroupName: 'BG',
    measurements: [],
    missedMeasurements: [missed],
    pageInfo: { total: 60 },
  } as const;
  dispatch({
    type: 'MEASUREMENTS::RESOLVE_LOAD_MORE',
    ...page,
    missedMeasurements: [missed],
    measurements: [],
    page: 1,
  });
  dispatch({
    type: 'MEASUREMENTS::RESOLVE_LOAD_MORE',
    ...page,
    missedMeasurements: [missed],
    measurements: [],
    page: 2,
  });
  expect(state().BG.missedMeasurements).toEqual([missed]);
});

test('an empty page ends the paging until the list is loaded anew', async () => {
  const { api, dispatch, patient, state } = withHistory(0);
  const requests = jest.spyOn(api.measurement, 'getResultList');
  for (let times = 0; times < 5; times += 1) await dispatch(loadMore('BG'));
  expect(requests).toHaveBeenCalledTimes(1);

  for (let hour = 0; hour < 60; hour += 1) {
    readingsOf(patient).add({ type: 'BG', date: hour * 3_600_000, blood_glucose: { value: 6, unit: 'mmol/L' } });
  }
  await dispatch(loadMeasurements('BG', true));
  await dispatch(loadMore('BG'));
  expect(state().BG.measurements).toHaveLength(60);
});

test('paging reaches the oldest entry after an upload', async () => {
  const { app, dispatch, state } = withHistory(51);
  await dispatch(loadMeasurements('BG'));
  take(app, reading('BG', 900_000));
  await settled();
  await dispatch(loadMore('BG'));
  expect(state().BG.measurements.length + state().BG.missedMeasurements.length).toBe(52);
});
