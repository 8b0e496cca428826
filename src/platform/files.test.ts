import { Share } from 'react-native';
import { cachePath, keptPath } from './filePaths';
import { addressOf, copyFile, fileExists, listCacheFiles, moveFile, writeFile } from './files';
import { shareFile } from './sharing';

/** The phone's files by address, with their sizes. */
const mockFiles = new Map<string, number>();
/** In bytes. */
let mockRoom: number;

jest.mock('expo-file-system', () => ({
  File: jest.fn((address: string) => ({
    create: () => mockFiles.set(address, 0),
    write: ({ length }: Uint8Array) => mockFiles.set(address, Math.min(length, mockRoom)),
    get size() {
      return mockFiles.get(address);
    },
  })),
}));

jest.mock('expo-file-system/legacy', () => {
  const within = (folder: string) =>
    [...mockFiles.keys()].filter((file) => file.startsWith(folder.replace(/\/?$/, '/')));
  const put = ({ from, to }: { from: string; to: string }) => {
    if (!mockFiles.has(from) || mockFiles.has(to)) throw new Error(`Can't put ${from} at ${to}`);
    mockFiles.set(to, mockFiles.get(from)!);
  };
  return {
    cacheDirectory: 'file:///caches/',
    documentDirectory: 'file:///documents/',
    makeDirectoryAsync: async () => {},
    readDirectoryAsync: async (folder: string) => [
      ...new Set(within(folder).map((file) => decodeURIComponent(/[^/]+/.exec(file.slice(folder.length))![0]))),
    ],
    getInfoAsync: async (file: string) => {
      const isDirectory = within(file).length > 0;
      return { exists: isDirectory || mockFiles.has(file), isDirectory, size: mockFiles.get(file) };
    },
    deleteAsync: async (file: string) => {
      for (const each of [file, ...within(file)]) mockFiles.delete(each);
    },
    copyAsync: async (copy: { from: string; to: string }) => {
      if (mockFiles.get(copy.from)! > mockRoom) throw new Error('No space left on device');
      put(copy);
    },
    moveAsync: async (move: { from: string; to: string }) => {
      put(move);
      mockFiles.delete(move.from);
    },
  };
});

beforeEach(() => {
  mockFiles.clear();
  mockFiles.set('file:///caches/taken.jpg', 100);
  mockRoom = Number.POSITIVE_INFINITY;
});

test('a name stays in its folder, and a copy that fails leaves the older file', async () => {
  const path = keptPath('../a #1.jpg');
  await copyFile('/caches/taken.jpg', path);
  await expect(copyFile('/caches/gone.jpg', path)).rejects.toThrow();
  expect(await addressOf(path)).toBe('file:///documents/kept/__/a%20%231.jpg');
});

test('a file for which a full phone has no room isn’t written at all', async () => {
  const path = cachePath('readings.xlsx');
  mockRoom = 70;
  await expect(writeFile(path, new Uint8Array(100))).rejects.toThrow();
  expect(await fileExists(path)).toBe(false);
  await writeFile(path, new Uint8Array(70));
  expect(await fileExists(path)).toBe(true);
});

test('a full phone keeps a photo that was just taken', async () => {
  const path = keptPath('Camera/a.jpg');
  mockRoom = 0;
  await expect(copyFile('/caches/taken.jpg', path)).rejects.toThrow();
  await moveFile('/caches/taken.jpg', path);
  expect([...mockFiles]).toEqual([['file:///documents/kept/Camera/a.jpg', 100]]);
});

test('what may be cleared is neither a kept file nor a font', async () => {
  mockFiles.set('file:///caches/ExponentAsset-1a.ttf', 5);
  await copyFile('/caches/taken.jpg', keptPath('Camera/a.jpg'));
  await copyFile('/caches/taken.jpg', cachePath('Documents/my plan.pdf'));
  expect(await listCacheFiles()).toEqual([
    { path: cachePath('taken.jpg'), size: 100 },
    { path: cachePath('Documents/my plan.pdf'), size: 100 },
  ]);
});

test('of two files with one name the sheet gets the one that is shared, and a closed sheet is told', async () => {
  const sizes: unknown[] = [];
  jest.spyOn(Share, 'share').mockImplementation(async (content) => {
    sizes.push([content.url, mockFiles.get(content.url!)]);
    return { action: sizes.length === 1 ? Share.sharedAction : Share.dismissedAction };
  });
  mockFiles.set('file:///caches/other.jpg', 200);
  const share = (path: string) => shareFile({ path, type: 'image/jpeg', fileName: '1/2.jpg' });
  expect(await share('/caches/taken.jpg')).toEqual({ shared: true });
  expect(await share('/caches/other.jpg')).toEqual({ shared: false });
  const copy = 'file:///caches/Shared/1-2.jpg';
  expect(sizes).toEqual([
    [copy, 100],
    [copy, 200],
  ]);
});
