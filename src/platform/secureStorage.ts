import * as SecureStore from 'expo-secure-store';
import type { Storage } from './storage';

/** For secrets: the phone's keychain or keystore. Small values only; on iOS they survive an uninstall. */
export const secureStorage: Storage = {
  getItem: (key) => SecureStore.getItemAsync(key),
  setItem: (key, value) => SecureStore.setItemAsync(key, value),
  removeItem: (key) => SecureStore.deleteItemAsync(key),
};
