import { track } from '#/analytics/client';
import { replaceScreen } from '#/navigation/navService';
import type { PlainAction, Thunk } from '#/store/store';
import type { Session } from './session';
import { SESSION_EVENTS } from './sessionEvents';
import type { SessionSteps } from './sessionState';

export type AlertGroup = 'BP' | 'HS' | 'PO' | 'TM';

/** The two answers to the alert that the patient has no device for this session. */
export function noDeviceAlertOf(session: Session, group: AlertGroup) {
  function answer(event: string, step: keyof SessionSteps) {
    track(event);
    session.dispatch({ type: `MEASURE_WITH_${session.name}::${step}` } as PlainAction);
  }
  const { alertDismissed, alertFollowed } = SESSION_EVENTS[group];

  return {
    dismissNoDeviceAlert: (): Thunk<void> => () => answer(alertDismissed, 'DISMISS_NO_DEVICE_ALERT'),
    goToSettings: (): Thunk<void> => () => {
      answer(alertFollowed, 'GO_TO_SETTINGS');
      // The page would go on without the device that is added there.
      replaceScreen('UserDevices');
    },
  };
}
