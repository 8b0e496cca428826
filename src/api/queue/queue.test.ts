import { resetStorage, storage } from '#/platform/doubles/storage';
import { persistStore } from '#/store/persistence';
import { type AppState, createStoreOf, type PlainAction, type Store } from '#/store/store';
import { load } from '../load';
import { abandonOpenRequests } from '../transport/openRequests';
import { NoAnswer } from '../transport/request';
import { createQueue } from './queue';

interface Letter {
  id: string;
  tried?: boolean;
}
type Definition = Partial<Parameters<typeof createQueue<Letter, string>>[0]>;

/** A slice of letters, which lies where the chat's would. */
function post(letters: Letter[], definition: Definition) {
  const told: string[] = [];
  const tell =
    (type: string) =>
    ({ id }: Letter) =>
      ({ type, id }) as unknown as PlainAction;
  const store = createStoreOf({
    auth: () => SIGNED_IN,
    netInfo: () => ONLINE,
    chat: (state = { letters }, action) => {
      const { type, id } = action as { type: string; id?: string };
      if (id && type !== 'promise') told.push(`${type} ${id}`);
      if (type === 'promise')
        return { letters: state.letters.map((each) => (each.id === id ? { id, tried: true } : each)) };
      return type === 'resolve' ? { letters: state.letters.filter((each) => each.id !== id) } : state;
    },
  } as Parameters<
    typeof createStoreOf<{ auth: object; netInfo: object; chat: { letters: Letter[] } }>
  >[0]) as unknown as Store;
  const queue = createQueue<Letter, string>({
    waiting: (state: AppState) => (state.chat as unknown as { letters: Letter[] }).letters,
    keyOf: ({ id }) => id,
    send: async () => 'sent',
    promise: tell('promise'),
    resolve: tell('resolve'),
    reject: tell('reject'),
    ...definition,
  });
  return { store, told, round: () => store.dispatch(queue.start()) };
}
const SIGNED_IN = { isLoggedIn: true };
const ONLINE = { isConnected: true };

beforeEach(resetStorage);

test.each([
  ['a first try asks nothing', false, async () => 'found', ['send'], 'resolve'],
  ['what has arrived isn’t sent again', true, async () => 'found', ['find'], 'resolve'],
  ['what hasn’t arrived is sent', true, async () => undefined, ['find', 'send'], 'resolve'],
  ['a refused search doesn’t hold it back', true, () => Promise.reject('{"code":500}'), ['find', 'send'], 'resolve'],
  ['an unanswered search does', true, () => Promise.reject(new NoAnswer('the connection broke')), ['find'], 'reject'],
])('%s', async (_, tried, find, expected, outcome) => {
  const calls: string[] = [];
  const { round, told } = post([{ id: 'a', tried }], {
    findSent: () => {
      calls.push('find');
      return find();
    },
    send: async () => String(calls.push('send')),
  });
  await round();
  expect([calls, told]).toEqual([expected, [`${outcome} a`]]);
});

test('storage knows of a try before it goes out', async () => {
  let stored: string | null = null;
  const { store, round } = post([{ id: 'a' }], {
    findSent: async () => undefined,
    send: async () => {
      stored = await storage.getItem('halvora:chat');
      return 'sent';
    },
  });
  const vault = { conceal: (_: unknown, slice: unknown) => slice, reveal: async () => ({}) };
  await new Promise<void>((resolve) => persistStore(store, vault, () => resolve()));
  await round();
  expect(stored).toContain('"tried":true');
});

test('an entry whose patient leaves during the search isn’t sent in the next one’s name', async () => {
  const send = jest.fn();
  const letters = [{ id: 'a', tried: true }];
  const { round, told } = post(letters, {
    waiting: () => letters,
    findSent: async () => {
      abandonOpenRequests();
      letters.pop();
      return undefined;
    },
    send,
  });
  await round();
  expect([send.mock.calls, told]).toEqual([[], []]);
});

test('one that never gets an answer keeps the others waiting for two rounds, and no longer', async () => {
  const { round, told } = post([{ id: 'a' }, { id: 'b' }, { id: 'c' }], {
    send: async ({ id }) => (id === 'a' ? Promise.reject(new NoAnswer('a gateway’s page')) : 'sent'),
  });
  for (let rounds = 0; rounds < 3; rounds += 1) await round();
  expect(told).toEqual(['reject a', 'reject a', 'reject a', 'resolve b', 'resolve c']);
});

test('a list that is loaded while a queue sends is asked again once, after the last entry', async () => {
  const letters = ['a', 'b', 'c', 'd'].map((id) => ({ id }));
  const answers: (() => void)[] = [];
  const send = () => new Promise<string>((resolve) => answers.push(() => resolve('sent')));
  const { store, round, told } = post(letters, { topic: 'symptoms', send });
  const turn = () => new Promise(setImmediate);
  const request = jest.fn(async () => {
    const held = told.length;
    await turn();
    await turn();
    return held;
  });
  const sending = round();
  const loading = store.dispatch(
    load({ topic: 'symptoms', request, resolve: (count) => ({ type: 'loaded', count }) as unknown as PlainAction }),
  );
  for (let sent = 0; sent < letters.length; sent += 1) {
    answers[sent]();
    await turn();
  }
  await Promise.all([sending, loading]);
  expect(await Promise.all(request.mock.results.map(({ value }) => value))).toEqual([0, 4]);
});
