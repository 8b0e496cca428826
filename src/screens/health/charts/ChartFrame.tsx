/*
 * Draws a chart's axes as SVG and offers the parts that plot series on them. `Frame` works out one
 * chart context from the geometry in its props and hands it to the axes and children through a
 * provider; each of them takes its scales from there, so they agree on where a value lies. Bands,
 * lines and markers work only inside a frame, because `useChartContext` throws without a provider.
 * The context is held in state and replaced when a domain changes.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import Svg, { G, Line, Path, Rect, Text as SvgText } from 'react-native-svg';
import { FONT_FAMILY } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import {
  ChartContextProvider,
  type FrameGeometry,
  makeChartContext,
  type Point as SeriesPoint,
  useChartContext,
} from './chartContext';
import { minorTicks, timeTicks, valueTicks } from './ticks';

/** Tell two series apart: the strong colour strokes, the light one fills markers, the transparent one fills bands. */
const SERIES_COLORS = {
  PRIMARY: 'rgb(255, 147, 0)',
  PRIMARY_LIGHT: 'rgb(255, 194, 111)',
  PRIMARY_TRANSPARENT: 'rgba(255, 147, 0, 0.1)',
  SECONDARY: 'rgb(5, 206, 255)',
  SECONDARY_LIGHT: 'rgb(132, 231, 255)',
  SECONDARY_TRANSPARENT: 'rgba(5, 206, 255, 0.1)',
};

const AXIS_COLOR = '#AAB2BA';
const GRID_COLOR = Colors.background;
const LABEL_COLOR = '#5B6269';

/** The margins of the drawing hold no larger text. */
const LARGEST_LABEL = 14;

/**
 * The major count is a number to aim at, since round steps decide how many ticks there really are.
 * The minor count is exact, and holds for each gap between two neighbouring major ticks.
 */
interface AxisProps {
  majorTickCount: number;
  minorTickCount: number;
}

/**
 * Follows the user's font size up to the cap, so the labels still fit the fixed padding around the
 * plot area.
 */
const useLabelSize = () => Math.min(useFontStyle().f12.fontSize, LARGEST_LABEL);

/**
 * Labels are centred on their ticks, so one near the right end needs half its width as room. At
 * 0.3 font sizes per character, "11/10" in size 12 needs 18 points, and its centre goes no further
 * right than `width - 18`.
 */
function XAxis({ majorTickCount, minorTickCount }: AxisProps) {
  const { width, originX, originY, axisWidth, xDomain, xScale } = useChartContext();
  const fontSize = useLabelSize();
  const ticks = timeTicks(xDomain, majorTickCount);
  /** A label at the right end stays inside the drawing. */
  const labelX = (x: number, { length }: string) => Math.min(x, width - length * fontSize * 0.3);
  return (
    <G>
      <Line x1={originX} x2={originX + axisWidth} y1={originY} y2={originY} stroke={AXIS_COLOR} />
      {minorTicks(ticks, minorTickCount)
        .map(xScale)
        .map((x) => (
          <Line key={x} x1={x} x2={x} y1={originY} y2={originY + 2} stroke={AXIS_COLOR} />
        ))}
      {ticks.map(({ value, label }) => (
        <G key={value}>
          <Line x1={xScale(value)} x2={xScale(value)} y1={originY} y2={originY + 4} stroke={AXIS_COLOR} />
          <SvgText
            x={labelX(xScale(value), label)}
            y={originY + 4 + fontSize}
            fontSize={fontSize}
            fontFamily={FONT_FAMILY}
            fill={LABEL_COLOR}
            textAnchor="middle"
          >
            {label}
          </SvgText>
        </G>
      ))}
    </G>
  );
}

/**
 * Each major tick draws a grid line across the plot, while minor ticks only stick out to the left
 * of the axis. The axis line comes last, so that it covers the starts of the grid lines. SVG
 * places text by its baseline, hence the shift of 0.35 font sizes that centres a label on its
 * line.
 */
function YAxis({ majorTickCount, minorTickCount }: AxisProps) {
  const { originX, originY, axisWidth, axisHeight, yDomain, yScale } = useChartContext();
  const fontSize = useLabelSize();
  const ticks = valueTicks(yDomain, majorTickCount);
  return (
    <G>
      {minorTicks(ticks, minorTickCount)
        .map(yScale)
        .map((y) => (
          <Line key={y} x1={originX - 2} x2={originX} y1={y} y2={y} stroke={AXIS_COLOR} />
        ))}
      {ticks.map(({ value, label }) => (
        <G key={value}>
          <Line x1={originX} x2={originX + axisWidth} y1={yScale(value)} y2={yScale(value)} stroke={GRID_COLOR} />
          <SvgText
            x={originX - 5}
            y={yScale(value) + fontSize * 0.35}
            fontSize={fontSize}
            fontFamily={FONT_FAMILY}
            fill={LABEL_COLOR}
            textAnchor="end"
          >
            {label}
          </SvgText>
        </G>
      ))}
      <Line x1={originX} x2={originX} y1={originY} y2={originY - axisHeight} stroke={AXIS_COLOR} />
    </G>
  );
}

interface RegionProps {
  min: number;
  max: number;
  color: string;
}

