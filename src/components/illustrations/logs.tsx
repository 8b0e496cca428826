import { Circle, Path, Rect } from 'react-native-svg';
import { Backdrop, INK, Phone, Sign } from './parts';

/** One of the app's icons on a pale disc, 90 by 90. */
export const onDisc = (name: string, color: string) => () => (
  <>
    <Circle cx={45} cy={45} r={44} fill={INK.mist} />
    <Sign name={name} x={45} y={45} size={50} color={color} />
  </>
);

export const StepCounter = onDisc('iconexercise', INK.blue);
export const HealthData = onDisc('heart-pulse', INK.coral);
export const Bell = onDisc('iconNotification', INK.blue);
export const Warning = onDisc('alert', INK.coral);
export const PaperPlane = onDisc('send', INK.blue);

/** The phone's question about steps: a switch to turn on, and the word in the corner that allows it. */
export const AllowSteps = () => (
  <>
    <Backdrop x={75} y={47} rx={64} ry={38} />
    <Phone x={40} y={2} width={70} height={104} />
    <Rect x={48} y={13} width={15} height={4} rx={2} fill={INK.grey} />
    <Rect x={83} y={13} width={17} height={4} rx={2} fill={INK.blue} />
    <Rect x={79} y={9} width={25} height={12} rx={6} fill="none" stroke={INK.coral} strokeWidth={1.5} />
    <Sign name="heart-pulse" x={75} y={36} size={18} color={INK.coral} />
    <Rect x={46} y={51} width={58} height={19} rx={4} fill={INK.pale} />
    <Sign name="iconexercise" x={54} y={60.5} size={12} color={INK.navy} />
    <Path d="M63 60.5h14M50 78h50M50 85h34" stroke={INK.grey} strokeWidth={3} strokeLinecap="round" />
    <Rect x={83} y={55.5} width={18} height={10} rx={5} fill={INK.teal} />
    <Circle cx={96} cy={60.5} r={3.8} fill={INK.white} />
  </>
);
