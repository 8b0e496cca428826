/*
 * Connects the trend charts to the store. Each container calls `useTrend`, which asks for its
 * group's chart to be opened and reads the axes and unit, and `useSeries` for the points of each
 * vital; the results go as props to a chart that knows nothing of the store. The hooks are called
 * within the JSX, which is allowed because they run in the same order on every render.
 */
import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { dayKey } from '#/i18n/dates';
import { nextTurn } from '#/lib/nextTurn';
import {
  type ChartGroup,
  type ChartProps,
  makeConvertLowerLimit,
  makeConvertUpperLimit,
  makeVitalsWithConvertedUnitSelector,
  openChart,
} from '#/measurement/readings/chartSlice';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState, useClock } from '#/store/useStore';
import type { ThresholdRange } from '#/vitals/thresholds';
import type { UnitVital } from '#/vitals/vitalUnits';
import {
  BgTrendChart,
  BpTrendChart,
  CgmTrendChart,
  SpO2TrendChart,
  TemperatureTrendChart,
  WeightTrendChart,
} from './trendCharts';

type SelectorMaker<R> = () => (state: AppState, props: ChartProps) => R;

/** Each place has a selector of its own, which remembers its last result. */
function useChartState<R>(make: SelectorMaker<R>, vitalGroupName: ChartGroup, vitalName: UnitVital) {
  // `make` is passed, not called: React runs it once, on the first render, and keeps the selector
  // it returns. A new selector on each render would lose the remembered result.
  const [select] = useState(make);
  return useAppState((state) => select(state, { vitalGroupName, vitalName }));
}

const useSeries = (group: ChartGroup, vital: UnitVital) =>
  useChartState(makeVitalsWithConvertedUnitSelector, group, vital);

/** Room at the sides of the chart's box. */
const SIDES = 10;

/** Loads the group's chart, and gives its axes in the patient's unit of the vital. */
function useTrend(group: ChartGroup, vital: UnitVital) {
  const dispatch = useAppDispatch();
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  // Holds the day, not the time, so the effect below isn't run again by every tick of the clock.
  const today = useClock(dayKey);
  // biome-ignore lint/correctness/useExhaustiveDependencies: again with a network, or on a new day, which moves the window.
  useEffect(() => nextTurn(() => dispatch(openChart(group))), [dispatch, group, isConnected, today]);

  const tMin = useAppState((state) => state.chart[group].tMin);
  const tMax = useAppState((state) => state.chart[group].tMax);
  const unit = useAppState((state) => state.unitSelection[vital]);
  const yMin = useChartState(makeConvertLowerLimit, group, vital);
  const yMax = useChartState(makeConvertUpperLimit, group, vital);
  const { width } = useWindowDimensions();
  // The chart's box has a padding of 5 on both sides, so a window 400 wide leaves 390 for the
  // drawing. The two numbers must change together.
  return { tMin, tMax, yMin, yMax, unit, windowWidth: width - SIDES };
}

/**
 * Both pressures share one value axis, whose limits and unit are looked up under the systolic
 * vital.
 */
export const BpTrendChartContainer = () => (
  <BpTrendChart
    {...useTrend('BP', 'systolic')}
    systolic={useSeries('BP', 'systolic')}
    diastolic={useSeries('BP', 'diastolic')}
  />
);

/**
 * The thresholds say `low` and `high`, the chart's bands `min` and `max`.
 */
const safeRange = ({ low, high }: ThresholdRange) => ({ min: low, max: high });

/**
 * As with pressures, one vital stands for the axis: limits and unit are looked up under the value
 * before a meal. The bands come from the selector with converted units, as they are drawn on the
 * same scale as the points.
 */
export function BgTrendChartContainer() {
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  return (
    <BgTrendChart
      {...useTrend('BG', 'glucose_before_meal')}
      beforeMeal={useSeries('BG', 'glucose_before_meal')}
      afterMeal={useSeries('BG', 'glucose_after_meal')}
      beforeMealSafeRange={safeRange(thresholds.glucose_before_meal)}
      afterMealSafeRange={safeRange(thresholds.glucose_after_meal)}
    />
  );
}

/**
 * In the charts of one vital, the property that carries the points must bear the vital's own name,
 * as the chart reads its points under that name.
 */
export const CgmTrendChartContainer = () => (
  <CgmTrendChart {...useTrend('CGM', 'blood_glucose')} blood_glucose={useSeries('CGM', 'blood_glucose')} />
);

export const WeightTrendChartContainer = () => (
  <WeightTrendChart {...useTrend('HS', 'weight')} weight={useSeries('HS', 'weight')} />
);

export const SpO2TrendChartContainer = () => (
  <SpO2TrendChart {...useTrend('PO', 'oxygen_saturation')} oxygen_saturation={useSeries('PO', 'oxygen_saturation')} />
);

export const TemperatureTrendChartContainer = () => (
  <TemperatureTrendChart {...useTrend('TM', 'temperature')} temperature={useSeries('TM', 'temperature')} />
);
