import type { Action, AppState, Dispatch, PlainAction, Thunk } from '#/store/store';
import { lookFor, sendingFor, whenTryIsStored } from '../sending';
import { announceRounds, countChange, type Topic } from '../topics';
import { isUnanswered } from './outcome';

/** A queue's entries lie in a persisted slice. The slice says where, how one is sent, and what its reducer is told. */
interface QueueOf<T, A> {
  /** Loads of the topic that were asked before an entry was sent are asked again. */
  topic?: Topic;
  /** What waits, the next one first. */
  waiting(state: AppState): T[];
  /** Entries that go out only when `start` names them. */
  heldBack?(state: AppState): T[];
  keyOf(entry: T): string;
  /** May take several steps. What it throws is the entry's failure. */
  send(entry: T, state: AppState, dispatch: Dispatch): Promise<A>;
  /**
   * Asks the back end for an entry whose earlier try may have arrived; what it finds counts as the answer. It's asked for
   * entries with `tried`, which the reducer sets on `promise`: the queue has that stored before the entry goes out.
   */
  findSent?(entry: T, state: AppState): Promise<A | undefined>;
  /** An entry is stored before it goes out, as always with `findSent`. */
  storesFirst?: boolean;
  promise?(entry: T): PlainAction;
  /** After it the entry no longer waits, unless it has changed since: then it goes out again. */
  resolve(entry: T, answer: A): PlainAction;
  reject?(entry: T, error: unknown): PlainAction;
  /** In place of `resolve` when the patient's data has left the slices meanwhile. Only for work that is filed away. */
  resolveLate?(entry: T, answer: A): PlainAction;
  /** Milliseconds that `send` may take. */
  longestWait?: number;
}

/** What comes out of the storage may have been sent while the phone was too full to note it. */
export const outOfStorage = <T extends { tried?: boolean | 'perhaps' }>(entry: T): T => ({
  tried: 'perhaps',
  ...entry,
});

type Outcome = 'taken' | 'refused' | 'unanswered' | 'patientLeft';

/** In so many rounds an entry without an answer ends the round, for the order's sake. It holds up nobody for good. */
const PATIENT_ROUNDS = 2;

/** An expired session refuses everything until the patient has signed in again. */
export const canSend = ({ auth, netInfo }: AppState) =>
  auth.isLoggedIn && !auth.sessionExpiredModalVisible && netInfo.isConnected;

/** After these, what waits may have become free to go. The last but one follows every sign-in. */
export const freesQueues = (action: Action) =>
  action.type === 'APP::READY' ||
  action.type === 'APP_STATE::APP_CAME_TO_FOREGROUND' ||
  action.type === 'NET_INFO::CONNECTION_RENEWED' ||
  action.type === 'MEASUREMENTS::INITIALIZE' ||
  (action.type === 'NET_INFO::CONNECTION_CHANGE' && action.isConnected);

async function sendOne<T extends object, A>(
  queue: QueueOf<T, A>,
  entry: T,
  dispatch: Dispatch,
  getState: () => AppState,
): Promise<Outcome> {
  const { findSent, storesFirst = Boolean(findSent) } = queue;
  const { isSamePatient, send } = sendingFor(getState, queue.longestWait);
  const search = async () => findSent && send((state) => findSent(entry, state));
  const tried = 'tried' in entry && entry.tried;

  // Most of what may have gone hasn't: it doesn't wait for a search that gets no answer. It's `tried` only after that, or
  // an app that is killed during the search would wait for the next one.
  let answer = tried === 'perhaps' ? await search().catch(() => undefined) : undefined;
  if (queue.promise && isSamePatient()) dispatch(queue.promise(entry));
  try {
    if (tried === true) answer = await lookFor(search());
    if (storesFirst && answer === undefined) await dispatch(whenTryIsStored());
    answer ??= await send((state) => queue.send(entry, state, dispatch));
  } catch (error) {
    if (!isSamePatient()) return 'patientLeft';
    if (queue.reject) dispatch(queue.reject(entry, error));
    return isUnanswered(error) ? 'unanswered' : 'refused';
  }
  if (isSamePatient()) {
    dispatch(queue.resolve(entry, answer));
    return 'taken';
  }
  if (queue.resolveLate) dispatch(queue.resolveLate(entry, answer));
  return 'patientLeft';
}

