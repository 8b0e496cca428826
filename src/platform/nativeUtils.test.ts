import { Platform } from 'react-native';
import { NativeUtils } from './nativeUtils';

jest.mock('./phoneRadios', () => ({ nativeRadios: null }));

afterEach(() => jest.restoreAllMocks());

const CALLS = ['canScheduleExactAlarms', 'openAlarmsSettings', 'startSmsRetriever'] as const;

test.each(CALLS)('%s says that its native part is missing, and iOS needs none', async (call) => {
  expect(await NativeUtils[call]()).toBe(call === 'canScheduleExactAlarms' || null);
  jest.replaceProperty(Platform, 'OS', 'android');
  await expect(NativeUtils[call]()).rejects.toThrow('PhoneRadios');
});
