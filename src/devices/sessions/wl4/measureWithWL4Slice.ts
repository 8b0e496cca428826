import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

declare module '#/store/store' {
  interface ActionFields {
    /** Of both scales. */
    'MEASURE_WITH_WL4::MEASUREMENT_RESULT': {
      value: { weight: number | string };
      unit: 'kg';
      deviceModel: 'WL4' | 'WL6';
    };
  }
}

export interface MeasureWithWL4State {
  measurementInSession: boolean;
  discovering: boolean;
  deviceDiscovered: boolean;
  deviceDiscoverTimeout: boolean;
  connecting: boolean;
  connected: boolean;
  measuring: boolean;
  /** In kg. */
  liveDataValue: number;
  /** Records from the scale's memory, as it reports them. */
  offlineDataArray: unknown[];
  noDevice: boolean;
  errorMessage: { title: string; description: string; connectFailed: boolean } | null;
  twentySecondsTimeout: boolean;
}

export const initialMeasureWithWL4State: MeasureWithWL4State = {
  measurementInSession: false,
  discovering: false,
  deviceDiscovered: false,
  deviceDiscoverTimeout: false,
  connecting: false,
  connected: false,
  measuring: false,
  liveDataValue: 0,
  offlineDataArray: [],
  noDevice: false,
  errorMessage: null,
  twentySecondsTimeout: false,
};

export function initMeasureWithWL4(_app: AppServices): Reducer<MeasureWithWL4State> {
  return (state = initialMeasureWithWL4State) => state;
}
