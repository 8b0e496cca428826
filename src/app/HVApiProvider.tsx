import { type ReactNode, useMemo } from 'react';
import { useAuthContext } from '#/auth/AuthContext';
import { type CacheEntry, CacheOptionContextProvider, defaultIdCreator, ReqHookContext } from '#/backend/core/context';
import { defaultServer } from '#/platform/environments';

const url = defaultServer?.articlesRestUrl ?? '';

/** Gives the request hooks of the back-end library their address and the session's token. */
export function HVApiProvider({ children }: { children: ReactNode }) {
  const { token } = useAuthContext();
  const context = useMemo(() => ({ token: token ?? '', url, isMock: false }), [token]);
  // Each session finds only its own answers.
  const idCreator = (entry: CacheEntry) => `${token ?? ''}/${defaultIdCreator(entry)}`;
  return (
    <CacheOptionContextProvider idCreator={idCreator}>
      <ReqHookContext.Provider value={context}>{children}</ReqHookContext.Provider>
    </CacheOptionContextProvider>
  );
}
