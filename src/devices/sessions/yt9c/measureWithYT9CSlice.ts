import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_YT9C::MEASUREMENT_RESULT': {
      value: { temperature: number | string };
      unit: string;
      deviceModel: 'YT9C';
    };
  }
}

export interface MeasureWithYT9CState {
  measurementInSession: boolean;
  discovering: boolean;
  deviceDiscovered: boolean;
  deviceDiscoverTimeout: boolean;
  connecting: boolean;
  connected: boolean;
  measuring: boolean;
  onlinePressure: number;
  onlineHeartBeat: number;
  onlinePulseWaveArray: number[];
  newWaveletArray: number[] | null;
  noDevice: boolean;
  errorMessage: { title: string; description: string } | null;
  twentySecondsTimeout: boolean;
}

export const initialMeasureWithYT9CState: MeasureWithYT9CState = {
  measurementInSession: false,
  discovering: false,
  deviceDiscovered: false,
  deviceDiscoverTimeout: false,
  connecting: false,
  connected: false,
  measuring: false,
  onlinePressure: 0,
  onlineHeartBeat: 0,
  onlinePulseWaveArray: [],
  newWaveletArray: null,
  noDevice: false,
  errorMessage: null,
  twentySecondsTimeout: false,
};

export function initMeasureWithYT9C(_app: AppServices): Reducer<MeasureWithYT9CState> {
  return (state = initialMeasureWithYT9CState) => state;
}
