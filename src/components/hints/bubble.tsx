import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useIsSeen } from '../dialogs/useIsSeen';
import { Icon } from '../icons/Icon';

export const BUBBLE_COLOR = '#222222';
export const ACCENT_COLOR = '#00C8BC';

export const bubbleText = { color: 'white', fontWeight: '400' } as const;

export const bubbleShadow = {
  shadowColor: '#000',
  shadowOffset: { width: 0, height: 2 },
  shadowOpacity: 0.3,
  shadowRadius: 4,
  elevation: 4,
} as const;

/** Jumps up and down for as long as it is seen. */
export function PointingHand({ size }: { size: number }) {
  const [offset] = useState(() => new Animated.Value(0));
  const isSeen = useIsSeen();

  useEffect(() => {
    if (!isSeen) return;
    const moveTo = (toValue: number) =>
      Animated.timing(offset, {
        toValue,
        duration: 500,
        easing: Easing.inOut(Easing.ease),
        useNativeDriver: false,
      });
    const bounce = Animated.loop(Animated.sequence([moveTo(-10), moveTo(0)]));
    bounce.start();
    return () => bounce.stop();
  }, [offset, isSeen]);

  return (
    <Animated.View style={{ marginTop: offset }}>
      <Icon name="point_down" size={size} color="#F5C542" />
    </Animated.View>
  );
}
