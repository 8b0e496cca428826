import * as analytics from '#/analytics/client';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { drawDialog, removeDialog } from '#/components/dialogs/dialogStore';
import { pendingNotifications, shownNotifications, tapShownNotification } from '#/platform/doubles/localNotifications';
import type { AppState } from '#/store/store';
import { createTestApp } from '#/testing/testApp';
import {
  clearAllRemoteNotifications,
  clearObsoletedNotifications,
  clearTimer,
  onTimerTick,
  onTimerTickBp,
  removeNotification,
  resetTimerBp,
  scheduleNotification,
  setTimer,
  setTimerBp,
} from './notificationsSlice';

const NOW = new Date(2025, 5, 4, 9, 0).getTime();
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const startApp = (stored: Parameters<typeof createTestApp>[0] = {}) => {
  const app = createTestApp({ auth: { isLoggedIn: true }, ...stored });
  app.store.dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'Home' });
  const { dispatch } = app.store;
  return { app, dispatch, notifications: () => app.store.getState().notifications };
};

const pending = () => [...pendingNotifications.values()].map(({ title, message, date }) => [title || message, +date]);
const firstId = (timers: AppState['notifications']['timers']) => Object.keys(timers)[0];

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  pendingNotifications.clear();
  shownNotifications.clear();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('the recheck comes after five minutes, and its tap opens the app where the home page asks for it', () => {
  const { app, dispatch, notifications } = startApp();
  initializePushNotificationAPI(app);
  app.navigation.navigate = jest.fn();
  dispatch(setTimerBp(0, 5, ''));
  const id = firstId(notifications().timersBp);
  expect(notifications()).toMatchObject({
    totalTimeBp: 5 * MINUTE,
    timersBp: { [id]: { id, expiresAt: NOW + 5 * MINUTE } },
    scheduledLocalNotificationIds: { [id]: NOW + 5 * MINUTE },
  });

  jest.advanceTimersByTime(5 * MINUTE - 1);
  expect(shownNotifications.size).toBe(0);
  jest.advanceTimersByTime(1);
  expect(shownNotifications.get(id)).toMatchObject({ title: 'Recheck_BP_title', message: 'Recheck_BP_description' });
  tapShownNotification(id);
  jest.advanceTimersByTime(HOUR);
  expect(app.navigation.navigate).not.toHaveBeenCalled();
  dispatch(onTimerTickBp(id));
  expect(notifications()).toMatchObject({ timersBp: {}, timerTickBp: true, scheduledLocalNotificationIds: {} });
});

test('a new blood pressure ends every recheck timer and no other', () => {
  const { dispatch, notifications } = startApp();
  dispatch(setTimer('2', '00', ''));
  dispatch(setTimerBp(0, 5));
  dispatch(setTimerBp(0, 5));
  expect(pendingNotifications.size).toBe(3);
  dispatch(resetTimerBp());
  expect(pending()).toEqual([[expect.stringContaining('blood sugar'), NOW + 2 * HOUR]]);
  dispatch(clearTimer(firstId(notifications().timers)));
  expect(pendingNotifications.size).toBe(0);
  expect(notifications()).toMatchObject({ timers: {}, timersBp: {}, scheduledLocalNotificationIds: {} });
});

test.each<[string, Parameters<typeof createTestApp>[0], 'Home' | 'Chat', boolean, boolean]>([
  ['on the open home page the pop-up takes the place of the notification', {}, 'Home', true, false],
  ['elsewhere the notification comes, and the pop-up on return', {}, 'Chat', true, true],
  ['behind a congratulation the notification comes', { tasks: { congratsMessage: {} as never } }, 'Home', false, true],
])('a timer runs out: %s', (_case, stored, routeName, popUp, notified) => {
  const { dispatch, notifications } = startApp(stored);
  dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName });
  dispatch(setTimer(0, 1));
  dispatch(setTimerBp(0, 1));
  dispatch(onTimerTick(firstId(notifications().timers)));
  dispatch(onTimerTickBp(firstId(notifications().timersBp)));
  expect(notifications()).toMatchObject({ timers: {}, timersBp: {}, timerTick: popUp, timerTickBp: popUp });
  jest.advanceTimersByTime(MINUTE);
  expect(shownNotifications.size).toBe(notified ? 2 : 0);
});

