import { settled } from '#/testing/localBackend';
import { createMessagingClient } from './messaging';

const mockSteps: string[] = [];
const mockLibrary = { isAtHand: true };

jest.mock('pubnub', () => {
  mockSteps.push('loaded');
  class Client {
    static LogLevel = {};
    push = { deleteDevice: () => new Promise((answer) => setTimeout(answer, 5)).then(() => mockSteps.push('removed')) };
    addListener() {}
    subscribe = () => mockSteps.push('subscribed');
    destroy = () => mockSteps.push('destroyed');
  }
  return {
    __esModule: true,
    get default() {
      if (!mockLibrary.isAtHand) throw new Error('off line');
      return Client;
    },
  };
});

const KEYS = { uuid: '1', publishKey: 'p', subscribeKey: 's', authKey: 'a' };

test('the library loads with the first request; a closed client subscribes to nothing, but ends its pushes', async () => {
  createMessagingClient(KEYS).close();
  await settled();
  expect(mockSteps).toEqual([]);

  const client = createMessagingClient(KEYS);
  client.subscribe(['channel'], { message() {}, connected() {} });
  const removal = client.removePushDevice('phone');
  client.close();
  expect(await removal).toEqual({ error: false });
  await settled();
  expect(mockSteps).toEqual(['loaded', 'removed', 'destroyed']);
});

test('a library that could not be fetched is asked for again, until the client is closed', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
  mockLibrary.isAtHand = false;
  const [kept, closed] = [createMessagingClient(KEYS), createMessagingClient(KEYS)];
  for (const client of [kept, closed]) client.subscribe(['channel'], { message() {}, connected() {} });
  await jest.advanceTimersByTimeAsync(5000);
  closed.close();

  mockSteps.length = 0;
  mockLibrary.isAtHand = true;
  await jest.advanceTimersByTimeAsync(5000);
  expect(mockSteps).toEqual(['subscribed']);
  jest.useRealTimers();
});
