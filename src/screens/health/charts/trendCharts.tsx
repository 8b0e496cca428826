/*
 * Lays out the trend chart of each vital: a legend above a frame with bands, lines and markers.
 * The charts take points and limits as props and fill in a standard unit and limits where these
 * are undefined. `Plot` gives them all the same box, shape and number of ticks; charts with a
 * single series come from `singleSeriesChart`, while those for pressure and glucose put their two
 * series together themselves.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { ChartPoint } from '#/api/parsers/chartTransforms';
import { NonCollapsableView } from '#/components/NonCollapsableView';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { ChartFrame, Point } from './ChartFrame';
import { ChartLegend } from './ChartLegend';
import type { Domain } from './chartContext';

const { PRIMARY, PRIMARY_LIGHT, PRIMARY_TRANSPARENT, SECONDARY, SECONDARY_LIGHT, SECONDARY_TRANSPARENT } =
  ChartFrame.Colors;

const ORANGE = { strokeColor: PRIMARY, fillColor: PRIMARY_LIGHT };
const BLUE = { strokeColor: SECONDARY, fillColor: SECONDARY_LIGHT };
/**
 * The place (15, 10) is the centre of the legend's view box, which runs from 5 to 25 across and
 * from 0 to 20 down. The keys are there because the marks are passed in arrays.
 */
const orangeMark = <Point key="orange" {...ORANGE} x={15} y={10} />;
const blueMark = <Point key="blue" {...BLUE} x={15} y={10} />;

/** What every trend chart is given; the values are in the shown unit. */
export interface TrendChartProps {
  /** The ends of the time axis, in milliseconds. */
  tMin: number;
  tMax: number;
  yMin?: number;
  yMax?: number;
  unit?: string;
  windowWidth: number;
}

/**
 * The unit is left out because the legend already carries it. `yMax` becomes required, so each
 * chart must settle its default before it gets here.
 */
interface PlotProps extends Omit<TrendChartProps, 'unit'> {
  yMax: number;
  legend: ReactNode;
  children: ReactNode;
}

/**
 * The children are part of `frame` and reach `ChartFrame` with the spread. A ratio of 2 makes the
 * drawing half as high as it is wide.
 */
const Plot = ({ tMin, tMax, legend, ...frame }: PlotProps) => (
  <NonCollapsableView style={styles.box}>
    {legend}
    <ChartFrame
      {...frame}
      xMin={tMin}
      xMax={tMax}
      aspectRatio={2}
      xMajorTickCount={5}
      xMinorTickCount={1}
      yMajorTickCount={5}
      yMinorTickCount={1}
    />
  </NonCollapsableView>
);

interface BpTrendChartProps extends TrendChartProps {
  systolic: ChartPoint[];
  diastolic: ChartPoint[];
}

export const BpTrendChart = (props: BpTrendChartProps) => {
  // The defaults replace undefined only; a null would go through to the scales.
  const { systolic, diastolic, yMin = 80, yMax = 120, unit = 'mmHg', ...axes } = props;
  const legend = (
    <ChartLegend unitText={unit} labels={[t('Systolic'), t('Diastolic')]} shapes={[orangeMark, blueMark]} />
  );
  // Later children lie on top: the lines come first, so that neither crosses a marker, and within
  // each pair the systolic series covers the diastolic one.
  return (
    <Plot {...axes} yMin={yMin} yMax={yMax} legend={legend}>
      <ChartFrame.LineSeries data={diastolic} color={SECONDARY} />
      <ChartFrame.LineSeries data={systolic} color={PRIMARY} />
      <ChartFrame.ScatterSeries data={diastolic} {...BLUE} />
      <ChartFrame.ScatterSeries data={systolic} {...ORANGE} />
    </Plot>
  );
};

interface SafeRange {
  min: number;
  max: number;
}

