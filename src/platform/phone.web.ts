import { useKeepAwake as useWakeLock } from 'expo-keep-awake';
import { type BackLayer, createBackLine } from './backLine';

const backLine = createBackLine();
const IN_APP = 'in the app';
let isWatching = false;

const keyboardTakesBackKey: () => boolean =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/android/keyboard').keyboardTakesBackKey
    : () => false;

/** The app stands on a second entry of the history, and returns to it whenever Back has left it. */
function watchHistory() {
  if (isWatching) return;
  isWatching = true;
  if (history.state !== IN_APP) history.pushState(IN_APP, '');
  addEventListener('popstate', ({ state }) => {
    if (state === IN_APP) return;
    history.forward();
    if (!keyboardTakesBackKey()) backLine.press();
  });
}

/** The window's Back button, as Android's back key. */
export function onHardwareBack(handler: () => boolean, layer?: BackLayer) {
  watchHistory();
  return backLine.add(handler, layer);
}

/** A browser's window is the user's own. */
export const lockPortrait = async () => {};
export const turnScreen = () => {};
export const hideSplashScreen = () => {};
export const restartApp = async () => location.reload();

/** A browser may have refused the lock, and then fails to release it. */
export const useKeepAwake = (tag?: string) => useWakeLock(tag, { suppressDeactivateWarnings: true });
