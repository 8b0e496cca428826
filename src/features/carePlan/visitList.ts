import type { Appointment, VisitParticipant } from '#/api/parsers/visitParsers';

/** As many as the GraphQL back end gives: with fewer, today's visit may lie behind those booked ahead. */
export const VISIT_COUNT = 50;

/** As the selectors give it: with the text that says who takes part. */
export type ListedVisit = Appointment & { participants: string };

/** Today's visits are upcoming ones, those already checked out after the others. */
export function splitVisits(visits: Appointment[], today: number) {
  const upcoming = visits
    .filter((visit) => visit.appointmentAt >= today)
    .sort((a, b) => a.appointmentAt - b.appointmentAt)
    .sort((a, b) => Number(a.checkoutAt !== null) - Number(b.checkoutAt !== null));
  const previous = visits
    .filter((visit) => visit.appointmentAt < today)
    .sort((a, b) => b.appointmentAt - a.appointmentAt);
  return { upcoming, previous };
}

const fullName = (person: { firstName?: string | null; lastName?: string | null } | null | undefined) =>
  `${person?.firstName ?? ''} ${person?.lastName ?? ''}`;

const ROLE_TAGS: Record<string, string> = { MD: '(MD)', CA: '(CA)', RD_HC: '(RD/HC)' };

function participantText({ role, participantInfo }: VisitParticipant) {
  if (role === 'MA') return 'Clinic MA';
  const tag = ROLE_TAGS[role ?? ''];
  return tag ? fullName(participantInfo) + tag : null;
}

/** The staff of a visit of the GraphQL back end, in this order. */
function staffTexts({ visitRoles, providers, assignees }: Appointment) {
  const { assignedToCA, assignedToRD } = Array.isArray(assignees) || !assignees ? {} : assignees;
  const texts: Record<string, string> = {
    MD: `${fullName(providers?.[0]?.profile)}(MD)`,
    CA: assignedToCA?.name ? `${assignedToCA.name}(CA)` : 'Clinic CA',
    RD: assignedToRD?.name ? `${assignedToRD.name}(RD)` : 'Clinic RD',
    MA: 'Clinic MA',
  };
  return Object.keys(texts)
    .filter((role) => visitRoles?.includes(role))
    .map((role) => texts[role]);
}

/** Who takes part in a visit, as its card shows them. */
export const participantsOf = (visit: Appointment, isHV: boolean) =>
  (isHV ? (visit.visitParticipants ?? []).map(participantText) : staffTexts(visit)).filter(Boolean).join(', ');

type VisitLists = Record<'appointments' | 'upcomingAppointments' | 'previousAppointments', Appointment[]>;

const withoutCredentials = (visits: Appointment[]) => visits.map(({ zoomCredential: _, ...visit }) => visit);

/** What may lie in plain storage: the meetings' passwords come again with the next load. */
export const withoutMeetingPasswords = <S extends VisitLists>(carePlan: S): S => ({
  ...carePlan,
  appointments: withoutCredentials(carePlan.appointments),
  upcomingAppointments: withoutCredentials(carePlan.upcomingAppointments),
  previousAppointments: withoutCredentials(carePlan.previousAppointments),
});
