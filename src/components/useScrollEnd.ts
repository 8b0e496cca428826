import { useEffect, useLayoutEffect, useRef } from 'react';
import type { NativeScrollEvent } from 'react-native';

const REST = 120;

/** A scroll handler that calls back once the list has come to rest. Not every browser tells that itself. */
export function useScrollEnd(onRest: (offset: NativeScrollEvent['contentOffset']) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Until the list rests, another one beside it may have changed what this one's choice is added to.
  const latest = useRef(onRest);
  useLayoutEffect(() => {
    latest.current = onRest;
  });
  useEffect(() => {
    return () => {
      clearTimeout(timer.current);
      // A browser goes on telling of a list that has gone, as if it stood at its beginning.
      latest.current = () => {};
    };
  }, []);

  return ({ nativeEvent: { contentOffset } }: { nativeEvent: Pick<NativeScrollEvent, 'contentOffset'> }) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => latest.current(contentOffset), REST);
  };
}