test('a timer that runs out behind a dialogue rings, and its pop-up comes after the dialogue', () => {
  const { dispatch, notifications } = startApp();
  dispatch(setTimerBp(0, 5));
  drawDialog('rating', 'shown', { content: null, isAlert: false, animation: 'fade', goBack() {}, leave() {} });
  dispatch(onTimerTickBp(firstId(notifications().timersBp)));
  removeDialog('rating');
  expect(notifications().timerTickBp).toBe(true);
  expect(pendingNotifications.size).toBe(1);
});

test('a timer that runs out while the app is being left rings', () => {
  const { dispatch, notifications } = startApp();
  dispatch(setTimerBp(0, 5));
  dispatch({ type: 'APP_STATE::APP_STATE_CHANGE', appState: 'background' });
  dispatch(onTimerTickBp(firstId(notifications().timersBp)));
  expect(notifications().timerTickBp).toBe(true);
  expect(pendingNotifications.size).toBe(1);
  // Measured meanwhile, by another way than the pop-up's.
  dispatch(resetTimerBp());
  expect(notifications().timerTickBp).toBe(false);
});

test('a timer that runs out behind the open menu shows no pop-up', () => {
  const { dispatch, notifications } = startApp();
  dispatch(setTimer(0, 1));
  dispatch({ type: 'NAV_SERVICE::SHOW_TAB_BAR_MODAL' });
  dispatch(onTimerTick(firstId(notifications().timers)));
  expect(notifications()).toMatchObject({ timers: {}, timerTick: false });
  expect(pendingNotifications.size).toBe(1);
});

test('opening the chat schedules the timers anew, at the same time and length, and leaves visit reminders alone', () => {
  const { dispatch, notifications } = startApp();
  dispatch(setTimer(2, 0));
  dispatch(setTimerBp(0, 5));
  dispatch(scheduleNotification(NOW + HOUR, 'Your visit', '5 minutes'));
  const [before, idsBefore] = [pending(), [...pendingNotifications.keys()]];
  jest.advanceTimersByTime(MINUTE);
  dispatch(clearAllRemoteNotifications());
  expect(pending().sort()).toEqual(before.sort());
  expect([...pendingNotifications.keys()].filter((id) => idsBefore.includes(id))).toHaveLength(1);
  expect(notifications()).toMatchObject({ totalTime: 2 * HOUR, totalTimeBp: 5 * MINUTE });
});

