import { flush } from '#/analytics/client';
import { mayCome, untilItMayCome } from '#/navigation/readingPages';
import { type AppStateStatus, currentAppState, watchAppState } from '#/platform/foreground';
import { timeZone } from '#/platform/localization';
import { restartApp } from '#/platform/phone';
import { whenStored } from '#/store/persistence';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(
  ['APP_STATE_CHANGE', 'APP_CAME_TO_FOREGROUND', 'APP_WENT_TO_BACKGROUND', 'MINUTE_BEGAN'],
  'APP_STATE',
);

declare module '#/store/store' {
  interface ActionFields {
    'APP_STATE::APP_STATE_CHANGE': { appState: AppStateStatus };
    'APP_STATE::APP_CAME_TO_FOREGROUND': {};
    'APP_STATE::APP_WENT_TO_BACKGROUND': {};
    /** While the app is in front. */
    'APP_STATE::MINUTE_BEGAN': {};
  }
}

export interface AppStateState {
  appState: AppStateStatus;
}

const MINUTE = 60_000;

const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';

export function initAppState(app: AppServices): Reducer<AppStateState> {
  const initialState: AppStateState = { appState: currentAppState() };
  let watching = false;
  let clock: ReturnType<typeof setTimeout> | undefined;

  /** A new state with every minute too, although it says the same: so selectors that read the clock are asked anew. */
  const stateIn = (appState: AppStateStatus): AppStateState => {
    clearTimeout(clock);
    if (!isAway(appState)) {
      clock = setTimeout(() => app.store.dispatch({ type: actions.MINUTE_BEGAN }), MINUTE - (Date.now() % MINUTE));
    }
    return { appState };
  };

  const zone = timeZone();
  let isFollowing = false;

  /** After a journey every date would be hours off, also of the readings that are typed in: the app starts anew. */
  const followZone: Thunk<Promise<void>> = async (dispatch) => {
    if (isFollowing || timeZone() === zone) return;
    isFollowing = true;
    await untilItMayCome('hold', app);
    // Another reading may have begun meanwhile. The next return to the app tries again.
    if ((await dispatch(whenStored())) && mayCome('hold')) void restartApp();
    isFollowing = false;
  };

  return (state = initialState, action) => {
    switch (action.type) {
      case 'APP::MOUNT':
        // The listener outlives the root component: it is attached once.
        if (!watching) watchAppState((appState) => app.store.dispatch({ type: actions.APP_STATE_CHANGE, appState }));
        watching = true;
        return stateIn(currentAppState());
      case actions.MINUTE_BEGAN:
        return stateIn(state.appState);
      case 'APP::UNMOUNT':
        clearTimeout(clock);
        flush();
        return state;
      case actions.APP_STATE_CHANGE:
        if (isAway(state.appState) && action.appState === 'active') {
          action.asyncDispatch([{ type: actions.APP_CAME_TO_FOREGROUND }, followZone]);
        } else if (state.appState === 'active' && isAway(action.appState)) {
          action.asyncDispatch({ type: actions.APP_WENT_TO_BACKGROUND });
        }
        return stateIn(action.appState);
      default:
        return state;
    }
  };
}
