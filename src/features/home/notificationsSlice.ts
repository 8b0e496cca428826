import { track } from '#/analytics/client';
import { CLICK_CANCEL_BUTTON_ON_TIMER_PAGE, CLICK_START_BUTTON_ON_TIMER_PAGE } from '#/analytics/events';
import { sendPushToken } from '#/api/pushNotifications';
import { canSend, freesQueues } from '#/api/queue/queue';
import type { DueMedication } from '#/api/records/logRecords';
import { isDialogOpen } from '#/components/dialogs/dialogStore';
import { cancelLocalNotification, dismissNotifications } from '#/platform/localNotifications';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer } from '#/store/store';
import {
  BLOOD_SUGAR,
  type NewReminder,
  type NewTimer,
  RECHECK,
  scheduleAgain,
  type TimerKind,
  without,
  withoutReminder,
  withoutTimers,
  withReminder,
  withTimer,
} from './localNotifications';
import { tapWork } from './notificationTaps';
import { hasOpenTasks } from './popupConditions';

const actions = createActions(
  [
    'ON_REGISTER',
    'ON_NOTIFICATION',
    'SET_TIMER',
    'CLEAR_TIMER',
    'CANCEL_ALL_NOTIFICATION',
    'SCHEDULE_NOTIFICATION',
    'ON_TIMER_TICK',
    'DISCARD_TIMER_TICK',
    'REMOVE_NOTIFICATION',
    'IGNORE_ADD_TIMER',
    'ON_TIMER_TICK_BP',
    'SET_TIMER_BP',
    'CLEAR_TIMER_BP',
    'DISCARD_TIMER_TICK_BP',
    'RESET_TIMER_BP',
    'CLEAR_OBSOLETED_NOTIFICATIONS',
    'SAVE_LAST_MEDICATION_REMINDER_SCHEDULED_TS',
    'SAVE_MEDICATION_REMINDER_LIST',
    'UPDATE_MEDICATION_REMINDER_LIST',
    'SHOW_LOG_MEDICATION_POPUP',
    'HIDE_LOG_MEDICATION_POPUP',
    'SHOW_LOGGED_MESSAGE',
    'HIDE_LOGGED_MESSAGE',
    'SHOW_NOTICE_DIALOG',
    'HIDE_NOTICE_DIALOG',
  ],
  'NOTIFICATIONS',
);

declare module '#/store/store' {
  interface ActionFields {
    'NOTIFICATIONS::SET_TIMER': NewTimer;
    'NOTIFICATIONS::SET_TIMER_BP': NewTimer;
    'NOTIFICATIONS::CLEAR_TIMER': { timerId: string };
    'NOTIFICATIONS::CLEAR_TIMER_BP': { timerId: string };
    'NOTIFICATIONS::RESET_TIMER_BP': {};
    /** Schedules the running timers anew. */
    'NOTIFICATIONS::CANCEL_ALL_NOTIFICATION': {};
    'NOTIFICATIONS::ON_TIMER_TICK': { timerId: string };
    'NOTIFICATIONS::ON_TIMER_TICK_BP': { timerId: string };
    'NOTIFICATIONS::DISCARD_TIMER_TICK': {};
    'NOTIFICATIONS::DISCARD_TIMER_TICK_BP': {};
    'NOTIFICATIONS::IGNORE_ADD_TIMER': {};
    'NOTIFICATIONS::SCHEDULE_NOTIFICATION': NewReminder;
    'NOTIFICATIONS::REMOVE_NOTIFICATION': NewReminder;
    'NOTIFICATIONS::CLEAR_OBSOLETED_NOTIFICATIONS': {};
    'NOTIFICATIONS::SAVE_LAST_MEDICATION_REMINDER_SCHEDULED_TS': { scheduledTs: number | null };
    'NOTIFICATIONS::SAVE_MEDICATION_REMINDER_LIST': { payload: MedicationReminderList };
    'NOTIFICATIONS::UPDATE_MEDICATION_REMINDER_LIST': { payload: MedicationReminderList };
    'NOTIFICATIONS::SHOW_LOG_MEDICATION_POPUP': {};
    'NOTIFICATIONS::HIDE_LOG_MEDICATION_POPUP': {};
    'NOTIFICATIONS::SHOW_LOGGED_MESSAGE': {};
    'NOTIFICATIONS::HIDE_LOGGED_MESSAGE': {};
    'NOTIFICATIONS::SHOW_NOTICE_DIALOG': {};
    'NOTIFICATIONS::HIDE_NOTICE_DIALOG': {};
  }
}

export interface TimerEntry {
  /** Of its local notification. */
  id: string;
  expiresAt: number;
}

/** By id. Ids are whole numbers, so the smallest comes first. */
type Timers = Record<string, TimerEntry>;

/** Of a visit. */
export interface ScheduledReminder {
  id: string;
  expiresAt: number;
  msg: string;
  /** The kind of reminder, such as "10 minutes". */
  duration: string;
  soundName?: string;
}

/** By the doses' scheduled time. */
export type MedicationReminderList = Record<string, DueMedication[]>;

