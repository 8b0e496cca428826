import { type Storage, storage } from '#/platform/storage';
import { hasTurn } from '#/platform/tabTurn';
import type { AppState, Store, Thunk } from './store';

export const PERSISTED_KEYS = [
  'auth',
  'rememberMe',
  'userDevices',
  'unitSelection',
  'notifications',
  'foodDiary',
  'symptomLog',
  'measurements',
  'carePlan',
  'measureForm',
  'thresholds',
  'tasks',
  'userProfile',
  'chart',
  'chat',
  'photo',
  'takeMedications',
  'appRating',
  'videoMeeting',
  'authorityStatus',
  'orderSupplies',
  'exercise',
  'appOnboarding',
  'tips',
  'selfAssignment',
  'onlineClass',
  'challenge',
  'points',
  'insuranceCard',
  'mhr',
  'functionality',
  'appDownloadCheck',
] as const satisfies (keyof AppState)[];

export type PersistedKey = (typeof PERSISTED_KEYS)[number];
export type Stored = Partial<Pick<AppState, PersistedKey>>;

/** What lies in plain storage of a slice, and what is added back when it is read. */
export interface Vault {
  /** The slice without its secrets. */
  conceal<K extends PersistedKey>(key: K, slice: AppState[K], state: AppState): unknown;
  /** Stores what `conceal` leaves out of the session. */
  keepSecrets?(auth: AppState['auth']): Promise<void>;
  /**
   * Puts the secrets back; may drop a slice that cannot live without them. `unread` names the slices that couldn't be
   * read and aren't written in this run; the vault may add to it.
   */
  reveal(stored: Stored, unread: Set<PersistedKey>): Promise<Stored>;
  /** The readings of a run that couldn't read the earlier ones, together with those. */
  joinReadings?(earlier: unknown, later: unknown): unknown;
}

export interface Persistor {
  /** Settles when all that has changed so far is written, or has failed to be, and tells which. */
  flush(): Promise<boolean>;
  stop(): void;
}

const persistors = new WeakMap<Store['getState'], Persistor>();

/** The store's `flush`. Gives nothing before the restore. */
export const whenStored = (): Thunk<Promise<boolean> | undefined> => (_, getState) => persistors.get(getState)?.flush();

const storageKey = (key: PersistedKey) => `halvora:${key}`;
/** New readings must be kept even while the stored ones can't be read, and so can't be replaced. */
const READINGS_ASIDE = 'halvora:measurements:aside';

const READ_PAUSES = [50, 250, 1000];
const WRITE_PAUSE = 3000;

export const UNREAD = Symbol('unread');

/** A stored record. A failed read may be the matter of a moment and is tried again; damage counts as nothing stored. */
export async function readRecord(from: Storage, key: string, pauses = READ_PAUSES): Promise<unknown> {
  let text: string | null;
  try {
    text = await from.getItem(key);
  } catch (error) {
    console.warn('restore', key, error);
    if (pauses.length === 0) return UNREAD;
    await new Promise((resolve) => setTimeout(resolve, pauses[0]));
    return readRecord(from, key, pauses.slice(1));
  }
  try {
    return text === null ? undefined : JSON.parse(text);
  } catch {
    // The parser's words quote the text, which may be a secret.
    console.warn('restore', key, 'damaged');
    return undefined;
  }
}

async function readAll(vault: Vault) {
  const keys = [READINGS_ASIDE, ...PERSISTED_KEYS.map(storageKey)];
  const [aside, ...records] = await Promise.all(keys.map((key) => readRecord(storage, key)));
  const unread = new Set(PERSISTED_KEYS.filter((_, index) => records[index] === UNREAD));
  const found: Partial<Record<PersistedKey, unknown>> = Object.fromEntries(
    PERSISTED_KEYS.map((key, index) => [key, records[index]]).filter(
      ([, each]) => each !== undefined && each !== UNREAD,
    ),
  );
  const stored = { ...found };
  const writesAside = aside !== UNREAD && unread.delete('measurements');
  const hasAside = aside !== UNREAD && aside !== undefined;
  try {
    if (hasAside) found.measurements = vault.joinReadings?.(found.measurements, aside) ?? aside;
    return { payload: await vault.reveal(found as Stored, unread), stored, unread, writesAside, hasAside };
  } catch (error) {
    console.warn('restore', error);
    return { payload: {}, stored, unread: new Set(PERSISTED_KEYS), writesAside, hasAside };
  }
}

