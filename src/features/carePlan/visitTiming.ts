import type { Appointment } from '#/api/parsers/visitParsers';
import { dayjs, dayKey } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { isMeetingRunning } from '#/platform/meetingTypes';
import type { VideoMeetingState } from './videoMeetingState';

const MINUTE = 60_000;
/** A video visit can be started so long before its time. */
export const FIVE_MINUTES = 5 * MINUTE;
/** A visit counts as "now" for so long, and as expired after that. */
export const FIFTEEN_MINUTES = 15 * MINUTE;
export const ONE_DAY = 86_400_000;

type VisitStatus = VideoMeetingState['visitStatus'];

export const isFinished = ({ id, checkoutAt }: Appointment, visitStatus: VisitStatus) =>
  checkoutAt !== null || visitStatus[id] === 'END';

/** The visit that the home page follows, of the upcoming ones. */
export function getTodayLatestValidAppointment<Visit extends Appointment>(
  upcoming: Visit[],
  meeting: Pick<VideoMeetingState, 'handledMap' | 'visitStatus' | 'visitId' | 'meetingStatus' | 'calling'>,
): Visit | null {
  const now = Date.now();
  const handled = meeting.handledMap[dayKey()] ?? [];
  const isOverdue = ({ appointmentAt }: Visit) => appointmentAt <= now - FIFTEEN_MINUTES;
  const open = upcoming.filter(
    (visit) =>
      visit.category &&
      visit.appointmentAt - ONE_DAY <= now &&
      !isFinished(visit, meeting.visitStatus) &&
      !(handled.includes(visit.id) && isOverdue(visit)),
  );

  // A morning visit that the clinic never checked out mustn't hide the afternoon's.
  const isUnderWay = ({ id }: Visit) =>
    id === meeting.visitId && (meeting.calling || isMeetingRunning(meeting.meetingStatus));
  const givesWay = (visit: Visit, index: number) =>
    isOverdue(visit) &&
    !isUnderWay(visit) &&
    open.slice(index + 1).some(({ appointmentAt }) => dayjs(appointmentAt).isSame(visit.appointmentAt, 'day'));
  return open.find((visit, index) => !givesWay(visit, index)) ?? null;
}

/** The time line of the visit card. `timeLeft` is negative once the visit has begun. */
export function reminderTextOf(timeLeft: number, appointmentAt: number) {
  const start = dayjs(appointmentAt);
  const time = start.format('LT');
  if (timeLeft < -FIFTEEN_MINUTES) return time;
  if (timeLeft <= 0) return `${time}, ${t('Now')}`;
  if (timeLeft <= FIVE_MINUTES) {
    return `${time}, ${fillMarkers(t('Starts in xx minutes'), { xx: Math.floor(timeLeft / MINUTE) + 1 })}`;
  }
  const isNear = timeLeft < 60 * MINUTE || (timeLeft < ONE_DAY && start.isSame(dayjs(), 'day'));
  return isNear ? time : start.format('llll');
}

/** No screening is offered once an initial visit of the 30 days before the next visit carries one. */
export function getShowHealthScreenStatus(
  previousAppointments: Appointment[] | undefined,
  upcomingAppointments: Appointment[] | undefined,
  visitStatus: VisitStatus,
) {
  const next = upcomingAppointments?.find((visit) => !isFinished(visit, visitStatus));
  if (!previousAppointments || !next?.appointmentAt) return true;
  const bound = next.appointmentAt - 30 * ONE_DAY;
  return !previousAppointments.some(
    ({ type, appointmentAt, selfEvaluation }) => type === 'INIT' && appointmentAt >= bound && selfEvaluation,
  );
}
