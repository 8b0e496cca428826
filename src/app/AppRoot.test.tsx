import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { SUPPORT_PHONE } from '#/platform/environments';
import { restartApp } from '#/platform/phone';
import { AppRoot } from './AppRoot';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);

jest.mock('#/platform/phone', () => ({
  lockPortrait: jest.fn(),
  hideSplashScreen: jest.fn(),
  onHardwareBack: () => () => {},
  restartApp: jest.fn(),
  useKeepAwake: jest.fn(),
}));

jest.mock('./LoadingScreen', () => ({
  LoadingScreen: () => {
    throw new Error('broken screen');
  },
}));

beforeEach(() => {
  for (const method of ['log', 'debug', 'warn', 'error'] as const) jest.spyOn(console, method).mockImplementation();
});

test('an error in any screen shows the way out', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  render(<AppRoot />);
  await act(async () => {});
  fireEvent.press(screen.getByText('Restart'));
  expect(restartApp).toHaveBeenCalled();
  fireEvent.press(screen.getByText('Contact us'));
  expect(openURL).toHaveBeenCalledWith(`tel:${SUPPORT_PHONE}`);
});

test('the app starts anew when the phone draws it anew, as after a change of its text size', () => {
  render(<AppRoot />);
  jest.mocked(restartApp).mockClear();
  // The old root is still there.
  render(<AppRoot />);
  expect(restartApp).toHaveBeenCalled();
});
