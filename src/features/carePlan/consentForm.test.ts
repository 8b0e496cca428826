import { login, logout } from '#/auth/authSlice';
import { loadUserProfile } from '#/features/settings/userProfileSlice';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { consentsOf } from '../../../local-backend/domains/consent';
import {
  cancelPolling,
  closeContent,
  hideConsent,
  loadConsent,
  loadConsentHistory,
  showHideConsentPop,
  submitPatientConsent,
} from './consentForm';
import { dismissErrorMessage } from './videoMeetingSlice';

const ready = { netInfo: { isConnected: true }, userProfile: { firstName: 'Maria', lastName: 'Lopez' } };

/** A patient who has been sent a form and has loaded it. */
async function withForm(stored = ready) {
  const signedIn = signedInApp(true, 'maria', stored);
  const binder = consentsOf(signedIn.patient);
  const form = binder.send({ updatedConsent: true });
  const { store } = signedIn.app;
  await store.dispatch(loadConsent());
  return { ...signedIn, store, binder, form, consentState: () => store.getState().videoMeeting };
}

afterEach(cancelPolling);

test('a signed form is signed here only once the back end says so', async () => {
  const { store, form, consentState } = await withForm();
  expect(consentState().consentEntry).toMatchObject({ id: form.id, consent: false });
  const signing = store.dispatch(submitPatientConsent('', 'M.L.'));
  expect(consentState()).toMatchObject({ submitting: true, consentEntry: { consent: false } });
  await signing;
  expect(consentState()).toMatchObject({ submitting: false, showSubmittedPop: true, consentEntry: { consent: true } });
  expect(form.signature).toMatchObject({ initials: 'M.L.', patientName: 'Maria Lopez' });
});

test('a signature from the settings shows its thanks there', async () => {
  const { store, consentState } = await withForm();
  await store.dispatch(submitPatientConsent('', 'M.L.', true));
  expect(consentState()).toMatchObject({ showSubmittedPop: false, showSubmittedPopInSettingScreen: true });
});

test('a refused signature tells the server’s words, never its raw reply', async () => {
  const { store, backend, form, consentState } = await withForm();
  backend.faults.add({ kind: 'refuse', path: '/consent-form', code: 500, msg: 'GraphQL error: The form has expired ' });
  await store.dispatch(submitPatientConsent('', 'M.L.'));
  expect(consentState()).toMatchObject({
    submitting: false,
    errorMessage: { description: 'The form has expired' },
    consentEntry: { consent: false },
  });
  expect(form.status).toBe('INIT');
  store.dispatch(dismissErrorMessage());
  expect(consentState().errorMessage).toBeNull();
});

test('the patient’s name is loaded before the first signature; without it nobody signs', async () => {
  const nameless = { netInfo: { isConnected: true } } as typeof ready;
  const first = await withForm(nameless);
  const release = first.backend.faults.hold('/patient/');
  void first.store.dispatch(loadUserProfile());
  await first.store.dispatch(submitPatientConsent('', 'M.L.'));
  release();
  expect(first.form.signature).toMatchObject({ patientName: 'Maria Lopez' });

  const second = await withForm(nameless);
  Object.assign(second.patient, { firstName: '', lastName: '' });
  await second.store.dispatch(submitPatientConsent('', 'M.L.'));
  expect(second.form.status).toBe('INIT');
  expect(second.consentState().errorMessage?.description).toBeTruthy();
});

