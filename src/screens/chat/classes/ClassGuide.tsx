import Svg, { Circle, Rect } from 'react-native-svg';
import { Card, INK, Sign } from '#/components/illustrations/parts';

/** The head of the education page, with a finger on the classes' icon. */
export const ClassGuide = () => (
  <Svg aria-hidden width={220} height={110} viewBox="0 0 220 110">
    <Rect width={220} height={110} rx={12} fill={INK.mist} />
    <Rect width={220} height={44} rx={12} fill={INK.blue} />
    <Rect y={30} width={220} height={14} fill={INK.blue} />
    <Rect x={70} y={18} width={80} height={9} rx={4.5} fill={INK.sky} />
    <Circle cx={190} cy={22} r={16} fill={INK.white} stroke={INK.sun} strokeWidth={3} />
    <Sign name="iconvirtual" x={190} y={22} size={20} color={INK.blue} />
    <Card x={14} y={56} width={140} height={40} />
    <Rect x={22} y={63} width={34} height={26} rx={5} fill={INK.teal} />
    <Rect x={64} y={66} width={78} height={7} rx={3.5} fill={INK.grey} />
    <Rect x={64} y={79} width={50} height={7} rx={3.5} fill={INK.grey} />
    <Sign name="point_up" x={193} y={64} size={44} color={INK.navy} />
  </Svg>
);
