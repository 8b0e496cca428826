import { Platform } from 'react-native';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { setBluetoothState } from '#/platform/doubles/bluetoothState';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import { playScene } from '#/platform/simulator/stage';
import { signedInApp } from '#/testing/signedInApp';
import {
  addSelectedDevice,
  type DiscoverableModel,
  onDeviceSelected,
  setTargetDeviceModel,
  startDiscovery,
  stopDiscovery,
} from './addDeviceSlice';
import { DeviceSdkBridge } from './sdk/DeviceSdkBridge';

const { OrlixDeviceManagerModule: manager } = DeviceSdkBridge;
const MONITOR = SIMULATED_ADDRESSES.RD6;
const NEIGHBOURS = ['00A0D6000A11', '00A0D6000B22'];

function search(deviceModel: DiscoverableModel) {
  const { app } = signedInApp(true);
  const { dispatch, getState } = app.store;
  const replaced = jest.fn();
  Object.assign(app.navigation, { dispatch: replaced });
  dispatch(setTargetDeviceModel(deviceModel));
  const scans = jest.spyOn(manager, 'startDiscovery');
  dispatch(startDiscovery());
  return {
    dispatch,
    scans,
    state: () => getState().addDevice,
    notice: () => getState().authorityStatus.displayTutorial,
    addresses: () => getState().addDevice.candidateList.map(({ bluetoothMac }) => bluetoothMac),
    registry: () => getState().userDevices,
    routes: () => replaced.mock.calls.map(([{ payload }]) => payload.name),
  };
}

const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(() => {
  jest.useFakeTimers();
  playScene('healthy monitor');
});
afterEach(() => {
  playScene('nobody there');
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('every device of the model is listed once, others are not', async () => {
  playScene({ neighbours: NEIGHBOURS });
  const { addresses, dispatch, state, routes } = search('RD6');
  raiseDeviceEvent(manager.Event_Scan_Device, { type: 'QC6', mac: 'C6C6C6C6C6C6' });
  await pass(5);
  expect(addresses()).toEqual([MONITOR, ...NEIGHBOURS]);
  expect(routes()).toEqual(['AddDevice']);

  const marks = () => state().candidateList.map(({ selected }) => selected);
  dispatch(onDeviceSelected(NEIGHBOURS[0]));
  expect(marks()).toEqual([false, true, false]);
  dispatch(onDeviceSelected('elsewhere'));
  expect(marks()).toEqual([false, false, false]);

  dispatch(stopDiscovery());
  expect(addresses()).toHaveLength(3);
  dispatch(setTargetDeviceModel('RD6'));
  expect(state()).toEqual({ candidateList: [], firstTimeUp: false, deviceModel: 'RD6' });
});

test('whoever searches in vain is told that Bluetooth has gone off', async () => {
  const { notice } = search('RD6');
  await pass(5);
  expect(notice()).toBe(false);
  setBluetoothState('off');
  await pass(6);
  setBluetoothState('on');
  expect(notice()).toBe(true);
});

test.each([
  ['ios', 5],
  ['android', 2],
] as const)('on %s a search begun twice scans %d times in 13 s, until it is stopped', async (os, times) => {
  jest.replaceProperty(Platform, 'OS', os);
  playScene('nobody there');
  const { dispatch, scans, state } = search('QC6');
  dispatch(startDiscovery());
  scans.mockClear();
  dispatch(startDiscovery());
  await pass(9.9);
  expect(state().firstTimeUp).toBe(false);
  await pass(3.1);
  expect(state().firstTimeUp).toBe(true);
  expect(scans).toHaveBeenCalledTimes(times);
  expect(scans).toHaveBeenLastCalledWith(manager.QC6);

  playScene('healthy monitor');
  await pass(13);
  expect(state().candidateList).toMatchObject([{ bluetoothMac: SIMULATED_ADDRESSES.QC6, model: 'QC6' }]);
  dispatch(stopDiscovery());
  scans.mockClear();
  await pass(30);
  expect(scans).not.toHaveBeenCalled();
});

test.each([
  ['RD6', 'MeasureWithRD6', 'BP'],
  ['WL6', 'MeasureWithWL4', 'HS'],
  ['ZA8', 'MeasureWithZA8', 'AM'],
] as const)('the %s found is the default when its measure page opens', async (model, route, group) => {
  const { dispatch, registry, routes } = search(model);
  await pass(2);
  dispatch(stopDiscovery());
  dispatch(addSelectedDevice(SIMULATED_ADDRESSES[model]));
  const [device] = registry().devices;
  expect(device).toMatchObject({ model, bluetoothMac: SIMULATED_ADDRESSES[model], ble: true });
  expect(registry().defaultDeviceOf[group]).toBe(device.id);
  expect(routes()).toEqual(['AddDevice']);
  await pass(0);
  expect(routes()).toEqual(['AddDevice', route]);
});
