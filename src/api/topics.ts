import type { AppState } from '#/store/store';
import { samePatient } from './transport/openRequests';

/** What the back end keeps for the patient, as loads and writes share it. */
export type Topic =
  | 'articles'
  | 'classes'
  | 'consent'
  | 'customization'
  | 'devices'
  | 'doses'
  | 'insurance'
  | 'meals'
  | 'orders'
  | 'profile'
  | 'programs'
  | 'readings'
  | 'reports'
  | 'rewards'
  | 'screening'
  | 'symptoms'
  | 'tips';

interface Line {
  /** Grows when a write begins and when it ends, and with each entry that a queue has got through. */
  changes: number;
  /** The writes that are under way or wait for their turn. */
  writes: Set<Promise<unknown>>;
  /** The rounds of queues that are under way. */
  rounds: Set<Promise<unknown>>;
  /** The fate of a write is unknown: the next one may be there already. */
  hasLost: boolean;
}

interface Lines {
  areTheirs(): boolean;
  byTopic: Map<Topic, Line>;
}

/** One set for each run of the app. */
const linesOf = new WeakMap<() => AppState, Lines>();

/** A patient who has left leaves no line behind: the next one waits for nothing of theirs. */
export function lineOf(getState: () => AppState, topic: Topic): Line {
  let lines = linesOf.get(getState);
  if (!lines?.areTheirs()) {
    lines = { areTheirs: samePatient(), byTopic: new Map() };
    linesOf.set(getState, lines);
  }
  const line = lines.byTopic.get(topic) ?? { changes: 0, writes: new Set(), rounds: new Set(), hasLost: false };
  lines.byTopic.set(topic, line);
  return line;
}

/** What has been asked before now may be too old. */
export const countChange = (getState: () => AppState, topic: Topic) => {
  lineOf(getState, topic).changes += 1;
};

/** While a queue sends, loads of its topic wait before they ask again. */
export function announceRounds(getState: () => AppState, topic: Topic, ended: Promise<unknown>) {
  const { rounds } = lineOf(getState, topic);
  const forget = () => void rounds.delete(ended);
  rounds.add(ended);
  ended.then(forget, forget);
}
