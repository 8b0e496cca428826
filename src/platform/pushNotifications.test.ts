import type * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';
import { settled } from '#/testing/localBackend';
import { configurePush, type NotificationRecord } from './pushNotifications';

const phone = {
  startedBy: null as Notifications.NotificationResponse | null,
  onReceived: (_notification: Notifications.Notification) => {},
  onTap: (_response: Notifications.NotificationResponse) => {},
  onToken: (_token: Notifications.DevicePushToken) => {},
  handler: null as Notifications.NotificationHandler | null,
  shown: [] as unknown[],
};
const mockQuestion = { answer: async () => ({}) };

jest.mock('expo-notifications', () => ({
  AndroidImportance: { HIGH: 6 },
  setNotificationHandler: (handler: typeof phone.handler) => {
    phone.handler = handler;
  },
  setNotificationChannelAsync: async () => null,
  requestPermissionsAsync: () => mockQuestion.answer(),
  getDevicePushTokenAsync: async () => ({ type: 'ios', data: 'first' }),
  getLastNotificationResponse: () => phone.startedBy,
  clearLastNotificationResponse: () => {},
  addNotificationReceivedListener: (listener: typeof phone.onReceived) => {
    phone.onReceived = listener;
  },
  addNotificationResponseReceivedListener: (listener: typeof phone.onTap) => {
    phone.onTap = listener;
  },
  scheduleNotificationAsync: async (request: Notifications.NotificationRequestInput) => {
    phone.shown.push(request.identifier);
    // What is to be shown at once is received like any other.
    phone.onReceived({ request } as unknown as Notifications.Notification);
  },
  addPushTokenListener: (listener: typeof phone.onToken) => {
    phone.onToken = listener;
  },
}));

const payload = { title: 'notifyProgramChanged', visitId: '7' };

/** A push as the framework reports it on either system. */
const push = (identifier: string, data: object = payload, notification: object | null = {}) =>
  ({
    request: {
      identifier,
      content: { title: 'Halvora', body: 'Your plan has changed', data: {} },
      trigger: { type: 'push', payload: { aps: {}, ...data }, remoteMessage: { data, notification } },
    },
  }) as unknown as Notifications.Notification;

function configure(silentTitle = '') {
  const received: NotificationRecord[] = [];
  const tokens: string[] = [];
  configurePush({
    onNotification: (notification) => received.push(notification),
    onRegister: ({ token }) => tokens.push(token),
    isSilent: ({ title, data }) => (data?.title ?? title) === silentTitle,
    permissions: { alert: true, badge: true, sound: true },
    popInitialNotification: true,
    requestPermissions: true,
  });
  return { received, tokens };
}

afterEach(() => {
  jest.restoreAllMocks();
  phone.startedBy = null;
});

test("iOS keeps the payload in data, Android at the record's top", () => {
  const ios = configure().received;
  phone.onReceived(push('1'));
  expect(ios).toEqual([
    expect.objectContaining({
      id: '1',
      userInteraction: false,
      message: 'Your plan has changed',
      data: { aps: {}, ...payload },
    }),
  ]);

  jest.replaceProperty(Platform, 'OS', 'android');
  const android = configure().received;
  phone.onReceived(push('2'));
  expect(android).toEqual([{ id: '2', userInteraction: false, message: 'Your plan has changed', ...payload }]);
});

test('a push that Android itself has shown keeps all but its text', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { received } = configure();
  const data = { 'google.message_id': '3', messageType: 'MSR', msrId: 'report-7' };
  const request = { identifier: '3', content: { title: null, data }, trigger: { type: 'push', channelId: null } };
  phone.onTap({ notification: { request } } as unknown as Notifications.NotificationResponse);
  expect(received).toEqual([{ id: '3', userInteraction: true, ...data }]);
});

test('Android leaves a push of data alone to the app, which has it shown, and hears of it once', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { received } = configure('notifyProgramChanged');
  const reminder = { messageType: 'MEDICATION_REMINDER', scheduledTs: '1749027600000' };
  phone.onReceived(push('4', reminder, null));
  phone.onReceived(push('5', payload, null));
  expect(phone.shown).toEqual(['4']);
  expect(received).toEqual([
    { id: '4', userInteraction: false, title: 'Halvora', message: 'Your plan has changed', ...reminder },
    expect.objectContaining({ id: '5', ...payload }),
  ]);
});

test('the tap that started the app is delivered once, also when the phone reports it again', () => {
  phone.startedBy = { notification: push('1') } as Notifications.NotificationResponse;
  const { received } = configure();
  phone.onTap(phone.startedBy);
  expect(received).toEqual([expect.objectContaining({ id: '1', userInteraction: true })]);
});

test('each tap counts, also on a notification that has taken the place of an earlier one', () => {
  const { received } = configure();
  for (const date of [1, 2])
    phone.onTap({ notification: { ...push('chat'), date } } as Notifications.NotificationResponse);
  expect(received).toHaveLength(2);
});

test('a token is handed over at the start and when it changes', async () => {
  const { tokens } = configure();
  await settled();
  for (const data of ['first', 'second']) phone.onToken({ type: 'ios', data });
  expect(tokens).toEqual(['first', 'second']);
});

test.each([
  ['stays open', () => new Promise<never>(() => {})],
  ['fails', () => Promise.reject(new Error('Notifications are not allowed'))],
])('a token is there although the question about notifications %s', async (_case, answer) => {
  jest.spyOn(mockQuestion, 'answer').mockImplementation(answer);
  jest.spyOn(console, 'log').mockImplementation();
  const { tokens } = configure();
  await settled();
  expect(tokens).toEqual(['first']);
});

test.each([
  ['android', payload.title, false],
  ['ios', payload.title, false],
  ['ios', 'another title', true],
] as const)('on %s, with "%s" silent, banner, sound and badge are %s', async (system, silentTitle, shown) => {
  jest.replaceProperty(Platform, 'OS', system);
  configure(silentTitle);
  expect(await phone.handler?.handleNotification(push('1'))).toEqual({
    shouldShowBanner: shown,
    shouldShowList: shown,
    shouldPlaySound: shown,
    shouldSetBadge: shown,
  });
});
