/*
 * Draws the app's logo as vector shapes: a rounded square with a diagonal gradient, a white heart
 * and a pulse line, painted in that order.
 */
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { Colors } from '../theme/theme';

/**
 * Coordinates stay on the 80-unit grid; size only scales the result. The gradient's id must match
 * the url in the fill.
 */
export const AppLogo = ({ size = 80 }: { size?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 80 80">
    <Defs>
      <LinearGradient id="appLogoGround" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#4F9AE8" />
        <Stop offset="1" stopColor="#245FA6" />
      </LinearGradient>
    </Defs>
    <Rect width={80} height={80} rx={18} fill="url(#appLogoGround)" />
    <Path d="M40 63C24 51 14 42 14 31a13.5 13.5 0 0 1 26-5 13.5 13.5 0 0 1 26 5c0 11-10 20-26 32z" fill="#fff" />
    <Path
      d="M21 38h9l5-10 7 20 6-14 3 4h8"
      fill="none"
      stroke={Colors.mainColor}
      strokeWidth={4}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
