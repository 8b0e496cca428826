import type { ConnectedDevice, DeviceListEntry } from '#/api/userDevicesApi';
import { MonitorMethodEnum } from '#/backend/enumerations/app';
import { uuidV1 } from '#/platform/uuid';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import {
  DEVICE_DESCRIPTIONS,
  type DeviceDescription,
  ModelTypeMap,
  SUPPORTED_DEVICES,
  type SupportedDevice,
} from './knowledgeBase';

/** A device on its way into the registry. */
export interface NewDevice extends SupportedDevice {
  /** Twelve hexadecimal digits. The audio-jack meter that the registry adds by itself has none. */
  bluetoothMac?: string;
  wifiMac?: string | null;
  serialNumber?: string | null;
}

/** One of the patient's measuring devices. */
export interface UserDevice extends NewDevice {
  id: string;
}

/** The id of each group's default device. */
export type DefaultDevices = Record<VitalGroupName, string | null>;

export const NO_DEFAULT_DEVICES: DefaultDevices = {
  BP: null,
  BG: null,
  HS: null,
  PO: null,
  TM: null,
  AM: null,
  CGM: null,
};

export const register = (device: NewDevice): UserDevice => ({ ...device, id: `unregistered-${uuidV1()}` });

/** A device as the back end and the statistics know it. */
export const reported = ({ model, bluetoothMac = '' }: UserDevice): ConnectedDevice => ({
  deviceType: model,
  macAddress: bluetoothMac,
});

const descriptions: Record<string, DeviceDescription | undefined> = DEVICE_DESCRIPTIONS;

export const descriptionOfModel = (model: string) => descriptions[model];
export const vitalGroupOfModel = (model: string) => descriptions[model]?.group;
export const titleOfModel = (model: string) => descriptions[model]?.title;

export const serves = (device: Pick<SupportedDevice, 'vitals'>, group: VitalGroup) =>
  group.vitals.every((vital) => device.vitals.includes(vital));

const placeOf = ({ model }: UserDevice) => SUPPORTED_DEVICES.findIndex((device) => device.model === model);

const bestDeviceFor = (group: VitalGroup, devices: UserDevice[]): UserDevice | undefined =>
  devices.filter((device) => serves(device, group)).sort((one, other) => placeOf(other) - placeOf(one))[0];

/** A default for each of the patient's groups that has none in the registry, as far as there is a device for it. */
export function missingDefaults(defaultDeviceOf: DefaultDevices, devices: UserDevice[], groups: VitalGroup[]) {
  const names = Object.keys(NO_DEFAULT_DEVICES) as VitalGroupName[];
  return names.flatMap((vitalGroupName) => {
    const group = groups.find(({ name }) => name === vitalGroupName);
    const hasDefault = devices.some(({ id }) => id === defaultDeviceOf[vitalGroupName]);
    const device = group && !hasDefault && bestDeviceFor(group, devices);
    return device ? [{ vitalGroupName, deviceId: device.id }] : [];
  });
}

/** Takes the mark from every default that the test doesn't let stand. */
export const keepDefaults = (defaultDeviceOf: DefaultDevices, stands: (id: string) => boolean) =>
  Object.fromEntries(
    Object.entries(defaultDeviceOf).map(([group, id]) => [group, id && stands(id) ? id : null]),
  ) as DefaultDevices;

const HAS_ADDRESS = /[0-9A-F]{12}/i;

const isSameDevice = ({ model, bluetoothMac }: UserDevice, { deviceType, macAddress }: ConnectedDevice) =>
  model === deviceType && bluetoothMac?.toUpperCase() === macAddress.toUpperCase();

/**
 * Brings the back end's devices into the registry. A back end that has the last word also takes out those that it
 * doesn't list.
 */
export function mergeDevices(
  own: UserDevice[],
  fromBackEnd: ConnectedDevice[],
  supportedDevices: SupportedDevice[],
  backEndDecides: boolean,
): UserDevice[] {
  // The back end is never told of the audio-jack meter.
  const isKept = (device: UserDevice) => device.jack || fromBackEnd.some((each) => isSameDevice(device, each));
  const kept = backEndDecides ? own.filter(isKept) : own;
  const known = new Set(kept.map(({ bluetoothMac }) => bluetoothMac));
  const added = fromBackEnd.flatMap(({ deviceType, macAddress }) => {
    const record = supportedDevices.find(({ model }) => model === deviceType);
    if (!record || !HAS_ADDRESS.test(macAddress) || known.has(macAddress)) return [];
    known.add(macAddress);
    return [register({ ...record, bluetoothMac: macAddress })];
  });
  return [...kept, ...added];
}

type FiledDevice = DeviceListEntry['devices'][number];

/** Changes the devices that are filed with a model's vital type. The changed entry comes last. */
function changeEntry(deviceList: DeviceListEntry[], model: string, change: (devices: FiledDevice[]) => FiledDevice[]) {
  const vitalType = vitalTypeOf(model);
  const entry = deviceList.find((each) => each.vitalType === vitalType) ?? {
    vitalType,
    monitorMethod: MonitorMethodEnum.APP_MONITOR,
    devices: [],
  };
  const others = deviceList.filter((each) => each !== entry);
  return [...others, { ...entry, devices: change(entry.devices ?? []) }];
}

/** The back end's map lacks the Omron monitor; it is filed like the other monitors. */
const vitalTypeOf = (model: string) => ModelTypeMap[model] ?? vitalGroupOfModel(model) ?? '';

const without = (address?: string | null) => (devices: FiledDevice[]) =>
  devices.filter(({ deviceId }) => deviceId !== address);

export function fileDevice(deviceList: DeviceListEntry[], { model, bluetoothMac = '' }: NewDevice) {
  const filed = { deviceId: bluetoothMac, deviceModel: model, deviceType: vitalTypeOf(model) };
  const changed = changeEntry(deviceList, model, (devices) => [...without(bluetoothMac)(devices), filed]);
  /** What the back end is told: the entry with nothing but the new device. */
  const report: DeviceListEntry = { ...changed[changed.length - 1], devices: [filed] };
  return { deviceList: changed, report };
}

export const unfileDevice = (deviceList: DeviceListEntry[], model: string, bluetoothMac?: string | null) =>
  changeEntry(deviceList, model, without(bluetoothMac));
