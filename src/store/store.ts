import { legacy_createStore as createStore } from 'redux';

/** The whole state. The reducer map adds a member for each slice. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface AppState {}

/** Each slice adds its actions here (`declare module '#/store/store'`), so every reducer knows the fields of all of them. */
export interface ActionFields {
  'persist/REHYDRATE': { payload: Partial<AppState> };
  'APP::INITIALIZE': {};
  'APP::MOUNT': {};
  'APP::READY': {};
  'APP::UNMOUNT': {};
}

/** What is dispatched: an action's type with its fields beside it. */
export type PlainAction = { [T in keyof ActionFields]: { type: T } & ActionFields[T] }[keyof ActionFields];

export type Thunk<R = unknown> = (dispatch: Dispatch, getState: () => AppState) => R;

export interface Dispatch {
  <R>(thunk: Thunk<R>): R;
  (action: PlainAction): void;
}

/** Queues follow-up work until the reducers are through with the present action; a later call dispatches at once. */
export type AsyncDispatch = (work: PlainAction | Thunk | (PlainAction | Thunk)[]) => void;

/** What a reducer receives. */
export type Action = {
  [T in keyof ActionFields]: { type: T; asyncDispatch: AsyncDispatch } & ActionFields[T];
}[keyof ActionFields];

export type Reducer<S> = (state: S | undefined, action: Action) => S;
type Reducers<S> = { [K in keyof S]: Reducer<S[K]> };

export interface Store<S = AppState> {
  dispatch: Dispatch;
  /** During a reducer pass this is the state as it was before the action. */
  getState(): S;
  subscribe(listener: () => void): () => void;
}

/** `createActions(['SHOW'], 'KEYBOARD')` gives `{ SHOW: 'KEYBOARD::SHOW' }`. */
export function createActions<const N extends readonly string[], P extends string>(
  names: N,
  prefix: P,
): { readonly [K in N[number]]: `${P}::${K}` };
export function createActions<const N extends readonly string[]>(names: N): { readonly [K in N[number]]: K };
export function createActions(names: readonly string[], prefix?: string) {
  const typeOf = (name: string) => (typeof prefix === 'string' ? `${prefix}::${name}` : name);
  return Object.freeze(Object.fromEntries(names.map((name) => [name, typeOf(name)])));
}

export interface RehydrateState {
  rehydrateComplete: boolean;
}

export const rehydrateReducer: Reducer<RehydrateState> = (state = { rehydrateComplete: false }, action) =>
  action.type === 'persist/REHYDRATE' ? { ...state, rehydrateComplete: true } : state;

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The stored record laid over a slice: fields that were not stored keep their present values. */
function restored<T>(current: T, stored: T | null | undefined): T {
  if (stored === undefined) return current;
  if (!isRecord(current)) return stored as T;
  // Every slice is a record; anything else in its place is damage.
  return isRecord(stored) ? { ...current, ...stored } : current;
}

/** Lets a slice restore itself, or lays the stored record over it. Damage in one record doesn't touch the others. */
function restoreSlice<S, K extends keyof S>(
  reduce: Reducer<S[K]>,
  before: S[K],
  action: Action,
  key: K,
  payload: Partial<S>,
) {
  try {
    const after = reduce(before, action);
    return after === before && Object.hasOwn(payload, key) ? restored(after, payload[key]) : after;
  } catch (error) {
    console.warn('restore', key, error);
    return before;
  }
}

/** Every reducer once, in the map's order, each on its own slice. */
function combine<S extends object>(reducers: Reducers<S>): Reducer<S> {
  const keys = Object.keys(reducers) as (keyof S)[];
  return (state, action) => {
    let next: S | undefined;
    for (const key of keys) {
      const before = state?.[key];
      const after =
        action.type === 'persist/REHYDRATE' && before !== undefined
          ? restoreSlice<S, keyof S>(reducers[key], before, action, key, action.payload as Partial<S>)
          : reducers[key](before, action);
      if (after !== before) {
        next ??= { ...state } as S;
        next[key] = after as S[keyof S];
      }
    }
    return next ?? (state as S);
  };
}

export function createStoreOf<S extends object>(reducers: Reducers<S>): Store<S> {
  const reduce = combine(reducers);
  // Reducers read other slices, which redux refuses while they run: they are given the state before the action.
  let beforePass: S | undefined;
  const container = createStore((state: S | undefined, action: { type: string }): S => {
    beforePass = state;
    try {
      return reduce(state, action as Action);
    } finally {
      beforePass = undefined;
    }
  });
  const getState = () => beforePass ?? container.getState();

  const dispatch = ((item: PlainAction | Thunk) => {
    if (typeof item === 'function') return item(dispatch, getState as unknown as () => AppState);
    const queue: (PlainAction | Thunk)[] = [];
    let passOver = false;
    const asyncDispatch: AsyncDispatch = (work) => {
      const items = Array.isArray(work) ? work : [work];
      if (passOver) for (const each of items) dispatch(each as PlainAction);
      else queue.push(...items);
    };
    container.dispatch({ ...item, asyncDispatch });
    passOver = true;
    for (const each of queue) dispatch(each as PlainAction);
  }) as Dispatch;

  return { dispatch, getState, subscribe: container.subscribe };
}

/** Settles with the store's next change: ask then whether it was the awaited one. */
export const nextChange = ({ subscribe }: Pick<Store<unknown>, 'subscribe'>) =>
  new Promise<void>((changed) => {
    const stop = subscribe(() => {
      stop();
      changed();
    });
  });
