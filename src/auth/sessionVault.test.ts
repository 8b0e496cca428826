/*
 * Plays whole restarts of the app against doubles of plain and secure storage. The doubles outlive
 * a store, so a second `startApp` after `signInAndClose` finds what the first store wrote, and its
 * auth slice shows what `sessionVault` made of it. Changing secure storage between the two starts
 * gives the cases in which the session must not come back.
 */
import { resetSecureStorage, secureStorage } from '#/platform/doubles/secureStorage';
import { resetStorage, storage } from '#/platform/doubles/storage';
import { persistStore } from '#/store/persistence';
import { createTestApp } from '#/testing/testApp';
import type { AuthState } from './authSlice';
import { sessionVault } from './sessionVault';

const session = {
  isLoggedIn: true,
  user: { id: 'maria-id', username: 'maria' },
  lastLoggedInUserId: 'maria-id',
  sessionCredentials: { sessionToken: 'secret-token' },
  chatInfo: { authKey: 'secret-key' },
};

/** A start of the app with what lies on the phone. */
async function startApp() {
  const { store } = createTestApp();
  const persistor = await new Promise<ReturnType<typeof persistStore>>((resolve) => {
    // The callback reads `restoring`, so it has to run after `persistStore` has returned; called
    // during that call it would throw.
    const restoring = persistStore(store, sessionVault, () => resolve(restoring));
  });
  return { store, auth: () => store.getState().auth, persistor };
}

async function signInAndClose() {
  const { store, persistor } = await startApp();
  // Puts the session into the state without a request. The awaited flush then makes sure that it
  // is written before the next start reads it.
  store.dispatch({ type: 'persist/REHYDRATE', payload: { auth: session as AuthState } });
  await persistor.flush();
}

beforeEach(() => {
  resetStorage();
  resetSecureStorage();
});

test('a restart brings the session back, and plain storage never holds its secrets', async () => {
  await signInAndClose();
  expect(await storage.getItem('halvora:auth')).toContain('maria-id');
  // Both secret values of the fixture contain 'secret', so this one check covers the token and the
  // chat's key.
  expect(await storage.getItem('halvora:auth')).not.toContain('secret');
  expect((await startApp()).auth()).toMatchObject(session);
});

test.each([
  ['a phone restored from a backup has no secrets', () => resetSecureStorage()],
  ['the secrets are damaged', () => secureStorage.setItem('halvora-session', '{')],
  [
    'the secrets are another patient’s',
    () => secureStorage.setItem('halvora-session', JSON.stringify({ ...session, userId: 'james-id' })),
  ],
])('nobody is signed in when %s', async (_, change) => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  await signInAndClose();
  await change();
  expect((await startApp()).auth()).toMatchObject({
    isLoggedIn: false,
    sessionCredentials: {},
    lastLoggedInUserId: 'maria-id',
  });
});
