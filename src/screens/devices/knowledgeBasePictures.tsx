/*
 * Draws device models as small vector pictures on a 100 by 100 grid and looks them up by model
 * name. Shared pieces such as the ground shadow, the test strip and the digits are combined into
 * device shapes, and DEVICE_ICONS ties models to those shapes. The shapes hold no Svg of their
 * own, so they need DevicePicture, or another Svg with the same viewBox, around them. Later
 * elements cover earlier ones, so their order is part of the drawing.
 */
import type { ReactElement, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Circle, Ellipse, G, Path, Rect, Text as SvgText } from 'react-native-svg';
import { FONT_FAMILY } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { DescribedModel } from '#/devices/knowledgeBase';

/**
 * One palette for all the shapes, so that the models look like a set. Blue follows the theme; the
 * others are fixed.
 */
const INK = {
  body: '#F4F7FA',
  edge: '#C3CDD8',
  shade: '#DDE4EC',
  dark: '#2B3A4B',
  screen: '#BFD9D3',
  glass: '#26323F',
  blue: Colors.mainColor,
  teal: '#2BBFB3',
  coral: '#F28B7D',
  strip: '#F7C65C',
};

interface DigitsProps {
  x: number;
  /**
   * The baseline of the text, not its top.
   */
  y: number;
  size: number;
  color?: string;
  text: string;
}

/**
 * The text is anchored at its middle, so x is its centre and readings of different lengths, such
 * as 98 and 78.4, need no shift of their own.
 */
const Digits = ({ x, y, size, color = INK.dark, text }: DigitsProps) => (
  <SvgText x={x} y={y} fontSize={size} fontFamily={FONT_FAMILY} fontWeight="bold" fill={color} textAnchor="middle">
    {text}
  </SvgText>
);

/**
 * Spread into the shapes that need an edge against a light background.
 */
const outline = { stroke: INK.edge, strokeWidth: 1.5 };

/**
 * The shadow a device stands on, centred on x = 50. It comes first in a shape, so that the device
 * covers it. The width is halved because an ellipse takes a radius: 60 gives 30.
 */
const Ground = ({ width = 60 }: { width?: number }) => (
  <Ellipse cx={50} cy={91} rx={width / 2} ry={4} fill={INK.shade} />
);

/**
 * Here x is the centre and y the top: with x = 50 the strip runs from 46 to 54. The dot lies near
 * the lower end, 13 units down of 16.
 */
const Strip = ({ x, y }: { x: number; y: number }) => (
  <>
    <Rect x={x - 4} y={y} width={8} height={16} rx={1.5} fill={INK.strip} />
    <Circle cx={x} cy={y + 13} r={2} fill={INK.coral} />
  </>
);

/** A small box that hangs on the phone's audio jack. */
const JackMeter = () => (
  <>
    <Ground width={40} />
    <Path d="M50 8v16" stroke={INK.edge} strokeWidth={6} strokeLinecap="round" />
    <Path d="M46 13h8M46 18h8" stroke={INK.dark} strokeWidth={1.5} />
    <Rect x={30} y={24} width={40} height={46} rx={12} fill={INK.body} {...outline} />
    <Circle cx={50} cy={45} r={10} fill={INK.teal} />
    <Path d="M50 39c4 5 5 7 5 9a5 5 0 0 1-10 0c0-2 1-4 5-9z" fill={INK.body} />
    <Strip x={50} y={70} />
  </>
);

/**
 * The strip is drawn last and starts at 75, while the body ends at 78, so it overlaps the edge by
 * 3. The dark variant changes the body alone; the screen and its digits stay as they are.
 */
const Meter = ({ color, dark }: { color: string; dark?: boolean }) => (
  <>
    <Ground width={48} />
    <Rect x={28} y={8} width={44} height={70} rx={14} fill={dark ? INK.dark : INK.body} {...outline} />
    <Rect x={34} y={17} width={32} height={26} rx={4} fill={INK.screen} />
    <Digits x={50} y={36} size={16} text="104" />
    <Circle cx={50} cy={59} r={8} fill={color} />
    <Strip x={50} y={75} />
  </>
);

/**
 * Starts at x = 40, under the monitor's body, which reaches x = 66 and hides the straight left
 * edge. It must therefore be drawn before the body.
 */
const Cuff = ({ color }: { color: string }) => (
  <>
    <Path d="M40 20h44c7 0 12 6 12 14v30c0 8-5 14-12 14H40z" fill={color} />
    <Path d="M84 20c-6 4-6 54 0 58" fill="none" stroke={INK.body} strokeWidth={2} opacity={0.7} />
  </>
);

/**
 * Children take the place of the round button below the screen, at about y = 70. Without children
 * the button is drawn in the colour of the cuff.
 */
const PressureMonitor = ({ color, round, children }: { color: string; round?: boolean; children?: ReactNode }) => (
  <>
    <Ground width={84} />
    <Cuff color={color} />
    <Rect x={8} y={18} width={58} height={64} rx={round ? 20 : 8} fill={INK.body} {...outline} />
    <Rect x={17} y={26} width={40} height={32} rx={5} fill={INK.glass} />
    <Digits x={37} y={41} size={14} color={INK.body} text="118" />
    <Digits x={37} y={54} size={12} color={INK.screen} text="76" />
    {children ?? <Circle cx={37} cy={70} r={6} fill={color} />}
  </>
);

/**
 * The same rounded square is drawn twice, the shaded one 4 units lower, which gives the scale its
 * thickness. The plates flag chooses four round contacts or two long foot pads.
 */
