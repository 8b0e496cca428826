/** A drawing on a grid of 24 by 24 units, in one colour. */
export interface Drawing {
  /** Rounded strokes, two units wide. */
  line?: string;
  /** Filled areas; one inside another is a hole. */
  fill?: string;
  /** Rounded strokes cut out of the filled areas. */
  cut?: string;
  /** Clockwise, in degrees. */
  turn?: number;
  /** Small mark at the upper right. */
  badge?: 'warning';
}

export const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0z`;

export const box = (x: number, y: number, width: number, height: number, corner: number) => {
  const arc = (dx: number, dy: number) => `a${corner} ${corner} 0 0 1 ${dx} ${dy}`;
  const across = width - 2 * corner;
  const down = height - 2 * corner;
  return (
    `M${x + corner} ${y}h${across}${arc(corner, corner)}v${down}${arc(-corner, corner)}` +
    `h${-across}${arc(-corner, -corner)}v${-down}${arc(corner, -corner)}z`
  );
};

export const DISC = circle(12, 12, 10);
export const RING = circle(12, 12, 9);

/** An area with rounded corners. */
export const solid = (path: string): Drawing => ({ fill: path, line: path });

/** A shape struck through. */
export const struck = ({ line = '', fill }: Drawing): Drawing => ({ line: `${line}M4 3.5l16 17`, fill });
