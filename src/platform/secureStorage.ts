import * as SecureStore from 'expo-secure-store';
import type { Storage } from './storage';

/** A push may start the app while the phone is locked, and the session must be there then, too. */
export const WHILE_LOCKED = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** For secrets: the phone's keychain or keystore. Small values only; on iOS they survive an uninstall. */
export const secureStorage: Storage = {
  getItem: (key) => SecureStore.getItemAsync(key),
  setItem: (key, value) => SecureStore.setItemAsync(key, value, WHILE_LOCKED),
  removeItem: (key) => SecureStore.deleteItemAsync(key),
};
