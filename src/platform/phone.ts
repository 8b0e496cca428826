import { reloadAppAsync } from 'expo';
import * as ScreenOrientation from 'expo-screen-orientation';
import * as SplashScreen from 'expo-splash-screen';
import { BackHandler } from 'react-native';
import { type BackLayer, createBackLine } from './backLine';
import { isAndroid } from './os';
import { whenInFront } from './whenInFront';

export { useKeepAwake } from 'expo-keep-awake';

/** Browsers may refuse the lock. */
export async function lockPortrait() {
  if (isAndroid()) return;
  try {
    console.log('initial orientation', await ScreenOrientation.getOrientationAsync());
    await ScreenOrientation.lockAsync(ScreenOrientation.OrientationLock.PORTRAIT_UP);
  } catch (error) {
    console.log('orientation', error);
  }
}

const { PORTRAIT_UP, LANDSCAPE, DEFAULT } = ScreenOrientation.OrientationLock;
const LOCKS = { upright: PORTRAIT_UP, sideways: LANDSCAPE, 'with the phone': DEFAULT };

/** For a video, which may fill the screen. */
export function turnScreen(way: keyof typeof LOCKS) {
  ScreenOrientation.lockAsync(LOCKS[way]).catch((error) => console.log('orientation', error));
}

export const hideSplashScreen = () => {
  SplashScreen.hideAsync().catch(() => {});
};

const backLine = createBackLine();
let subscription: { remove(): void } | undefined;

/** Android asks the last subscriber first, and the navigators subscribe, too: ours is always the last. */
export function onHardwareBack(handler: () => boolean, layer?: BackLayer): () => void {
  const remove = backLine.add(handler, layer);
  subscription?.remove();
  subscription = BackHandler.addEventListener('hardwareBackPress', backLine.press);
  return remove;
}

/** Behind other apps Android may have no window that could start anew, or would take the app for the one in front. */
export async function restartApp() {
  await new Promise<void>(whenInFront);
  await reloadAppAsync('restart');
}
