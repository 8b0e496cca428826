import { sameSession } from '#/api/transport/openRequests';
import { callProduct } from '#/api/transport/productBackend';
import type { AppState, Thunk } from '#/store/store';

export interface ForceBlocker {
  forceBlocker: boolean;
  forceBlockerTitle: string | null;
  forceBlockerMessage: string | null;
  forceBlockerLogoUrl: string | null;
}

declare module '#/store/store' {
  interface ActionFields {
    'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_REQUEST': {};
    'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_SUCCESS': { payload: ForceBlocker };
    /** The message stays empty when the back end refused: the text of a refusal isn't an error message. */
    'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_FAILURE': { error: string | undefined };
  }
}

interface ServerInformation {
  forceBlocker?: boolean | null;
  blockerTitle?: string;
  blockerMessage?: string;
  appLogoUrl?: string;
}

/** Asked before a wait. A sign-out that is under way ends the session for whoever would block the app. */
export function untilSignOut(getState: () => AppState) {
  const isSameSession = sameSession();
  return () => isSameSession() && !getState().auth.loggingOut;
}

const getAppForceBlockerInfo = (state: AppState) =>
  callProduct<ServerInformation>(state, 'POST', '/server-info/mobile', {});

/** Asks the back end whether it demands that this app be blocked. Resolves with null after a failure. */
export const fetchForceBlocker = (): Thunk<Promise<ForceBlocker | null>> => async (dispatch, getState) => {
  const isSignedIn = untilSignOut(getState);
  dispatch({ type: 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_REQUEST' });
  try {
    const { data } = await getAppForceBlockerInfo(getState());
    // Only a signed-in patient can ask again: a blocker that came after the sign-out would never be lifted.
    if (!isSignedIn()) return null;
    const payload: ForceBlocker = {
      forceBlocker: data?.forceBlocker ?? false,
      forceBlockerTitle: data?.blockerTitle ?? null,
      forceBlockerMessage: data?.blockerMessage ?? null,
      forceBlockerLogoUrl: data?.appLogoUrl ?? null,
    };
    dispatch({ type: 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_SUCCESS', payload });
    return payload;
  } catch (error) {
    console.log('fetchForceBlocker error:', error);
    const message = error instanceof Error ? error.message : undefined;
    dispatch({ type: 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_FAILURE', error: message });
    return null;
  }
};
