import { act, fireEvent, screen } from '@testing-library/react-native';
import { translator } from '#/i18n/translator';
import { setPermission } from '#/platform/doubles/permissions';
import { playing } from '#/platform/doubles/sound';
import { NativeUtils } from '#/platform/nativeUtils';
import * as os from '#/platform/os';
import { renderIn } from '#/testing/AppFrame';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { duePopup, type PageFlags } from './duePopup';
import { HomeForGPContainer } from './HomeForGPContainer';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);

beforeAll(() => translator.start());
beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 5, 9, 12) });
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

async function press(label: string) {
  fireEvent.press(screen.getByText(label));
  await pass(1000);
}

test('the countdown ends in joining, past a refused microphone; a visit that is closed meanwhile hangs up', async () => {
  jest.spyOn(NativeUtils, 'initZoomSDKWithToken').mockImplementation(() => new Promise(() => {}));
  const { app } = signedInApp(true, 'linh', { netInfo: { isConnected: true } });
  const { store } = app;
  const zoomCredential = { signature: 's', meetingNumber: '1', password: 'p' };
  const visit = {
    id: 'v',
    appointmentAt: Date.now() + 1_805_000,
    category: 'VIRTUAL',
    checkinAt: null,
    zoomCredential,
  };
  const list = (checkoutAt: number | null) =>
    act(
      async () =>
        void store.dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments: [{ ...visit, checkoutAt }] }),
    );
  renderIn(app, <HomeForGPContainer />);
  await list(null);
  expect(screen.getByText('Your visit will start in 30 minutes')).toBeOnTheScreen();
  await pass(5000);

  setPermission('camera', 'denied', 'granted');
  setPermission('microphone', 'denied', 'blocked');
  await press('Start Video call');
  await press('Got it');
  await press('I know how to set access');
  expect(playing.size).toBe(0);

  setPermission('microphone', 'granted');
  await press('Start Video call');
  expect([screen.queryAllByText(/Please hold briefly/).length, playing.size]).toEqual([1, 1]);
  await list(Date.now());
  expect([screen.queryAllByText(/Please hold briefly/).length, playing.size]).toEqual([0, 0]);
  expect(screen.getByText('Schedule a new visit')).toBeOnTheScreen();
});

test('each pop-up waits for the more urgent ones; Android gets no lesson on notifications', () => {
  const state = { ...createTestApp().store.getState() };
  const page: PageFlags = { displayTutorialPN: true, permissionPop: null, showModal: false };
  const add = (key: keyof typeof state, fields: object) =>
    Object.assign(state, { [key]: { ...state[key], ...fields } });
  const rising: [string, () => unknown][] = [
    ['signed', () => add('videoMeeting', { showSubmittedPop: true })],
    ['waiting', () => add('videoMeeting', { calling: true })],
    ['error', () => add('videoMeeting', { errorMessage: { title: '', description: '' } })],
    ['call clinic', () => Object.assign(page, { showModal: true })],
    ['blocked', () => Object.assign(page, { permissionPop: 'blocked' })],
    ['blocked', () => add('authorityStatus', { notificationStatus: 'denied', openAppCountsAfterLogin: 1 })],
    ['notifications', () => add('authorityStatus', { openAppCountsAfterLogin: 2 })],
    ['blocked', () => jest.spyOn(os, 'isAndroid').mockReturnValue(true)],
    ['update', () => add('appVersionCheck', { isNeeded: true, upgradeFlag: true })],
    ['update', () => add('videoMeeting', { consentEntry: { id: 'c', updatedConsent: true } })],
    ['consent', () => add('videoMeeting', { consentEntry: { id: 'c' } })],
  ];
  for (const [expected, change] of rising) {
    change();
    expect(duePopup(state, page)).toBe(expected);
  }
});
