import { EVENT_LOG_OUT_FAILED, PROPERTIES_USER_ID } from '#/analytics/events';
import { loginWithUsernamePassWord } from '#/api/authApi';
import { initializeAPI } from '#/api/backendApi';
import { publishMessage } from '#/api/chatApi';
import { parseAuthInfo } from '#/api/parsers/profileParsers';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { PatientLeft } from '#/api/transport/openRequests';
import { callProduct } from '#/api/transport/productBackend';
import { rootReducerMap } from '#/app/reducerMap';
import { initializeKnowledgeBaseAPI } from '#/devices/knowledgeBase';
import { delay } from '#/lib/utilities';
import { onRouteChanged } from '#/navigation/navService';
import { pressAlertButton, shownAlerts } from '#/platform/doubles/alert';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { givePushToken } from '#/platform/doubles/pushNotifications';
import type { AppServices } from '#/store/services';
import { type AppState, createStoreOf, type Store } from '#/store/store';
import { settled, useLocalBackend } from '#/testing/localBackend';
import { setOnline } from '#/testing/measurementsTesting';
import { DEMO_PASSWORD } from '../../local-backend/patients';
import { login, logout } from './authSlice';

/** Keeps unsent work as the slices with readings do: filed under its patient when it leaves, given back when asked. */
function workSlice(app: AppServices) {
  const work = { live: [] as string[], filed: {} as Record<string, string[]>, uploadsStarted: 0 };
  const reducer = (state: unknown = {}, action: { type: string; restoreSnapshot?: boolean }) => {
    const owner = () => app.store.getState().auth.user.username ?? 'nobody';
    if (action.type === 'APP::LOGOUT_RESET') {
      work.filed[owner()] = work.live;
      work.live = [];
    }
    if (action.type === 'MEASUREMENTS::INITIALIZE') {
      if (action.restoreSnapshot) work.live = [...(work.filed[owner()] ?? [])];
      work.uploadsStarted += 1;
    }
    return state;
  };
  return { work, reducer };
}

function startPhone(stored: Partial<AppState> = {}) {
  const app = { api: null, knowledgeBase: initializeKnowledgeBaseAPI() } as unknown as AppServices;
  const { work, reducer } = workSlice(app);
  app.store = createStoreOf({ ...rootReducerMap(app), work: reducer }) as unknown as Store;
  app._switchToServer = (server) => {
    app.api = initializeAPI(server, app.store.getState);
  };
  app.store.dispatch({ type: 'persist/REHYDRATE', payload: stored });
  app._switchToServer(app.store.getState().serverConfig.currentServer);
  const { dispatch, getState } = app.store;

  const signIn = async (username: string) => {
    const answer = await loginWithUsernamePassWord(getState(), username, DEMO_PASSWORD);
    dispatch(login({ ...parseAuthInfo(answer), isHV: true }));
  };
  return { app, work, signIn, dispatch, getState, auth: () => getState().auth };
}

let backend: ReturnType<typeof useLocalBackend>;

