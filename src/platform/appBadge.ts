import { setBadgeCountAsync } from 'expo-notifications';

/** The number on the app's icon; 0 removes it. */
export function setAppBadge(count: number) {
  setBadgeCountAsync(count).catch((error) => console.warn('badge', error));
}
