import { requireOptionalNativeModule } from './nativeModule';

/** The app's own native module. */
interface RadiosModule {
  bluetoothState(): Promise<string>;
  switchBluetoothOn(): Promise<boolean>;
  /** On Android only. */
  locationProviders(): Promise<string[]>;
  /** The phone's IP address on mobile data. */
  mobileAddress(): Promise<string | null>;
  /** On Android only: alarms that ring to the minute, and the page where the patient allows them. */
  canScheduleExactAlarms(): Promise<boolean>;
  openAlarmsSettings(): Promise<unknown>;
  /** On Android only: the next text message with a code raises the event that `watchSmsCode` reports. */
  startSmsRetriever(): Promise<unknown>;
}

export const nativeRadios = requireOptionalNativeModule<RadiosModule>('PhoneRadios');
