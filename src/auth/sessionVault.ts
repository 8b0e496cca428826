import { secureStorage } from '#/platform/secureStorage';
import { readRecord, UNREAD, type Vault } from '#/store/persistence';
import type { AuthState } from './authSlice';
import type { FunctionalityState } from './functionalitySlice';

export const SESSION_TOKEN_KEY = 'x-session-token';
const SECRETS_KEY = 'halvora-session';

type Secrets = Partial<Pick<AuthState, 'sessionCredentials' | 'chatInfo'>> & { userId?: string };

let writing: Promise<void> = Promise.resolve();

/** One after the other, so that a sign-out's empty text never loses against the token of the sign-in before it. */
function writeSecret(key: string, value: string) {
  const written = writing.then(() => secureStorage.setItem(key, value));
  writing = written.catch((error) => console.warn('secure storage', key, error));
  return written;
}

/** Where the request hooks find the session's token at the next start. */
export const keepSessionToken = (token: string) => void writeSecret(SESSION_TOKEN_KEY, token);

/** Keeps the session token and the chat's keys out of plain storage. */
export const sessionVault: Vault = {
  conceal: (key, slice, state) => {
    if (key !== 'auth') return slice;
    const { sessionCredentials, chatInfo, ...record } = slice as AuthState;
    // The session is one back end's. The switches' slice is written later, and a kill may come between.
    return { ...record, isHV: state.functionality.isHV };
  },

  keepSecrets: ({ isLoggedIn, user, sessionCredentials, chatInfo }) => {
    const secrets: Secrets = isLoggedIn ? { userId: user.id, sessionCredentials, chatInfo } : {};
    return writeSecret(SECRETS_KEY, JSON.stringify(secrets));
  },

  reveal: async (stored, unread) => {
    if (!stored.auth) return stored;
    const secrets = await readRecord(secureStorage, SECRETS_KEY);
    // The session can't be used now, but is still there for the next start.
    if (secrets === UNREAD) unread.add('auth');
    const { userId, sessionCredentials = {}, chatInfo = {} }: Secrets = (secrets !== UNREAD && secrets) || {};
    // A phone restored from a backup has the record but not the token, and an app that was killed while it wrote may
    // have the token of another patient: nobody is signed in there.
    const valid = Boolean(sessionCredentials.sessionToken) && userId === stored.auth.user?.id;
    const { isHV, ...record } = stored.auth as AuthState & { isHV?: boolean };
    if (!valid) return { ...stored, auth: { ...record, sessionCredentials: {}, chatInfo: {}, isLoggedIn: false } };
    const functionality = { ...stored.functionality, isHV } as FunctionalityState;
    return {
      ...stored,
      auth: { ...record, sessionCredentials, chatInfo },
      ...(isHV !== undefined && { functionality }),
    };
  },
};
