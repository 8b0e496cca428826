import { useEffect, useRef } from 'react';

/** Runs the work that was given last, once no more has been given for `wait` milliseconds. */
export function useTrailingEdge(wait: number) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return (work: () => void) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(work, wait);
  };
}
