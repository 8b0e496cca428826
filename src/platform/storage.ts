import { defaultDatabaseDirectory } from 'expo-sqlite';
import { AsyncStorage as database } from 'expo-sqlite/kv-store';
import { backups } from './files';

export interface Storage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

/** The phone's key-value store. Writes can fail: the phone may be full. */
export const storage: Storage = {
  // In one step: a restart of the app between those of `getItem` would leave Android's store locked.
  getItem: async (key) => database.getItemSync(key),
  async setItem(key, value) {
    await database.setItem(key, value);
    // The store's folder lies among the documents, which an iPhone backs up.
    await backups
      ?.excludeFromBackup(defaultDatabaseDirectory)
      .catch((error) => console.warn('stored data may be backed up', error));
  },
  removeItem: (key) => database.removeItem(key),
};
