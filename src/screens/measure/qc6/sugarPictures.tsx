import { Circle, G, Path, Rect } from 'react-native-svg';
import { INK, Limb, Placed, Sign } from '#/components/illustrations/parts';
import type { MovingScene } from '../shared/MovingPicture';

const BLOOD = '#D94848';
const CAP = '#8E99A6';

interface At {
  x: number;
  y: number;
}

export const Ground = () => <Rect width={200} height={200} fill={INK.mist} />;

/** Upright, 14 by 54; `y` is its upper end, and the blood goes to the lower one. */
export const Strip = ({ x, y }: At) => (
  <Placed x={x} y={y}>
    <Rect x={-7} width={14} height={54} rx={2} fill={INK.sun} />
    <Path d="M-3 2v14M3 2v14" stroke={INK.navy} strokeWidth={2} />
    <Rect x={-3} y={42} width={6} height={12} fill={INK.white} />
  </Placed>
);

/** 64 by 88; `y` is the lower end, where the strip goes in. */
export const Meter = ({ x, y, sign = 'icon_BG_Frame_Black' }: At & { sign?: string }) => (
  <Placed x={x} y={y}>
    <Rect x={-32} y={-88} width={64} height={88} rx={20} fill={INK.white} stroke={INK.grey} strokeWidth={2} />
    <Rect x={-22} y={-74} width={44} height={38} rx={7} fill={INK.navy} />
    <Sign name={sign} x={0} y={-55} size={26} color={INK.teal} />
    <Circle cy={-18} r={7} fill={INK.teal} />
  </Placed>
);

const Drop = ({ x, y, color = BLOOD }: At & { color?: string }) => (
  <Path d={`M${x} ${y - 11}c6 8 8 10 8 14a8 8 0 0 1-16 0c0-4 2-6 8-14z`} fill={color} />
);

/** Comes from the right; `x` and `y` are its tip, on which a drop stands. */
export const BleedingFinger = ({ x, y }: At) => (
  <>
    <Limb d={`M${x + 4} ${y + 22}h150`} color={INK.skin} width={34} />
    <Drop x={x} y={y} />
  </>
);

const Hand = () => (
  <>
    <Limb d="M100 200v-50" color={INK.skin} width={44} />
    <Rect x={68} y={92} width={66} height={72} rx={26} fill={INK.skin} />
    <Limb d="M76 108V58M93 104V42M110 104V46M126 110V66M76 146l-26-30" color={INK.skin} width={15} />
  </>
);

/** Lies on its side; its tip, at the left, is open. */
export const Pen = ({ x, y }: At) => (
  <Placed x={x} y={y}>
    <Rect x={0} y={-9} width={16} height={18} fill={INK.grey} />
    <Rect x={12} y={-14} width={78} height={28} rx={6} fill={INK.navy} />
    <Rect x={40} y={-19} width={18} height={7} rx={3} fill={CAP} />
  </Placed>
);

export const PenEnd = ({ x, y }: At) => (
  <Rect x={x + 88} y={y - 14} width={24} height={28} rx={7} fill={INK.white} stroke={INK.grey} strokeWidth={2} />
);

export const GreyCap = ({ x, y }: At) => <Path d={`M${x + 14} ${y - 14}v28h-26l-16-8v-12l16-8z`} fill={CAP} />;

export const Lancet = ({ x, y }: At) => (
  <>
    <Rect x={x - 10} y={y - 5} width={26} height={10} rx={2} fill={INK.blue} />
    <Path d={`M${x - 10} ${y}h-12`} stroke={INK.navy} strokeWidth={2} />
  </>
);

export const LancetCap = ({ x, y }: At) => <Circle cx={x - 21} cy={y} r={10} fill={INK.blue} />;

export const Turn = ({ x, y }: At) => <Sign name="refresh" x={x} y={y} size={36} color={INK.teal} />;

const Forbidden = ({ x, y }: At) => (
  <>
    <Circle cx={x} cy={y} r={16} fill={INK.white} />
    <Sign name="close-circle" x={x} y={y} size={40} color={INK.coral} />
  </>
);

const PEN = { x: 70, y: 108 };

const PenOnGround = () => (
  <>
    <Ground />
    <Pen {...PEN} />
    <PenEnd {...PEN} />
  </>
);

export const insertStrip: MovingScene = {
  Ground,
  Moving: () => <Strip x={100} y={104} />,
  from: { y: 38 },
  Cover: () => <Meter x={100} y={116} />,
};

export const ejectStrip: MovingScene = {
  Ground,
  Moving: () => (
    <>
      <Strip x={100} y={134} />
      <Rect x={130} y={76} width={9} height={24} rx={4} fill={INK.blue} />
    </>
  ),
  from: { y: -34 },
  Cover: () => <Meter x={100} y={116} />,
};

