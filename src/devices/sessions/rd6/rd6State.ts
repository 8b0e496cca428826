import { createActions } from '#/store/store';
import { type GuidanceState, NO_GUIDANCE, reduceGuidance } from '../guidance';
import { NO_SESSION, type SessionState, sessionReducer } from '../sessionState';

export const actions = createActions(
  [
    'START_MEASUREMENT',
    'DEVICE_ZEROING',
    'DEVICE_ZERO_OVER',
    'DEVICE_ONLINE_PRESSURE',
    'DID_STOP_MEASUREMENT',
    'MEASUREMENT_RESULT',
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
    'MEASURE_WITH_RD6::START_MEASUREMENT': {};
    'MEASURE_WITH_RD6::DEVICE_ZEROING': {};
    'MEASURE_WITH_RD6::DEVICE_ZERO_OVER': {};
    'MEASURE_WITH_RD6::DEVICE_ONLINE_PRESSURE': LiveSample;
    'MEASURE_WITH_RD6::DID_STOP_MEASUREMENT': {};
    'MEASURE_WITH_RD6::MEASUREMENT_RESULT': { value: BloodPressureValue; unit: 'mmHg'; deviceModel: 'RD6' };
  }
}

export interface MeasureWithRD6State extends SessionState, GuidanceState {
  measuring: boolean;
  /** In the cuff, in mmHg. */
  onlinePressure: number;
  /** The latest sample carried a heartbeat. */
  onlineHeartBeatFlag: boolean;
  /** The latest stretch of the pulse wave. */
  newWaveletArray: number[] | null;
}

const AT_REST = { measuring: false, onlinePressure: 0, onlineHeartBeatFlag: false, newWaveletArray: null };

const initialState: MeasureWithRD6State = { ...NO_SESSION, ...NO_GUIDANCE, ...AT_REST };

export const measureWithRD6Reducer = sessionReducer('RD6', initialState, (before, action) => {
  const state = reduceGuidance('RD6', before, action);
  switch (action.type) {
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
    case 'MEASURE_WITH_RD6::DISCONNECTED':
    case 'MEASURE_WITH_RD6::DISMISS_ERROR_MESSAGE':
      return { ...state, ...AT_REST };
    default:
      return state;
  }
});
