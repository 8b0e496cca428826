import { Linking, Platform } from 'react-native';
import { NativeUtils } from './nativeUtils';

jest.mock('./phoneRadios', () => ({ nativeRadios: null }));

afterEach(() => jest.restoreAllMocks());

const CALLS = ['canScheduleExactAlarms', 'openAlarmsSettings', 'startSmsRetriever'] as const;

test.each(CALLS)('%s says that its native part is missing, and iOS needs none', async (call) => {
  expect(await NativeUtils[call]()).toBe(call === 'canScheduleExactAlarms' || null);
  jest.replaceProperty(Platform, 'OS', 'android');
  await expect(NativeUtils[call]()).rejects.toThrow('PhoneRadios');
});

test('a clinic’s number is dialled without its blanks', async () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  await NativeUtils.openPhoneDial('+1 (555) 010-0142');
  expect(open).toHaveBeenCalledWith('tel:+1(555)010-0142');
});