export interface NotificationsState {
  registrationToken: string | null;
  /** The back end may not have it. */
  isTokenUnsent: boolean;
  /** The due time of every local notification, by its id. */
  scheduledLocalNotificationIds: Record<string, number>;
  /** Running blood-sugar timers. */
  timers: Timers;
  /** The full length of the timer set last. */
  totalTime: number;
  /** A timer has run out, and the home page is to say so. */
  timerTick: boolean;
  /** The patient doesn't want to be offered the blood-sugar timer. */
  addTimerIgnored: boolean;
  /** The same of the timers for the blood-pressure recheck. */
  timersBp: Timers;
  totalTimeBp: number;
  timerTickBp: boolean;
  scheduledNotifications: ScheduledReminder[];
  lastMedicationReminderScheduledTs: number | null;
  /** Doses still to be answered. */
  medicationReminderList: MedicationReminderList;
  logMedication: boolean;
  showLoggedMessage: boolean;
  showNoticeDialog: boolean;
}

const initialNotificationsState: NotificationsState = {
  registrationToken: null,
  isTokenUnsent: false,
  scheduledLocalNotificationIds: {},
  timers: {},
  totalTime: 0,
  timerTick: false,
  addTimerIgnored: false,
  timersBp: {},
  totalTimeBp: 0,
  timerTickBp: false,
  scheduledNotifications: [],
  lastMedicationReminderScheduledTs: null,
  medicationReminderList: {},
  logMedication: false,
  showLoggedMessage: false,
  showNoticeDialog: false,
};

let app: AppServices;

export function initNotifications(services: AppServices): Reducer<NotificationsState> {
  app = services;
  return notificationsReducer;
}

const notificationsReducer: Reducer<NotificationsState> = (state = initialNotificationsState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return restored(action.payload.notifications);
    case 'APP::LOGOUT_RESET':
      Object.keys(state.scheduledLocalNotificationIds).forEach(cancelLocalNotification);
      dismissNotifications();
      return { ...initialNotificationsState, registrationToken: state.registrationToken };

    case actions.ON_REGISTER:
      return { ...state, registrationToken: action.token };
    case 'NOTIFICATIONS::TOKEN_NOT_SENT':
      return { ...state, isTokenUnsent: true };
    case actions.ON_NOTIFICATION:
      action.asyncDispatch(tapWork(app, action.notification));
      return state;

    case actions.SET_TIMER:
      return withTimer(state, BLOOD_SUGAR, action);
    case actions.SET_TIMER_BP:
      return withTimer(state, RECHECK, action);
    case actions.CLEAR_TIMER:
      return withoutTimers(state, BLOOD_SUGAR, [action.timerId]);
    case actions.CLEAR_TIMER_BP:
      return withoutTimers(state, RECHECK, [action.timerId]);
    case actions.RESET_TIMER_BP:
      // A recheck that was due on another page is done, too.
      return { ...withoutTimers(state, RECHECK, Object.keys(state.timersBp)), timerTickBp: false };
    case actions.ON_TIMER_TICK:
      return timerRanOut(state, BLOOD_SUGAR, action.timerId);
    case actions.ON_TIMER_TICK_BP:
      return timerRanOut(state, RECHECK, action.timerId);
    case actions.DISCARD_TIMER_TICK:
      return { ...state, timerTick: false };
    case actions.DISCARD_TIMER_TICK_BP:
      return { ...state, timerTickBp: false };
    case actions.IGNORE_ADD_TIMER:
      return { ...state, addTimerIgnored: true };
    case actions.CANCEL_ALL_NOTIFICATION:
      action.asyncDispatch(timersAnew(state));
      return state;

    case actions.SCHEDULE_NOTIFICATION:
      return withReminder(state, action);
    case actions.REMOVE_NOTIFICATION:
      return withoutReminder(state, action);
    case actions.CLEAR_OBSOLETED_NOTIFICATIONS:
      for (const { id } of state.scheduledNotifications) cancelLocalNotification(id);
      return { ...state, scheduledNotifications: [] };

    case actions.SAVE_LAST_MEDICATION_REMINDER_SCHEDULED_TS:
      if (state.lastMedicationReminderScheduledTs === action.scheduledTs) return state;
      // The doses of another time must not be answered under this one's date.
      return {
        ...state,
        lastMedicationReminderScheduledTs: action.scheduledTs,
        medicationReminderList: {},
        logMedication: false,
        showNoticeDialog: false,
      };
    case actions.SAVE_MEDICATION_REMINDER_LIST:
    case actions.UPDATE_MEDICATION_REMINDER_LIST:
      return { ...state, medicationReminderList: action.payload };
    case actions.SHOW_LOG_MEDICATION_POPUP:
      return { ...state, logMedication: true };
    case actions.HIDE_LOG_MEDICATION_POPUP:
      return { ...state, logMedication: false };
    case actions.SHOW_LOGGED_MESSAGE:
      return { ...state, showLoggedMessage: true };
    case actions.HIDE_LOGGED_MESSAGE:
      return { ...state, showLoggedMessage: false };
    case actions.SHOW_NOTICE_DIALOG:
      return { ...state, showNoticeDialog: true };
    case actions.HIDE_NOTICE_DIALOG:
      return { ...state, showNoticeDialog: false };

    default:
      if (!state.isTokenUnsent || !freesQueues(action) || !canSend(app.store.getState())) return state;
      action.asyncDispatch(() => sendPushToken(app));
      return { ...state, isTokenUnsent: false };
  }
};

