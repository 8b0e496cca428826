import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_QA7::MEASUREMENT_RESULT': { value: number | string; unit: string; deviceModel: 'QA7' };
  }
}

export interface MeasureWithQA7State {
  /** The measure page is open. */
  measurementInSession: boolean;
  discovering: boolean;
  deviceInserted: boolean;
  connected: boolean;
  stripInserted: boolean;
  bloodDetected: boolean;
  errorMessage: { title: string; description: string; errorCode?: number } | null;
  /** The meter went to sleep and has to be plugged in again. */
  timeOut: boolean;
  displayMeasurementTutorialVideo: boolean;
}

export const initialMeasureWithQA7State: MeasureWithQA7State = {
  measurementInSession: false,
  discovering: false,
  deviceInserted: false,
  connected: false,
  stripInserted: false,
  bloodDetected: false,
  errorMessage: null,
  timeOut: false,
  displayMeasurementTutorialVideo: false,
};

export function initMeasureWithQA7(_app: AppServices): Reducer<MeasureWithQA7State> {
  return (state = initialMeasureWithQA7State) => state;
}
