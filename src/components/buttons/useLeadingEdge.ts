import { useRef } from 'react';

/** Says yes to a call that no other one came before within `gap` milliseconds, as to the first tap of a quick row. */
export function useLeadingEdge(gap: number): () => boolean {
  const lastCall = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const now = performance.now();
    const isFirst = now - lastCall.current >= gap;
    lastCall.current = now;
    return isFirst;
  };
}
