import { Circle, Ellipse, Path, Rect } from 'react-native-svg';
import { Backdrop, Bust, Card, Head, INK, Leaves, Limb, Phone, Placed, Sign } from './parts';

/** Someone takes the blood pressure at a table. */
export const TakeMeasurement = () => (
  <>
    <Backdrop x={162} y={150} rx={140} ry={118} />
    <Bust x={126} y={96} scale={1.15} hair="long" top={INK.teal} />
    <Rect x={71} y={205} width={110} height={26} fill={INK.teal} />
    <Limb d="M80 160L74 208L108 217" color="#23A89D" width={22} />
    <Circle cx={120} cy={219} r={9} fill={INK.skin} />
    <Limb d="M170 160L192 206L222 220" color={INK.teal} width={22} />
    <Limb d="M196 212L232 221" color={INK.skin} width={16} />
    <Limb d="M175 171L185 192" color={INK.blue} width={29} />
    <Path d="M188 190C214 176 232 176 244 190" fill="none" stroke={INK.navy} strokeWidth={3} />
    <Rect x={222} y={184} width={66} height={46} rx={9} fill={INK.white} />
    <Rect x={222} y={184} width={66} height={46} rx={9} fill="none" stroke={INK.grey} strokeWidth={2.5} />
    <Rect x={229} y={191} width={36} height={32} rx={4} fill={INK.mist} />
    <Path d="M235 200h22M235 208h16M235 216h19" stroke={INK.blue} strokeWidth={4} strokeLinecap="round" />
    <Circle cx={276} cy={207} r={6} fill={INK.coral} />
    <Rect x={22} y={229} width={280} height={14} rx={7} fill={INK.navy} />
    <Path d="M58 243l-8 40M266 243l8 40" stroke={INK.grey} strokeWidth={8} strokeLinecap="round" />
    <Leaves x={46} y={213} scale={0.95} />
    <Card x={204} y={62} width={84} height={56} />
    <Sign name="heart-pulse" x={228} y={90} size={30} color={INK.coral} />
    <Sign name="check-circle" x={264} y={90} size={24} color={INK.teal} />
  </>
);

/** A visit with the care team on the phone. */
export const Visit = () => (
  <>
    <Backdrop x={162} y={152} rx={142} ry={118} />
    <Phone x={92} y={22} width={140} height={254} />
    <Rect x={99} y={29} width={126} height={240} rx={12} fill={INK.mist} />
    <Bust x={162} y={118} scale={1.2} hair="short" top={INK.sky} coat />
    <Rect x={99} y={222} width={126} height={47} rx={12} fill={INK.white} />
    <Circle cx={130} cy={246} r={13} fill={INK.pale} />
    <Sign name="iconvirtual" x={130} y={246} size={15} color={INK.navy} />
    <Circle cx={162} cy={246} r={13} fill={INK.coral} />
    <Sign name="phone" x={162} y={246} size={15} color={INK.white} />
    <Circle cx={194} cy={246} r={13} fill={INK.pale} />
    <Sign name="volume-high" x={194} y={246} size={15} color={INK.navy} />
    <Card x={214} y={140} width={82} height={92} />
    <Rect x={220} y={146} width={70} height={80} rx={7} fill={INK.sky} />
    <Bust x={255} y={179} scale={0.47} hair="grey" top={INK.coral} />
    <Rect x={220} y={226} width={70} height={6} fill={INK.white} />
    <Path
      d="M30 70h62a12 12 0 0 1 12 12v22a12 12 0 0 1-12 12H60l-14 14v-14H30a12 12 0 0 1-12-12V82a12 12 0 0 1 12-12z"
      fill={INK.blue}
    />
    <Path d="M34 86h54M34 100h34" stroke={INK.white} strokeWidth={5} strokeLinecap="round" />
    <Circle cx={252} cy={82} r={24} fill={INK.teal} />
    <Sign name="heart" x={252} y={83} size={26} color={INK.white} />
    <Leaves x={54} y={240} scale={1.15} />
  </>
);

const BARS = [34, 52, 42, 66, 78];

