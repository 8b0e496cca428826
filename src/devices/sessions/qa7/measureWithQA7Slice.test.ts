import { Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { onRouteChanged } from '#/navigation/navService';
import type { RouteName } from '#/navigation/routes';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import type { SceneName } from '#/platform/simulator/scenes';
import { playScene } from '#/platform/simulator/stage';
import { layPages } from '#/testing/sessionsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { dismissErrorMessage, prepareForMeasurement } from './measureWithQA7Slice';

const { OrlixDeviceManagerModule: manager, QA7Module } = DeviceSdkBridge;

const pass = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);

/** A signed-in phone on some page. The meter's page opens as its container would open it. */
function phoneOn(route: RouteName, { status = 'STARTED', measures = 'BG' } = {}) {
  playScene('healthy monitor');
  const { app, api } = signedInApp(false, 'ken', {
    netInfo: { isConnected: false },
    carePlan: { programs: [{ status, startDate: 0, tasks: [] }] } as object,
    tasks: {
      programTasks: { BG: [], BP: [], HS: [], PO: [], TM: [], [measures]: [{ schedule: [], repeat: 'DAILY' }] },
    } as object,
  });
  const { dispatch, getState } = app.store;
  const openPage = () => {
    onRouteChanged('MeasureWithQA7');
    dispatch(prepareForMeasurement());
  };
  Object.assign(app.navigation, { navigate: openPage, dispatch: openPage });
  dispatch({ type: 'FUNCTIONALITY::UPDATED_CGM_STATUS' });
  onRouteChanged(route);
  dispatch({ type: 'AUDIT::RESOLVE_SAVE_AUDIT_ENTRY', recordId: 1 });
  return {
    dispatch,
    openPage,
    reports: jest.spyOn(api.measurement, 'createDeviceError').mockResolvedValue(undefined),
    route: () => getState().navService.currentRouteName,
    form: () => getState().measureForm,
    session: () => getState().measureWithQA7,
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe.each(['ios', 'android'] as const)('on %s', (os) => {
  beforeEach(() => {
    jest.replaceProperty(Platform, 'OS', os);
  });

  test.each<[SceneName, number, number]>([
    ['QA7: plug in and measure', 1, 112],
    ['QA7: code refused once', 2, 112],
    ['QA7: low blood sugar', 1, 65],
  ])('%s: the page opens, the code is sent %d times, the reading is %d', (scene, codes, value) => {
    const sendCode = jest.spyOn(QA7Module, 'sendCode');
    const { route, form, session } = phoneOn('Health');
    playScene(scene);
    pass(3);
    expect([route(), session().connected, session().errorMessage]).toEqual(['MeasureWithQA7', true, null]);
    pass(25);
    expect(sendCode.mock.calls.map((call) => call.slice(1))).toEqual(Array(codes).fill([2, 1]));
    expect(Object.values(form().vitals)).toEqual([value]);
    expect(form().errorMessage?.title).toBe(value < 70 ? 'Low Result Out of Range' : undefined);
  });

  test.each<[SceneName, string, object]>([
    ['QA7: battery empty', '0', { title: 'Glucose Meter Battery Low', description: 'qa7_err0' }],
    ['QA7: out of its range', '1', { title: 'Result Out of Range', description: 'qa7_err1' }],
    ['QA7: used strip', '3', { title: 'Moisture Detected', description: 'qa7_err3' }],
    ['QA7: too cold', '5', { title: 'Device Temperature', description: 'qa7_err5_6' }],
    ['QA7: unknown error', '7', { title: 'An error has occurred', description: 'qa7_err_default(7)' }],
    ['QA7: below its range', '12', { title: 'Low Result Out of Range', description: 'qa7_err12' }],
    ['QA7: above its range', '13', { title: 'High Result Out of Range', description: 'qa7_err13' }],
    ['QA7: connection fails', '301', { title: 'An error has occurred', description: 'qa7_err301(32)', errorCode: 301 }],
  ])('%s: error %s is shown and reported', (scene, code, message) => {
    const { openPage, session, reports, dispatch } = phoneOn('Health');
    openPage();
    playScene(scene);
    pass(25);
    expect(session().errorMessage).toEqual(message);
    expect(reports.mock.calls).toEqual([['QA7', code, expect.any(String)]]);
    dispatch(dismissErrorMessage());
    expect(session()).toMatchObject({ errorMessage: null, stripInserted: false, deviceInserted: code !== '301' });
  });
});

test.each<[string, RouteName, object]>([
  ['a discharged patient', 'Health', { status: 'DISCHARGED' }],
  ['a programme without blood sugar', 'Health', { measures: 'BP' }],
])('neither plugging in nor blood disturbs %s', (_what, page, patient) => {
  const { route, form, session } = phoneOn(page, patient);
  const before = form();
  playScene('QA7: plug in and measure');
  pass(30);
  expect([route(), session().connected, session().bloodDetected]).toEqual([page, true, false]);
  expect(form()).toBe(before);
});

test('a meter that falls asleep on its page says so, without a report', () => {
  const { session, reports } = phoneOn('Health');
  playScene('QA7: no strip, falls asleep');
  pass(185);
  expect(session()).toMatchObject({ timeOut: true, connected: false, errorMessage: { errorCode: 330 } });
  expect(reports).not.toHaveBeenCalled();
});

test.each<[SceneName, string]>([
  ['QA7: no strip, falls asleep', 'qa7_err330_1'],
  ['QA7: connection fails', 'qa7_err330_1'],
  ['QA7: battery empty', 'qa7_err_default_1'],
])('%s while the page is closed: the page tells of it when it opens', (scene, description) => {
  const { openPage, session } = phoneOn('MeasurementResultBg');
  playScene(scene);
  pass(185);
  openPage();
  expect(session().errorMessage).toMatchObject({ description });
});

test.each<[RouteName, string[][]]>([
  ['Health', [['00A0D6000001', 'RD6']]],
  ['MeasureWithRD6', []],
])('a monitor that connects on %s: disconnected are %j', (page, calls) => {
  const disconnect = jest.spyOn(manager, 'disconnectDevice');
  phoneOn(page);
  raiseDeviceEvent(manager.Event_Device_Connected, { type: 'RD6', mac: '00A0D6000001' });
  expect(disconnect.mock.calls).toEqual(calls);
});

test('a message that is read while the meter analyses costs no reading, and no device its link', () => {
  const { openPage, form } = phoneOn('Home');
  openPage();
  playScene('QA7: low blood sugar');
  pass(18);
  layPages('MeasureWithQA7', 'Chat');
  const disconnect = jest.spyOn(manager, 'disconnectDevice');
  raiseDeviceEvent(manager.Event_Device_Connected, { type: 'RD6', mac: '00A0D6000001' });
  expect(disconnect).not.toHaveBeenCalled();
  pass(6);
  expect(Object.values(form().vitals)).toEqual([65]);
});