describe('visit reminders', () => {
  const track = () => jest.spyOn(analytics, 'trackWithProperties');

  test('each is scheduled once, and removed by its time and kind', () => {
    const events = track();
    const { dispatch, notifications } = startApp();
    events.mockClear();
    dispatch(scheduleNotification(NOW + HOUR, 'Soon', '5 minutes'));
    dispatch(scheduleNotification(NOW + HOUR, 'Soon', '5 minutes'));
    expect(pending()).toEqual([['Soon', NOW + HOUR]]);
    dispatch(removeNotification(NOW + HOUR, 'Soon', '10 minutes'));
    expect(pendingNotifications.size).toBe(1);
    dispatch(removeNotification(NOW + HOUR, 'Soon', '5 minutes'));
    expect(pendingNotifications.size).toBe(0);
    expect(notifications()).toMatchObject({ scheduledNotifications: [], scheduledLocalNotificationIds: {} });
    expect(events.mock.calls.map(([event]) => event)).toEqual([
      'EVENT_SCHEDULE_NOTIFICATION',
      'EVENT_REMOVE_NOTIFICATION',
    ]);
  });

  test('a later visit takes the place of the one before', () => {
    const { dispatch } = startApp();
    dispatch(scheduleNotification(NOW + HOUR, 'Old, in 10 minutes', '10 minutes'));
    dispatch(scheduleNotification(NOW + 2 * HOUR, 'New, in 10 minutes', '10 minutes'));
    expect(pending()).toEqual([['New, in 10 minutes', NOW + 2 * HOUR]]);
    dispatch(scheduleNotification(NOW + 24 * HOUR, 'Tomorrow', '1 days'));
    expect(pending()).toEqual([['Tomorrow', NOW + 24 * HOUR]]);
    dispatch(clearObsoletedNotifications());
    expect(pendingNotifications.size).toBe(0);
  });

  test('the tap on the last one brings up the visit', () => {
    const { app, dispatch, notifications } = startApp();
    initializePushNotificationAPI(app);
    dispatch(scheduleNotification(NOW + HOUR, 'Soon', '5 minutes'));
    jest.advanceTimersByTime(HOUR);
    tapShownNotification(notifications().scheduledNotifications[0].id);
    expect(app.store.getState().videoMeeting.promptAppointmentPop).toBe(true);
  });
});

test('after a restart the recheck still runs, and an ended blood-sugar timer is gone', () => {
  const entry = (id: string, expiresAt: number) => ({ [id]: { id, expiresAt } });
  const { notifications } = startApp({
    notifications: {
      timers: { ...entry('1', NOW - 1), ...entry('2', NOW + HOUR) },
      timersBp: entry('3', NOW - 1),
      registrationToken: 'token',
      showLoggedMessage: true,
    },
  });
  expect(notifications()).toMatchObject({
    timers: entry('2', NOW + HOUR),
    timersBp: entry('3', NOW - 1),
    registrationToken: 'token',
    showLoggedMessage: false,
    scheduledNotifications: [],
  });
});

test('a blood-sugar timer that ended before the restart leaves no notification and no id behind', () => {
  const before = startApp();
  before.dispatch(setTimer(0, 1));
  expect(pendingNotifications.size).toBe(1);
  jest.setSystemTime(NOW + 2 * MINUTE);
  const { notifications } = startApp({ notifications: before.notifications() });
  expect(notifications().scheduledLocalNotificationIds).toEqual({});
  expect(pendingNotifications.size).toBe(0);
});

test('what the phone has forgotten meanwhile comes all the same', () => {
  const before = startApp();
  before.dispatch(setTimer(1, 0));
  before.dispatch(setTimerBp(0, 5));
  before.dispatch(scheduleNotification(NOW + HOUR, 'Soon', '10 minutes'));
  const scheduled = new Map(pendingNotifications);
  pendingNotifications.clear();
  startApp({ notifications: before.notifications() });
  expect(pendingNotifications).toEqual(scheduled);
});

test('nothing that the phone shows or holds for a patient who signs out reaches the next one', () => {
  const { dispatch, notifications } = startApp();
  dispatch({ type: 'NOTIFICATIONS::ON_REGISTER', token: 'token' });
  const initial = notifications();
  dispatch(setTimer(0, 1));
  dispatch(setTimerBp(0, 5));
  dispatch(scheduleNotification(NOW + HOUR, 'Soon', '5 minutes'));
  dispatch({ type: 'NOTIFICATIONS::SHOW_LOG_MEDICATION_POPUP' });
  jest.advanceTimersByTime(MINUTE);
  shownNotifications.set('push', { id: 'push', title: '', message: 'Time for your medication', date: new Date() });
  expect(shownNotifications.size).toBe(2);
  dispatch({ type: 'APP::LOGOUT_RESET' });
  expect([pendingNotifications.size, shownNotifications.size]).toEqual([0, 0]);
  expect(notifications()).toEqual(initial);
});
