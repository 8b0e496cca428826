/*
 * Asks the product back end about the app's successor and merges two answers into one record: the
 * texts and links of the new app, and whether to show a pop-up or a blocker. Without the `isHV`
 * flag it answers `null` and sends no request.
 */
import type { AppState } from '#/store/store';
import type { AppDownloadInfo } from './records/appRecords';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId, path } from './transport/productBackend';

/**
 * Splits the record by the request that supplies each part.
 */
type CheckResult = Pick<AppDownloadInfo, 'showPopUp' | 'showBlocker'>;
type SuccessorApp = Omit<AppDownloadInfo, keyof CheckResult>;

const getAppDownloadCheckInfo = (state: AppState) =>
  callProduct<CheckResult>(state, 'POST', path`/phone-report-info/${memberId(state)}/check-download-new-app`, {
    memberId: memberId(state),
  });

const getAppDownloadInfoDetail = (state: AppState) =>
  callProduct<SuccessorApp>(state, 'POST', '/server-info/mobile', { memberId: memberId(state) });

export const initializeAppDownloadCheckAPI = (getState: StateReader) => ({
  /** What to show of the app's successor; null where the back end knows of none. */
  async getAppDownloadInfo(): Promise<AppDownloadInfo | null> {
    // Both requests are built from this one state, so they name the same member.
    const state = getState();
    if (!state.functionality.isHV) return null;
    try {
      // The requests run side by side, and if either fails the whole call fails: there is no
      // half-filled record.
      const [detail, check] = await Promise.all([getAppDownloadInfoDetail(state), getAppDownloadCheckInfo(state)]);
      const successor = detail.data as SuccessorApp;
      const { countryCode, phoneNumber } = successor.supportPhone;
      const { showPopUp, showBlocker } = check.data as CheckResult;
      // Fields are copied by name, so anything else in the answers stays out.
      return {
        appLogoUrl: successor.appLogoUrl,
        androidAppStoreUrl: successor.androidAppStoreUrl,
        iosAppStoreUrl: successor.iosAppStoreUrl,
        blockerMessage: successor.blockerMessage,
        blockerTitle: successor.blockerTitle,
        learnMoreUrl: successor.learnMoreUrl,
        popUpMessage: successor.popUpMessage,
        popUpTitle: successor.popUpTitle,
        forceBlocker: successor.forceBlocker,
        supportPhone: { countryCode, phoneNumber },
        showPopUp,
        showBlocker,
      };
    } catch (error) {
      console.log('[getAppDownloadInfo] ERROR:', error);
      // Passed on so that a caller can tell a failure from `null`.
      throw error;
    }
  },
});
