import { NavigationContext } from '@react-navigation/native';
import { use, useCallback, useSyncExternalStore } from 'react';

/** Whether no other page covers the caller's. What belongs to no page is always in front. */
export function usePageInFront() {
  const navigation = use(NavigationContext);
  const watch = useCallback(
    (listener: () => void) => {
      const unwatch = [navigation?.addListener('focus', listener), navigation?.addListener('blur', listener)];
      return () => {
        for (const end of unwatch) end?.();
      };
    },
    [navigation],
  );
  return useSyncExternalStore(watch, () => navigation?.isFocused() ?? true);
}
