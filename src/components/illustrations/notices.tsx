import { Circle, Path, Rect } from 'react-native-svg';
import { Backdrop, Bust, INK, Limb, Phone, Sign } from './parts';

const Confetti = () => (
  <>
    <Path d="M30 20l4 5M120 18l-4 5M24 48l6-1M126 46l-6-1" stroke={INK.sun} strokeWidth={3} strokeLinecap="round" />
    <Circle cx={52} cy={12} r={2.5} fill={INK.coral} />
    <Circle cx={98} cy={10} r={2.5} fill={INK.teal} />
  </>
);

export const Celebration = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Confetti />
    <Limb d="M56 68L44 42" color="#2A69B3" width={8} />
    <Limb d="M94 68l12-26" color="#2A69B3" width={8} />
    <Circle cx={42} cy={37} r={4.5} fill={INK.skin} />
    <Circle cx={108} cy={37} r={4.5} fill={INK.skin} />
    <Bust x={75} y={38} scale={0.5} />
    <Path d="M36 87h78" stroke={INK.navy} strokeWidth={4} strokeLinecap="round" />
  </>
);

/** A finger points at a row of a list in the app. */
export const PointAtRow = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Phone x={46} y={4} width={58} height={84} />
    <Path d="M57 20h36M57 64h36M57 74h24" stroke={INK.grey} strokeWidth={3} strokeLinecap="round" />
    <Rect x={38} y={30} width={74} height={22} rx={6} fill={INK.blue} />
    <Sign name="check-circle" x={51} y={41} size={13} color={INK.white} />
    <Path d="M63 41h30" stroke={INK.white} strokeWidth={3} strokeLinecap="round" />
    <Sign name="point_up" x={104} y={60} size={26} color={INK.shade} />
  </>
);

export const CareTeam = () => (
  <>
    <Backdrop x={75} y={47} rx={70} ry={40} />
    <Bust x={36} y={44} scale={0.43} hair="long" top={INK.teal} />
    <Bust x={114} y={44} scale={0.43} hair="grey" top={INK.coral} />
    <Bust x={75} y={36} scale={0.52} coat />
    <Path d="M10 87h130" stroke={INK.navy} strokeWidth={4} strokeLinecap="round" />
  </>
);

export const Gifts = () => (
  <>
    <Circle cx={45} cy={45} r={42} fill={INK.mist} />
    <Rect x={23} y={42} width={44} height={30} rx={3} fill={INK.coral} />
    <Rect x={19} y={32} width={52} height={12} rx={3} fill={INK.blue} />
    <Rect x={41} y={32} width={8} height={40} fill={INK.sun} />
    <Path d="M45 31C30 32 30 14 39 20zM45 31c15 1 15-17 6-11z" fill="none" stroke={INK.sun} strokeWidth={4} />
  </>
);

export const Crown = () => (
  <>
    <Path d="M16 66L8 28l22 16 15-26 15 26 22-16-8 38z" fill={INK.sun} />
    <Rect x={15} y={68} width={60} height={10} rx={4} fill={INK.coral} />
    {[
      [8, 26],
      [45, 15],
      [82, 26],
    ].map(([x, y]) => (
      <Circle key={x} cx={x} cy={y} r={6} fill={INK.coral} />
    ))}
  </>
);
