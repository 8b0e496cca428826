/*
 * Runs the session store and the phone's id against a keychain held in memory, to show that both
 * can still be read once the phone is locked. The replaced expo-secure-store works on the shared
 * mockKeychain, which the test also empties, fills and locks by hand. Everything is written while
 * it is unlocked, and only then is it locked and read again.
 */
import { phoneIdentity } from './deviceInformation';
import { secureStorage } from './secureStorage';

interface Options {
  keychainService?: string;
  keychainAccessible?: string;
}

/** An iPhone's keychain: what was first stored for an unlocked phone can't be read on a locked one, whatever came later. */
const mockKeychain = { isLocked: false, entries: new Map<string, { value: string; accessible?: string }>() };

jest.mock('expo-secure-store', () => {
  const placeOf = (key: string, options: Options = {}) => `${options.keychainService}/${key}`;
  const read = (key: string, options?: Options) => {
    const entry = mockKeychain.entries.get(placeOf(key, options));
    // A missing entry gives null even on a locked phone. An existing one throws unless its
    // accessibility begins with these words.
    if (entry && mockKeychain.isLocked && !entry.accessible?.startsWith('after first unlock')) {
      throw new Error('User interaction is not allowed.');
    }
    return entry?.value ?? null;
  };
  const write = (key: string, value: string, options?: Options) => {
    const place = placeOf(key, options);
    // The order of the spreads matters: an accessibility already stored replaces the one given
    // now, while the value, coming last, is always the new one.
    mockKeychain.entries.set(place, {
      accessible: options?.keychainAccessible,
      ...mockKeychain.entries.get(place),
      value,
    });
  };
  return {
    AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: 'after first unlock, on this device',
    getItem: read,
    setItem: write,
    getItemAsync: async (key: string, options?: Options) => read(key, options),
    setItemAsync: async (...given: Parameters<typeof write>) => write(...given),
    deleteItemAsync: async (key: string, options?: Options) => void mockKeychain.entries.delete(placeOf(key, options)),
  };
});
jest.mock('expo-file-system', () => ({ Paths: {} }));

test.each([false, true])(
  'a push on a locked phone finds session and phone’s id (an older build’s: %s)',
  async (isOld) => {
    mockKeychain.isLocked = false;
    mockKeychain.entries.clear();
    if (isOld) {
      // Without options the service is undefined, so these lie at places such as
      // undefined/session. They have no accessibility, and reading them on a locked phone throws.
      for (const key of ['session', 'deviceId']) mockKeychain.entries.set(`undefined/${key}`, { value: `old ${key}` });
      expect([await secureStorage.getItem('session'), phoneIdentity().deviceId]).toEqual([
        'old session',
        'old deviceId',
      ]);
    }
    await secureStorage.setItem('session', 'token');
    const { deviceId } = phoneIdentity();
    mockKeychain.isLocked = true;
    expect(await secureStorage.getItem('session')).toBe('token');
    expect(phoneIdentity().deviceId).toBe(deviceId);
    await secureStorage.removeItem('session');
    expect(await secureStorage.getItem('session')).toBeNull();
  },
);
