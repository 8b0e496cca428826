import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIsSeen } from '#/components/dialogs/useIsSeen';

const SHOWN = 3000;
const MOVE = 300;
const PAUSE = 100;

/** Shows one item after the other: each rises into its place, stays, and rises out of it. */
export function RollingTicker({ items, style }: { items: ReactNode[]; style?: StyleProp<ViewStyle> }) {
  const [index, setIndex] = useState(0);
  const [place] = useState(() => new Animated.Value(0));
  const rolls = useIsSeen() && items.length > 1;

  useEffect(() => {
    if (!rolls) return;
    const moveTo = (toValue: number) => Animated.timing(place, { toValue, duration: MOVE, useNativeDriver: false });
    const roll = () => {
      place.setValue(1);
      Animated.sequence([moveTo(0), Animated.delay(SHOWN), moveTo(-1)]).start();
    };
    roll();
    const timer = setInterval(
      () => {
        setIndex((shown) => shown + 1);
        roll();
      },
      SHOWN + 2 * MOVE + PAUSE,
    );
    return () => {
      clearInterval(timer);
      place.stopAnimation();
    };
  }, [place, rolls]);

  const opacity = place.interpolate({ inputRange: [-1, 0, 1], outputRange: [0, 1, 0] });
  const translateY = place.interpolate({ inputRange: [-1, 0, 1], outputRange: [-10, 0, 20] });
  return (
    <View style={[styles.frame, style]}>
      <Animated.View style={{ opacity, transform: [{ translateY }] }}>{items[index % items.length]}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden', justifyContent: 'center' } });
