import type { AlertButton, AlertOptions } from 'react-native';

export interface ShownAlert {
  title: string;
  message?: string;
  buttons?: AlertButton[];
  options?: AlertOptions;
}

/** The alerts on screen, the oldest first. */
export const shownAlerts: ShownAlert[] = [];

export const showAlert = (title: string, message?: string, buttons?: AlertButton[], options?: AlertOptions) => {
  shownAlerts.push({ title, message, buttons, options });
};

/** Answers the oldest alert with the button of this label. */
export const pressAlertButton = (text: string) => {
  const alert = shownAlerts[0];
  const button = alert?.buttons?.find((each) => each.text === text);
  if (!button) throw new Error(`No alert with the button "${text}"`);
  shownAlerts.shift();
  button.onPress?.();
};

export const useWaitingAlert = () => undefined;

export const closeAlert = () => {};
