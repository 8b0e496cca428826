import { waitingPhotoPaths } from '#/features/chat/photoSlice';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import { deleteFile, listFiles } from '#/platform/files';
import type { AppState, Thunk } from '#/store/store';
import { diary } from './diaryState';

/** The pictures of all meals and chat photos that wait: the phone has the only copies. */
export const waitingFilesSelector = (state: AppState) => [
  ...diary.waiting(state).map(({ images }) => images[0].link),
  ...waitingPhotoPaths(state),
];

/** Throws away the camera's files when nothing waits. A meal shows its own until the back end's copy is loaded. */
export const cleanCameraFolder = (): Thunk<Promise<void>> => async (_, getState) => {
  try {
    const files = await listFiles(CAMERA_FOLDER);
    if (waitingFilesSelector(getState()).length > 0) return;
    const shown = new Set(diary.all(getState()).map(({ images }) => images?.[0]?.link));
    const unused = files.filter(({ path }) => !shown.has(path));
    await Promise.all(unused.map(({ path }) => deleteFile(path)));
    if (unused.length > 0) console.log('cache removed');
  } catch (error) {
    console.log(error);
  }
};
