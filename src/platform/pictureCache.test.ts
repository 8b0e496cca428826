import { downloadPicture, findPicture } from './pictureCache';

const FOLDER = 'file:///caches/pelbrook/';
const mockFiles = new Map<string, number>();
/** The answer to the next download, or null for a connection that breaks after half of the picture. */
let mockAnswer: { status: number; size: number; headers?: Record<string, string> } | null;

/** Like the phone's, it writes down whatever the answer holds. */
async function mockDownload(file: string) {
  mockFiles.set(file, mockAnswer?.size ?? 500);
  if (!mockAnswer) throw new Error('The connection was lost');
  return { status: mockAnswer.status, headers: mockAnswer.headers ?? {} };
}

jest.mock('expo-file-system/legacy', () => ({
  cacheDirectory: 'file:///caches/',
  documentDirectory: 'file:///documents/',
  makeDirectoryAsync: async () => {},
  getInfoAsync: async (file: string) => ({
    exists: mockFiles.has(file),
    isDirectory: false,
    size: mockFiles.get(file),
  }),
  deleteAsync: async (file: string) => void mockFiles.delete(file),
  moveAsync: async ({ from, to }: { from: string; to: string }) => {
    mockFiles.set(to, mockFiles.get(from)!);
    mockFiles.delete(from);
  },
  FileSystemSessionType: {},
  // Android's keeps a lost connection to itself.
  downloadAsync: (_address: string, file: string) => mockDownload(file).catch(() => new Promise(() => {})),
  createDownloadResumable: (_address: string, file: string) => ({
    downloadAsync: () => mockDownload(file),
    cancelAsync: async () => {},
  }),
}));

beforeEach(() => mockFiles.clear());

test.each<Record<string, string>>([
  {},
  { 'Content-Length': '1000' },
  { 'content-length': '400', 'content-encoding': 'gzip' },
])('a picture is found after its download, announced with %j', async (headers) => {
  mockAnswer = { status: 200, size: 1000, headers };
  const answer = await downloadPicture('https://a.example/a.jpg', 'a.jpg');
  expect(answer).toEqual({ statusCode: 200, bytesWritten: 1000, path: '/caches/pelbrook/a.jpg' });
  expect([...mockFiles]).toEqual([[`${FOLDER}a.jpg`, 1000]]);
  expect(await findPicture('a.jpg')).toBe('/caches/pelbrook/a.jpg');
});

test.each([
  ['the page of a 404', { status: 404, size: 300 }],
  ['an empty picture', { status: 200, size: 0 }],
  ['a picture shorter than announced', { status: 200, size: 500, headers: { 'Content-Length': '1000' } }],
  ['half a picture', null],
])('%s is never kept', async (_, answer) => {
  mockAnswer = answer;
  const download = downloadPicture('https://a.example/a.jpg', 'a.jpg');
  if (answer) expect(await download).toMatchObject({ statusCode: answer.status, path: null });
  else await expect(download).rejects.toThrow();
  expect([...mockFiles]).toEqual([]);
});

test('an empty file counts as missing, and a download replaces it', async () => {
  mockFiles.set(`${FOLDER}a.jpg`, 0);
  expect(await findPicture('a.jpg')).toBeNull();
  mockAnswer = { status: 200, size: 1000 };
  await downloadPicture('https://a.example/a.jpg', 'a.jpg');
  expect(await findPicture('a.jpg')).toBe('/caches/pelbrook/a.jpg');
});
