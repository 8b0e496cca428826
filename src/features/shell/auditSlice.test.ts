import { changeAppState, resetAppState } from '#/platform/doubles/foreground';
import { settled, useLocalBackend } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';
import { auditTrail } from '../../../local-backend/domains/audit';

const openApp = (signedIn: boolean, username?: string) => {
  const backend = useLocalBackend();
  const [patient] = backend.services.patients;
  const sessionToken = backend.services.openSession(patient);
  const auth = { isLoggedIn: signedIn, user: { id: btoa(`accounts:${patient.memberId}`), username } };
  const app = createTestApp({ functionality: { isHV: true }, auth: { ...auth, sessionCredentials: { sessionToken } } });
  app.store.dispatch({ type: 'APP::MOUNT' });
  return { app, backend, entries: auditTrail(patient).entries };
};

beforeEach(resetAppState);

test('entering patient mode and every return to it are told to the back end, under one id for the run', async () => {
  const { app, entries } = openApp(true, 'maria');
  await settled();
  app.store.dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
  await settled();
  changeAppState('background');
  changeAppState('active');
  await settled();

  expect(entries).toHaveLength(2);
  const { audit, deviceInfo } = app.store.getState();
  const { sessionId } = audit;
  expect(entries[0]).toMatchObject({
    action: 'auth-app-open',
    userId: '1001',
    sessionId,
    note: `app opened on ${deviceInfo.deviceName} by maria`,
    sessionInfo: { phoneName: deviceInfo.deviceName, phoneModel: 'Apple iPhone 15', appVersion: '1.31.0' },
  });
  expect(entries[1]).toMatchObject({ sessionId });
  expect(createTestApp().store.getState().audit.sessionId).not.toBe(sessionId);
});

test('nothing is told while nobody is signed in, or on entering guest mode', async () => {
  const { app, entries } = openApp(false);
  app.store.dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
  await settled();
  const other = openApp(true);
  other.app.store.dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'guest' });
  await settled();
  expect([...entries, ...other.entries]).toEqual([]);
});

test('a refused entry is kept as an error and shown to nobody', async () => {
  const { app, backend, entries } = openApp(true);
  backend.expireSessions();
  app.store.dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
  await settled();
  expect(entries).toEqual([]);
  expect(app.store.getState().audit).toMatchObject({ saving: false, saveError: expect.anything() });
});
