/*
 * Holds the fixed tables of devices, vitals and vital groups, and hands them out through one
 * object that joins the app's services. The tables meet in two keys: the model links a registrable
 * device to its description and to its back end type, and the group's name links these to a vital
 * group. Nothing here is computed or fetched, so a new device has to be entered in each table by
 * hand.
 */
import type { VitalGroup, VitalGroupName, VitalName } from '#/vitals/measurementRecord';
import {
  GLUCOSE,
  OXYGEN,
  PRESSURE,
  VITAL_GROUP_BG,
  VITAL_GROUP_BP,
  VITAL_GROUP_CGM,
  VITAL_GROUP_HS,
  VITAL_GROUP_PO,
  VITAL_GROUP_TM,
} from '#/vitals/vitalGroups';

/** A model that the app can register. */
export interface SupportedDevice {
  model: string;
  brand: string;
  bluetooth: boolean;
  ble: boolean;
  /** The phone's audio jack. */
  jack: boolean;
  wifi: boolean;
  /**
   * Expected to equal the whole list of the device's vital group, in the same order. A device that
   * serves only part of a group fails the test.
   */
  vitals: VitalName[];
}

/**
 * Covers the devices that connect over Bluetooth. QA7 is written out in full because it uses the
 * audio jack and no radio.
 */
const bluetoothDevice = (model: string, vitals: VitalName[], brand = 'Orlix'): SupportedDevice => ({
  model,
  brand,
  bluetooth: true,
  ble: true,
  jack: false,
  wifi: false,
  vitals,
});

/** Of several devices for one group, the one whose model stands last here becomes the default. */
export const SUPPORTED_DEVICES: SupportedDevice[] = [
  { model: 'QA7', brand: 'Orlix', bluetooth: false, ble: false, jack: true, wifi: false, vitals: GLUCOSE },
  bluetoothDevice('QC6', GLUCOSE),
  bluetoothDevice('RD6', PRESSURE),
  bluetoothDevice('BP7250', PRESSURE, 'OMRON'),
  bluetoothDevice('WL4', ['weight']),
  bluetoothDevice('WL6', ['weight']),
  bluetoothDevice('XP7', OXYGEN),
  bluetoothDevice('YT9C', ['temperature']),
];

const SUPPORTED_VITALS: { name: VitalName; unit: string }[] = [
  { name: 'glucose_before_meal', unit: 'mg/dl' },
  { name: 'glucose_after_meal', unit: 'mg/dl' },
  { name: 'a1c', unit: '%' },
  { name: 'systolic', unit: 'mmHg' },
  { name: 'diastolic', unit: 'mmHg' },
  { name: 'heart_rate', unit: 'bpm' },
  { name: 'temperature', unit: 'c' },
  { name: 'steps', unit: '' },
  { name: 'sleep', unit: 'min' },
  { name: 'blood_glucose', unit: 'mg/dl' },
];

/**
 * Groups are looked up here by name, so their own order does not affect that search.
 */
export const SUPPORTED_VITAL_GROUPS: VitalGroup[] = [
  VITAL_GROUP_CGM,
  VITAL_GROUP_BG,
  VITAL_GROUP_BP,
  VITAL_GROUP_HS,
  VITAL_GROUP_PO,
  VITAL_GROUP_TM,
];

export interface DeviceDescription {
  title: string;
  subtitle: string;
  group: VitalGroupName;
}

const METER = 'Blood Glucose Meter';
const MONITOR = 'Blood Pressure Monitor';

/** How the device pages name a model. More models than can be registered. */
export const DEVICE_DESCRIPTIONS = {
  QA7: { title: 'Orlix Veyra', subtitle: METER, group: 'BG' },
  QC6: { title: 'Orlix Sucra+', subtitle: METER, group: 'BG' },
  QC3: { title: 'Orlix QC3 (Brisk)', subtitle: METER, group: 'BG' },
  RF2: { title: 'Orlix RF2 (Tavri)', subtitle: MONITOR, group: 'BP' },
  RD6: { title: 'Orlix Osmi', subtitle: MONITOR, group: 'BP' },
  WN8: { title: 'Orlix Lumo', subtitle: 'Body Analysis Scale', group: 'HS' },
  WL4: { title: 'Orlix Nara', subtitle: 'Body Analysis Scale', group: 'HS' },
  WL6: { title: 'Orlix Vexa', subtitle: 'Body Composition Scale', group: 'HS' },
  XP7: { title: 'Orlix Aerin', subtitle: 'Pulse Oximeter', group: 'PO' },
  YT9C: { title: 'Orlix YT9C', subtitle: 'Thermometer', group: 'TM' },
  BP7250: { title: 'OMRON (BP7250)', subtitle: MONITOR, group: 'BP' },
  ZA8: { title: 'Orlix ZA8', subtitle: 'Activity Monitor', group: 'AM' },
  Dexcom: { title: 'Dexcom', subtitle: 'CGM (Dexcom)', group: 'CGM' },
  Freestyle_Libre: { title: 'CGM (Freestyle Libre)', subtitle: 'CGM', group: 'CGM' },
} satisfies Record<string, DeviceDescription>;

/**
 * The table uses `satisfies` rather than a type annotation, so its keys stay literal and this is a
 * union of the model names. With an annotation it would widen to `string`.
 */
export type DescribedModel = keyof typeof DEVICE_DESCRIPTIONS;

/** The vital type under which the back end files a model's devices. */
export const ModelTypeMap: Record<string, VitalGroupName> = {
  QA7: 'BG',
  QC6: 'BG',
  RD6: 'BP',
  WL4: 'HS',
  WL6: 'HS',
  XP7: 'PO',
  YT9C: 'TM',
  ZA8: 'AM',
};

/**
 * The getters return the module's own arrays, not copies. Sorting or pushing into a result would
 * change the catalogue for every other caller.
 */
const KNOWLEDGE_BASE = {
  devices: { getSupportedDevices: () => SUPPORTED_DEVICES },
  vitals: {
    getSupportedVitals: () => SUPPORTED_VITALS,
    getSupportedVitalGroups: () => SUPPORTED_VITAL_GROUPS,
  },
};

export type KnowledgeBase = typeof KNOWLEDGE_BASE;

/** The static catalogue of devices and vitals. */
export const initializeKnowledgeBaseAPI = (): KnowledgeBase => KNOWLEDGE_BASE;

/**
 * Merges the property into the services' type only. It assigns nothing at run time.
 */
declare module '#/store/services' {
  interface AppServices {
    knowledgeBase: KnowledgeBase;
  }
}
