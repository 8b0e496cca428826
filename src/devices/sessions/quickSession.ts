import { closePage } from '#/navigation/navService';
import type { AppServices } from '#/store/services';
import type { Action, Reducer, Thunk } from '#/store/store';
import { type AlertGroup, noDeviceAlertOf } from './noDeviceAlert';
import { createSession, isAnySessionRunning, type SessionDesign } from './session';
import { NO_SESSION, type SessionState, type SessionSteps, stepIn } from './sessionState';

/**
 * The oximeter and the thermometer are awake for a moment only. Their sessions search until the patient leaves, the
 * page or the app, and a patient without the device is told where to add it.
 */
type QuickName = 'XP7' | 'YT9C';

export interface QuickSessionState extends SessionState {
  /** The search has gone on for so long that the page offers help. */
  twentySecondsTimeout: boolean;
}

export const NO_QUICK_SESSION: QuickSessionState = { ...NO_SESSION, twentySecondsTimeout: false };

export function reduceQuickSession<S extends QuickSessionState>(name: QuickName, state: S, action: Action): S {
  switch (stepIn<SessionSteps>(name, action)?.step) {
    case 'PROCESS_TIMEOUT':
      return { ...state, twentySecondsTimeout: true };
    case 'CONNECTED':
    case 'DISCONNECTED':
      return { ...state, twentySecondsTimeout: false };
    case 'CONNECTION_FAILED':
      return { ...state, connecting: true };
    default:
      return state;
  }
}

interface QuickDesign extends SessionDesign {
  name: QuickName;
  group: AlertGroup;
}

export function createQuickSession(design: QuickDesign) {
  const session = createSession({
    ...design,
    startDelay: 350,
    tellsTimeoutAfter: 20_000,
    staysWithoutDevice: true,
    dropsOldLink: () => true,
  });

  const leaveWithTheApp: Thunk<void> = (_, getState) => {
    // The search of another model's session goes on.
    if (session.isRunning() || !isAnySessionRunning()) session.stop();
    // A result that has just come may have its place already.
    if (getState().navService.currentRouteName === session.page) closePage(({ name }) => name === session.page);
  };

  /** The phone slept while another page, such as the chat, lay over this one. */
  const searchAgain: Thunk<void> = (dispatch, getState) => {
    const isStopped = getState()[`measureWith${design.name}`].measurementInSession && !session.isRunning();
    if (isStopped) dispatch(session.operations.prepareForMeasurement());
  };

  return {
    ...session,
    init: <S>(app: AppServices, reducer: Reducer<S>): Reducer<S> =>
      session.init(app, (state, action) => {
        if (action.type === 'APP_STATE::APP_WENT_TO_BACKGROUND') action.asyncDispatch(leaveWithTheApp);
        if (action.type === 'NAV_SERVICE::ROUTE_CHANGED' && action.routeName === session.page) {
          action.asyncDispatch(searchAgain);
        }
        return reducer(state, action);
      }),
    operations: { ...session.operations, ...noDeviceAlertOf(session, design.group) },
  };
}

export type QuickOperations = ReturnType<typeof createQuickSession>['operations'];