interface Line {
  rounds?: Promise<void>;
  busy: boolean;
  /** How many rounds in a row an entry has got no answer, by its key. */
  unanswered: Map<string, number>;
  /** A round asked for during another one, as the connection may have come back since. Lists what it begins with. */
  nextRound?: string[];
}

/**
 * Sends what waits, one at a time, in rounds. A round tries each entry once: what the back end refuses stays and holds
 * up nothing behind it; without an answer the round ends, unless that entry has ended others before. Failed entries go
 * out again in the next round.
 */
export function createQueue<T extends object, A = unknown>(queue: QueueOf<T, A>) {
  const { waiting, heldBack, keyOf } = queue;
  /** One for each run of the app. */
  const lines = new WeakMap<() => AppState, Line>();
  const lineOf = (getState: () => AppState) => {
    const line = lines.get(getState) ?? { busy: false, unanswered: new Map<string, number>() };
    lines.set(getState, line);
    return line;
  };

  const entryWith = (state: AppState, key: string) =>
    [...waiting(state), ...(heldBack?.(state) ?? [])].find((entry) => keyOf(entry) === key);

  async function round(first: string[], dispatch: Dispatch, getState: () => AppState) {
    const failed = new Set<string>();
    const { unanswered } = lineOf(getState);
    while (canSend(getState())) {
      const named = first.shift();
      const entry =
        named === undefined
          ? waiting(getState()).find((each) => !failed.has(keyOf(each)))
          : entryWith(getState(), named);
      if (!entry && named === undefined) return;
      if (!entry) continue;
      const outcome = await sendOne(queue, entry, dispatch, getState);
      if (queue.topic) countChange(getState, queue.topic);
      const key = keyOf(entry);
      if (outcome === 'refused' || outcome === 'unanswered') failed.add(key);
      const rounds = outcome === 'unanswered' ? (unanswered.get(key) ?? 0) + 1 : 0;
      unanswered.set(key, rounds);
      if (rounds > 0 && rounds <= PATIENT_ROUNDS && first.length === 0) return;
    }
  }

  async function rounds(line: Line, dispatch: Dispatch, getState: () => AppState) {
    line.busy = true;
    try {
      while (line.nextRound) {
        const first = line.nextRound;
        line.nextRound = undefined;
        await round(first, dispatch, getState);
      }
    } finally {
      line.busy = false;
    }
  }

  /**
   * Starts a round, now or after the present one. The entries whose keys `first` lists are tried first, whatever
   * happens to the others. Gives the rounds' end when they start now.
   */
  const start =
    (first: string[] = []): Thunk<Promise<void> | undefined> =>
    (dispatch, getState) => {
      if (!canSend(getState()) || (first.length === 0 && waiting(getState()).length === 0)) return undefined;
      const line = lineOf(getState);
      line.nextRound = [...new Set([...(line.nextRound ?? []), ...first])];
      if (line.busy) return undefined;
      line.rounds = rounds(line, dispatch, getState);
      if (queue.topic) announceRounds(getState, queue.topic, line.rounds);
      return line.rounds;
    };

  return {
    start,
    /** For the slice's reducer, with every action: starts a round at start-up, sign-in, network and foreground. */
    wakeOn(action: Action) {
      if (freesQueues(action)) action.asyncDispatch(start());
    },
    isBusy: (): Thunk<boolean> => (_, getState) => lineOf(getState).busy,
    /** Settles when nothing is on its way any more. */
    rest: (): Thunk<Promise<void>> => async (_, getState) => lineOf(getState).rounds,
  };
}
