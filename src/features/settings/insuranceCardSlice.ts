import type { InsuranceCardEntry } from '#/api/records/fileRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface InsuranceCardState {
  /** The new picture. */
  uri: string | null;
  width: number | null;
  height: number | null;
  fileInfo?: { fileKey: string | null; link: string };
  /** The pictures that the back end holds. */
  entryMap: InsuranceCardEntry[];
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  submitting: boolean;
  uploadJobId?: string;
  errorMessage?: { title: string; description: string };
}

export const initialInsuranceCardState: InsuranceCardState = {
  uri: null,
  width: null,
  height: null,
  entryMap: [],
  lastLoadTime: null,
  loading: false,
  loadError: null,
  submitting: false,
};

export function initInsuranceCard(_app: AppServices): Reducer<InsuranceCardState> {
  return (state = initialInsuranceCardState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialInsuranceCardState;
      default:
        return state;
    }
  };
}
