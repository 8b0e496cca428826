import type { NavigationContext } from '@react-navigation/native';
import { act } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

/** The navigation of a page that others can cover. */
export function coverablePage() {
  let isInFront = true;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => isInFront,
    addListener: (_event: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } as unknown as ComponentProps<typeof NavigationContext>['value'];
  const cover = (isCovered: boolean) =>
    act(() => {
      isInFront = !isCovered;
      for (const listener of [...listeners]) listener();
    });
  return { navigation, cover };
}
