import { useRef } from 'react';

/** Of taps that follow each other within the given milliseconds, only the first does its work. */
export function useFirstTap(pause: number) {
  const lastTap = useRef(Number.NEGATIVE_INFINITY);
  return (work: () => void) => {
    const isFirst = Date.now() - lastTap.current >= pause;
    lastTap.current = Date.now();
    if (isFirst) work();
  };
}
