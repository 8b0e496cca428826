import NetInfo from '@react-native-community/netinfo';
import * as Application from 'expo-application';
import * as Battery from 'expo-battery';
import * as Device from 'expo-device';
import { Paths } from 'expo-file-system';
import * as SecureStore from 'expo-secure-store';
import { isAndroid } from './os';
import { nativeRadios } from './phoneRadios';
import { WHILE_LOCKED } from './secureStorage';
import { uuidV4 } from './uuid';

export interface PhoneIdentity {
  systemName: string;
  systemVersion: string;
  deviceBrand: string;
  deviceModel: string;
  applicationName: string;
  /** Version and build number: "1.31.0.310". */
  readableVersion: string;
  version: string;
  buildNumber: string;
  bundleId: string;
  deviceId: string;
}

/** Sizes in bytes, the battery from 0 to 1; null where the phone doesn't tell. */
export interface PhoneCondition {
  maxMemory: number | null;
  totalMemory: number | null;
  usedMemory: number | null;
  /** Those that are switched on. */
  locationProviderInfo: string[] | null;
  batteryLevel: number | null;
  totalDisk: number | null;
  freeDisk: number | null;
}

const DEVICE_ID = 'deviceId';

/** iOS answers for its own id only later, and forgets it with the app: the keychain keeps one of ours. */
function keychainId() {
  const known = SecureStore.getItem(DEVICE_ID, WHILE_LOCKED);
  if (known) return known;
  const id = SecureStore.getItem(DEVICE_ID) ?? uuidV4();
  SecureStore.setItem(DEVICE_ID, id, WHILE_LOCKED);
  return id;
}

function deviceId() {
  try {
    return isAndroid() ? Application.getAndroidId() : keychainId();
  } catch (error) {
    console.warn('device id', error);
    return '';
  }
}

export function phoneIdentity(): PhoneIdentity {
  const version = Application.nativeApplicationVersion ?? '';
  const buildNumber = Application.nativeBuildVersion ?? '';
  return {
    systemName: Device.osName ?? '',
    systemVersion: Device.osVersion ?? '',
    deviceBrand: Device.brand ?? '',
    deviceModel: Device.modelName ?? '',
    applicationName: Application.applicationName ?? '',
    readableVersion: `${version}.${buildNumber}`,
    version,
    buildNumber,
    bundleId: Application.applicationId ?? '',
    deviceId: deviceId(),
  };
}

/** Empty without a network. */
export async function ipAddress(): Promise<string> {
  const { isConnected, details } = await NetInfo.fetch();
  if (isConnected === false) return '';
  // The framework knows the address in wireless and wired networks only.
  return (details as { ipAddress?: string | null } | null)?.ipAddress ?? (await nativeRadios?.mobileAddress()) ?? '';
}

/** The name that the owner gave the phone. iOS tells it only to apps that are entitled to know. */
export const deviceName = async (): Promise<string> => Device.deviceName ?? '';

type WithMemory = Performance & { memory?: { usedJSHeapSize?: number } };

async function batteryLevel() {
  const level = await Battery.getBatteryLevelAsync();
  return level < 0 ? null : level;
}

export async function phoneCondition(): Promise<PhoneCondition> {
  return {
    maxMemory: isAndroid() ? await Device.getMaxMemoryAsync() : null,
    totalMemory: Device.totalMemory,
    usedMemory: (performance as WithMemory).memory?.usedJSHeapSize ?? null,
    locationProviderInfo: isAndroid() && nativeRadios ? await nativeRadios.locationProviders() : null,
    batteryLevel: await batteryLevel(),
    totalDisk: Paths.totalDiskSpace,
    freeDisk: Paths.availableDiskSpace,
  };
}
