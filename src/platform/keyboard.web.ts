import type { KeyboardWatcher } from './keyboard';

export type { KeyboardEvent, KeyboardWatcher } from './keyboard';

/** A browser makes room for its keyboard by itself. Only a simulated phone tells of one. */
export const watchKeyboard: (watcher: KeyboardWatcher) => () => void =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/android/keyboard').watchKeyboard
    : () => () => {};
