import { Circle, Ellipse, Path, Rect } from 'react-native-svg';
import { Backdrop, Bust, Card, INK, Leaves, Limb, Phone, Placed, Sign } from './parts';

/** Walks to the right; 0, 0 is the ground under the feet, 74 below the crown. */
const Walker = ({ x, y, scale }: { x: number; y: number; scale?: number }) => (
  <Placed x={x} y={y} scale={scale}>
    <Limb d="M0-32L-4-18L-14-6" color="#1B3D64" width={8} />
    <Limb d="M-15-4l4 3" color={INK.coral} width={5} />
    <Limb d="M1-53L10-44L17-46" color="#2A69B3" width={6} />
    <Circle cx={19} cy={-47} r={3.2} fill={INK.skin} />
    <Limb d="M1-32L9-19L8-5" color={INK.navy} width={8} />
    <Limb d="M8-3h6" color={INK.coral} width={5} />
    <Limb d="M1-51L0-36" color={INK.blue} width={15} />
    <Limb d="M-1-53L-9-43L-6-34" color={INK.sky} width={6} />
    <Circle cx={-5} cy={-32} r={3.2} fill={INK.skin} />
    <Path d="M0-62h5v6H0z" fill={INK.shade} />
    <Circle cx={3} cy={-67} r={7.5} fill={INK.skin} />
    <Path d="M-5-66c-1-8 4-11 9-11 4 0 7 2 7 5-5 0-8 1-10 3-1 3-3 4-6 3z" fill={INK.navy} />
  </Placed>
);

export const WalkingMan = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Circle cx={112} cy={24} r={8} fill={INK.sun} />
    <Path d="M28 34a6 6 0 0 1 1-12 8 8 0 0 1 15 2 5 5 0 0 1 0 10z" fill={INK.white} />
    <Path d="M116 80V58" stroke={INK.shade} strokeWidth={4} strokeLinecap="round" />
    <Ellipse cx={116} cy={52} rx={11} ry={14} fill={INK.teal} />
    <Ellipse cx={30} cy={77} rx={12} ry={7} fill="#7AD3CB" />
    <Path d="M12 82h126" stroke={INK.blue} strokeWidth={3} strokeLinecap="round" />
    <Walker x={72} y={80} scale={0.92} />
  </>
);

export const SadMan = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Path d="M98 34a8 8 0 0 1 1-16 11 11 0 0 1 21 3 7 7 0 0 1-1 13z" fill={INK.grey} />
    <Path d="M101 41l-2 6M110 41l-2 6M119 41l-2 6" stroke={INK.blue} strokeWidth={2.5} strokeLinecap="round" />
    <Bust x={68} y={36} scale={0.54} sad />
    <Path d="M34 88h70" stroke={INK.navy} strokeWidth={4} strokeLinecap="round" />
  </>
);

/** Someone leaves through a door. */
export const QuitOnboarding = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Rect x={86} y={14} width={36} height={68} rx={3} fill={INK.navy} />
    <Rect x={90} y={18} width={28} height={64} rx={1} fill={INK.sun} />
    <Path d="M118 18l12 7v61l-12-4z" fill={INK.blue} />
    <Circle cx={127} cy={54} r={1.8} fill={INK.white} />
    <Path d="M16 82h100" stroke={INK.blue} strokeWidth={3} strokeLinecap="round" />
    <Leaves x={30} y={68} scale={0.7} />
    <Walker x={66} y={80} scale={0.86} />
  </>
);

export const SkipOnboarding = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Phone x={80} y={8} width={44} height={76} />
    <Circle cx={102} cy={40} r={14} fill={INK.blue} />
    <Path
      d="M95 34l6 6-6 6M103 34l6 6-6 6"
      fill="none"
      stroke={INK.white}
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path d="M90 64h24M94 71h16" stroke={INK.grey} strokeWidth={3} strokeLinecap="round" />
    <Bust x={46} y={38} scale={0.5} hair="long" top={INK.teal} />
    <Path d="M18 87h112" stroke={INK.navy} strokeWidth={4} strokeLinecap="round" />
  </>
);

export const StartOnboarding = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Phone x={28} y={8} width={44} height={76} />
    <Sign name="play-circle" x={50} y={38} size={30} color={INK.teal} />
    <Path d="M38 64h24M42 71h16" stroke={INK.grey} strokeWidth={3} strokeLinecap="round" />
    <Bust x={102} y={38} scale={0.5} top={INK.blue} />
    <Limb d="M82 66L76 46" color="#2A69B3" width={8} />
    <Circle cx={75} cy={42} r={4.5} fill={INK.skin} />
    <Path d="M82 16l2 5 5 2-5 2-2 5-2-5-5-2 5-2z" fill={INK.sun} />
    <Path d="M18 87h112" stroke={INK.navy} strokeWidth={4} strokeLinecap="round" />
  </>
);

/** The phone asks for leave to use something, and a finger points at the answer. */
const permission = (glyph: string) => () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Phone x={44} y={6} width={62} height={96} />
    <Rect x={47} y={9} width={56} height={78} rx={6} fill={INK.pale} />
    <Card x={36} y={18} width={78} height={54} />
    <Sign name={glyph} x={75} y={34} size={22} color={INK.blue} />
    <Rect x={42} y={52} width={31} height={13} rx={6.5} fill={INK.pale} />
    <Rect x={77} y={52} width={31} height={13} rx={6.5} fill={INK.blue} />
    <Path d="M85 58.5h15" stroke={INK.white} strokeWidth={2.5} strokeLinecap="round" />
    <Path d="M50 58.5h15" stroke={INK.grey} strokeWidth={2.5} strokeLinecap="round" />
    <Sign name="point_up" x={104} y={75} size={27} color={INK.white} />
    <Sign name="point_up" x={104} y={75} size={23} color={INK.shade} />
  </>
);

export const AllowNotifications = permission('iconNotification');
export const AllowCamera = permission('camera');
export const AllowContacts = permission('account-plus');

export const HealthScreening = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Rect x={46} y={10} width={58} height={74} rx={7} fill={INK.blue} />
    <Rect x={51} y={16} width={48} height={63} rx={4} fill={INK.white} />
    <Rect x={63} y={5} width={24} height={12} rx={5} fill={INK.navy} />
    {[30, 45, 60].map((y) => (
      <Placed key={y} x={0} y={y}>
        <Sign name="check-circle" x={61} y={0} size={10} color={INK.teal} />
        <Path d="M71-2h20M71 3h12" stroke={INK.grey} strokeWidth={2.5} strokeLinecap="round" />
      </Placed>
    ))}
    <Circle cx={108} cy={66} r={16} fill={INK.white} />
    <Sign name="heart-pulse" x={108} y={67} size={24} color={INK.coral} />
    <Leaves x={32} y={68} scale={0.75} />
  </>
);

export const Success = () => (
  <>
    <Circle cx={45} cy={45} r={38} fill={INK.mist} />
    <Sign name="check-circle" x={45} y={45} size={64} color={INK.teal} />
    <Path d="M12 14l4 4M78 14l-4 4M8 62l5-1M82 62l-5-1" stroke={INK.sun} strokeWidth={4} strokeLinecap="round" />
    <Circle cx={70} cy={80} r={3} fill={INK.coral} />
    <Circle cx={22} cy={82} r={3} fill={INK.sky} />
  </>
);