function createWriter(store: Store, vault: Vault, start: Awaited<ReturnType<typeof readAll>>, mayWrite: () => boolean) {
  const { stored, unread, writesAside } = start;
  let isAsideLeft = start.hasAside && !writesAside;
  let written: Partial<Record<PersistedKey, unknown>> = {};
  let patient: unknown;

  async function writeSlice(key: PersistedKey, state: AppState) {
    const text = JSON.stringify(vault.conceal(key, state[key], state));
    // A cheap phone needs seconds to write all slices anew at each start, and what waits to be sent waits for that.
    const isStored = text === JSON.stringify(stored[key]);
    delete stored[key];
    const place = key === 'measurements' && writesAside ? READINGS_ASIDE : storageKey(key);
    const writes = isStored ? [] : [storage.setItem(place, text)];
    if (key === 'auth' && vault.keepSecrets) writes.push(vault.keepSecrets(state.auth));
    for (const outcome of await Promise.allSettled(writes)) if (outcome.status === 'rejected') throw outcome.reason;
    if (key !== 'measurements' || !isAsideLeft) return;
    await storage.removeItem(READINGS_ASIDE);
    isAsideLeft = false;
  }

  /** Writes what has changed, and tells whether all went well. */
  return async () => {
    const state = store.getState();
    // A new session takes the place of whatever one there was.
    if (state.auth?.isLoggedIn) unread.delete('auth');
    // Stored slices say whose they are.
    if (patient !== state.auth?.lastLoggedInUserId) written = {};
    patient = state.auth?.lastLoggedInUserId;

    const failed = new Set<PersistedKey>();
    for (const key of PERSISTED_KEYS) {
      if (!mayWrite()) return false;
      if (state[key] === written[key] || unread.has(key)) continue;
      // The stored form has the only copy of a reading until the stored buffer has it.
      if (key === 'measureForm' && (failed.has('measurements') || unread.has('measurements'))) continue;
      // Likewise a photo leaves its stored queue only when the chat has stored its message.
      if (key === 'photo' && (failed.has('chat') || unread.has('chat'))) continue;
      try {
        await writeSlice(key, state);
        written[key] = state[key];
      } catch (error) {
        console.warn('persist', key, error);
        delete written[key];
        failed.add(key);
      }
    }
    return failed.size === 0;
  };
}

/**
 * Restores the persisted slices with one action, then keeps them written. Nothing is written before the restore has
 * ended, nor over what it couldn't read. A failed write is tried again with the next action (going to the background is
 * one) and after a pause. `onRestored` runs in every case, and hears which slices couldn't be read.
 */
export function persistStore(store: Store, vault: Vault, onRestored: (unread: Set<PersistedKey>) => void): Persistor {
  let write: (() => Promise<boolean>) | undefined;
  let pending = Promise.resolve(true);
  let keepsReadings = false;
  let scheduled = false;
  let isStopped = false;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let unsubscribe = () => {};

  const schedule = () => {
    if (scheduled) return;
    scheduled = true;
    pending = pending.then(async () => {
      scheduled = false;
      clearTimeout(retry);
      const isWritten = (await write?.()) ?? false;
      if (write && !isWritten) retry = setTimeout(schedule, WRITE_PAUSE);
      return isWritten;
    });
  };

  const persistor: Persistor = {
    flush: async () => {
      schedule();
      return (await pending) && keepsReadings;
    },
    stop: () => {
      isStopped = true;
      unsubscribe();
      write = undefined;
      clearTimeout(retry);
    },
  };

  void readAll(vault).then((start) => {
    if (isStopped) return;
    store.dispatch({ type: 'persist/REHYDRATE', payload: start.payload });
    // The tab that has taken over has read what is stored.
    write = createWriter(store, vault, start, () => !isStopped && hasTurn());
    keepsReadings = !start.unread.has('measurements');
    persistors.set(store.getState, persistor);
    unsubscribe = store.subscribe(schedule);
    schedule();
    onRestored(start.unread);
  });
  return persistor;
}
