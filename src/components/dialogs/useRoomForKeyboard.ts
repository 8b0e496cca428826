import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { type KeyboardEvent, watchKeyboard } from '#/platform/keyboard';

/** The height that the phone's keyboard covers of a view which fills the window, Android's buttons under it included. */
export function useRoomForKeyboard() {
  const [height, setHeight] = useState(0);
  const [keyboardTop, setKeyboardTop] = useState(Number.POSITIVE_INFINITY);
  useEffect(() => {
    const rise = ({ endCoordinates }: KeyboardEvent) => setKeyboardTop(endCoordinates.screenY);
    const fall = () => setKeyboardTop(Number.POSITIVE_INFINITY);
    return watchKeyboard({ didShow: rise, didHide: fall, willShow: rise, willHide: fall });
  }, []);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return { room: Math.max(0, height - keyboardTop), onLayout };
}
