import { Linking, Platform } from 'react-native';
import { NativeUtils } from './nativeUtils';

jest.mock('./phoneRadios', () => ({ nativeRadios: null }));
jest.mock('./meetingSdk', () => ({
  ZoomSDK: {
    leaveMeeting() {},
    setClinicName() {
      throw new Error('Expected argument 0 to be a string');
    },
  },
}));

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

test('a call to the meeting service can be awaited, whether its native part gives nothing back or refuses at once', async () => {
  await expect(NativeUtils.leaveMeeting()).resolves.toBeUndefined();
  await expect(NativeUtils.setClinicName('')).rejects.toThrow('argument 0');
});
