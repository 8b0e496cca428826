import { GraphQLFailure } from '#/api/transport/graphqlRequest';
import { PatientLeft } from '#/api/transport/openRequests';
import { NoAnswer, withTimeout } from '#/api/transport/request';
import type { AppState, Dispatch, Thunk } from '#/store/store';

export type Outcome = 'taken' | 'refused' | 'unanswered';

/** Without a connection the next request would fail like this one; a refusal concerns only what was sent. */
export function outcomeOf(error: unknown): Outcome {
  const unanswered =
    error instanceof TypeError ||
    error instanceof NoAnswer ||
    error instanceof PatientLeft ||
    (error instanceof GraphQLFailure && error.networkError !== null && !error.networkError.statusCode);
  return unanswered ? 'unanswered' : 'refused';
}

/** The GraphQL form waits for ever; a lost request must not hold up all that comes after it. */
const LONGEST_WAIT = 60_000;

export const answerOf = async <T>(upload: Promise<T>) => {
  const [answer] = await Promise.allSettled([withTimeout(() => upload, LONGEST_WAIT)]);
  return answer;
};

/** An expired session refuses everything until the patient has signed in again. */
export const canSend = ({ auth, netInfo }: AppState) =>
  auth.isLoggedIn && !auth.sessionExpiredModalVisible && netInfo.isConnected;

interface Line<T> {
  /** What waits, the next one first. */
  waiting(state: AppState): T[];
  keyOf(item: T): string;
  /** Sends one item and enters the outcome into the state, which no longer holds as waiting what was taken. */
  send(item: T): Thunk<Promise<Outcome>>;
}

/**
 * Sends what waits, one at a time, in rounds. A round tries each item once: what the back end refuses stays and holds
 * up nothing behind it; without a connection the round ends.
 */
export function createUploadLine<T>({ waiting, keyOf, send }: Line<T>) {
  let busy = false;
  let rounds: Promise<void> | undefined;
  /** A round asked for during another one, as the connection may have come back since. Lists what it begins with. */
  let nextRound: T[] | undefined;

  async function run(dispatch: Dispatch, getState: () => AppState, first: T[]) {
    const failed = new Set<string>();
    const next = () => first.shift() ?? waiting(getState()).find((item) => !failed.has(keyOf(item)));
    for (let item = next(); item && canSend(getState()); item = next()) {
      const outcome = await dispatch(send(item));
      if (outcome !== 'taken') failed.add(keyOf(item));
      if (outcome === 'unanswered' && first.length === 0) return;
    }
  }

  async function runAll(dispatch: Dispatch, getState: () => AppState) {
    busy = true;
    try {
      while (nextRound) {
        const first = nextRound;
        nextRound = undefined;
        await run(dispatch, getState, first);
      }
    } finally {
      busy = false;
    }
  }

  return {
    isBusy: () => busy,
    /** Settles when nothing is on its way any more. */
    rest: async () => {
      if (busy) await rounds;
    },
    /** Starts a round, now or after the present one. What `first` lists is tried whatever happens to the others. */
    start:
      (first: T[] = []): Thunk<Promise<void> | undefined> =>
      (dispatch, getState) => {
        if (!canSend(getState()) || (first.length === 0 && waiting(getState()).length === 0)) return undefined;
        nextRound = [...(nextRound ?? []), ...first];
        if (busy) return undefined;
        rounds = runAll(dispatch, getState);
        return rounds;
      },
  };
}
