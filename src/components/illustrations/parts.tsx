import type { ReactNode } from 'react';
import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { Glyph } from '../icons/Icon';
import { Colors } from '../theme/theme';

export const INK = {
  blue: Colors.mainColor,
  navy: '#234B7A',
  sky: '#A9CBEF',
  mist: Colors.tint,
  grey: '#C9D1DA',
  pale: '#EEF2F6',
  white: '#FFFFFF',
  teal: '#2BBFB3',
  coral: '#F28B7D',
  sun: '#F7C65C',
  skin: '#E9B994',
  shade: '#D9A27A',
};

interface PlacedProps {
  x: number;
  y: number;
  scale?: number;
  children: ReactNode;
}

export const Placed = ({ x, y, scale = 1, children }: PlacedProps) => (
  <G transform={`translate(${x} ${y}) scale(${scale})`}>{children}</G>
);

interface SignProps {
  name: string;
  x: number;
  y: number;
  size: number;
  color: string;
}

/** One of the app's icons, around a point. */
export const Sign = ({ name, x, y, size, color }: SignProps) => (
  <Placed x={x - size / 2} y={y - size / 2} scale={size / 24}>
    <Glyph name={name} color={color} />
  </Placed>
);

/** A thick rounded stroke: arms and legs. */
export const Limb = ({ d, color, width }: { d: string; color: string; width: number }) => (
  <Path d={d} fill="none" stroke={color} strokeWidth={width} strokeLinecap="round" strokeLinejoin="round" />
);

export const Backdrop = ({ x, y, rx, ry }: { x: number; y: number; rx: number; ry: number }) => (
  <>
    <Ellipse cx={x} cy={y} rx={rx} ry={ry} fill={INK.mist} />
    <Circle cx={x - rx * 0.86} cy={y - ry * 0.74} r={rx * 0.05} fill={INK.sky} />
    <Circle cx={x + rx * 0.95} cy={y - ry * 0.5} r={rx * 0.035} fill={INK.coral} />
    <Circle cx={x + rx * 0.82} cy={y + ry * 0.78} r={rx * 0.05} fill={INK.sky} />
  </>
);

export const Leaves = ({ x, y, scale }: { x: number; y: number; scale: number }) => (
  <Placed x={x} y={y} scale={scale}>
    <Path d="M0 0C-16-6-20-22-14-38-2-30 4-16 0 0z" fill={INK.teal} />
    <Path d="M0 0c0-18 8-30 22-34 2 16-6 30-22 34z" fill="#7AD3CB" />
    <Path d="M-12-2h24l-4 18H-8z" fill={INK.grey} />
  </Placed>
);

interface HeadProps {
  hair?: 'short' | 'long' | 'grey';
  sad?: boolean;
}

/** A head around 0, 0 that is 48 high. */
export function Head({ hair = 'short', sad }: HeadProps) {
  const color = hair === 'grey' ? '#AEB9C5' : INK.navy;
  return (
    <>
      <Path d="M-8 14H8v26H-8z" fill={INK.shade} />
      <Circle cx={-21} cy={2} r={4} fill={INK.skin} />
      <Circle cx={21} cy={2} r={4} fill={INK.skin} />
      <Ellipse cx={0} cy={0} rx={21} ry={24} fill={INK.skin} />
      <Path d="M-23 0C-28-34 28-36 23 0 20-9 14-14 4-13-8-12-18-12-23 0z" fill={color} />
      <Circle cx={-8} cy={1} r={2.2} fill={INK.navy} />
      <Circle cx={8} cy={1} r={2.2} fill={INK.navy} />
      <Path
        d={sad ? 'M-6 13q6-6 12 0' : 'M-7 9q7 7 14 0'}
        fill="none"
        stroke={INK.navy}
        strokeWidth={2.2}
        strokeLinecap="round"
      />
    </>
  );
}

interface BustProps extends HeadProps {
  x: number;
  y: number;
  scale?: number;
  /** Colour of the clothes; a coat belongs to the care team. */
  top?: string;
  coat?: boolean;
}

/** A person down to the chest; 0, 0 is the middle of the head. */
export const Bust = ({ x, y, scale, top = INK.blue, coat, ...head }: BustProps) => (
  <Placed x={x} y={y} scale={scale}>
    {head.hair === 'long' && <Path d="M-25-2C-29-37 29-37 25-2l6 42c1 10-63 10-62 0z" fill={INK.navy} />}
    <Path d="M-48 100V72c0-22 16-34 36-38h24c20 4 36 16 36 38v28z" fill={coat ? INK.white : top} />
    {coat && (
      <>
        <Path d="M-14 34L0 62l14-28 6 66h-40z" fill={top} />
        <Path d="M-14 34L0 62l14-28" fill="none" stroke={INK.grey} strokeWidth={2.5} />
        <Path d="M-16 38c-6 22 2 36 12 36M16 38c4 12 4 20 2 28" fill="none" stroke={INK.navy} strokeWidth={3} />
        <Circle cx={18} cy={70} r={5} fill={INK.navy} />
      </>
    )}
    <Path d="M-10 32c4 8 16 8 20 0l-2-8H-8z" fill={INK.shade} />
    <Head {...head} />
  </Placed>
);

interface PhoneProps {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const Phone = ({ x, y, width, height }: PhoneProps) => (
  <>
    <Rect x={x} y={y} width={width} height={height} rx={width * 0.13} fill={INK.navy} />
    <Rect
      x={x + width * 0.05}
      y={y + width * 0.05}
      width={width * 0.9}
      height={height - width * 0.1}
      rx={width * 0.09}
      fill={INK.white}
    />
  </>
);

/** A white card with a soft edge. */
export const Card = ({ x, y, width, height }: PhoneProps) => (
  <>
    <Rect x={x} y={y + 3} width={width} height={height} rx={10} fill={INK.sky} opacity={0.5} />
    <Rect x={x} y={y} width={width} height={height} rx={10} fill={INK.white} />
  </>
);
