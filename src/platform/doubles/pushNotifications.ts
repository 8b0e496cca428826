import type { NotificationRecord, PushConfiguration } from '../pushNotifications';

let configuration: PushConfiguration | null = null;

export const configurePush = (given: PushConfiguration) => {
  configuration = given;
};

export const givePushToken = (token: string) => configuration?.onRegister({ token });

export const deliverNotification = (notification: NotificationRecord) => configuration?.onNotification(notification);

/** Whether the phone would show it while the app is in front. */
export const wouldShow = (notification: NotificationRecord) => !configuration?.isSilent(notification);
