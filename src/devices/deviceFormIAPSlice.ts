import { track } from '#/analytics/client';
import { EVENT_ADD_DEVICE_DISPATCH_ACTION } from '#/analytics/events';
import { extractDeviceMacAddressFromBarcode } from '#/components/scanner/deviceId';
import { nextTurn } from '#/lib/nextTurn';
import { replaceScreen } from '#/navigation/navService';
import type { AppServices } from '#/store/services';
import type { Reducer, Thunk } from '#/store/store';
import { deviceFormOf } from './deviceFormCommon';
import { completedDevice, type DeviceFormState, SUBMIT_DISABLED } from './deviceFormFields';
import { DEVICE_DESCRIPTIONS, type SupportedDevice } from './knowledgeBase';
import { titleOfModel } from './userDevicesRegistry';

const form = deviceFormOf('DEVICE_FORM_IAP', 'deviceFormIAP');

export const { initializeForm, setFormMode, fieldChange, dismissErrorMessage, removeDevice } = form;

const LEAVE_AFTER = 50;

let app: AppServices;

/** Registers a device that the patient has bought, by its code alone. */
export function initDeviceFormIAP(services: AppServices): Reducer<DeviceFormState> {
  app = services;
  return form.reduce;
}

export const goBack = () => app.navigation.goBack();

export const goToScanDevicePage =
  (device: SupportedDevice): Thunk<void> =>
  (dispatch) => {
    dispatch(initializeForm('new', device));
    const params = { title: titleOfModel(device.model) };
    nextTurn(() => app.navigation.navigate({ routeName: 'ScanDeviceBarcodeIAP', params }));
  };

/** The code names the model first: another model's code is refused. */
const addressFor = (title: string) => (text: string) => {
  const expected = (['RD6', 'WL6'] as const).find((model) => DEVICE_DESCRIPTIONS[model].title === title) ?? 'QC6';
  return extractDeviceMacAddressFromBarcode(text.toUpperCase().startsWith(expected) ? text : '');
};

export const onDeviceBarcodeRead =
  ({ data }: { data: string }, title = ''): Thunk<void> =>
  (dispatch) => {
    if (!dispatch(form.readBarcode(data, addressFor(title)))) return;
    replaceScreen({ routeName: 'DeviceFormIAP', params: { title } });
  };

export const addDevice = (): Thunk<void> => (dispatch, getState) => {
  const device = completedDevice(getState().deviceFormIAP);
  if (!device) {
    dispatch(form.reportError(SUBMIT_DISABLED));
    return;
  }
  track(EVENT_ADD_DEVICE_DISPATCH_ACTION);
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE_AUTO', device });
  setTimeout(goBack, LEAVE_AFTER);
};
