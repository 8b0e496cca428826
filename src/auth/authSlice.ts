import { flush, identify, registerSuperProperties, reset, trackWithProperties } from '#/analytics/client';
import {
  EVENT_LOG_OUT_FAILED,
  EVENT_USER_LOGOUT_BY_SERVER,
  PROPERTIES_FIRST_NAME,
  PROPERTIES_LAST_NAME,
  PROPERTIES_LOGIN_SERVER,
  PROPERTIES_USER_ID,
  USER_AGREED_TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY,
} from '#/analytics/events';
import type { parseAuthInfo } from '#/api/parsers/profileParsers';
import { sendPushToken } from '#/api/pushNotifications';
import { isSessionOver } from '#/api/transport/failureText';
import { abandonOpenRequests, evenIfLeft, forgiveOpenRequests, sameSession } from '#/api/transport/openRequests';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { t } from '#/i18n/translator';
import { nextTurn } from '#/lib/nextTurn';
import { untilItMayCome } from '#/navigation/readingPages';
import { setCrashReportUser } from '#/platform/crashReports';
import type { ServerEntry } from '#/platform/environments';
import { setLogoName, setLogoPath } from '#/platform/splashScreen';
import { storage } from '#/platform/storage';
import type { AppServices } from '#/store/services';
import { type Action, type AppState, createActions, type Dispatch, type Reducer, type Thunk } from '#/store/store';
import { keepSessionToken, SESSION_TOKEN_KEY } from './sessionVault';

const actions = createActions(
  ['LOGIN', 'DO_LOGOUT', 'PROMISE_LOGOUT', 'RESOLVE_LOGOUT', 'CLEAR_SESSION_EXPIRED_WARNING', 'SET_BLOCKER_FLAG'],
  'AUTH',
);

/** What a sign-in starts with, and whether the product back end gave it. */
export type SignIn = ReturnType<typeof parseAuthInfo> & { isHV: boolean };

/*
 * Whose data the slices hold. It is always one patient's: the one that `auth.user` and `auth.lastLoggedInUserId` name,
 * signed in or not. They stay named through an expired session, a failed first load and a sign-out that the app didn't
 * live to finish, and their unsent work stays in the slices. Only `APP::LOGOUT_RESET` ends that.
 */
declare module '#/store/store' {
  interface ActionFields {
    /**
     * The patient's data leaves the slices, at the end of a sign-out or before another patient's sign-in. `auth` still
     * names the patient: a slice with unsent work files it under `auth.user` in its snapshots, then starts afresh.
     * `username` is there when another patient's sign-in sends it.
     */
    'APP::LOGOUT_RESET': { username?: string };
    /**
     * The session expired. What runs in the patient's name ends (connections, a video visit), and what can be loaded
     * again may go; unsent work stays in place, for the same patient's next sign-in.
     */
    'APP::SESSION_EXPIRED_RESET': {};
    /**
     * Sent after every `AUTH::LOGIN`: uploads start again. With `restoreSnapshot` the slices have been reset, and each
     * takes back what it filed under `auth.user`. Without it they still hold this patient's live data, which is newer
     * than any snapshot and must not be replaced.
     */
    'MEASUREMENTS::INITIALIZE': { restoreSnapshot: boolean };

    'AUTH::LOGIN': SignIn;
    'AUTH::DO_LOGOUT': {};
    'AUTH::PROMISE_LOGOUT': {};
    /** With `dataStays` the slices go on holding the patient's data. */
    'AUTH::RESOLVE_LOGOUT': { blockerFlag?: boolean; dataStays?: boolean };
    'AUTH::CLEAR_SESSION_EXPIRED_WARNING': {};
    'AUTH::SET_BLOCKER_FLAG': { payload: boolean };
  }
}

export interface AuthState {
  isLoggedIn: boolean;
  user: { id?: string; username?: string };
  sessionCredentials: { sessionToken?: string };
  lastLoggedInUserId: string | null;
  loggingOut: boolean;
  logoutError: null;
  sessionExpiredModalVisible: boolean;
  chatInfo: { uuid?: string; authKey?: string; publishKey?: string; subscribeKey?: string };
  /** The server at sign-in. */
  currentServer: Partial<ServerEntry>;
  /** The patient has moved to the successor app. */
  blockerFlag: boolean;
}

