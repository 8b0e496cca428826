import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_CLICK_APP_DOWNLOAD_NOTIFICATION,
  EVENT_CLICK_CONSENT_FORM_NOTIFICATION,
  EVENT_CLICK_MEASUREMENT_REMINDER,
  EVENT_CLICK_MEDICATION_REMINDER,
  EVENT_CLICK_NOTIFICATION_TO_OPEN_APP,
  EVENT_ON_NOTIFICATION_RECEIVED,
  EVENT_USER_TAP_NOTIFICATION,
} from '#/analytics/events';
import { loadConsent } from '#/features/carePlan/consentForm';
import { updateAppointmentPop } from '#/features/carePlan/videoMeetingSlice';
import type { BareRoute } from '#/navigation/routes';
import { isAndroid } from '#/platform/os';
import type { NotificationRecord } from '#/platform/pushNotifications';
import type { AppServices } from '#/store/services';
import type { PlainAction, Thunk } from '#/store/store';
import { askAboutDoses } from './medicationLog';

/** What the back end sends with a notification. */
const pushFieldsOf = (notification: NotificationRecord) =>
  (isAndroid() ? notification : (notification.data?.aps ?? {})) as Record<string, unknown>;

/** Milliseconds, also as a text of digits; anything else is no time. */
const doseTimeOf = ({ scheduledTs }: Record<string, unknown>) =>
  /^\d+$/.test(String(scheduledTs)) ? Number(scheduledTs) : null;

type Work = PlainAction | Thunk;

interface Target {
  event: string;
  route: BareRoute;
  /** What is done at once, and what when the route opens. */
  work?(fields: Record<string, unknown>): Work[];
  onOpening?(): Thunk;
}

const TARGETS: Record<string, Target> = {
  MEDICATION_REMINDER: {
    event: EVENT_CLICK_MEDICATION_REMINDER,
    route: 'Medications',
    work(fields) {
      const scheduledTs = doseTimeOf(fields);
      const remember: Work = { type: 'NOTIFICATIONS::SAVE_LAST_MEDICATION_REMINDER_SCHEDULED_TS', scheduledTs };
      return scheduledTs === null ? [remember] : [remember, askAboutDoses(scheduledTs)];
    },
  },
  MEASUREMENT_REMINDER: { event: EVENT_CLICK_MEASUREMENT_REMINDER, route: 'Home' },
  CONSENT_FORM: { event: EVENT_CLICK_CONSENT_FORM_NOTIFICATION, route: 'Home', onOpening: () => loadConsent(true) },
  APP_UPDATE: { event: EVENT_CLICK_APP_DOWNLOAD_NOTIFICATION, route: 'Home' },
};

const CHAT: Target = { event: EVENT_CLICK_NOTIFICATION_TO_OPEN_APP, route: 'Chat' };

function targetOf(notification: NotificationRecord): Target | undefined {
  if (notification.message === 'You have a new message!') return CHAT;
  const messageType = String(pushFieldsOf(notification).messageType);
  return notification.message && Object.hasOwn(TARGETS, messageType) ? TARGETS[messageType] : undefined;
}

/** While the app starts, the navigator isn't ready yet. */
const tapDelay = (navMode: string) => (navMode === 'patient' ? 10 : 2000);

/** Where a tap on a notification leads, beyond the app itself. Gives the work to do once the reducers are through. */
export function tapWork(app: AppServices, notification: NotificationRecord): Work[] {
  trackWithProperties(EVENT_ON_NOTIFICATION_RECEIVED, { notification });
  if (!notification.userInteraction) return [];
  trackWithProperties(EVENT_USER_TAP_NOTIFICATION, { notification });

  const { auth, navService, notifications } = app.store.getState();
  if (!auth.isLoggedIn || auth.sessionExpiredModalVisible) return [];

  const work: Work[] = [];
  const target = targetOf(notification);
  if (target) {
    trackWithProperties(target.event, { notification });
    work.push(...(target.work?.(pushFieldsOf(notification)) ?? []));
    setTimeout(() => {
      if (target.onOpening) app.store.dispatch(target.onOpening());
      app.navigation.navigate(target.route);
    }, tapDelay(navService.navMode));
  }
  const isVisitReminder = notifications.scheduledNotifications.some(
    ({ id, duration }) => duration === '5 minutes' && id === String(notification.id),
  );
  if (isVisitReminder) work.push(updateAppointmentPop(true));
  return work;
}
