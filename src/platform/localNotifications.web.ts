import { showAlert } from './alert';
import type { LocalNotification } from './localNotifications';
import type { NotificationRecord } from './pushNotifications';

const PENDING = 'pendingLocalNotifications';
/** Timers that wait longer fire at once. */
const LONGEST_WAIT = 2 ** 31 - 1;
/** What the open page tells by itself is cancelled at its time: this leaves it the moment to do so. */
const HEAD_START = 1000;
/** Timers of hidden tabs and sleeping computers run late. "Your visit starts in 5 minutes" mustn't come hours later. */
const LATEST = 15 * 60_000;

type Stored = Omit<LocalNotification, 'date'> & { time: number };

let deliver: (notification: NotificationRecord) => void = () => {};
const shown = new Map<string, Notification>();

const readPending = (): Record<string, Stored> => JSON.parse(localStorage.getItem(PENDING) ?? '{}');
const writePending = (pending: Record<string, Stored>) => localStorage.setItem(PENDING, JSON.stringify(pending));

function takePending(id: string): Stored | undefined {
  const { [id]: taken, ...others } = readPending();
  if (taken) writePending(others);
  return taken;
}

function show({ id, title, message }: Stored) {
  const record = { id, title, message, data: {}, finish: () => {} };
  const onTap = () => deliver({ ...record, userInteraction: true });
  deliver({ ...record, userInteraction: false });
  if ('Notification' in window && Notification.permission === 'granted') {
    try {
      const notification = new Notification(title || message, { body: title ? message : '', tag: id });
      notification.onclick = () => {
        window.focus();
        notification.close();
        onTap();
      };
      shown.set(id, notification);
      return;
    } catch {
      // Browsers on phones leave this to installed apps.
    }
  }
  showAlert(title || message, title ? message : undefined, [{ text: 'OK', onPress: onTap }]);
}

function waitFor({ id, time }: Pick<Stored, 'id' | 'time'>) {
  const wait = Math.max(time + HEAD_START - Date.now(), 0);
  if (wait > LONGEST_WAIT) {
    setTimeout(() => waitFor({ id, time }), LONGEST_WAIT);
    return;
  }
  setTimeout(() => {
    // Gone when it was cancelled, or shown by another tab.
    const due = takePending(id);
    if (due && Date.now() < time + LATEST) show(due);
  }, wait);
}

/** A browser keeps no notifications for later: they come as long as the app is open in a tab, also after a reload. */
export function scheduleLocalNotification({ date, ...notification }: LocalNotification) {
  const stored = { ...notification, time: date.getTime() };
  writePending({ ...readPending(), [stored.id]: stored });
  waitFor(stored);
}

export function cancelLocalNotification(id: string) {
  takePending(id);
  shown.get(id)?.close();
  shown.delete(id);
}

export const dismissNotifications = () => [...shown.keys()].forEach(cancelLocalNotification);

/** Takes up again what was scheduled before a reload. */
export function watchLocalNotifications(onNotification: (notification: NotificationRecord) => void) {
  deliver = onNotification;
  for (const stored of Object.values(readPending())) waitFor(stored);
}
