import { Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { pass, phoneWithDevices } from '#/testing/sessionsTesting';
import * as tracker from './measureWithZA8Slice';

const { ZA8Module, ZA8ProfileModule: ZA8 } = DeviceSdkBridge;

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  ['ios', 1],
  ['android', 0],
] as const)(
  'on %s the console keeps the latest answer of each kind, and connects again after a reboot',
  async (os, drops) => {
    jest.useFakeTimers();
    jest.replaceProperty(Platform, 'OS', os);
    const disconnect = jest.spyOn(ZA8Module, 'disconnect');
    const setUnit = jest.spyOn(ZA8Module, 'setUnit');
    const { dispatch, getState } = phoneWithDevices({ AM: 'ZA8' }, 'healthy monitor');
    const kinds = () => Object.keys(getState().measureWithZA8.basicInfo);
    dispatch(tracker.prepareForMeasurement());
    tracker.setUnit();
    await pass(3);
    expect(disconnect).toHaveBeenCalledTimes(drops);

    tracker.setUnit();
    await pass(1);
    expect(setUnit.mock.calls.map(([, ...choice]) => choice.join())).toEqual([
      '0,2',
      '1,2',
      '2,2',
      '4,2',
      '5,1',
      '7,1',
    ]);
    expect(kinds()).toEqual([ZA8.ACTION_BASIC_INFO, ZA8.ACTION_SET_UNIT]);

    tracker.reboot();
    expect(kinds()).toEqual([]);
    await pass(1);
    expect(getState().measureWithZA8.connecting).toBe(true);
    await pass(3);
    expect(kinds()).toEqual([ZA8.ACTION_BASIC_INFO]);
  },
);
