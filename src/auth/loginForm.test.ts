/*
 * Plays the sign-in, the text message code and the password recovery against a local back end, and
 * checks the pure helpers for phone numbers, passwords and member ids in tables. The flow tests
 * type into the form through the real store, start an operation without awaiting it, and move a
 * fake clock with pass until requests, delays and pauses are over. The back end is new for each
 * test, and faults added to it lose or delay single answers. Order matters throughout: what a late
 * answer may do depends on what the form holds when it arrives.
 */
import { Platform } from 'react-native';
import { translator } from '#/i18n/translator';
import { receiveSmsCode } from '#/platform/smsCode';
import type { Thunk } from '#/store/store';
import { useLocalBackend } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';
import { DEMO_PASSWORD } from '../../local-backend/patients';
import { logout } from './authSlice';
import { fieldChange, getUserId } from './loginFormSlice';
import { updatePassword, verifyCode, verifyUserNamePhoneNumber } from './passwordRecovery';
import { isGoodPassword } from './passwordRules';
import { numberToDial, shownPhoneNumber, typedPhoneNumber } from './phoneNumberFormat';
import { sendVerificationCode, submit, verifyVerificationCode } from './signIn';

/**
 * The number is written as the form formats it, so it can be compared with the state unchanged.
 */
const MARIA = { username: 'maria', phoneNumber: '(555) 010-0001' };

let backend: ReturnType<typeof useLocalBackend>;

/**
 * Online and with sign-in by text message unless a test says otherwise. The returned form and auth
 * read the store on each call, so they show the present state and not a snapshot.
 */
function start({ isConnected = true, loginViaSMS = true } = {}) {
  const app = createTestApp({ netInfo: { isConnected }, rememberMe: { loginViaSMS, lastLoginViaSMS: loginViaSMS } });
  const { dispatch, getState } = app.store;
  // Goes through fieldChange as the screens do, so the disabled flags of the buttons are worked
  // out as well.
  const type = (fields: Partial<Record<Parameters<typeof fieldChange>[0], string>>) => {
    for (const [field, value] of Object.entries(fields)) {
      dispatch(fieldChange(field as Parameters<typeof fieldChange>[0], value));
    }
  };
  // The code from the newest message that the back end has sent, or an empty string if there is
  // none.
  const lastCode = () => backend.services.messages.at(-1)?.code ?? '';
  return { dispatch, type, lastCode, form: () => getState().loginForm, auth: () => getState().auth };
}

