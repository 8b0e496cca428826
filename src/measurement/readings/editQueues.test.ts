import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import type { MeasurementRecord, ReadingGroupName } from '#/vitals/measurementRecord';
import { readingsOf, type StoredReading } from '../../../local-backend/readings';
import { hasQueuedEdits, submitNote } from './editQueues';
import { loadMeasurements } from './loading';

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

const noteOf = ({ store }: AppServices, group: ReadingGroupName) =>
  store.getState().measurements[group].measurements[0].meta.note;

/** A phone with one uploaded reading. */
async function phoneWith(group: ReadingGroupName, isHV = true) {
  const one = phone({ isHV });
  take(one.app, reading(group, 1));
  await settled();
  const [uploaded] = one.state()[group].measurements;
  return { ...one, uploaded };
}

type Edit = (app: AppServices, uploaded: MeasurementRecord) => void;

const EDITS: [name: string, group: ReadingGroupName, edit: Edit, stored: Partial<StoredReading>][] = [
  [
    'note',
    'TM',
    ({ store }, uploaded) =>
      store.dispatch({
        ...uploaded,
        type: 'MEASUREMENTS::ADD_OFFLINE_NOTE',
        vitalGroupName: uploaded.vitalGroup.name,
        note: 'after a run',
      }),
    { user_notes: 'after a run' },
  ],
  [
    'period',
    'BG',
    ({ store }, uploaded) =>
      store.dispatch({
        ...uploaded,
        type: 'MEASUREMENTS::ADD_OFFLINE_MEAL_TYPE',
        beforeMeal: false,
        mealType: 'dinner',
        periodOfTheDay: 'AFTER_DINNER',
        bgVital: 'glucose_after_meal',
        vitalValue: 110,
      }),
    { beforeMeal: false, mealType: 'DINNER' },
  ],
  [
    'time',
    'HS',
    ({ store }, { id, resultId, tempId }) =>
      store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', id, resultId, tempId, measuredAt: 7000 }),
    { date: 7000 },
  ],
  [
    'moods',
    'BG',
    ({ store }, uploaded) =>
      store.dispatch({ ...uploaded, type: 'MEASUREMENTS::ADD_OFFLINE_MOODS', hadInsulin: true, moodTags: ['TIRED'] }),
    { hadInsulin: true, moodTags: ['TIRED'] },
  ],
  [
    'medication',
    'BP',
    ({ store }, uploaded) =>
      store.dispatch({ ...uploaded, type: 'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION', hadMedicine: false }),
    { hadMedicine: false },
  ],
];

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test.each(EDITS)(
    'a new %s shows at once and reaches the back end with the network',
    async (_, group, edit, change) => {
      const { app, stored, uploaded, state } = await phoneWith(group, isHV);
      setOnline(app, false);
      edit(app, uploaded);
      const [shown] = state()[group].measurements;
      expect(shown).not.toEqual(uploaded);
      expect(stored[0]).not.toMatchObject(change);

      setOnline(app, true);
      await settled();
      expect(stored).toEqual([expect.objectContaining(change)]);
      await app.store.dispatch(loadMeasurements(group, true));
      const { vitals, measuredAt } = state()[group].measurements[0];
      expect(measuredAt).toBe(shown.measuredAt);
      expect(Object.keys(vitals)).toEqual(expect.arrayContaining(Object.keys(shown.vitals)));
    },
  );
});

test.each(EDITS)('a new %s while the reading is on its way reaches the back end', async (_, group, edit, change) => {
  const { app, backend, stored, waiting, state } = phone();
  const release = backend.faults.hold('/measurement');
  take(app, reading(group, 1));
  await settled();
  edit(app, waiting()[0]);
  expect(stored).toEqual([]);
  release();
  await settled();
  expect(stored).toEqual([expect.objectContaining(change)]);
  expect(state()).toMatchObject({ offlineNoteRequests: [], offlineMealTypeRequests: [], offlineMoodsRequests: [] });
});

const writeNote = (
  { store }: AppServices,
  { id, tempId, resultId }: Partial<MeasurementRecord>,
  note: string,
  vitalGroupName: ReadingGroupName = 'BP',
) => store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', id, tempId, resultId, vitalGroupName, note });

test('when the upload fails, the reading takes its latest note along', async () => {
  const { app, backend, stored } = phone();
  const release = backend.faults.hold('/measurement');
  backend.faults.add({ kind: 'drop', path: '/measurement', times: 1 });
  take(app, reading('BP', 1));
  await settled();
  writeNote(app, { tempId: 'BP 1' }, 'first');
  release();
  await settled();
  writeNote(app, { tempId: 'BP 1' }, 'second');
  setOnline(app, false);
  setOnline(app, true);
  await settled();
  expect(stored).toEqual([expect.objectContaining({ user_notes: 'second' })]);
});

test('a note changed while the one before is on its way is sent as well', async () => {
  const { app, backend, stored, uploaded, dispatch } = await phoneWith('BP');
  const release = backend.faults.hold('/measurement');
  writeNote(app, uploaded, 'first');
  dispatch(submitNote());
  await settled();
  writeNote(app, uploaded, 'second');
  release();
  await settled();
  expect(stored[0]).toMatchObject({ user_notes: 'second' });
  expect(noteOf(app, 'BP')).toBe('second');
});

