import 'react-native-gesture-handler/jestSetup';
import { act, render } from '@testing-library/react-native';
import { Provider, type ProviderProps } from 'react-redux';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { changeNavMode, onRouteChanged } from '#/navigation/navService';
import { deliverNotification } from '#/platform/doubles/pushNotifications';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { AppNavigator } from './AppNavigator';
import { modes } from './navigation/modes';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);

const draw = ({ store }: ReturnType<typeof createTestApp>) =>
  render(
    <Provider store={store as unknown as ProviderProps['store']}>
      <AppNavigator />
    </Provider>,
  );

/** The app at the end of its start. */
async function openApp(stored: Parameters<typeof createTestApp>[0] = {}) {
  const app = createTestApp(stored);
  const { store } = app;
  draw(app);
  await act(async () => changeNavMode('guest'));
  const demandBlocker = (forceBlocker: boolean) =>
    act(async () => {
      const payload = { forceBlocker, forceBlockerTitle: null, forceBlockerMessage: null, forceBlockerLogoUrl: null };
      store.dispatch({ type: 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_SUCCESS', payload });
    });
  return { store, route: () => store.getState().navService.currentRouteName, demandBlocker };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => jest.useRealTimers());

test('a blocker shows as soon as it is demanded, and the app is back when that ends', async () => {
  const { store, route, demandBlocker } = await openApp({ auth: { isLoggedIn: true } });
  expect(route()).toBe('WalkThrough');
  await demandBlocker(true);
  expect(route()).toBe('ForceBlockerScreen');
  await act(async () => changeNavMode('guest'));
  expect(route()).toBe('ForceBlockerScreen');
  // The first load after the sign-in has failed: nobody is left who could ask whether the blocker is over.
  const errorMessage = { title: '', description: '' };
  await act(async () => store.dispatch({ type: 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED', errorMessage }));
  expect(route()).toBe('WalkThrough');
});

test('a blocker comes between no reading and its result', async () => {
  const { store, route, demandBlocker } = await openApp({ auth: { isLoggedIn: true } });
  act(() => onRouteChanged('TriageBpSymptom'));
  await demandBlocker(true);
  await act(async () => store.dispatch({ type: 'AUTH::SET_BLOCKER_FLAG', payload: true }));
  expect(route()).toBe('TriageBpSymptom');
  act(() => onRouteChanged('WalkThrough'));
  await act(async () => changeNavMode('guest'));
  expect(route()).toBe('BlockerScreen');
});

test('a blocker that was stored holds nobody who isn’t signed in', async () => {
  const { route } = await openApp({ appDownloadCheck: { forceBlocker: true } });
  expect(route()).toBe('WalkThrough');
});

test('a patient who has moved to the successor app sees its blocker before any other', async () => {
  const { store, route, demandBlocker } = await openApp({ auth: { isLoggedIn: true } });
  await demandBlocker(true);
  await act(async () => store.dispatch({ type: 'AUTH::SET_BLOCKER_FLAG', payload: true }));
  expect(route()).toBe('BlockerScreen');
  await demandBlocker(false);
  expect(route()).toBe('BlockerScreen');
});

test.each([
  ['quick', 0, 1200],
  ['slow', 0, 5000],
  ['busy', 5000, 0],
])('a tapped notification that has started the app of a %s phone leads to its page', async (_, untilDrawn, loading) => {
  await modes.fetch();
  const { app } = signedInApp(true);
  initializePushNotificationAPI(app);
  deliverNotification({ message: 'You have a new message!', userInteraction: true, data: { aps: {} } });
  await act(() => jest.advanceTimersByTimeAsync(untilDrawn));
  draw(app);
  await act(() => jest.advanceTimersByTimeAsync(loading));
  await act(async () => changeNavMode('patient'));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(app.store.getState().navService.currentRouteName).toBe('Chat');
});
