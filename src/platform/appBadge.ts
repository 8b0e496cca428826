import { dismissNotificationAsync, getPresentedNotificationsAsync, setBadgeCountAsync } from 'expo-notifications';
import { isAndroid } from './os';

/**
 * Android itself counts what it shows. A 0 would make the package take all of that away, and a reminder that nobody has
 * seen yet would go with the chat's notifications.
 */
async function dismissChatNotifications() {
  for (const { request } of await getPresentedNotificationsAsync()) {
    if (request.content.body === 'You have a new message!') await dismissNotificationAsync(request.identifier);
  }
}

/** The number on the app's icon; 0 removes it. */
export function setAppBadge(count: number) {
  if (isAndroid() && count > 0) return;
  const set = isAndroid() ? dismissChatNotifications() : setBadgeCountAsync(count);
  set.catch((error) => console.warn('badge', error));
}
