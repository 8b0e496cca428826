import AsyncStorage from '@react-native-async-storage/async-storage';

export interface Storage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

/** The phone's key-value store. Writes can fail: its size is limited. */
export const storage: Storage = AsyncStorage;
