import { Circle, Path } from 'react-native-svg';
import { INK } from '#/components/illustrations/parts';

const Face = ({ mouth }: { mouth: string }) => (
  <>
    <Circle cx={100} cy={100} r={92} fill={INK.sun} />
    <Circle cx={70} cy={82} r={10} fill={INK.navy} />
    <Circle cx={130} cy={82} r={10} fill={INK.navy} />
    <Path d={mouth} fill="none" stroke={INK.navy} strokeWidth={9} strokeLinecap="round" />
  </>
);

export const HappyFace = () => <Face mouth="M58 119c16 31 68 31 84 0" />;
export const SadFace = () => <Face mouth="M62 142c16-24 60-24 76 0" />;
