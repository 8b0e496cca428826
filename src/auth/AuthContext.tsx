import { type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { createContext } from '#/lib/carriedContext';
import { secureStorage } from '#/platform/secureStorage';
import { SESSION_TOKEN_KEY } from './sessionVault';

interface AuthContextValue {
  token?: string;
  isLoggedIn: boolean;
  updateToken(token: string): void;
}

export const AuthContext = createContext<AuthContextValue>({ isLoggedIn: false, updateToken: () => {} });

export const useAuthContext = () => useContext(AuthContext);

export function AuthContextProvider({ children }: { children: ReactNode }) {
  const [token, updateToken] = useState<string>();

  useEffect(() => {
    secureStorage
      .getItem(SESSION_TOKEN_KEY)
      .then((stored) => {
        // A sign-in that came first holds.
        if (stored) updateToken((current) => current ?? stored);
      })
      .catch((error) => console.warn('session token', error));
  }, []);

  const value = useMemo(() => ({ token, isLoggedIn: Boolean(token), updateToken }), [token]);
  return <AuthContext.Provider value={value}>{children}</AuthContext.Provider>;
}

/** An empty view that hands the session's token to the request hooks. */
export function AuthHookComponents({ sessionToken }: { sessionToken: string }) {
  const { updateToken } = useAuthContext();
  useEffect(() => updateToken(sessionToken), [sessionToken, updateToken]);
  return <View />;
}
