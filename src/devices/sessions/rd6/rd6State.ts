import { createActions, type Reducer } from '#/store/store';
import type { DeviceErrorMessage } from '../deviceErrors';

export const actions = createActions(
  [
    'PREPARE_FOR_MEASUREMENT',
    'CHECK_HAVE_DEVICE',
    'CHECK_NO_DEVICE',
    'DEVICE_DISCOVERED',
    'CONNECTED',
    'CONNECTION_FAILED',
    'DISCONNECTED',
    'DEVICE_BATTERY_RECEIVED',
    'DISMISS_BATTERY_VIEW',
    'START_MEASUREMENT',
    'DEVICE_ZEROING',
    'DEVICE_ZERO_OVER',
    'DEVICE_ONLINE_PRESSURE',
    'DID_STOP_MEASUREMENT',
    'MEASUREMENT_RESULT',
    'MEASUREMENT_ERROR',
    'DISMISS_ERROR_MESSAGE',
    'CANCEL_CONNECTING_PROCESS',
    'END_MEASUREMENT',
    'TOGGLE_MEASUREMENT_TIPS',
    'TOGGLE_MEASUREMENT_TUTORIAL',
  ],
  'MEASURE_WITH_RD6',
);

export interface BloodPressureValue {
  heart_rate: number;
  systolic: number;
  diastolic: number;
  arrhythmia: boolean;
  wavelet: number[];
}

interface LiveSample {
  /** In the cuff, in mmHg. */
  pressure: number;
  wave: number[];
  heartbeat: boolean;
}

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_RD6::PREPARE_FOR_MEASUREMENT': {};
    'MEASURE_WITH_RD6::CHECK_HAVE_DEVICE': {};
    'MEASURE_WITH_RD6::CHECK_NO_DEVICE': {};
    'MEASURE_WITH_RD6::DEVICE_DISCOVERED': { bluetoothMac: string };
    'MEASURE_WITH_RD6::CONNECTED': { deviceType: 'RD6'; macAddress: string };
    'MEASURE_WITH_RD6::CONNECTION_FAILED': {};
    'MEASURE_WITH_RD6::DISCONNECTED': {};
    'MEASURE_WITH_RD6::DEVICE_BATTERY_RECEIVED': { batteryLevel: number };
    'MEASURE_WITH_RD6::DISMISS_BATTERY_VIEW': {};
    'MEASURE_WITH_RD6::START_MEASUREMENT': {};
    'MEASURE_WITH_RD6::DEVICE_ZEROING': {};
    'MEASURE_WITH_RD6::DEVICE_ZERO_OVER': {};
    'MEASURE_WITH_RD6::DEVICE_ONLINE_PRESSURE': LiveSample;
    'MEASURE_WITH_RD6::DID_STOP_MEASUREMENT': {};
    'MEASURE_WITH_RD6::MEASUREMENT_RESULT': { value: BloodPressureValue; unit: 'mmHg'; deviceModel: 'RD6' };
    'MEASURE_WITH_RD6::MEASUREMENT_ERROR': { errorMessage: DeviceErrorMessage };
    'MEASURE_WITH_RD6::DISMISS_ERROR_MESSAGE': {};
    'MEASURE_WITH_RD6::CANCEL_CONNECTING_PROCESS': {};
    'MEASURE_WITH_RD6::END_MEASUREMENT': {};
    'MEASURE_WITH_RD6::TOGGLE_MEASUREMENT_TIPS': {};
    'MEASURE_WITH_RD6::TOGGLE_MEASUREMENT_TUTORIAL': { skipTutorial: boolean };
  }
}

export interface MeasureWithRD6State {
  /** The measure page is open. */
  measurementInSession: boolean;
  deviceDiscovered: boolean;
  connecting: boolean;
  connected: boolean;
  /** In percent; 0 while it isn't known, 255 on the charger. */
  batteryLevel: number;
  measuring: boolean;
  /** In the cuff, in mmHg. */
  onlinePressure: number;
  /** The latest sample carried a heartbeat. */
  onlineHeartBeatFlag: boolean;
  /** The latest stretch of the pulse wave. */
  newWaveletArray: number[] | null;
  /** The patient has no monitor of this model. */
  noDevice: boolean;
  errorMessage: DeviceErrorMessage | null;
  /** The notice that the monitor is connected is still due. */
  displayBatteryLevel: boolean;
  displayMeasurementTutorial: boolean;
  displayMeasurementTips: boolean;
}

