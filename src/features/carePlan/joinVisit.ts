import { track } from '#/analytics/client';
import { EVENT_RESUME_ONGOING_MEETING } from '#/analytics/events';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { askForCameraAndMicrophone, checkPermissions } from '#/devices/permissionGate';
import { t } from '#/i18n/translator';
import { isMeetingRunning } from '#/platform/meetingTypes';
import type { Thunk } from '#/store/store';
import { checkIn, resumeOngoingMeeting } from './videoVisit';

/** Whether camera and microphone may be used. The phone is asked every time: its settings may have changed. */
export const obtainVisitPermissions = (): Thunk<Promise<boolean>> => async (dispatch, getState) => {
  const answers = Object.values(await checkPermissions(['camera', 'microphone']));
  if (answers.every((answer) => answer === 'granted')) return true;
  if (answers.includes('blocked')) return false;
  await dispatch(askForCameraAndMicrophone());
  const { cameraStatus, microphoneStatus } = getState().authorityStatus;
  return cameraStatus === 'granted' && microphoneStatus === 'granted';
};

export function returnToMeeting() {
  track(EVENT_RESUME_ONGOING_MEETING);
  resumeOngoingMeeting();
}

/** Calls the visit, or returns to the meeting that already runs. */
export const joinVisit =
  (visitId: string): Thunk<void> =>
  (dispatch, getState) => {
    const { auth, netInfo, videoMeeting } = getState();
    if (!auth.isLoggedIn || videoMeeting.calling) return;
    if (isMeetingRunning(videoMeeting.meetingStatus)) returnToMeeting();
    else if (netInfo.isConnected) dispatch(checkIn(visitId));
    else SafeAlert.alert(t('Network error'), t('Please check your network connection'));
  };
