import { storage } from '#/platform/doubles/storage';
import { settled, useLocalBackend } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';
import { fieldChange } from './loginFormSlice';
import { checkNewAppVersion, type RememberMeState, toggleLoginViaSMS } from './rememberMeSlice';

const start = (stored: Partial<RememberMeState> = {}) => {
  const { dispatch, getState } = createTestApp({ rememberMe: stored }).store;
  return { dispatch, state: () => getState().rememberMe };
};

beforeEach(() => {
  useLocalBackend();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

test.each([
  ['password', { loginViaSMS: false }, { username: 'maria', phoneNumber: '', lastLoginViaSMS: false }],
  ['text message', { loginViaSMS: true }, { username: '', phoneNumber: '555', lastLoginViaSMS: true }],
  ['password, unasked', { loginViaSMS: false, remember: false }, { username: '', phoneNumber: '' }],
])('a sign-in by %s is remembered', (_, way, remembered) => {
  const { dispatch, state } = start(way);
  dispatch(fieldChange('username', 'maria'));
  dispatch(fieldChange('phoneNumber', '555'));
  dispatch({ type: 'LOGIN_FORM::PROMISE_SUBMIT' });
  dispatch({ type: 'LOGIN_FORM::RESOLVE_SUBMIT' });
  expect(state()).toMatchObject(remembered);
});

test('a loaner phone starts on the password; whoever then changes that isn’t overruled', () => {
  const { dispatch, state } = start();
  const named = (phoneName: string) => dispatch({ type: 'REMEMBER_ME::DO_UPDATE_PHONE_NAME', phoneName });
  named('Halvora 12');
  expect(state()).toMatchObject({ isLoanerPhone: true, loginViaSMS: false });
  dispatch(toggleLoginViaSMS());
  named('Halvora 12');
  expect(state().loginViaSMS).toBe(true);
  named('Maria’s phone');
  expect(state()).toMatchObject({ isLoanerPhone: false, loginViaSMS: true });
});

test('only a reward that began after the last look raises the red dot', () => {
  const { dispatch, state } = start({
    showRewardIndicator: false,
    showRewardPromotion: false,
    lastViewRewardTime: 100,
  });
  const rewards = (...startTimes: (number | undefined)[]) =>
    dispatch({
      type: 'REMEMBER_ME::DO_CHECK_NEW_REWARDS',
      data: startTimes.map((startTime) => (startTime ? { dateSetting: { startTime } } : {})),
    });
  rewards(undefined, 100);
  expect(state().showRewardIndicator).toBe(false);
  rewards(50, 101);
  expect(state()).toMatchObject({ showRewardIndicator: true, showRewardPromotion: true });
});

test('a new app version raises the red dot until it has been looked at', async () => {
  globalThis.fetch = (async () =>
    new Response(
      JSON.stringify({ code: 200, data: { latestVersion: '2.0.0', hasNewerVersion: true } }),
    )) as typeof fetch;
  const { dispatch, state } = start();
  await dispatch(checkNewAppVersion());
  expect(state()).toMatchObject({ showAppUpgradeIndicator: true, latestVersion: '2.0.0', isNeededUpgrade: true });
  await storage.setItem('lastViewedVersion', '2.0.0');
  await dispatch(checkNewAppVersion());
  expect(state().showAppUpgradeIndicator).toBe(false);
  await settled();
});
