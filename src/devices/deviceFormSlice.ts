import { track, trackWithProperties } from '#/analytics/client';
import { EVENT_ADD_DEVICE_DISPATCH_ACTION, EVENT_ADD_DEVICE_ERROR, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { nextTurn } from '#/app/nextTurn';
import type { AppServices } from '#/app/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/app/store';
import { extractDeviceMacAddressFromBarcode } from '#/components/scanner/deviceId';
import {
  completedDevice,
  type DeviceFormState,
  type FormMessage,
  filledForm,
  INVALID_BARCODE,
  initialDeviceForm,
  requireFormMode,
  SUBMIT_DISABLED,
  withBarcode,
  withField,
} from './deviceFormFields';
import type { SupportedDevice } from './knowledgeBase';
import { titleOfModel, type UserDevice } from './userDevicesRegistry';
import { getVitalGroupNamesForDevice } from './userDevicesSlice';

export type { DeviceFormState } from './deviceFormFields';

const actions = createActions(
  ['INITIALIZE', 'SET_FORM_MODE', 'FIELD_CHANGE', 'DEVICE_BARCODE_READ', 'REPORT_ERROR', 'CLEAR_ERROR_MESSAGE'],
  'DEVICE_FORM',
);

declare module '#/app/store' {
  interface ActionFields {
    'DEVICE_FORM::INITIALIZE': { mode: string; device: SupportedDevice | UserDevice };
    'DEVICE_FORM::SET_FORM_MODE': { mode: string };
    'DEVICE_FORM::FIELD_CHANGE': { field: string; value: string };
    'DEVICE_FORM::DEVICE_BARCODE_READ': { mac: string; barcode: string };
    'DEVICE_FORM::REPORT_ERROR': { errorMessage: FormMessage };
    'DEVICE_FORM::CLEAR_ERROR_MESSAGE': {};
  }
}

let app: AppServices;

export function initDeviceForm(services: AppServices): Reducer<DeviceFormState> {
  app = services;
  return deviceFormReducer;
}

const deviceFormReducer: Reducer<DeviceFormState> = (state = initialDeviceForm, action) => {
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

export const initializeForm = (mode: string, device: SupportedDevice | UserDevice): PlainAction => ({
  type: actions.INITIALIZE,
  mode,
  device,
});

export const setFormMode = (mode: string): PlainAction => ({ type: actions.SET_FORM_MODE, mode });

export const fieldChange = (field: string, value: string): PlainAction => ({
  type: actions.FIELD_CHANGE,
  field,
  value,
});

export const dismissErrorMessage = (): PlainAction => ({ type: actions.CLEAR_ERROR_MESSAGE });

export const goBack = () => app.navigation.goBack();

/** Opens a page on the form just filled. */
const openForm =
  (mode: string, device: SupportedDevice | UserDevice, routeName: string, title?: string): Thunk<void> =>
  (dispatch) => {
    dispatch(initializeForm(mode, device));
    nextTurn(() => app.navigation.navigate({ routeName, params: title === undefined ? undefined : { title } }));
  };

export const goToAddNewDevicePage = (device: SupportedDevice) =>
  openForm('new', device, 'DeviceForm', titleOfModel(device.model));

export const goToViewDevicePage = (device: UserDevice) =>
  openForm('view', device, 'DeviceForm', titleOfModel(device.model));

/** Models that aren't added by their code or their address. */
const OWN_WAYS: Record<string, string | undefined> = { BP7250: 'AddOmronBP', QA7: 'DeviceForm' };

export function goToSelectAddDeviceMethodPage(device: SupportedDevice) {
  const ownWay = OWN_WAYS[device.model];
  return ownWay
    ? openForm('new', device, ownWay, titleOfModel(device.model))
    : openForm('new', device, 'SelectAddDeviceMethod');
}

export const addDevice = (): Thunk<void> => (dispatch, getState) => {
  const device = completedDevice(getState().deviceForm);
  if (!device) {
    dispatch({ type: actions.REPORT_ERROR, errorMessage: SUBMIT_DISABLED });
    return;
  }
  track(EVENT_ADD_DEVICE_DISPATCH_ACTION);
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device });
};

export const removeDevice = (): Thunk<void> => (dispatch, getState) => {
  const { id, model, bluetoothMac } = getState().deviceForm;
  if (!id || !model) return;
  dispatch({ type: 'USER_DEVICES::REMOVE_DEVICE', deviceId: id, deviceModel: model, bluetoothMac });
};

/** The first code counts until the form is filled anew: the camera goes on reading. */
export const onDeviceBarcodeRead =
  ({ data }: { data: string }, title = ''): Thunk<void> =>
  (dispatch, getState) => {
    const { barcode } = getState().deviceForm;
    if (barcode) {
      console.log('barcode already scanned', barcode);
      return;
    }
    let mac = '';
    try {
      mac = extractDeviceMacAddressFromBarcode(data);
    } catch {
      trackWithProperties(EVENT_ADD_DEVICE_ERROR, { [PROPERTIES_FAILED_REASON]: INVALID_BARCODE.title });
      dispatch({ type: actions.REPORT_ERROR, errorMessage: INVALID_BARCODE });
    }
    dispatch({ type: actions.DEVICE_BARCODE_READ, mac, barcode: data });
    app.navigation.navigate('UserDevices');
    app.navigation.navigate({ routeName: 'DeviceForm', params: { title } });
  };
