import { Platform } from 'react-native';
import { settled } from '#/testing/localBackend';

const { setAppBadge } = jest.requireActual('./appBadge') as typeof import('./appBadge');

/** What the phone shows, by id. */
const mockTray = new Map<string, string>();
const mockIcon = { count: 0, isAndroids: false };

jest.mock('expo-notifications', () => ({
  getPresentedNotificationsAsync: async () =>
    [...mockTray].map(([identifier, body]) => ({ request: { identifier, content: { body } } })),
  dismissNotificationAsync: async (id: string) => void mockTray.delete(id),
  // Android's launchers never hear of a 0: all notifications go in its place.
  setBadgeCountAsync: async (count: number) => {
    if (mockIcon.isAndroids && count === 0) mockTray.clear();
    else mockIcon.count = count;
  },
}));

afterEach(() => jest.restoreAllMocks());

test.each(['android', 'ios'] as const)(
  'on %s, reading the chat leaves no number and every reminder',
  async (system) => {
    jest.replaceProperty(Platform, 'OS', system);
    mockIcon.isAndroids = system === 'android';
    mockTray.set('recheck', 'Time to recheck your blood pressure');
    mockTray.set('chat', 'You have a new message!');
    setAppBadge(2);
    await settled();
    expect(mockTray.size).toBe(2);
    setAppBadge(0);
    await settled();
    expect(mockIcon.count).toBe(0);
    expect(mockTray.has('recheck')).toBe(true);
    // There the number is that of the notifications.
    if (system === 'android') expect(mockTray.has('chat')).toBe(false);
  },
);
