/*
 * Drives the chat's start-up, its two live transports and the sign-out on a simulated phone, with
 * doubles in place of the socket and the messaging service. The doubles record the clients that
 * the code under test creates, and the tests read those records beside the messages shown and the
 * requests made. A test starts the phone, makes something happen, lets pending work settle and
 * then compares. Faults given to the local back end delay or drop single answers.
 */
import { logout } from '#/auth/authSlice';
import { messagingClients, pushChannels } from '#/platform/doubles/messaging';
import { socketClients } from '#/platform/doubles/notificationSocket';
import { chatPhone, envelopeOf } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { setOnline } from '#/testing/measurementsTesting';
import { noticeChannelsOf } from '../../../local-backend/domains/chat';
import { initChatChannel, refresh } from './chatSlice';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));
afterEach(() => jest.useRealTimers());

/**
 * Closed clients stay in the record, so the open ones have to be picked out.
 */
const listening = () => messagingClients.filter(({ closed }) => !closed);

test('every element of a transmission counts, but for those of newer builds', async () => {
  const phone = chatPhone();
  await phone.start();
  phone.say('hello');
  const notice = { patient: '1002', publisher: '503' };
  // The first envelope demands a build far above the phone's and the second is a mere ACK. Neither
  // may fetch the message that already waits at the back end.
  phone.socket().onMessage?.([envelopeOf(notice, { ios: 1e9 }), envelopeOf({ ...notice, type: 'ACK' })]);
  await settled();
  expect(phone.shown()).toEqual([]);
  expect(phone.socket().onMessage?.([envelopeOf(notice), envelopeOf({ type: 'ACK' })])).toBe(true);
  await settled();
  expect(phone.shown()).toEqual(['hello']);
});

test.each(['TIMEOUT', 'AUTH_FAILED', 'failure'] as const)('after %s the messaging service takes over', async (end) => {
  const phone = chatPhone();
  await phone.start();
  expect(listening()).toEqual([]);
  phone.say('missed meanwhile');
  // A socket can end through either of two callbacks, onFailure or onTerminated, and both must
  // lead to the same takeover.
  if (end === 'failure') phone.socket().onFailure?.('Auth failed');
  else socketClients[0].terminate(end);
  const [{ listener, channels, keys }] = listening();
  expect([channels, keys.authKey]).toEqual([['notices-1002', '1002'], 'auth-1002']);
  expect(pushChannels.get('push-token')).toEqual(['notices-1002']);

  // The connection itself triggers the catch-up that brings the message sent while nothing was
  // listening.
  listener?.connected();
  await settled();
  const { payload: message, timestamp: timetoken } = phone.say('live');
  // The same timetoken arrives twice and must be shown once.
  for (const _ of ['once', 'again']) listener?.message({ channel: 'care-team-1002', message, timetoken });
  expect(phone.shown()).toEqual(['missed meanwhile', 'live']);

  await phone.dispatch(logout());
  expect([listening(), pushChannels.size]).toEqual([[], 0]);
});

test('sockets start three seconds apart, each ending the one before', async () => {
  const phone = chatPhone();
  await phone.start();
  // This refresh comes within three seconds of the first start, so it opens no second socket.
  phone.dispatch(refresh());
  await settled();
  expect(socketClients).toHaveLength(1);
  // Read after the first start, so the faked time lies at least 3000 ms beyond it, and the spacing
  // check lets the socket through.
  const later = Date.now() + 3000;
  const clock = jest.spyOn(Date, 'now').mockReturnValue(later);
  phone.dispatch(refresh());
  await settled();
  clock.mockRestore();
  expect(socketClients.map(({ endedBy }) => endedBy)).toEqual(['BY_SELF', undefined]);
});

test('start-ups that an empty list of channels repeats pause, and end', async () => {
  const phone = chatPhone({ stored: { mock: { isInternalService: false } } });
  noticeChannelsOf(phone.patient).length = 0;
  const startUps = () => phone.requests.filter((address) => address.includes('ChannelGroup')).length;
  // These three stay real, so that work queued through them still runs while the test moves the
  // timers.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  phone.dispatch(initChatChannel());
  await jest.advanceTimersByTimeAsync(2900);
  expect(startUps()).toBe(1);
  await jest.advanceTimersByTimeAsync(3_600_000);
  // The first start-up and one after each pause of 3, 10, 30 and 60 seconds make five; the rest of
  // the hour adds none.
  expect(startUps()).toBe(5);
});

test('a start-up that answers after the sign-out opens nothing', async () => {
  const phone = chatPhone();
  phone.backend.faults.add({ kind: 'late-answer', path: 'ChannelGroup', milliseconds: 40 });
  phone.backend.faults.add({ kind: 'delay', path: 'logout', milliseconds: 100 });
  phone.dispatch(initChatChannel());
  // The start-up was not awaited, so the sign-out begins while it is still under way.
  await phone.dispatch(logout());
  await settled();
  expect([socketClients, phone.chat().initialized]).toEqual([[], false]);
});

test.each([
  ['the network is back', false],
  ['mobile data takes over from a Wi-Fi', true],
])('a chat that could not start does so when %s', async (_, online) => {
  const phone = chatPhone({ online });
  phone.backend.faults.add({ kind: 'drop', path: 'ChannelGroup', times: 1 });
  phone.say('hello');
  await phone.start();
  expect(socketClients).toEqual([]);
  // In the second case the phone was online all along, so the change of connection type alone has
  // to bring the new start.
  setOnline(phone.app, true, 'cellular');
  await settled();
  expect([socketClients.length, phone.shown()]).toEqual([1, ['hello']]);
});
