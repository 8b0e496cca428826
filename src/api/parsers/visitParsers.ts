/*
 * Brings the visits of the product back end into the shape that the app uses for visits from
 * either back end. parseVisitList takes the events out of the page, drops the video visits that
 * can't be joined and maps the rest with visitOf, in the order they came. visitOf renames the
 * fields, parses the start, check-in and check-out times, and fills in what a clinic event doesn't
 * carry.
 */
import { contentOf, type ServerTime, timeOrNull } from './parsedTimes';
import { parseTime } from './parseTime';

export interface MeetingCredential {
  signature: string;
  meetingNumber: string;
  password: string;
}

export interface VisitParticipant {
  role?: string | null;
  participantInfo?: { firstName?: string | null; lastName?: string | null } | null;
}

interface VisitAssignee {
  providerId?: string | null;
  name?: string | null;
}

/** A visit, whichever back end answered. Times are milliseconds. */
export interface Appointment {
  id: string;
  createdAt?: ServerTime;
  updatedAt?: ServerTime;
  appointmentAt: number;
  checkinAt: number | null;
  checkoutAt: number | null;
  reason?: string | null;
  organization?: { name?: string | null } | null;
  /** "VIRTUAL" for a video visit. */
  category?: string | null;
  type?: string | null;
  visitRoles?: string[] | null;
  providers?: { profile?: { firstName?: string | null; lastName?: string | null } | null }[] | null;
  /**
   * Both forms occur: visitOf gives an empty array, while the GraphQL query asks for an object
   * with one assignee per role.
   */
  assignees?:
    | { assignedToCA?: VisitAssignee | null; assignedToRD?: VisitAssignee | null; assignedToHC?: VisitAssignee | null }
    | never[]
    | null;
  selfEvaluation?: { id: string } | null;
  zoomCredential?: MeetingCredential | null;
  visitStatus?: string | null;
  visitParticipants?: VisitParticipant[] | null;
}

/** A visit as the product back end keeps it. */
export interface ClinicEvent
  extends Pick<Appointment, 'id' | 'createdAt' | 'updatedAt' | 'zoomCredential' | 'visitStatus' | 'visitParticipants'> {
  /**
   * Becomes appointmentAt through parseTime, while the two times below may turn into null.
   */
  startTime?: ServerTime;
  checkInTime?: ServerTime;
  checkOutTime?: ServerTime;
  description?: string | null;
  clinicInfo?: { businessName?: string | null } | null;
  visitMethod?: string | null;
}

/**
 * The created and updated times pass through unparsed, so they are still in whatever form the
 * server sent. A missing or empty business name falls back to a fixed one, which means that
 * organization.name is always set here. Providers, assignees and roles are empty lists; the people
 * of such a visit are in visitParticipants.
 */
const visitOf = (event: ClinicEvent): Appointment => ({
  id: event.id,
  createdAt: event.createdAt,
  updatedAt: event.updatedAt,
  appointmentAt: parseTime(event.startTime),
  checkinAt: timeOrNull(event.checkInTime),
  checkoutAt: timeOrNull(event.checkOutTime),
  reason: event.description,
  organization: { name: event.clinicInfo?.businessName || 'Halvora' },
  providers: [],
  assignees: [],
  visitRoles: [],
  category: event.visitMethod,
  selfEvaluation: null,
  zoomCredential: event.zoomCredential,
  visitStatus: event.visitStatus,
  visitParticipants: event.visitParticipants,
});

/** A video visit can't be joined without its credentials, so one without them isn't listed. */
export const parseVisitList = (answer: { data?: { content?: ClinicEvent[] | null } | null }): Appointment[] =>
  contentOf(answer)
    .filter(({ visitMethod, zoomCredential }) => visitMethod !== 'VIRTUAL' || zoomCredential)
    .map(visitOf);
