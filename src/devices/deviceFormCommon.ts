import { trackWithProperties } from '#/analytics/client';
import { EVENT_ADD_DEVICE_ERROR, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import {
  type DeviceFormState,
  type FormMessage,
  filledForm,
  INVALID_BARCODE,
  initialDeviceForm,
  requireFormMode,
  withBarcode,
  withField,
} from './deviceFormFields';
import type { SupportedDevice } from './knowledgeBase';
import type { UserDevice } from './userDevicesRegistry';
import { getVitalGroupNamesForDevice } from './userDevicesSlice';

type Prefix = 'DEVICE_FORM' | 'DEVICE_FORM_IAP';

type AnyDevice = SupportedDevice | UserDevice;

interface FormFields {
  INITIALIZE: { mode: string; device: AnyDevice };
  SET_FORM_MODE: { mode: string };
  FIELD_CHANGE: { field: string; value: string };
  DEVICE_BARCODE_READ: { mac: string; barcode: string };
  REPORT_ERROR: { errorMessage: FormMessage };
  CLEAR_ERROR_MESSAGE: {};
}

type Prefixed<P extends Prefix> = { [K in keyof FormFields as `${P}::${K}`]: FormFields[K] };

declare module '#/store/store' {
  interface ActionFields extends Prefixed<'DEVICE_FORM'>, Prefixed<'DEVICE_FORM_IAP'> {}
}

/** What the two device forms have in common: their reducer, and what fills them. */
export function deviceFormOf(prefix: Prefix, stateKey: 'deviceForm' | 'deviceFormIAP') {
  const actions = createActions(
    ['INITIALIZE', 'SET_FORM_MODE', 'FIELD_CHANGE', 'DEVICE_BARCODE_READ', 'REPORT_ERROR', 'CLEAR_ERROR_MESSAGE'],
    prefix,
  );

  const reduce: Reducer<DeviceFormState> = (state = initialDeviceForm, action) => {
    switch (action.type) {
      case 'APP::SESSION_EXPIRED_RESET':
      case 'APP::LOGOUT_RESET':
        return initialDeviceForm;
      case actions.INITIALIZE:
        return filledForm(state, action.mode, action.device, getVitalGroupNamesForDevice);
      case actions.SET_FORM_MODE:
        return { ...state, formMode: requireFormMode(action.mode) };
      case actions.FIELD_CHANGE:
        return withField(state, action.field, action.value);
      case actions.DEVICE_BARCODE_READ:
        return withBarcode(state, action.mac, action.barcode);
      case actions.REPORT_ERROR:
        return { ...state, errorMessage: action.errorMessage };
      case actions.CLEAR_ERROR_MESSAGE:
        return { ...state, errorMessage: null };
      default:
        return state;
    }
  };

  const reportError = (errorMessage: FormMessage): PlainAction => ({ type: actions.REPORT_ERROR, errorMessage });

  /** Says false to all but the first code: the camera goes on reading until the form is filled anew. */
  const readBarcode =
    (text: string, addressIn: (text: string) => string): Thunk<boolean> =>
    (dispatch, getState) => {
      const { barcode } = getState()[stateKey];
      if (barcode) {
        console.log('barcode already scanned', barcode);
        return false;
      }
      let mac = '';
      try {
        mac = addressIn(text);
      } catch {
        trackWithProperties(EVENT_ADD_DEVICE_ERROR, { [PROPERTIES_FAILED_REASON]: INVALID_BARCODE.title });
        dispatch(reportError(INVALID_BARCODE));
      }
      dispatch({ type: actions.DEVICE_BARCODE_READ, mac, barcode: text });
      return true;
    };

  const removeDevice = (): Thunk<void> => (dispatch, getState) => {
    const { id, model, bluetoothMac } = getState()[stateKey];
    if (id && model) dispatch({ type: 'USER_DEVICES::REMOVE_DEVICE', deviceId: id, deviceModel: model, bluetoothMac });
  };

  return {
    reduce,
    reportError,
    readBarcode,
    removeDevice,
    initializeForm: (mode: string, device: AnyDevice): PlainAction => ({ type: actions.INITIALIZE, mode, device }),
    setFormMode: (mode: string): PlainAction => ({ type: actions.SET_FORM_MODE, mode }),
    fieldChange: (field: string, value: string): PlainAction => ({ type: actions.FIELD_CHANGE, field, value }),
    dismissErrorMessage: (): PlainAction => ({ type: actions.CLEAR_ERROR_MESSAGE }),
  };
}
