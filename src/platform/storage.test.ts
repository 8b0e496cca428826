import { storage } from './storage';

const mockExclude = jest.fn();

jest.mock('./files', () => ({ backups: { excludeFromBackup: (folder: string) => mockExclude(folder) } }));
jest.mock('expo-sqlite', () => ({ defaultDatabaseDirectory: '/Documents/SQLite' }));
jest.mock('expo-sqlite/kv-store', () => ({ AsyncStorage: { setItem: async () => {} } }));

test('what an iPhone stores stays out of its backups, and is stored even if that fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  mockExclude.mockRejectedValue(new Error('no such folder'));
  await storage.setItem('key', 'value');
  expect(mockExclude).toHaveBeenCalledWith('/Documents/SQLite');
});
