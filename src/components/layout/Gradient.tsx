import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

interface GradientProps {
  colors: readonly string[];
  /** Where the last colour is, in shares of both sides. The first is in the top left corner. */
  to: readonly [x: number, y: number];
  /** Drawn on it, which is 100 units wide and high. */
  children?: ReactNode;
}

/** Fills its parent. */
export function Gradient({ colors, to: [x, y], children }: GradientProps) {
  // A browser paints nothing from a gradient of the same name on a hidden page.
  const id = `gradient${useId().replace(/\W/g, '')}`;
  return (
    // On a phone the picture alone would leave the parent's padding free, and shares in it would keep their first size.
    <View style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2={x} y2={y}>
            {colors.map((color, index) => (
              <Stop key={color} offset={index / (colors.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width={100} height={100} fill={`url(#${id})`} />
        {children}
      </Svg>
    </View>
  );
}
