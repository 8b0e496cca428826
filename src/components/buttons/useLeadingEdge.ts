import { useRef } from 'react';

/**
 * Says yes to a call that no other one came before within `gap` milliseconds, as to the first tap of a quick row.
 * Calls under different names don't hold each other up.
 */
export function useLeadingEdge(gap: number): (name?: string) => boolean {
  const lastCalls = useRef<Record<string, number>>({});
  return (name = '') => {
    const now = performance.now();
    const isFirst = now - (lastCalls.current[name] ?? Number.NEGATIVE_INFINITY) >= gap;
    lastCalls.current[name] = now;
    return isFirst;
  };
}
