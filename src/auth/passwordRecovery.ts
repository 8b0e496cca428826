import { trackWithProperties } from '#/analytics/client';
import {
  CLICK_GET_CODE_ON_RESET_PASSWORD_PAGE,
  CLICK_UPDATE_PASSWORD_ON_RESET_PASSWORD_PAGE,
  CLICK_VERIFY_CODE_ON_RESET_PASSWORD_PAGE,
  EVENT_GET_CODE_FAILED,
  EVENT_GET_CODE_SUCCESS,
  EVENT_UPDATE_PASSWORD_FAILED,
  EVENT_UPDATE_PASSWORD_SUCCESS,
  EVENT_VERIFY_CODE_FAILED,
  EVENT_VERIFY_CODE_SUCCESS,
  PROPERTIES_FAILED_REASON,
  PROPERTIES_PHONE_NUMBER,
  PROPERTIES_USER_NAME,
} from '#/analytics/events';
import { sendRecoverCode, updateUserPassword, verifyRecoverCode } from '#/api/authApi';
import { isNonBlankString } from '#/lib/utilities';
import type { Thunk } from '#/store/store';
import type { LoginFormState } from './loginFormSlice';
import { errorMessage } from './signIn';
import { receiveCodes } from './smsCodes';

const accountIn = ({ phoneNumber, username }: LoginFormState) => ({
  [PROPERTIES_PHONE_NUMBER]: phoneNumber,
  [PROPERTIES_USER_NAME]: username,
});

const offline = () => errorMessage('Failed', 'Network request failed');

/** Asks for a recovery code. A refusal shows no dialog: the screen has its own words for it. */
export const verifyUserNamePhoneNumber =
  (onSuccess?: () => void, onFailure?: () => void): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    receiveCodes(dispatch, false);
    const { loginForm, netInfo } = getState();
    const account = accountIn(loginForm);
    trackWithProperties(CLICK_GET_CODE_ON_RESET_PASSWORD_PAGE, account);
    if (!netInfo.isConnected) {
      dispatch({ type: 'LOGIN_FORM::REJECT_SUBMIT', errorMessage: offline() });
      return;
    }
    dispatch({ type: 'LOGIN_FORM::PROMISE_SEND_VERIFICATION_CODE' });
    try {
      await sendRecoverCode(getState(), loginForm.username, loginForm.phoneNumber);
    } catch (error) {
      trackWithProperties(EVENT_GET_CODE_FAILED, { [PROPERTIES_FAILED_REASON]: error, ...account });
      onFailure?.();
      dispatch({ type: 'LOGIN_FORM::REJECT_SEND_VERIFICATION_CODE', errorMessage: null });
      return;
    }
    dispatch({ type: 'LOGIN_FORM::RESOLVE_SEND_VERIFICATION_CODE' });
    trackWithProperties(EVENT_GET_CODE_SUCCESS, account);
    onSuccess?.();
  };

export const verifyCode =
  (onSuccess?: () => void, onFailure?: () => void): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { loginForm, netInfo } = getState();
    const { username, phoneNumber, verificationCode, submitting } = loginForm;
    const account = accountIn(loginForm);
    trackWithProperties(CLICK_VERIFY_CODE_ON_RESET_PASSWORD_PAGE, account);
    if (!netInfo.isConnected) {
      dispatch({ type: 'LOGIN_FORM::REJECT_VERIFY_CODE', errorMessage: offline() });
      return;
    }
    if (submitting || !isNonBlankString(phoneNumber) || !isNonBlankString(verificationCode)) return;
    dispatch({ type: 'LOGIN_FORM::PROMISE_VERIFY_CODE' });
    let res: Awaited<ReturnType<typeof verifyRecoverCode>>;
    try {
      res = await verifyRecoverCode(getState(), username, phoneNumber, verificationCode);
    } catch (error) {
      trackWithProperties(EVENT_VERIFY_CODE_FAILED, { [PROPERTIES_FAILED_REASON]: error, ...account });
      dispatch({ type: 'LOGIN_FORM::REJECT_VERIFY_CODE', errorMessage: null });
      onFailure?.();
      return;
    }
    trackWithProperties(EVENT_VERIFY_CODE_SUCCESS, account);
    dispatch({ type: 'LOGIN_FORM::RESOLVE_VERIFY_CODE', res });
    onSuccess?.();
  };

export const updatePassword =
  (onSuccess?: () => void): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { loginForm, netInfo } = getState();
    const { username, password, tempCredential, submitting } = loginForm;
    const account = accountIn(loginForm);
    trackWithProperties(CLICK_UPDATE_PASSWORD_ON_RESET_PASSWORD_PAGE, account);
    if (!netInfo.isConnected) {
      dispatch({ type: 'LOGIN_FORM::REJECT_VERIFY_CODE', errorMessage: offline() });
      return;
    }
    if (submitting || !isNonBlankString(password)) return;
    dispatch({ type: 'LOGIN_FORM::PROMISE_VERIFY_CODE' });
    try {
      await updateUserPassword(getState(), username, password, tempCredential);
    } catch (error) {
      trackWithProperties(EVENT_UPDATE_PASSWORD_FAILED, { [PROPERTIES_FAILED_REASON]: error, ...account });
      dispatch({
        type: 'LOGIN_FORM::REJECT_VERIFY_CODE',
        errorMessage: errorMessage('Error', 'Please try again in a few minutes'),
      });
      return;
    }
    trackWithProperties(EVENT_UPDATE_PASSWORD_SUCCESS, account);
    dispatch({ type: 'LOGIN_FORM::RESOLVE_VERIFY_CODE' });
    onSuccess?.();
  };