beforeEach(() => {
  backend = useLocalBackend();
  shownAlerts.length = 0;
  resetAnalyticsRecord();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

test('unsent work waits for its own patient through sign-outs', async () => {
  const { work, signIn, dispatch, auth } = startPhone();
  await signIn('maria');
  work.live.push('maria 120/80');
  await dispatch(logout());
  expect(auth()).toMatchObject({ isLoggedIn: false, user: {}, lastLoggedInUserId: null, sessionCredentials: {} });

  await signIn('james');
  expect(work.live).toEqual([]);
  await dispatch(logout());

  await signIn('maria');
  expect(work.live).toEqual(['maria 120/80']);
});

test('a failed first load leaves the work where it is: in place for the same patient, filed for another', async () => {
  const { work, signIn, auth, app } = startPhone();
  backend.faults.add({ kind: 'refuse', path: 'enrolled-programs', times: 2 });
  await signIn('maria');
  work.live.push('maria 120/80');
  await settled();
  expect(auth()).toMatchObject({ isLoggedIn: false, sessionCredentials: {}, user: { username: 'maria' } });
  expect(app.api?.headers.get('x-session-token')).toBeUndefined();

  // Sent meanwhile: it must not come back from a snapshot.
  work.live = [];
  work.filed.maria = ['maria 120/80'];
  await signIn('maria');
  expect(work.live).toEqual([]);
  work.live.push('maria 130/85');
  await settled();

  await signIn('james');
  expect(work).toMatchObject({ live: [], filed: { maria: ['maria 130/85'] } });
});

test('a first load whose connection has died ends, and the patient can sign in again', async () => {
  const { dispatch, getState, auth } = startPhone();
  const answer = await loginWithUsernamePassWord(getState(), 'maria', DEMO_PASSWORD);
  const { fetch } = globalThis;
  globalThis.fetch = ((address: string, init: RequestInit) =>
    String(address).endsWith('/graphql') ? new Promise(() => {}) : fetch(address, init)) as typeof fetch;
  dispatch({ type: 'LOGIN_FORM::PROMISE_SUBMIT' });
  dispatch({ type: 'FUNCTIONALITY::SET_SERVER_TYPE', ...parseAuthInfo(answer), isHV: false });
  await delay(61_000);
  expect(auth().isLoggedIn).toBe(false);
  expect(getState().loginForm).toMatchObject({ submitting: false, errorMessage: expect.anything() });
});

test('an expired session raises one alert, and the work is still there after the next sign-in', async () => {
  const { work, signIn, dispatch, getState, auth } = startPhone();
  await signIn('maria');
  await settled();
  work.live.push('maria 120/80');
  backend.expireSessions();
  for (let times = 0; times < 3; times += 1) {
    const error = await callProduct(getState(), 'GET', '/patient/1001').catch((reason: unknown) => reason);
    dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error });
  }
  await settled();
  expect(shownAlerts).toEqual([
    expect.objectContaining({ title: 'Session Expired', buttons: [expect.anything()], options: { cancelable: false } }),
  ]);

  pressAlertButton('Go To Login Page');
  await settled();
  expect(auth()).toMatchObject({ isLoggedIn: false, sessionExpiredModalVisible: false, sessionCredentials: {} });
  await signIn('maria');
  expect(work.live).toEqual(['maria 120/80']);
});

test('its alert has waited for a reading, and doesn’t come after a sign-out', async () => {
  const { signIn, dispatch, getState, auth } = startPhone();
  await signIn('maria');
  await settled();
  onRouteChanged('MeasureWithRD6');
  backend.expireSessions();
  const error = await callProduct(getState(), 'GET', '/patient/1001').catch((reason: unknown) => reason);
  dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error });
  await settled();
  await dispatch(logout());
  onRouteChanged('Home');
  await settled();
  expect(shownAlerts).toEqual([]);
  expect(auth().sessionExpiredModalVisible).toBe(false);
});

test('its alert lets a video visit end, which “Go To Login Page” would break off', async () => {
  const { signIn, dispatch, getState } = startPhone();
  const report = async (meetingStatus: string) => {
    dispatch({ type: 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED', event: { meetingStatus } });
    await settled();
  };
  await signIn('maria');
  await report('MEETING_STATUS_INMEETING');
  backend.expireSessions();
  const error = await callProduct(getState(), 'GET', '/patient/1001').catch((reason: unknown) => reason);
  dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error });
  await settled();
  expect(shownAlerts).toEqual([]);
  await report('MEETING_STATUS_DISCONNECTING');
  expect(shownAlerts).toHaveLength(1);
});

test('what an expired session had open is no news to the next one', async () => {
  const { signIn, dispatch, getState, auth } = startPhone();
  await signIn('maria');
  await settled();
  const fail = async (request: Promise<unknown>) => {
    const error = await request.catch((reason: unknown) => reason);
    dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error });
  };
  const release = backend.faults.hold('/patient/1001');
  const late = fail(callProduct(getState(), 'GET', '/patient/1001'));
  backend.expireSessions();
  await fail(callProduct(getState(), 'GET', '/patient/1001'));
  await settled();
  pressAlertButton('Go To Login Page');
  await settled();
  await signIn('maria');
  release();
  await late;
  await settled();
  expect(shownAlerts).toEqual([]);
  expect(auth()).toMatchObject({ isLoggedIn: true, sessionExpiredModalVisible: false });
});

test('a sign-out whose answer comes after the next sign-in ends nothing', async () => {
  const { work, signIn, dispatch, auth } = startPhone();
  await signIn('maria');
  work.live.push('maria 120/80');
  const release = backend.faults.hold('auth/logout');
  const leaving = dispatch(logout());
  expect(auth()).toMatchObject({ isLoggedIn: false, loggingOut: true });

  await signIn('maria');
  release();
  await leaving;
  expect(auth()).toMatchObject({ isLoggedIn: true, loggingOut: false, user: { username: 'maria' } });
  expect(work.live).toEqual(['maria 120/80']);
});

