/** Everything that was opened, in order; "settings" is the app's page in the phone's settings. */
export const openedAddresses: string[] = [];

const unknown = new Set<string>();

/** No app of this phone opens the address. */
export const refuseAddress = (address: string) => {
  unknown.add(address);
};

export const resetAddresses = () => {
  openedAddresses.length = 0;
  unknown.clear();
};

export const canOpenAddress = async (address: string) => !unknown.has(address);

export const openAddress = async (address: string) => {
  if (unknown.has(address)) throw new Error(`Nothing opens ${address}`);
  openedAddresses.push(address);
};

export const openAppSettings = async () => {
  openedAddresses.push('settings');
};
