let clearings = 0;

/**
 * From now on every request that a session has open fails, whatever its answer. Called when a patient's data leaves
 * the slices: a late answer would put it back, under the eyes of whoever signed in next.
 */
export const abandonOpenRequests = () => {
  clearings += 1;
};

/** Nobody is there any more for the answer. `succeeded` tells whether the back end did what it was asked. */
export class PatientLeft extends Error {
  constructor(readonly succeeded: boolean) {
    super('The patient who asked has left');
  }
}

/** Passes a request's outcome on, unless the patient who asked has left meanwhile. */
export async function unlessAbandoned<T>(work: () => Promise<T>): Promise<T> {
  const before = clearings;
  const [outcome] = await Promise.allSettled([work()]);
  // Takes the place of a failure too: that patient's expired session is no news to the present one.
  if (clearings !== before) throw new PatientLeft(outcome.status === 'fulfilled');
  if (outcome.status === 'rejected') throw outcome.reason;
  return outcome.value;
}
