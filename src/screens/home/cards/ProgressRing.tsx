/*
 * Draws a ring as two circles on each other, a full one in the empty colour and an arc for the
 * filled share, with the children centred inside. `shareDone` turns the counts of a task into that
 * share.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { Colors } from '#/components/theme/theme';

interface ProgressRingProps {
  /** From 0 to 1. */
  filled: number;
  size?: number;
  stroke?: number;
  color?: string;
  emptyColor?: string;
  children?: ReactNode;
}

/** Fills clockwise from the top. */
export function ProgressRing(props: ProgressRingProps) {
  const { filled, size = 66, stroke = 6, color = Colors.mainColor, emptyColor = 'rgba(49,119,201,0.2)' } = props;
  // The stroke lies half outside the radius: 66 with a stroke of 6 gives 30, and 30 + 3 just
  // reaches the edge at 33.
  const radius = (size - stroke) / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth: stroke };
  // Half of the default ring is about 94 of 188. The arc is one dash, followed by a gap as long as
  // the whole circle so that no second dash begins. At 0 it is left out, since round caps could
  // still leave a dot.
  const arc = Math.min(Math.max(filled, 0), 1) * length;
  return (
    <View style={[styles.ring, { width: size, height: size }]}>
      <Svg width={size} height={size} style={[StyleSheet.absoluteFill, styles.fromTop]}>
        <Circle {...circle} stroke={emptyColor} />
        {arc > 0 && <Circle {...circle} stroke={color} strokeLinecap="round" strokeDasharray={[arc, length]} />}
      </Svg>
      {props.children}
    </View>
  );
}

/** A goal without any reading shows a sliver. */
export const shareDone = ({ completedCount, totalCount }: { completedCount: number; totalCount: number }) =>
  completedCount === 0 ? 0.02 : completedCount / totalCount;

/**
 * SVG starts a circle at three o'clock; the quarter turn back moves that to the top. The children
 * are outside the Svg and stay upright.
 */
const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center' },
  fromTop: { transform: [{ rotate: '-90deg' }] },
});
