/*
 * Checks how sizes are rounded and worded, and that clearing the caches spares what must stay. The
 * second test runs count, clear and dismissal in that order on one store.
 */
import { selectPhotoAndShareToChat } from '#/features/chat/photoSlice';
import { listFiles, putFile } from '#/platform/doubles/files';
import { cachePath, keptPath } from '#/platform/filePaths';
import { signedInApp } from '#/testing/signedInApp';
import { calculateAppStorage, clearFilesStorage, sizeText, storageSizeOf } from './appCacheSlice';

test.each([
  [0, '0 KB'],
  [1023, '1023 B'],
  [1024, '1 KB'],
  [1536, '1.5 KB'],
  [1024 ** 2 - 1, '1024 KB'],
  [1024 ** 2, '1 MB'],
  [1024 ** 3, '1 G'],
])('%i bytes read %s', (bytes, text) => {
  expect(sizeText(storageSizeOf(bytes))).toBe(text);
});

// Being off line keeps the chosen photo waiting. Four files of 768 bytes exist, but the photo and
// the kept report don't count, which leaves 1536 bytes, or 1.5 KB. The photo is selected by
// another path than the one it was stored under.
test('the caches are counted and emptied, but for a photo that waits there to be sent', async () => {
  jest.useFakeTimers();
  const { dispatch, getState } = signedInApp(true, 'maria', { netInfo: { isConnected: false } }).app.store;
  const spared = [cachePath('Camera/waiting.jpg'), keptPath('report.pdf')];
  for (const path of [cachePath('a.pdf'), cachePath('pelbrook/deep/b.png'), ...spared]) {
    putFile(path, new Uint8Array(768));
  }
  dispatch(selectPhotoAndShareToChat('file:///data/cache/Camera/waiting.jpg'));

  await dispatch(calculateAppStorage());
  await dispatch(clearFilesStorage());
  expect(getState().appCache).toMatchObject({ clearResult: '1.5 KB', fileStorageSize: 0, clearingFiles: false });
  expect((await listFiles('app-file://')).map(({ path }) => path)).toEqual(spared);

  jest.advanceTimersByTime(2000);
  expect(getState().appCache.clearResult).toBeNull();
  jest.useRealTimers();
});
