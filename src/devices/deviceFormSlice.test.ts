import { signedInApp } from '#/testing/signedInApp';
import {
  addDevice,
  fieldChange,
  goToSelectAddDeviceMethodPage,
  goToViewDevicePage,
  initializeForm,
  onDeviceBarcodeRead,
  removeDevice,
  setFormMode,
} from './deviceFormSlice';
import type { SupportedDevice } from './knowledgeBase';
import type { UserDevice } from './userDevicesSlice';

const TOO_SHORT = 'MAC address needs to be 12 digits long';

const settle = () => new Promise(process.nextTick);

function openForm(model = 'RD6') {
  const { app } = signedInApp(true);
  const { dispatch, getState } = app.store;
  const opened: unknown[] = [];
  Object.assign(app.navigation, { navigate: (target: unknown) => opened.push(target) });
  const device = app.knowledgeBase.devices
    .getSupportedDevices()
    .find((each) => each.model === model) as SupportedDevice;
  dispatch(initializeForm('new', device));
  return { dispatch, device, opened, form: () => getState().deviceForm, devices: () => getState().userDevices.devices };
}

test.each([
  ['bluetoothMac', 'a0:b1:c2:d3:e4:f5', 'a0b1c2d3e4f5', null],
  ['bluetoothMac', 'A0B1C2D3E4F5A6', 'A0B1C2D3E4F5', null],
  ['bluetoothMac', 'A0B1C2', 'A0B1C2', TOO_SHORT],
  ['bluetoothMac', '', '', ['Required', TOO_SHORT]],
  ['wifiMac', 'a0b1c2d3e4f5', 'A0B1C2D3E4F5', null],
  ['wifiMac', 'xyz', '', TOO_SHORT],
  ['serialNumber', 'as it is ', 'as it is ', undefined],
] as const)('%s typed as "%s" is "%s"', (field, typed, kept, errors) => {
  const { dispatch, form } = openForm();
  dispatch(fieldChange(field, typed));
  expect(form()[field]).toBe(kept);
  expect(form().validationErrors[field]).toEqual(errors);
});

test('a device is added once its address is complete', () => {
  const { dispatch, form, devices } = openForm();
  const refused = { errorMessage: { title: 'Submit Disabled', description: 'Form has errors or missing fields' } };
  dispatch(addDevice());
  expect(form()).toMatchObject(refused);
  dispatch(fieldChange('bluetoothMac', 'a0b1c2'));
  dispatch(addDevice());
  expect(devices()).toEqual([]);
  dispatch(fieldChange('bluetoothMac', 'a0b1c2d3e4f5'));
  dispatch(addDevice());
  expect(devices()).toMatchObject([{ model: 'RD6', bluetoothMac: 'A0B1C2D3E4F5', vitals: form().vitals }]);
});

test('the audio-jack meter has no address', () => {
  const { dispatch, form, devices } = openForm('QA7');
  expect(form()).toMatchObject({ visibleFields: ['model', 'brand'], requiredFields: [] });
  dispatch(addDevice());
  expect(devices()).toMatchObject([{ model: 'QA7', bluetoothMac: '000000000000' }]);
});

test('a good code mends a half-typed address; later reports of the camera are ignored', () => {
  const { dispatch, form, opened, device } = openForm();
  dispatch(fieldChange('bluetoothMac', 'a0b1c2'));
  dispatch(onDeviceBarcodeRead({ data: 'SN:7 MAC:A0B1C2D3E4F5A6B7' }, 'Orlix Osmi'));
  dispatch(onDeviceBarcodeRead({ data: 'MAC:000000000001' }));
  expect(form()).toMatchObject({ bluetoothMac: 'A0B1C2D3E4F5', validationErrors: { bluetoothMac: null } });
  expect(opened).toEqual(['UserDevices', { routeName: 'DeviceForm', params: { title: 'Orlix Osmi' } }]);

  dispatch(initializeForm('new', device));
  dispatch(onDeviceBarcodeRead({ data: 'A0:B1:C2:D3:E4:F5' }));
  expect(form()).toMatchObject({ bluetoothMac: '', errorMessage: { title: 'Invalid Barcode' } });
  expect(opened).toHaveLength(4);
});

test.each([
  ['RD6', 'SelectAddDeviceMethod'],
  ['BP7250', { routeName: 'AddOmronBP', params: { title: 'OMRON (BP7250)' } }],
  ['QA7', { routeName: 'DeviceForm', params: { title: 'Orlix Veyra' } }],
])('the way to add a %s', async (model, target) => {
  const { dispatch, device, opened } = openForm(model);
  dispatch(goToSelectAddDeviceMethodPage(device));
  expect(opened).toEqual([]);
  await settle();
  expect(opened).toEqual([target]);
});

test('a registered device can be viewed and removed', () => {
  const { dispatch, form, devices } = openForm();
  dispatch(fieldChange('bluetoothMac', 'A0B1C2D3E4F5'));
  dispatch(addDevice());
  dispatch(goToViewDevicePage(devices()[0] as UserDevice));
  expect(form()).toMatchObject({ formMode: 'view', editableFields: [], bluetoothMac: 'A0B1C2D3E4F5' });
  dispatch(removeDevice());
  expect(devices()).toEqual([]);
});

test('mistakes of a caller are named', () => {
  const { dispatch } = openForm();
  expect(() => dispatch(setFormMode('edit'))).toThrow('Invalid device form mode: edit. Must be one of: new, view.');
  expect(() => dispatch(initializeForm('new', null as never))).toThrow('device can not be null');
});
