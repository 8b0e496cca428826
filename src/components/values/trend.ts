interface Trend<T> {
  up: T;
  down: T;
  level: T;
}

/** Zero and whatever isn't a number count as level. */
export const trendOf = <T>(value: number | null | undefined, { up, down, level }: Trend<T>) => {
  if (Number(value) > 0) return up;
  return Number(value) < 0 ? down : level;
};

export interface TrendProps {
  value?: number | null;
  size?: number;
}
