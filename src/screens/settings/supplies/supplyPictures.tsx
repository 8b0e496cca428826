/*
 * Draws the supplies as vector pictures. Lancets and strips are each laid out on a square of 100
 * by 100 units, so the same drawing serves alone at any size and side by side in the bundle.
 */
import Svg, { G, Rect } from 'react-native-svg';
import { Backdrop, INK, Placed } from '#/components/illustrations/parts';
import { Lancet, LancetCap, Strip } from '../../measure/qc6/sugarPictures';

/**
 * Transforms work from right to left: each lancet is scaled, turned upright, then moved into
 * place. The box is painted afterwards and hides what reaches below its top edge at 50.
 */
const Lancets = () => (
  <>
    {[32, 50, 68].map((x) => (
      <G key={x} transform={`translate(${x} 42) rotate(90) scale(0.85)`}>
        <Lancet x={0} y={0} />
        <LancetCap x={0} y={0} />
      </G>
    ))}
    <Rect x={16} y={50} width={68} height={40} rx={5} fill={INK.navy} />
    <Rect x={26} y={61} width={48} height={18} rx={4} fill={INK.sky} />
  </>
);

/**
 * Here too the strips come first, so that the container covers their lower ends.
 */
const Strips = () => (
  <>
    <Placed x={50} y={10} scale={0.8}>
      <Strip x={-17} y={8} />
      <Strip x={0} y={0} />
      <Strip x={17} y={8} />
    </Placed>
    <Rect x={26} y={42} width={48} height={48} rx={7} fill={INK.teal} />
    <Rect x={23} y={38} width={54} height={10} rx={3} fill={INK.navy} />
    <Rect x={34} y={58} width={32} height={20} rx={4} fill={INK.white} />
  </>
);

/**
 * Compares the untranslated name; anything other than 'Lancets' is drawn as strips.
 */
export const SupplyPicture = ({ name, size }: { name: string; size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 100 100">
    {name === 'Lancets' ? <Lancets /> : <Strips />}
  </Svg>
);

/**
 * The two squares overlap, from 114 to 130, but the boxes don't: that of the lancets ends at 30 +
 * 84 = 114 and the lid of the strips starts at 114 + 23 = 137.
 */
export const SupplyBundle = () => (
  <Svg width="100%" height={150} viewBox="0 0 240 130">
    <Backdrop x={120} y={66} rx={112} ry={60} />
    <Placed x={30} y={14}>
      <Lancets />
    </Placed>
    <Placed x={114} y={14}>
      <Strips />
    </Placed>
  </Svg>
);
