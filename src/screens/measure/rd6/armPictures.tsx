import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { Bust, INK, Limb, Placed, Sign } from '#/components/illustrations/parts';
import type { MovingScene } from '../shared/MovingPicture';

const SLEEVE = '#8FB8E8';
const CUFF = INK.blue;
const TUBE = INK.navy;

/** The arm lies on a table, its hand open to the right. */
const Table = () => (
  <>
    <Rect width={200} height={200} fill={INK.mist} />
    <Rect y={112} width={200} height={88} fill="#D5E3F3" />
  </>
);

const Hand = () => (
  <>
    <Limb d="M150 106l14-18" color={INK.skin} width={10} />
    <Limb d="M160 104l28-6M162 109h31M162 115l29 4M158 120l24 9" color={INK.skin} width={8.5} />
    <Ellipse cx={154} cy={112} rx={15} ry={14} fill={INK.skin} />
  </>
);

const Arm = () => (
  <>
    <Limb d="M-6 82L88 116L150 112" color={INK.shade} width={33} />
    <Limb d="M-6 79L88 112L150 109" color={INK.skin} width={31} />
    <Hand />
    <Path d="M84 100c6 5 8 14 6 24" fill="none" stroke={INK.shade} strokeWidth={2.5} strokeLinecap="round" />
  </>
);

const Sleeve = () => (
  <>
    <Path d="M-90 30L31 72 18 110-90 72z" fill={SLEEVE} />
    <Path d="M31 71l-13 39" stroke="#6FA0DB" strokeWidth={8} strokeLinecap="round" />
  </>
);

const Cuff = () => (
  <G transform="translate(54 100) rotate(19.5)">
    <Rect x={-17} y={-21} width={36} height={42} rx={5} fill={CUFF} />
    <Rect x={-17} y={-21} width={36} height={9} rx={4} fill="#5B97DC" />
    <Rect x={-4} y={-6} width={12} height={12} rx={2} fill="#5B97DC" />
  </G>
);

/** From the cuff along the arm to the monitor beyond the hand. */
const Tube = () => (
  <Path d="M66 112c20 14 44 14 66 16s40 14 74 14" fill="none" stroke={TUBE} strokeWidth={5} strokeLinecap="round" />
);

const TwoFingers = () => (
  <>
    <Limb d="M-6-40V0M6-40V0" color={INK.shade} width={11.5} />
    <Limb d="M-6-42V-2M6-42V-2" color="#F2C9A6" width={10} />
    <Path d="M-15-78h30v38a8 8 0 0 1-8 8H-7a8 8 0 0 1-8-8z" fill="#F2C9A6" />
    <Path d="M-18-96h36v24h-36z" fill={INK.teal} />
  </>
);

export const insertTube: MovingScene = {
  Ground: () => (
    <>
      <Rect width={200} height={200} fill={INK.mist} />
      <Ellipse cx={122} cy={158} rx={60} ry={8} fill={INK.sky} opacity={0.6} />
      <Rect x={70} y={46} width={104} height={108} rx={26} fill={INK.white} stroke={INK.grey} strokeWidth={2} />
      <Rect x={88} y={62} width={68} height={50} rx={8} fill={INK.navy} />
      <Path d="M98 88h8l5-14 9 26 7-18 4 6h15" fill="none" stroke={INK.teal} strokeWidth={4} strokeLinejoin="round" />
      <Circle cx={122} cy={132} r={10} fill={INK.blue} />
      <Rect x={62} y={90} width={12} height={20} rx={3} fill={INK.grey} />
    </>
  ),
  Moving: () => (
    <>
      <Path d="M-40 168C-10 168 8 140 16 118s14-18 24-18" fill="none" stroke={TUBE} strokeWidth={7} />
      <Rect x={38} y={91} width={18} height={18} rx={4} fill={CUFF} />
      <Rect x={55} y={95} width={12} height={10} rx={2} fill={TUBE} />
    </>
  ),
  from: { x: -28 },
};

export const rollUpSleeve: MovingScene = {
  Ground: () => (
    <>
      <Table />
      <Arm />
    </>
  ),
  Moving: Sleeve,
  from: { x: 62, y: 22 },
};

export const secureCuff: MovingScene = {
  Ground: () => (
    <>
      <Table />
      <Arm />
      <Sleeve />
    </>
  ),
  Moving: Cuff,
  from: { y: -52 },
};

export const tubeToFingers: MovingScene = {
  Ground: () => (
    <>
      <Table />
      <Arm />
      <Sleeve />
      <Tube />
      <Cuff />
    </>
  ),
  Moving: () => (
    <Path
      d="M104 160h44M134 146l15 14-15 14"
      fill="none"
      stroke={INK.coral}
      strokeWidth={7}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ),
  from: { x: -34 },
};

export const aboveElbow: MovingScene = {
  Ground: () => (
    <>
      <Table />
      <Arm />
      <Sleeve />
      <Placed x={-8} y={-3}>
        <Cuff />
      </Placed>
      <Path d="M88 84l-7 48" stroke={INK.coral} strokeWidth={3} strokeDasharray="5 5" />
    </>
  ),
  Moving: () => (
    <G transform="translate(75 112) rotate(16) scale(0.62)">
      <TwoFingers />
    </G>
  ),
  from: { x: 14, y: -50 },
};

export const twoFingersUnderCuff: MovingScene = {
  Ground: () => (
    <>
      <Table />
      <Arm />
      <Sleeve />
    </>
  ),
  Moving: () => (
    <G transform="translate(64 100) rotate(74) scale(0.8)">
      <TwoFingers />
    </G>
  ),
  from: { x: 34, y: -9 },
  Cover: Cuff,
};

export const atHeartLevel: MovingScene = {
  Ground: () => (
    <>
      <Rect width={200} height={200} fill={INK.mist} />
      <Bust x={66} y={48} scale={1.05} top={SLEEVE} />
      <Path d="M0 153h200v47H0z" fill="#D5E3F3" />
      <Path d="M0 153h200" stroke={INK.grey} strokeWidth={4} />
      <Sign name="heart" x={78} y={122} size={26} color={INK.coral} />
      <Path d="M96 122h92" stroke={INK.coral} strokeWidth={3} strokeDasharray="5 6" />
    </>
  ),
  Moving: () => (
    <>
      <Rect x={118} y={137} width={72} height={15} rx={7} fill={INK.teal} />
      <Limb d="M104 106L126 127L176 129" color={INK.skin} width={17} />
      <Path d="M101 101l16 17" stroke={CUFF} strokeWidth={25} />
    </>
  ),
  from: { y: 30 },
  Cover: () => <Path d="M100 155h100v45H100z" fill="#D5E3F3" />,
};
