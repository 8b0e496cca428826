/*
 * Offers online classes and keeps which session of each a patient has chosen. Sessions are worked
 * out anew from today's date on each request, so the schedule moves along with the calendar, while
 * the choice is kept by session id. Each route goes through one wrapper that finds the patient and
 * checks the ids before its handler runs.
 */
import type { Context } from 'hono';
import { type Domain, Refused, success } from '../../domain.ts';
import { type Patient, perPatient } from '../../patients.ts';
import { DAY } from '../../times.ts';

/** Each with the days from today on which it takes place. */
const CLASSES: Record<string, { title: string; days: number[] }> = {
  'class-sleep': { title: 'Sleep and your heart', days: [-112, -110] },
  'class-carbs': { title: 'Counting carbohydrates', days: [-2, 5, 8] },
  'class-cooking': { title: 'Cooking with less salt', days: [3, 6, 10] },
};

/**
 * The id comes from the place in `days` and the hour alternates: class-carbs-1 was two days ago at
 * 11:00, class-carbs-2 is in five days at 18:00. Reordering `days` would make kept ids point to
 * other sessions.
 */
const sessionsOf = (subjectId: string) =>
  CLASSES[subjectId].days.map((days, index) => {
    const start = new Date(Date.now() + days * DAY).setHours(index % 2 ? 18 : 11, 0, 0, 0);
    const sessionId = `${subjectId}-${index + 1}`;
    return { sessionId, subjectId, startTime: new Date(start).toISOString(), expireTime: start };
  });

export const classesOf = perPatient(({ username }) => ({
  /** The chosen session, by class. */
  enrolled: new Map(username === 'maria' ? [['class-sleep', 'class-sleep-1']] : []),
  receive: true,
}));

interface Asked {
  subjectId: string;
  sessionId: string;
  patientId?: string;
  receive: boolean;
}

/** The class service. */
export const classes: Domain = {
  site(app, services) {
    const answer = (path: string, handle: (asked: Asked, patient: Patient) => unknown) =>
      app.post(`/v1/workstation/class${path}`, async (context: Context) => {
        const patient = services.patientOf(context);
        const asked = await context.req.json<Asked>();
        // A request may leave out patientId, but one that it names must be the patient's own.
        if ((asked.patientId ?? patient.memberId) !== patient.memberId) throw new Refused('Another patient', 403);
        // Object.hasOwn keeps inherited names such as "toString" from passing as classes. A
        // missing subjectId goes through, since enrolling needs only a sessionId.
        if (asked.subjectId !== undefined && !Object.hasOwn(CLASSES, asked.subjectId))
          throw new Refused('No such class');
        return success(context, handle(asked, patient));
      });

    answer('/get', ({ subjectId }) => ({ title: CLASSES[subjectId].title, sessions: sessionsOf(subjectId) }));
    // Without a choice the lookup finds nothing, and the answer carries undefined.
    answer('/is/enrolled', ({ subjectId }, patient) =>
      sessionsOf(subjectId).find(({ sessionId }) => sessionId === classesOf(patient).enrolled.get(subjectId)),
    );
    answer('/enroll', ({ sessionId }, patient) => {
      const session = Object.keys(CLASSES)
        .flatMap(sessionsOf)
        .find((each) => each.sessionId === sessionId);
      // A session expires at its start, so one that is under way can't be joined any more.
      if (!session || session.expireTime < Date.now()) throw new Refused('This session is over');
      // Kept by class: choosing another session of the same class replaces the first.
      classesOf(patient).enrolled.set(session.subjectId, sessionId);
    });
    answer('/receive/setup', ({ receive }, patient) => {
      classesOf(patient).receive = receive;
    });
  },
};
