import { trackWithProperties } from '#/analytics/client';
import { EVENT_ON_NOTIFICATION_RECEIVED } from '#/analytics/events';
import { isAndroid } from '#/platform/os';
import { configurePush, type NotificationRecord } from '#/platform/pushNotifications';
import type { AppServices } from '#/store/services';
import type { PlainAction } from '#/store/store';

export const NOTIFICATION_PROGRAM_CHANGED = 'notifyProgramChanged';
export const NOTIFICATION_VISITLIST_CHANGED = 'notifyVisitListChanged';
export const NOTIFICATION_CONSENRFORM_CHANGED = 'notifyConsentFormChanged';
export const NOTIFICATION_ONLINE_CLASS = 'New virtual class available!';

export type NotificationOptions = Record<string, unknown> & { status?: string; visitId?: string };

declare module '#/store/store' {
  interface ActionFields {
    'NOTIFICATIONS::ON_REGISTER': { token: string };
    'NOTIFICATIONS::TOKEN_NOT_SENT': {};
    'NOTIFICATIONS::ON_NOTIFICATION': { notification: NotificationRecord };
    'NOTIFICATIONS::PROGRAM_CAHNGED': { title: string; options: NotificationOptions };
    'NOTIFICATIONS::VISIT_CAHNGED': { title: string };
    'NOTIFICATIONS::CONSENTFORM_CAHNGED': { title: string };
  }
}

/** The action that a notification stands for: a change to reload, or something to show the patient. */
function actionOf(notification: NotificationRecord): PlainAction {
  const options: NotificationOptions = { ...(isAndroid() ? notification : notification.data) };
  const { title } = options;
  switch (title) {
    case NOTIFICATION_PROGRAM_CHANGED:
      return { type: 'NOTIFICATIONS::PROGRAM_CAHNGED', title, options };
    case NOTIFICATION_VISITLIST_CHANGED:
      return { type: 'NOTIFICATIONS::VISIT_CAHNGED', title };
    case NOTIFICATION_CONSENRFORM_CHANGED:
      return { type: 'NOTIFICATIONS::CONSENTFORM_CAHNGED', title };
    default:
      return { type: 'NOTIFICATIONS::ON_NOTIFICATION', notification };
  }
}

/** Tells the back end where pushes reach the patient. The notifications slice sends again what it hasn't taken. */
export function sendPushToken({ api, store }: AppServices) {
  // The answer names the token, so it isn't logged.
  api?.user.upsertDeviceToken().then(
    () => console.log('push token stored'),
    () => store.dispatch({ type: 'NOTIFICATIONS::TOKEN_NOT_SENT' }),
  );
}

/** Sets up the phone's push facility, once per run of the app. */
export function initializePushNotificationAPI(app: AppServices) {
  configurePush({
    permissions: { alert: true, badge: true, sound: true },
    popInitialNotification: true,
    requestPermissions: true,
    isSilent: (notification) => actionOf(notification).type !== 'NOTIFICATIONS::ON_NOTIFICATION',

    onRegister({ token }) {
      app.store.dispatch({ type: 'NOTIFICATIONS::ON_REGISTER', token });
      // Signed out, the token waits in the state for the next sign-in.
      if (app.store.getState().auth.isLoggedIn) sendPushToken(app);
    },

    onNotification(notification) {
      trackWithProperties(EVENT_ON_NOTIFICATION_RECEIVED, { notification: { ...notification } });
      app.store.dispatch(actionOf(notification));
      if (!isAndroid()) notification.finish?.('UIBackgroundFetchResultNoData');
    },
  });
}