export const applyBlood: MovingScene = {
  Ground: () => (
    <>
      <Ground />
      <Strip x={84} y={86} />
      <Meter x={84} y={98} />
    </>
  ),
  Moving: () => <BleedingFinger x={84} y={148} />,
  from: { x: 44, y: 14 },
};

export const massageFinger: MovingScene = {
  Ground: () => (
    <>
      <Ground />
      <Hand />
    </>
  ),
  Moving: () => (
    <>
      <Limb d="M112 62l100 20" color={INK.shade} width={20} />
      <Sign name="arrow-up" x={150} y={38} size={30} color={INK.teal} />
    </>
  ),
  from: { y: 48 },
};

export const doNotSqueeze: MovingScene = {
  Ground: () => (
    <>
      <Ground />
      <BleedingFinger x={60} y={90} />
      <Limb d="M86 140l30 70" color={INK.shade} width={24} />
    </>
  ),
  Moving: () => <Limb d="M88 86l34-100" color={INK.shade} width={24} />,
  from: { y: -22 },
  Cover: () => <Forbidden x={160} y={46} />,
};

export const discardLancet: MovingScene = {
  Ground,
  Moving: () => (
    <G transform="translate(100 96) rotate(-90) scale(1.7)">
      <Lancet x={0} y={0} />
    </G>
  ),
  from: { y: -60 },
  Cover: () => (
    <>
      <Path d="M62 112h76l-8 72H70z" fill={INK.coral} />
      <Rect x={56} y={104} width={88} height={12} rx={5} fill={INK.navy} />
      <Sign name="delete" x={100} y={150} size={36} color={INK.white} />
    </>
  ),
};

export const washHands: MovingScene = {
  Ground: () => (
    <>
      <Ground />
      <Placed x={10} y={50} scale={0.8}>
        <Hand />
      </Placed>
      <Path d="M260 22H108q-16 0-16 18" fill="none" stroke={CAP} strokeWidth={14} />
      <Circle cx={140} cy={140} r={12} fill={INK.white} />
      <Circle cx={154} cy={118} r={7} fill={INK.white} />
      <Circle cx={44} cy={112} r={9} fill={INK.white} />
    </>
  ),
  Moving: () => (
    <>
      <Drop x={92} y={76} color={INK.blue} />
      <Drop x={92} y={104} color={INK.blue} />
    </>
  ),
  from: { y: -26 },
};

export const insertLancet: MovingScene = {
  Ground: () => (
    <>
      <Ground />
      <GreyCap x={60} y={160} />
    </>
  ),
  Moving: () => (
    <>
      <Lancet x={66} y={PEN.y} />
      <LancetCap x={66} y={PEN.y} />
    </>
  ),
  from: { x: -30 },
  Cover: () => (
    <>
      <Pen {...PEN} />
      <PenEnd {...PEN} />
    </>
  ),
};

export const replaceCap: MovingScene = {
  Ground: () => (
    <>
      <PenOnGround />
      <Lancet x={68} y={PEN.y} />
      <LancetCap x={80} y={160} />
    </>
  ),
  Moving: () => <GreyCap {...PEN} />,
  from: { x: -40 },
};

export const setDepth: MovingScene = {
  Ground: () => (
    <>
      <PenOnGround />
      <GreyCap {...PEN} />
      <Turn x={64} y={62} />
    </>
  ),
  Moving: () => <Path d="M62 112h16M66 118h12" stroke={INK.white} strokeWidth={3} />,
  from: { y: -14 },
};

export const cockPen: MovingScene = {
  Ground: () => (
    <>
      <Ground />
      <Turn x={170} y={62} />
    </>
  ),
  Moving: () => <Rect x={110} y={80} width={18} height={16} rx={4} fill={CAP} />,
  from: { y: 10 },
  Cover: () => (
    <>
      <Pen {...PEN} />
      <PenEnd {...PEN} />
      <GreyCap {...PEN} />
    </>
  ),
};

export const Equipment = () => (
  <>
    <Ground />
    <Meter x={56} y={110} />
    <Strip x={122} y={44} />
    <Lancet x={170} y={72} />
    <LancetCap x={170} y={72} />
    <Pen x={56} y={156} />
    <PenEnd x={56} y={156} />
    <GreyCap x={56} y={156} />
  </>
);

/** Its display shows no number: one would pass for the result. */
export const MeterWithStrip = () => (
  <Placed x={-30} y={-14} scale={1.3}>
    <Strip x={100} y={104} />
    <Meter x={100} y={110} />
  </Placed>
);

export const MeterCharger = () => (
  <>
    <Ground />
    <Path d="M66 140c0 44 96 44 96-40" fill="none" stroke={INK.navy} strokeWidth={5} />
    <Meter x={66} y={140} sign="battery-charging" />
    <Rect x={144} y={56} width={36} height={46} rx={8} fill={INK.blue} />
    <Path d="M155 56V40M169 56V40" stroke={CAP} strokeWidth={5} />
  </>
);
