import { delay } from '#/lib/utilities';
import { createMessagingClient } from './messaging';

const mockSteps: string[] = [];

jest.mock('pubnub', () => {
  mockSteps.push('loaded');
  class Client {
    static LogLevel = {};
    push = { deleteDevice: () => new Promise((answer) => setTimeout(answer, 5)).then(() => mockSteps.push('removed')) };
    addListener() {}
    subscribe = () => mockSteps.push('subscribed');
    destroy = () => mockSteps.push('destroyed');
  }
  return { __esModule: true, default: Client };
});

const KEYS = { uuid: '1', publishKey: 'p', subscribeKey: 's', authKey: 'a' };

test('the library loads with the first request; a closed client subscribes to nothing, but ends its pushes', async () => {
  createMessagingClient(KEYS).close();
  await delay(1);
  expect(mockSteps).toEqual([]);

  const client = createMessagingClient(KEYS);
  client.subscribe(['channel'], { message() {}, connected() {} });
  const removal = client.removePushDevice('phone');
  client.close();
  expect(await removal).toEqual({ error: false });
  await delay(1);
  expect(mockSteps).toEqual(['loaded', 'removed', 'destroyed']);
});
