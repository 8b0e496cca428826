/*
 * Turns the sign-in form's state into back end calls and reports the outcome as form actions and
 * analytics events. Signing in by password and by code both go through `enter`; the code is asked
 * for beforehand with `sendVerificationCode`, which also starts the watcher for text messages that
 * a successful `verifyVerificationCode` stops. Form and connection are read from the store at the
 * moment of the call. A failed request ends as an error in the form, not as a rejected promise.
 */
import { trackWithProperties } from '#/analytics/client';
import {
  CLICK_LOGIN_BUTTON_ON_LOGIN_PAGE,
  CLICK_LOGIN_BUTTON_ON_SMS_PAGE,
  EVENT_LOGIN_FAILED,
  EVENT_LOGIN_SUCCESS,
  EVENT_SEND_SMS,
  EVENT_SEND_SMS_FAILED,
  EVENT_SEND_SMS_SUCCESS,
  PROPERTIES_FAILED_REASON,
  PROPERTIES_LOGIN_METHOD,
  PROPERTIES_LOGIN_SERVER,
  PROPERTIES_PHONE_NUMBER,
  PROPERTIES_USER_NAME,
} from '#/analytics/events';
import { loginWithOtp, loginWithUsernamePassWord, sendOtpCode } from '#/api/authApi';
import { parseAuthInfo, type SignInAnswer } from '#/api/parsers/profileParsers';
import type { Envelope } from '#/api/transport/request';
import { t } from '#/i18n/translator';
import { isNonBlankString, isPhoneNumber } from '#/lib/utilities';
import { isOlderBackEndChosen } from '#/platform/olderBackEnd';
import { isAndroid } from '#/platform/os';
import type { AppState, Thunk } from '#/store/store';
import type { ErrorMessage } from './loginFormSlice';
import { receiveCodes, stopReceivingCodes } from './smsCodes';

/**
 * `refusal` is the text that the patient sees, translated in `errorMessage`; `method` goes to
 * analytics only.
 */
const BY_PASSWORD = { method: 'via username and password', refusal: 'Invalid username or password' };
const BY_CODE = { method: 'via verification code', refusal: 'This code seems to be invalid' };
const PRODUCT_BACKEND = { [PROPERTIES_LOGIN_SERVER]: 'hv' };

export const errorMessage = (title: string, description: string): ErrorMessage => ({
  title: t(title),
  description: t(description),
});

/**
 * An answer can arrive and still lack the user's id or the token. Throwing here sends it down the
 * same path as a failed request, so no session starts that `sessionVault` would refuse at the next
 * start.
 */
function sessionIn(answer: Envelope<SignInAnswer>) {
  const session = parseAuthInfo(answer);
  if (!session.user.id || !session.sessionCredentials.sessionToken) throw new Error('The answer holds no session');
  return session;
}

/** Sends a sign-in and starts the session. Gives whether the back end let the patient in. */
const enter =
  (way: typeof BY_PASSWORD, request: (state: AppState) => Promise<Envelope<SignInAnswer>>): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // Dispatched before the first await, so the form can already show the sign-in as running when
    // a second tap is handled.
    dispatch({ type: 'LOGIN_FORM::PROMISE_SUBMIT' });
    const properties = { [PROPERTIES_LOGIN_METHOD]: way.method, ...PRODUCT_BACKEND };
    let session: ReturnType<typeof sessionIn>;
    try {
      session = sessionIn(await request(getState()));
    } catch (error) {
      // Whatever went wrong, the form shows the refusal of the chosen way; the actual error goes
      // only into the event.
      trackWithProperties(EVENT_LOGIN_FAILED, { ...properties, [PROPERTIES_FAILED_REASON]: error });
      dispatch({ type: 'LOGIN_FORM::REJECT_SUBMIT', errorMessage: errorMessage('Login Failed', way.refusal) });
      return false;
    }
    // Awaited before the two success actions, so that they follow each other without a pause.
    const isHV = !(await isOlderBackEndChosen());
    trackWithProperties(EVENT_LOGIN_SUCCESS, properties);
    dispatch({ type: 'LOGIN_FORM::RESOLVE_SUBMIT' });
    // One action carries the session and the back end it belongs to. `isHV` stands last, so it
    // wins over a field of that name in the session.
    dispatch({ type: 'FUNCTIONALITY::SET_SERVER_TYPE', ...session, isHV });
    return true;
  };

