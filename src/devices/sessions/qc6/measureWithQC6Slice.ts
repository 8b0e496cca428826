import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_QC6::MEASUREMENT_RESULT': { value: number | string; unit: string; deviceModel: 'QC6' };
  }
}

export interface MeasureWithQC6State {
  measurementInSession: boolean;
  deviceDiscovered: boolean;
  connecting: boolean;
  connected: boolean;
  /** In percent; 0 while it isn't known. */
  batteryLevel: number;
  displayBatteryLevel: boolean;
  stripInserted: boolean;
  bloodDetected: boolean;
  noDevice: boolean;
  errorMessage: { title: string; description: string; connectFailed: boolean } | null;
  displayMeasurementTutorial: boolean;
  displayMeasurementTips: boolean;
  chargingLineInserted: boolean;
  obtainBloodTimeout: boolean;
}

export const initialMeasureWithQC6State: MeasureWithQC6State = {
  measurementInSession: false,
  deviceDiscovered: false,
  connecting: false,
  connected: false,
  batteryLevel: 0,
  displayBatteryLevel: true,
  stripInserted: false,
  bloodDetected: false,
  noDevice: false,
  errorMessage: null,
  displayMeasurementTutorial: false,
  displayMeasurementTips: false,
  chargingLineInserted: false,
  obtainBloodTimeout: false,
};

export function initMeasureWithQC6(_app: AppServices): Reducer<MeasureWithQC6State> {
  return (state = initialMeasureWithQC6State) => state;
}
