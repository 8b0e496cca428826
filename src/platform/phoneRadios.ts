import { requireOptionalNativeModule } from './nativeModule';

/** The app's own native module. */
interface RadiosModule {
  bluetoothState(): Promise<string>;
  switchBluetoothOn(): Promise<boolean>;
  /** On Android only. */
  locationProviders(): Promise<string[]>;
  /** The phone's IP address on mobile data. */
  mobileAddress(): Promise<string | null>;
}

export const nativeRadios = requireOptionalNativeModule<RadiosModule>('PhoneRadios');
