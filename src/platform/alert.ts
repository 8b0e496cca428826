import { useSyncExternalStore } from 'react';
import type { AlertButton, AlertOptions, AlertType } from 'react-native';

interface WaitingAlert {
  id: number;
  title: string;
  message?: string;
  buttons: AlertButton[];
  cancelable: boolean;
}

let waiting: WaitingAlert[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function changeWaiting(next: WaitingAlert[]) {
  waiting = next;
  for (const listener of listeners) listener();
}

/**
 * Drawn by the app itself, one alert after the other in the order of the calls. The framework's own shows nothing in a
 * browser; Android's goes unanswered when another one comes, and never shows when the app is in the background.
 */
export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
  _type?: AlertType,
) {
  lastId += 1;
  changeWaiting([
    ...waiting,
    {
      id: lastId,
      title,
      message,
      buttons: buttons?.length ? buttons : [{ text: 'OK' }],
      cancelable: options?.cancelable ?? false,
    },
  ]);
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const useWaitingAlert = (): WaitingAlert | undefined => useSyncExternalStore(subscribe, () => waiting[0]);

export const closeAlert = (closedId: number) => changeWaiting(waiting.filter(({ id }) => id !== closedId));
