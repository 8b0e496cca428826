import { phoneIdentity } from './deviceInformation';
import { secureStorage } from './secureStorage';

/** An iPhone's keychain: what was stored for an unlocked phone can't be read on a locked one. */
const mockKeychain = { isLocked: false, entries: new Map<string, { value: string; accessible?: string }>() };

jest.mock('expo-secure-store', () => {
  const read = (key: string) => {
    const entry = mockKeychain.entries.get(key);
    if (mockKeychain.isLocked && !entry?.accessible?.startsWith('after first unlock')) {
      throw new Error('User interaction is not allowed.');
    }
    return entry?.value ?? null;
  };
  const write = (key: string, value: string, options?: { keychainAccessible?: string }) => {
    mockKeychain.entries.set(key, { value, accessible: options?.keychainAccessible });
  };
  return {
    AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: 'after first unlock, on this device',
    getItem: read,
    setItem: write,
    getItemAsync: async (key: string) => read(key),
    setItemAsync: async (...given: Parameters<typeof write>) => write(...given),
  };
});
jest.mock('expo-file-system', () => ({ Paths: {} }));

test('a push that starts the app on a locked phone finds the session and the phone’s id', async () => {
  await secureStorage.setItem('session', 'token');
  const { deviceId } = phoneIdentity();
  mockKeychain.isLocked = true;
  expect(await secureStorage.getItem('session')).toBe('token');
  expect(phoneIdentity().deviceId).toBe(deviceId);
});
