import { Circle, Path, Rect } from 'react-native-svg';
import { INK, Phone, Placed, Sign } from '#/components/illustrations/parts';
import { BleedingFinger, Ground, Strip } from '../qc6/sugarPictures';

/** `y` is the lower edge of the phone, or where its plug begins. */
export const JackMeter = ({ y }: { y: number }) => (
  <Placed x={100} y={y}>
    <Path d="M0-18V2" stroke={INK.grey} strokeWidth={6} strokeLinecap="round" />
    <Rect x={-22} width={44} height={46} rx={12} fill={INK.white} stroke={INK.grey} strokeWidth={2} />
    <Circle cy={22} r={11} fill={INK.teal} />
  </Placed>
);

const PhoneEnd = ({ y }: { y: number }) => <Phone x={50} y={y - 180} width={100} height={180} />;

const Up = ({ y }: { y: number }) => <Sign name="arrow-up" x={148} y={y} size={32} color={INK.blue} />;

export const InsertMeter = () => (
  <>
    <Ground />
    <JackMeter y={128} />
    <PhoneEnd y={90} />
    <Up y={140} />
  </>
);

export const InsertStrip = () => (
  <>
    <Ground />
    <Strip x={100} y={128} />
    <JackMeter y={62} />
    <PhoneEnd y={62} />
    <Up y={150} />
  </>
);

export const ApplyBlood = () => (
  <>
    <Ground />
    <Strip x={100} y={84} />
    <JackMeter y={50} />
    <PhoneEnd y={50} />
    <BleedingFinger x={100} y={148} />
  </>
);
