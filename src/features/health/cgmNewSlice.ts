import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface CgmReading {
  /** Local date and time, without a zone. */
  localTime: string;
  /** In mg/dL; null when the sensor gave no value. */
  value: number | null;
  /** 1 to 7. */
  trend: number;
}

/** Bounds in mg/dL. */
export interface CgmThresholds {
  TIR?: { lowerBound: number; goalValue: number };
  TAR_LEVEL_1?: { lowerBound: number };
  TAR_LEVEL_2?: { lowerBound: number };
  TBR_LEVEL_1?: { lowerBound: number };
}

/** A share of yesterday's time, in percent. */
export interface CgmMetric {
  metricName: 'TAR_LEVEL_2' | 'TAR_LEVEL_1' | 'TIR' | 'TBR_LEVEL_1' | 'TBR_LEVEL_2';
  value: number;
}

export interface CgmData {
  rawData: CgmReading[];
  thresholds: CgmThresholds;
  metrics: CgmMetric[];
  cgmRealGoal: { value: number };
  sumOfMetrics: number;
}

export interface CgmNewState {
  /** Empty before the first load. */
  cgmData: Partial<CgmData>;
  loading: boolean;
  loadError: unknown;
  lastLoadTime: number | null;
  /** The window of the readings, as UTC texts without a zone. */
  cgmStartTime?: string;
  cgmEndTime?: string;
}

export const initialCgmNewState: CgmNewState = {
  cgmData: {},
  loading: false,
  loadError: null,
  lastLoadTime: null,
};

export function initCgmNew(_app: AppServices): Reducer<CgmNewState> {
  return (state = initialCgmNewState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialCgmNewState;
      default:
        return state;
    }
  };
}
