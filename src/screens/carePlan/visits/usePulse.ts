import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { useIsSeen } from '#/components/dialogs/useIsSeen';
import { isAndroid } from '#/platform/os';

const STEP = 1500;
const PERIOD = 3100;

/** A value that goes to `turn` and on to `rest`, again and again while its view is seen. */
export function usePulse(start: number, turn: number, rest: number) {
  const [value] = useState(() => new Animated.Value(start));
  const isSeen = useIsSeen();
  useEffect(() => {
    if (!isSeen) return;
    const stepTo = (toValue: number) =>
      Animated.timing(value, { toValue, duration: STEP, useNativeDriver: isAndroid(), isInteraction: false });
    const pulse = () => Animated.sequence([stepTo(turn), stepTo(rest)]).start();
    pulse();
    const timer = setInterval(pulse, PERIOD);
    return () => {
      clearInterval(timer);
      value.stopAnimation();
    };
  }, [value, turn, rest, isSeen]);
  return value;
}
