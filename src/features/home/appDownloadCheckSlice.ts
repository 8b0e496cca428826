import { trackWithProperties } from '#/analytics/client';
import { EVENT_CHECK_APP_DOWNLOAD_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import type { AppDownloadInfo } from '#/api/records/appRecords';
import { logoutForTovic } from '#/auth/authSlice';
import { isWebOrStoreAddress } from '#/lib/addresses';
import { hasUnsyncedDataSelector, uploadAllOfflineMeasurements } from '#/measurement/readings/uploadBuffer';
import { mayCome, untilItMayCome } from '#/navigation/readingPages';
import { NEW_APP_URL } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { fetchForceBlocker, untilSignOut } from './forceBlocker';

const actions = createActions(
  [
    'CHECK_APP_DOWNLOAD_REQ',
    'CHECK_APP_DOWNLOAD_SUCCESS',
    'CHECK_APP_DOWNLOAD_FAIL',
    'SHOW_APP_DOWNLOAD_POPUP',
    'SHOW_APP_BLOCKER',
    'DISMISS_DOWNLOAD_POPUP',
  ],
  'APP_DOWNLOAD',
);

declare module '#/store/store' {
  interface ActionFields {
    'APP_DOWNLOAD::CHECK_APP_DOWNLOAD_REQ': {};
    'APP_DOWNLOAD::CHECK_APP_DOWNLOAD_SUCCESS': { payload: AppDownloadInfo | null };
    'APP_DOWNLOAD::CHECK_APP_DOWNLOAD_FAIL': { message: string };
    'APP_DOWNLOAD::SHOW_APP_DOWNLOAD_POPUP': {};
    'APP_DOWNLOAD::SHOW_APP_BLOCKER': {};
    'APP_DOWNLOAD::DISMISS_DOWNLOAD_POPUP': {};
  }
}

export interface AppDownloadCheckState extends Omit<AppDownloadInfo, 'showPopUp' | 'showBlocker'> {
  loading: boolean;
  error: string | null;
  payload: AppDownloadInfo | null;
  showAppDownloadPopup: boolean;
  showAppBlocker: boolean;
  showAppDownloadCard: boolean;
  forceBlockerTitle: string | null;
  forceBlockerMessage: string | null;
  forceBlockerLogoUrl: string | null;
}

const initialAppDownloadCheckState: AppDownloadCheckState = {
  loading: false,
  error: null,
  payload: null,
  showAppDownloadPopup: false,
  showAppBlocker: false,
  showAppDownloadCard: false,
  appLogoUrl: null,
  androidAppStoreUrl: null,
  iosAppStoreUrl: null,
  blockerTitle: null,
  blockerMessage: null,
  learnMoreUrl: null,
  popUpTitle: null,
  popUpMessage: null,
  supportPhone: { countryCode: null, phoneNumber: null },
  forceBlocker: false,
  forceBlockerTitle: null,
  forceBlockerMessage: null,
  forceBlockerLogoUrl: null,
};

let app: AppServices;

export function initAppDownloadCheck(services: AppServices): Reducer<AppDownloadCheckState> {
  app = services;
  return (state = initialAppDownloadCheckState, action) => {
    switch (action.type) {
      case actions.CHECK_APP_DOWNLOAD_SUCCESS: {
        const { payload } = action;
        if (!payload) return { ...state, loading: false };
        const { showPopUp: _, showBlocker, ...successor } = payload;
        return {
          ...state,
          ...successor,
          forceBlockerTitle: successor.blockerTitle,
          forceBlockerMessage: successor.blockerMessage,
          forceBlockerLogoUrl: successor.appLogoUrl,
          loading: false,
          payload,
          showAppBlocker: showBlocker,
        };
      }
      case actions.CHECK_APP_DOWNLOAD_FAIL:
        return { ...state, loading: false, error: action.message };
      case actions.SHOW_APP_DOWNLOAD_POPUP:
        return { ...state, showAppDownloadPopup: true };
      case actions.DISMISS_DOWNLOAD_POPUP:
        return { ...state, showAppDownloadPopup: false, showAppDownloadCard: true };
      case actions.SHOW_APP_BLOCKER:
        return { ...state, showAppBlocker: true };

      case actions.CHECK_APP_DOWNLOAD_REQ:
      case 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_REQUEST':
        return { ...state, loading: true, error: null };
      case 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_SUCCESS':
        return { ...state, loading: false, ...action.payload };
      case 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_FAILURE':
        return { ...state, loading: false, error: action.error ?? null };
      case 'NAV_SERVICE::CHANGE_NAV_MODE':
        // A hold that was stored may have passed since.
        if (action.navMode === 'patient' && state.forceBlocker) action.asyncDispatch(fetchForceBlocker());
        return state;
      case 'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED':
      case 'AUTH::PROMISE_LOGOUT': {
        const { appLogoUrl, blockerTitle, blockerMessage } = state;
        return { ...initialAppDownloadCheckState, appLogoUrl, blockerTitle, blockerMessage };
      }
      default:
        return state;
    }
  };
}

/** Tries to send each reading once, also one that is still being taken. */
const sendReadings = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  do {
    await untilItMayCome('hold', app);
    if (hasUnsyncedDataSelector(getState())) await dispatch(uploadAllOfflineMeasurements());
  } while (!mayCome('hold'));
};

/** Asks how far the patient's move to the successor app has gone: invites them, or ends this app for them. */
export const checkAppDownload = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  // The blocker is for good: it must never meet whoever has signed in since.
  const isSignedIn = untilSignOut(getState);

  dispatch({ type: actions.CHECK_APP_DOWNLOAD_REQ });
  try {
    const payload = (await app.api?.appDownloadCheck.getAppDownloadInfo()) ?? null;
    if (!isSignedIn()) return;
    dispatch({ type: actions.CHECK_APP_DOWNLOAD_SUCCESS, payload });
    if (payload?.showBlocker || payload?.forceBlocker) await dispatch(sendReadings());
    if (!isSignedIn()) return;
    // A hold may be lifted again, and the root navigator sees to it: only the end of the app is for good.
    if (payload?.showBlocker) {
      dispatch({ type: actions.SHOW_APP_BLOCKER });
      app.navigation.navigate('BlockerScreen');
      void dispatch(logoutForTovic());
    }
    if (payload?.showPopUp) dispatch({ type: actions.SHOW_APP_DOWNLOAD_POPUP });
  } catch (error) {
    if (!isSignedIn()) return;
    dispatch({ type: actions.CHECK_APP_DOWNLOAD_FAIL, message: error instanceof Error ? error.message : '' });
    trackWithProperties(EVENT_CHECK_APP_DOWNLOAD_FAILED, { [PROPERTIES_FAILED_REASON]: error });
  }
};

export const dismissDownloadPopup = (): PlainAction => ({ type: actions.DISMISS_DOWNLOAD_POPUP });
export const showDownloadPopupFromCard = (): PlainAction => ({ type: actions.SHOW_APP_DOWNLOAD_POPUP });

export const openNewApp = (): Thunk<void> => (_, getState) => {
  const { androidAppStoreUrl, iosAppStoreUrl } = getState().appDownloadCheck;
  const named = isAndroid() ? androidAppStoreUrl : iosAppStoreUrl;
  NativeUtils.checkAndOpenHalvoraPlus(isWebOrStoreAddress(named) ? named : NEW_APP_URL).catch((error) =>
    console.warn('new app', error),
  );
};