test.each([
  ['the answer to a signature', 'consent-form', {}],
  ['the name that a signature waits for', '/patient/', { firstName: null }],
])('%s comes to nothing once its patient has left', async (_, path, userProfile) => {
  const { store, backend, app } = await withForm({
    ...ready,
    userProfile: { ...ready.userProfile, ...userProfile } as never,
  });
  const release = backend.faults.hold(path, 'answer');
  const signing = store.dispatch(submitPatientConsent('', 'M.L.'));
  await settled();
  await store.dispatch(logout());
  const linh = backend.services.patients.find(({ username }) => username === 'linh')!;
  const hers = consentsOf(linh).send();
  const sessionToken = backend.services.openSession(linh);
  store.dispatch(
    login({
      user: { id: btoa(`accounts:${linh.memberId}`), username: 'linh' },
      sessionCredentials: { sessionToken },
      chatInfo: {},
      userProfile: { firstName: 'Linh', lastName: 'Tran' },
      isHV: true,
    } as never),
  );
  await settled();
  release();
  await signing;
  await settled();
  expect(hers.status).toBe('INIT');
  expect(app.store.getState().videoMeeting).toMatchObject({ errorMessage: null, consentEntry: { id: hers.id } });
});

test('without a form there is nothing to sign', async () => {
  const { app, patient } = signedInApp(true, 'linh', ready);
  await app.store.dispatch(loadConsent());
  expect(app.store.getState().videoMeeting.consentEntry).toEqual({});
  const request = jest.spyOn(globalThis, 'fetch');
  await app.store.dispatch(submitPatientConsent('', 'L.T.'));
  expect(request).not.toHaveBeenCalled();
  expect(consentsOf(patient).forms).toEqual([]);
});

test('a form put off stays so until another one comes, also over a restart', async () => {
  const { store, binder, consentState } = await withForm();
  store.dispatch(showHideConsentPop());
  store.dispatch(hideConsent());
  store.dispatch({
    type: 'persist/REHYDRATE',
    payload: { ...store.getState(), videoMeeting: { ...consentState(), submitting: true } },
  });
  expect(consentState()).toMatchObject({ consentHidden: true, submitting: false });
  await store.dispatch(loadConsent());
  expect(consentState().consentHidden).toBe(true);
  binder.send();
  await store.dispatch(loadConsent());
  expect(consentState().consentHidden).toBe(false);
});

test('the history of signed forms', async () => {
  const { store, consentState } = await withForm();
  await store.dispatch(loadConsentHistory());
  expect(consentState().signedConsentList).toMatchObject([{ signatureAt: '2024-03-05T09:45:00' }]);
  const [{ fileUrl }] = consentState().signedConsentList;
  const signedForm = await (await fetch(String(fileUrl))).text();
  expect(signedForm).toMatch(/^%PDF-/);
});

test('with the GraphQL back end forms are neither loaded nor signed', async () => {
  const { app } = signedInApp(false, 'maria', { ...ready, videoMeeting: { consentEntry: { id: '1' } } });
  const before = app.store.getState().videoMeeting;
  await app.store.dispatch(loadConsent(true));
  await app.store.dispatch(loadConsentHistory());
  await app.store.dispatch(submitPatientConsent('', 'M.L.'));
  expect(app.store.getState().videoMeeting).toBe(before);
});

describe('automatic reloads', () => {
  const fakeTime = () => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  afterEach(() => jest.useRealTimers());

  test('a failed load repeats every ten seconds, but not after a deletion until a forced load', async () => {
    const { store, backend, form, consentState } = await withForm();
    fakeTime();
    const asked = jest.spyOn(backend.app, 'fetch');
    backend.faults.add({ kind: 'refuse', path: '/consent-form' });
    void store.dispatch(loadConsent());
    await jest.advanceTimersByTimeAsync(20_500);
    expect(asked).toHaveBeenCalledTimes(3);

    backend.faults.add({ kind: 'refuse', path: 'deletePatientConsent' });
    void store.dispatch(closeContent(form.id));
    await jest.advanceTimersByTimeAsync(1_000);
    expect(consentState()).toMatchObject({ consentEntry: {}, consentCanceled: true });
    asked.mockClear();
    await jest.advanceTimersByTimeAsync(50_000);
    expect(asked).not.toHaveBeenCalled();
    backend.faults.clear();
    await jest.advanceTimersByTimeAsync(10_000);
    expect(consentState()).toMatchObject({ consentEntry: { id: form.id }, consentCanceled: false });
  });
});
