import { afterNextFrame } from '#/platform/browserWindow';
import type { Thunk } from '#/store/store';

/** Starts the home tab's loads when it shows, unless its patient has left by then. */
export const onceDrawn =
  (...loads: Thunk[]): Thunk<void> =>
  (dispatch, getState) => {
    const { isLoggedIn } = getState().auth;
    afterNextFrame(() => {
      if (getState().auth.isLoggedIn === isLoggedIn) for (const load of loads) dispatch(load);
    });
  };
