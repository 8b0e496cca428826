/*
 * Draws the full-page scenes that present the app's functions, on an area of 324 by 300 units.
 * Each scene lays down Ground first and then stacks its figures, cards and badges, since later
 * elements cover earlier ones. Lines and Badge supply the repeated details, and positions are
 * absolute except in Goals, where each card has its own origin.
 */
import { Circle, Path, Rect } from 'react-native-svg';
import { Backdrop, Bust, Card, INK, Leaves, Limb, Phone, Placed, Sign } from './parts';

/**
 * The point (162, 150) is the middle of the 324 by 300 area.
 */
const Ground = () => <Backdrop x={162} y={150} rx={142} ry={118} />;

interface LinesProps {
  x: number;
  y: number;
  /**
   * Length of the upper line. The lower one lies 14 units further down and is 0.6 times as long,
   * so 110 gives 66.
   */
  width: number;
  color?: string;
}

/** Two lines of writing. */
const Lines = ({ x, y, width, color = INK.grey }: LinesProps) => (
  <Limb d={`M${x} ${y}h${width}M${x} ${y + 14}h${0.6 * width}`} color={color} width={5} />
);

/**
 * The icon is painted after the disc, so it stays on top. A 28-unit square centred on the disc
 * reaches about 19.8 units to its corners, within the radius of 24.
 */
const Badge = ({ name, x, y, color }: { name: string; x: number; y: number; color: string }) => (
  <>
    <Circle cx={x} cy={y} r={24} fill={color} />
    <Sign name={name} x={x} y={y} size={28} color={INK.white} />
  </>
);

/** Readings go from the patient's home to the clinic, and advice comes back. */
export const Programme = () => (
  <>
    <Ground />
    <Path
      d="M84 104C110 40 214 40 240 104"
      fill="none"
      stroke={INK.blue}
      strokeWidth={4}
      strokeDasharray="3 10"
      strokeLinecap="round"
    />
    <Path d="M18 160l64-52 64 52v84H18z" fill={INK.white} />
    <Limb d="M14 162l68-56 68 56" color={INK.coral} width={9} />
    <Bust x={82} y={174} scale={0.7} hair="grey" top={INK.teal} />
    <Rect x={184} y={112} width={116} height={132} rx={8} fill={INK.sky} />
    <Limb d="M284 122v16M276 130h16" color={INK.white} width={5} />
    <Bust x={238} y={174} scale={0.7} hair="long" coat />
    <Rect x={8} y={242} width={308} height={10} rx={5} fill={INK.navy} />
    <Badge name="heart-pulse" x={162} y={56} color={INK.blue} />
    <Leaves x={165} y={228} scale={0.8} />
  </>
);

/**
 * The plate has radius 48 and the food radius 37, which leaves a rim of about 11. The food is a
 * half and two quarters, kept apart by gaps of 5 units between x 160 and 165 and 4 units between y
 * 105 and 109.
 */
export const FoodLog = () => (
  <>
    <Ground />
    <Phone x={92} y={22} width={140} height={254} />
    <Rect x={106} y={46} width={112} height={122} rx={10} fill={INK.sky} />
    <Circle cx={162} cy={107} r={48} fill={INK.white} />
    <Path d="M160 70a37 37 0 0 0 0 74z" fill={INK.teal} />
    <Path d="M165 70a37 37 0 0 1 35 35h-35z" fill={INK.coral} />
    <Path d="M165 144a37 37 0 0 0 35-35h-35z" fill={INK.sun} />
    <Lines x={112} y={186} width={98} />
    <Badge name="camera" x={162} y={238} color={INK.blue} />
    <Badge name="breakfast" x={54} y={108} color={INK.coral} />
    <Badge name="dinner" x={270} y={168} color={INK.teal} />
    <Leaves x={58} y={240} scale={1.1} />
  </>
);

/**
 * The chart line is drawn in relative steps that end at (158, 106), where the dot sits. A change
 * to any step means moving the dot as well.
 */
