/*
 * Counts the cached files, deletes them on request and keeps the result for a pop-up that goes
 * away by itself. Both thunks get their files from spareFiles, which leaves out pictures still to
 * be sent, so the size shown and the files deleted follow one rule. A count should come before a
 * clear, because the cleared size is taken from the last count.
 */
import { waitingFilesSelector } from '#/features/food/cameraFolder';
import { DOCUMENT_FOLDER, fileNameOf, type ListedFile } from '#/platform/filePaths';
import { deleteFile, listCacheFiles } from '#/platform/files';
import type { AppServices } from '#/store/services';
import { type AppState, createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(
  [
    'PROMISE_CALCULATE_CACHE_STORAGE',
    'RESOLVE_CALCULATE_CACHE_STORAGE',
    'PROMISE_CLEAR_FILES',
    'RESOLVE_CLEAR_FILES',
    'DISMISS_CLEAR_RESULT',
  ],
  'APP_CACHE',
);

declare module '#/store/store' {
  interface ActionFields {
    'APP_CACHE::PROMISE_CALCULATE_CACHE_STORAGE': {};
    'APP_CACHE::RESOLVE_CALCULATE_CACHE_STORAGE': StorageSize;
    'APP_CACHE::PROMISE_CLEAR_FILES': {};
    'APP_CACHE::RESOLVE_CLEAR_FILES': StorageSize;
    'APP_CACHE::DISMISS_CLEAR_RESULT': {};
  }
}

interface StorageSize {
  /** In `fileSizeUnit`, which is absent until the first count has ended. */
  fileStorageSize: number;
  fileSizeUnit?: 'B' | 'KB' | 'MB' | 'G';
}

export interface AppCacheState extends StorageSize {
  calculating: boolean;
  clearingFiles: boolean;
  /** The size that was cleared, while the pop-up shows it. */
  clearResult: string | null;
}

const initialAppCacheState: AppCacheState = {
  calculating: false,
  clearingFiles: false,
  fileStorageSize: 0,
  clearResult: null,
};

const RESULT_SHOWN_FOR = 2000;

/**
 * Kept outside the state so that a new clear can cancel the timer of the one before.
 */
let dismissTimer: ReturnType<typeof setTimeout> | undefined;

export function initAppCache(_app: AppServices): Reducer<AppCacheState> {
  return (state = initialAppCacheState, action) => {
    switch (action.type) {
      case actions.PROMISE_CALCULATE_CACHE_STORAGE:
        return { ...state, calculating: true };
      case actions.RESOLVE_CALCULATE_CACHE_STORAGE: {
        const { fileStorageSize, fileSizeUnit } = action;
        return { ...state, calculating: false, fileStorageSize, fileSizeUnit };
      }
      case actions.PROMISE_CLEAR_FILES:
        return { ...state, clearingFiles: true };
      case actions.RESOLVE_CLEAR_FILES: {
        const { fileStorageSize, fileSizeUnit } = action;
        // Without this, a second clear 1.5 seconds after the first would lose its result after
        // half a second.
        clearTimeout(dismissTimer);
        dismissTimer = setTimeout(() => action.asyncDispatch({ type: actions.DISMISS_CLEAR_RESULT }), RESULT_SHOWN_FOR);
        // sizeText reads the old state, so it gives the size from before the clear.
        return { ...state, clearingFiles: false, clearResult: sizeText(state), fileStorageSize, fileSizeUnit };
      }
      case actions.DISMISS_CLEAR_RESULT:
        return { ...state, clearResult: null };
      case 'APP::SESSION_EXPIRED_RESET':
      case 'APP::LOGOUT_RESET':
        // The documents go with the session. The state stays, and a failed delete is just logged.
        deleteFile(DOCUMENT_FOLDER).catch((error) => console.warn('documents', error));
        return state;
      default:
        return state;
    }
  };
}

const UNITS = ['B', 'KB', 'MB', 'G'] as const;

export function storageSizeOf(bytes: number): StorageSize {
  // Counts the powers of 1024 that fit: 1536 reaches the first, so it is 1.5 KB. Zero is set to KB
  // by hand, and sizes beyond the last unit stay in G.
  const power = bytes === 0 ? 1 : [1, 2, 3].filter((each) => bytes >= 1024 ** each).length;
  return { fileStorageSize: Number((bytes / 1024 ** power).toFixed(1)), fileSizeUnit: UNITS[power] };
}

export const sizeText = ({ fileStorageSize, fileSizeUnit = 'KB' }: StorageSize) => `${fileStorageSize} ${fileSizeUnit}`;

/**
 * A picture that couldn't be moved to the camera's folder waits for its upload among the caches. The camera calls it by
 * another path than a listing does, so the names decide.
 */
async function spareFiles(getState: () => AppState): Promise<ListedFile[]> {
  const files = await listCacheFiles().catch(() => []);
  // Read after the listing, so that a picture whose sending began meanwhile is spared too. A
  // failed listing counts as no files.
  const state = getState();
  const sending = [state.avatar, state.insuranceCard].flatMap(({ submitting, uri }) => (submitting && uri ? uri : []));
  const needed = new Set([...waitingFilesSelector(state), ...sending].map(fileNameOf));
  return files.filter(({ path }) => !needed.has(fileNameOf(path)));
}

export const calculateAppStorage = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  dispatch({ type: actions.PROMISE_CALCULATE_CACHE_STORAGE });
  const bytes = (await spareFiles(getState)).reduce((sum, { size }) => sum + size, 0);
  dispatch({ type: actions.RESOLVE_CALCULATE_CACHE_STORAGE, ...storageSizeOf(bytes) });
};

/** A file that can't be deleted stays, and is in the next count. */
export const clearFilesStorage = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  dispatch({ type: actions.PROMISE_CLEAR_FILES });
  // allSettled lets the clear end even if a delete fails; otherwise clearingFiles would stay true.
  await Promise.allSettled((await spareFiles(getState)).map(({ path }) => deleteFile(path)));
  dispatch({ type: actions.RESOLVE_CLEAR_FILES, ...storageSizeOf(0) });
};
