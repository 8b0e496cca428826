import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

const REST = 120;

/** A scroll handler that calls back once the list has come to rest. Not every browser tells that itself. */
export function useScrollEnd(onRest: (offset: NativeScrollEvent['contentOffset']) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  return ({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => onRest(contentOffset), REST);
  };
}
