import { appRatingSelector } from '#/features/home/appRatingSlice';
import { isAndroid } from '#/platform/os';
import type { AppState } from '#/store/store';
import type { PermissionPop } from './useJoining';

export interface PageFlags {
  /** The patient hasn't answered the notification tutorial yet. */
  displayTutorialPN: boolean;
  permissionPop: PermissionPop | null;
  /** The question before the clinic is called. */
  showModal: boolean;
}

/** The one pop-up that the visit home shows now. The others wait, in this order. */
export function duePopup(state: AppState, page: PageFlags) {
  const { videoMeeting, appVersionCheck, rememberMe, authorityStatus } = state;
  const { id, consent, updatedConsent } = videoMeeting.consentEntry;
  const lacksNotifications =
    !isAndroid() && authorityStatus.notificationStatus === 'denied' && authorityStatus.openAppCountsAfterLogin > 1;

  if (id && !consent && !updatedConsent) return 'consent';
  if (appVersionCheck.isNeeded && appVersionCheck.upgradeFlag && !rememberMe.isLoanerPhone) return 'update';
  if (page.displayTutorialPN && lacksNotifications) return 'notifications';
  if (page.permissionPop) return page.permissionPop;
  if (page.showModal) return 'call clinic';
  if (videoMeeting.errorMessage) return 'error';
  if (videoMeeting.calling) return 'waiting';
  if (appRatingSelector(state)) return 'rating';
  return videoMeeting.showSubmittedPop ? 'signed' : null;
}