test('a note that the back end refuses stays, and holds up no other', async () => {
  const { app, backend, stored, state, dispatch } = phone();
  for (const time of [1, 2]) {
    take(app, reading('BP', time));
    await settled();
  }
  const [second, first] = state().BP.measurements;
  backend.faults.add({ kind: 'refuse', path: `/measurement/${first.id}`, code: 404 });
  writeNote(app, first, 'of a deleted reading');
  writeNote(app, second, 'heard');
  await dispatch(submitNote());
  expect(stored[1]).toMatchObject({ user_notes: 'heard' });
  expect(state().offlineNoteRequests).toEqual([expect.objectContaining({ id: first.id, attempts: 1 })]);
});

test('a list that is loaded before the note has gone shows the note, and goes on doing so', async () => {
  const { app, uploaded, dispatch } = await phoneWith('BP');
  writeNote(app, uploaded, 'mine');
  await dispatch(loadMeasurements('BP', true));
  expect(noteOf(app, 'BP')).toBe('mine');
  await dispatch(submitNote());
  expect(noteOf(app, 'BP')).toBe('mine');
});

test('a note reaches a reading that a new list has left out while it was open', async () => {
  const { patient, stored, uploaded, dispatch } = await phoneWith('HS');
  const body_weight = { value: 80, unit: 'kg' };
  for (let time = 2; time < 52; time += 1) readingsOf(patient).add({ type: 'HS', date: time * 1000, body_weight });
  await dispatch(loadMeasurements('HS', true));
  dispatch({ ...uploaded, type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', vitalGroupName: 'HS', note: 'dizzy' });
  await dispatch(submitNote());
  expect(stored[0]).toMatchObject({ user_notes: 'dizzy' });
});

test('a reading that isn’t there is edited nowhere', async () => {
  const { app, state } = await phoneWith('BP');
  const before = state();
  writeNote(app, { id: 'another' }, 'lost');
  expect(state()).toBe(before);
});

test('of two notes around an expired session the later one stays', async () => {
  const { app, backend, stored, uploaded, dispatch } = await phoneWith('BP');
  const release = backend.faults.hold(`/measurement/${uploaded.id}`, 'answer');
  writeNote(app, uploaded, 'first');
  const sending = dispatch(submitNote());
  dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
  await dispatch(loadMeasurements('BP', true));
  writeNote(app, uploaded, 'second');
  release();
  await sending;
  expect(stored[0]).toMatchObject({ user_notes: 'second' });
});

test('what a phone has stored under the measure’s id finds its reading in a list that names the result', async () => {
  const { app, stored, state, dispatch } = await phoneWith('BP');
  const [{ id: resultId = '' }] = stored;
  const { auth } = app.store.getState();
  const named = { id: `9${resultId}`, resultId, vitalGroupName: 'BP' } as const;
  const measurements = {
    BP: { measurements: [reading('BP', 1, { ...named, triageLevel: 'TRIAGE_10_MIN' })] },
    offlineNoteRequests: [{ ...named, note: 'before the update' }],
  } as unknown as AppState['measurements'];
  dispatch({ type: 'persist/REHYDRATE', payload: { auth, measurements } });

  await dispatch(loadMeasurements('BP', true));
  expect(noteOf(app, 'BP')).toBe('before the update');
  expect(state().BP.measurements).toMatchObject([{ triageLevel: 'TRIAGE_10_MIN' }]);
  writeNote(app, state().BP.measurements[0], 'after it');
  expect(state().offlineNoteRequests).toHaveLength(1);
  await dispatch(submitNote());
  expect(stored).toMatchObject([{ user_notes: 'after it' }]);
  expect(state().offlineNoteRequests).toEqual([]);
});

describe('edits that wait when their patient moves to the product back end', () => {
  /** Readings taken and edited on the GraphQL back end; then the same patient signs in on the other one. */
  async function move(hasOriginals: boolean) {
    const one = await phoneWith('HS', false);
    setOnline(one.app, false);
    writeNote(one.app, one.uploaded, 'in shoes', 'HS');
    one.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT', ...one.uploaded, measuredAt: 9000 });
    const { auth, measurements } = JSON.parse(JSON.stringify(one.app.store.getState())) as AppState;
    const edits = measurements.offlineNoteRequests;
    // As before the queues kept the reading's time and values.
    if (!hasOriginals) for (const edit of edits) delete edit.original;
    if (!hasOriginals) measurements.offlineMeasuredAtRequests = [];
    if (!hasOriginals) measurements.HS.measurements[0].measuredAt = 1000;
    const functionality = { isHV: true } as AppState['functionality'];
    one.dispatch({ type: 'persist/REHYDRATE', payload: { auth, measurements, functionality } });
    return one;
  }

  test.each([true, false])('find their reading, once (stored with its time and values: %s)', async (hasOriginals) => {
    const { app, stored, state } = await move(hasOriginals);
    setOnline(app, true);
    await settled();
    expect(stored).toEqual([expect.objectContaining({ user_notes: 'in shoes', date: hasOriginals ? 9000 : 1000 })]);
    expect(hasQueuedEdits(state())).toBe(false);
  });

  test('wait on while the back end doesn’t hold it', async () => {
    const { app, stored, state } = await move(true);
    const [weight] = stored.splice(0);
    setOnline(app, true);
    await settled();
    expect([stored.length, state().offlineNoteRequests.length]).toEqual([0, 1]);
    stored.push(weight);
    app.store.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
    await settled();
    expect(stored).toMatchObject([{ user_notes: 'in shoes' }]);
  });
});
