import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_CLICK_APP_DOWNLOAD_NOTIFICATION,
  EVENT_CLICK_ARTICLE_NOTIFICATION,
  EVENT_CLICK_CONSENT_FORM_NOTIFICATION,
  EVENT_CLICK_MEASUREMENT_REMINDER,
  EVENT_CLICK_MEDICATION_REMINDER,
  EVENT_CLICK_MHR_NOTIFICATION,
  EVENT_CLICK_NOTIFICATION_TO_OPEN_APP,
  EVENT_ON_NOTIFICATION_RECEIVED,
  EVENT_USER_TAP_NOTIFICATION,
} from '#/analytics/events';
import { isInSession } from '#/auth/authSlice';
import { loadConsent } from '#/features/carePlan/consentForm';
import { doUpdateHandledMHR } from '#/features/carePlan/mhrSlice';
import { updateAppointmentPop } from '#/features/carePlan/videoMeetingSlice';
import { openEducationDetail } from '#/features/education/educationSlice';
import { isNonBlankString } from '#/lib/utilities';
import { isStarting } from '#/navigation/navService';
import { mayCome, readingStage, untilItMayCome } from '#/navigation/readingPages';
import type { BareRoute } from '#/navigation/routes';
import { isWebAddress } from '#/platform/filePaths';
import { isAndroid } from '#/platform/os';
import type { NotificationRecord } from '#/platform/pushNotifications';
import type { AppServices } from '#/store/services';
import { nextChange, type PlainAction, type Thunk } from '#/store/store';
import { askAboutDoses, rememberReminder } from './medicationLog';

/** What the back end sends with a notification. */
const pushFieldsOf = (notification: NotificationRecord) =>
  (isAndroid() ? notification : (notification.data?.aps ?? {})) as Record<string, unknown>;

/** Milliseconds, also as a text of digits; anything else is no time. */
function doseTimeOf(notification: NotificationRecord) {
  const places = [notification.data?.aps, notification] as (Record<string, unknown> | undefined)[];
  const time = places.map((fields) => String(fields?.scheduledTs)).find((text) => /^\d+$/.test(text));
  return time ? Number(time) : null;
}

type Work = PlainAction | Thunk;

interface Target {
  event: string;
  /** Without what it is about, the notification only opens the app. */
  isComplete?(fields: Record<string, unknown>): boolean;
  route?: BareRoute;
  /** What is done at once, and what when the route opens. */
  work?(fields: Record<string, unknown>, notification: NotificationRecord): Work[];
  onOpening?(fields: Record<string, unknown>): Thunk;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

const TARGETS: Record<string, Target> = {
  Articles: {
    event: EVENT_CLICK_ARTICLE_NOTIFICATION,
    isComplete: ({ linkUrl }) => isWebAddress(String(linkUrl)),
    onOpening: ({ linkUrl, title, alert, bigPictureUrl, articleType }) =>
      openEducationDetail({
        linkUrl: String(linkUrl),
        redirectKey: 'Home',
        title: textOf(isAndroid() ? title : (alert as { title?: unknown } | undefined)?.title) ?? '',
        bigPictureUrl: textOf(bigPictureUrl),
        articleType: textOf(articleType),
      }),
  },
  MSR: {
    event: EVENT_CLICK_MHR_NOTIFICATION,
    isComplete: ({ msrId }) => isNonBlankString(msrId),
    route: 'MonthlyHealthReport',
    work: ({ msrId }) => [doUpdateHandledMHR(String(msrId), true)],
  },
  MEDICATION_REMINDER: {
    event: EVENT_CLICK_MEDICATION_REMINDER,
    route: 'Medications',
    work(_fields, notification) {
      const scheduledTs = doseTimeOf(notification);
      const remember = rememberReminder(scheduledTs);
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
  // What the phone itself has shown may come without its words.
  const messageType = String(pushFieldsOf(notification).messageType);
  return Object.hasOwn(TARGETS, messageType) ? TARGETS[messageType] : undefined;
}

let lastTap = 0;

/** Only the last tap counts. An article's back arrow leads home, too. */
async function follow(app: AppServices, { route = 'Home' }: Target, open: () => void) {
  lastTap += 1;
  const tap = lastTap;
  while (isStarting()) await nextChange(app.store);
  if (!mayCome(route === 'Home' ? 'homeTab' : 'tappedPage')) await untilItMayCome('lateTap', app);
  if (tap === lastTap && isInSession(app.store.getState())) open();
}

/** While the app starts, the navigator isn't ready yet. */
const tapDelay = (navMode: string) => (navMode === 'patient' ? 10 : 2000);

/** Where a tap on a notification leads, beyond the app itself. Gives the work to do once the reducers are through. */
export function tapWork(app: AppServices, notification: NotificationRecord): Work[] {
  trackWithProperties(EVENT_ON_NOTIFICATION_RECEIVED, { notification });
  if (!notification.userInteraction) return [];
  trackWithProperties(EVENT_USER_TAP_NOTIFICATION, { notification });

  if (!isInSession(app.store.getState())) {
    // The alert of an ended session waits behind a result. Whoever taps a notification there has read it.
    return readingStage() === 'told' ? [() => app.navigation.navigate('Home')] : [];
  }
  const { navService, notifications } = app.store.getState();

  const work: Work[] = [];
  const target = targetOf(notification);
  const fields = pushFieldsOf(notification);
  if (target && (target.isComplete?.(fields) ?? true)) {
    trackWithProperties(target.event, { notification });
    work.push(...(target.work?.(fields, notification) ?? []));
    const open = () => {
      if (target.onOpening) app.store.dispatch(target.onOpening(fields));
      if (target.route) app.navigation.navigate(target.route);
    };
    setTimeout(() => void follow(app, target, open), tapDelay(navService.navMode));
  }
  const isVisitReminder = notifications.scheduledNotifications.some(
    ({ id, duration }) => duration === '5 minutes' && id === String(notification.id),
  );
  if (isVisitReminder) work.push(updateAppointmentPop(true));
  return work;
}
