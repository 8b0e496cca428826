import { Keyboard, type KeyboardEvent } from 'react-native';
import { isAndroid } from './os';

export type { KeyboardEvent };

export interface KeyboardWatcher {
  didShow(event: KeyboardEvent): void;
  didHide(): void;
  /** iOS announces its animation; Android has no such event. */
  willShow(event: KeyboardEvent): void;
  willHide(event: KeyboardEvent): void;
}

export const watchKeyboard = (watcher: KeyboardWatcher): (() => void) => {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', watcher.didShow),
    Keyboard.addListener('keyboardDidHide', watcher.didHide),
  ];
  if (!isAndroid()) {
    subscriptions.push(
      Keyboard.addListener('keyboardWillShow', watcher.willShow),
      Keyboard.addListener('keyboardWillHide', watcher.willHide),
    );
  }
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
};
