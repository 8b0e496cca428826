import { trackWithProperties } from '#/analytics/client';
import { PROPERTIES_FAILED_REASON } from '#/analytics/events';
import type { AppState, PlainAction, Thunk } from '#/store/store';
import { LONGEST_WAIT } from './sending';
import { lineOf, type Topic } from './topics';
import { samePatient } from './transport/openRequests';
import { withTimeout } from './transport/request';

const FRESH_FOR = 300_000;
const LONGEST_PAUSE = 5000;

/** Somebody is signed in and the phone is on line. */
export const canLoad = ({ auth, netInfo }: AppState) => auth.isLoggedIn && netInfo.isConnected;

/** Never loaded, or more than five minutes away: a clock that was ahead may have been set right since. */
export const isDue = (lastLoadTime: number | null | undefined) =>
  typeof lastLoadTime !== 'number' || Math.abs(Date.now() - lastLoadTime) > FRESH_FOR;

/** The usage event of a load or a write that has failed. */
export interface FailureReport {
  failureEvent?: string;
  /** What goes with it, where that isn't the reason alone. */
  failureProperties?(error: unknown): Record<string, unknown>;
}

export function reportFailure({ failureEvent, failureProperties }: FailureReport, error: unknown) {
  if (!failureEvent) return;
  trackWithProperties(failureEvent, failureProperties?.(error) ?? { [PROPERTIES_FAILED_REASON]: error });
}

interface Load<T> extends FailureReport {
  /** What the patient can change. No answer that is older than a change of the topic ever counts. */
  topic?: Topic;
  /** It starts without `canLoad`: just after the app's start the phone may not have reported its network yet. */
  ungated?: true;
  /** The slice's own conditions, such as "not loading, and due". */
  when?(state: AppState): boolean;
  promise?: PlainAction;
  request(state: AppState): Promise<T>;
  /** What it throws counts as the load's failure. */
  resolve(answer: T, state: AppState): PlainAction;
  reject?(error: unknown): PlainAction;
}

/** Waits for the topic's writes, and asks again when one has come in between. */
async function newest<T>(getState: () => AppState, topic: Topic, ask: () => Promise<T>): Promise<T> {
  const line = lineOf(getState, topic);
  const isSamePatient = samePatient();
  for (;;) {
    while (line.writes.size > 0) await Promise.allSettled(line.writes);
    const { changes } = line;
    const answer = await ask();
    if (changes === line.changes || !isSamePatient()) return answer;
    // Once after the last entry of a queue is enough, unless one of them hangs.
    await withTimeout(() => Promise.allSettled(line.rounds), LONGEST_PAUSE).catch(() => {});
  }
}

/**
 * One load from the back end: PROMISE, then RESOLVE or REJECT with the failure event. It starts only when `canLoad`, and
 * it always ends its flag, unless the patient's data has left the slices meanwhile: then they aren't its slices any more.
 */
export const load =
  <T>({ topic, ungated, when, promise, request, resolve, reject, ...report }: Load<T>): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!(ungated || canLoad(getState())) || (when && !when(getState()))) return;
    const isSamePatient = samePatient();
    if (promise) dispatch(promise);
    try {
      const ask = () => withTimeout(() => request(getState()), LONGEST_WAIT);
      const answer = await (topic ? newest(getState, topic, ask) : ask());
      if (isSamePatient()) dispatch(resolve(answer, getState()));
    } catch (error) {
      if (!isSamePatient()) return;
      reportFailure(report, error);
      if (reject) dispatch(reject(error));
    }
  };
