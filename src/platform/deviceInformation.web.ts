import * as Device from 'expo-device';
import { expo as app } from '../../app.json';
import type { PhoneCondition, PhoneIdentity } from './deviceInformation';
import { uuidV4 } from './uuid';

const DEVICE_ID = 'deviceId';

function deviceId() {
  try {
    const id = localStorage.getItem(DEVICE_ID) ?? uuidV4();
    localStorage.setItem(DEVICE_ID, id);
    return id;
  } catch {
    return uuidV4();
  }
}

export const phoneIdentity = (): PhoneIdentity => ({
  systemName: Device.osName ?? '',
  systemVersion: Device.osVersion ?? '',
  deviceBrand: Device.brand ?? '',
  deviceModel: Device.modelName ?? 'Browser',
  applicationName: app.name,
  readableVersion: `${app.version}.${app.ios.buildNumber}`,
  version: app.version,
  buildNumber: app.ios.buildNumber,
  bundleId: app.ios.bundleIdentifier,
  deviceId: deviceId(),
});

/** A page isn't told the address of its machine. */
export const ipAddress = async () => '';

export const deviceName = async () => 'Browser';

type WithBattery = Navigator & { getBattery?(): Promise<{ level: number }> };
type WithMemory = Performance & {
  memory?: { jsHeapSizeLimit: number; totalJSHeapSize: number; usedJSHeapSize: number };
};

export async function phoneCondition(): Promise<PhoneCondition> {
  const { memory } = performance as WithMemory;
  const { quota, usage } = (await navigator.storage?.estimate()) ?? {};
  const battery = await (navigator as WithBattery).getBattery?.();
  return {
    maxMemory: memory?.jsHeapSizeLimit ?? null,
    totalMemory: memory?.totalJSHeapSize ?? null,
    usedMemory: memory?.usedJSHeapSize ?? null,
    locationProviderInfo: null,
    batteryLevel: battery?.level ?? null,
    totalDisk: quota ?? null,
    freeDisk: quota === undefined ? null : quota - (usage ?? 0),
  };
}
