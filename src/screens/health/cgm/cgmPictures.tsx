/*
 * Holds the drawings of the glucose screens as plain SVG components. They take no props and read
 * no state, so the curve and bands in TargetRangePicture are a fixed illustration, not the
 * patient's own readings or thresholds.
 */
import Svg, { Circle, Ellipse, Path, Rect } from 'react-native-svg';
import { INK, Limb, Phone } from '#/components/illustrations/parts';
import { Colors } from '#/components/theme/theme';

/**
 * The outline is inset by 1 because a stroke of 2 reaches 1 beyond its path: 1 + 19 + 1 fills the
 * width of 21, and nothing is clipped.
 */
export const SensorIcon = () => (
  <Svg width={21} height={14} viewBox="0 0 21 14">
    <Rect x={1} y={1} width={19} height={12} rx={6} fill="none" stroke={Colors.title} strokeWidth={2} />
    <Circle cx={13.5} cy={7} r={2.5} fill={Colors.title} />
  </Svg>
);

/**
 * Two corner arrows point to the upper right and lower left. Their shafts end at (13.5, 10.5) and
 * (10.5, 13.5), which leaves a gap in the middle.
 */
export const ExpandIcon = () => (
  <Svg width={24} height={24} viewBox="0 0 24 24">
    <Path
      d="M14 5h5v5M19 5l-5.500 5.500M10 19H5v-5M5 19l5.500-5.500"
      fill="none"
      stroke={Colors.text}
      strokeWidth={2}
    />
  </Svg>
);

/** A sensor on an arm sends to a phone. */
export const SensorPicture = () => (
  <Svg width={200} height={200} viewBox="0 0 200 200">
    <Circle cx={100} cy={100} r={96} fill={INK.mist} />
    <Limb d="M52 62l-4 66 40 34" color={INK.skin} width={38} />
    <Limb d="M54 52l-1 12" color={INK.blue} width={44} />
    <Ellipse cx={50} cy={108} rx={13} ry={16} fill={INK.white} />
    <Ellipse cx={50} cy={108} rx={7} ry={10} fill={INK.grey} />
    <Path d="M80 98q7 10 0 20M92 91q12 17 0 34" fill="none" stroke={INK.teal} strokeWidth={4} strokeLinecap="round" />
    <Phone x={114} y={50} width={56} height={98} />
    <Path d="M122 110c8 0 8-26 16-26s8 34 14 34 6-12 10-14" fill="none" stroke={INK.teal} strokeWidth={3.5} />
  </Svg>
);

/** A day's curve that keeps mostly within its range. */
export const TargetRangePicture = () => (
  <Svg width="100%" height={100} viewBox="0 0 320 100">
    <Rect y={4} width={320} height={24} fill="#FBF1DC" />
    <Rect y={28} width={320} height={50} fill="#E1F1E3" />
    <Rect y={78} width={320} height={18} fill="#F8E0E1" />
    <Path
      d="M4 60c24 0 30-24 52-24s26 30 50 30 30-50 54-50 30 48 54 48 18 20 38 20 32-34 64-34"
      fill="none"
      stroke={INK.navy}
      strokeWidth={3}
      strokeLinecap="round"
    />
  </Svg>
);
