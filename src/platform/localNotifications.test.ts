import { settled } from '#/testing/localBackend';
import type { shownAlerts } from './doubles/alert';
import type { NotificationRecord } from './pushNotifications';

const calls: unknown[][] = [];
const called =
  (name: string, error?: string) =>
  async (...given: unknown[]) => {
    calls.push([name, ...given]);
    if (error) throw new Error(error);
  };
jest.mock('expo-notifications', () => ({
  SchedulableTriggerInputTypes: { DATE: 'date' },
  scheduleNotificationAsync: (request: { identifier: string }) =>
    called('schedule', request.identifier === 'refused' ? 'No permission' : undefined)(request),
  cancelScheduledNotificationAsync: called('cancel'),
  dismissNotificationAsync: called('dismiss'),
}));
jest.mock('./alert', () => jest.requireActual('./doubles/alert'));

const MINUTE = 60_000;
const NOW = new Date(2025, 5, 4, 9).getTime();

/** What a tab runs once the page has loaded. Timers of the page before are gone. */
function loadPage(now = Date.now()) {
  jest.clearAllTimers();
  jest.setSystemTime(now);
  jest.resetModules();
  const page = require('./localNotifications.web') as typeof import('./localNotifications.web');
  const delivered: NotificationRecord[] = [];
  page.watchLocalNotifications((notification) => delivered.push(notification));
  const alerts = () => (require('./doubles/alert') as { shownAlerts: typeof shownAlerts }).shownAlerts;
  return { ...page, delivered, alerts };
}

const recheck = (minutes: number, id = '7') => ({
  id,
  title: 'Recheck',
  message: 'Tap here',
  date: new Date(NOW + minutes * MINUTE),
});

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  const kept = new Map<string, string>();
  Object.assign(globalThis, {
    localStorage: {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, text: string) => kept.set(key, text),
    },
  });
});
afterEach(() => {
  jest.useRealTimers();
  Reflect.deleteProperty(globalThis, 'localStorage');
  Reflect.deleteProperty(globalThis, 'Notification');
});

test('a phone keeps it under its id, and a refusal holds up nothing', async () => {
  jest.useRealTimers();
  const { scheduleLocalNotification, cancelLocalNotification } = jest.requireActual('./localNotifications');
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  scheduleLocalNotification(recheck(5, 'refused'));
  scheduleLocalNotification(recheck(5));
  cancelLocalNotification('7');
  await settled();
  expect(calls).toEqual([
    ['schedule', expect.objectContaining({ identifier: 'refused' })],
    [
      'schedule',
      {
        identifier: '7',
        content: expect.objectContaining({ title: 'Recheck', body: 'Tap here' }),
        trigger: { type: 'date', date: new Date(NOW + 5 * MINUTE), channelId: 'default' },
      },
    ],
    ['cancel', '7'],
    ['dismiss', '7'],
  ]);
  expect(warn).toHaveBeenCalledTimes(1);
  warn.mockRestore();
});

test('in a browser a notification outlives a reload, and without permission the app itself shows it', () => {
  loadPage().scheduleLocalNotification(recheck(5));
  jest.advanceTimersByTime(4 * MINUTE);
  const { alerts, delivered } = loadPage();
  expect(alerts()).toEqual([]);
  jest.advanceTimersByTime(2 * MINUTE);
  expect(alerts()).toMatchObject([{ title: 'Recheck', message: 'Tap here' }]);
  alerts()[0].buttons?.[0].onPress?.();
  expect(delivered).toMatchObject([
    { id: '7', userInteraction: false },
    { id: '7', userInteraction: true },
  ]);
  expect(loadPage().alerts()).toEqual([]);
});

test.each([
  ['cancelled', recheck(5), 10],
  ['far ahead', recheck(60 * 24 * 60, '8'), 10],
])('one that is %s does not come', (_case, notification, minutes) => {
  const { alerts, scheduleLocalNotification, cancelLocalNotification } = loadPage();
  scheduleLocalNotification(notification);
  cancelLocalNotification('7');
  jest.advanceTimersByTime(minutes * MINUTE);
  expect(alerts()).toEqual([]);
});

test('one that fell due while the app was closed comes soon after, or not at all', () => {
  const { scheduleLocalNotification } = loadPage();
  scheduleLocalNotification(recheck(5));
  scheduleLocalNotification(recheck(25, '8'));
  const { delivered } = loadPage(NOW + 30 * MINUTE);
  jest.advanceTimersByTime(MINUTE);
  expect(delivered.map(({ id }) => id)).toEqual(['8']);
});

test('with permission the browser shows it, and a cancellation takes it away', () => {
  const close = jest.fn();
  const shown: unknown[] = [];
  class BrowserNotification {
    static permission = 'granted';
    close = close;
    constructor(...given: unknown[]) {
      shown.push(given);
    }
  }
  Object.assign(globalThis, { Notification: BrowserNotification });
  const { alerts, scheduleLocalNotification, cancelLocalNotification } = loadPage();
  scheduleLocalNotification(recheck(5));
  jest.advanceTimersByTime(6 * MINUTE);
  expect(shown).toEqual([['Recheck', { body: 'Tap here', tag: '7' }]]);
  expect(alerts()).toEqual([]);
  cancelLocalNotification('7');
  expect(close).toHaveBeenCalled();
});
