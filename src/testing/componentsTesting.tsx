import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, type ProviderProps } from 'react-redux';
import type { AppState } from '#/store/store';
import { createStoreOf } from '#/store/store';

export type PartialState = { [K in keyof AppState]?: Partial<AppState[K]> };

const SLICES_OF_COMPONENTS: PartialState = { functionality: {}, navService: {}, keyboard: {} };

const SCREEN = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

/** Draws an element over a store that holds the given slices. Actions change nothing there; `setState` does. */
export function renderWithStore(element: ReactElement, state: PartialState = {}) {
  let present: PartialState = { ...SLICES_OF_COMPONENTS, ...state };
  const names = Object.keys(present) as (keyof AppState)[];
  const store = createStoreOf(Object.fromEntries(names.map((name) => [name, () => present[name]])));

  const view = render(element, {
    wrapper: ({ children }) => (
      <Provider store={store as unknown as ProviderProps['store']}>
        <SafeAreaProvider initialMetrics={SCREEN}>
          <NavigationContainer>{children}</NavigationContainer>
        </SafeAreaProvider>
      </Provider>
    ),
  });
  const setState = (changes: PartialState) =>
    act(() => {
      present = { ...present, ...changes };
      store.dispatch({ type: 'APP::READY' });
    });
  return { ...view, store, setState };
}