const initialState: AuthState = {
  isLoggedIn: false,
  user: {},
  sessionCredentials: {},
  lastLoggedInUserId: null,
  loggingOut: false,
  logoutError: null,
  sessionExpiredModalVisible: false,
  chatInfo: {},
  currentServer: {},
  blockerFlag: false,
};

const BLOCKER_FLAG_KEY = 'blockerFlag';

let app: AppServices;

export function initAuth(services: AppServices): Reducer<AuthState> {
  app = services;
  return authReducer;
}

export const authReducer: Reducer<AuthState> = (state = initialState, action) => {
  const refusal = 'error' in action ? refusedSession(action.error, state) : null;
  if (refusal === 'expired') return warnOnce(state, action);
  if (refusal === 'ignored') return state;

  switch (action.type) {
    case 'persist/REHYDRATE':
      return restored(action.payload.auth);

    case actions.LOGIN:
      return signedIn(state, action);

    case actions.DO_LOGOUT:
      action.asyncDispatch(logout());
      return state;

    case actions.PROMISE_LOGOUT:
      keepSessionToken('');
      return { ...state, loggingOut: true, logoutError: null, isLoggedIn: false, sessionExpiredModalVisible: false };

    case actions.RESOLVE_LOGOUT:
      showProductOnSplashScreen();
      return { ...(action.dataStays ? signedOut(state) : initialState), blockerFlag: action.blockerFlag ?? false };

    case 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED':
      showProductOnSplashScreen();
      keepSessionToken('');
      app.api?.headers.delete(SESSION_TOKEN_KEY);
      // After the failure has been reported in this patient's name.
      nextTurn(endAnalyticsIdentity);
      return signedOut(state);

    case actions.CLEAR_SESSION_EXPIRED_WARNING:
      return { ...state, sessionExpiredModalVisible: false };

    case actions.SET_BLOCKER_FLAG:
      return { ...state, blockerFlag: action.payload };

    default:
      return state;
  }
};

/** Nobody is signed in, but the slices still hold this patient's data. */
const signedOut = ({ user, lastLoggedInUserId }: AuthState): AuthState => ({
  ...initialState,
  user,
  lastLoggedInUserId,
});

function restored(stored: Partial<AuthState> | undefined): AuthState {
  const state = { ...initialState, ...stored, loggingOut: false, logoutError: null, sessionExpiredModalVisible: false };
  if (state.isLoggedIn) registerSuperProperties({ [PROPERTIES_USER_ID]: state.user.id });
  return state;
}

function signedIn(state: AuthState, action: Extract<Action, { type: 'AUTH::LOGIN' }>): AuthState {
  const { user, sessionCredentials, chatInfo, isHV } = action;
  registerSuperProperties({ [PROPERTIES_USER_ID]: user.id, [PROPERTIES_LOGIN_SERVER]: isHV ? 'hv' : 'pb' });
  setCrashReportUser(user.id);
  identify(user.id);
  keepSessionToken(sessionCredentials.sessionToken ?? '');
  return {
    ...state,
    user,
    sessionCredentials,
    chatInfo,
    isLoggedIn: true,
    // A sign-out may still wait for the back end's answer.
    loggingOut: false,
    lastLoggedInUserId: user.id,
    currentServer: app.store.getState().serverConfig.currentServer,
  };
}

/** Whether somebody is signed in whose session isn't known to be over. */
export const isInSession = ({ auth }: AppState) => auth.isLoggedIn && !auth.sessionExpiredModalVisible;

/** The clinic's name and logo go with the patient. */
function showProductOnSplashScreen() {
  setLogoName('Orlix Halvora');
  setLogoPath('');
}

const isEmpty = (record: object) => Object.keys(record).length === 0;

/** What a failed request's error says of the session: it's over, the refusal doesn't count, or nothing. */
function refusedSession(error: unknown, { chatInfo, currentServer }: AuthState): 'expired' | 'ignored' | null {
  if (!isSessionOver(error)) return null;
  if (Object(Object(error).networkError).statusCode !== 401) return 'expired';
  const { functionality, serverConfig } = app.store.getState();
  const serverChanged = !isEmpty(currentServer) && currentServer.key !== serverConfig.currentServer.key;
  return !functionality.isHV || isEmpty(chatInfo) || serverChanged ? 'expired' : 'ignored';
}

