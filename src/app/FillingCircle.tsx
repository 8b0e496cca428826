import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { Circle } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

export interface FillingCircleProps {
  cx: number;
  cy: number;
  r: number;
  fill: string;
  stroke: string;
  strokeWidth: number;
  strokeLinecap: 'round';
  transform: string;
  /** Of the circle's line. */
  length: number;
  milliseconds: number;
}

/** A circle whose line is drawn once, at an even pace. */
export function FillingCircle({ length, milliseconds, ...circle }: FillingCircleProps) {
  const [gap] = useState(() => new Animated.Value(length));

  useEffect(() => {
    Animated.timing(gap, { toValue: 0, duration: milliseconds, easing: Easing.linear, useNativeDriver: false }).start();
  }, [gap, milliseconds]);

  return <AnimatedCircle {...circle} strokeDasharray={`${length} ${length}`} strokeDashoffset={gap} />;
}
