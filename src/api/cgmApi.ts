import type { AppState } from '#/store/store';
import { callProduct, memberId } from './transport/productBackend';
import { requestMethodRaw } from './transport/request';

export interface CgmReading {
  /** Local date and time, without a zone. */
  localTime: string;
  /** In mg/dL; null when the sensor gave no value. */
  value: number | null;
  /** 1 to 7. */
  trend: number;
}

/** Bounds in mg/dL, the goal in percent. */
export interface CgmThresholds {
  TIR?: { lowerBound: number; goalValue: number };
  TAR_LEVEL_1?: { lowerBound: number };
  TAR_LEVEL_2?: { lowerBound: number };
  TBR_LEVEL_1?: { lowerBound: number };
}

/** Time above, in and below the range. */
export type CgmMetricName = 'TAR_LEVEL_2' | 'TAR_LEVEL_1' | 'TIR' | 'TBR_LEVEL_1' | 'TBR_LEVEL_2';

export interface CgmReply {
  rawData?: CgmReading[] | null;
  context?: { patientContext?: { thresholds?: CgmThresholds | null } | null } | null;
  metrics?: { metricName: string; values?: { value?: number | null } | null }[] | null;
}

/** The times are UTC texts without a zone. */
export const cgmChartData = (
  state: AppState,
  startTime: string,
  endTime: string,
  includeRawData = true,
  includeSummary = true,
) =>
  callProduct<CgmReply>(state, 'POST', '/cgm/reading', {
    patientId: memberId(state),
    startTime,
    endTime,
    includeRawData,
    includeSummary,
    includeAvailableDates: false,
  });

/** Calls the address to which the vendor has redirected, in the patient's session. */
export const handOverCallback = (state: AppState, address: string) =>
  requestMethodRaw({ method: 'GET', api: address, token: state.auth.sessionCredentials.sessionToken });