function warnOnce(state: AuthState, action: Action): AuthState {
  // A sign-out ends the session itself: requests that were open are refused, and the patient needn't hear of it.
  if (state.sessionExpiredModalVisible || !state.isLoggedIn) return state;
  const { firstName, lastName } = app.store.getState().userProfile;
  trackWithProperties(EVENT_USER_LOGOUT_BY_SERVER, {
    [PROPERTIES_FIRST_NAME]: firstName ?? 'NA',
    [PROPERTIES_LAST_NAME]: lastName ?? 'NA',
  });
  action.asyncDispatch(warnSessionExpired());
  return { ...state, sessionExpiredModalVisible: true };
}

const warnSessionExpired = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  await untilItMayCome('sessionExpired', app);
  // The patient may have signed out meanwhile.
  if (!getState().auth.sessionExpiredModalVisible) return;
  const goToLogin = () => {
    dispatch(leaveExpiredSession());
    dispatch({ type: actions.CLEAR_SESSION_EXPIRED_WARNING });
  };
  SafeAlert.alert(
    t('Session Expired'),
    t('Please login again to continue'),
    [{ text: t('Go To Login Page'), onPress: goToLogin }],
    { cancelable: false },
  );
};

/** Clears the slices, and with them what else could bring the patient's data back. */
function clearPatientData(dispatch: Dispatch, username?: string) {
  abandonOpenRequests();
  dispatch({ type: 'APP::LOGOUT_RESET', username });
  // Builds the API anew, with an empty cache and without the session's header.
  app._switchToServer(app.store.getState().serverConfig.currentServer);
}

/** Starts a signed-in session. */
export const login =
  (signIn: SignIn): Thunk<void> =>
  (dispatch, getState) => {
    const { lastLoggedInUserId, user: lastUser } = getState().auth;
    const samePatient = lastLoggedInUserId === signIn.user.id;
    if (lastLoggedInUserId !== null && !samePatient) clearPatientData(dispatch, lastUser.username);
    forgiveOpenRequests();
    app.api?.headers.set(SESSION_TOKEN_KEY, signIn.sessionCredentials.sessionToken ?? '');

    dispatch({ type: actions.LOGIN, ...signIn });
    if (getState().functionality.isHV) {
      dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile: signIn.userProfile });
    } else {
      dispatch({ type: 'USER_PROFILE::DO_LOAD_PROFILE' });
    }
    dispatch({ type: 'MEASUREMENTS::INITIALIZE', restoreSnapshot: !samePatient });
    if (getState().notifications.registrationToken) sendPushToken(app);
    trackWithProperties(USER_AGREED_TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY, { isHV: signIn.isHV });
  };

function endAnalyticsIdentity() {
  flush();
  reset();
}

/** Leaves the session at once, here and on the back end, whose answer decides nothing. */
function leaveSession(finish: (dispatch: Dispatch, failed: boolean) => void | Promise<void>): Thunk<Promise<void>> {
  endAnalyticsIdentity();
  return async (dispatch, getState) => {
    const { isLoggedIn, loggingOut } = getState().auth;
    if (!isLoggedIn || loggingOut) return;
    dispatch({ type: actions.PROMISE_LOGOUT });
    const isSameSession = sameSession();
    let failed = false;
    try {
      if (app.api) await evenIfLeft(app.api.auth.logout());
    } catch (error) {
      failed = true;
      trackWithProperties(EVENT_LOG_OUT_FAILED, { error });
    }
    // Whoever has signed in since then keeps their session.
    if (!isSameSession()) return;
    await finish(dispatch, failed);
    app.api?.headers.delete(SESSION_TOKEN_KEY);
  };
}

export const logout = () =>
  leaveSession((dispatch) => {
    clearPatientData(dispatch);
    dispatch({ type: actions.RESOLVE_LOGOUT });
  });

const leaveExpiredSession = () =>
  leaveSession((dispatch) => {
    forgiveOpenRequests();
    dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
    dispatch({ type: actions.RESOLVE_LOGOUT, dataStays: true });
  });

/** The patient has moved to the successor app: this one stays blocked, also after a restart. */
export const logoutForTovic = () =>
  leaveSession(async (dispatch, failed) => {
    if (failed) {
      dispatch({ type: actions.RESOLVE_LOGOUT, blockerFlag: true });
      return;
    }
    await storage.setItem(BLOCKER_FLAG_KEY, 'true').catch((error) => console.warn('blocker flag', error));
    dispatch({ type: actions.SET_BLOCKER_FLAG, payload: true });
  });
