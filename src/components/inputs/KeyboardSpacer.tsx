import { use, useEffect, useState } from 'react';
import { Animated, type ColorValue } from 'react-native';
import { isAndroid } from '#/platform/os';
import { useAppState } from '#/store/useStore';
import { IsDialogShown } from '../dialogs/dialogContexts';

interface KeyboardSpacerProps {
  backgroundColor?: ColorValue;
}

function MovingSpacer({ backgroundColor }: KeyboardSpacerProps) {
  const { keyboardHeight, animating, endHeight, duration } = useAppState((state) => state.keyboard);
  const [height] = useState(() => new Animated.Value(Math.max(keyboardHeight, 0)));

  useEffect(() => {
    if (!animating) return;
    Animated.timing(height, { toValue: Math.max(endHeight, 0), duration, useNativeDriver: false }).start();
  }, [height, animating, endHeight, duration]);

  return <Animated.View style={{ height, backgroundColor }} />;
}

/**
 * Keeps the end of a form above an iPhone's keyboard and moves as fast as that does. A dialogue, and on Android the
 * whole app, stands above the keyboard already (`DialogHost`).
 */
export const KeyboardSpacer = (props: KeyboardSpacerProps) =>
  isAndroid() || use(IsDialogShown) !== null ? null : <MovingSpacer {...props} />;
