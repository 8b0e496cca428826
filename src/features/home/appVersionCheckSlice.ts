import { trackWithProperties } from '#/analytics/client';
import { EVENT_ACTION_OPEN_APP_STORE, EVENT_GET_APP_UPGRADE_INFO_FAILED } from '#/analytics/events';
import type { AppVersionInfo } from '#/api/appVersionApi';
import { isWebOrStoreAddress } from '#/lib/addresses';
import { APP_STORE_URL } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';
import { storage } from '#/platform/storage';
import { checkStoreVersion, type StoreVersion } from '#/platform/storeVersion';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(
  [
    'PROMISE_CHECK_MANDATORY_UPGRADE',
    'RESOLVE_CHECK_MANDATORY_UPGRADE',
    'REJECT_CHECK_MANDATORY_UPGRADE',
    'GENERAL_UPGRADE',
    'OPEN_STORE',
    'DISMISS_UPGRADE_MESSAGE',
    'SHOW_OPTIONAL_UPDATE_POPUP',
    'SHOW_FORCED_UPDATE_POPUP',
  ],
  'APP_VERSION_CHECK',
);

declare module '#/store/store' {
  interface ActionFields {
    'APP_VERSION_CHECK::PROMISE_CHECK_MANDATORY_UPGRADE': {};
    'APP_VERSION_CHECK::RESOLVE_CHECK_MANDATORY_UPGRADE': { upgradeInfo: AppVersionInfo };
    'APP_VERSION_CHECK::REJECT_CHECK_MANDATORY_UPGRADE': {};
    'APP_VERSION_CHECK::GENERAL_UPGRADE': StoreVersion & { isOptionalUpdate: boolean; isNeedForceUpdate: boolean };
    'APP_VERSION_CHECK::OPEN_STORE': {};
    'APP_VERSION_CHECK::DISMISS_UPGRADE_MESSAGE': {};
    'APP_VERSION_CHECK::SHOW_OPTIONAL_UPDATE_POPUP': {};
    'APP_VERSION_CHECK::SHOW_FORCED_UPDATE_POPUP': {};
  }
}

export interface AppVersionCheckState {
  loading: boolean;
  /** The store holds a newer version. */
  isNeeded: boolean;
  storeUrl?: string;
  upgradeFlag: boolean;
  isOptionalUpdate: boolean;
  isNeedForceUpdate: boolean;
  upgradeInfo: AppVersionInfo;
}

const initialAppVersionCheckState: AppVersionCheckState = {
  loading: false,
  isNeeded: false,
  upgradeFlag: false,
  isOptionalUpdate: false,
  isNeedForceUpdate: false,
  upgradeInfo: { title: '', description: '', forceUpdate: false, hasOptionalUpdate: false },
};

const NOTHING_DUE = { isNeeded: false, upgradeFlag: false, isOptionalUpdate: false, isNeedForceUpdate: false };
const SEEN_KEY = 'lastVersionPopupSeen';

let app: AppServices;

export function initAppVersionCheck(services: AppServices): Reducer<AppVersionCheckState> {
  app = services;
  return (state = initialAppVersionCheckState, action) => {
    switch (action.type) {
      case 'NAV_SERVICE::CHANGE_NAV_MODE':
        if (action.navMode === 'patient') action.asyncDispatch(checkMandatoryUpgrade());
        return state;
      case actions.PROMISE_CHECK_MANDATORY_UPGRADE:
        return { ...state, loading: true };
      case actions.RESOLVE_CHECK_MANDATORY_UPGRADE:
        action.asyncDispatch(askStore());
        return { ...state, loading: false, upgradeInfo: action.upgradeInfo };
      case actions.REJECT_CHECK_MANDATORY_UPGRADE:
        return { ...state, loading: false };
      case actions.GENERAL_UPGRADE: {
        const { isNeeded, storeUrl, isOptionalUpdate, isNeedForceUpdate } = action;
        return { ...state, isNeeded, storeUrl, isOptionalUpdate, isNeedForceUpdate };
      }
      case actions.SHOW_OPTIONAL_UPDATE_POPUP:
        return { ...state, isOptionalUpdate: !state.isNeedForceUpdate, upgradeFlag: true };
      case actions.SHOW_FORCED_UPDATE_POPUP:
        // The offer can be put off.
        return { ...state, isOptionalUpdate: false, isNeedForceUpdate: true };
      case actions.OPEN_STORE:
        // A forced update stays on the screen until it is installed.
        return state.isNeedForceUpdate ? state : { ...state, ...NOTHING_DUE };
      case actions.DISMISS_UPGRADE_MESSAGE:
        return { ...state, ...NOTHING_DUE };
      default:
        return state;
    }
  };
}

/** Each version is offered once on a phone. */
const offerOnce =
  (version: string): Thunk<Promise<void>> =>
  async (dispatch) => {
    if ((await storage.getItem(SEEN_KEY).catch(() => null)) === version) return;
    dispatch({ type: actions.SHOW_OPTIONAL_UPDATE_POPUP });
    await storage.setItem(SEEN_KEY, version).catch((error) => console.warn('offered version', error));
  };

/** The store knows nothing of the pop-ups: they stay as they are, the forced one while the back end demands it. */
const askStore = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const report = await checkStoreVersion(getState().deviceInfo.version).catch(() => null);
  if (!report) return;
  const { isOptionalUpdate, isNeedForceUpdate, upgradeInfo } = getState().appVersionCheck;
  dispatch({
    type: actions.GENERAL_UPGRADE,
    ...report,
    isOptionalUpdate,
    isNeedForceUpdate: isNeedForceUpdate && Boolean(upgradeInfo.forceUpdate),
  });
};

/** Asks the back end whether this version must or may be updated. */
export const checkMandatoryUpgrade = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const { api } = app;
  if (!api || getState().appVersionCheck.loading || !getState().netInfo.isConnected) return;
  dispatch({ type: actions.PROMISE_CHECK_MANDATORY_UPGRADE });
  try {
    const upgradeInfo = await api.appVersionCheck.getAppUpgradeInfo();
    if (upgradeInfo.forceUpdate) {
      if (getState().auth.isLoggedIn) dispatch({ type: actions.SHOW_FORCED_UPDATE_POPUP });
    } else if (upgradeInfo.hasOptionalUpdate) void dispatch(offerOnce(upgradeInfo.latestVersion ?? ''));
    dispatch({ type: actions.RESOLVE_CHECK_MANDATORY_UPGRADE, upgradeInfo });
  } catch (error) {
    trackWithProperties(EVENT_GET_APP_UPGRADE_INFO_FAILED, { error });
    dispatch({ type: actions.REJECT_CHECK_MANDATORY_UPGRADE });
  }
};

/** Leads to the app's page in the store. */
export const promptOpenStore = (): Thunk<void> => (dispatch, getState) => {
  const { storeUrl } = getState().appVersionCheck;
  trackWithProperties(EVENT_ACTION_OPEN_APP_STORE, { preUrl: storeUrl, defaultUrl: APP_STORE_URL });
  const address = isWebOrStoreAddress(storeUrl) ? storeUrl : APP_STORE_URL;
  NativeUtils.openAppStore(address).catch((error) => console.warn('store', error));
  dispatch({ type: actions.OPEN_STORE });
};

export const dismissUpgradeMessage = (): PlainAction => ({ type: actions.DISMISS_UPGRADE_MESSAGE });
