import { createActions } from '#/store/store';
import { type GuidanceState, NO_GUIDANCE, reduceGuidance } from '../guidance';
import { NO_SESSION, type SessionState, sessionReducer } from '../sessionState';
import { type GlucoseResult, NO_STRIP, type StripState } from '../strip';

export const actions = createActions(
  [
    'STRIP_INSERTED',
    'STRIP_REMOVED',
    'BLOOD_DETECTED_ON_STRIP',
    'OBTAIN_BLOOD_TIME_OUT',
    'CHARGING_LINE_INSERTED',
    'CHARGING_LINE_REMOVED',
    'MEASUREMENT_RESULT',
  ],
  'MEASURE_WITH_QC6',
);

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_QC6::STRIP_INSERTED': {};
    'MEASURE_WITH_QC6::STRIP_REMOVED': {};
    'MEASURE_WITH_QC6::BLOOD_DETECTED_ON_STRIP': {};
    'MEASURE_WITH_QC6::OBTAIN_BLOOD_TIME_OUT': {};
    'MEASURE_WITH_QC6::CHARGING_LINE_INSERTED': {};
    'MEASURE_WITH_QC6::CHARGING_LINE_REMOVED': {};
    'MEASURE_WITH_QC6::MEASUREMENT_RESULT': GlucoseResult<'QC6'>;
  }
}

export interface MeasureWithQC6State extends SessionState, GuidanceState, StripState {
  /** The meter doesn't measure while it charges. */
  chargingLineInserted: boolean;
  /** The strip has waited too long for blood. */
  obtainBloodTimeout: boolean;
}

const initialState: MeasureWithQC6State = {
  ...NO_SESSION,
  ...NO_GUIDANCE,
  ...NO_STRIP,
  chargingLineInserted: false,
  obtainBloodTimeout: false,
};

const GOING_ON = { errorMessage: null, obtainBloodTimeout: false };

export const measureWithQC6Reducer = sessionReducer('QC6', initialState, (before, action) => {
  const state = reduceGuidance('QC6', before, action);
  switch (action.type) {
    case actions.STRIP_INSERTED:
      return { ...state, ...GOING_ON, stripInserted: true, bloodDetected: false };
    case actions.STRIP_REMOVED:
      return { ...state, ...GOING_ON, ...NO_STRIP };
    case actions.BLOOD_DETECTED_ON_STRIP:
      return { ...state, ...GOING_ON, bloodDetected: true };
    case actions.OBTAIN_BLOOD_TIME_OUT:
      return { ...state, obtainBloodTimeout: true };
    case actions.CHARGING_LINE_INSERTED:
      return { ...state, chargingLineInserted: true };
    case actions.CHARGING_LINE_REMOVED:
      return { ...state, chargingLineInserted: false };
    case 'MEASURE_WITH_QC6::DISCONNECTED':
      // A cable that is pulled while the link is down is never reported.
      return { ...state, bloodDetected: false, chargingLineInserted: false };
    case 'MEASURE_WITH_QC6::DISMISS_ERROR_MESSAGE':
      return { ...state, bloodDetected: false };
    default:
      return state;
  }
});
