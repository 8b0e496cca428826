import { changeAppState } from './doubles/foreground';
import { restartApp } from './phone';

const mockReload = jest.fn();

jest.mock('expo', () => ({ reloadAppAsync: () => mockReload() }));
jest.mock('expo-keep-awake', () => ({}));
jest.mock('expo-screen-orientation', () => ({ OrientationLock: {} }));
jest.mock('expo-splash-screen', () => ({}));

test('the app starts anew in front of the patient, not behind other apps', async () => {
  changeAppState('background');
  const restarted = restartApp();
  await Promise.resolve();
  expect(mockReload).not.toHaveBeenCalled();
  changeAppState('active');
  await restarted;
  expect(mockReload).toHaveBeenCalledTimes(1);
});
