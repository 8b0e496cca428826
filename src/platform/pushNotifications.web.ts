import { watchLocalNotifications } from './localNotifications.web';
import { isAndroid } from './os';
import type { NotificationRecord, PushConfiguration } from './pushNotifications';

const STARTED_BY = 'simulatedStartNotification';

/** In the browser's console, as `simulatedPush`. Notifications have the shape that iOS gives them. */
export interface SimulatedPush {
  register(token: string): void;
  notify(notification: NotificationRecord): void;
  /** Starts the app anew, as a tap on the notification does. */
  startWith(notification: NotificationRecord): void;
}

declare global {
  var simulatedPush: SimulatedPush | undefined;
}

/** There the payload's fields stand beside the text. */
function asOnAndroid({ data, ...notification }: NotificationRecord): NotificationRecord {
  const { aps, ...fields } = (data ?? {}) as { aps?: { alert?: { title?: string } } };
  const { alert, ...others } = aps ?? {};
  return { ...alert, ...fields, ...others, ...notification };
}

const finish = (result: string) => console.log('notification handled', result);

/** Browsers have no push service that the programme knows: development builds get one that is fired by hand. */
export function configurePush({ onRegister, onNotification }: PushConfiguration) {
  watchLocalNotifications(onNotification);
  if (process.env.EXPO_PUBLIC_ENVIRONMENT !== 'development') return;

  const notify = (notification: NotificationRecord) =>
    onNotification({
      userInteraction: false,
      ...(isAndroid() ? asOnAndroid(notification) : { finish, ...notification }),
    });
  globalThis.simulatedPush = {
    register: (token) => onRegister({ token }),
    notify,
    startWith: (notification) => {
      sessionStorage.setItem(STARTED_BY, JSON.stringify(notification));
      location.reload();
    },
  };

  const startedBy = sessionStorage.getItem(STARTED_BY);
  if (startedBy) {
    sessionStorage.removeItem(STARTED_BY);
    notify({ ...JSON.parse(startedBy), userInteraction: true });
  }
}
