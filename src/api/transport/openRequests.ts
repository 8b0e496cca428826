let clearings = 0;
let endedSessions = 0;

/**
 * From now on every request that a session has open fails, whatever its answer. Called when a patient's data leaves
 * the slices: a late answer would put it back, under the eyes of whoever signed in next.
 */
export const abandonOpenRequests = () => {
  clearings += 1;
};

/** Asked before a wait; what it gives tells after it whether the slices still hold the same patient's data. */
export function samePatient() {
  const before = clearings;
  return () => before === clearings;
}

/** The same for the session: a patient may have signed in again. */
export function sameSession() {
  const before = { clearings, endedSessions };
  return () => before.clearings === clearings && before.endedSessions === endedSessions;
}

/** The session is over while its patient's data stays: what still succeeds counts, and refusals are no news any more. */
export const forgiveOpenRequests = () => {
  endedSessions += 1;
};

/** Nobody is there any more for the answer. `succeeded` tells whether the back end did what it was asked. */
export class PatientLeft extends Error {
  constructor(
    readonly succeeded: boolean,
    answer?: unknown,
  ) {
    super('The patient who asked has left');
    lateAnswers.set(this, answer);
  }
}

/** Kept beside the errors, which are logged and reported. */
const lateAnswers = new WeakMap<PatientLeft, unknown>();

/** For one request whose success must be known even after its patient has left, so that it isn't made again. */
export const evenIfLeft = <T>(request: Promise<T>): Promise<T> =>
  request.catch((error) => {
    if (error instanceof PatientLeft && error.succeeded) return lateAnswers.get(error) as T;
    throw error;
  });

/** Some callers get a refusal as a reply, and look at its code themselves. */
const isExpiry = (reply: unknown) => Object(reply).code === 401;

/** Passes a request's outcome on, unless the patient who asked has left meanwhile. */
export async function unlessAbandoned<T>(work: () => Promise<T>): Promise<T> {
  const before = { clearings, endedSessions };
  const [outcome] = await Promise.allSettled([work()]);
  // Takes the place of a failure too: that patient's expired session is no news to the present one.
  if (clearings !== before.clearings) {
    throw outcome.status === 'fulfilled' ? new PatientLeft(true, outcome.value) : new PatientLeft(false);
  }
  const isRefused = outcome.status === 'rejected' || isExpiry(outcome.value);
  if (isRefused && endedSessions !== before.endedSessions) throw new PatientLeft(false);
  if (outcome.status === 'rejected') throw outcome.reason;
  return outcome.value;
}
