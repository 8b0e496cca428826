import { Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { playScene } from '#/platform/simulator/stage';
import { layPages, pass, phoneWithDevices, raiseManagerEvent, tracked } from '#/testing/sessionsTesting';
import * as rd6 from './rd6/measureWithRD6Slice';
import * as XP7 from './xp7/measureWithXP7Slice';
import * as YT9C from './yt9c/measureWithYT9CSlice';

const OPERATIONS = { XP7, YT9C };
const GROUPS = { XP7: 'PO', YT9C: 'TM' };

function openPage(model: 'XP7' | 'YT9C', scene: Parameters<typeof phoneWithDevices>[1], hasDevice = true) {
  const phone = phoneWithDevices(hasDevice ? { [GROUPS[model]]: model } : {}, scene);
  phone.dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: `MeasureWith${model}` });
  phone.dispatch(OPERATIONS[model].prepareForMeasurement());
  return { ...phone, session: () => phone.getState()[`measureWith${model}`] };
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

  const oxygen = { oxygen_saturation: 97, heart_rate: 72, perfusion_index: 1.01 };
  test.each([
    ['XP7', { oxygen: { saturation: 97, pulse: 72, perfusion: 1.005 } }, [{ value: oxygen, unit: '%' }]],
    ['XP7', 'finger slips out', []],
    ['XP7', 'device error', []],
    ['XP7', 'wrong device', []],
    ['YT9C', 'fever', [{ value: { temperature: 101.3 }, unit: 'F' }]],
    ['YT9C', 'wrong device', []],
  ] as const)('%s, %j', async (model, scene, expected) => {
    const { results } = openPage(model, scene);
    await pass(19);
    expect(results()).toMatchObject(expected);
  });

  test('a link that stays unanswered is reported on iOS alone', async () => {
    const { deviceErrors } = openPage('XP7', 'connection unanswered');
    await pass(32);
    expect(deviceErrors).toHaveLength(os === 'ios' ? 1 : 0);
  });
});

describe.each(['XP7', 'YT9C'] as const)('%s', (model) => {
  test('offers help after 20 s and searches on, also after a refused link', async () => {
    const { session, deviceErrors } = openPage(model, 'nobody there');
    await pass(20);
    expect(session().twentySecondsTimeout).toBe(false);
    await pass(40);
    expect(session()).toMatchObject({ twentySecondsTimeout: true, connecting: true, errorMessage: null });

    playScene('connection refused');
    await pass(2.5);
    expect(session()).toMatchObject({ connecting: true, errorMessage: { title: 'Unable to Detect Your Device' } });
    expect(deviceErrors).toEqual([[model, '-1', 'Unable to Detect Your Device']]);
    playScene('healthy monitor');
    await pass(2.5);
    expect(session()).toMatchObject({ connected: true, twentySecondsTimeout: false, errorMessage: null });
  });

  test('without the device the page stays and offers the way to the device list', async () => {
    const { session, navigation, dispatch } = openPage(model, 'healthy monitor', false);
    await pass(1);
    expect(session().noDevice).toBe(true);
    expect(navigation.dispatch).not.toHaveBeenCalled();
    dispatch(OPERATIONS[model].goToSettings());
    // In the page's place: it knows nothing of a device that is added there.
    expect(navigation.dispatch.mock.calls).toMatchObject([[{ type: 'REPLACE', payload: { name: 'UserDevices' } }]]);
    expect(session().noDevice).toBe(false);
    const group = GROUPS[model];
    expect(tracked('NO_DEVICE')).toEqual([
      `EVENT_${group}_NO_DEVICE`,
      `CLICK_GOTO_SETTINGS_ON_${group}_NO_DEVICE_ALERT`,
    ]);
  });

  test('searches anew after the phone has slept in the chat over it', async () => {
    const { session, dispatch } = openPage(model, 'nobody there');
    await pass(25);
    dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'Chat' });
    dispatch({ type: 'APP_STATE::APP_WENT_TO_BACKGROUND' });
    playScene('healthy monitor');
    dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: `MeasureWith${model}` });
    await pass(4);
    expect(session().connected).toBe(true);
  });

  test('leaving the app leaves the page and the device', async () => {
    const { results, navigation, dispatch } = openPage(model, 'healthy monitor');
    layPages('Home', `MeasureWith${model}`);
    await pass(4);
    dispatch({ type: 'APP_STATE::APP_WENT_TO_BACKGROUND' });
    await pass(30);
    expect(navigation.dispatch.mock.calls).toMatchObject([[{ type: 'POP' }]]);
    expect(results()).toEqual([]);
  });
});

test("leaving the app doesn't stop the search of a blood pressure monitor", async () => {
  const { dispatch, getState } = phoneWithDevices({ BP: 'RD6', PO: 'XP7' }, 'healthy monitor');
  dispatch(XP7.prepareForMeasurement());
  await pass(0.5);
  dispatch(XP7.endMeasurement());
  dispatch(rd6.prepareForMeasurement());
  await pass(0.5);
  dispatch({ type: 'APP_STATE::APP_WENT_TO_BACKGROUND' });
  await pass(3);
  expect(getState().measureWithRD6.connected).toBe(true);
});

test.each([
  ['XP7', 'XP7M', '00A0B7000005', true],
  ['XP7', 'XP7', 'a long identifier', true],
  ['XP7', 'XP7', 'F0F0F0F0F0F0', false],
  ['XP7', 'YT9C', '00A0B7000005', false],
  ['YT9C', 'YT9C', 'a long identifier', false],
] as const)('the %s session, a scan that finds the %s "%s": connects %s', async (model, type, mac, connects) => {
  const connect = jest.spyOn(DeviceSdkBridge.OrlixDeviceManagerModule, 'connectDevice');
  openPage(model, 'nobody there');
  await pass(1);
  raiseManagerEvent('Event_Scan_Device', type, mac);
  expect(connect.mock.calls).toEqual(connects ? [[mac, model]] : []);
});
