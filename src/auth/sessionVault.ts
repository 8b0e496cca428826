import { secureStorage } from '#/platform/secureStorage';
import type { Vault } from '#/store/persistence';
import type { AuthState } from './authSlice';

export const SESSION_TOKEN_KEY = 'x-session-token';
const SECRETS_KEY = 'halvora-session';

type Secrets = Partial<Pick<AuthState, 'sessionCredentials' | 'chatInfo'>> & { userId?: string };

let writing: Promise<void> = Promise.resolve();

/** One after the other, so that a sign-out's empty text never loses against the token of the sign-in before it. */
function writeSecret(key: string, value: string) {
  writing = writing
    .then(() => secureStorage.setItem(key, value))
    .catch((error) => console.warn('secure storage', key, error));
}

/** Where the request hooks find the session's token at the next start. */
export const keepSessionToken = (token: string) => writeSecret(SESSION_TOKEN_KEY, token);

async function readSecrets(): Promise<Secrets> {
  try {
    return JSON.parse((await secureStorage.getItem(SECRETS_KEY)) ?? 'null') ?? {};
  } catch (error) {
    console.warn('secrets', error);
    return {};
  }
}

/** Keeps the session token and the chat's keys out of plain storage. */
export const sessionVault: Vault = {
  conceal: (key, slice) => {
    if (key !== 'auth') return slice;
    const { sessionCredentials, chatInfo, ...record } = slice as AuthState;
    const secrets: Secrets = record.isLoggedIn ? { userId: record.user.id, sessionCredentials, chatInfo } : {};
    writeSecret(SECRETS_KEY, JSON.stringify(secrets));
    return record;
  },

  reveal: async (stored) => {
    if (!stored.auth) return stored;
    const { userId, sessionCredentials = {}, chatInfo = {} } = await readSecrets();
    // A phone restored from a backup has the record but not the token, and an app that was killed while it wrote may
    // have the token of another patient: nobody is signed in there.
    const valid = Boolean(sessionCredentials.sessionToken) && userId === stored.auth.user?.id;
    const auth = valid
      ? { ...stored.auth, sessionCredentials, chatInfo }
      : { ...stored.auth, sessionCredentials: {}, chatInfo: {}, isLoggedIn: false };
    return { ...stored, auth };
  },
};
