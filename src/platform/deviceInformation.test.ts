import NetInfo from '@react-native-community/netinfo';
import { getBatteryLevelAsync } from 'expo-battery';
import { Linking, Platform } from 'react-native';
import { ipAddress, phoneCondition } from './deviceInformation';
import { NativeUtils } from './nativeUtils';

jest.mock('@react-native-community/netinfo', () => ({ fetch: jest.fn() }));
jest.mock('expo-battery', () => ({ getBatteryLevelAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({ Paths: {} }));
// As on iOS, where the module knows no location providers.
jest.mock('./phoneRadios', () => ({ nativeRadios: { mobileAddress: async () => '100.64.0.9' } }));

afterEach(() => jest.restoreAllMocks());

test.each([
  ['a wireless network', { isConnected: true, details: { ipAddress: '10.0.0.7' } }, '10.0.0.7'],
  ['mobile data', { isConnected: true, details: { carrier: 'Any' } }, '100.64.0.9'],
  ['no network', { isConnected: false, details: null }, ''],
])('the IP address on %s', async (_, network, address) => {
  jest.mocked(NetInfo.fetch).mockResolvedValue(network as never);
  expect(await ipAddress()).toBe(address);
});

test.each([
  [0.37, 0.37],
  [-1, null],
])('a battery that the phone gives as %d is reported as %s', async (level, batteryLevel) => {
  jest.mocked(getBatteryLevelAsync).mockResolvedValue(level);
  expect(await phoneCondition()).toMatchObject({ batteryLevel });
});

test.each([
  ['android', [['android.settings.LOCATION_SOURCE_SETTINGS']]],
  ['ios', []],
] as const)('the page that switches location services on, on %s', async (os, opened) => {
  jest.replaceProperty(Platform, 'OS', os);
  const sendIntent = jest.spyOn(Linking, 'sendIntent').mockClear().mockResolvedValue();
  await NativeUtils.openGPSSetting();
  expect(sendIntent.mock.calls).toEqual(opened);
});
