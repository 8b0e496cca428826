import type { AppState, PlainAction, Thunk } from '#/store/store';
import { canLoad, type FailureReport, reportFailure } from './load';
import { isOpen } from './queue/outcome';
import { lookFor, sendingFor } from './sending';
import { lineOf, type Topic } from './topics';
import { isSessionOver } from './transport/failureText';
import { PatientLeft } from './transport/openRequests';
import { withTimeout } from './transport/request';

/**
 * 'unanswered': nobody knows whether the back end has it. 'offline' and 'busy': it has not even begun, in the second case
 * as `when` has said no. After 'patientLeft' nothing of it concerns whoever is there now.
 */
export type Outcome = 'taken' | 'refused' | 'unanswered' | 'offline' | 'busy' | 'patientLeft';

declare module '#/store/store' {
  interface ActionFields {
    /** Told of every write, so that no slice needs an action of its own for it. */
    'API::SESSION_REFUSED': { error: unknown };
  }
}

interface Write<T> extends FailureReport {
  topic: Topic;
  /** Asked at once, so that a second tap finds the first one under way. */
  when?(state: AppState): boolean;
  promise?: PlainAction;
  /** What the request needs first. Whoever asked may leave meanwhile: then there is no request. */
  prepare?(state: AppState): Promise<unknown>;
  /** Sees in the state what the write before it has changed. It can't load its own topic, which waits for it. */
  request(state: AppState): Promise<T>;
  /**
   * Asks the back end whether it has exactly this: what was sent is known by all of its content, never by its kind alone
   * ("an order", "this visit's answers"), since the patient may have changed it between two tries. What it finds counts as
   * the answer. Asked after a lost answer, and from then on before each write of the topic.
   */
  findSent?(state: AppState): Promise<T | undefined>;
  resolve?(answer: T, state: AppState): PlainAction;
  /** Also ends the flag of a write whose session has ended while the patient's data stays: 'patientLeft'. */
  reject?(error: unknown, outcome: Outcome): PlainAction;
  /** Shows what holds now, once an answer has been lost. */
  reload?(): Thunk;
}

/** The patient is waiting by now. */
const LONGEST_SEARCH = 5000;

/**
 * One change that the patient makes, sent once: PROMISE, then RESOLVE or REJECT with the failure event. Those of a topic
 * go out one after the other, and no load of the topic that was asked before a change undoes it. What must survive the
 * app, or wait for the network, belongs in a queue instead.
 */
export const write =
  <T>(work: Write<T>): Thunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    const { topic, when, promise, request, findSent } = work;
    if (when && !when(getState())) return 'busy';
    if (!canLoad(getState())) return 'offline';
    const line = lineOf(getState, topic);
    const { isSamePatient, send } = sendingFor(getState);

    async function answer(): Promise<T> {
      const earlier = findSent && line.hasLost ? await lookFor(send(findSent)) : undefined;
      if (earlier !== undefined) return earlier;
      if (work.prepare) await send(work.prepare);
      try {
        return await send(request);
      } catch (error) {
        if (!findSent || !isOpen(error) || !isSamePatient()) throw error;
        const found = await withTimeout(() => send(findSent), LONGEST_SEARCH).catch(() => undefined);
        if (found === undefined) throw error;
        return found;
      }
    }

    async function carryOut(before: Promise<unknown>[]): Promise<Outcome> {
      await Promise.allSettled(before);
      let outcome: Outcome = 'taken';
      try {
        const reply = await answer();
        if (!isSamePatient()) return 'patientLeft';
        if (work.resolve) dispatch(work.resolve(reply, getState()));
      } catch (error) {
        if (!isSamePatient()) return 'patientLeft';
        outcome = outcomeOf(error);
        reportFailure(work, error);
        if (work.reject) dispatch(work.reject(error, outcome));
        if (isSessionOver(error)) dispatch({ type: 'API::SESSION_REFUSED', error });
      }
      line.hasLost ||= outcome === 'unanswered';
      return outcome;
    }

    line.changes += 1;
    if (promise) dispatch(promise);
    const done = carryOut([...line.writes]);
    line.writes.add(done);
    const outcome = await done.finally(() => {
      line.writes.delete(done);
      line.changes += 1;
    });
    if (line.hasLost && isSamePatient() && work.reload) void dispatch(work.reload());
    return outcome;
  };

function outcomeOf(error: unknown): Outcome {
  if (error instanceof PatientLeft) return 'patientLeft';
  return isOpen(error) ? 'unanswered' : 'refused';
}
