import { storage } from '#/platform/storage';
import type { AppState, Store } from './store';

export const PERSISTED_KEYS = [
  'auth',
  'rememberMe',
  'userDevices',
  'unitSelection',
  'notifications',
  'foodDiary',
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

type PersistedKey = (typeof PERSISTED_KEYS)[number];
type Stored = Partial<Pick<AppState, PersistedKey>>;

/** What lies in plain storage of a slice, and what is added back when it is read. */
export interface Vault {
  /** The slice without its secrets. */
  conceal<K extends PersistedKey>(key: K, slice: AppState[K]): unknown;
  /** Puts the secrets back; may drop a slice that cannot live without them. */
  reveal(stored: Stored): Promise<Stored>;
}

export interface Persistor {
  /** Settles when all that has changed so far is written. */
  flush(): Promise<void>;
  stop(): void;
}

const storageKey = (key: PersistedKey) => `halvora:${key}`;

async function readSlice(key: PersistedKey): Promise<unknown> {
  try {
    const text = await storage.getItem(storageKey(key));
    return text === null ? undefined : JSON.parse(text);
  } catch (error) {
    // A slice that can't be read starts afresh; the others are not held back by it.
    console.warn('restore', key, error);
    return undefined;
  }
}

async function readAll(vault: Vault): Promise<Stored> {
  const values = await Promise.all(PERSISTED_KEYS.map(readSlice));
  const found = PERSISTED_KEYS.map((key, index) => [key, values[index]] as const).filter(
    ([, value]) => value !== undefined,
  );
  return vault.reveal(Object.fromEntries(found) as Stored);
}

/**
 * Restores the persisted slices with one action, then keeps them written. Nothing is written before the restore has
 * ended, so that initial states never replace what was stored. `onRestored` runs in every case.
 */
export function persistStore(store: Store, vault: Vault, onRestored: () => void): Persistor {
  const written: Partial<Record<PersistedKey, unknown>> = {};
  let pending: Promise<void> = Promise.resolve();
  let scheduled = false;
  let unsubscribe = () => {};

  const write = async () => {
    scheduled = false;
    const state = store.getState();
    for (const key of PERSISTED_KEYS) {
      const slice = state[key];
      if (slice === written[key]) continue;
      try {
        await storage.setItem(storageKey(key), JSON.stringify(vault.conceal(key, slice)));
        written[key] = slice;
      } catch (error) {
        // Stays marked as unwritten: the next change tries again.
        console.warn('persist', key, error);
      }
    }
  };
  const schedule = () => {
    if (scheduled) return;
    scheduled = true;
    pending = pending.then(write);
  };

  const restore = async () => {
    let payload: Stored = {};
    try {
      payload = await readAll(vault);
    } catch (error) {
      console.warn('restore', error);
    }
    store.dispatch({ type: 'persist/REHYDRATE', payload });
    unsubscribe = store.subscribe(schedule);
    schedule();
    onRestored();
  };
  void restore();

  return {
    flush: async () => {
      schedule();
      await pending;
    },
    stop: () => unsubscribe(),
  };
}
