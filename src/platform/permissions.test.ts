/*
 * Tests how the iOS and Android variants translate the systems' replies into the app's answers.
 * The Expo modules are replaced by mocks that share one reply, and PermissionsAndroid is spied on
 * within its test.
 */
import * as ReactNative from 'react-native';
import * as ios from './permissions';
import * as android from './permissions.android';

const mockAnswer = jest.fn();
jest.mock('expo-camera', () => {
  // Jest runs this factory before mockAnswer has its value, because the imports load the mocked
  // modules first. The extra function puts off reading it until a test calls.
  const ask = () => mockAnswer();
  return { Camera: { getCameraPermissionsAsync: ask, requestCameraPermissionsAsync: ask } };
});
// The iOS variant reads its functions while loading, so the module must exist, but no test here
// asks for contacts.
jest.mock('expo-contacts', () => ({}));
jest.mock('expo-notifications', () => ({ getPermissionsAsync: () => mockAnswer() }));

afterEach(() => jest.restoreAllMocks());

test.each([
  [{ granted: true, canAskAgain: true }, 'granted'],
  [{ granted: false, canAskAgain: true }, 'denied'],
  [{ granted: false, canAskAgain: false }, 'blocked'],
])('an iPhone’s %j means %s', async (answer, meaning) => {
  mockAnswer.mockResolvedValue(answer);
  expect(await ios.checkPermission('camera')).toBe(meaning);
  expect(await ios.requestPermission('camera')).toBe(meaning);
  // Notifications have a shared holder, so the same reply takes Android through answerOf too.
  expect(await android.checkPermission('notifications')).toBe(meaning);
});

test('Android checks without asking, and tells a final refusal after a request', async () => {
  const check = jest.spyOn(ReactNative.PermissionsAndroid, 'check').mockResolvedValue(false);
  const request = jest.spyOn(ReactNative.PermissionsAndroid, 'request').mockResolvedValue('never_ask_again');
  expect(await android.checkPermission('bluetoothScan')).toBe('denied');
  expect(check).toHaveBeenCalledWith('android.permission.BLUETOOTH_SCAN');
  // A check must not bring up the system's dialogue.
  expect(request).not.toHaveBeenCalled();

  const rationale = { title: 'Camera', message: 'To scan', buttonPositive: 'OK' };
  expect(await android.requestPermission('camera', rationale)).toBe('blocked');
  expect(request).toHaveBeenCalledWith('android.permission.CAMERA', rationale);
});

test('a permission that the system doesn’t have is unavailable', async () => {
  // Each of these kinds is named by the other system only.
  expect(await ios.requestPermission('bluetoothScan')).toBe('unavailable');
  expect(await android.checkPermission('locationAlways')).toBe('unavailable');
});
