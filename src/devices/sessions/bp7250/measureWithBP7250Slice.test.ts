import { Platform } from 'react-native';
import { monitorIn, OmronBridge as Omron } from '#/devices/omronBridge';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { setBluetoothState } from '#/platform/doubles/bluetoothState';
import { setPermission } from '#/platform/doubles/permissions';
import { playScene } from '#/platform/simulator/stage';
import { pass, phoneWithDevices } from '#/testing/sessionsTesting';
import { dismissErrorMessage, endMeasurement, prepareForMeasurement, startScanDevice } from './measureWithBP7250Slice';

function startSync(scene: Parameters<typeof phoneWithDevices>[1], model = 'BP7250') {
  const phone = phoneWithDevices({ BP: model }, scene);
  phone.dispatch(endMeasurement());
  void phone.dispatch(prepareForMeasurement());
  return {
    ...phone,
    sync: () => phone.getState().measureWithBP7250,
    waiting: () => phone.getState().measurements.BP.offlineMeasurements,
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  setBluetoothState('on');
  for (const kind of ['bluetoothScan', 'bluetoothConnect', 'location'] as const) setPermission(kind, 'granted');
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each(['ios', 'android'] as const)('on %s the readings wait for their upload, each once', async (os) => {
  jest.replaceProperty(Platform, 'OS', os);
  const { sync, waiting, dispatch } = startSync('several devices');
  await pass(2);
  // The sync page opens while the home tab's sync is under way.
  void dispatch(prepareForMeasurement());
  await pass(3);
  expect(sync()).toMatchObject({ connecting: false, errorMessage: null, newData: { length: 3 } });
  expect(waiting().map(({ vitals, meta }) => [vitals.systolic, meta.arrhythmia])).toEqual([
    [119, false],
    [131, true],
    [124, false],
  ]);

  void dispatch(prepareForMeasurement());
  await pass(30);
  expect(sync()).toMatchObject({ newData: [], errorMessage: null });
  expect(waiting()).toHaveLength(3);
});

test.each([
  ['nobody there', 'Timed out'],
  ['wrong device', 'Timed out'],
  ['Omron without an address', 'Timed out'],
  ['connection refused', 'Failed to connect'],
  ['silence after connecting', 'Timeout'],
  ['lost link', 'Disconnected'],
  ['Omron with foreign data', null],
] as const)('%s ends in %s, and another try brings the readings', async (scene, errorMessage) => {
  const { sync, waiting, dispatch } = startSync(scene);
  await pass(25);
  expect(sync()).toMatchObject({ connecting: false, errorMessage, newData: null });
  expect(waiting()).toEqual([]);

  playScene('healthy monitor');
  dispatch(dismissErrorMessage());
  dispatch(startScanDevice());
  await pass(5);
  expect(waiting()).toHaveLength(3);
});

test.each([0, 0.5, 2])('ended after %d s, it leaves neither an error nor a search behind', async (seconds) => {
  const { sync, waiting, dispatch } = startSync('healthy monitor');
  if (seconds) await pass(seconds);
  dispatch(endMeasurement());
  await pass(30);
  expect(sync()).toMatchObject({ measurementInSession: false, errorMessage: null });
  expect(waiting()).toEqual([]);
});

test('a failure that is told only after the end can be tried again', async () => {
  const { sync, waiting, dispatch } = startSync('healthy monitor');
  await pass(2);
  dispatch(endMeasurement());
  raiseDeviceEvent(Omron.OMRON_ON_SESSION_FINISH_WITH_ERROR, 'Disconnected');
  expect(sync().errorMessage).toBe('Disconnected');
  dispatch(dismissErrorMessage());
  dispatch(startScanDevice());
  await pass(5);
  expect(waiting()).toHaveLength(3);
});

test('readings that come after the end are kept, unless the patient has signed out', async () => {
  const late = (time: number) =>
    raiseDeviceEvent(Omron.OMRON_ON_SESSION_FINISH_WITH_DATA, {
      data: {
        [Omron.DEVICE_CATEGORY]: Omron.BP_CATEGORY,
        [Omron.MEASUREMENT_INFO]: [{ [Omron.DATA_TIME_STAMP]: time }],
      },
    });
  const { waiting, dispatch } = startSync('healthy monitor');
  await pass(2);
  dispatch(endMeasurement());
  late(1000);
  expect(waiting()).toHaveLength(1);
  dispatch({ type: 'APP::LOGOUT_RESET' });
  late(2000);
  expect(waiting()).toEqual([]);
});

test('without Bluetooth, or without the monitor, nothing is searched', async () => {
  const scan = jest.spyOn(Omron, 'scanForDevices');
  const { navigation, dispatch } = startSync('healthy monitor', 'RD6');
  await pass(1);
  expect(navigation.navigate.mock.calls).toEqual([['UserDevices']]);
  dispatch(endMeasurement());
  setBluetoothState('unauthorized');
  startSync('healthy monitor');
  await pass(1);
  expect(scan).not.toHaveBeenCalled();
});

test.each([
  ['ios', { model: 'BP7250', localName: 'X0123456789AB' }, '0123456789AB'],
  ['ios', { model: 'BP7250', localName: '0123456789AB' }, null],
  ['ios', { uuid: 'BP7250', localName: 'X0123456789AB' }, undefined],
  ['android', { uuid: 'BP7250', localName: 'X0123456789AB' }, '0123456789AB'],
  ['android', { model: 'BP7250', localName: 'X0123456789AB' }, undefined],
  ['android', { uuid: 'BP7250' }, undefined],
] as const)('on %s the advertisement %j gives the address %s', (os, advertised, address) => {
  jest.replaceProperty(Platform, 'OS', os);
  const info = {
    [Omron.DEVICE_IDENTIFIER]: 'one',
    [Omron.DEVICE_MODEL_NAME]: 'model' in advertised ? advertised.model : undefined,
    [Omron.DEVICE_ADVERTISEMENT_DATA]: advertised,
  };
  expect(monitorIn({ [Omron.DEVICE_INFO]: info })?.bluetoothMac).toBe(address);
});
