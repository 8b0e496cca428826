import { useId } from 'react';
import type { ColorValue, StyleProp, ViewStyle } from 'react-native';
import Svg, { G, Mask, Path, Rect } from 'react-native-svg';
import { PEOPLE } from './people';
import { box, circle, type Drawing } from './shapes';
import { SIGNS } from './signs';
import { THINGS } from './things';
import { VITALS } from './vitals';

const ICONS: Record<string, Drawing> = { ...SIGNS, ...PEOPLE, ...THINGS, ...VITALS };

const stroke = { fill: 'none', strokeWidth: 2, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

const BADGE_GAP = circle(18.5, 5.5, 5.5);
const WARNING_BADGE = circle(18.5, 5.5, 4.3) + box(17.8, 2.8, 1.4, 3.3, 0.7) + circle(18.5, 7.6, 0.8);

interface GlyphProps {
  name: string;
  color: ColorValue;
}

/** The bare drawing, 24 by 24 units, for use inside another picture. */
export function Glyph({ name, color }: GlyphProps) {
  const maskId = `icon${useId().replace(/\W/g, '')}`;
  const { line, fill, cut, turn = 0, badge } = ICONS[name];
  const masked = Boolean(cut || badge);
  return (
    <>
      {masked && (
        <Mask id={maskId} maskUnits="userSpaceOnUse" x={0} y={0} width={24} height={24}>
          <Rect width={24} height={24} fill="#fff" />
          {cut && <Path d={cut} stroke="#000" {...stroke} />}
          {badge && <Path d={BADGE_GAP} fill="#000" />}
        </Mask>
      )}
      <G mask={masked ? `url(#${maskId})` : undefined} transform={`rotate(${turn} 12 12)`}>
        {fill && <Path d={fill} fill={color} fillRule="evenodd" />}
        {line && <Path d={line} stroke={color} {...stroke} />}
      </G>
      {badge && <Path d={WARNING_BADGE} fill={color} fillRule="evenodd" />}
    </>
  );
}

/** Browsers would let a long text beside it press it together. */
const FIXED_SIZE = { flexShrink: 0 };

interface IconProps extends Partial<GlyphProps> {
  name: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

export function Icon({ name, size = 24, color = '#000', style }: IconProps) {
  if (!Object.hasOwn(ICONS, name)) {
    if (__DEV__) console.warn(`Icon: no drawing for "${name}"`);
    return null;
  }
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" style={[FIXED_SIZE, style]}>
      <Glyph name={name} color={color} />
    </Svg>
  );
}
