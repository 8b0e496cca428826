/*
 * Checks the cache's keys, and the way of a value from the writing context through the provider to
 * the reading one. Hooks are rendered beneath a provider and saves run inside act, so the provider
 * has drawn again before a result is looked at. The listener mock, the last writer and the list of
 * found values are shared at module level.
 */
import { act, render, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { CacheOptionContextProvider, defaultIdCreator, useCache, useCacheOptionContext } from './context';

const onChange = jest.fn();
const wrapper = ({ children }: { children: ReactNode }) => (
  <CacheOptionContextProvider onChange={onChange}>{children}</CacheOptionContextProvider>
);

let writer: ReturnType<typeof useCacheOptionContext>;
/**
 * Gets one element per drawing of Reader, so the order of the list tells which drawing saw what.
 */
const found: unknown[] = [];
function Reader() {
  writer = useCacheOptionContext();
  found.push(useCache().getFromCache?.({ typeName: 'useX' }));
  return null;
}

test('an entry is known by its type, its parameters in their order, and its id', () => {
  const key = (params?: unknown, id?: string | number) => defaultIdCreator({ typeName: 'useX', params, id });
  expect(key({ a: 1, b: 2 })).toBe('useX({"a":1,"b":2})');
  expect(key(null, '7')).toBe('useX(null):7');
  expect(key({ a: 1 }, 0)).toBe(key({ a: 1 }, ''));
  // Five different keys: the two member orders, "-none" for absent parameters, null, and "" in its
  // JSON quotes.
  expect(new Set([key({ a: 1, b: 2 }), key({ b: 2, a: 1 }), key(undefined), key(null), key('')]).size).toBe(5);
});

test('saves made at once all hold, and an earlier map stays as it was', () => {
  const { result } = renderHook(() => ({ reader: useCache(), writer: useCacheOptionContext() }), { wrapper });
  const { reader, writer } = result.current;
  const entry = { typeName: 'useX', params: { id: 1 } };
  act(() => {
    writer.saveToCache?.({ ...entry, value: 'old' });
    writer.saveToCache?.({ ...entry, value: 'new' });
    writer.saveToCache?.({ typeName: 'useY', value: 'other' });
  });
  expect(result.current.reader.getFromCache?.(entry)).toBe('new');
  expect([...(result.current.reader.values ?? []).values()]).toEqual(['new', 'other']);
  // This reader was taken before the saves. Each save copies the map, so the old one stays empty.
  expect(reader.values?.size).toBe(0);
  expect(result.current.writer).toBe(writer);
  expect(onChange).toHaveBeenLastCalledWith(result.current.reader.values);
});

test('what was stored under other keys is not found, from the first drawing on', () => {
  const views = (session: string) => (
    <CacheOptionContextProvider idCreator={(entry) => session + defaultIdCreator(entry)}>
      <Reader />
    </CacheOptionContextProvider>
  );
  const { rerender } = render(views('first'));
  act(() => writer.saveToCache?.({ typeName: 'useX', value: 'mine' }));
  rerender(views('second'));
  // The third drawing already builds its key with "second" in front, while the value lies under
  // "first".
  expect(found).toEqual([undefined, 'mine', undefined]);
});

test('there is nothing to read or save with outside a provider', () => {
  expect(renderHook(() => [useCache(), useCacheOptionContext()]).result.current).toEqual([{}, {}]);
});
