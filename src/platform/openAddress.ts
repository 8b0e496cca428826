import { Linking } from 'react-native';

/** Some phones refuse to answer where nothing opens the address. */
export const canOpenAddress = async (address: string): Promise<boolean> => {
  try {
    return await Linking.canOpenURL(address);
  } catch {
    return false;
  }
};

/** Opens the address outside the app. */
export const openAddress = async (address: string) => {
  await Linking.openURL(address);
};

/** Opens the app's page in the phone's settings, where permissions are given back. */
export const openAppSettings = async () => {
  try {
    await Linking.openSettings();
  } catch {
    console.warn('cannot open settings');
  }
};
