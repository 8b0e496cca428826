import * as Notifications from 'expo-notifications';

export interface LocalNotification {
  /** Comes back with the tap. */
  id: string;
  title: string;
  message: string;
  date: Date;
}

let lastCall: Promise<unknown> = Promise.resolve();

/** One after the other: a cancellation must not overtake the scheduling that it takes back. */
function inOrder(call: () => Promise<unknown>) {
  lastCall = lastCall.then(call).catch((error) => console.warn('local notification', error));
}

/** The phone shows it at its time, whether the app runs or not, and also while the phone idles. */
export const scheduleLocalNotification = ({ id, title, message, date }: LocalNotification) =>
  inOrder(() =>
    Notifications.scheduleNotificationAsync({
      identifier: id,
      content: { title, body: message, data: { id }, sound: 'default' },
      trigger: { type: Notifications.SchedulableTriggerInputTypes.DATE, date, channelId: 'default' },
    }),
  );

/** Takes it back, or away when it shows already. */
export const cancelLocalNotification = (id: string) =>
  inOrder(async () => {
    await Notifications.cancelScheduledNotificationAsync(id);
    await Notifications.dismissNotificationAsync(id);
  });

/** Takes away all that shows, pushes too. */
export const dismissNotifications = () => inOrder(() => Notifications.dismissAllNotificationsAsync());
