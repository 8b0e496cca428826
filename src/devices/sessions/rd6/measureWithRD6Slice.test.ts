import { Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { setBluetoothState } from '#/platform/doubles/bluetoothState';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import type { Scene, SceneName } from '#/platform/simulator/scenes';
import { playScene } from '#/platform/simulator/stage';
import type { Thunk } from '#/store/store';
import { layPages } from '#/testing/sessionsTesting';
import { signedInApp } from '#/testing/signedInApp';
import {
  cancelConnectingProcess,
  dismissErrorMessage,
  endMeasurement,
  prepareForMeasurement,
  startMeasurement,
  stopMeasurement,
} from './measureWithRD6Slice';

const MONITOR = {
  id: 'own',
  model: 'RD6',
  vitals: ['systolic', 'diastolic', 'heart_rate'],
  bluetoothMac: SIMULATED_ADDRESSES.RD6,
};

function openPage(scene: SceneName | Partial<Scene>, { defaultDevices = [MONITOR], mock = {} } = {}) {
  playScene(scene);
  const userDevices = { devices: defaultDevices, defaultDeviceOf: { BP: 'own' } } as object;
  const { app, api } = signedInApp(false, 'maria', { userDevices, mock });
  app.store.dispatch(selectVitalGroup(null));
  const leave = jest.fn();
  Object.assign(app.navigation, { dispatch: leave });
  const reports = jest.spyOn(api.measurement, 'createDeviceError').mockResolvedValue(undefined);
  const dispatched = jest.spyOn(app.store, 'dispatch');
  const { dispatch } = app.store;
  dispatch(prepareForMeasurement());
  return {
    dispatch,
    leave,
    reports,
    session: () => app.store.getState().measureWithRD6,
    results: () =>
      dispatched.mock.calls.flatMap(([action]) =>
        'type' in action && action.type === 'MEASURE_WITH_RD6::MEASUREMENT_RESULT' ? [action] : [],
      ),
  };
}

const pass = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);
const tracked = () => analyticsRecord.events.map(({ name }) => name).filter((name) => name.includes('_BP_'));