export const ShareProgress = () => (
  <>
    <Ground />
    <Card x={28} y={56} width={150} height={124} />
    <Lines x={44} y={76} width={64} color={INK.sky} />
    <Limb d="M46 156l28-22 28 12 28-28 28-12" color={INK.teal} width={5} />
    <Circle cx={158} cy={106} r={7} fill={INK.coral} />
    <Bust x={238} y={142} scale={1.1} hair="long" coat />
    <Rect x={166} y={250} width={140} height={10} rx={5} fill={INK.navy} />
    <Badge name="send" x={146} y={196} color={INK.blue} />
    <Badge name="icon_like" x={268} y={70} color={INK.teal} />
    <Leaves x={66} y={240} scale={1.1} />
  </>
);

/**
 * Rows are 66 units apart and the cards 54 high, leaving gaps of 12. Each y also serves as the
 * React key, so it must be unique, and done is a percentage.
 */
const GOALS = [
  { y: 58, done: 100, color: INK.blue },
  { y: 124, done: 70, color: INK.teal },
  { y: 190, done: 40, color: INK.coral },
];

/**
 * A ring of radius 16 is about 100.5 units long, so done works directly as a dash length: 70
 * colours roughly 70 percent. The gap of 101 exceeds the whole length, which keeps a second dash
 * from appearing. The arc starts at the top, runs clockwise and stops 0.1 short, because an arc
 * whose ends coincide is not drawn.
 */
export const Goals = () => (
  <>
    <Ground />
    {GOALS.map(({ y, done, color }) => (
      <Placed key={y} x={52} y={y}>
        <Card x={0} y={0} width={220} height={54} />
        <Lines x={20} y={20} width={110} />
        <Circle cx={186} cy={27} r={16} fill="none" stroke={INK.pale} strokeWidth={7} />
        <Path
          d="M186 11a16 16 0 1 1-.1 0"
          fill="none"
          stroke={color}
          strokeWidth={7}
          strokeLinecap="round"
          strokeDasharray={[done, 101]}
        />
      </Placed>
    ))}
    <Badge name="star" x={48} y={56} color={INK.sun} />
  </>
);

/**
 * Each tail is a triangle that begins inside its bubble and is painted after it, so no seam shows:
 * the upper one starts at x 116, while its bubble begins at 112.
 */
export const ChatWithUs = () => (
  <>
    <Ground />
    <Bust x={70} y={72} scale={0.66} coat />
    <Rect x={112} y={50} width={166} height={58} rx={16} fill={INK.blue} />
    <Path d="M116 74l-14 20 22-4z" fill={INK.blue} />
    <Lines x={132} y={72} width={122} color={INK.white} />
    <Bust x={254} y={184} scale={0.66} hair="long" top={INK.coral} />
    <Card x={46} y={166} width={166} height={58} />
    <Path d="M208 190l14 20-22-4z" fill={INK.white} />
    <Lines x={66} y={188} width={122} />
  </>
);

/**
 * The reader is painted before the book, which therefore covers the lower part of the figure. The
 * two pages mirror each other about the fold at x 162 and reach from 78 to 246, leaving 8 units of
 * cover on either side.
 */
export const Reading = () => (
  <>
    <Ground />
    <Bust x={162} y={96} scale={1.15} hair="grey" top={INK.teal} />
    <Path d="M70 172h184v92H70z" fill={INK.blue} />
    <Path d="M162 172c-26-14-56-14-84-8v90c28-6 58-6 84 6z" fill={INK.white} />
    <Path d="M162 172c26-14 56-14 84-8v90c-28-6-58-6-84 6z" fill={INK.pale} />
    <Lines x={94} y={190} width={52} />
    <Lines x={94} y={220} width={52} />
    <Sign name="heart-pulse" x={204} y={208} size={46} color={INK.coral} />
    <Badge name="icondiet" x={62} y={96} color={INK.coral} />
    <Badge name="iconexercise" x={262} y={86} color={INK.blue} />
  </>
);
