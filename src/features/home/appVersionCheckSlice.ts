import { trackWithProperties } from '#/analytics/client';
import { EVENT_ACTION_OPEN_APP_STORE } from '#/analytics/events';
import { APP_STORE_URL } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(['OPEN_STORE'], 'APP_VERSION_CHECK');

declare module '#/store/store' {
  interface ActionFields {
    'APP_VERSION_CHECK::OPEN_STORE': {};
  }
}

export interface UpgradeInfo {
  title: string;
  description: string;
  forceUpdate: boolean;
  hasOptionalUpdate: boolean;
  latestVersion?: string;
  hasNewerVersion?: boolean;
}

export interface AppVersionCheckState {
  loading: boolean;
  /** The store holds a newer version. */
  isNeeded: boolean;
  storeUrl?: string;
  upgradeFlag: boolean;
  isOptionalUpdate: boolean;
  isNeedForceUpdate: boolean;
  upgradeInfo: UpgradeInfo;
}

export const initialAppVersionCheckState: AppVersionCheckState = {
  loading: false,
  isNeeded: false,
  upgradeFlag: false,
  isOptionalUpdate: false,
  isNeedForceUpdate: false,
  upgradeInfo: { title: '', description: '', forceUpdate: false, hasOptionalUpdate: false },
};

export function initAppVersionCheck(_app: AppServices): Reducer<AppVersionCheckState> {
  return (state = initialAppVersionCheckState, action) => {
    switch (action.type) {
      case actions.OPEN_STORE:
        // A forced update stays on the screen until it is installed.
        if (state.isNeedForceUpdate) return state;
        return { ...state, isNeeded: false, upgradeFlag: false, isOptionalUpdate: false };
      default:
        return state;
    }
  };
}

/** Leads to the app's page in the store. */
export const promptOpenStore = (): Thunk<void> => (dispatch, getState) => {
  const { storeUrl } = getState().appVersionCheck;
  trackWithProperties(EVENT_ACTION_OPEN_APP_STORE, { preUrl: storeUrl, defaultUrl: APP_STORE_URL });
  NativeUtils.openAppStore(storeUrl || APP_STORE_URL).catch((error) => console.warn('store', error));
  dispatch({ type: actions.OPEN_STORE });
};
