import { useContext } from 'react';
import { createContext } from '#/lib/carriedContext';

export type Domain = readonly [min: number, max: number];
export type Point = readonly [x: number, y: number];

/** Room around the plot area for the axes and their labels. */
interface Padding {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export interface FrameGeometry {
  /** Of the whole drawing, in points. */
  windowWidth: number;
  /** Width divided by height. */
  aspectRatio?: number;
  padding?: Padding;
  xMin?: number;
  xMax: number;
  yMin?: number;
  yMax: number;
}

/** Where a chart's values lie on the screen. */
export interface ChartContext {
  width: number;
  height: number;
  axisWidth: number;
  axisHeight: number;
  /** The lower left corner of the plot area. */
  originX: number;
  originY: number;
  padding: Padding;
  xDomain: Domain;
  yDomain: Domain;
  xScale: (value: number) => number;
  yScale: (value: number) => number;
}

/** An empty domain lies at its start. */
const linearScale =
  ([min, max]: Domain, [start, end]: Domain) =>
  (value: number) =>
    max === min ? start : start + ((value - min) / (max - min)) * (end - start);

const DEFAULT_PADDING: Padding = { left: 35, right: 8, top: 10, bottom: 20 };

export function makeChartContext(geometry: FrameGeometry): ChartContext {
  const { windowWidth: width, aspectRatio = 3, padding = DEFAULT_PADDING, xMin = 0, xMax, yMin = 0, yMax } = geometry;
  const height = width / (aspectRatio || 1);
  const right = width - padding.right;
  const originY = height - padding.bottom;
  return Object.freeze({
    width,
    height,
    axisWidth: right - padding.left,
    axisHeight: originY - padding.top,
    originX: padding.left,
    originY,
    padding,
    xDomain: [xMin, xMax] as const,
    yDomain: [yMin, yMax] as const,
    xScale: linearScale([xMin, xMax], [padding.left, right]),
    yScale: linearScale([yMin, yMax], [originY, padding.top]),
  });
}

const Context = createContext<ChartContext | null>(null);

export const ChartContextProvider = Context.Provider;

/** For everything that is drawn inside a `ChartFrame`. */
export function useChartContext(): ChartContext {
  const chartContext = useContext(Context);
  if (!chartContext) throw new Error('Series belong into a ChartFrame');
  return chartContext;
}
