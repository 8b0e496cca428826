import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { INK, Leaves, Limb, Placed, Sign } from '#/components/illustrations/parts';
import { Colors } from '#/components/theme/theme';

interface SceneProps {
  size?: number;
}

/** A square picture on a pale disc. */
const Disc = ({ size = 90, ground = INK.mist, children }: SceneProps & { ground?: string; children: ReactNode }) => (
  <Svg width={size} height={size} viewBox="0 0 90 90">
    <Circle cx={45} cy={45} r={42} fill={ground} />
    {children}
  </Svg>
);

const Capsule = ({ x, y, turn }: { x: number; y: number; turn: number }) => (
  <Placed x={x} y={y}>
    <Path d="M-9 0h18" transform={`rotate(${turn})`} stroke={INK.white} strokeWidth={10} strokeLinecap="round" />
    <Path d="M0 0h9" transform={`rotate(${turn})`} stroke={INK.coral} strokeWidth={10} strokeLinecap="round" />
  </Placed>
);

export const Medicine = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Rect x={24} y={28} width={32} height={46} rx={6} fill={INK.blue} />
    <Rect x={22} y={16} width={36} height={13} rx={4} fill={INK.navy} />
    <Rect x={24} y={40} width={32} height={22} fill={INK.white} />
    <Path d="M40 44v14M33 51h14" stroke={INK.coral} strokeWidth={5} strokeLinecap="round" />
    <Capsule x={65} y={52} turn={-55} />
    <Capsule x={64} y={72} turn={10} />
  </Disc>
);

/** Red, with a warning sign: it stands over the advice to get help at once. */
export const Stethoscope = ({ size }: SceneProps) => (
  <Disc size={size} ground={Colors.danger}>
    <Limb d="M23 24v12a11 11 0 0 0 22 0V24M34 47v12a13 13 0 0 0 26 0" color={INK.white} width={4.5} />
    <Circle cx={60} cy={56} r={7} fill={INK.white} />
    <Circle cx={60} cy={56} r={3} fill={Colors.danger} />
    <Path d="M70 6l17 31H53z" fill={INK.sun} stroke={INK.white} strokeWidth={3} strokeLinejoin="round" />
    <Path d="M70 17v9M70 32v.1" stroke={Colors.text} strokeWidth={3.5} strokeLinecap="round" />
  </Disc>
);

export const FiveMinutes = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Path d="M45 19V12M37 11h16M66 24l5-5" stroke={INK.navy} strokeWidth={5} strokeLinecap="round" />
    <Circle cx={45} cy={49} r={29} fill={INK.navy} />
    <Circle cx={45} cy={49} r={23.5} fill={INK.white} />
    <Path d="M45 49V29a20 20 0 0 1 17.3 10z" fill={INK.teal} />
    <Limb d="M45 49V33M45 49l11-6.4" color={INK.blue} width={4} />
    <Circle cx={45} cy={49} r={4} fill={INK.coral} />
  </Disc>
);

export const MeasuringTips = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Rect x={19} y={20} width={42} height={54} rx={6} fill={INK.blue} />
    <Rect x={24} y={26} width={32} height={43} rx={3} fill={INK.white} />
    <Rect x={31} y={14} width={18} height={11} rx={4} fill={INK.navy} />
    <Path d="M30 37h20M30 47h20M30 57h11" stroke={INK.grey} strokeWidth={4} strokeLinecap="round" />
    <Circle cx={64} cy={58} r={15} fill={INK.white} />
    <Sign name="heart-pulse" x={64} y={59} size={24} color={INK.coral} />
  </Disc>
);

export const Toilet = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Rect x={20} y={17} width={17} height={31} rx={4} fill={INK.blue} />
    <Path d="M25 26h6" stroke={INK.white} strokeWidth={3.5} strokeLinecap="round" />
    <Path d="M28 46h42c0 12-7 18-16 19l3 11H33l2-12c-5-3-7-9-7-18z" fill={INK.white} />
    <Rect x={26} y={42} width={46} height={7} rx={3.5} fill={INK.navy} />
  </Disc>
);

/** Sits with both feet on the floor and the back against the chair. */
export const SittingPerson = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Limb d="M24 26v48M24 53h25M49 53v21" color={INK.grey} width={5} />
    <Limb d="M36 35v15" color={INK.teal} width={14} />
    <Limb d="M36 51h20v20" color={INK.navy} width={9} />
    <Limb d="M57 74h7" color={INK.coral} width={6} />
    <Limb d="M38 36l9 9h9" color="#7AD3CB" width={6} />
    <Circle cx={37} cy={19} r={9} fill={INK.skin} />
    <Path d="M27 19c-1-9 5-13 11-13 5 0 8 3 8 6-6 0-9 1-11 4-1 3-4 4-8 3z" fill={INK.navy} />
  </Disc>
);

export const NoStimulants = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Path d="M24 36h34v24a11 11 0 0 1-11 11H35a11 11 0 0 1-11-11z" fill={INK.blue} />
    <Path d="M58 42h4a7 7 0 0 1 0 15h-4" fill="none" stroke={INK.blue} strokeWidth={5} />
    <Limb d="M34 28c-3-4 3-6 0-10M46 28c-3-4 3-6 0-10" color={INK.shade} width={3.5} />
    <Limb d="M17 18l56 56" color={INK.mist} width={11} />
    <Limb d="M17 18l56 56" color={INK.coral} width={6} />
  </Disc>
);

export const WakingUp = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Limb d="M26 69l-5 6M64 69l5 6" color={INK.navy} width={5} />
    <Path d="M16 33a12 12 0 0 1 18-14zM74 33a12 12 0 0 0-18-14z" fill={INK.coral} />
    <Circle cx={45} cy={48} r={27} fill={INK.navy} />
    <Circle cx={45} cy={48} r={21} fill={INK.white} />
    <Limb d="M45 48V35M45 48h9" color={INK.blue} width={4} />
  </Disc>
);

export const CalmPerson = ({ size }: SceneProps) => (
  <Disc size={size}>
    <Path d="M18 87c0-20 12-28 27-28s27 8 27 28A42 42 0 0 1 18 87z" fill={INK.teal} />
    <Path d="M39 50h12v11a6 6 0 0 1-12 0z" fill={INK.shade} />
    <Circle cx={45} cy={36} r={19} fill={INK.skin} />
    <Path d="M25 36C21 7 69 7 65 36c-3-9-8-13-18-12-9 0-18 2-22 12z" fill={INK.navy} />
    <Path
      d="M34 37q3.5 3 7 0M49 37q3.5 3 7 0M40 46q5 3.5 10 0"
      fill="none"
      stroke={INK.navy}
      strokeWidth={2.5}
      strokeLinecap="round"
    />
    <Leaves x={15} y={64} scale={0.4} />
  </Disc>
);
