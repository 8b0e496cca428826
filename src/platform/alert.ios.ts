import { Alert, type AlertButton, type AlertOptions, type AlertType } from 'react-native';
import { currentAppState, watchAppState } from '#/platform/foreground';

/** One that is raised behind other apps waits for the patient: an iPhone would never show it, nor tell of that. */
export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
  type?: AlertType,
) {
  const show = () => Alert.alert(title, message, buttons, { ...options, ...(type && { type }) });
  if (currentAppState() !== 'background') return show();
  const stop = watchAppState((state) => {
    if (state !== 'active') return;
    stop();
    show();
  });
}

/** The phone draws its alerts by itself. */
export const useWaitingAlert = () => undefined;

export const closeAlert = () => {};
