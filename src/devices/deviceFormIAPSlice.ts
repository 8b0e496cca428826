import type { AppServices } from '#/app/services';
import type { Reducer } from '#/app/store';

export interface DeviceFormIAPState {
  formMode: 'new' | 'view';
  visibleFields: string[];
  editableFields: string[];
  requiredFields: string[];
  /** By field; null when the field is valid. */
  validationErrors: Record<string, string | string[] | null>;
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
  vitals: string[];
  compatibleVitalGroups: string[];
  submitting: boolean;
  submitError: unknown;
  barcode: string | null;
  errorMessage: { title: string; description: string } | null;
}

export const initialDeviceFormIAPState: DeviceFormIAPState = {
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

export function initDeviceFormIAP(_app: AppServices): Reducer<DeviceFormIAPState> {
  return (state = initialDeviceFormIAPState, action) => {
    switch (action.type) {
      case 'APP::LOGOUT_RESET':
        return initialDeviceFormIAPState;
      default:
        return state;
    }
  };
}
