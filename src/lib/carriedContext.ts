// biome-ignore lint/style/noRestrictedImports: the one place that makes them.
import { type Context, createContext as create } from 'react';

const made: Context<unknown>[] = [];

/**
 * The app makes its contexts here. A dialogue is drawn above the pages, out of reach of the one that it belongs to:
 * `SafeModal` carries these along, whichever they are.
 */
export function createContext<T>(initial: T): Context<T> {
  const context = create(initial);
  made.push(context as Context<unknown>);
  return context;
}

export const madeContexts = (): readonly Context<unknown>[] => made;
