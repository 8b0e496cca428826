import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_XP7::MEASUREMENT_RESULT': {
      value: { heart_rate: number; oxygen_saturation: number; perfusion_index: number };
      unit: '%';
      deviceModel: 'XP7';
    };
  }
}

export interface MeasureWithXP7State {
  measurementInSession: boolean;
  discovering: boolean;
  deviceDiscovered: boolean;
  deviceDiscoverTimeout: boolean;
  connecting: boolean;
  connected: boolean;
  batteryLevel: number;
  measuring: boolean;
  onlinePressure: number;
  onlineHeartBeat: number;
  onlinePulseWaveArray: number[];
  newWaveletArray: number[] | null;
  bloodOxygen?: number;
  /** Perfusion index. */
  pi?: number;
  noDevice: boolean;
  errorMessage: { title: string; description: string } | null;
  twentySecondsTimeout: boolean;
}

export const initialMeasureWithXP7State: MeasureWithXP7State = {
  measurementInSession: false,
  discovering: false,
  deviceDiscovered: false,
  deviceDiscoverTimeout: false,
  connecting: false,
  connected: false,
  batteryLevel: 0,
  measuring: false,
  onlinePressure: 0,
  onlineHeartBeat: 0,
  onlinePulseWaveArray: [],
  newWaveletArray: null,
  noDevice: false,
  errorMessage: null,
  twentySecondsTimeout: false,
};

export function initMeasureWithXP7(_app: AppServices): Reducer<MeasureWithXP7State> {
  return (state = initialMeasureWithXP7State) => state;
}
