import { canReload } from './browserWindow';
import { getRandomBytes } from './random';

const LOCK = 'halvora';
/** Names the tab that has the app. Its storage can be asked at any moment, and browsers without locks have it too. */
const HOLDER = 'halvora:tab';

/** The lock of a page that is loaded anew outlives it for a moment. */
const PATIENCE = 1000;

const tab = getRandomBytes(16).join('-');
const patience = new AbortController();
const watchers = new Set<() => void>();

let turn: 'to come' | 'here' | 'elsewhere' = 'to come';
/** What this page knows of the stored state is old. */
let hasLost = false;
let asked: Promise<boolean>;
let begin = () => {};
let taking: Promise<boolean> | undefined;

/** A browser may be set to refuse a page all storage. */
export function canStore() {
  try {
    return Boolean(localStorage);
  } catch {
    return false;
  }
}

function holder() {
  try {
    return localStorage.getItem(HOLDER);
  } catch {
    return null;
  }
}

function sign() {
  try {
    localStorage.setItem(HOLDER, tab);
  } catch {
    // A full storage: nobody's name is as good as this one's.
    localStorage.removeItem(HOLDER);
  }
}

export const hasTurn = () => [tab, null].includes(holder());
export const isElsewhere = () => turn === 'elsewhere';

export function watchTurn(onChange: () => void) {
  watchers.add(onChange);
  return () => void watchers.delete(onChange);
}

function change(to: typeof turn) {
  turn = to;
  for (const tell of watchers) tell();
}

function lose() {
  if (turn !== 'here') return;
  hasLost = true;
  change('elsewhere');
}

const notice = () => void (hasTurn() || lose());

/** Keeps the lock until the page goes or another tab takes it. Gives false when the wait for it has been ended. */
const hold = (options: LockOptions) =>
  new Promise<boolean>((resolve) => {
    if (!navigator.locks) return resolve(true);
    const keep = () => {
      resolve(true);
      return new Promise<never>(() => {});
    };
    navigator.locks.request(LOCK, options, keep).catch(() => {
      resolve(false);
      lose();
    });
  });

export function askForTurn() {
  asked = hold({ signal: patience.signal });
  addEventListener('storage', notice);
  // A tab that was frozen looks before anything else in it wakes.
  for (const waking of ['visibilitychange', 'resume']) document.addEventListener(waking, notice, true);
}

/** Settles when this tab has the app, which may take until the patient wants it here. */
export async function untilTurn() {
  const ending = setTimeout(() => patience.abort(), PATIENCE);
  const isFree = (await asked) && canStore();
  clearTimeout(ending);
  if (!isFree) {
    change('elsewhere');
    await new Promise<void>((resolve) => {
      begin = resolve;
    });
  }
  sign();
  change('here');
}

async function take() {
  // This page must start anew, and the other one must not end for one that can't.
  if (hasLost && !(await canReload())) return false;
  await hold({ steal: true });
  sign();
  if (hasLost) location.reload();
  else begin();
  return true;
}

/** Takes the app from the tab that has it. Gives false when this page would need the network for that. */
export function takeTurn() {
  taking ??= take().finally(() => {
    taking = undefined;
  });
  return taking;
}
