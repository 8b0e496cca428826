import { upcomingAppointmentsSelector } from '#/features/carePlan/carePlanSlice';
import type { VideoMeetingState } from '#/features/carePlan/videoMeetingState';
import type { ListedVisit } from '#/features/carePlan/visitList';
import { FIFTEEN_MINUTES, isFinished, ONE_DAY } from '#/features/carePlan/visitTiming';
import { removeNotification, scheduleNotification } from '#/features/home/notificationsSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { isMeetingRunning } from '#/platform/meetingTypes';
import { createSelector } from '#/store/createSelector';
import type { Thunk } from '#/store/store';

const MINUTE = 60_000;
export const ONE_HOUR = 60 * MINUTE;
/** Before enrolment a visit can be joined so long before its time. */
export const JOINING_TIME = 30 * MINUTE;

export const openVideoVisitsSelector = createSelector(
  [upcomingAppointmentsSelector, (state) => state.videoMeeting.visitStatus],
  (upcoming, visitStatus) =>
    upcoming.filter((visit) => visit.category === 'VIRTUAL' && !isFinished(visit, visitStatus)),
);

/** The visit that can be joined. One that was missed gives way once the next can be joined, but never during a call. */
export function getTodayLatestValidAppointment(
  open: ListedVisit[],
  meeting: Pick<VideoMeetingState, 'calling' | 'meetingStatus' | 'visitId'>,
  now: number,
): ListedVisit | undefined {
  if (meeting.calling || isMeetingRunning(meeting.meetingStatus)) {
    return open.find(({ id }) => id === meeting.visitId) ?? open[0];
  }
  return open.find(({ appointmentAt }, index) => {
    const next = open.at(index + 1);
    return !(next && now - appointmentAt > FIFTEEN_MINUTES && next.appointmentAt - now <= JOINING_TIME);
  });
}

/** The finished visits of today and later, the latest first. */
export const getTodayPassedAppointments = (upcoming: ListedVisit[], visitStatus: VideoMeetingState['visitStatus']) =>
  upcoming.filter((visit) => isFinished(visit, visitStatus)).sort((a, b) => b.appointmentAt - a.appointmentAt);

const UNITS = [
  ['days', ONE_DAY],
  ['hours', ONE_HOUR],
  ['minutes', MINUTE],
  ['seconds', 1000],
] as const;

const startsIn = (count: number, unit: string) => `${t('Your visit will start in')} ${count} ${t(unit)}`;

/** In the largest unit of which a whole one is left. */
export function countdownText(timeLeft: number) {
  const [unit, length] = UNITS.find(([, each]) => timeLeft >= each) ?? UNITS[3];
  return startsIn(Math.floor(timeLeft / length), unit);
}

/** The current visit counts its days by the calendar. */
export function getRemindText(appointmentAt: number, now: number) {
  if (appointmentAt - now < ONE_DAY) return countdownText(appointmentAt - now);
  return startsIn(dayjs(appointmentAt).startOf('day').diff(dayjs(now).startOf('day'), 'day'), 'days');
}

export const getRemindTextForVisitStartTimePassed = (timePassed: number) =>
  `${t('Your visit started')} ${Math.round(timePassed / MINUTE)} ${t('minutes')}${t('ago')}`;

const BEFORE_ENROLMENT = [
  { duration: '1 days', lead: ONE_DAY, text: 'Your visit will start in 1 days' },
  { duration: '10 minutes', lead: 10 * MINUTE, text: 'Your visit will start in 10 minutes' },
];

/** Leaves the phone with the reminders of this start and of no other: a visit may have moved while the app was shut. */
export const remindOfVisit =
  (appointmentAt: number | null, reminders = BEFORE_ENROLMENT): Thunk<void> =>
  (dispatch, getState) => {
    const wanted = reminders.map((each) => ({ ...each, at: appointmentAt === null ? 0 : appointmentAt - each.lead }));
    for (const { expiresAt, msg, duration } of getState().notifications.scheduledNotifications) {
      const isWanted = wanted.some((each) => each.duration === duration && each.at === expiresAt);
      if (!isWanted) dispatch(removeNotification(expiresAt, msg, duration));
    }
    for (const { at, text, duration } of wanted) {
      if (at > Date.now()) dispatch(scheduleNotification(at, t(text), duration));
    }
  };
