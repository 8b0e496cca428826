import { act } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import type { AppState } from '#/store/store';
import { createStoreOf } from '#/store/store';
import { renderIn } from './AppFrame';

export type PartialState = { [K in keyof AppState]?: Partial<AppState[K]> };

const SLICES_OF_COMPONENTS: PartialState = { functionality: {}, navService: {}, keyboard: {} };

/** Draws an element over a store that holds the given slices. Actions change nothing there; `setState` does. */
export function renderWithStore(element: ReactElement, state: PartialState = {}) {
  let present: PartialState = { ...SLICES_OF_COMPONENTS, ...state };
  const names = Object.keys(present) as (keyof AppState)[];
  const store = createStoreOf(Object.fromEntries(names.map((name) => [name, () => present[name]])));

  const view = renderIn({ store }, element);
  const setState = (changes: PartialState) =>
    act(() => {
      present = { ...present, ...changes };
      store.dispatch({ type: 'APP::READY' });
    });
  return { ...view, store, setState };
}
