// What the food diary and the symptom log have in common: entries that wait on the phone, and pages of loaded ones.
import type { EntryProgress } from '#/api/records/logRecords';
import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';

export const PAGE_SIZE = 10;

export interface JournalEntry extends EntryProgress {
  id?: string;
  tempId?: string;
  createdAt: number;
}

export interface PageData {
  total?: number;
  page?: number;
  lastPage?: number;
}

export interface Paging {
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  loadingMore: boolean;
  loadMoreError: unknown;
  paginationData: PageData & { hasNext: boolean };
}

export const NOTHING_LOADED: Paging = {
  lastLoadTime: null,
  loading: false,
  loadError: null,
  loadingMore: false,
  loadMoreError: null,
  paginationData: { hasNext: false },
};

/** The names that a slice gives its four collections. */
interface Fields<State> {
  waitingIds: keyof State;
  waiting: keyof State;
  ids: keyof State;
  held: keyof State;
}

const unique = (ids: string[]) => [...new Set(ids)];

/** The steps of a journal's reducer, and its selectors. */
export function createJournal<State extends Paging, Entry extends JournalEntry>(
  sliceOf: (state: AppState) => State,
  fields: Fields<State>,
) {
  type ById = Record<string, Entry>;
  const waitingIdsOf = (state: State) => state[fields.waitingIds] as string[];
  const waitingOf = (state: State) => state[fields.waiting] as ById;
  const idsOf = (state: State) => state[fields.ids] as string[];
  const heldOf = (state: State) => state[fields.held] as ById;
  const listOf = (ids: string[], entries: ById) => ids.flatMap((id) => entries[id] ?? []);

  /** Another phone's new entries push known ones onto the next page: after it may come another, though few were new. */
  const nextPage = (state: State) =>
    Math.max(Math.floor(idsOf(state).length / PAGE_SIZE), state.paginationData.page ?? 0) + 1;

  const withWaiting = (state: State, entries: Entry[]): State => {
    const waiting = Object.fromEntries(entries.map((entry) => [entry.tempId, entry]));
    return { ...state, [fields.waiting]: waiting, [fields.waitingIds]: Object.keys(waiting) };
  };
  const queueOf = (state: State) => listOf(waitingIdsOf(state), waitingOf(state));
  const withHeld = (state: State, id: string, entry: Partial<Entry>): State => ({
    ...state,
    [fields.held]: { ...heldOf(state), [id]: entry },
  });

  function withPage(state: State, before: string[], held: ById, entries: Entry[], page: PageData): State {
    const loaded = Object.fromEntries(entries.map((entry) => [entry.id, entry]));
    const ids = unique([...before, ...entries.flatMap(({ id }) => id ?? [])]);
    const paginationData = { ...page, hasNext: entries.length > 0 && (page.total ?? 0) > ids.length };
    return { ...state, [fields.ids]: ids, [fields.held]: { ...held, ...loaded }, paginationData };
  }

  const dequeued = (state: State, tempId: string) =>
    withWaiting(
      state,
      queueOf(state).filter((entry) => entry.tempId !== tempId),
    );

  const all = createSelector(
    [
      (state) => waitingIdsOf(sliceOf(state)),
      (state) => waitingOf(sliceOf(state)),
      (state) => idsOf(sliceOf(state)),
      (state) => heldOf(sliceOf(state)),
    ],
    (waitingIds, waiting, ids, held) =>
      [...listOf(waitingIds, waiting), ...listOf(ids, held)].sort((one, other) => other.createdAt - one.createdAt),
  );

  return {
    loadBegun: (state: State): State => ({ ...state, loading: true, loadError: null }),
    loaded(state: State, entries: Entry[], page: PageData): State {
      const first = withPage(state, [], {}, entries, { ...page, page: 1 });
      return { ...first, loading: false, loadingMore: false, lastLoadTime: Date.now() };
    },
    loadFailed: (state: State, loadError: unknown): State => ({ ...state, loading: false, loadError }),

    moreBegun: (state: State): State => ({ ...state, loadingMore: true, loadMoreError: null }),
    nextPage,
    /** `asked` is the page's number: the list may have been loaded anew since, and those between would be missing. */
    moreLoaded: (state: State, entries: Entry[], page: PageData, asked: number): State =>
      asked > nextPage(state)
        ? state
        : { ...withPage(state, idsOf(state), heldOf(state), entries, { ...page, page: asked }), loadingMore: false },
    moreFailed: (state: State, loadMoreError: unknown): State => ({ ...state, loadingMore: false, loadMoreError }),

    /** An entry that isn't held gets a place, but doesn't join the list. */
    singleBegun: (state: State, id: string) =>
      withHeld(state, id, { ...heldOf(state)[id], id, loading: true, loadError: null }),
    singleLoaded: withHeld,
    singleFailed: (state: State, id: string, loadError: unknown) =>
      withHeld(state, id, { ...heldOf(state)[id], id, loading: false, loadError }),

    withWaiting,
    queued: (state: State, entry: Entry) => withWaiting(state, [...queueOf(state), entry]),
    dequeued,
    changedInQueue: (state: State, tempId: string, changes: Partial<JournalEntry>) =>
      waitingOf(state)[tempId]
        ? withWaiting(
            state,
            queueOf(state).map((entry) => (entry.tempId === tempId ? { ...entry, ...changes } : entry)),
          )
        : state,
    /** It keeps its temporary id until the back end's copy comes, so that a page that shows it still finds it. */
    accepted(state: State, id: string, sent: Entry): State {
      const { submitting, tried, error, uploadJobId, loading, ...entry } = sent;
      return {
        ...withHeld(dequeued(state, sent.tempId ?? ''), id, { ...entry, id } as Entry),
        [fields.ids]: unique([id, ...idsOf(state)]),
      };
    },

    /** Oldest first. */
    waiting: (state: AppState) => queueOf(sliceOf(state)),
    /** In the queue, or accepted since. */
    withTempId: (state: AppState, tempId: string): Entry | undefined =>
      waitingOf(sliceOf(state))[tempId] ??
      Object.values(heldOf(sliceOf(state))).find((entry) => entry.tempId === tempId),
    /** Newest first; of two at one time the waiting one. */
    all,
    last: (state: AppState): Entry | null => all(state)[0] ?? null,
    notSync: (state: AppState) => waitingIdsOf(sliceOf(state)).length > 0,
  };
}

/** The product back end keeps no milliseconds. */
const secondOf = ({ createdAt }: JournalEntry) => Math.floor(createdAt / 1000);

/** The id under which the back end holds an entry whose answer was lost. Its list is read back to the entry's time. */
export async function findInPages<Entry extends JournalEntry>(
  sent: Entry,
  pageOf: (page: number) => Promise<Entry[]>,
  isSame: (held: Entry) => boolean,
): Promise<string | undefined> {
  for (let page = 1; ; page += 1) {
    const entries = await pageOf(page);
    const found = entries.find((held) => secondOf(held) === secondOf(sent) && isSame(held));
    if (found || entries.length < PAGE_SIZE || entries.some((held) => secondOf(held) < secondOf(sent))) {
      return found?.id;
    }
  }
}
