import { OmronBridge } from '#/devices/omronBridge';
import type { ScaleMemoryItem } from '#/devices/sessions/wl4/wl4State';
import { settled } from '#/testing/localBackend';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import {
  makeOfflineMeasurementsFromDeviceWithConvertedUnitSelector,
  makeOfflineMeasurementsFromDeviceWithConvertedUnitSelectorRevise,
  selectAllMeasurements,
  skipOfflineMeasurements,
  toggleSkippedData,
  uploadAllExceptDeselected,
} from './deviceMemory';
import { loadMeasurements, loadMore } from './loading';

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

const DAY = 86_400_000;
const weight = (dataID: string, day: number, value: number | string = 70): ScaleMemoryItem => ({
  dataID,
  date: Date.UTC(2026, 0, day, 20),
  value,
  model: 'WL4',
  mac: 'A1B2C3D4E5F6',
});

/** A phone that got these weights from a scale. */
function phoneWith(data: ScaleMemoryItem[]) {
  const one = phone({ online: false });
  one.dispatch({ type: 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT', vitalGroupName: 'HS', data });
  const lists = () =>
    makeOfflineMeasurementsFromDeviceWithConvertedUnitSelector()(one.app.store.getState(), { vitalGroupName: 'HS' });
  const buffered = () => one.state().HS.offlineMeasurements.map(({ tempId }) => tempId);
  return { ...one, lists, buffered };
}

test('a scale’s weights wait for the patient’s choice, each once, in days', () => {
  const { app, lists, buffered } = phoneWith([
    weight('a', 5),
    weight('b', 6, '70.5'),
    weight('a', 5),
    weight('c', 6, '?'),
  ]);
  expect(buffered()).toEqual([]);
  expect(lists()).toMatchObject({
    newDataTotalNumber: 2,
    newData: [
      { title: '01/06/2026', data: [{ tempId: 'b', vitals: { weight: 155.4 } }] },
      { title: '01/05/2026', data: [{ tempId: 'a', device: { model: 'WL4', bluetoothMac: 'A1B2C3D4E5F6' } }] },
    ],
    skippedDataTotalNumber: 0,
  });
  const all = makeOfflineMeasurementsFromDeviceWithConvertedUnitSelectorRevise();
  expect(all(app.store.getState(), { vitalGroupName: 'HS' }).newDataTotalNumber).toBe(2);
});

test.each([
  [false, ['c', 'd', 'BP'], 2],
  [true, ['a', 'b', 'c', 'd', 'BP'], 0],
])('“upload all” with the skipped ones shown: %s', async (shown, expected, left) => {
  const { app, dispatch, lists, buffered, sent } = phoneWith([weight('a', 1), weight('b', 2)]);
  take(app, reading('HS', 1, { tempId: 'BP' }));
  skipOfflineMeasurements();
  dispatch({
    type: 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT',
    vitalGroupName: 'HS',
    data: [weight('c', 3), weight('d', 4)],
  });
  dispatch(toggleSkippedData(shown));
  dispatch(selectAllMeasurements());
  expect(buffered()).toEqual(expected);
  expect(lists()).toMatchObject({ newDataTotalNumber: 0, skippedDataTotalNumber: left });
  setOnline(app, true);
  await settled();
  expect(sent()).toHaveLength(expected.length);
});

test('deselected weights are dropped, and what was sent isn’t offered again', async () => {
  const items = [weight('mine', 1), weight('theirs', 2)];
  const { app, dispatch, sent, lists } = phoneWith(items);
  setOnline(app, true);
  dispatch(uploadAllExceptDeselected('HS', ['theirs']));
  await settled();
  expect(sent()).toEqual([`HS ${Date.UTC(2026, 0, 1, 20) / 1000}`]);
  dispatch({ type: 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT', vitalGroupName: 'HS', data: items });
  expect(lists().newData.flatMap(({ data }) => data.map(({ tempId }) => tempId))).toEqual(['theirs']);
});

const MONITOR = 'A1B2C3D4E5F6';
type Stored = [second: number, systolic: number, status?: number];

/** What an Omron monitor hands over, the latest reading first. */
const memoryOf = (readings: Stored[], bluetoothMac = MONITOR) =>
  ({
    type: 'MEASURE_WITH_BP7250::OFFLINE_MEASUREMENT_RESULT',
    vitalGroupName: 'BP',
    model: 'BP7250',
    bluetoothMac,
    data: {
      [OmronBridge.DATA]: {
        [OmronBridge.FINISH_DATE]: DAY,
        [OmronBridge.MEASUREMENT_INFO]: readings.map(([second, systolic, status = 0]) => ({
          [OmronBridge.DATA_TIME_STAMP]: second * 1000,
          [OmronBridge.DATA_SYSTOLIC]: systolic,
          [OmronBridge.DATA_DIASTOLIC]: 85,
          [OmronBridge.DATA_PULSE_RATE]: 61,
          [OmronBridge.DATA_STATUS]: status,
        })),
      },
    },
  }) as const;

test('an Omron monitor’s readings go out at once, before what waits, the oldest first, and once', async () => {
  const { app, dispatch, sent, stored } = phone({ online: false });
  take(app, reading('BP', 9));
  dispatch(
    memoryOf([
      [2, 130, 4],
      [1, 130],
    ]),
  );
  setOnline(app, true);
  await settled();
  dispatch(
    memoryOf([
      [2, 130, 4],
      [1, 130],
    ]),
  );
  await settled();
  expect(sent()).toEqual(['BP 1', 'BP 2', 'BP 9']);
  expect(stored[1]).toMatchObject({
    arrhythmia: true,
    deviceModel: 'BP7250',
    systolic_blood_pressure: { value: 130 },
    heart_rate: { value: 61 },
  });
});

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test('readings of one minute are all kept, from one monitor or two, and repeats are none', async () => {
    const { app, dispatch, stored, waiting } = phone({ isHV, online: false });
    const memories = [
      memoryOf([
        [60, 131],
        [60, 128],
      ]),
      memoryOf([[60, 140]], 'F6E5D4C3B2A1'),
    ];
    for (const memory of [...memories, ...memories]) dispatch(memory);
    expect(new Set(waiting().map(({ tempId }) => tempId)).size).toBe(3);
    setOnline(app, true);
    await settled();
    for (const memory of memories) dispatch(memory);
    await settled();
    expect(stored.map((each) => each.systolic_blood_pressure?.value).sort()).toEqual([128, 131, 140]);
  });

  test('a memory that another phone has sent before arrives once, and the list goes on without a gap', async () => {
    const { dispatch, stored, state } = phone({ isHV });
    const readings = Array.from({ length: 60 }, (_, index): Stored => [100_000 - index * 600, 120 + (index % 9)]);
    dispatch(memoryOf(readings));
    await settled();
    for (let hour = 1; hour <= 100; hour += 1)
      stored.unshift({ ...stored[0], id: `1${hour}`, date: -hour * 3_600_000 });

    // As on a new phone: the list knows nothing of devices.
    dispatch({ type: 'MEASUREMENTS::RESET' });
    await dispatch(loadMeasurements('BP', true));
    dispatch(memoryOf(readings));
    await settled();
    expect(stored).toHaveLength(160);
    for (let scrolls = 0; scrolls < 4; scrolls += 1) await dispatch(loadMore('BP'));
    expect(new Set(state().BP.measurements.map(({ id }) => id)).size).toBe(160);
  });
});

test('a memory that goes out while the list is loaded leaves no gap in it', async () => {
  const { api, dispatch, stored, state } = phone();
  const older = Array.from({ length: 170 }, (_, index): Stored => [(index + 1) * 600, 120]);
  dispatch(memoryOf(older));
  await settled();
  dispatch({ type: 'MEASUREMENTS::RESET' });
  const { getResultList } = api.measurement;
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  jest.spyOn(api.measurement, 'getResultList').mockImplementationOnce(async (...asked) => {
    const page = await getResultList(...asked);
    await held;
    return page;
  });
  const loading = dispatch(loadMeasurements('BP'));
  await settled();
  dispatch(memoryOf([...older.slice(0, 60), [900_000, 120]]));
  await settled();
  release();
  await loading;
  await settled();
  for (let scrolls = 0; scrolls < 4; scrolls += 1) await dispatch(loadMore('BP'));
  expect([stored.length, new Set(state().BP.measurements.map(({ id }) => id)).size]).toEqual([171, 171]);
});

test('a scale’s weight without an id is offered once', () => {
  const { dataID, ...nameless } = weight('', 3);
  const { lists } = phoneWith([nameless, { ...nameless }, { ...nameless, value: 54 }]);
  expect(lists().newDataTotalNumber).toBe(2);
});
