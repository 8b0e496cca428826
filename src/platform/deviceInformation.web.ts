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

/** In the order in which they are tried: a phone also names the system that its own comes from. */
const SYSTEMS = {
  Android: /Android ?([\d.]*)/,
  iOS: /OS ([\d_]+) like Mac OS X/,
  'Mac OS': /Mac OS X ?([\d_.]*)/,
  Windows: /Windows NT ([\d.]+)/,
  'Chromium OS': /CrOS \S+ ([\d.]+)/,
  Linux: /Linux/,
};

function system(agent: string) {
  const [systemName = '', pattern] = Object.entries(SYSTEMS).find(([, each]) => each.test(agent)) ?? [];
  return { systemName, systemVersion: pattern?.exec(agent)?.[1]?.replaceAll('_', '.') ?? '' };
}

export const phoneIdentity = (): PhoneIdentity => ({
  ...system(navigator.userAgent),
  deviceBrand: '',
  deviceModel: /iPhone|iPad/.exec(navigator.userAgent)?.[0] ?? 'Browser',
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
