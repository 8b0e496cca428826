import { signedInApp } from '#/testing/signedInApp';
import { addDevice, initializeForm, onDeviceBarcodeRead } from './deviceFormIAPSlice';
import type { SupportedDevice } from './knowledgeBase';

const MAC = 'A0B1C2D3E4F5';

function scan(data: string, title: string) {
  const { app } = signedInApp(true);
  const { dispatch, getState } = app.store;
  const goBack = jest.fn();
  const replace = jest.fn();
  Object.assign(app.navigation, { goBack, dispatch: replace });
  const monitor = app.knowledgeBase.devices
    .getSupportedDevices()
    .find(({ model }) => model === 'RD6') as SupportedDevice;
  dispatch(initializeForm('new', monitor));
  dispatch(onDeviceBarcodeRead({ data }, title));
  return {
    dispatch,
    goBack,
    replace,
    form: () => getState().deviceFormIAP,
    devices: () => getState().userDevices.devices,
  };
}

test.each([
  [`rd6 MAC:${MAC}`, 'Orlix Osmi', MAC],
  [`WL6:${MAC}`, 'Orlix Vexa', MAC],
  [`QC6 MAC:${MAC}`, 'Orlix Sucra+', MAC],
  [`QC6 MAC:${MAC}`, 'Orlix Osmi', ''],
  [`RD6:${MAC}6`, 'Orlix Osmi', ''],
  [MAC, 'Orlix Osmi', ''],
])('the code "%s" for an %s gives "%s"', (code, title, mac) => {
  const { form, replace } = scan(code, title);
  expect(form().bluetoothMac).toBe(mac);
  expect(form().errorMessage?.title).toBe(mac ? undefined : 'Invalid Barcode');
  expect(replace.mock.calls[0][0].payload).toEqual({ name: 'DeviceFormIAP', params: { title } });
});

test('the device is registered and its page left', () => {
  jest.useFakeTimers();
  const { dispatch, devices, goBack } = scan(`RD6 MAC:${MAC.toLowerCase()}`, 'Orlix Osmi');
  dispatch(addDevice());
  expect(devices()).toMatchObject([{ model: 'RD6', bluetoothMac: MAC }]);
  expect(goBack).not.toHaveBeenCalled();
  jest.advanceTimersByTime(50);
  expect(goBack).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
