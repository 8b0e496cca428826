import type { PointsRecord } from '#/api/records/rewardRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface PointsMilestone {
  type:
    | 'MEASUREMENT_MILESTONE_4'
    | 'MEASUREMENT_MILESTONE_8'
    | 'MEASUREMENT_MILESTONE_12'
    /** The bonus for 16 days. */
    | 'VITALS_MEASUREMENT';
  date: string;
}

export interface MonthlyPointsStatistics {
  /** YYYYMM. */
  monthOfYear: string;
  totalPoints: number;
  milestones: PointsMilestone[];
}

export interface PointsState {
  points: number;
  pointsList: PointsRecord[];
  loading: boolean;
  loadError?: unknown;
  lastLoadTime: number | null;
  loadingMore: boolean;
  loadMoreError?: unknown;
  offlinePoints: unknown[];
  submittingPoints: boolean;
  pageInfo: { total: number; lastPage?: number };
  /** Empty before the first load. */
  monthlyPoints: Partial<MonthlyPointsStatistics>;
  isShowHealthPointsPop: boolean;
}

export const initialPointsState: PointsState = {
  points: 100,
  pointsList: [],
  loading: false,
  lastLoadTime: null,
  loadingMore: false,
  offlinePoints: [],
  submittingPoints: false,
  pageInfo: { total: 0 },
  monthlyPoints: {},
  isShowHealthPointsPop: false,
};

export function initPointsStore(_app: AppServices): Reducer<PointsState> {
  return (state = initialPointsState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialPointsState;
      default:
        return state;
    }
  };
}