/** A band between two values, across the whole plot area. */
function Region({ min, max, color }: RegionProps) {
  const { originX, axisWidth, yScale } = useChartContext();
  const top = yScale(max);
  // Screen y grows downwards, so the larger value gives the top edge. The height is kept from
  // going negative, which it would if `min` lay above `max`.
  return <Rect x={originX} y={top} width={axisWidth} height={Math.max(0, yScale(min) - top)} fill={color} />;
}

interface LineSeriesProps {
  data: SeriesPoint[];
  color: string;
}

/** Half the distance between two points, within bounds: lines and markers get finer where they stand close. */
const fineness = (axisWidth: number, { length }: SeriesPoint[], least: number, most: number) =>
  Math.min(most, Math.max(least, Number((axisWidth / length / 2).toFixed(2))));

function LineSeries({ data, color }: LineSeriesProps) {
  const { axisWidth, xScale, yScale } = useChartContext();
  // A single point makes no line; its marker still shows it.
  if (data.length < 2) return null;
  // Joining with "L" and putting "M" in front gives one path, such as "M35.0 80.0L292.0 10.0". One
  // decimal keeps the string short when there are many points.
  const path = data.map(([x, y]) => `${xScale(x).toFixed(1)} ${yScale(y).toFixed(1)}`).join('L');
  return (
    <Path
      d={`M${path}`}
      fill="none"
      stroke={color}
      strokeWidth={fineness(axisWidth, data, 0.75, 1.5)}
      strokeLinejoin="round"
    />
  );
}

interface MarkerColors {
  strokeColor: string;
  fillColor: string;
}

const MARKER_RADIUS = 3.5;
/**
 * With 50 points on an axis 257 wide, `fineness` gives a radius of 2.57. This is the floor for
 * denser series, and `MARKER_RADIUS` the ceiling for sparse ones.
 */
const SMALLEST_RADIUS = 1.25;

/**
 * Starts at the left edge and goes round in two half circles, as one arc can't end where it began.
 * Each disc opens with its own "M" and closes with "z", so that many of them can be joined into
 * one path.
 */
const disc = (x: number, y: number, radius: number) =>
  `M${(x - radius).toFixed(1)} ${y.toFixed(1)}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0z`;

/** The marker of a series, also beside its name in a legend. */
export const Point = ({ strokeColor, fillColor, x, y }: MarkerColors & { x: number; y: number }) => (
  <Path d={disc(x, y, MARKER_RADIUS)} stroke={strokeColor} strokeWidth={1.5} fill={fillColor} />
);

/** All markers are one shape: a year has hundreds of them. */
function ScatterSeries({ data, strokeColor, fillColor }: MarkerColors & { data: SeriesPoint[] }) {
  const { axisWidth, xScale, yScale } = useChartContext();
  // Without data the division gives infinity, which the upper bound turns into the full radius;
  // the path is then an empty string.
  const radius = fineness(axisWidth, data, SMALLEST_RADIUS, MARKER_RADIUS);
  const path = data.map(([x, y]) => disc(xScale(x), yScale(y), radius)).join('');
  return <Path d={path} stroke={strokeColor} strokeWidth={Math.min(1.5, radius / 2)} fill={fillColor} />;
}

interface ChartFrameProps extends FrameGeometry {
  xMajorTickCount?: number;
  xMinorTickCount?: number;
  yMajorTickCount?: number;
  yMinorTickCount?: number;
  /** In drawing order. */
  children?: ReactNode;
}

/** Another width takes effect with the next domain. */
function useHeldContext(geometry: FrameGeometry) {
  const [held, setHeld] = useState(() => makeChartContext(geometry));
  const { xMin = 0, xMax, yMin = 0, yMax } = geometry;
  // In the same order as the list it is compared with: both ends of x, then both ends of y. The
  // defaults of 0 above must match those in `makeChartContext`, or a frame without `xMin` or
  // `yMin` would never equal its own held domain.
  const domain = [...held.xDomain, ...held.yDomain];
  // `Object.is` takes NaN as equal to NaN. With `===`, a limit that is no number would differ on
  // every render and set the state again without end.
  if ([xMin, xMax, yMin, yMax].every((value, index) => Object.is(value, domain[index]))) return held;
  const next = makeChartContext(geometry);
  // Setting state while rendering makes React render again at once, before the children. The next
  // pass finds the domains equal and stops there.
  setHeld(next);
  return next;
}

function Frame(props: ChartFrameProps) {
  const { xMajorTickCount = 2, xMinorTickCount = 0, yMajorTickCount = 2, yMinorTickCount = 0, children } = props;
  const chartContext = useHeldContext(props);
  // SVG paints in document order: the axes and their grid lie beneath, the children on top of
  // them.
  return (
    <View>
      <Svg width={chartContext.width} height={chartContext.height}>
        <ChartContextProvider value={chartContext}>
          <XAxis majorTickCount={xMajorTickCount} minorTickCount={xMinorTickCount} />
          <YAxis majorTickCount={yMajorTickCount} minorTickCount={yMinorTickCount} />
          {children}
        </ChartContextProvider>
      </Svg>
    </View>
  );
}

/** A chart's axes, and the place for its series. */
export const ChartFrame = Object.assign(Frame, { Colors: SERIES_COLORS, Region, LineSeries, ScatterSeries });
