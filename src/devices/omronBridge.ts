import { callSdk } from '#/platform/deviceSdk';
import { openAddress } from '#/platform/openAddress';
import { isAndroid } from '#/platform/os';
import { constants, methods } from './sdk/nativeRecords';

const MODULE = 'OmronModule';

/** The Omron monitor's own module. Calls return nothing: every outcome arrives later as a device event. */
export const OmronBridge = {
  ...methods(MODULE, { sampleMethod: 3, scanForDevices: 0, stopScan: 0, startSession: 1 }),
  /** Without an identifier it ends whatever session is open. */
  stopSession: (identifier?: string) => callSdk(MODULE, 'stopSession', identifier),
  bluetoothSettings() {
    if (isAndroid()) callSdk(MODULE, 'bluetoothSettings');
    else openAddress('App-prefs:Bluetooth').catch(() => console.warn('cannot open settings'));
  },
  ...constants(
    MODULE,
    'OMRON_ON_SCAN_DEVICE OMRON_ON_SCAN_FINISH OMRON_ON_CONNECTION_STATE_CHANGED',
    'OMRON_ON_SESSION_FINISH_WITH_ERROR OMRON_ON_SESSION_FINISH_WITH_DATA',
    'CONNECTION_STATE FINISH_REASON FINISH_DATE DEVICE_INFO DEVICE_MODEL_NAME DEVICE_RSSI DEVICE_IDENTIFIER',
    'DEVICE_CATEGORY DEVICE_BATTERY_LEVEL DEVICE_ADVERTISEMENT_DATA MEASUREMENT_INFO DATA_USER_INDEX DATA_TIME_STAMP',
    'DATA_STATUS DATA_MEAN_ARTERIAL_PRESSURE DATA_BP_UNIT DATA_SYSTOLIC DATA_DIASTOLIC DATA_PULSE_RATE BP_CATEGORY',
  ),
  DATA: 'data',
} as const;

export type OmronEvent = Record<string, Record<string, unknown> | undefined>;

/** The model's name, or the standard Bluetooth service for blood pressure. */
const ACCEPTED = ['BP7250', 'UUIDs(00001810-0000-1000-8000-00805f9b34fb)'];
const ADDRESS_LENGTH = 12;

/** The BP7250 that a scan has heard, if it is one. Its address is the end of the name that it advertises. */
export function monitorIn(event: OmronEvent | undefined) {
  const info = event?.[OmronBridge.DEVICE_INFO] ?? {};
  const identifier = info[OmronBridge.DEVICE_IDENTIFIER] as string | undefined;
  const { localName, uuid } = (info[OmronBridge.DEVICE_ADVERTISEMENT_DATA] ?? {}) as Record<string, string | undefined>;
  const kind = isAndroid() ? uuid : info[OmronBridge.DEVICE_MODEL_NAME];
  if (!identifier || !localName || !ACCEPTED.includes(kind as string)) return null;
  return { identifier, bluetoothMac: localName.length > ADDRESS_LENGTH ? localName.slice(-ADDRESS_LENGTH) : null };
}