test('without an answer the sign-out is complete all the same', async () => {
  const { signIn, dispatch, auth } = startPhone();
  await signIn('maria');
  backend.faults.add({ kind: 'drop', path: 'auth/logout' });
  await dispatch(logout());
  expect(auth()).toMatchObject({ isLoggedIn: false, loggingOut: false, lastLoggedInUserId: null });
});

test('an app that was closed during a sign-out still knows whose work it holds', async () => {
  const before = startPhone();
  await before.signIn('maria');
  const leaving = before.dispatch(logout());
  const stored = { auth: before.auth() };
  await leaving;

  const after = startPhone(stored);
  after.work.live.push('maria 120/80');
  expect(after.auth()).toMatchObject({ isLoggedIn: false, loggingOut: false });
  await after.signIn('james');
  expect(after.work).toMatchObject({ live: [], filed: { maria: ['maria 120/80'] } });
});

test('an answer for the last patient never reaches the next one', async () => {
  const { signIn, getState } = startPhone();
  await signIn('maria');
  await settled();
  const release = backend.faults.hold('/patient/1001');
  const late = callProduct(getState(), 'GET', '/patient/1001');
  await signIn('james');
  release();
  await expect(late).rejects.toThrow('has left');
});

test('a sign-out that succeeds after the next patient’s sign-in isn’t reported as failed', async () => {
  const { signIn, dispatch } = startPhone();
  await signIn('maria');
  const release = backend.faults.hold('auth/logout', 'answer');
  const leaving = dispatch(logout());
  await signIn('james');
  release();
  await leaving;
  expect(analyticsRecord.events.map(({ name }) => name)).not.toContain(EVENT_LOG_OUT_FAILED);
});

test('nothing goes out in the name of a patient whose data stays while nobody is signed in', async () => {
  const isAnonymous = () => {
    expect(analyticsRecord.superProperties).not.toHaveProperty(PROPERTIES_USER_ID);
    expect(analyticsRecord.distinctId).toBe('anonymous');
  };
  const before = startPhone();
  backend.faults.add({ kind: 'refuse', path: 'enrolled-programs' });
  await before.signIn('maria');
  await settled();
  expect(before.auth()).toMatchObject({ isLoggedIn: false, user: { username: 'maria' } });
  isAnonymous();

  const { app, dispatch } = startPhone({ auth: before.auth() });
  setOnline(app, true);
  const sendToken = jest.spyOn(app.api!.user, 'upsertDeviceToken');
  initializePushNotificationAPI(app);
  givePushToken('token');
  dispatch({ type: 'USER_PROFILE::DO_LOAD_PROFILE' });
  await settled();
  expect(sendToken).not.toHaveBeenCalled();
  isAnonymous();
});

test('the devices load at the sign-in after one whose programmes failed while they were asked for', async () => {
  const { app, signIn, getState } = startPhone();
  setOnline(app, true);
  backend.faults.add({ kind: 'refuse', path: 'enrolled-programs', times: 1 });
  const release = backend.faults.hold('/1001/device');
  const loads = jest.spyOn(app.api!.userDevices, 'getUserDevicesInfo');
  await signIn('maria');
  await settled();
  expect(getState().auth.isLoggedIn).toBe(false);
  await signIn('maria');
  expect(loads).toHaveBeenCalledTimes(2);
  release();
  await settled();
  expect(getState().userDevices.loading).toBe(false);
});

test('a sign-in keeps its back end when it clears the data of the patient before', async () => {
  const { signIn, dispatch, getState } = startPhone();
  await signIn('maria');
  const answer = await loginWithUsernamePassWord(getState(), 'james', DEMO_PASSWORD);
  dispatch({ type: 'FUNCTIONALITY::SET_SERVER_TYPE', ...parseAuthInfo(answer), isHV: false });
  expect(getState().functionality.isHV).toBe(false);
});

test('the late refusal of a session that has ended is no news to the next one, however it is read', async () => {
  const { signIn, getState } = startPhone();
  await signIn('maria');
  await settled();
  backend.expireSessions();
  const release = backend.faults.hold('chs/publish', 'answer');
  const refused = publishMessage(getState(), '1001', { type: 'text', text: 'Hello' }).catch((error) => error);
  await signIn('maria');
  release();
  expect(await refused).toBeInstanceOf(PatientLeft);
});
