import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, useWindowDimensions, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

const EMPTY = { newest: null as number[] | null, values: [] as number[], count: 0 };

interface WaveRules {
  /** How many values fit. */
  limit: number;
  /** Stands for a stretch without values, once the wave has begun. */
  gap: number[];
  isCleared: boolean;
}

/** The latest stretches of a wave, each taken once, and how many have come. */
export function useLiveWave(newest: number[] | null, { limit, gap, isCleared }: WaveRules) {
  const [wave, setWave] = useState(EMPTY);
  if (isCleared) {
    if (wave !== EMPTY) setWave(EMPTY);
  } else if (newest && newest !== wave.newest) {
    const added = newest.length === 0 && wave.values.length > 0 ? gap : newest;
    setWave({ newest, values: [...wave.values, ...added].slice(-limit), count: wave.count + 1 });
  }
  return wave;
}

const CELL = 24;

/** The ground of a wave's panel. */
export function WaveGrid({ width, height }: { width: number; height: number }) {
  const steps = (length: number) => Array.from({ length: Math.ceil(length / CELL) }, (_, index) => index * CELL);
  const lines = [...steps(width).map((x) => `M${x} 0V${height}`), ...steps(height).map((y) => `M0 ${y}H${width}`)];
  return (
    <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
      <Path d={lines.join('')} stroke="#E3EAF2" strokeWidth={1} />
    </Svg>
  );
}

interface SlideInProps {
  from?: 'right' | 'left';
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Comes from the edge of the window when it first shows. */
export function SlideIn({ from = 'right', style, children }: SlideInProps) {
  const { width } = useWindowDimensions();
  const [offset] = useState(() => new Animated.Value(from === 'right' ? width : -width));
  useEffect(() => {
    Animated.timing(offset, { toValue: 0, duration: 350, useNativeDriver: false }).start();
  }, [offset]);
  return <Animated.View style={[style, { transform: [{ translateX: offset }] }]}>{children}</Animated.View>;
}
