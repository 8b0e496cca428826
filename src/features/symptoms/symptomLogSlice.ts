import type { SymptomLogEntry } from '#/api/records/logRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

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
