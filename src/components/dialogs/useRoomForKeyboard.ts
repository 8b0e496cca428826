import { useEffect, useState } from 'react';
import { Keyboard, type LayoutChangeEvent } from 'react-native';
import { type KeyboardEvent, watchKeyboard } from '#/platform/keyboard';
import { isDialogOpen } from './dialogStore';

/** The height that the phone's keyboard covers of a view which fills the window, Android's buttons under it included. */
export function useRoomForKeyboard() {
  const [height, setHeight] = useState(0);
  const [keyboardTop, setKeyboardTop] = useState(Number.POSITIVE_INFINITY);
  useEffect(() => {
    const rise = ({ endCoordinates }: KeyboardEvent) => setKeyboardTop(endCoordinates.screenY);
    const fall = () => setKeyboardTop(Number.POSITIVE_INFINITY);
    // A dialogue glides with an iPhone's keyboard.
    const glide = (event: KeyboardEvent) => isDialogOpen() && Keyboard.scheduleLayoutAnimation(event);
    return watchKeyboard({
      didShow: rise,
      didHide: fall,
      willShow: (event) => {
        glide(event);
        rise(event);
      },
      willHide: (event) => {
        glide(event);
        fall();
      },
    });
  }, []);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return { room: Math.max(0, height - keyboardTop), onLayout };
}
