import { Alert, type AlertButton, type AlertOptions, type AlertType } from 'react-native';
import { whenInFront } from './whenInFront';

/** One that is raised behind other apps waits for the patient: an iPhone would never show it, nor tell of that. */
export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
  type?: AlertType,
) {
  whenInFront(() => Alert.alert(title, message, buttons, { ...options, ...(type && { type }) }));
}

/** The phone draws its alerts by itself. */
export const useWaitingAlert = () => undefined;

export const closeAlert = () => {};
