import * as SecureStore from 'expo-secure-store';
import type { Storage } from './storage';

/**
 * A push may start the app while the phone is locked, and the session must be there then, too. Older builds kept their
 * entries under the package's own service, and an iPhone lets nobody change when one can be read.
 */
export const WHILE_LOCKED = {
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  keychainService: 'halvora',
};

/** For secrets: the phone's keychain or keystore. Small values only; on iOS they survive an uninstall. */
export const secureStorage: Storage = {
  getItem: async (key) => (await SecureStore.getItemAsync(key, WHILE_LOCKED)) ?? SecureStore.getItemAsync(key),
  async setItem(key, value) {
    await SecureStore.setItemAsync(key, value, WHILE_LOCKED);
    await SecureStore.deleteItemAsync(key);
  },
  async removeItem(key) {
    await SecureStore.deleteItemAsync(key, WHILE_LOCKED);
    await SecureStore.deleteItemAsync(key);
  },
};
