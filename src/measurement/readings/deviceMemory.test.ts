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

test('an Omron monitor’s readings go out at once, before what waits, and once', async () => {
  const { app, dispatch, sent, stored } = phone({ online: false });
  take(app, reading('BP', 9));
  const pressure = (second: number, status = 0) => ({
    [OmronBridge.DATA_TIME_STAMP]: second * 1000,
    [OmronBridge.DATA_SYSTOLIC]: 130,
    [OmronBridge.DATA_DIASTOLIC]: 85,
    [OmronBridge.DATA_PULSE_RATE]: 61,
    [OmronBridge.DATA_STATUS]: status,
  });
  const transfer = {
    type: 'MEASURE_WITH_BP7250::OFFLINE_MEASUREMENT_RESULT',
    vitalGroupName: 'BP',
    model: 'BP7250',
    bluetoothMac: 'A1B2C3D4E5F6',
    data: {
      [OmronBridge.DATA]: {
        [OmronBridge.FINISH_DATE]: DAY,
        [OmronBridge.MEASUREMENT_INFO]: [pressure(1), pressure(2, 4)],
      },
    },
  } as const;
  setOnline(app, true);
  await settled();
  dispatch(transfer);
  await settled();
  dispatch(transfer);
  await settled();
  expect(sent()).toEqual(['BP 9', 'BP 1', 'BP 2']);
  expect(stored[2]).toMatchObject({
    arrhythmia: true,
    deviceModel: 'BP7250',
    systolic_blood_pressure: { value: 130 },
    heart_rate: { value: 61 },
  });
});
