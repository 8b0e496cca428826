import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { INK, Limb, Placed, Sign } from '#/components/illustrations/parts';

const Room = () => (
  <>
    <Rect width={200} height={200} fill={INK.mist} />
    <Rect y={166} width={200} height={34} fill="#D5E3F3" />
  </>
);

const Check = ({ x, y }: { x: number; y: number }) => (
  <>
    <Circle cx={x} cy={y} r={19} fill={INK.white} />
    <Sign name="check-circle" x={x} y={y} size={36} color={INK.teal} />
  </>
);

const Clock = ({ x, y, minutes }: { x: number; y: number; minutes: number }) => (
  <Placed x={x} y={y}>
    <Circle r={25} fill={INK.white} stroke={INK.navy} strokeWidth={4} />
    <Path
      d={`M0 0V-19A19 19 0 0 1 ${19 * Math.sin((minutes * Math.PI) / 30)} ${-19 * Math.cos((minutes * Math.PI) / 30)}z`}
      fill={INK.coral}
      opacity={0.8}
    />
    <Path d="M0-15V0h10" fill="none" stroke={INK.navy} strokeWidth={3.5} strokeLinecap="round" />
  </Placed>
);

/** Sits upright to the right, the feet on the ground and one arm on the table. */
const Sitting = () => (
  <>
    <Path d="M40 84v82M40 128h56M92 128v38" stroke={INK.navy} strokeWidth={7} strokeLinecap="round" fill="none" />
    <Limb d="M62 118h46l2 40" color="#1B3D64" width={19} />
    <Limb d="M62 118h38l2 40" color={INK.navy} width={19} />
    <Limb d="M104 162h16M112 162h16" color={INK.coral} width={9} />
    <Limb d="M60 78v36" color={INK.blue} width={32} />
    <Limb d="M63 76l14 24 36-2" color={INK.sky} width={13} />
    <Circle cx={118} cy={98} r={6.5} fill={INK.skin} />
    <Path d="M55 48h12v16H55z" fill={INK.shade} />
    <Circle cx={63} cy={40} r={17} fill={INK.skin} />
    <Path d="M44 44c-5-24 14-30 26-26 9 2 11 8 9 13-9-2-16 0-20 6-2 7-8 11-15 7z" fill={INK.navy} />
    <Path d="M104 108h88M180 108v58" stroke={INK.shade} strokeWidth={7} strokeLinecap="round" />
  </>
);

export const EmptyBladder = () => (
  <>
    <Room />
    <Rect x={56} y={52} width={26} height={62} rx={6} fill={INK.white} stroke={INK.grey} strokeWidth={2.5} />
    <Path
      d="M74 108h66c0 26-12 38-30 40v18H78v-24c-4-8-4-22-4-34z"
      fill={INK.white}
      stroke={INK.grey}
      strokeWidth={2.5}
    />
    <Rect x={72} y={100} width={72} height={11} rx={5.5} fill={INK.sky} />
    <Rect x={60} y={60} width={12} height={5} rx={2.5} fill={INK.grey} />
    <Rect x={152} y={84} width={20} height={22} rx={4} fill={INK.white} />
    <Circle cx={162} cy={82} r={10} fill={INK.white} stroke={INK.grey} strokeWidth={2.5} />
    <Circle cx={162} cy={82} r={3} fill={INK.grey} />
    <Check x={150} y={42} />
  </>
);

export const FeetFlat = () => (
  <>
    <Room />
    <Sitting />
    <Path d="M92 178h46" stroke={INK.teal} strokeWidth={5} strokeLinecap="round" />
    <Check x={152} y={48} />
  </>
);

export const RestFiveMinutes = () => (
  <>
    <Room />
    <Sitting />
    <Clock x={150} y={50} minutes={5} />
  </>
);

const Avoided = ({ x, y, icon }: { x: number; y: number; icon: string }) => (
  <Placed x={x} y={y}>
    <Circle r={36} fill={INK.white} />
    <Sign name={icon} x={0} y={0} size={40} color={INK.navy} />
    <Circle r={34} fill="none" stroke={INK.coral} strokeWidth={5} />
    <Path d="M-24-24L24 24" stroke={INK.coral} strokeWidth={5} />
  </Placed>
);

