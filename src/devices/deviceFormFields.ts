import type { VitalGroupName, VitalName } from '#/vitals/measurementRecord';
import type { SupportedDevice } from './knowledgeBase';
import type { NewDevice, UserDevice } from './userDevicesRegistry';

const FORM_MODES = ['new', 'view'] as const;
export type FormMode = (typeof FORM_MODES)[number];

export interface FormMessage {
  title: string;
  description: string;
}

export interface DeviceFormState {
  formMode: FormMode;
  visibleFields: string[];
  editableFields: string[];
  requiredFields: string[];
  /** By field; null when the field is valid. */
  validationErrors: Record<string, string | string[] | null>;
  /** Of a registered device. */
  id: string | null;
  model: string | null;
  brand: string | null;
  bluetooth: boolean;
  ble: boolean;
  jack: boolean;
  wifi: boolean;
  bluetoothMac: string | null;
  wifiMac: string | null;
  serialNumber: string | null;
  vitals: VitalName[];
  /** Those of the patient's groups that the device can measure. */
  compatibleVitalGroups: VitalGroupName[];
  submitting: boolean;
  submitError: null;
  /** The text of the code that was read into the form. */
  barcode: string | null;
  errorMessage: FormMessage | null;
}

export const initialDeviceForm: DeviceFormState = {
  formMode: 'new',
  visibleFields: [],
  editableFields: [],
  requiredFields: [],
  validationErrors: {},
  id: null,
  model: null,
  brand: null,
  bluetooth: false,
  ble: false,
  jack: false,
  wifi: false,
  bluetoothMac: null,
  wifiMac: null,
  serialNumber: null,
  vitals: [],
  compatibleVitalGroups: [],
  submitting: false,
  submitError: null,
  barcode: null,
  errorMessage: null,
};

export const SUBMIT_DISABLED: FormMessage = {
  title: 'Submit Disabled',
  description: 'Form has errors or missing fields',
};

export const INVALID_BARCODE: FormMessage = {
  title: 'Invalid Barcode',
  description: 'Barcode is either invalid or barcode format is not supported',
};

export function requireFormMode(mode: string): FormMode {
  const known = FORM_MODES.find((each) => each === mode);
  if (known) return known;
  throw new Error(`Invalid device form mode: ${mode}. Must be one of: ${FORM_MODES.join(', ')}.`);
}

const transportsOf = ({ model, brand, bluetooth, ble, jack, wifi, vitals }: SupportedDevice) => ({
  model,
  brand,
  bluetooth,
  ble,
  jack,
  wifi,
  vitals,
});

/** A model is new to the patient; a device that has an id is theirs already. */
export function filledForm(
  state: DeviceFormState,
  mode: string,
  device: SupportedDevice | UserDevice | null | undefined,
  groupsOf: (device: SupportedDevice) => VitalGroupName[],
): DeviceFormState {
  if (!device) throw new Error('Initialize device form: device can not be null');
  const form: DeviceFormState = {
    ...initialDeviceForm,
    ...transportsOf(device),
    visibleFields: device.bluetooth ? ['model', 'brand', 'bluetoothMac'] : ['model', 'brand'],
    compatibleVitalGroups: groupsOf(device),
  };
  if (mode === 'new') {
    const asked = device.bluetooth ? ['bluetoothMac'] : [];
    return { ...form, editableFields: asked, requiredFields: asked };
  }
  if (mode !== 'view') return state;
  const { id, bluetoothMac = null, wifiMac = null, serialNumber = null } = device as UserDevice;
  return { ...form, formMode: 'view', id, bluetoothMac, wifiMac, serialNumber };
}

const ADDRESS_LENGTH = 12;

const hexDigitsOf = (text: string) => text.replace(/[^\da-f]/gi, '').slice(0, ADDRESS_LENGTH);

const isBlank = (value: unknown) => typeof value !== 'string' || value.trim() === '';

function addressErrors(value: string, isRequired: boolean) {
  if (value.length === ADDRESS_LENGTH) return null;
  const error = 'MAC address needs to be 12 digits long';
  return isRequired && isBlank(value) ? ['Required', error] : error;
}

function withAddress(state: DeviceFormState, field: 'bluetoothMac' | 'wifiMac', value: string): DeviceFormState {
  const errors = addressErrors(value, state.requiredFields.includes(field));
  return { ...state, [field]: value, validationErrors: { ...state.validationErrors, [field]: errors } };
}

export function withField(state: DeviceFormState, field: string, value: string): DeviceFormState {
  switch (field) {
    case 'model':
    case 'brand':
    case 'serialNumber':
      return { ...state, [field]: value };
    case 'bluetoothMac':
      return withAddress(state, field, hexDigitsOf(value));
    case 'wifiMac':
      return withAddress(state, field, hexDigitsOf(value.toUpperCase()));
    default:
      return state;
  }
}

/** A scanned address is held to the same rules as a typed one. */
export const withBarcode = (state: DeviceFormState, mac: string, barcode: string): DeviceFormState => ({
  ...withAddress(state, 'bluetoothMac', mac),
  barcode,
});

/** The device on the form, once nothing is wrong or missing. */
export function completedDevice(form: DeviceFormState): NewDevice | null {
  const hasErrors = Object.values(form.validationErrors).some((error) => error !== null);
  const isMissing = form.requiredFields.some((field) => isBlank(form[field as keyof DeviceFormState]));
  const { model, brand, bluetoothMac, wifiMac, serialNumber } = form;
  if (hasErrors || isMissing || !model || !brand) return null;
  return {
    ...transportsOf({ ...form, model, brand }),
    bluetoothMac: (bluetoothMac || '000000000000').toUpperCase(),
    wifiMac,
    serialNumber,
  };
}
