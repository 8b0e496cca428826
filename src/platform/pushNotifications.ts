import * as Notifications from 'expo-notifications';
import { isAndroid } from './os';

type Payload = Record<string, unknown>;

/**
 * A notification as the app reads it. On Android the payload's fields stand at the top level, beside `id`; on iOS they
 * lie in `data`, and `finish` tells the phone that the notification is handled.
 */
export interface NotificationRecord {
  id?: string;
  title?: string;
  message?: string;
  /** The patient tapped it. */
  userInteraction?: boolean;
  data?: Payload;
  finish?(result: string): void;
  [field: string]: unknown;
}

export interface PushConfiguration {
  onRegister(registration: { token: string }): void;
  onNotification(notification: NotificationRecord): void;
  /** Such a notification reaches `onNotification` without a banner, a sound or a badge. */
  isSilent(notification: NotificationRecord): boolean;
  permissions: { alert: boolean; badge: boolean; sound: boolean };
  /** Delivers the notification whose tap started the app. */
  popInitialNotification: boolean;
  requestPermissions: boolean;
}

/** The framework itself tells iOS when a notification is handled. */
const finish = () => {};

function toRecord({ request }: Notifications.Notification, userInteraction: boolean): NotificationRecord {
  const { identifier: id, content, trigger } = request;
  const push = trigger && 'type' in trigger && trigger.type === 'push' ? trigger : null;
  const title = content.title ?? undefined;
  const message = content.body ?? undefined;
  if (isAndroid()) {
    return { title, message, ...(push?.remoteMessage?.data ?? content.data), id, userInteraction };
  }
  return { id, title, message, userInteraction, data: push?.payload ?? content.data ?? {}, finish };
}

/** Android shows no push of data alone while the app is in front. Given back to it, it comes as any other. */
function showsData({ request: { identifier, content, trigger } }: Notifications.Notification) {
  const message = trigger && 'remoteMessage' in trigger ? trigger.remoteMessage : undefined;
  if (!message || message.notification || !(content.title || content.body)) return false;
  Notifications.scheduleNotificationAsync({
    identifier,
    content: { title: content.title, body: content.body, data: message.data },
    trigger: { channelId: 'default' },
  }).catch((error) => console.warn('push', error));
  return true;
}

function watchNotifications({ onNotification, isSilent, popInitialNotification }: PushConfiguration) {
  const tapped = new Set<string>();
  const deliverTap = ({ notification }: Notifications.NotificationResponse) => {
    // The tap that started the app may be reported by the listener, too. One push may replace another under its name.
    const name = `${notification.request.identifier} ${notification.date}`;
    if (tapped.has(name)) return;
    tapped.add(name);
    onNotification(toRecord(notification, true));
  };

  Notifications.setNotificationHandler({
    handleNotification: async (notification) => {
      const shown = !isSilent(toRecord(notification, false));
      return { shouldShowBanner: shown, shouldShowList: shown, shouldPlaySound: shown, shouldSetBadge: shown };
    },
  });
  Notifications.addNotificationReceivedListener((notification) => {
    const record = toRecord(notification, false);
    if (isSilent(record) || !showsData(notification)) onNotification(record);
  });
  Notifications.addNotificationResponseReceivedListener(deliverTap);
  const startedBy = popInitialNotification && Notifications.getLastNotificationResponse();
  if (startedBy) {
    Notifications.clearLastNotificationResponse();
    deliverTap(startedBy);
  }
}

/** Hands over the phone's own push address, now and whenever the phone renews it. */
async function watchToken({ onRegister, permissions, requestPermissions }: PushConfiguration) {
  let known: string | undefined;
  const report = ({ data: token }: Notifications.DevicePushToken) => {
    if (token === known) return;
    known = token;
    onRegister({ token });
  };

  Notifications.addPushTokenListener(report);
  if (isAndroid()) {
    await Notifications.setNotificationChannelAsync('default', {
      name: 'Halvora',
      importance: Notifications.AndroidImportance.HIGH,
    });
  }
  if (requestPermissions) {
    const { alert, badge, sound } = permissions;
    const ios = { allowAlert: alert, allowBadge: badge, allowSound: sound };
    // The address doesn't depend on the answer, and serves as soon as the settings allow notifications.
    Notifications.requestPermissionsAsync({ ios }).catch((error) => console.log('notifications', error));
  }
  report(await Notifications.getDevicePushTokenAsync());
}

export function configurePush(configuration: PushConfiguration) {
  watchNotifications(configuration);
  watchToken(configuration).catch((error) => console.log('no push token', error));
}