const Scale = ({ plates }: { plates: boolean }) => (
  <>
    <Rect x={12} y={20} width={76} height={70} rx={12} fill={INK.shade} />
    <Rect x={12} y={16} width={76} height={70} rx={12} fill={INK.body} {...outline} />
    <Rect x={34} y={23} width={32} height={15} rx={4} fill={INK.glass} />
    <Digits x={50} y={35} size={11} color={INK.body} text="78.4" />
    {plates ? (
      <G fill={INK.edge}>
        <Circle cx={30} cy={53} r={7} />
        <Circle cx={70} cy={53} r={7} />
        <Circle cx={30} cy={73} r={7} />
        <Circle cx={70} cy={73} r={7} />
      </G>
    ) : (
      <G fill={INK.shade}>
        <Rect x={24} y={46} width={18} height={34} rx={9} />
        <Rect x={58} y={46} width={18} height={34} rx={9} />
      </G>
    )}
  </>
);

/**
 * The finger goes in first, from y = 54 to 66, across the seam at 60 where the two halves meet.
 * They then cover it, except for the part left of x = 24.
 */
const Oximeter = () => (
  <>
    <Ground width={70} />
    <Path d="M16 66h30c10 0 10-12 0-12H16z" fill="#E9B994" />
    <Rect x={24} y={60} width={62} height={24} rx={10} fill={INK.blue} />
    <Rect x={24} y={26} width={62} height={34} rx={12} fill={INK.body} {...outline} />
    <Rect x={32} y={32} width={40} height={21} rx={4} fill={INK.glass} />
    <Digits x={52} y={48} size={15} color={INK.screen} text="98" />
    <Circle cx={79} cy={43} r={3.5} fill={INK.teal} />
  </>
);

/**
 * The head overlaps the handle from y = 30 to 42 and is drawn after it, so the two read as one
 * piece.
 */
const Thermometer = () => (
  <>
    <Ground width={50} />
    <Rect x={34} y={30} width={24} height={58} rx={10} fill={INK.body} {...outline} />
    <Rect x={26} y={10} width={48} height={32} rx={14} fill={INK.body} {...outline} />
    <Rect x={32} y={16} width={26} height={18} rx={4} fill={INK.screen} />
    <Digits x={45} y={30} size={11} text="97.9" />
    <Circle cx={68} cy={26} r={6} fill={INK.dark} />
    <Circle cx={46} cy={54} r={6} fill={INK.teal} />
  </>
);

/**
 * The strap is two pieces whose ends run 8 units under the case, at y = 28 to 36 and 64 to 72, so
 * no gap shows.
 */
const Wristband = () => (
  <>
    <Path d="M38 6h24l3 30H35zM35 64h30l-3 30H38z" fill={INK.dark} />
    <Rect x={29} y={28} width={42} height={44} rx={12} fill={INK.glass} {...outline} />
    <Digits x={50} y={52} size={14} color={INK.body} text="6.2k" />
    <Path d="M38 60h24" stroke={INK.teal} strokeWidth={4} strokeLinecap="round" />
  </>
);

/**
 * The shaded base has a corner radius of 26, half its height of 52, so its ends are full half
 * circles.
 */
const OvalSensor = () => (
  <>
    <Ground width={66} />
    <Rect x={10} y={34} width={80} height={52} rx={26} fill={INK.shade} />
    <Rect x={22} y={28} width={56} height={42} rx={20} fill={INK.body} {...outline} />
    <Path d="M36 49h28" stroke={INK.edge} strokeWidth={4} strokeLinecap="round" />
  </>
);

/**
 * The base circle is 2 units larger and 4 lower than the top, so more of its rim shows below.
 */
const RoundSensor = () => (
  <>
    <Ground width={60} />
    <Circle cx={50} cy={52} r={34} fill={INK.shade} />
    <Circle cx={50} cy={48} r={32} fill={INK.body} {...outline} />
    <Circle cx={50} cy={48} r={20} fill="none" stroke={INK.edge} strokeWidth={2} />
    <Circle cx={50} cy={48} r={4} fill={INK.strip} />
  </>
);

/**
 * One element serves two models. React elements are immutable, so sharing it does no harm.
 */
const analysisScale = <Scale plates />;

/**
 * The Record type makes the compiler ask for an entry as soon as DescribedModel gains a model.
 */
export const DEVICE_ICONS: Record<DescribedModel, ReactElement> = {
  QA7: <JackMeter />,
  QC6: <Meter color={INK.teal} />,
  QC3: <Meter color={INK.coral} dark />,
  RF2: <PressureMonitor color={INK.teal} />,
  RD6: <PressureMonitor color={INK.blue} round />,
  WN8: analysisScale,
  WL4: analysisScale,
  WL6: <Scale plates={false} />,
  XP7: <Oximeter />,
  YT9C: <Thermometer />,
  BP7250: (
    <PressureMonitor color={INK.dark}>
      <Rect x={18} y={64} width={17} height={11} rx={4} fill={INK.blue} />
      <Rect x={39} y={64} width={17} height={11} rx={4} fill={INK.edge} />
    </PressureMonitor>
  ),
  ZA8: <Wristband />,
  Dexcom: <OvalSensor />,
  Freestyle_Libre: <RoundSensor />,
};

interface DevicePictureProps {
  /**
   * Any string is accepted, also an empty one or an unknown model. The lookup checks for an own
   * key, so a name that objects inherit, such as toString, is not mistaken for a picture.
   */
  model: string;
  /** Width and height. */
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** The picture of a model; one without a picture leaves its place empty. */
export const DevicePicture = ({ model, size = 80, style }: DevicePictureProps) => (
  <Svg width={size} height={size} viewBox="0 0 100 100" style={style}>
    {Object.hasOwn(DEVICE_ICONS, model) && DEVICE_ICONS[model as DescribedModel]}
  </Svg>
);
