import { Circle } from 'react-native-svg';
import type { FillingCircleProps } from './FillingCircle';

/** The browser moves it. `Animated` would render at every frame, and each time begin anew what is being drawn ahead. */
export const FillingCircle = ({ length, milliseconds, ...circle }: FillingCircleProps) => (
  <Circle {...circle} strokeDasharray={`${length} ${length}`}>
    <animate attributeName="stroke-dashoffset" from={length} to={0} dur={`${milliseconds}ms`} />
  </Circle>
);