const rejectOffline = (): Thunk<void> => (dispatch) =>
  dispatch({
    type: 'LOGIN_FORM::REJECT_SUBMIT',
    errorMessage: errorMessage('Login Failed', 'Network request failed'),
  });

export const submit = (): Thunk<void> => (dispatch, getState) => {
  const { loginForm, netInfo } = getState();
  const { username, password, submitting } = loginForm;
  trackWithProperties(CLICK_LOGIN_BUTTON_ON_LOGIN_PAGE, {
    [PROPERTIES_LOGIN_METHOD]: BY_PASSWORD.method,
    [PROPERTIES_USER_NAME]: username,
  });
  // The connection is checked first, so a patient who is offline gets the error even with blank
  // fields. Online, blank fields or a running sign-in make the tap do nothing.
  if (!netInfo.isConnected) dispatch(rejectOffline());
  else if (!submitting && isNonBlankString(username) && isNonBlankString(password)) {
    void dispatch(enter(BY_PASSWORD, (state) => loginWithUsernamePassWord(state, username, password)));
  }
};

/** Asks for a sign-in code. `onSent` runs once the back end has sent it. */
export const sendVerificationCode =
  (onSent?: () => void): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Watching starts before the request, so a message that arrives quickly is not missed.
    receiveCodes(dispatch, true);
    const { loginForm, netInfo } = getState();
    const { phoneNumber } = loginForm;
    trackWithProperties(EVENT_SEND_SMS, {
      [PROPERTIES_LOGIN_METHOD]: BY_CODE.method,
      [PROPERTIES_PHONE_NUMBER]: phoneNumber,
    });
    // A blank number ends here without a message, while a malformed one gets an error in the form.
    if (!isNonBlankString(phoneNumber)) return;
    const reject = (description: string) =>
      dispatch({
        type: 'LOGIN_FORM::REJECT_SEND_VERIFICATION_CODE',
        errorMessage: errorMessage('Error', description),
      });
    if (!isPhoneNumber(phoneNumber)) {
      reject('Invalid phone number');
      trackWithProperties(EVENT_SEND_SMS_FAILED, { [PROPERTIES_FAILED_REASON]: 'Invalid phone number' });
      return;
    }
    if (!netInfo.isConnected) {
      dispatch(rejectOffline());
      return;
    }
    // From here on the action is settled by either the rejection in the catch or the `RESOLVE`
    // below; the checks above return before it.
    dispatch({ type: 'LOGIN_FORM::PROMISE_SEND_VERIFICATION_CODE' });
    try {
      await sendOtpCode(getState(), phoneNumber);
    } catch (error) {
      trackWithProperties(EVENT_SEND_SMS_FAILED, { [PROPERTIES_FAILED_REASON]: error, ...PRODUCT_BACKEND });
      reject('No user is associated with the phone number');
      return;
    }
    dispatch({ type: 'LOGIN_FORM::RESOLVE_SEND_VERIFICATION_CODE' });
    trackWithProperties(EVENT_SEND_SMS_SUCCESS, PRODUCT_BACKEND);
    // The promise resolves after a failure too, so `onSent` is what tells a caller that the code
    // was sent. It runs after the form has been settled.
    onSent?.();
  };

export const verifyVerificationCode = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { loginForm, netInfo } = getState();
  const { phoneNumber, verificationCode, submitting } = loginForm;
  trackWithProperties(CLICK_LOGIN_BUTTON_ON_SMS_PAGE, {
    [PROPERTIES_LOGIN_METHOD]: BY_CODE.method,
    [PROPERTIES_PHONE_NUMBER]: phoneNumber,
  });
  if (!netInfo.isConnected) {
    dispatch(rejectOffline());
    return;
  }
  if (submitting || !isNonBlankString(phoneNumber) || !isNonBlankString(verificationCode)) return;
  const entered = await dispatch(enter(BY_CODE, (state) => loginWithOtp(state, phoneNumber, verificationCode)));
  // After a refusal the watcher stays on, so the code of a later message can still reach the form.
  if (!entered) return;
  if (isAndroid()) dispatch({ type: 'LOGIN_FORM::SHOW_LOGIN_SUCCESS' });
  stopReceivingCodes();
};
