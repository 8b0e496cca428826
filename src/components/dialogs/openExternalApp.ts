import { Linking } from 'react-native';
import { isAndroid } from '#/platform/os';
import { SafeAlert } from './SafeAlert';

export async function openExternalAppWithUrlScheme(url: string) {
  try {
    const canOpen = await Linking.canOpenURL(url);
    if (canOpen || !isAndroid()) return void (await Linking.openURL(url));
  } catch {
    // Told below, like an app that isn't there.
  }
  SafeAlert.alert('Layered App Not Installed', 'Please install layered app');
}