const initialState: MeasureWithRD6State = {
  measurementInSession: false,
  deviceDiscovered: false,
  connecting: false,
  connected: false,
  batteryLevel: 0,
  measuring: false,
  onlinePressure: 0,
  onlineHeartBeatFlag: false,
  newWaveletArray: null,
  noDevice: false,
  errorMessage: null,
  displayBatteryLevel: true,
  displayMeasurementTutorial: false,
  displayMeasurementTips: false,
};

const AT_REST = { measuring: false, onlinePressure: 0, onlineHeartBeatFlag: false, newWaveletArray: null };

export const measureWithRD6Reducer: Reducer<MeasureWithRD6State> = (state = initialState, action) => {
  switch (action.type) {
    case actions.PREPARE_FOR_MEASUREMENT:
      return { ...state, measurementInSession: true, errorMessage: null };
    case actions.CHECK_HAVE_DEVICE:
      return { ...state, measurementInSession: true, connecting: true, noDevice: false };
    case actions.CHECK_NO_DEVICE:
      return { ...state, connecting: false, noDevice: true };
    case actions.DEVICE_DISCOVERED:
      return { ...state, deviceDiscovered: true };
    case actions.CONNECTED:
      return { ...state, connecting: false, connected: true, errorMessage: null };
    case actions.CONNECTION_FAILED:
      return { ...state, connecting: false };
    case actions.DISCONNECTED:
      return { ...state, ...AT_REST, connecting: true, connected: false, errorMessage: null, batteryLevel: 0 };

    case actions.DEVICE_BATTERY_RECEIVED:
      return { ...state, batteryLevel: action.batteryLevel };
    case actions.DISMISS_BATTERY_VIEW:
      return { ...state, displayBatteryLevel: false };

    case actions.START_MEASUREMENT:
      return { ...state, displayMeasurementTips: false, displayMeasurementTutorial: false };
    case actions.DEVICE_ZEROING:
    case actions.DEVICE_ZERO_OVER:
      return { ...state, measuring: true };
    case actions.DEVICE_ONLINE_PRESSURE: {
      const { pressure, wave, heartbeat } = action;
      return { ...state, onlinePressure: pressure, newWaveletArray: wave, onlineHeartBeatFlag: heartbeat };
    }
    case actions.DID_STOP_MEASUREMENT:
      return { ...state, ...AT_REST };

    case actions.MEASUREMENT_ERROR:
      return { ...state, errorMessage: action.errorMessage };
    case actions.DISMISS_ERROR_MESSAGE:
      return state.connected
        ? { ...state, ...AT_REST, errorMessage: null }
        : { ...state, errorMessage: null, connecting: true };

    case actions.TOGGLE_MEASUREMENT_TIPS:
      return { ...state, displayMeasurementTips: !state.displayMeasurementTips };
    case actions.TOGGLE_MEASUREMENT_TUTORIAL:
      return { ...state, displayMeasurementTutorial: !state.displayMeasurementTutorial };

    case actions.CANCEL_CONNECTING_PROCESS:
      return { ...state, measurementInSession: false };
    case actions.END_MEASUREMENT:
    case 'APP::LOGOUT_RESET':
      return initialState;
    default:
      return state;
  }
};

/** What the measure page shows. Idle: before the search, and after it has failed. */
export type PageState = 'idle' | 'connecting' | 'ready' | 'measuring';

export function pageStateOf({ connecting, connected, measuring }: MeasureWithRD6State): PageState {
  if (connected && !connecting) return measuring ? 'measuring' : 'ready';
  return connecting && !connected && !measuring ? 'connecting' : 'idle';
}
