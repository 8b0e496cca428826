import type { Storage } from './storage';

/** Shared by all tabs. Writes can fail: its size is limited. */
export const storage: Storage = {
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, value) => localStorage.setItem(key, value),
  removeItem: async (key) => localStorage.removeItem(key),
};
