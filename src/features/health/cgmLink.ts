import { handOverCallback } from '#/api/cgmApi';
import { loadCustomization } from '#/auth/functionalitySlice';
import type { AppState, Thunk } from '#/store/store';

export const callbackUrlOf = ({ serverConfig }: AppState) =>
  `${serverConfig.currentServer.articlesRestUrl}/v1/hv/partner-callback/dexcom`;

/** The vendor hands it back: it tells this patient's sign-in from one that somebody else began. */
const stateOf = ({ chat }: AppState) => chat.userUUID ?? '';

/** The vendor's sign-in page. */
export const authorizeUrlOf = (state: AppState) =>
  `${state.serverConfig.currentServer.dexcomUrl}&redirect_uri=${callbackUrlOf(state)}` +
  `&response_type=code&scope=offline_access&state=${stateOf(state)}`;

/** Ends the sign-in at the address to which the vendor has redirected. Null: that address ends nothing. */
export const finishLinking =
  (address: string): Thunk<Promise<boolean | null>> =>
  async (_dispatch, getState) => {
    const state = getState();
    const query = address.slice(callbackUrlOf(state).length).split('#')[0];
    if (query.startsWith('?error=')) return false;
    if (!query.startsWith('?code=')) return null;
    const answered = new URLSearchParams(query).getAll('state');
    if (answered.length > 1 || (answered[0] ?? '') !== stateOf(state)) return false;
    const isTaken = await handOverCallback(state, address).then(
      ({ code }) => code === 200,
      () => false,
    );
    if (isTaken) return true;
    // The link may be made all the same: the answer was lost, or Android has sent the code a second time.
    await loadCustomization();
    return getState().functionality.dexcomToken?.tokenStatus === 'VALID';
  };
