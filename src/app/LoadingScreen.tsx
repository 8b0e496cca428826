import { StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { FillingCircle } from './FillingCircle';

const RING = 130;
const STROKE = 8;
const RADIUS = (RING - STROKE) / 2;
const LENGTH = 2 * Math.PI * RADIUS;
const FILL_TIME = 1000;

/** Shown from the first render until the navigation mode is known. */
export function LoadingScreen() {
  return (
    <View style={styles.screen} testID="loading">
      <View style={styles.ring}>
        <Svg width={RING} height={RING} style={StyleSheet.absoluteFill}>
          <FillingCircle
            cx={RING / 2}
            cy={RING / 2}
            r={RADIUS}
            fill="none"
            stroke="#E9F1FA"
            strokeWidth={STROKE}
            strokeLinecap="round"
            length={LENGTH}
            milliseconds={FILL_TIME}
            transform={`rotate(-90 ${RING / 2} ${RING / 2})`}
          />
        </Svg>
        <View style={styles.icon}>
          <AppLogo size={80} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white', alignItems: 'center', justifyContent: 'center' },
  ring: { width: RING, height: RING, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 80, height: 80, backgroundColor: 'white' },
});
