import type { PhoneCondition, PhoneIdentity } from '../deviceInformation';

const identity: PhoneIdentity = {
  systemName: 'iOS',
  systemVersion: '18.0',
  deviceBrand: 'Apple',
  deviceModel: 'iPhone 15',
  applicationName: 'Halvora',
  readableVersion: '1.31.0.310',
  version: '1.31.0',
  buildNumber: '310',
  bundleId: 'com.orlixlabs.pelbrook',
  deviceId: 'test-phone',
};

let network = { ip: '10.0.0.7', name: "Maria's phone" };
let failure: Error | null = null;

export const renamePhone = (name: string, ip = network.ip) => {
  network = { name, ip };
};

/** From now on the address can't be read, until null is given. */
export const failIpAddress = (error: Error | null) => {
  failure = error;
};

export const phoneIdentity = (): PhoneIdentity => ({ ...identity });

export const ipAddress = async () => {
  if (failure) throw failure;
  return network.ip;
};

export const deviceName = async () => network.name;

export const phoneCondition = async (): Promise<PhoneCondition> => ({
  maxMemory: null,
  totalMemory: 6_000_000_000,
  usedMemory: 80_000_000,
  locationProviderInfo: null,
  batteryLevel: 0.8,
  totalDisk: 128_000_000_000,
  freeDisk: 64_000_000_000,
});
