import type { RecoveryCredentials } from '#/api/authApi';
import type { SignInAnswer } from '#/api/parsers/profileParsers';
import type { Envelope } from '#/api/transport/request';
import { isNonBlankString, isPhoneNumber } from '#/lib/utilities';
import { replaceScreen } from '#/navigation/navService';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { type Action, createActions, type PlainAction, type Reducer } from '#/store/store';
import { initLoginMethod, toggleLoginViaSMS } from './rememberMeSlice';
import { verifyVerificationCode } from './signIn';

const actions = createActions(
  [
    'FIELD_CHANGE',
    'PROMISE_SUBMIT',
    'RESOLVE_SUBMIT',
    'REJECT_SUBMIT',
    'PROMISE_VERIFY_CODE',
    'RESOLVE_VERIFY_CODE',
    'REJECT_VERIFY_CODE',
    'PROMISE_SEND_VERIFICATION_CODE',
    'RESOLVE_SEND_VERIFICATION_CODE',
    'REJECT_SEND_VERIFICATION_CODE',
    'CLEAR_BLOCK',
    'CLEAR_EXPIRESAT',
    'CLEAR_ERROR_MESSAGE',
    'WAIT_FOR_TEXT_MESSAGE',
    'ON_RECEIVE_VERIFICATION_CODE',
    'SHOW_LOGIN_SUCCESS',
    'DISMISS_LOGIN_SUCCESS',
    'NAVIGATE_TO_LOGIN',
  ],
  'LOGIN_FORM',
);

/** What the error dialog of the sign-in screens shows. */
export interface ErrorMessage {
  title: string;
  description: string;
}

type Field = 'username' | 'password' | 'phoneNumber' | 'verificationCode';

declare module '#/store/store' {
  interface ActionFields {
    'LOGIN_FORM::FIELD_CHANGE': { field: Field; value: string };
    'LOGIN_FORM::PROMISE_SUBMIT': {};
    'LOGIN_FORM::RESOLVE_SUBMIT': {};
    'LOGIN_FORM::REJECT_SUBMIT': { errorMessage: ErrorMessage };
    'LOGIN_FORM::PROMISE_VERIFY_CODE': {};
    'LOGIN_FORM::RESOLVE_VERIFY_CODE': { res?: Envelope<SignInAnswer> };
    'LOGIN_FORM::REJECT_VERIFY_CODE': { errorMessage: ErrorMessage | null };
    'LOGIN_FORM::PROMISE_SEND_VERIFICATION_CODE': {};
    'LOGIN_FORM::RESOLVE_SEND_VERIFICATION_CODE': {};
    'LOGIN_FORM::REJECT_SEND_VERIFICATION_CODE': { errorMessage: ErrorMessage | null };
    'LOGIN_FORM::CLEAR_BLOCK': {};
    'LOGIN_FORM::CLEAR_EXPIRESAT': {};
    'LOGIN_FORM::CLEAR_ERROR_MESSAGE': {};
    /** A new code is on its way, and the phone may pick it up by itself. */
    'LOGIN_FORM::WAIT_FOR_TEXT_MESSAGE': { isRetrieving: boolean };
    /** A code of a password recovery only fills the boxes; one of a sign-in signs in. */
    'LOGIN_FORM::ON_RECEIVE_VERIFICATION_CODE': { event: { code?: string }; signsIn: boolean };
    'LOGIN_FORM::SHOW_LOGIN_SUCCESS': {};
    'LOGIN_FORM::DISMISS_LOGIN_SUCCESS': {};
    'LOGIN_FORM::NAVIGATE_TO_LOGIN': {};
  }
}

export interface LoginFormState {
  username: string;
  /** The new password while one is being recovered. */
  password: string;
  submitDisabled: boolean;
  getCodeDisabled: boolean;
  submitting: boolean;
  /** As the screens format it; only its digits count. */
  phoneNumber: string;
  verificationCode: string;
  /** A code has been asked for and hasn't been sent yet. */
  pending: boolean;
  errorMessage: ErrorMessage | null;
  /** The phone watches for the text message with the code. */
  isRetrieving: boolean;
  /** 1 once the phone has picked up the code by itself. */
  androidGetCodeStatus: 0 | 1;
  showLoginSuccess: boolean;
  /** When a new code may be asked for; a number means that the code is being typed. */
  expiresAt?: number | null;
  tempCredential?: RecoveryCredentials;
}

const initialState: LoginFormState = {
  username: '',
  password: '',
  submitDisabled: true,
  getCodeDisabled: true,
  submitting: false,
  phoneNumber: '',
  verificationCode: '',
  pending: false,
  errorMessage: null,
  isRetrieving: false,
  androidGetCodeStatus: 0,
  showLoginSuccess: false,
};

const RESEND_WAIT = 60_000;
/** Long enough to see the code that came by itself. */
const RECEIVED_CODE_PAUSE = 2000;

let app: AppServices;

export function initLoginForm(services: AppServices): Reducer<LoginFormState> {
  app = services;
  return loginFormReducer;
}

