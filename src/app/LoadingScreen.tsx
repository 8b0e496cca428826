import { useEffect, useRef } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import Svg, { Circle } from 'react-native-svg';
import { AppLogo } from '#/components/illustrations/AppLogo';

const RING = 130;
const STROKE = 8;
const RADIUS = (RING - STROKE) / 2;
const LENGTH = 2 * Math.PI * RADIUS;
const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** Shown from the first render until the navigation mode is known. */
export function LoadingScreen() {
  const gap = useRef(new Animated.Value(LENGTH)).current;

  useEffect(() => {
    Animated.timing(gap, { toValue: 0, duration: 1000, easing: Easing.linear, useNativeDriver: false }).start();
  }, [gap]);

  return (
    <SafeAreaView style={styles.screen} testID="loading">
      <View style={styles.ring}>
        <Svg width={RING} height={RING} style={StyleSheet.absoluteFill}>
          <AnimatedCircle
            cx={RING / 2}
            cy={RING / 2}
            r={RADIUS}
            fill="none"
            stroke="#E9F1FA"
            strokeWidth={STROKE}
            strokeLinecap="round"
            strokeDasharray={`${LENGTH} ${LENGTH}`}
            strokeDashoffset={gap}
            transform={`rotate(-90 ${RING / 2} ${RING / 2})`}
          />
        </Svg>
        <View style={styles.icon}>
          <AppLogo size={80} />
        </View>
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white', alignItems: 'center', justifyContent: 'center' },
  ring: { width: RING, height: RING, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 80, height: 80, backgroundColor: 'white' },
});
