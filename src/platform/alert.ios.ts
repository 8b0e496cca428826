import { Alert, type AlertButton, type AlertOptions, type AlertType } from 'react-native';

export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
  type?: AlertType,
) {
  Alert.alert(title, message, buttons, { ...options, ...(type && { type }) });
}

/** The phone draws its alerts by itself. */
export const useWaitingAlert = () => undefined;

export const closeAlert = () => {};
