import { defaultDatabaseDirectory, openDatabaseSync, type SQLiteDatabase } from 'expo-sqlite';
import { backups } from './files';
import { whenInFront } from './whenInFront';

export interface Storage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

let connection: SQLiteDatabase | undefined;
let hasTable = false;

/** Opened once in a run, also when its first use fails: Android would end a second connection with the first. */
function database() {
  connection ??= openDatabaseSync('halvora.db');
  if (!hasTable) connection.execSync('CREATE TABLE IF NOT EXISTS storage (key TEXT PRIMARY KEY NOT NULL, value TEXT)');
  hasTable = true;
  return connection;
}

/** In one step: a restart of the app in the middle of a read would leave Android's store locked. */
const read = (key: string) =>
  database().getFirstSync<{ value: string }>('SELECT value FROM storage WHERE key = ?', key)?.value ?? null;

/** The phone's key-value store. Writes can fail: the phone may be full. */
export const storage: Storage = {
  async getItem(key) {
    try {
      return read(key);
    } catch {
      // A push may start the app on an iPhone that hasn't been unlocked since its start. Nothing can be read then.
      await new Promise<void>(whenInFront);
      return read(key);
    }
  },
  async setItem(key, value) {
    await database().runAsync('INSERT OR REPLACE INTO storage (key, value) VALUES (?, ?)', key, value);
    // The store's folder lies among the documents, which an iPhone backs up.
    await backups
      ?.excludeFromBackup(defaultDatabaseDirectory)
      .catch((error) => console.warn('stored data may be backed up', error));
  },
  async removeItem(key) {
    await database().runAsync('DELETE FROM storage WHERE key = ?', key);
  },
};
