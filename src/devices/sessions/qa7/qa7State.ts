import { getConsentFormSigned, isDischarged } from '#/auth/careStatus';
import { t } from '#/i18n/translator';
import { isPageOpen } from '#/navigation/navService';
import { type Action, type AppState, createActions } from '#/store/store';
import { type GlucoseResult, NO_STRIP, type StripState } from '../strip';

export const actions = createActions(
  [
    'PREPARE_FOR_MEASUREMENT',
    'END_MEASUREMENT',
    'DEVICE_INSERTED',
    'CONNECTED',
    'DISCONNECTED',
    'STRIP_INSERTED',
    'STRIP_OUT',
    'BLOOD_DETECTED_ON_STRIP',
    'MEASUREMENT_RESULT',
    'SEND_CODE_SUCCESS',
    'MEASUREMENT_ERROR',
    'MEASUREMENT_ERROR_HANDLED',
    'MEASUREMENT_TIME_OUT',
    'TOGGLE_MEASUREMENT_TUTORIAL_VIDEO',
  ],
  'MEASURE_WITH_QA7',
);

/** Already translated. Only the errors that ask for plugging the meter in again have their code. */
export interface MeterMessage {
  title: string;
  description: string;
  errorCode?: number;
}

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_QA7::PREPARE_FOR_MEASUREMENT': {};
    'MEASURE_WITH_QA7::END_MEASUREMENT': {};
    'MEASURE_WITH_QA7::DEVICE_INSERTED': {};
    'MEASURE_WITH_QA7::CONNECTED': { deviceType: string; macAddress: string };
    'MEASURE_WITH_QA7::DISCONNECTED': {};
    'MEASURE_WITH_QA7::STRIP_INSERTED': {};
    'MEASURE_WITH_QA7::STRIP_OUT': {};
    'MEASURE_WITH_QA7::BLOOD_DETECTED_ON_STRIP': {};
    'MEASURE_WITH_QA7::MEASUREMENT_RESULT': GlucoseResult<'QA7'>;
    'MEASURE_WITH_QA7::SEND_CODE_SUCCESS': {};
    'MEASURE_WITH_QA7::MEASUREMENT_ERROR': { errorMessage: MeterMessage };
    'MEASURE_WITH_QA7::MEASUREMENT_ERROR_HANDLED': {};
    'MEASURE_WITH_QA7::MEASUREMENT_TIME_OUT': {};
    'MEASURE_WITH_QA7::TOGGLE_MEASUREMENT_TUTORIAL_VIDEO': { display: boolean };
  }
}

export const LINK_FAILED = 301;
export const ASLEEP = 330;

export interface MeasureWithQA7State extends StripState {
  /** The measure page is open. */
  measurementInSession: boolean;
  discovering: boolean;
  deviceInserted: boolean;
  connected: boolean;
  errorMessage: MeterMessage | null;
  /** The meter went to sleep and has to be plugged in again. */
  timeOut: boolean;
  displayMeasurementTutorialVideo: boolean;
}

const UNPLUGGED = { ...NO_STRIP, deviceInserted: false, connected: false };
const PLUGGED_IN = { deviceInserted: true, connected: true };
const GOING_ON = { errorMessage: null, timeOut: false };

export const initialState: MeasureWithQA7State = {
  ...UNPLUGGED,
  ...GOING_ON,
  measurementInSession: false,
  discovering: false,
  displayMeasurementTutorialVideo: false,
};

const mayMeasure = (state: AppState) => !isDischarged(state) && getConsentFormSigned(state);

export const isMeterPageOpen = () => isPageOpen((name) => name === 'MeasureWithQA7');

/** Whether what the meter tells counts on any page, not only on its own. */
export const measuresSugar = (state: AppState) =>
  mayMeasure(state) && state.measurements.supportedVitalGroups.some(({ name }) => name === 'BG');

/** What went wrong before the page opened. */
function messageOnOpening({ errorMessage, timeOut }: MeasureWithQA7State): MeterMessage | null {
  if (errorMessage) return { title: t('An error has occurred'), description: t('qa7_err_default_1') };
  return timeOut ? { title: t('Glucose Meter is Timed Out'), description: t('qa7_err330_1') } : null;
}

export function reduceMeter(state: MeasureWithQA7State, action: Action, app: () => AppState): MeasureWithQA7State {
  switch (action.type) {
    case actions.PREPARE_FOR_MEASUREMENT:
      return { ...state, measurementInSession: true, discovering: true, errorMessage: messageOnOpening(state) };
    case actions.END_MEASUREMENT:
      return { ...state, measurementInSession: false, displayMeasurementTutorialVideo: false };

    case actions.DEVICE_INSERTED:
      return { ...state, deviceInserted: !state.timeOut };
    case actions.CONNECTED:
      return mayMeasure(app()) ? { ...state, ...PLUGGED_IN, timeOut: false } : state;
    case actions.SEND_CODE_SUCCESS:
      return { ...state, ...PLUGGED_IN };
    case actions.DISCONNECTED:
      return { ...state, ...UNPLUGGED, ...GOING_ON };

    case actions.STRIP_INSERTED:
      return { ...state, ...GOING_ON, stripInserted: true, bloodDetected: false };
    case actions.BLOOD_DETECTED_ON_STRIP:
      return mayMeasure(app()) ? { ...state, ...GOING_ON, bloodDetected: true } : state;
    case actions.STRIP_OUT:
    case actions.MEASUREMENT_RESULT:
      return { ...state, ...NO_STRIP };

    case actions.MEASUREMENT_ERROR: {
      const { errorMessage } = action;
      return errorMessage.errorCode === ASLEEP
        ? { ...state, ...UNPLUGGED, timeOut: true, errorMessage }
        : { ...state, errorMessage };
    }
    case actions.MEASUREMENT_ERROR_HANDLED:
      return { ...state, ...NO_STRIP, errorMessage: null, deviceInserted: state.connected };
    case actions.MEASUREMENT_TIME_OUT:
      return { ...initialState, timeOut: true };

    case actions.TOGGLE_MEASUREMENT_TUTORIAL_VIDEO:
      return { ...state, displayMeasurementTutorialVideo: action.display };
    default:
      return state;
  }
}
