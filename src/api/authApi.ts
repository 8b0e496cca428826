import type { AppState } from '#/store/store';
import type { SignInAnswer } from './parsers/profileParsers';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callProduct } from './transport/productBackend';
import { requestMethod } from './transport/request';

/** Proof of a passed recovery code; it allows one thing only, a new password. */
export interface RecoveryCredentials {
  memberId?: string;
  sessionToken?: string;
}

const digitsOf = (phoneNumber: string) => phoneNumber.replace(/\D/g, '');

/** Keyboards leave a blank behind a word that they have suggested. */
const nameOf = (typed: string) => typed.trim();

/** Sign-in and recovery carry no session: these go out before there is one. */
const callAuth = <T = unknown>(state: AppState, path: string, body: object, token = '') =>
  requestMethod<T>({
    method: 'POST',
    api: `${state.serverConfig.currentServer.hvRestUrlV2}/v1/hv/auth/${path}`,
    token,
    body,
  });

export const loginWithUsernamePassWord = (state: AppState, usernameOrEmail: string, password: string) =>
  callAuth<SignInAnswer>(state, 'login', {
    authUserType: 'PATIENT',
    usernameOrEmail: nameOf(usernameOrEmail),
    password,
  });

export const sendOtpCode = (state: AppState, phoneNumber: string) =>
  callAuth(state, 'send-otp', { countryCode: '1', number: digitsOf(phoneNumber) });

export const loginWithOtp = (state: AppState, phoneNumber: string, otpCode: string) =>
  callAuth<SignInAnswer>(state, 'login', {
    authUserType: 'PATIENT',
    phone: { countryCode: '1', number: digitsOf(phoneNumber) },
    otpCode,
  });

const accountOf = (username: string, phoneNumber: string) => ({
  username: nameOf(username),
  authPhone: { countryCode: '+1', number: digitsOf(phoneNumber) },
});

export const sendRecoverCode = (state: AppState, username: string, phoneNumber: string) =>
  callAuth(state, 'send-recover-code', accountOf(username, phoneNumber));

export const verifyRecoverCode = (state: AppState, username: string, phoneNumber: string, code: string) =>
  callAuth<SignInAnswer>(state, 'verify-recover-code', { ...accountOf(username, phoneNumber), code });

export const updateUserPassword = (
  state: AppState,
  username: string,
  password: string,
  credentials?: RecoveryCredentials,
) => callAuth(state, 'recover-password', { username: nameOf(username), password }, credentials?.sessionToken);

const logoutHv = (state: AppState) => callProduct(state, 'GET', '/auth/logout');

const PATIENT_LOGIN = gql`
  mutation patientLogin($username: String!, $password: String!, $auditInfo: AuditInfo) {
    loginWithUsernameOrEmail(usernameOrEmail: $username, password: $password, auditInfo: $auditInfo) {
      id
      sessionToken
    }
  }
`;

const SEND_OTP_CODE = gql`
  mutation sendOtpCode($countryCode: String, $number: String!) {
    sendOtpCode(countryCode: $countryCode, number: $number)
  }
`;

const LOGIN_WITH_OTP = gql`
  mutation loginWithOtp($otpCode: String!, $countryCode: String, $number: String!) {
    loginWithOtp(otpCode: $otpCode, countryCode: $countryCode, number: $number) {
      id
      sessionToken
      username
    }
  }
`;

const LOGOUT = gql`
  mutation logoutAndClearToken($token: Token!) {
    logoutAndClearToken(token: $token)
  }
`;

/** What goes with every sign-in and every reading. */
export const auditInfoOf = ({ audit, netInfo }: AppState) => ({
  sessionId: audit.sessionId,
  networkType: netInfo.connectionType,
  networkSpeed: netInfo.effectiveTypeConnectionType,
});

interface SignedIn {
  id: string;
  sessionToken: string;
  username?: string;
}

const sessionOf = ({ id, sessionToken }: SignedIn, username: string | undefined) => ({
  user: { id, username },
  sessionCredentials: { sessionToken },
});

export const initializeAuthAPI = (client: GraphQLClient, getState: StateReader) => ({
  async loginWithUsernamePassword(username: string, password: string) {
    const variables = { username: nameOf(username), password, auditInfo: auditInfoOf(getState()) };
    const data = await client.mutate<{ loginWithUsernameOrEmail: SignedIn }>(PATIENT_LOGIN, variables);
    return sessionOf(data.loginWithUsernameOrEmail, username);
  },

  async sendOtpCode(countryCode: string, phoneNumber: string) {
    const result = await client.mutate(SEND_OTP_CODE, { countryCode, number: digitsOf(phoneNumber) });
    console.log('[sendOtpCode] SUCCESS:', result);
    return result;
  },

  async loginWithOtp(otpCode: string, countryCode: string, phoneNumber: string) {
    const variables = { otpCode, countryCode, number: digitsOf(phoneNumber) };
    const { loginWithOtp } = await client.mutate<{ loginWithOtp: SignedIn }>(LOGIN_WITH_OTP, variables);
    return sessionOf(loginWithOtp, loginWithOtp.username);
  },

  async logout(): Promise<unknown> {
    const state = getState();
    if (state.functionality.isHV) return logoutHv(state);
    try {
      return await client.mutate(LOGOUT, { token: state.auth.sessionCredentials.sessionToken });
    } catch (error) {
      console.log('[logoutAndClearToken] ERROR:', error);
      throw error;
    }
  },
});
