import type { Storage } from '../storage';

const values = new Map<string, string>();
let failure: Error | null = null;

export const storage: Storage = {
  getItem: async (key) => {
    if (failure) throw failure;
    return values.get(key) ?? null;
  },
  setItem: async (key, value) => {
    if (failure) throw failure;
    values.set(key, value);
  },
  removeItem: async (key) => {
    values.delete(key);
  },
};

export const resetStorage = () => {
  values.clear();
  failure = null;
};

/** From now on every read and write fails, until null is given. */
export const failStorage = (error: Error | null) => {
  failure = error;
};

export const storedKeys = () => [...values.keys()];
