import { useEffect, useState } from 'react';
import { Animated, type ColorValue } from 'react-native';
import { useAppState } from '#/store/useStore';

/** Keeps the end of a form above the keyboard and moves as fast as that does. */
export function KeyboardSpacer({ backgroundColor }: { backgroundColor?: ColorValue }) {
  const { keyboardHeight, animating, endHeight, duration } = useAppState((state) => state.keyboard);
  const [height] = useState(() => new Animated.Value(Math.max(keyboardHeight, 0)));

  useEffect(() => {
    if (!animating) return;
    Animated.timing(height, { toValue: Math.max(endHeight, 0), duration, useNativeDriver: false }).start();
  }, [height, animating, endHeight, duration]);

  return <Animated.View style={{ height, backgroundColor }} />;
}
