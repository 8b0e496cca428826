import { Circle, G, Path, Rect } from 'react-native-svg';
import { Colors } from '#/components/theme/theme';
import type { MovingScene } from '../shared/MovingPicture';

const INK = { skin: '#F2C6A0', fold: '#D9A47A', body: '#F4F7FA', edge: '#C3CDD8', glass: '#26323F', lit: '#2BBFB3' };

const Disc = () => <Circle cx={100} cy={100} r={92} fill={Colors.tint} />;

/** A finger goes into the oximeter's clip. */
export const FINGER_IN_CLIP: MovingScene = {
  Ground: () => (
    <>
      <Disc />
      <Rect x={86} y={112} width={88} height={26} rx={12} fill={Colors.mainColor} />
    </>
  ),
  Moving: () => (
    <>
      <Rect x={-10} y={91} width={150} height={26} rx={13} fill={INK.skin} />
      <Rect x={-30} y={91} width={72} height={62} rx={22} fill={INK.skin} />
      <Path d="M62 96v10M68 96v10M14 119h24M14 135h22" stroke={INK.fold} strokeWidth={2} strokeLinecap="round" />
    </>
  ),
  from: { x: -56 },
  Cover: () => (
    <>
      <Rect x={86} y={60} width={88} height={38} rx={14} fill={INK.body} stroke={INK.edge} strokeWidth={2} />
      <Rect x={152} y={94} width={22} height={24} rx={4} fill={INK.edge} />
      <Rect x={114} y={68} width={50} height={22} rx={5} fill={INK.glass} />
      <Path d="M119 80h10l4-7 6 13 4-6h16" stroke={INK.lit} strokeWidth={2} fill="none" strokeLinejoin="round" />
      <Circle cx={100} cy={79} r={7} fill={Colors.mainColor} />
    </>
  ),
};

/** The thermometer's probe goes to the ear. */
export const PROBE_IN_EAR: MovingScene = {
  Ground: () => (
    <>
      <Disc />
      <Path d="M38 82c0-52 70-52 70-4 0 26-16 32-22 52-8 26-42 20-40-6z" fill={INK.skin} />
      <G fill="none" stroke={INK.fold} strokeWidth={4} strokeLinecap="round">
        <Path d="M52 80c2-30 42-30 42-2 0 8-3 13-6 18" />
        <Path d="M58 84c14-6 20 6 16 16s-10 12-16 12" />
      </G>
      <Circle cx={65} cy={98} r={6} fill="#A8744B" />
    </>
  ),
  Moving: () => (
    <>
      <Path d="M66 94l34-9v26l-34-9z" fill={INK.edge} />
      <Path
        d="M98 80h30q20 0 22 20l8 62q1 14-13 16t-17-11l-10-51H98z"
        fill={INK.body}
        stroke={INK.edge}
        strokeWidth={2}
        strokeLinejoin="round"
      />
      <Rect x={129} y={122} width={18} height={26} rx={4} fill={INK.glass} transform="rotate(-9 138 135)" />
      <Circle cx={130} cy={100} r={8} fill={Colors.mainColor} />
    </>
  ),
  from: { x: 36 },
};
