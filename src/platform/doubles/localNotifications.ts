import type { LocalNotification } from '../localNotifications';
import { deliverNotification } from './pushNotifications';

/** What the phone holds for later, and what it shows, by id. */
export const pendingNotifications = new Map<string, LocalNotification>();
export const shownNotifications = new Map<string, LocalNotification>();

export function scheduleLocalNotification(notification: LocalNotification) {
  const { id, date } = notification;
  // Neither system shows anything that is past.
  if (date.getTime() <= Date.now()) return;
  pendingNotifications.set(id, notification);
  setTimeout(() => {
    if (pendingNotifications.delete(id)) shownNotifications.set(id, notification);
  }, date.getTime() - Date.now());
}

export function cancelLocalNotification(id: string) {
  pendingNotifications.delete(id);
  shownNotifications.delete(id);
}

export const dismissNotifications = () => shownNotifications.clear();

export function tapShownNotification(id: string) {
  const { title, message } = shownNotifications.get(id) as LocalNotification;
  shownNotifications.delete(id);
  deliverNotification({ id, title, message, data: { id }, userInteraction: true });
}
