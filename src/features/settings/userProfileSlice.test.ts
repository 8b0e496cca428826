import * as analytics from '#/analytics/client';
import { logout } from '#/auth/authSlice';
import { setPreferredLanguages } from '#/platform/doubles/localization';
import { resetStorage } from '#/platform/doubles/storage';
import { storage } from '#/platform/storage';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { profileOf } from '../../../local-backend/patientRecord';
import { fetchEmployeeAvatars, getPatientAssignees } from './careTeam';
import { editUserEmailAddress, loadUserProfile } from './userProfileSlice';

const online = { netInfo: { isConnected: true } };

beforeEach(() => {
  resetStorage();
  setPreferredLanguages(['en-US']);
});

test.each([true, false])(
  'loads the profile and describes the patient to analytics (product back end: %s)',
  async (isHV) => {
    const people = jest.spyOn(analytics, 'set');
    const { app } = signedInApp(isHV, 'maria', online);
    await app.store.dispatch(loadUserProfile());
    await settled();
    const { userProfile } = app.store.getState();
    expect(userProfile).toMatchObject({ firstName: 'Maria', loading: false, loadError: null });
    expect(userProfile.measurementDays > 0).toBe(isHV && new Date().getDate() > 1);
    expect(people).toHaveBeenLastCalledWith(
      expect.objectContaining({
        $phone: '+15550100001',
        Birthday: '1961-04-12',
        Height: '165 cm',
        'Doctor Name': 'Helen Park',
      }),
    );
  },
);

test('what a profile lacks keeps its value, and a birthday that is not known is not today', () => {
  const people = jest.spyOn(analytics, 'set');
  const { app } = signedInApp(true, 'maria', { userProfile: { firstName: 'Maria', nickname: 'Mia' } });
  const userProfile = { firstName: 'Mary', nickname: undefined, createdAt: 'unknown' };
  app.store.dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile });
  expect(app.store.getState().userProfile).toMatchObject({ firstName: 'Mary', nickname: 'Mia' });
  expect(people).toHaveBeenLastCalledWith(
    expect.objectContaining({ Birthday: '', $created: '1970-01-01T00:00:00.000Z', $phone: '+', Height: ' ' }),
  );
});

test('offline nothing is loaded, signed out the load fails with its reason', async () => {
  const offline = signedInApp(true).app.store;
  const before = offline.getState().userProfile;
  await offline.dispatch(loadUserProfile());
  expect(offline.getState().userProfile).toBe(before);

  const { store } = signedInApp(true, 'maria', online).app;
  store.dispatch({ type: 'persist/REHYDRATE', payload: { auth: {} as never } });
  await store.dispatch(loadUserProfile());
  expect(store.getState().userProfile.loadError).toMatchObject({
    message: "Can't load user profile. Please login.",
  });
});

describe('the server writes in the language of the app', () => {
  test.each([
    ['zh-Hant', 'en-US', 'CT', 'zh-Hant'],
    ['zh-Hant', 'en-US', 'MN', 'zh-Hant'],
    [null, 'vi-VN', 'EL', 'vi-VN'],
    [null, 'fr-FR', 'SP', 'en'],
  ])('stored %s, phone %s, server %s', async (stored, phone, code, tag) => {
    if (stored) await storage.setItem('languageTag', stored);
    setPreferredLanguages([phone]);
    const { app, patient } = signedInApp(true, 'maria', online);
    profileOf(patient).appLanguage = code;
    const requests = jest.spyOn(globalThis, 'fetch');
    await app.store.dispatch(loadUserProfile());
    await settled();
    const expected = { 'zh-Hant': 'CT', 'vi-VN': 'VN', en: 'EL' }[tag];
    expect(profileOf(patient).appLanguage).toBe(expected);
    expect(requests.mock.calls.filter(([, init]) => init?.method === 'PUT')).toHaveLength(code === expected ? 0 : 1);
    expect(await storage.getItem('languageTag')).toBe(tag);
  });
});

test('a refused change of the e-mail address changes nothing here', async () => {
  const { app, backend } = signedInApp(true, 'maria', { ...online, userProfile: { email: 'old@example.com' } });
  backend.faults.add({ kind: 'refuse', path: '/patient/', times: 1 });
  await app.store.dispatch(editUserEmailAddress('new@example.com'));
  expect(app.store.getState().userProfile.email).toBe('old@example.com');
  await app.store.dispatch(editUserEmailAddress('new@example.com'));
  expect(app.store.getState().userProfile.email).toBe('new@example.com');
});

describe('the staff', () => {
  test('care team with links to their pictures; one that can’t be had leaves the others', async () => {
    const { app, backend } = signedInApp(true, 'maria', online);
    backend.faults.add({ kind: 'refuse', path: '/download-url', times: 1 });
    await app.store.dispatch(getPatientAssignees());
    const { userAssignees = [] } = app.store.getState().userProfile;
    expect(userAssignees.map(({ role, firstName }) => `${role} ${firstName}`)).toEqual([
      'Provider Helen',
      'CA Daniel',
      'RD Amy',
    ]);
    expect(userAssignees.filter(({ avatarUrl }) => avatarUrl)).toHaveLength(2);
    expect((await fetch(String(userAssignees.at(-1)?.avatarUrl))).status).toBe(200);
  });

  test('names and pictures for the chat add up', async () => {
    const { app } = signedInApp(true, 'maria', online);
    await app.store.dispatch(fetchEmployeeAvatars(['501']));
    await app.store.dispatch(fetchEmployeeAvatars(['502', 'nobody']));
    expect(app.store.getState().userProfile.userMap).toEqual({
      501: { firstName: 'Helen', lastName: 'Park', avatar: expect.stringContaining('http') },
      502: { firstName: 'Daniel', lastName: 'Ruiz', avatar: expect.stringContaining('http') },
    });
  });

  test('a team that arrives after the patient has left is dropped', async () => {
    const { app } = signedInApp(true, 'maria', online);
    const load = app.store.dispatch(getPatientAssignees());
    await app.store.dispatch(logout());
    await load;
    expect(app.store.getState().userProfile.userAssignees).toBeUndefined();
  });
});

test('a return to the foreground while signed out reports no failed change of language', async () => {
  const reported = jest.spyOn(analytics, 'trackWithProperties').mockClear();
  createTestApp().store.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
  await settled();
  expect(await storage.getItem('languageTag')).toBe('en');
  expect(reported).not.toHaveBeenCalledWith('EVENT_EDIT_APP_LANGUAGE_FAILED', expect.anything());
});
