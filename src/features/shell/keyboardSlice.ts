import { type KeyboardEvent, watchKeyboard } from '#/platform/keyboard';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';

const actions = createActions(['DID_SHOW', 'DID_HIDE', 'WILL_SHOW_IOS', 'WILL_HIDE_IOS'], 'KEYBOARD');

declare module '#/store/store' {
  interface ActionFields {
    'KEYBOARD::DID_SHOW': { keyboardHeight: number };
    'KEYBOARD::DID_HIDE': {};
    'KEYBOARD::WILL_SHOW_IOS': { event: KeyboardEvent };
    'KEYBOARD::WILL_HIDE_IOS': { event: KeyboardEvent };
  }
}

export interface KeyboardState {
  keyboardVisible: boolean;
  keyboardHeight: number;
  /** iOS has announced an animation that is still running. */
  animating: boolean;
  duration: number;
  startHeight: number;
  endHeight: number;
}

const initialState: KeyboardState = {
  keyboardVisible: false,
  keyboardHeight: 0,
  animating: false,
  duration: 0,
  startHeight: 0,
  endHeight: 0,
};

export function initKeyboard(app: AppServices): Reducer<KeyboardState> {
  let stopWatching = () => {};

  return (state = initialState, action) => {
    switch (action.type) {
      case 'APP::MOUNT':
        stopWatching();
        stopWatching = watchKeyboard({
          didShow: (event) =>
            app.store.dispatch({ type: actions.DID_SHOW, keyboardHeight: event.endCoordinates.height }),
          didHide: () => app.store.dispatch({ type: actions.DID_HIDE }),
          willShow: (event) => app.store.dispatch({ type: actions.WILL_SHOW_IOS, event }),
          willHide: (event) => app.store.dispatch({ type: actions.WILL_HIDE_IOS, event }),
        });
        return state;
      case 'APP::UNMOUNT':
        stopWatching();
        return state;
      case actions.DID_SHOW:
        return { ...state, keyboardVisible: true, keyboardHeight: action.keyboardHeight, animating: false };
      case actions.DID_HIDE:
        return { ...state, keyboardVisible: false, keyboardHeight: 0, animating: false };
      case actions.WILL_SHOW_IOS: {
        const { duration, endCoordinates } = action.event;
        return {
          keyboardVisible: true,
          animating: true,
          duration,
          startHeight: 0,
          endHeight: endCoordinates.height,
          keyboardHeight: endCoordinates.height,
        };
      }
      case actions.WILL_HIDE_IOS: {
        const { duration, endCoordinates } = action.event;
        return {
          keyboardVisible: false,
          animating: true,
          duration,
          startHeight: endCoordinates.height,
          endHeight: 0,
          keyboardHeight: 0,
        };
      }
      default:
        return state;
    }
  };
}
