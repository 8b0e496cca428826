import { useEffect } from 'react';
import { upcomingAppointmentsSelector } from '#/features/carePlan/carePlanSlice';
import { FIFTEEN_MINUTES, FIVE_MINUTES, getTodayLatestValidAppointment } from '#/features/carePlan/visitTiming';
import { clearObsoletedNotifications } from '#/features/home/notificationsSlice';
import { remindOfVisit } from '#/features/onboarding/firstVisits';
import { isInMeeting } from '#/platform/meetingTypes';
import { useChangeHomeState } from '#/screens/home/homeState';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

const REMINDERS = [{ duration: '5 minutes', lead: FIVE_MINUTES, text: 'Your visit will start in 5 minutes' }];

// These read the clock, so they answer anew with every minute.

const followedVisit = (state: AppState) =>
  getTodayLatestValidAppointment(upcomingAppointmentsSelector(state), state.videoMeeting);

/** The start of the video visit that the patient is still to join. */
function awaitedStart(state: AppState) {
  const visit = followedVisit(state);
  return visit?.category === 'VIRTUAL' && !isInMeeting(state.videoMeeting.meetingStatus) ? visit.appointmentAt : null;
}

/** Null while nothing asks for the pop-up. */
function isPopupDue(state: AppState) {
  const start = state.videoMeeting.promptAppointmentPop ? awaitedStart(state) : null;
  if (start === null) return null;
  const timeLeft = start - Date.now();
  return timeLeft > -FIFTEEN_MINUTES && timeLeft <= FIVE_MINUTES;
}

/** Keeps the home page on today's visit: its card, its reminder and its pop-up. */
export function useVisitFollowUp() {
  const dispatch = useAppDispatch();
  const change = useChangeHomeState();
  const appointment = useAppState(followedVisit);
  const start = useAppState(awaitedStart);
  const showAppointmentPop = useAppState(isPopupDue);

  useEffect(() => {
    // The pop-up offers a video visit, and no other that has taken its place.
    change(appointment?.category === 'VIRTUAL' ? { appointment } : { appointment, showAppointmentPop: false });
  }, [appointment, change]);

  useEffect(() => {
    if (showAppointmentPop !== null) change({ showAppointmentPop });
  }, [showAppointmentPop, change]);

  useEffect(() => {
    if (start === null) dispatch(clearObsoletedNotifications());
    else dispatch(remindOfVisit(start, REMINDERS));
  }, [start, dispatch]);
}
