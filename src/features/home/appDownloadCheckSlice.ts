import type { AppDownloadInfo } from '#/api/records/appRecords';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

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

export const initialAppDownloadCheckState: AppDownloadCheckState = {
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

export function initAppDownloadCheck(_app: AppServices): Reducer<AppDownloadCheckState> {
  return (state = initialAppDownloadCheckState, action) => {
    switch (action.type) {
      case 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_REQUEST':
        return { ...state, loading: true, error: null };
      case 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_SUCCESS':
        return { ...state, loading: false, ...action.payload };
      case 'APP_DOWNLOAD::FETCH_FORCE_BLOCKER_FAILURE':
        return { ...state, loading: false, error: action.error ?? null };
      case 'AUTH::PROMISE_LOGOUT': {
        const { appLogoUrl, blockerTitle, blockerMessage } = state;
        return { ...initialAppDownloadCheckState, appLogoUrl, blockerTitle, blockerMessage };
      }
      default:
        return state;
    }
  };
}