beforeAll(() => translator.start());
beforeEach(() => {
  backend = useLocalBackend();
  // The clock is faked, but microtasks, nextTick and setImmediate stay real: promises and the back
  // end's answers need them to move on while the time stands still.
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick', 'setImmediate'] });
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
// Restoring the mocks also gives Platform.OS its own value back after the Android tests.
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** Lets requests and delays of the local back end come to their end. */
const pass = (milliseconds = 50) => jest.advanceTimersByTimeAsync(milliseconds);

describe('every refusal reads as a sentence', () => {
  const wrongPassword = { ...MARIA, password: 'wrong' };
  const failed = (description: string) => ({ title: 'Sign in Failed', description });
  const offline = { title: 'Failed', description: 'Network request failed' };

  // Each row gives the name, the operation, the typed fields, whether there is a network, and the
  // message expected.
  test.each<[string, () => Thunk, object, boolean, { title: string; description: string }]>([
    ['a wrong password', submit, wrongPassword, true, failed('Invalid username or password')],
    ['a password without a network', submit, wrongPassword, false, failed('Network request failed')],
    [
      'an unknown number',
      sendVerificationCode,
      { phoneNumber: '(555) 999-9999' },
      true,
      {
        title: 'Error',
        description: expect.stringMatching(/^No user is associated with the phone number provided/),
      },
    ],
    [
      'a short number',
      sendVerificationCode,
      { phoneNumber: '(555) 9' },
      true,
      { title: 'Error', description: 'Invalid phone number' },
    ],
    ['a number without a network', sendVerificationCode, MARIA, false, failed('Network request failed')],
    [
      'a wrong code',
      verifyVerificationCode,
      { ...MARIA, verificationCode: '0000' },
      true,
      failed('This code seems to be invalid. Verification failed'),
    ],
    ['a recovery without a network', verifyUserNamePhoneNumber, MARIA, false, offline],
    ['a recovery code without a network', verifyCode, MARIA, false, offline],
    [
      'a new password without a recovery',
      updatePassword,
      { ...MARIA, password: 'New-pass1' },
      true,
      { title: 'Error', description: 'An error has occured. Please try again in a few minutes.' },
    ],
  ])('%s', async (_, operation, fields, isConnected, message) => {
    const { dispatch, type, form } = start({ isConnected });
    type(fields);
    // Not awaited, since the operation can only finish once pass moves the clock.
    void dispatch(operation());
    await pass();
    // Besides the message, the typed fields must still be there and both waiting flags must be
    // off, so the patient can correct the entry and try again.
    expect(form()).toMatchObject({ ...fields, errorMessage: message, submitting: false, pending: false });
  });
});

describe('on Android', () => {
  beforeEach(() => {
    jest.replaceProperty(Platform, 'OS', 'android');
  });

  // The sending is asked for twice in a row, as by a double tap. The code fills the box at once,
  // but the sign-in waits 2000 ms: after 1900 nobody is signed in, after 2100 Maria is.
  test('a received code signs in by itself, once, after a pause to read it', async () => {
    const { dispatch, type, lastCode, form, auth } = start();
    type(MARIA);
    void dispatch(sendVerificationCode());
    void dispatch(sendVerificationCode());
    await pass();
    receiveSmsCode(lastCode());
    expect(form()).toMatchObject({ verificationCode: lastCode(), androidGetCodeStatus: 1 });
    await pass(1900);
    expect(auth().isLoggedIn).toBe(false);
    await pass(200);
    expect(auth()).toMatchObject({ isLoggedIn: true, user: { username: 'maria' } });
  });

  // The message goes out but the answer to the request is lost, so the form is no longer waiting
  // for a code. A code that then arrives is ignored: the box stays empty, and even 5000 ms later
  // no sign-in has started.
  test('one whose sending seemed to fail signs nobody in who is typing by now', async () => {
    const { dispatch, type, lastCode, form, auth } = start();
    type(MARIA);
    backend.faults.add({ kind: 'lose-answer', path: 'send-otp' });
    void dispatch(sendVerificationCode());
    await pass();
    receiveSmsCode(lastCode());
    await pass(5000);
    expect(form().verificationCode).toBe('');
    expect(auth().isLoggedIn).toBe(false);
  });

  // The same message during a recovery must not start the timer, which the 5000 ms show, well past
  // the pause of 2000. The second half goes on to prove that the filled-in code is good for the
  // recovery.
  test('during a password recovery it only fills the boxes', async () => {
    const { dispatch, type, lastCode, form, auth } = start();
    type(MARIA);
    void dispatch(verifyUserNamePhoneNumber());
    await pass();
    receiveSmsCode(lastCode());
    await pass(5000);
    expect(form()).toMatchObject({ verificationCode: lastCode(), errorMessage: null });
    expect(auth().isLoggedIn).toBe(false);

    void dispatch(verifyCode());
    await pass();
    // The form has one password field: it holds the new password for the recovery and then serves
    // the ordinary sign-in.
    type({ password: 'New-pass1' });
    void dispatch(updatePassword());
    await pass();
    void dispatch(submit());
    await pass();
    expect(auth().isLoggedIn).toBe(true);
  });
});

// The first load after the sign-in is held up for 9000 ms, so submitting is still true when the
// patient leaves. Signing out has to clear it. The delay applies once, and the second sign-in
// succeeds while the first load is still outstanding.
test('whoever leaves before the first load is through can sign in again', async () => {
  const { dispatch, type, form, auth } = start({ loginViaSMS: false });
  backend.faults.add({ kind: 'delay', path: 'enrolled-programs', milliseconds: 9000, times: 1 });
  type({ username: 'maria', password: DEMO_PASSWORD });
  void dispatch(submit());
  await pass(500);
  expect(form().submitting).toBe(true);
  void dispatch(logout());
  await pass(500);
  type({ password: DEMO_PASSWORD });
  void dispatch(submit());
  await pass(500);
  expect(auth().isLoggedIn).toBe(true);
});

test('the end of a slow sign-out takes nothing from the patient who is typing', async () => {
  const { dispatch, type, form, auth } = start({ loginViaSMS: false });
  type({ username: 'maria', password: DEMO_PASSWORD });
  void dispatch(submit());
  await pass(500);
  // The form is emptied as soon as the first load is through, so what stands in it later has been
  // typed since.
  expect(form()).toMatchObject({ password: '', submitting: false });

  // The sign-out takes 5000 ms and James begins to type after 1000. When it ends, the form is in
  // use and must not be reset to the remembered user.
  backend.faults.add({ kind: 'delay', path: 'auth/logout', milliseconds: 5000 });
  void dispatch(logout());
  await pass(1000);
  type({ username: 'james', password: 'halv' });
  await pass(6000);
  expect(auth().lastLoggedInUserId).toBeNull();
  expect(form()).toMatchObject({ username: 'james', password: 'halv', submitDisabled: false });
});

// An empty username stands for the last record in the list, but an unknown one gives null rather
// than somebody else's id.
test.each([
  ['maria', '1001'],
  ['', '1002'],
  ['nobody', null],
])('the username %p stands for the member %p', (username, id) => {
  // Ids are stored in base64. One has the prefix "accounts:", which is cut off, and the other has
  // none, so both forms are covered.
  const record = (name: string, userId: string) => ({ username: name, userId: btoa(userId), measurements: null });
  const users = [record('maria', 'accounts:1001'), record('james', '1002')];
  const { store } = createTestApp({ measurements: { users } });
  store.dispatch(fieldChange('username', username));
  expect(getUserId(store.getState())).toBe(id);
});

// Brackets appear only with the fourth digit: "5551" becomes "(555) 1", and deleting that 1 leads
// back to the bare "555", so the deletion isn't caught on the bracket. Digits past the tenth are
// dropped.
test.each([
  ['', '55', '55'],
  ['(555) 1', '(555) ', '555'],
  ['555', '5551', '(555) 1'],
  ['', '(555) 010-0001 99', '(555) 010-0001'],
  // With the country code: copied, filled in by the phone, typed to the end, put before the whole number.
  ['', '+1 555 010 0001', '(555) 010-0001'],
  ['(555) 99', '15550100001', '(555) 010-0001'],
  ['(155) 501-0000', '(155) 501-00001', '(555) 010-0001'],
  ['(555) 010-0001', '1(555) 010-0001', '(555) 010-0001'],
  ['', '+44 20 7946 0958', '+442079460958'],
  ['', '+65 9123 4567', '+6591234567'],
  // Without its area code the rest may begin with a 1.
  ['(555) 123-4567', ' 123-4567', '(123) 456-7'],
  // The dash, the blank and the first bracket are deleted.
  ['(555) 123-4567', '(555) 1234567', '(555) 124-567'],
  ['(555) 123-4567', '(555)123-4567', '(551) 234-567'],
  ['(555) 123-4567', '555) 123-4567', '(555) 123-4567'],
])('a field with the phone number %p makes %p into %p', (before, typed, shown) =>
  expect(typedPhoneNumber(typed, before)).toBe(shown),
);

// A number that isn't a plain ten-digit one is shown as it was stored. For dialling, everything
// but the digits goes, though a foreign number keeps its plus; the digit of an extension is simply
// joined on.
test.each([
  ['5550100001', '(555) 010-0001', '5550100001'],
  ['+15550100001', '(555) 010-0001', '5550100001'],
  ['555 0100', '555 0100', '5550100'],
  ['555 010 0001 ext. 7', '555 010 0001 ext. 7', '55501000017'],
  ['+65 9123 4567', '+65 9123 4567', '+6591234567'],
])('the stored number %p reads %p, and %p is dialled', (stored, shown, dialled) =>
  expect([shownPhoneNumber(stored), numberToDial(stored)]).toEqual([shown, dialled]),
);

// Each refused password misses one thing: a sign other than the backslash, dash and closing
// bracket, freedom from blanks, a capital, a digit, any sign at all, and the eighth character.
test.each([
  ['Abcdef1!', true],
  ['A\\b-c]d1', false],
  ['Abcde 1!', false],
  ['abcdef1!', false],
  ['Abcdefg!', false],
  ['Abcdefg1', false],
  ['Abcde1!', false],
  ['aB3|~?/\\<>.,"\':;', true],
])('the password %p is good: %p', (password, good) => expect(isGoodPassword(password)).toBe(good));
