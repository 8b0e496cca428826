import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';
import type { SymptomLogEntry } from './symptomFormSlice';

export interface SymptomLogState {
  /** The queue, oldest first. */
  offlineLogIds: string[];
  offlineLogMap: Record<string, SymptomLogEntry>;
  /** Accepted and loaded logs, newest first. */
  logIds: string[];
  logMap: Record<string, SymptomLogEntry>;
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  loadingMore: boolean;
  loadMoreError: unknown;
  paginationData: { hasNext: boolean; total?: number; page?: number };
}

export const initialSymptomLogState: SymptomLogState = {
  offlineLogIds: [],
  offlineLogMap: {},
  logIds: [],
  logMap: {},
  lastLoadTime: null,
  loading: false,
  loadError: null,
  loadingMore: false,
  loadMoreError: null,
  paginationData: { hasNext: false },
};

export function initSymptomLog(_app: AppServices): Reducer<SymptomLogState> {
  return (state = initialSymptomLogState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialSymptomLogState;
      default:
        return state;
    }
  };
}