/** Someone looks at charts of the readings. */
export const SmartData = () => (
  <>
    <Backdrop x={162} y={150} rx={142} ry={118} />
    <Card x={30} y={40} width={196} height={164} />
    <Path d="M46 62h52" stroke={INK.navy} strokeWidth={7} strokeLinecap="round" />
    <Path d="M46 78h32" stroke={INK.grey} strokeWidth={5} strokeLinecap="round" />
    <Path d="M46 110h164M46 136h164M46 162h164M46 188h164" stroke={INK.pale} strokeWidth={2} />
    {BARS.map((height, index) => (
      <Rect
        key={height}
        x={52 + index * 32}
        y={188 - height}
        width={18}
        height={height}
        rx={5}
        fill={index === BARS.length - 1 ? INK.blue : INK.sky}
      />
    ))}
    <Path
      d="M61 138L93 116L125 126L157 100L189 84"
      fill="none"
      stroke={INK.teal}
      strokeWidth={5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Circle cx={189} cy={84} r={8} fill={INK.white} stroke={INK.teal} strokeWidth={4} />
    <Card x={46} y={214} width={98} height={50} />
    <Circle cx={70} cy={239} r={14} fill="none" stroke={INK.pale} strokeWidth={7} />
    <Path d="M70 225a14 14 0 1 1-13 9" fill="none" stroke={INK.coral} strokeWidth={7} strokeLinecap="round" />
    <Path d="M96 232h34M96 246h22" stroke={INK.grey} strokeWidth={5} strokeLinecap="round" />
    <Limb d="M244 214L240 276M266 214L272 276" color={INK.navy} width={20} />
    <Limb d="M228 286h14M268 286h14" color={INK.coral} width={11} />
    <Path d="M228 226v-56c0-16 10-24 22-25h12c14 1 22 10 22 25v56z" fill={INK.blue} />
    <Limb d="M236 162L214 146L196 122" color="#2A69B3" width={15} />
    <Circle cx={194} cy={118} r={8} fill={INK.skin} />
    <Limb d="M277 164L286 196L272 216" color="#2A69B3" width={15} />
    <Circle cx={268} cy={219} r={8} fill={INK.skin} />
    <Placed x={256} y={118} scale={0.92}>
      <Head hair="short" />
    </Placed>
  </>
);

/** Someone reads about health in an armchair. */
export const ReviewResults = () => (
  <>
    <Backdrop x={162} y={150} rx={142} ry={118} />
    <Ellipse cx={162} cy={272} rx={118} ry={9} fill={INK.sky} opacity={0.5} />
    <Path d="M92 262V150c0-28 20-46 46-46h48c26 0 46 18 46 46v112z" fill={INK.navy} />
    <Bust x={162} y={98} scale={1.08} hair="grey" top={INK.coral} />
    <Path d="M104 262v-40c0-10 8-16 18-16h80c10 0 18 6 18 16v40z" fill={INK.blue} />
    <Rect x={76} y={186} width={34} height={80} rx={15} fill="#2D5C93" />
    <Rect x={214} y={186} width={34} height={80} rx={15} fill="#2D5C93" />
    <Limb d="M118 164L108 200L134 208" color="#E07A6C" width={18} />
    <Limb d="M206 164L216 200L190 208" color="#E07A6C" width={18} />
    <Path d="M162 180c-14-9-32-11-48-9v46c16-2 34 0 48 9 14-9 32-11 48-9v-46c-16-2-34 0-48 9z" fill={INK.white} />
    <Path
      d="M162 180v46M124 184c10 0 20 2 28 6M124 197c10 0 20 2 28 6M200 184c-10 0-20 2-28 6M200 197c-10 0-20 2-28 6"
      fill="none"
      stroke={INK.sky}
      strokeWidth={4}
      strokeLinecap="round"
    />
    <Circle cx={115} cy={206} r={9} fill={INK.skin} />
    <Circle cx={209} cy={206} r={9} fill={INK.skin} />
    <Card x={28} y={64} width={66} height={58} />
    <Sign name="icondiet" x={61} y={93} size={36} color={INK.teal} />
    <Card x={236} y={86} width={62} height={54} />
    <Sign name="play-circle" x={267} y={113} size={34} color={INK.blue} />
    <Circle cx={232} cy={46} r={22} fill={INK.sun} />
    <Sign name="iconawareness" x={232} y={46} size={28} color={INK.white} />
    <Leaves x={280} y={254} scale={1.1} />
  </>
);
