import type { FillingCircleProps } from './FillingCircle';

/** The browser moves it. `Animated` would render at every frame, and each time begin anew what is being drawn ahead. */
export const FillingCircle = ({ length, milliseconds, ...circle }: FillingCircleProps) => (
  <circle {...circle} strokeDasharray={`${length} ${length}`}>
    <animate attributeName="stroke-dashoffset" from={length} to={0} dur={`${milliseconds}ms`} />
  </circle>
);