const loginFormReducer: Reducer<LoginFormState> = (state = initialState, action) => {
  switch (action.type) {
    case actions.FIELD_CHANGE:
      return withButtons({ ...state, [action.field]: action.value });

    case actions.PROMISE_SUBMIT:
    case actions.PROMISE_VERIFY_CODE:
      return { ...state, errorMessage: null, submitting: true };
    case actions.REJECT_SUBMIT:
    case actions.REJECT_VERIFY_CODE:
    case 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED':
      return { ...state, errorMessage: action.errorMessage, submitting: false };
    case actions.RESOLVE_VERIFY_CODE: {
      const { sessionToken = '', userInfo } = action.res?.data ?? {};
      const tempCredential = { memberId: userInfo?.id ?? '', sessionToken };
      return { ...state, errorMessage: null, submitting: false, tempCredential };
    }

    case actions.PROMISE_SEND_VERIFICATION_CODE:
      return { ...state, pending: true };
    case actions.RESOLVE_SEND_VERIFICATION_CODE:
      return { ...state, pending: false, expiresAt: Date.now() + RESEND_WAIT };
    case actions.REJECT_SEND_VERIFICATION_CODE:
      return { ...state, pending: false, errorMessage: action.errorMessage, expiresAt: null };
    case actions.WAIT_FOR_TEXT_MESSAGE:
      return { ...state, isRetrieving: action.isRetrieving, androidGetCodeStatus: 0 };
    case actions.ON_RECEIVE_VERIFICATION_CODE:
      return withReceivedCode(state, action);

    case actions.CLEAR_BLOCK:
      return { ...state, expiresAt: Date.now() };
    case actions.CLEAR_EXPIRESAT:
      return { ...state, expiresAt: null };
    case actions.CLEAR_ERROR_MESSAGE:
      return { ...state, errorMessage: null, pending: false };
    case actions.SHOW_LOGIN_SUCCESS:
      return { ...state, showLoginSuccess: true };
    case actions.DISMISS_LOGIN_SUCCESS:
      return { ...state, showLoginSuccess: false };

    case actions.NAVIGATE_TO_LOGIN:
      action.asyncDispatch(() => replaceScreen('Login'));
      return state;

    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      return { ...state, ...remembered() };
    case 'AUTH::PROMISE_LOGOUT':
      // A session that ends before its first load is through leaves the form waiting for it.
      return { ...state, submitting: false };
    case 'CARE_PLAN::GET_PROGRAM_CONFIG_SUCCESS':
      // The notice of the sign-in is for the screen that opens now.
      return { ...initialState, showLoginSuccess: state.showLoginSuccess };
    case 'APP::LOGOUT_RESET':
    case 'APP::SESSION_EXPIRED_RESET':
      // The back end may take its time to end the last session: nothing is taken from under the fingers of the next.
      return isInUse(state) ? state : afterSignOut(action);

    default:
      return state;
  }
};

const withButtons = (state: LoginFormState): LoginFormState => ({
  ...state,
  submitDisabled: !isNonBlankString(state.username) || !isNonBlankString(state.password),
  getCodeDisabled: !isPhoneNumber(state.phoneNumber),
});

function remembered() {
  const { username = '', phoneNumber = '' } = app.store.getState().rememberMe;
  return { username, phoneNumber, getCodeDisabled: !phoneNumber };
}

function isInUse({
  username,
  phoneNumber,
  password,
  verificationCode,
  expiresAt,
  submitting,
  pending,
}: LoginFormState) {
  const last = remembered();
  const typed = password || verificationCode || username !== last.username || phoneNumber !== last.phoneNumber;
  return Boolean(typed || expiresAt || submitting || pending);
}

function afterSignOut(action: Action): LoginFormState {
  const { loginViaSMS, phoneNumber } = app.store.getState().rememberMe;
  action.asyncDispatch(loginViaSMS && !phoneNumber ? toggleLoginViaSMS() : initLoginMethod());
  return { ...initialState, ...remembered() };
}

function withReceivedCode(
  state: LoginFormState,
  { event, signsIn, asyncDispatch }: Extract<Action, { type: 'LOGIN_FORM::ON_RECEIVE_VERIFICATION_CODE' }>,
): LoginFormState {
  // Whoever has gone back to the first form may be somebody else, who types.
  const isAwaited = !signsIn || state.pending || typeof state.expiresAt === 'number';
  if (!event.code || !isAwaited) return { ...state, androidGetCodeStatus: 0 };
  if (signsIn) setTimeout(() => asyncDispatch(verifyVerificationCode()), RECEIVED_CODE_PAUSE);
  return { ...state, verificationCode: event.code, androidGetCodeStatus: 1 };
}

export const fieldChange = (field: Field, value: string): PlainAction => ({ type: actions.FIELD_CHANGE, field, value });
export const clearBlock = (): PlainAction => ({ type: actions.CLEAR_BLOCK });
export const clearExpiresAt = (): PlainAction => ({ type: actions.CLEAR_EXPIRESAT });
export const dismissErrorMessage = (): PlainAction => ({ type: actions.CLEAR_ERROR_MESSAGE });
export const setShowLoginSuccess = (): PlainAction => ({ type: actions.SHOW_LOGIN_SUCCESS });
export const setDismissLoginSuccess = (): PlainAction => ({ type: actions.DISMISS_LOGIN_SUCCESS });
export const navToLogin = (): PlainAction => ({ type: actions.NAVIGATE_TO_LOGIN });

/** The member id of the patient whose username is typed, or else of the last one who left readings on this phone. */
export function getUserId({ loginForm, measurements }: AppState): string | null {
  const { username } = loginForm;
  const { users = [] } = measurements;
  const record = username ? users.find((user) => user.username === username) : users.at(-1);
  if (!record?.userId) return null;
  try {
    return atob(record.userId).replace(/^accounts:/, '');
  } catch (error) {
    console.log(username ? 'Failed to decode userId:' : 'Failed to decode last userId:', error);
    return null;
  }
}
