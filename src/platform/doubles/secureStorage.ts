import type { Storage } from '../storage';

const secrets = new Map<string, string>();

export const secureStorage: Storage = {
  getItem: async (key) => secrets.get(key) ?? null,
  setItem: async (key, value) => {
    secrets.set(key, value);
  },
  removeItem: async (key) => {
    secrets.delete(key);
  },
};

export const resetSecureStorage = () => secrets.clear();