beforeEach(() => {
  jest.useFakeTimers();
  resetAnalyticsRecord();
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const FAILED = { connected: false, connecting: false, errorMessage: { connectFailed: true } };

test.each<[SceneName, number, object]>([
  ['healthy monitor', 2, { connecting: true, connected: false, displayBatteryLevel: true }],
  ['healthy monitor', 4, { connected: true, batteryLevel: 80, displayBatteryLevel: true }],
  ['healthy monitor', 8, { connected: true, displayBatteryLevel: false, displayMeasurementTutorial: true }],
  ['nobody there', 30, { connecting: true, errorMessage: null }],
  ['nobody there', 31, FAILED],
  ['wrong device', 31, FAILED],
  ['connection refused', 3, FAILED],
  ['connection unanswered', 32, FAILED],
  ['silence after connecting', 11, { connected: true, displayBatteryLevel: true }],
  ['silence after connecting', 14, { displayBatteryLevel: false, displayMeasurementTutorial: false }],
])('%s, after %d s', (scene, seconds, expected) => {
  const { session } = openPage(scene);
  pass(seconds);
  expect(session()).toMatchObject(expected);
});

test.each<[string, SceneName, number, Thunk, number]>([
  ['the link is lost', 'lost link', 4, startMeasurement(), 10],
  ['nothing is found', 'nobody there', 20, () => {}, 12],
  ['the patient tries again', 'nobody there', 31, dismissErrorMessage(), 0],
])('Bluetooth has gone off: the page makes room for its notice when %s', async (_when, scene, before, act, after) => {
  const { session, dispatch, leave } = openPage(scene);
  layPages('MeasureWithRD6');
  await jest.advanceTimersByTimeAsync(before * 1000);
  setBluetoothState('off');
  dispatch(act);
  await jest.advanceTimersByTimeAsync(after * 1000);
  setBluetoothState('on');
  expect(leave).toHaveBeenCalledTimes(1);
  expect(session()).toMatchObject({ measurementInSession: false });
});

test('a failed connection is reported, and trying again finds a monitor that has come near', () => {
  const { session, reports, dispatch } = openPage('nobody there');
  pass(31);
  expect(reports.mock.calls).toEqual([['RD6', '-1', 'Unable to Detect Your Device']]);
  expect(tracked()).toEqual(['EVENT_BP_SCAN_DEVICE', 'MEASURE_ERROR_ON_BP_MEASURE_PAGE', 'EVENT_BP_CONNECT_FAILED']);

  playScene('healthy monitor');
  dispatch(dismissErrorMessage());
  expect(session()).toMatchObject({ connecting: true, errorMessage: null });
  pass(4);
  expect(session()).toMatchObject({ connected: true, batteryLevel: 80 });
});

describe.each(['ios', 'android'] as const)('on %s', (os) => {
  beforeEach(() => {
    jest.replaceProperty(Platform, 'OS', os);
  });

  test.each<[SceneName, object]>([
    ['healthy monitor', { systolic: 118, diastolic: 76, heart_rate: 68, arrhythmia: false, wavelet: [] }],
    ['critically high', { systolic: 185, diastolic: 122, heart_rate: 88, arrhythmia: false, wavelet: [] }],
    ['irregular heartbeat', { systolic: 126, diastolic: 82, heart_rate: 91, arrhythmia: true, wavelet: [] }],
  ])('%s: live values, then one reading', (scene, value) => {
    const { session, dispatch, results } = openPage(scene);
    pass(8);
    dispatch(startMeasurement());
    expect(session()).toMatchObject({ measuring: false, displayMeasurementTutorial: false });

    const waves: (number[] | null)[] = [];
    let highest = 0;
    let beats = 0;
    for (let tick = 0; tick < 200; tick++) {
      pass(0.1);
      const { onlinePressure, onlineHeartBeatFlag, newWaveletArray } = session();
      highest = Math.max(highest, onlinePressure);
      beats += onlineHeartBeatFlag ? 1 : 0;
      waves.push(newWaveletArray);
    }
    expect(session().measuring).toBe(true);
    expect(highest).toBeGreaterThan((value as { systolic: number }).systolic);
    expect(beats).toBeGreaterThan(10);
    expect(Math.max(...waves.flatMap((wave) => wave ?? []))).toBeGreaterThan(40);

    pass(5);
    expect(results()).toEqual([expect.objectContaining({ value, unit: 'mmHg', deviceModel: 'RD6' })]);
  });
});

test('a result that the monitor repeats is one reading', () => {
  const { dispatch, results } = openPage('healthy monitor');
  pass(8);
  dispatch(startMeasurement());
  pass(25);
  const { RD6Module, BPProfileModule: BP } = DeviceSdkBridge;
  raiseDeviceEvent(RD6Module.Event_Notify, { action: BP.ACTION_ONLINE_RESULT_BP, [BP.HIGH_BLOOD_PRESSURE_BP]: 118 });
  expect(results()).toHaveLength(1);
});

test.each([
  [4, 'Cuff Pressurizing Too Slow', 'rd6_err4'],
  [12, 'Device Communication Error', 'rd6_err_default'],
  [13, 'Device Battery Low', 'rd6_err13'],
  [14, 'Measurement Failed', 'rd6_err_default'],
])('the device reports error %d: the patient may measure again', (errorNumber, title, text) => {
  const { session, dispatch, reports, results } = openPage({ errorNumber });
  pass(8);
  dispatch(startMeasurement());
  pass(5);
  expect(session()).toMatchObject({
    measuring: true,
    errorMessage: { title, description: `${text} (${errorNumber})` },
  });
  expect(reports.mock.calls).toEqual([['RD6', String(errorNumber), text]]);

  dispatch(dismissErrorMessage());
  expect(session()).toMatchObject({ connected: true, measuring: false, onlinePressure: 0, errorMessage: null });
  expect(results()).toEqual([]);
});

test('a link lost while measuring is made again without a word, and the tutorial stays closed', () => {
  const { session, dispatch } = openPage('lost link');
  pass(8);
  dispatch(startMeasurement());
  pass(9.5);
  expect(session().measuring).toBe(true);
  pass(0.7);
  const lost = { connecting: true, connected: false, measuring: false, onlinePressure: 0, batteryLevel: 0 };
  expect(session()).toMatchObject({ ...lost, errorMessage: null });
  pass(8);
  expect(session()).toMatchObject({ connected: true, batteryLevel: 80, displayMeasurementTutorial: false });
});

test('"STOP" returns to the monitor at rest once it has answered', () => {
  const { session, dispatch, results } = openPage('healthy monitor');
  pass(8);
  dispatch(startMeasurement());
  pass(6);
  dispatch(stopMeasurement());
  expect(session().measuring).toBe(true);
  pass(20);
  expect(session()).toMatchObject({ connected: true, measuring: false, onlinePressure: 0 });
  expect(results()).toEqual([]);
});

describe('the page is left early', () => {
  test.each([
    ['before the search', 0.05],
    ['while searching', 0.6],
    ['while the monitor connects', 1.5],
    ['before the battery level', 2.5],
    ['with the connected notice open', 5],
  ])('%s: nothing goes on', (_moment, seconds) => {
    const { session, dispatch } = openPage('healthy monitor');
    const atRest = jest.getTimerCount();
    pass(seconds);
    dispatch(endMeasurement());
    const left = session();
    expect(left).toMatchObject({ measurementInSession: false, connected: false, displayBatteryLevel: true });
    pass(40);
    expect(session()).toBe(left);
    expect(jest.getTimerCount()).toBeLessThan(atRest);
  });

  test('"Cancel" goes back one screen, however often it is tapped', () => {
    const { session, dispatch, leave } = openPage('nobody there');
    layPages('MeasureWithRD6');
    pass(5);
    dispatch(cancelConnectingProcess());
    dispatch(cancelConnectingProcess());
    expect(leave).toHaveBeenCalledTimes(1);
    pass(40);
    expect(session()).toMatchObject({ measurementInSession: false, errorMessage: null });
  });
});

describe('a monitor that connects without being asked', () => {
  const { OrlixDeviceManagerModule, RD6Module } = DeviceSdkBridge;
  const connect = (mac: string) =>
    raiseDeviceEvent(OrlixDeviceManagerModule.Event_Device_Connected, { type: 'RD6', mac });

  test("someone else's is sent away during the search, and left alone afterwards", () => {
    const disconnect = jest.spyOn(RD6Module, 'disconnect');
    const { session } = openPage('healthy monitor');
    pass(0.5);
    connect('F0F0F0F0F0F0');
    expect(disconnect.mock.calls).toEqual([['F0F0F0F0F0F0']]);
    expect(session()).toMatchObject({ connecting: true, connected: false });
    pass(3);
    connect('F0F0F0F0F0F0');
    expect(disconnect).toHaveBeenCalledTimes(1);
    expect(session().connected).toBe(true);
  });

  test("the patient's own is let go when the page has been left meanwhile", () => {
    const { session, dispatch } = openPage('healthy monitor');
    pass(1.5);
    dispatch(endMeasurement());
    const disconnect = jest.spyOn(RD6Module, 'disconnect');
    connect(MONITOR.bluetoothMac);
    connect(MONITOR.bluetoothMac);
    expect(disconnect.mock.calls).toEqual([[MONITOR.bluetoothMac]]);
    expect(session()).toMatchObject({ measurementInSession: false, connected: false });
  });
});

test("what someone else's monitor tells is not heard", () => {
  const { OrlixDeviceManagerModule: manager, RD6Module, BPProfileModule: BP } = DeviceSdkBridge;
  const { session, results } = openPage('healthy monitor');
  const stranger = { type: 'RD6', mac: 'F0F0F0F0F0F0' };
  pass(0.5);
  raiseDeviceEvent(manager.Event_Device_Connect_Failed, stranger);
  expect(session().errorMessage).toBeNull();
  pass(8);
  const result = { action: BP.ACTION_ONLINE_RESULT_BP, [BP.HIGH_BLOOD_PRESSURE_BP]: 190 };
  raiseDeviceEvent(RD6Module.Event_Notify, { ...stranger, ...result });
  raiseDeviceEvent(manager.Event_Device_Disconnect, stranger);
  expect(results()).toEqual([]);
  expect(session().connected).toBe(true);

  raiseDeviceEvent(RD6Module.Event_Notify, { mac: MONITOR.bluetoothMac, ...result });
  expect(results()).toHaveLength(1);
});

test('without a monitor the patient is led to adding one', () => {
  const { session } = openPage('healthy monitor', { defaultDevices: [{ ...MONITOR, model: 'BP7250' }] });
  pass(1);
  expect(session()).toMatchObject({ noDevice: true, connecting: false });
  expect(tracked()).toEqual(['EVENT_BP_NO_DEVICE']);
});

test.each([
  [{ isTesting: true, systolic: 120, diastolic: 80, arrhythmia: true }, 1],
  [{ isTesting: true, systolic: 120, diastolic: 0 }, 0],
  [{ isTesting: false, systolic: 120, diastolic: 80 }, 0],
])('testing mode with %j gives %d reading at once', (mock, count) => {
  const { results } = openPage('healthy monitor', { mock });
  expect(results()).toHaveLength(count);
  if (count)
    expect(results()[0].value).toMatchObject({ heart_rate: 60, systolic: 120, diastolic: 80, arrhythmia: true });
});

test('the notice closes no message that is read over the page', async () => {
  const { leave } = openPage('nobody there');
  layPages('MeasureWithRD6', 'Chat');
  setBluetoothState('off');
  await jest.advanceTimersByTimeAsync(31_000);
  setBluetoothState('on');
  expect(leave).not.toHaveBeenCalled();
});
