import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { Colors } from '#/components/theme/theme';

const { header, mainGrandient1, mainGrandient2, mainGrandient3 } = Colors;
const STEPS = [header, mainGrandient1, mainGrandient2, mainGrandient3];

export function HeaderGround() {
  // A browser paints nothing from a gradient of the same name on a hidden page.
  const id = useId();
  return (
    // A phone takes the parent's padding off a share of its size, but not off its edges.
    // And it keeps what it has once drawn in shares, whatever size comes later.
    <View style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {STEPS.map((color, index) => (
              <Stop key={color} offset={index / (STEPS.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width={100} height={100} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}
