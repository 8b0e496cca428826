// biome-ignore lint/style/noRestrictedImports: it holds for the whole app, dialogues included.
import { createContext, type ReactNode, useContext, useInsertionEffect, useState, useSyncExternalStore } from 'react';

/** Where the requests of the views beneath go, and in whose session. */
export interface RequestContext {
  readonly url: string;
  readonly token: string;
  readonly isMock?: boolean;
}

export const ReqHookContext = createContext<RequestContext | null>(null);

export interface CacheEntry {
  readonly typeName: string;
  readonly params?: unknown;
  readonly id?: string | number;
}
type CacheMap = ReadonlyMap<string, unknown>;
type IdCreator = (entry: CacheEntry) => string;
type ChangeListener = (values: CacheMap) => void;

export interface CacheWriter {
  readonly saveToCache: (entry: CacheEntry & { readonly value: unknown }) => void;
  /** Holds on to the key that the entry has now, for a value that comes later. */
  readonly entryFor: (entry: CacheEntry) => { readonly read: () => unknown; readonly save: (value: unknown) => void };
}
interface CacheReader {
  readonly values: CacheMap;
  readonly getFromCache: (entry: CacheEntry) => unknown;
}

// No JSON text starts with a dash and a letter, so absent parameters and null ones have different keys.
const NO_PARAMS = '-none';

export const defaultIdCreator: IdCreator = ({ typeName, params, id }) =>
  `${typeName}(${JSON.stringify(params) ?? NO_PARAMS})${id ? `:${id}` : ''}`;

class ResponseCache implements CacheWriter {
  private values: CacheMap = new Map();
  private readonly listeners = new Set<() => void>();

  constructor(
    private idCreator: IdCreator,
    private onChange?: ChangeListener,
  ) {}

  configure(idCreator: IdCreator, onChange?: ChangeListener) {
    this.idCreator = idCreator;
    this.onChange = onChange;
  }

  readonly entryFor: CacheWriter['entryFor'] = (entry) => {
    const key = this.idCreator(entry);
    return { read: () => this.values.get(key), save: (value) => this.save(key, value) };
  };

  readonly saveToCache: CacheWriter['saveToCache'] = ({ value, ...entry }) => this.save(this.idCreator(entry), value);

  readonly getValues = () => this.values;

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  private save(key: string, value: unknown) {
    this.values = new Map(this.values).set(key, value);
    this.onChange?.(this.values);
    for (const listener of this.listeners) listener();
  }
}

const CacheOptionContext = createContext<Partial<CacheWriter>>({});
const CacheValueContext = createContext<Partial<CacheReader>>({});

/** The side that saves. It never changes, so views that only save are not drawn again by a save. */
export const useCacheOptionContext = () => useContext(CacheOptionContext);

/** The side that reads. It changes with every save. */
export const useCache = () => useContext(CacheValueContext);

export const CacheValueContextProvider = ({ value, children }: { value: CacheReader; children?: ReactNode }) => (
  <CacheValueContext value={value}>{children}</CacheValueContext>
);

interface CacheProps {
  /** Builds the key of an entry; what was stored under another builder's keys is not found any more. */
  readonly idCreator?: IdCreator;
  readonly onChange?: ChangeListener;
  readonly children?: ReactNode;
}

/** Keeps the response bodies that the request hooks beneath it have asked to cache. */
export function CacheOptionContextProvider({ idCreator = defaultIdCreator, onChange, children }: CacheProps) {
  const [cache] = useState(() => new ResponseCache(idCreator, onChange));
  useInsertionEffect(() => cache.configure(idCreator, onChange));
  const values = useSyncExternalStore(cache.subscribe, cache.getValues, cache.getValues);
  return (
    <CacheOptionContext value={cache}>
      <CacheValueContextProvider value={{ values, getFromCache: (entry) => values.get(idCreator(entry)) }}>
        {children}
      </CacheValueContextProvider>
    </CacheOptionContext>
  );
}
