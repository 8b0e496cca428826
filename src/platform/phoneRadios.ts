import { requireOptionalNativeModule } from 'expo';

/** The app's own native module. */
interface RadiosModule {
  bluetoothState(): Promise<string>;
  switchBluetoothOn(): Promise<boolean>;
  locationProviders(): Promise<string[]>;
}

export const nativeRadios = requireOptionalNativeModule<RadiosModule>('PhoneRadios');
