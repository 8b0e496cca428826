import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface AppCacheState {
  calculating: boolean;
  clearingFiles: boolean;
  /** In `fileSizeUnit`, which is absent until the first count has ended. */
  fileStorageSize: number;
  fileSizeUnit?: 'B' | 'KB' | 'MB' | 'G';
  /** The size that was cleared, while the pop-up shows it. */
  clearResult: string | null;
}

export const initialAppCacheState: AppCacheState = {
  calculating: false,
  clearingFiles: false,
  fileStorageSize: 0,
  clearResult: null,
};

export function initAppCache(_app: AppServices): Reducer<AppCacheState> {
  return (state = initialAppCacheState) => state;
}