interface BgTrendChartProps extends TrendChartProps {
  beforeMeal: ChartPoint[];
  afterMeal: ChartPoint[];
  beforeMealSafeRange?: SafeRange;
  afterMealSafeRange?: SafeRange;
}

/** The part of a range that the value axis shows. */
export function visibleBand({ min, max }: SafeRange, [bottom, top]: Domain): SafeRange {
  // On an axis from 90 to 162, a range from 80 to 130 becomes 90 to 130, so the band doesn't run
  // over the labels below the plot.
  const inside = (value: number) => Math.min(top, Math.max(bottom, value));
  return { min: inside(min), max: inside(max) };
}

export const BgTrendChart = (props: BgTrendChartProps) => {
  const { beforeMeal, afterMeal, yMin = 90, yMax = 162, unit = 'mg/dL', ...others } = props;
  // These ranges are in mg/dL, like the default unit and limits above. A caller that passes
  // another unit has to pass the ranges and limits in it too.
  const { beforeMealSafeRange = { min: 80, max: 130 }, afterMealSafeRange = { min: 100, max: 180 }, ...axes } = others;
  // Blue stands for the first label here and orange for the second, the reverse of the pressure
  // chart. Labels, marks and series colours must be changed together, as the legend pairs them by
  // position only.
  const legend = (
    <ChartLegend unitText={unit} labels={[t('Pre-meal'), t('Post-meal')]} shapes={[blueMark, orangeMark]} />
  );
  // The bands come first, so that lines and markers stay clear on top. The default ranges overlap
  // from 100 to 130, where both show because their colours are nearly transparent.
  return (
    <Plot {...axes} yMin={yMin} yMax={yMax} legend={legend}>
      <ChartFrame.Region {...visibleBand(beforeMealSafeRange, [yMin, yMax])} color={SECONDARY_TRANSPARENT} />
      <ChartFrame.Region {...visibleBand(afterMealSafeRange, [yMin, yMax])} color={PRIMARY_TRANSPARENT} />
      <ChartFrame.LineSeries data={beforeMeal} color={SECONDARY} />
      <ChartFrame.LineSeries data={afterMeal} color={PRIMARY} />
      <ChartFrame.ScatterSeries data={beforeMeal} {...BLUE} />
      <ChartFrame.ScatterSeries data={afterMeal} {...ORANGE} />
    </Plot>
  );
};

/** A chart of one vital, whose points are the property with the vital's name. */
const singleSeriesChart =
  <V extends string>(vital: V, standard: { yMin: number; yMax: number; unit: string }) =>
  (props: TrendChartProps & Record<V, ChartPoint[]>) => {
    const { unit = standard.unit, yMin = standard.yMin, yMax = standard.yMax, tMin, tMax, windowWidth } = props;
    // Picked by name, so that the property holding the points isn't handed on to the frame.
    const axes = { tMin, tMax, yMin, yMax, windowWidth };
    return (
      <Plot {...axes} legend={<ChartLegend unitText={unit} />}>
        <ChartFrame.LineSeries data={props[vital]} color={Colors.hsColor} />
        <ChartFrame.ScatterSeries data={props[vital]} {...BLUE} />
      </Plot>
    );
  };

/**
 * The literal name sets the type: this chart requires a `blood_glucose` property, and leaving it
 * out is a type error.
 */
export const CgmTrendChart = singleSeriesChart('blood_glucose', { yMin: 70, yMax: 250, unit: 'mg/dL' });
export const WeightTrendChart = singleSeriesChart('weight', { yMin: 30, yMax: 74, unit: 'kg' });
export const SpO2TrendChart = singleSeriesChart('oxygen_saturation', { yMin: 95, yMax: 99, unit: '%' });
export const TemperatureTrendChart = singleSeriesChart('temperature', { yMin: 33, yMax: 41, unit: 'C' });

/**
 * The padding takes 5 points on each side, the 10 that the containers subtract from the window's
 * width.
 */
const styles = StyleSheet.create({ box: { width: '100%', padding: 5, backgroundColor: 'white' } });
