/*
 * Books a patient's visits and follows them from booking through check-in to check-out. Two
 * nullable times hold that progress, and the statuses are derived from them when asked. REST and
 * GraphQL read the same book but give it different forms: text times and a status in one,
 * milliseconds and assignees in the other. Moves change the book and then send the app a silent
 * notice to load the visits anew.
 */
import { type Domain, globalId, listPage, type Move, pageOf, Refused, refusal, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { type Patient, perPatient } from '../patients.ts';
import { CLINIC, CLINICAL_ASSISTANT, DIETITIAN, DOCTOR, type Employee, fullName } from '../staff.ts';
import { DAY, utcText } from '../times.ts';
import { pushNotice } from './pushes.ts';

interface Visit {
  /**
   * Made of the member id and the visit's place in the book, counted from 1.
   */
  id: string;
  /** Milliseconds, like the other times. */
  startTime: number;
  /**
   * Null until someone joins. The first joining sets it, and later ones leave it alone.
   */
  checkInTime: number | null;
  /**
   * Null while the visit is open. Once set, it outweighs the check-in time in the statuses.
   */
  checkOutTime: number | null;
  description: string;
  visitMethod: 'VIRTUAL' | 'IN_CLINIC' | 'PHONE';
  staff: Employee[];
  /** What happened in the video meeting, the latest last. */
  events: string[];
  /**
   * Null until the patient fills it in. The answers are stored under whatever names the app sends.
   */
  selfEvaluation: ({ id: string } & Record<string, unknown>) | null;
}

/**
 * Takes today at the given hour in the server's time zone and moves it by whole days: dayAt(-7,
 * 15) is three in the afternoon a week ago.
 */
const dayAt = (days: number, hour: number) => new Date(new Date().setHours(hour, 0, 0, 0) + days * DAY).getTime();

/**
 * A negative number gives a time in the past.
 */
const inMinutes = (minutes: number) => Date.now() + minutes * 60_000;

/**
 * Keeps visits in the order of booking, which numbers them and decides which one is checked out
 * first. Sorting by time is left to latestFirst.
 */
class VisitBook {
  readonly list: Visit[] = [];

  constructor(private readonly patient: Patient) {}

  /** A visit that lies in the past was kept. */
  book({ startTime, ...details }: Pick<Visit, 'startTime'> & Partial<Visit>): Visit {
    // Past means begun more than an hour ago. A visit booked 20 minutes ago therefore stays open
    // and can still be joined, while one from last week gets a check-in at its start and a
    // check-out 25 minutes later.
    const isOver = startTime < Date.now() - 3_600_000;
    // The details are spread last, so what the caller gives replaces the defaults, the derived
    // times included.
    const visit: Visit = {
      id: `visit-${this.patient.memberId}-${this.list.length + 1}`,
      startTime,
      checkInTime: isOver ? startTime : null,
      checkOutTime: isOver ? startTime + 25 * 60_000 : null,
      description: 'Follow-up',
      visitMethod: 'VIRTUAL',
      staff: [DIETITIAN],
      events: [],
      selfEvaluation: null,
      ...details,
    };
    this.list.push(visit);
    return visit;
  }

  /**
   * Gives undefined for an unknown id. Each caller turns that into an error of its own kind.
   */
  find = (id: unknown) => this.list.find((visit) => visit.id === id);

  /**
   * Sorts a copy, since checking out depends on the order of booking.
   */
  latestFirst = () => [...this.list].sort((a, b) => b.startTime - a.startTime);
}

/** A patient's visits. Tests book more. */
export const visitsOf = perPatient((patient) => {
  const visits = new VisitBook(patient);
  // These visits must be booked before the check on the list's length below: having some already
  // keeps this patient from getting the usual set.
  if (patient.username === 'paula') {
    visits.book({ startTime: dayAt(-7, 15), description: 'Introduction', staff: [CLINICAL_ASSISTANT] });
    visits.book({ startTime: inMinutes(20), description: 'Initial visit', staff: [DOCTOR, DIETITIAN] });
    visits.book({ startTime: dayAt(9, 10) });
  }
  if (patient.username === 'iris') visits.book({ startTime: inMinutes(4), description: 'Initial visit' });
  // Stops for patients who aren't enrolled and for those who got visits of their own above. The
  // others get three past and two coming visits.
  if (!patient.enrolled || visits.list.length > 0) return visits;
  visits.book({ startTime: dayAt(-180, 9), description: 'Initial visit', visitMethod: 'IN_CLINIC', staff: [DOCTOR] });
  visits.book({ startTime: dayAt(-60, 14), description: 'Blood pressure review', visitMethod: 'PHONE' });
  visits.book({ startTime: dayAt(-14, 11), description: 'Nutrition follow-up' });
  visits.book({ startTime: dayAt(3, 10), description: 'Monthly follow-up', staff: [DIETITIAN, CLINICAL_ASSISTANT] });
  visits.book({ startTime: dayAt(28, 9), description: 'Lab results', visitMethod: 'IN_CLINIC', staff: [DOCTOR] });
  // Booked after the usual set, so these patients have an open visit close to now on top of it:
  // one about to start, one begun 20 minutes ago.
  if (patient.username === 'vera') visits.book({ startTime: inMinutes(3) });
  if (patient.username === 'rosa') visits.book({ startTime: inMinutes(-20) });
  return visits;
});

/**
 * The check-out is asked first, because a visit that is over usually has a check-in time too.
 */
function statusOf({ checkInTime, checkOutTime, startTime }: Visit) {
  if (checkOutTime) return 'CHECKED_OUT';
  if (checkInTime) return 'ONGOING';
  // There is no lower limit: a visit that began 20 minutes ago and that nobody joined gives -20
  // minutes, which is below 15, and still starts soon.
  return startTime - Date.now() < 15 * 60_000 ? 'START_SOON' : 'UPCOMING';
}

/**
 * Derived from the id alone, so REST and GraphQL give the same meeting on each call. The digits
 * are padded to nine behind an 8: an id with the digits 1233 gives 8000001233.
 */
const credentialOf = ({ id }: Visit) => ({
  signature: `signature-${id}`,
  meetingNumber: `8${id.replace(/\D/g, '').padStart(9, '0')}`,
  password: `pass-${id}`,
});

/**
 * The REST form. Times become text, and a null check-in or check-out stays null. The creation time
 * isn't stored but set 30 days before the start. Just video visits carry credentials.
 */
const clinicEvent = (visit: Visit) => ({
  id: visit.id,
  createdAt: utcText(visit.startTime - 30 * DAY),
  updatedAt: utcText(visit.startTime - 30 * DAY),
  startTime: utcText(visit.startTime),
  checkInTime: visit.checkInTime && utcText(visit.checkInTime),
  checkOutTime: visit.checkOutTime && utcText(visit.checkOutTime),
  description: visit.description,
  clinicInfo: { businessName: CLINIC.businessName },
  visitMethod: visit.visitMethod,
  zoomCredential: visit.visitMethod === 'VIRTUAL' ? credentialOf(visit) : null,
  visitStatus: statusOf(visit),
  visitParticipants: visit.staff.map(({ role, firstName, lastName }) => ({
    role,
    participantInfo: { firstName, lastName },
  })),
});

/**
 * Compares by identity, so the staff of a visit must be the shared constants; a copy with the same
 * fields would count as absent.
 */
const assigneeOf = (visit: Visit, employee: Employee) =>
  visit.staff.includes(employee) ? { providerId: globalId(employee.id), name: fullName(employee) } : null;

/**
 * The GraphQL form, with times left in milliseconds. The type hangs on the exact description
 * 'Initial visit', so rewording that text at a booking turns the visit into a follow-up.
 */
const visitRecord = (visit: Visit) => ({
  id: visit.id,
  type: visit.description === 'Initial visit' ? 'INIT' : 'FOLLOW_UP',
  appointmentAt: visit.startTime,
  checkinAt: visit.checkInTime,
  checkoutAt: visit.checkOutTime,
  reason: visit.description,
  organization: { name: CLINIC.businessName },
  providers: visit.staff.includes(DOCTOR) ? [{ profile: { ...DOCTOR, fullName: fullName(DOCTOR) } }] : [],
  assignees: {
    assignedToCA: assigneeOf(visit, CLINICAL_ASSISTANT),
    assignedToRD: assigneeOf(visit, DIETITIAN),
    assignedToHC: null,
  },
  visitRoles: visit.staff.map(({ role }) => (role === 'RD_HC' ? 'RD' : role)),
  category: visit.visitMethod,
  selfEvaluation: visit.selfEvaluation,
});

/** The app hears of it at once. */
const visitMove = (name: string, label: string, change: (book: VisitBook) => void): Move => ({
  name: `visit-${name}`,
  label,
  // The change comes first, so the app finds it when it loads the list. If the change is refused,
  // the error skips the notice.
  run({ patient, services }) {
    change(visitsOf(patient));
    pushNotice(services, 'notifyVisitListChanged');
  },
});

/**
 * Takes the first visit in booking order that is still open and starts within 15 minutes or has
 * begun. One in 3 minutes qualifies, one in 3 days doesn't. Nobody needs to have joined it.
 */
function checkOut({ list }: VisitBook) {
  const visit = list.find(({ startTime, checkOutTime }) => !checkOutTime && startTime < inMinutes(15));
  if (!visit) throw new Refused('No visit is under way');
  visit.checkOutTime = Date.now();
}

export const visits: Domain = {
  moves: {
    Visits: [
      visitMove('soon', 'Book a video visit in 3 minutes', (book) => book.book({ startTime: inMinutes(3) })),
      visitMove('later', 'Book a video visit in 10 minutes', (book) => book.book({ startTime: inMinutes(10) })),
      visitMove('missed', 'Book a video visit 20 minutes ago', (book) => book.book({ startTime: inMinutes(-20) })),
      visitMove('end', 'Check the visit out', checkOut),
    ],
  },

  rest(routes, { patientOf }) {
    routes.post('/clinic-event/search', async (context) => {
      const patient = patientOf(context);
      const search = await context.req.json();
      if (search.filter.patientId !== patient.memberId) return refusal(context, 403, 'Not your visits');
      return success(context, pageOf(visitsOf(patient).latestFirst().map(clinicEvent), search));
    });

    routes.post('/zoom/join', async (context) => {
      const { type, clinicEventId } = await context.req.json();
      const visit = visitsOf(patientOf(context)).find(clinicEventId);
      if (!visit) return refusal(context, 404, 'Visit not found');
      // Joining again after a lost connection keeps the first check-in time.
      visit.checkInTime ??= Date.now();
      visit.events.push(type);
      return success(context);
    });
  },

  graphql(_services, patient): Record<string, Resolver> {
    if (!patient) return {};
    // One book serves the resolvers below, so what one of them changes the next one reads.
    const book = visitsOf(patient);
    // Turns a missing visit into an error, so the resolvers that use it can go on without a check.
    const visitWith = (id: unknown) => {
      const visit = book.find(id);
      if (!visit) throw new Error('Visit not found');
      return visit;
    };
    return {
      visitList: (args) => listPage(book.latestFirst(), args, visitRecord),

      // The id is derived from the visit's, so filling the form in again replaces the evaluation
      // under the same id.
      createSelfEvaluation: ({ memberId, visitId, ...answers }) => {
        const visit = visitWith(visitId);
        visit.selfEvaluation = { id: btoa(`selfEvaluations:${visit.id}`), memberId, visitId, ...answers };
        return visit.selfEvaluation;
      },
      // Finds the visit by its evaluation's id and merges the answers into the stored object.
      // Answers not sent keep their values.
      editSelfEvaluation: ({ id, ...answers }) => {
        const evaluation = book.list.find(({ selfEvaluation }) => selfEvaluation?.id === id)?.selfEvaluation;
        if (!evaluation) throw new Error('Self-evaluation not found');
        return Object.assign(evaluation, answers);
      },

      postVirtualMeetingEvent: ({ visitId, eventType }) => {
        const visit = visitWith(visitId);
        // Refused before the event is recorded, so the list of events ends with the check-out when
        // that came this way.
        if (visit.checkOutTime) throw new Error('The visit is at its END');
        visit.events.push(String(eventType));
        // Either event may come first, and the earlier one sets the time.
        if (eventType === 'CHECK_IN' || eventType === 'JOIN') visit.checkInTime ??= Date.now();
        if (eventType === 'CHECK_OUT') visit.checkOutTime = Date.now();
        return true;
      },
      getVirtualVisitToken: ({ visitId }) => ({ ...credentialOf(visitWith(visitId)), apikey: null, sdkToken: null }),
      // An unknown id among those asked for fails the whole call. The check-out is tested first
      // again: a visit joined and ended is 'END', one joined and open is 'WITH', and one not yet
      // joined is 'INIT'.
      getVirtualVisitStatus: ({ visitIds }) =>
        (visitIds as string[]).map(visitWith).map((visit) => ({
          visitId: visit.id,
          status: visit.checkOutTime ? 'END' : visit.checkInTime ? 'WITH' : 'INIT',
          needAction: false,
          joinable: !visit.checkOutTime,
          step: null,
        })),
    };
  },
};
