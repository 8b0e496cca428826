import { Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import type { SceneName } from '#/platform/simulator/scenes';
import { playScene } from '#/platform/simulator/stage';
import { signedInApp } from '#/testing/signedInApp';
import { dismissErrorMessage, endMeasurement, prepareForMeasurement } from './measureWithQC6Slice';

const { QC6Module } = DeviceSdkBridge;
const MAC = SIMULATED_ADDRESSES.QC6;
const METER = { id: 'own', model: 'QC6', vitals: ['glucose_before_meal', 'glucose_after_meal'], bluetoothMac: MAC };

function openPage(scene: SceneName, stored: Parameters<typeof signedInApp>[2] = {}) {
  playScene(scene);
  const userDevices = { devices: [METER], defaultDeviceOf: { BG: 'own' } } as object;
  const { app, api } = signedInApp(false, 'sofia', { userDevices, ...stored });
  const { dispatch, getState } = app.store;
  dispatch(selectVitalGroup(null));
  const reports = jest.spyOn(api.measurement, 'createDeviceError').mockResolvedValue(undefined);
  dispatch(prepareForMeasurement());
  return {
    dispatch,
    reports,
    session: () => getState().measureWithQC6,
    taken: () => Object.values(getState().measureForm.vitals),
  };
}

const pass = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 0, 15, 7, 30) });
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe.each([
  ['ios', 1],
  ['android', false],
] as const)('on %s', (os, offlineMode) => {
  beforeEach(() => {
    jest.replaceProperty(Platform, 'OS', os);
  });

  test('the handshake goes on the answers of the meter; strip and blood lead to the reading', () => {
    const commands = (['setTime', 'setUnit', 'startMeasure', 'setOfflineModel'] as const).map((name) =>
      jest.spyOn(QC6Module, name),
    );
    const sent = () => commands.flatMap(({ mock }) => mock.calls);
    const { session, taken } = openPage('QC6: high blood sugar');
    pass(2.8);
    expect(sent()).toEqual([[MAC, '2026-01-15 07:30:02', -480]]);
    pass(2);
    expect(sent().slice(1)).toEqual([
      [MAC, 2],
      [MAC, 1],
      [MAC, offlineMode],
    ]);
    pass(9);
    expect(session()).toMatchObject({ batteryLevel: 80, stripInserted: true, bloodDetected: false });
    pass(7);
    expect([session().bloodDetected, taken()]).toEqual([true, []]);
    pass(5);
    expect(taken()).toEqual([262]);
  });

  test.each<[SceneName, number, string, string]>([
    ['QC6: battery empty', 0, 'Glucose Meter Battery Low', 'Battery is low'],
    ['QC6: strip pulled while analysing', 1, 'An error has occurred', 'Strip removed in the middle of reading'],
    ['QC6: used strip', 3, 'Moisture Detected', 'qa7_err3'],
    ['QC6: too cold', 5, 'Device Temperature', 'qa7_err5_6'],
    ['QC6: below its range', 8, 'Low Result Out of Range', 'qa7_err12'],
    ['QC6: above its range', 9, 'High Result Out of Range', 'qa7_err13'],
    ['QC6: cable in while measuring', 15, 'An error has occurred', 'Unplug the charging cable before testing'],
    ['device error', 12, 'An error has occurred', 'qa7_err_default'],
  ])('%s: error %d, and the meter waits for the next strip', (scene, code, title, text) => {
    const { session, dispatch, reports, taken } = openPage(scene);
    pass(30);
    expect(session().errorMessage).toEqual({ title, description: `${text} (${code})` });
    expect(reports.mock.calls).toEqual([['QC6', String(code), text]]);
    dispatch(dismissErrorMessage());
    expect(session()).toMatchObject({ connected: true, bloodDetected: false, errorMessage: null });
    expect(taken()).toEqual([]);
  });

  test('the charging cable is no error, and holds the meter up until it is pulled', () => {
    const { session, reports, taken } = openPage('QC6: on the charger');
    pass(6);
    raiseDeviceEvent(QC6Module.Event_Notify, { action: 'action_error', error_num: 501 });
    expect(session()).toMatchObject({ chargingLineInserted: true, errorMessage: null });
    pass(40);
    expect([session().chargingLineInserted, taken(), reports.mock.calls]).toEqual([false, [112], []]);
  });
});

test.each<[SceneName, number, object]>([
  ['QC6: no blood', 192, { stripInserted: true, obtainBloodTimeout: false }],
  ['QC6: no blood', 194, { obtainBloodTimeout: true }],
  ['QC6: strip pulled out', 200, { stripInserted: false, obtainBloodTimeout: false }],
  ['QC6: garbled battery level', 30, { connected: true, batteryLevel: 0, stripInserted: false }],
  ['nobody there', 31, { errorMessage: { connectFailed: true } }],
])('%s, after %d s', (scene, seconds, expected) => {
  const { session } = openPage(scene);
  pass(seconds);
  expect(session()).toMatchObject(expected);
});

test('a link that is lost on the charger is made again, and the cable is forgotten', () => {
  const { session } = openPage('QC6: on the charger');
  pass(8);
  playScene('QC6: no strip');
  pass(0.5);
  expect(session()).toMatchObject({ connecting: true, batteryLevel: 0 });
  pass(5);
  expect(session()).toMatchObject({ connected: true, chargingLineInserted: false, displayBatteryLevel: false });
});

test.each([
  [false, false, true],
  [false, true, false],
  [true, true, true],
])('own layout %s, tutorial seen %s: it opens by itself %s', (customized, skipBgMeasurementTutorial, opens) => {
  const { session } = openPage('QC6: no strip', {
    functionality: { customized },
    rememberMe: { skipBgMeasurementTutorial },
  });
  pass(8);
  expect(session().displayMeasurementTutorial).toBe(opens);
});

test('a page that is left with the strip in leaves nothing running', () => {
  const { session, dispatch, taken } = openPage('healthy monitor');
  pass(15);
  dispatch(endMeasurement());
  const left = session();
  pass(200);
  expect(session()).toBe(left);
  expect(taken()).toEqual([]);
});
