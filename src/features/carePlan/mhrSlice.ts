import type { MonthlyHealthReportEntry } from '#/api/records/reportRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface MhrState {
  /** The report in view; only its id until it has loaded. */
  handlingMHR: Partial<MonthlyHealthReportEntry>;
  /** The reports as listed, under their month (YYYYMM). */
  MHRs: Record<string, { id: string }[]>;
  /** Ids of the reports that the patient has opened or dismissed. */
  handledMHR: Record<string, true>;
  loading: boolean;
  upLoading: boolean;
  errorMessage?: { title: string; description: string };
}

export const initialMhrState: MhrState = {
  handlingMHR: {},
  MHRs: {},
  handledMHR: {},
  loading: false,
  upLoading: false,
};

export function initMonthlyHealthReportStore(_app: AppServices): Reducer<MhrState> {
  return (state = initialMhrState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialMhrState;
      default:
        return state;
    }
  };
}
