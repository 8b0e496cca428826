import 'react-native-gesture-handler/jestSetup';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { Provider, type ProviderProps } from 'react-redux';
import { AppNavigator } from '#/app/AppNavigator';
import { translator } from '#/i18n/translator';
import { changeNavMode } from '#/navigation/navService';
import { pressHardwareBack } from '#/platform/doubles/phone';
import { NativeUtils } from '#/platform/nativeUtils';
import { receiveSmsCode } from '#/platform/smsCode';
import { useLocalBackend } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);

/** Lets requests, delays and transitions come to their end. */
const pass = (milliseconds = 600) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const press = async (target: ReturnType<typeof screen.getByText>) => {
  fireEvent.press(target);
  await pass();
};
const pressBack = async () => {
  let taken = false;
  act(() => {
    taken = pressHardwareBack();
  });
  await pass();
  return taken;
};

beforeAll(() => translator.start());
beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick', 'setImmediate'] });
  jest.spyOn(console, 'log').mockImplementation(() => {});
  jest.replaceProperty(Platform, 'OS', 'android');
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('on Android the back key leaves only the code, and a text message signs in by itself', async () => {
  const { services } = useLocalBackend();
  const { store } = createTestApp({ netInfo: { isConnected: true } });
  const route = () => store.getState().navService.currentRouteName;
  render(
    <Provider store={store as unknown as ProviderProps['store']}>
      <AppNavigator />
    </Provider>,
  );
  await act(async () => changeNavMode('guest'));
  expect([await pressBack(), route()]).toEqual([true, 'WalkThrough']);
  await press(screen.getByTestId('ID_WT_LOGIN'));
  expect([await pressBack(), route()]).toEqual([true, 'Login']);

  const askForCode = async () => {
    await press(screen.getByText('Sign in'));
    await press(screen.getByText('OK'));
  };
  fireEvent.changeText(screen.getByLabelText('Mobile Number'), '5550100001');
  act(() => {
    fireEvent.press(screen.getByRole('checkbox'));
    fireEvent.press(screen.getByText('Sign in'));
  });
  await pass();
  await press(screen.getByText('OK'));
  // This build can't read messages, and claims nothing.
  expect(screen.getByText(/^Resend after/)).toBeTruthy();
  expect(screen.queryByText('Retrieving verification code...')).toBeNull();
  expect(screen.queryByText('From Messages')).toBeNull();

  await pressBack();
  expect(screen.getByLabelText('Mobile Number').props.value).toBe('(555) 010-0001');
  // Too late: somebody else may be typing by now.
  await act(async () => receiveSmsCode(services.messages.at(-1)?.code ?? ''));
  await pass(3000);
  expect(route()).toBe('Login');
  jest.spyOn(NativeUtils, 'startSmsRetriever').mockResolvedValue(null);
  await askForCode();
  expect(screen.getByText('Retrieving verification code...')).toBeTruthy();
  await act(async () => receiveSmsCode(services.messages.at(-1)?.code ?? ''));
  expect(screen.getByText('Verifying and prepare for login...')).toBeTruthy();
  await pass(3000);
  expect(route()).toBe('Home');
});

test('the return key of a phone only closes the keyboard', async () => {
  useLocalBackend();
  const { store } = createTestApp({
    netInfo: { isConnected: true },
    rememberMe: { loginViaSMS: false, lastLoginViaSMS: false },
  });
  render(
    <Provider store={store as unknown as ProviderProps['store']}>
      <AppNavigator />
    </Provider>,
  );
  await act(async () => changeNavMode('guest'));
  await press(screen.getByTestId('ID_WT_LOGIN'));
  fireEvent.changeText(screen.getByPlaceholderText('Username'), 'maria');
  fireEvent.changeText(screen.getByPlaceholderText('Password'), 'wrong');
  await press(screen.getByRole('checkbox'));
  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  await pass();
  expect(store.getState().loginForm).toMatchObject({ password: 'wrong', errorMessage: null, submitting: false });
});
