import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { watchKeyboard } from '#/platform/keyboard';
import { isAndroid } from '#/platform/os';

const ignore = () => {};

/**
 * Android draws its keyboard over the app. Gives the height that it covers of a view which fills the window, the
 * phone's own buttons under it included.
 */
export function useRoomForKeyboard() {
  const [height, setHeight] = useState(0);
  const [keyboardTop, setKeyboardTop] = useState(Number.POSITIVE_INFINITY);
  useEffect(() => {
    if (!isAndroid()) return;
    return watchKeyboard({
      didShow: ({ endCoordinates }) => setKeyboardTop(endCoordinates.screenY),
      didHide: () => setKeyboardTop(Number.POSITIVE_INFINITY),
      willShow: ignore,
      willHide: ignore,
    });
  }, []);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return { room: Math.max(0, height - keyboardTop), onLayout: isAndroid() ? onLayout : undefined };
}
