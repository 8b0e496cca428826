import { failStorage, resetStorage, storage } from '#/platform/doubles/storage';
import { persistStore, type Vault } from './persistence';
import type { AppState } from './store';
import { createStoreOf, type PlainAction, type Reducer, type Store } from './store';

const openVault: Vault = { conceal: (_, slice) => slice, reveal: async (stored) => stored };

/** Two persisted slices and one that isn't. */
function makeStore() {
  const slice =
    (type: string): Reducer<{ value: number }> =>
    (state = { value: 0 }, action) =>
      action.type === (type as string) ? { value: state.value + 1 } : state;
  return createStoreOf({ tips: slice('TIP'), photo: slice('PHOTO'), keyboard: slice('TIP') }) as unknown as Store;
}
const dispatch = (store: Store, type: string) => store.dispatch({ type } as unknown as PlainAction);
const stateOf = (store: Store) => store.getState() as unknown as Record<keyof AppState, { value: number }>;

const start = (store: Store, vault = openVault) =>
  new Promise<ReturnType<typeof persistStore>>((resolve) => {
    const persistor = persistStore(store, vault, () => resolve(persistor));
  });

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

test('the next start has what was last written, without what isn’t persisted', async () => {
  const first = makeStore();
  const persistor = await start(first);
  dispatch(first, 'TIP');
  dispatch(first, 'TIP');
  await persistor.flush();

  const second = makeStore();
  await start(second);
  expect(stateOf(second)).toMatchObject({ tips: { value: 2 }, photo: { value: 0 }, keyboard: { value: 0 } });
});

test('initial states never replace what was stored', async () => {
  await storage.setItem('halvora:tips', '{"value":5}');
  const store = makeStore();
  const restored = start(store);
  dispatch(store, 'PHOTO');
  expect(await storage.getItem('halvora:tips')).toBe('{"value":5}');
  await restored;
  expect(stateOf(store).tips.value).toBe(5);
});

test('one damaged record costs only its own slice', async () => {
  await storage.setItem('halvora:tips', '{"value":');
  await storage.setItem('halvora:photo', '{"value":3}');
  const store = makeStore();
  await start(store);
  expect(stateOf(store)).toMatchObject({ tips: { value: 0 }, photo: { value: 3 } });
});

test.each([
  ['storage fails', () => failStorage(new Error('locked')), openVault],
  ['the secrets can’t be read', () => {}, { ...openVault, reveal: () => Promise.reject(new Error('locked')) }],
])('the start goes on when %s', async (_, breakIt, vault) => {
  breakIt();
  const store = makeStore();
  await start(store, vault);
  expect(stateOf(store).tips.value).toBe(0);
});

test('a failed write is made up for by the next change', async () => {
  const store = makeStore();
  const persistor = await start(store);
  failStorage(new Error('full'));
  dispatch(store, 'TIP');
  expect(await persistor.flush()).toBe(false);
  failStorage(null);
  dispatch(store, 'PHOTO');
  expect(await persistor.flush()).toBe(true);
  expect(await storage.getItem('halvora:tips')).toBe('{"value":1}');
});

test('a failed write is made up for after a pause, though nothing else happens', async () => {
  const store = makeStore();
  const persistor = await start(store);
  jest.useFakeTimers();
  failStorage(new Error('full'));
  dispatch(store, 'TIP');
  await persistor.flush();
  failStorage(null);
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  expect(await storage.getItem('halvora:tips')).toBe('{"value":1}');
});

test('a start writes only what has changed, which on a cheap phone takes long enough', async () => {
  await storage.setItem('halvora:tips', '{"value":5}');
  await storage.setItem('halvora:photo', '{"value":3}');
  const setItem = jest.spyOn(storage, 'setItem');
  const store = makeStore();
  const persistor = await start(store);
  dispatch(store, 'PHOTO');
  await persistor.flush();
  expect(setItem.mock.calls).toEqual([['halvora:photo', '{"value":4}']]);
  setItem.mockRestore();
});
