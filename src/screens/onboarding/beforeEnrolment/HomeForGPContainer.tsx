/*
 * Keeps the home page of a patient who waits for a video visit in step with the store. From the
 * open visits, the meeting and the current time it picks one appointment, which decides what can
 * be joined, what the reminder is set for and which names the popups show. Effects deal with what
 * happens beside the display: permissions, waiting music, the reminder, and calls that can no
 * longer succeed. Drawing is left to the page and its popups.
 */
import { useEffect, useState } from 'react';
import { TIME_EVENT_ON_GP_HOME_PAGE } from '#/analytics/events';
import { setDismissLoginSuccess } from '#/auth/loginFormSlice';
import { updatePermissionsStatus } from '#/devices/permissionGate';
import { cancelCall } from '#/features/carePlan/videoVisit';
import { isFinished } from '#/features/carePlan/visitTiming';
import { stopWaitingMusic } from '#/features/carePlan/waitingMusic';
import {
  getTodayLatestValidAppointment,
  openVideoVisitsSelector,
  remindOfVisit,
} from '#/features/onboarding/firstVisits';
import { isInMeeting, isMeetingRunning } from '#/platform/meetingTypes';
import { useKeepAwake } from '#/platform/phone';
import { useNow } from '#/screens/carePlan/visits/useTimeLeft';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { HomeForGPPage } from './HomeForGPPage';
import { HomeForGPPopups } from './HomeForGPPopups';
import { useTabLife } from './parts';
import { useJoining } from './useJoining';

/**
 * In milliseconds.
 */
const LOGIN_NOTICE_TIME = 3000;

/** The patient is still waiting to be let into a visit that is over. */
function callsInVain({ carePlan, videoMeeting: { calling, meetingStatus, visitId, visitStatus } }: AppState) {
  // Both placing the call and connecting to the meeting count as waiting. Without a matching
  // finished visit among the appointments, the result is false.
  const isWaiting = calling || meetingStatus === 'MEETING_STATUS_CONNECTING';
  return isWaiting && carePlan.appointments.some((visit) => visit.id === visitId && isFinished(visit, visitStatus));
}

/**
 * Gives whether the login notice is due, and dismisses it in the store once its time is up.
 */
function useLoginNotice() {
  const dispatch = useAppDispatch();
  const showLoginSuccess = useAppState((state) => state.loginForm.showLoginSuccess);
  useEffect(() => {
    if (!showLoginSuccess) return;
    const timer = setTimeout(() => dispatch(setDismissLoginSuccess()), LOGIN_NOTICE_TIME);
    // Stops the timer if the page goes or the notice is dismissed earlier, so that no late
    // dismissal hits a newer notice.
    return () => clearTimeout(timer);
  }, [showLoginSuccess, dispatch]);
  return showLoginSuccess;
}

/** Where a patient without a programme waits for a video visit, and joins it. */
export function HomeForGPContainer() {
  useKeepAwake('HomeForGP');
  useTabLife(TIME_EVENT_ON_GP_HOME_PAGE);
  const dispatch = useAppDispatch();
  const now = useNow();
  const meeting = useAppState((state) => state.videoMeeting);
  const open = useAppState(openVideoVisitsSelector);
  // Worked out anew on each render, so the choice follows the clock as well as the store. It may
  // be missing, hence the optional access below.
  const appointment = getTodayLatestValidAppointment(open, meeting, now);
  const { join, ask, ...permissions } = useJoining(appointment?.id);
  const [showModal, setShowModal] = useState(false);
  // The first name wins, then the user name. An empty first name counts as missing too.
  const patientName = useAppState(({ userProfile, auth }) => userProfile.firstName || auth.user.username || '');
  const showLoginSuccess = useLoginNotice();

  // Checks the permissions on arrival, and returns the music's stop function as the cleanup, so
  // the music ends with the page.
  useEffect(() => {
    dispatch(updatePermissionsStatus({}));
    return stopWaitingMusic;
  }, [dispatch]);

  // No start is awaited without an appointment or once the patient is in the meeting. The effect
  // depends on the start time alone, so other changes to the appointment leave the reminder as it
  // is.
  const awaitedStart = appointment && !isInMeeting(meeting.meetingStatus) ? appointment.appointmentAt : null;
  // What dispatch returns becomes the effect's cleanup, which React runs before the next start
  // time is handed over and when the page goes.
  useEffect(() => dispatch(remindOfVisit(awaitedStart)), [awaitedStart, dispatch]);

  const isInVain = useAppState(callsInVain);
  // Runs when the answer turns true, not on every change of the store, so a call in vain is
  // cancelled once.
  useEffect(() => {
    if (isInVain) dispatch(cancelCall());
  }, [isInVain, dispatch]);

  // The chosen appointment is left out of the others by comparing objects, not ids.
  return (
    <>
      <HomeForGPPage
        {...{ now, patientName, appointment, showLoginSuccess }}
        others={open.filter((visit) => visit !== appointment)}
        isMeetingRunning={isMeetingRunning(meeting.meetingStatus)}
        wasBegun={Boolean(appointment && meeting.visitStatus[appointment.id])}
        onJoin={join}
        onSchedule={() => setShowModal(true)}
      />
      <HomeForGPPopups
        {...permissions}
        participants={appointment?.participants ?? ''}
        askForPermissions={ask}
        showModal={showModal}
        closeModal={() => setShowModal(false)}
      />
    </>
  );
}
