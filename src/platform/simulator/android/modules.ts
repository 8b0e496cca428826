// In place of the app's own native modules.
import { Linking } from 'react-native';
import type { nativeRadios } from '../../phoneRadios';
import { stage } from '../playing';
import { isGranted, openAlarmsSettings } from './permissions';
import { isAndroidChosen } from './phone';
import { visitSettings } from './settings';

/**
 * Merged into the Scene of '../playing', so other files see the field as well. Left out, it means
 * that location is on.
 */
declare module '../playing' {
  interface Scene {
    /** The patient has switched the phone's location services off. */
    locationOff?: boolean;
  }
}

const PhoneRadios: NonNullable<typeof nativeRadios> = {
  bluetoothState: async () => stage.scene.bluetooth,
  // Writes to the scene itself, so the next bluetoothState answers 'on'.
  async switchBluetoothOn() {
    stage.scene.bluetooth = 'on';
    return true;
  },
  // With location off just 'passive' is left; otherwise the list is passive, gps, network.
  locationProviders: async () => ['passive', ...(stage.scene.locationOff ? [] : ['gps', 'network'])],
  mobileAddress: async () => null,
  canScheduleExactAlarms: async () => isGranted('exactAlarms'),
  openAlarmsSettings,
  startSmsRetriever: async () => {},
};

const modules: Record<string, unknown> = { PhoneRadios };

/**
 * Null both for a name that isn't in the table and in a browser that plays no Android.
 */
export const simulatedModule = (name: string) => (isAndroidChosen() && modules[name]) || null;

const switchLocationOn = () => {
  stage.scene.locationOff = false;
};

// Runs once, as the module loads, and changes the Linking object that the whole app shares.
// Location comes on only if the patient confirms.
if (isAndroidChosen()) {
  // The app sends no other one.
  Object.assign(Linking, { sendIntent: () => visitSettings('switch location services on?', switchLocationOn) });
}
