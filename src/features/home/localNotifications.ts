import { trackWithProperties } from '#/analytics/client';
import { EVENT_REMOVE_NOTIFICATION, EVENT_SCHEDULE_NOTIFICATION, PROPERTIES_NOTIFICATION } from '#/analytics/events';
import { t } from '#/i18n/translator';
import { cancelLocalNotification, scheduleLocalNotification } from '#/platform/localNotifications';
import type { NotificationsState, ScheduledReminder } from './notificationsSlice';

export interface NewTimer {
  expiresAt: number;
  totalTime: number;
  /** The phone plays its own sound. */
  soundName?: string;
}

export type NewReminder = Omit<ScheduledReminder, 'id'>;

export function without<T>(entries: Record<string, T>, ids: string[]): Record<string, T> {
  return Object.fromEntries(Object.entries(entries).filter(([id]) => !ids.includes(id)));
}

const LARGEST_ID = 2 ** 30;

function freshId(taken: Record<string, number>): string {
  const id = String(1 + Math.floor(Math.random() * LARGEST_ID));
  return Object.hasOwn(taken, id) ? freshId(taken) : id;
}

/** Has the phone tell the patient at that time. */
function schedule(
  { scheduledLocalNotificationIds }: NotificationsState,
  expiresAt: number,
  message: string,
  title = '',
) {
  const id = freshId(scheduledLocalNotificationIds);
  scheduleLocalNotification({ id, title, message, date: new Date(expiresAt) });
  return { id, scheduledLocalNotificationIds: { ...scheduledLocalNotificationIds, [id]: expiresAt } };
}

export interface TimerKind {
  timers: 'timers' | 'timersBp';
  totalTime: 'totalTime' | 'totalTimeBp';
  tick: 'timerTick' | 'timerTickBp';
  title: string;
  message: string;
}

export const BLOOD_SUGAR: TimerKind = {
  timers: 'timers',
  totalTime: 'totalTime',
  tick: 'timerTick',
  title: "Time’s up! ⏰ Let's check your blood sugar!",
  message: '👉 Please tap this notification to start',
};

export const RECHECK: TimerKind = {
  timers: 'timersBp',
  totalTime: 'totalTimeBp',
  tick: 'timerTickBp',
  title: 'Recheck_BP_title',
  message: 'Recheck_BP_description',
};

/** Android forgets what was to come when it, or the patient, stops the app for good. A known id is never told twice. */
export function scheduleAgain(state: NotificationsState) {
  const again = (id: string, expiresAt: number, message: string, title = '') => {
    if (expiresAt > Date.now()) scheduleLocalNotification({ id, title, message, date: new Date(expiresAt) });
  };
  for (const kind of [BLOOD_SUGAR, RECHECK]) {
    for (const { id, expiresAt } of Object.values(state[kind.timers])) {
      again(id, expiresAt, t(kind.message), t(kind.title));
    }
  }
  for (const { id, expiresAt, msg } of state.scheduledNotifications) again(id, expiresAt, msg);
}

export function withTimer(
  state: NotificationsState,
  kind: TimerKind,
  { expiresAt, totalTime }: NewTimer,
): NotificationsState {
  const { id, scheduledLocalNotificationIds } = schedule(state, expiresAt, t(kind.message), t(kind.title));
  return {
    ...state,
    scheduledLocalNotificationIds,
    [kind.timers]: { ...state[kind.timers], [id]: { id, expiresAt } },
    [kind.totalTime]: totalTime,
  };
}

export function withoutTimers(state: NotificationsState, kind: TimerKind, ids: string[]): NotificationsState {
  if (ids.length === 0) return state;
  ids.forEach(cancelLocalNotification);
  return {
    ...state,
    scheduledLocalNotificationIds: without(state.scheduledLocalNotificationIds, ids),
    [kind.timers]: without(state[kind.timers], ids),
  };
}

const findReminder = ({ scheduledNotifications }: NotificationsState, { expiresAt, duration }: NewReminder) =>
  scheduledNotifications.find((each) => each.expiresAt === expiresAt && each.duration === duration);

/** One reminder of each kind is left; that of the day before belongs to a new visit and ends the others. */
export function withReminder(state: NotificationsState, reminder: NewReminder): NotificationsState {
  if (findReminder(state, reminder)) return state;
  const { expiresAt, msg, duration, soundName } = reminder;
  trackWithProperties(EVENT_SCHEDULE_NOTIFICATION, { [PROPERTIES_NOTIFICATION]: duration });
  const { id, scheduledLocalNotificationIds } = schedule(state, expiresAt, msg);
  for (const listed of state.scheduledNotifications) {
    if (duration === '1 days' || listed.duration === duration) cancelLocalNotification(listed.id);
  }
  const others = state.scheduledNotifications.filter((listed) => listed.duration !== duration);
  return {
    ...state,
    scheduledLocalNotificationIds,
    scheduledNotifications: [...others, { id, expiresAt, msg, duration, soundName }],
  };
}

export function withoutReminder(state: NotificationsState, reminder: NewReminder): NotificationsState {
  const listed = findReminder(state, reminder);
  if (!listed) return state;
  trackWithProperties(EVENT_REMOVE_NOTIFICATION, { [PROPERTIES_NOTIFICATION]: listed.duration });
  cancelLocalNotification(listed.id);
  return {
    ...state,
    scheduledLocalNotificationIds: without(state.scheduledLocalNotificationIds, [listed.id]),
    scheduledNotifications: state.scheduledNotifications.filter((each) => each !== listed),
  };
}
