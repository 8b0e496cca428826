import { changeAppState } from './doubles/foreground';
import { storage } from './storage';

const mockExclude = jest.fn();
const mockOpen = jest.fn();
const mockExec = jest.fn();
const mockRead = jest.fn();

jest.mock('./files', () => ({ backups: { excludeFromBackup: (folder: string) => mockExclude(folder) } }));
jest.mock('expo-sqlite', () => ({
  defaultDatabaseDirectory: '/Documents/SQLite',
  openDatabaseSync: () => {
    mockOpen();
    return { execSync: () => mockExec(), getFirstSync: () => mockRead(), runAsync: async () => {} };
  },
}));

const failure = (message: string) => () => {
  throw new Error(message);
};

test('a first use that fails opens no second connection: Android would end both', async () => {
  mockExec.mockImplementationOnce(failure('locked')).mockImplementationOnce(failure('locked'));
  await expect(storage.getItem('key')).rejects.toThrow('locked');
  mockRead.mockReturnValue({ value: 'value' });
  expect(await storage.getItem('key')).toBe('value');
  expect([mockOpen, mockExec].map(({ mock }) => mock.calls.length)).toEqual([1, 3]);
});

test('what an iPhone stores stays out of its backups, and is stored even if that fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  mockExclude.mockRejectedValue(new Error('no such folder'));
  await storage.setItem('key', 'value');
  expect(mockExclude).toHaveBeenCalledWith('/Documents/SQLite');
});

test('what can’t be read behind a locked screen is read when the patient opens the app', async () => {
  mockRead.mockImplementation(failure('locked'));
  changeAppState('background');
  const reading = storage.getItem('key');
  await Promise.resolve();
  mockRead.mockReturnValue({ value: 'value' });
  changeAppState('active');
  expect(await reading).toBe('value');

  mockRead.mockImplementation(failure('damaged'));
  await expect(storage.getItem('key')).rejects.toThrow('damaged');
});
