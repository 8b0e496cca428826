import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

/** Fills its parent with the chat's colours, from the top left corner. */
export function CareGradient({ colors = ['#00C4BB', '#337CCC'] }: { colors?: [string, string] }) {
  const id = `care${useId().replace(/\W/g, '')}`;
  return (
    // A phone takes the parent's padding off a share of its size, but not off its edges.
    // And it keeps what it has once drawn in shares, whatever size comes later.
    <View style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={colors[0]} />
            <Stop offset="1" stopColor={colors[1]} />
          </LinearGradient>
        </Defs>
        <Rect width={100} height={100} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}
