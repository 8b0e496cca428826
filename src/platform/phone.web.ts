export { useKeepAwake } from 'expo-keep-awake';

/** A browser's window is the user's own. */
export const lockPortrait = async () => {};
export const hideSplashScreen = () => {};
export const onHardwareBack = (_handler: () => boolean) => () => {};
export const restartApp = async () => location.reload();
