export { useKeepAwake } from 'expo-keep-awake';
export { onBrowserBack as onHardwareBack } from './browserWindow';

/** A browser's window is the user's own. */
export const lockPortrait = async () => {};
export const hideSplashScreen = () => {};
export const restartApp = async () => location.reload();
