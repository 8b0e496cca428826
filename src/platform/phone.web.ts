import { useKeepAwake as useWakeLock } from 'expo-keep-awake';

export { onBrowserBack as onHardwareBack } from './browserWindow';

/** A browser's window is the user's own. */
export const lockPortrait = async () => {};
export const turnScreen = () => {};
export const hideSplashScreen = () => {};
export const restartApp = async () => location.reload();

/** A browser may have refused the lock, and then fails to release it. */
export const useKeepAwake = (tag?: string) => useWakeLock(tag, { suppressDeactivateWarnings: true });
