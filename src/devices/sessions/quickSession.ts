import { track } from '#/analytics/client';
import type { AppServices } from '#/store/services';
import type { Action, PlainAction, Reducer, Thunk } from '#/store/store';
import { createSession, isAnySessionRunning, type SessionDesign } from './session';
import { type ActionsOf, NO_SESSION, type SessionState, type SessionSteps, stepIn } from './sessionState';

/**
 * The oximeter and the thermometer are awake for a moment only. Their sessions search until the patient leaves, the
 * page or the app, and a patient without the device is told where to add it.
 */
type QuickName = 'XP7' | 'YT9C';

interface QuickSteps {
  DISMISS_NO_DEVICE_ALERT: {};
  GO_TO_SETTINGS: {};
}

declare module '#/store/store' {
  interface ActionFields extends ActionsOf<QuickName, QuickSteps> {}
}

export interface QuickSessionState extends SessionState {
  /** The search has gone on for so long that the page offers help. */
  twentySecondsTimeout: boolean;
}

export const NO_QUICK_SESSION: QuickSessionState = { ...NO_SESSION, twentySecondsTimeout: false };

export function reduceQuickSession<S extends QuickSessionState>(name: QuickName, state: S, action: Action): S {
  switch (stepIn<SessionSteps & QuickSteps>(name, action)?.step) {
    case 'PROCESS_TIMEOUT':
      return { ...state, twentySecondsTimeout: true };
    case 'CONNECTED':
    case 'DISCONNECTED':
      return { ...state, twentySecondsTimeout: false };
    case 'CONNECTION_FAILED':
      return { ...state, connecting: true };
    case 'DISMISS_NO_DEVICE_ALERT':
    case 'GO_TO_SETTINGS':
      return { ...state, noDevice: false };
    default:
      return state;
  }
}

interface QuickDesign extends SessionDesign {
  name: QuickName;
  /** The usage events of the two answers to the alert that there is no device. */
  alertEvents: { dismiss: string; goToSettings: string };
}

export function createQuickSession({ alertEvents, ...design }: QuickDesign) {
  const session = createSession({
    ...design,
    startDelay: 350,
    tellsTimeoutAfter: 20_000,
    staysWithoutDevice: true,
    dropsOldLink: () => true,
  });
  const step = (taken: keyof QuickSteps) =>
    session.dispatch({ type: `MEASURE_WITH_${design.name}::${taken}` } as PlainAction);

  const leaveWithTheApp: Thunk<void> = (_, getState) => {
    // The search of another model's session goes on.
    if (session.isRunning() || !isAnySessionRunning()) session.stop();
    if (getState().navService.currentRouteName === `MeasureWith${design.name}`) session.app().navigation.goBack();
  };

  return {
    ...session,
    init: <S>(app: AppServices, reducer: Reducer<S>): Reducer<S> =>
      session.init(app, (state, action) => {
        if (action.type === 'APP_STATE::APP_WENT_TO_BACKGROUND') action.asyncDispatch(leaveWithTheApp);
        return reducer(state, action);
      }),
    operations: {
      ...session.operations,
      dismissNoDeviceAlert: (): Thunk<void> => () => {
        track(alertEvents.dismiss);
        step('DISMISS_NO_DEVICE_ALERT');
      },
      goToSettings: (): Thunk<void> => () => {
        track(alertEvents.goToSettings);
        step('GO_TO_SETTINGS');
        session.app().navigation.navigate('UserDevices');
      },
    },
  };
}

export type QuickOperations = ReturnType<typeof createQuickSession>['operations'];
