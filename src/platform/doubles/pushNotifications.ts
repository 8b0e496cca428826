import type { NotificationRecord, PushConfiguration } from '../pushNotifications';

let configuration: PushConfiguration | null = null;

export const configurePush = (given: PushConfiguration) => {
  configuration = given;
};

export const givePushToken = (token: string) => configuration?.onRegister({ token });

export const deliverNotification = (notification: NotificationRecord) => configuration?.onNotification(notification);