export const NothingBefore = () => (
  <>
    <Rect width={200} height={200} fill={INK.mist} />
    <Avoided x={56} y={58} icon="breakfast" />
    <Avoided x={144} y={58} icon="food" />
    <Placed x={56} y={144}>
      <Circle r={36} fill={INK.white} />
      <Rect x={-24} y={2} width={36} height={9} fill={INK.grey} />
      <Rect x={12} y={2} width={10} height={9} fill={INK.sun} />
      <Path d="M18-4c-6-6 4-10-2-17" fill="none" stroke={INK.navy} strokeWidth={3} strokeLinecap="round" />
      <Circle r={34} fill="none" stroke={INK.coral} strokeWidth={5} />
      <Path d="M-24-24L24 24" stroke={INK.coral} strokeWidth={5} />
    </Placed>
    <Placed x={144} y={144}>
      <Circle r={36} fill={INK.white} />
      <Path d="M-12-22h24c2 16-2 24-12 24s-14-8-12-24zM0 2v18M-9 21H9" fill="none" stroke={INK.navy} strokeWidth={4} />
      <Path d="M-10-10h20c0 7-3 10-10 10s-10-3-10-10z" fill="#B55C75" />
      <Circle r={34} fill="none" stroke={INK.coral} strokeWidth={5} />
      <Path d="M-24-24L24 24" stroke={INK.coral} strokeWidth={5} />
    </Placed>
  </>
);

export const NotRightAfterWaking = () => (
  <>
    <Room />
    <Circle cx={150} cy={48} r={18} fill={INK.sun} />
    <G stroke={INK.sun} strokeWidth={4} strokeLinecap="round">
      <Path d="M150 18v6M150 72v6M120 48h6M174 48h6M129 27l4 4M171 69l-4-4M171 27l-4 4M129 69l4-4" />
    </G>
    <Path d="M22 84v82M178 122v44" stroke={INK.navy} strokeWidth={7} strokeLinecap="round" />
    <Rect x={22} y={130} width={156} height={22} rx={6} fill={INK.white} />
    <Rect x={30} y={108} width={46} height={22} rx={10} fill={INK.sky} />
    <Circle cx={58} cy={100} r={16} fill={INK.skin} />
    <Path d="M42 104c-5-22 12-27 24-22 4 2 6 5 6 8-9-1-15 1-18 6-2 6-6 9-12 8z" fill={INK.navy} />
    <Path d="M52 104q4 3 8 0M64 102q3 3 6 0" fill="none" stroke={INK.navy} strokeWidth={2} strokeLinecap="round" />
    <Path d="M72 132c2-26 40-22 60-18 26 4 44 4 46 18v16H72z" fill={INK.blue} />
    <Path d="M86 62h12l-12 14h12M104 44h9l-9 11h9" fill="none" stroke={INK.navy} strokeWidth={3.5} />
  </>
);

/** The monitor hangs on a charging head in the wall. */
export const Charger = () => (
  <>
    <Rect width={200} height={200} fill={INK.mist} />
    <Ellipse cx={66} cy={162} rx={48} ry={7} fill={INK.sky} opacity={0.6} />
    <Rect x={24} y={72} width={84} height={86} rx={22} fill={INK.white} stroke={INK.grey} strokeWidth={2} />
    <Rect x={38} y={86} width={56} height={38} rx={7} fill={INK.navy} />
    <Sign name="battery-charging" x={66} y={105} size={32} color={INK.teal} />
    <Circle cx={66} cy={140} r={8} fill={INK.blue} />
    <Path d="M108 120c30 0 14 50 40 50s18-46 18-62" fill="none" stroke={INK.navy} strokeWidth={5} />
    <Rect x={100} y={114} width={14} height={12} rx={3} fill={INK.navy} />
    <Rect x={140} y={26} width={52} height={52} rx={10} fill={INK.white} stroke={INK.grey} strokeWidth={2} />
    <Rect x={148} y={60} width={36} height={46} rx={8} fill={INK.blue} />
  </>
);