/**
 * Blood-sugar timers that ended meanwhile are dropped: the phone has told the patient. A recheck is still asked for on
 * the home page.
 */
function restored(stored: Partial<NotificationsState> | undefined): NotificationsState {
  const state = { ...initialNotificationsState, ...stored };
  const expired = Object.values(state.timers).filter(({ expiresAt }) => expiresAt < Date.now());
  const ids = expired.map(({ id }) => id);
  scheduleAgain(state);
  // The banner's time was over with the last run.
  return { ...withoutTimers(state, BLOOD_SUGAR, ids), showLoggedMessage: false };
}

/**
 * The home page says that a timer has run out, unless something covers it. When the patient doesn't see that at once,
 * the notification is left to come.
 */
function timerRanOut(state: NotificationsState, kind: TimerKind, timerId: string): NotificationsState {
  const { navService, tasks, appState } = app.store.getState();
  // Where no goals are shown, nobody sees a congratulation, or closes it.
  const isTaskOpen = hasOpenTasks(app.store.getState()) && (tasks.popupMessage ?? tasks.congratsMessage) !== null;
  const isCovered = navService.tabBarModalVisible || isTaskOpen;
  // An iPhone's timers go on for some seconds after the app has been left.
  const isInFront = appState.appState === 'active' && navService.currentRouteName === 'Home';
  const isSeen = !isCovered && !isDialogOpen() && isInFront;
  const ended = isSeen
    ? withoutTimers(state, kind, [timerId])
    : { ...state, [kind.timers]: without(state[kind.timers], [timerId]) };
  return { ...ended, [kind.tick]: !isCovered };
}

function timersAnew({ timers, totalTime, timersBp, totalTimeBp }: NotificationsState): PlainAction[] {
  const [timer] = Object.values(timers);
  const [recheck] = Object.values(timersBp);
  const anew: PlainAction[] = [];
  if (timer) {
    anew.push({ type: actions.CLEAR_TIMER, timerId: timer.id });
    anew.push({ type: actions.SET_TIMER, expiresAt: timer.expiresAt, totalTime });
  }
  if (recheck) {
    anew.push({ type: actions.CLEAR_TIMER_BP, timerId: recheck.id });
    anew.push({ type: actions.SET_TIMER_BP, expiresAt: recheck.expiresAt, totalTime: totalTimeBp });
  }
  return anew;
}

/** Pickers give digits as texts. */
function timerOf(hours: number | string, minutes: number | string, soundName?: string): NewTimer {
  const totalTime = Number(hours) * 3_600_000 + Number(minutes) * 60_000;
  return { expiresAt: Date.now() + totalTime, totalTime, soundName };
}

export function setTimer(hours: number | string, minutes: number | string, soundName?: string): PlainAction {
  track(CLICK_START_BUTTON_ON_TIMER_PAGE);
  return { type: actions.SET_TIMER, ...timerOf(hours, minutes, soundName) };
}

export function clearTimer(timerId: string): PlainAction {
  track(CLICK_CANCEL_BUTTON_ON_TIMER_PAGE);
  return { type: actions.CLEAR_TIMER, timerId };
}

export const setTimerBp = (hours: number | string, minutes: number | string, soundName?: string): PlainAction => ({
  type: actions.SET_TIMER_BP,
  ...timerOf(hours, minutes, soundName),
});

export const resetTimerBp = (): PlainAction => ({ type: actions.RESET_TIMER_BP });
export const onTimerTick = (timerId: string): PlainAction => ({ type: actions.ON_TIMER_TICK, timerId });
export const onTimerTickBp = (timerId: string): PlainAction => ({ type: actions.ON_TIMER_TICK_BP, timerId });
export const discardTimerTick = (): PlainAction => ({ type: actions.DISCARD_TIMER_TICK });
export const discardTimerTickBp = (): PlainAction => ({ type: actions.DISCARD_TIMER_TICK_BP });
export const ignoreAddTimer = (): PlainAction => ({ type: actions.IGNORE_ADD_TIMER });
export const clearAllRemoteNotifications = (): PlainAction => ({ type: actions.CANCEL_ALL_NOTIFICATION });

/** `duration` names the kind of reminder; `msg` is translated. */
export const scheduleNotification = (
  expiresAt: number,
  msg: string,
  duration: string,
  soundName?: string,
): PlainAction => ({ type: actions.SCHEDULE_NOTIFICATION, expiresAt, msg, duration, soundName });

export const removeNotification = (
  expiresAt: number,
  msg: string,
  duration: string,
  soundName?: string,
): PlainAction => ({ type: actions.REMOVE_NOTIFICATION, expiresAt, msg, duration, soundName });

export const clearObsoletedNotifications = (): PlainAction => ({ type: actions.CLEAR_OBSOLETED_NOTIFICATIONS });
