import { track } from '#/analytics/client';
import { EVENT_ADD_DEVICE_DISPATCH_ACTION } from '#/analytics/events';
import { extractDeviceMacAddressFromBarcode } from '#/components/scanner/deviceId';
import { nextTurn } from '#/lib/nextTurn';
import type { NavigationTarget } from '#/navigation/routes';
import type { AppServices } from '#/store/services';
import type { Reducer, Thunk } from '#/store/store';
import { deviceFormOf } from './deviceFormCommon';
import { completedDevice, type DeviceFormState, SUBMIT_DISABLED } from './deviceFormFields';
import type { SupportedDevice } from './knowledgeBase';
import { titleOfModel, type UserDevice } from './userDevicesRegistry';

export type { DeviceFormState } from './deviceFormFields';

const form = deviceFormOf('DEVICE_FORM', 'deviceForm');

export const { initializeForm, setFormMode, fieldChange, dismissErrorMessage, removeDevice } = form;

let app: AppServices;

export function initDeviceForm(services: AppServices): Reducer<DeviceFormState> {
  app = services;
  return form.reduce;
}

export const goBack = () => app.navigation.goBack();

/** Opens a page on the form just filled. */
const openForm =
  (mode: string, device: SupportedDevice | UserDevice, target: NavigationTarget): Thunk<void> =>
  (dispatch) => {
    dispatch(initializeForm(mode, device));
    nextTurn(() => app.navigation.navigate(target));
  };

export const goToAddNewDevicePage = (device: SupportedDevice) =>
  openForm('new', device, { routeName: 'DeviceForm', params: { title: titleOfModel(device.model) } });

export const goToViewDevicePage = (device: UserDevice) =>
  openForm('view', device, { routeName: 'DeviceForm', params: { title: titleOfModel(device.model) } });

/** Models that aren't added by their code or their address. */
const OWN_WAYS: Record<string, 'AddOmronBP' | 'DeviceForm' | undefined> = { BP7250: 'AddOmronBP', QA7: 'DeviceForm' };

export function goToSelectAddDeviceMethodPage(device: SupportedDevice) {
  const ownWay = OWN_WAYS[device.model];
  return ownWay
    ? openForm('new', device, { routeName: ownWay, params: { title: titleOfModel(device.model) } })
    : openForm('new', device, 'SelectAddDeviceMethod');
}

export const addDevice = (): Thunk<void> => (dispatch, getState) => {
  const device = completedDevice(getState().deviceForm);
  if (!device) {
    dispatch(form.reportError(SUBMIT_DISABLED));
    return;
  }
  track(EVENT_ADD_DEVICE_DISPATCH_ACTION);
  dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device });
};

export const onDeviceBarcodeRead =
  ({ data }: { data: string }, title = ''): Thunk<void> =>
  (dispatch) => {
    if (!dispatch(form.readBarcode(data, extractDeviceMacAddressFromBarcode))) return;
    app.navigation.navigate('UserDevices');
    app.navigation.navigate({ routeName: 'DeviceForm', params: { title } });
  };
