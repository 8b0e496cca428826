import { WebSocketClient } from './notificationSocket';

class FakeSocket {
  static OPEN = 1;
  static all: FakeSocket[] = [];
  readyState = 0;
  sent: { type: string; ackSeq?: number }[] = [];
  onopen?: () => void;
  onclose?: (event: { code: number }) => void;
  onmessage?: (event: { data: string }) => void;

  constructor(readonly address: string) {
    FakeSocket.all.push(this);
  }
  send = (text: string) => this.sent.push(JSON.parse(text));
  close = () => Object.assign(this, { readyState: 3 });
  say = (frame: object) => this.onmessage?.({ data: JSON.stringify(frame) });
  getReady() {
    this.readyState = 1;
    this.onopen?.();
    this.say({ type: 'READY', initAckSeq: 10, connectTime: 1 });
    return this;
  }
}

const latest = () => FakeSocket.all[FakeSocket.all.length - 1];

function create(code = 200) {
  globalThis.fetch = (async () => ({ json: async () => ({ code, data: 'signed' }) })) as unknown as typeof fetch;
  const operation = { onMessage: jest.fn((_list: string[]) => true), onTerminated: jest.fn(), onFailure: jest.fn() };
  const client = new WebSocketClient({
    baseUrl: 'host',
    ssl: true,
    token: 't',
    connectionId: 'c',
    operation,
    timeout: { heartbeatCycle: 20 },
    mobileInfo: { phoneName: 'Ann & Bob #1' },
  });
  return { client, ...operation };
}

async function started() {
  const made = create();
  await made.client.start();
  return { ...made, socket: latest().getReady() };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  FakeSocket.all = [];
  globalThis.WebSocket = FakeSocket as unknown as typeof WebSocket;
});
afterEach(() => jest.useRealTimers());

test('the phone’s name does not cut the address', async () => {
  const { origin, searchParams } = new URL((await started()).socket.address);
  expect(origin).toBe('wss://host');
  expect(Object.fromEntries(searchParams)).toMatchObject({
    token: 'signed',
    phoneName: 'Ann & Bob #1',
    appBuildNumber: '1',
  });
});

test('transmissions are taken once and in order, whatever is repeated, skipped or unreadable', async () => {
  const { socket, onMessage } = await started();
  const transmit = (seq: number, payload = `["${seq}"]`) =>
    socket.say({ type: 'TRANSMISSION', seq, pre: seq - 1, payload });
  for (const seq of [11, 11, 13, 12, 11]) transmit(seq);
  socket.onmessage?.({ data: '{cut' });
  transmit(13, '[cut');
  onMessage.mockReturnValueOnce(false);
  for (const seq of [14, 15, 14]) transmit(seq);
  expect(onMessage.mock.calls.flat(2)).toEqual(['11', '12', '14', '14']);
  expect(socket.sent.map(({ ackSeq }) => ackSeq)).toEqual([11, 11, 12, 12, 13, 14]);
});

test('silence replaces the socket after a minute and ends the client after five', async () => {
  const { socket, onTerminated } = await started();
  jest.advanceTimersByTime(50_000);
  socket.say({ type: 'PONG' });
  jest.advanceTimersByTime(60_000);
  expect([FakeSocket.all.length, socket.sent.length]).toEqual([1, 5]);
  jest.advanceTimersByTime(5000);
  expect([FakeSocket.all.length, socket.readyState]).toEqual([2, 3]);
  socket.onclose?.({ code: 4001 });
  jest.advanceTimersByTime(235_000);
  expect(onTerminated).not.toHaveBeenCalled();
  jest.advanceTimersByTime(5000);
  expect([onTerminated.mock.calls, jest.getTimerCount()]).toEqual([[['TIMEOUT']], 0]);
});

test('a service that closes every socket at once is given up too', async () => {
  const { onTerminated } = await started();
  for (let waited = 0; waited <= 300; waited += 5) {
    latest().onclose?.({ code: 1006 });
    jest.advanceTimersByTime(5000);
  }
  expect(onTerminated.mock.calls).toEqual([['TIMEOUT']]);
});

test.each([
  ['AUTH_FAILED', (socket: FakeSocket) => socket.onclose?.({ code: 4001 })],
  ['REFRESH', (socket: FakeSocket) => socket.say({ type: 'TERMINATE' })],
  [
    'REFRESH',
    (socket: FakeSocket) => {
      socket.onclose?.({ code: 1006 });
      jest.advanceTimersByTime(5000);
      latest().getReady();
    },
  ],
])('the client ends once, with %s, and leaves no timer', async (reason, end) => {
  const { client, socket, onTerminated } = await started();
  end(socket);
  latest().onclose?.({ code: 4001 });
  client.terminate('BY_SELF');
  expect([onTerminated.mock.calls, jest.getTimerCount()]).toEqual([[[reason]], 0]);
});

test('no socket opens after a refusal, nor for a client that was ended while it signed in', async () => {
  const refused = create(401);
  await refused.client.start();
  expect(refused.onFailure).toHaveBeenCalledWith('Auth failed');
  const { client } = create();
  const starting = client.start();
  client.terminate('BY_SELF');
  await starting;
  expect([FakeSocket.all, jest.getTimerCount()]).toEqual([[], 0]);
});
