// An Android phone in the browser: the app takes that system's branches, and meets stand-ins for what only a phone has.
import { Platform } from 'react-native';

const KEY = 'halvora-android';

/** By the version that patients know. */
const API_LEVELS: Record<number, number | undefined> = {
  8: 26,
  9: 28,
  10: 29,
  11: 30,
  12: 31,
  13: 33,
  14: 34,
  15: 35,
  16: 36,
};

/** The app asks while it loads. A frame without an origin has no storage, and neither has a real phone. */
function readChoice() {
  try {
    return Number(localStorage.getItem(KEY));
  } catch {
    return 0;
  }
}

/** 0 for a browser that is itself. */
export const androidVersion = readChoice();

export const isAndroidChosen = () => androidVersion > 0;

if (isAndroidChosen()) Object.defineProperty(Platform, 'Version', { value: API_LEVELS[androidVersion] });

/** The choice outlasts a restart, as the permissions do. */
export function chooseAndroid(version: number | false = 15) {
  if (version && !API_LEVELS[version]) throw new Error(`There are: ${Object.keys(API_LEVELS).join(', ')}`);
  if (version) localStorage.setItem(KEY, String(version));
  else localStorage.removeItem(KEY);
  location.reload();
}
