import Svg, { Line } from 'react-native-svg';
import { Colors } from '#/components/theme/theme';

/** Drawn, because iOS dashes a border only when it goes all round. */
export const DashedLine = () => (
  <Svg width="100%" height={1}>
    <Line x1={0} x2="100%" y1={0.5} y2={0.5} stroke={Colors.inactive} strokeDasharray="4 4" />
  </Svg>
);
