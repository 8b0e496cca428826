import type { Storage } from './storage';

/** A browser has no secure storage: secrets live as long as the tab does. */
export const secureStorage: Storage = {
  getItem: async (key) => sessionStorage.getItem(key),
  setItem: async (key, value) => sessionStorage.setItem(key, value),
  removeItem: async (key) => sessionStorage.removeItem(key),
};
