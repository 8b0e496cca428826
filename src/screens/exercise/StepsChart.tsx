import { Fragment, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Line, Rect, Text as SvgText } from 'react-native-svg';
import type { ChartPoint } from '#/api/parsers/chartTransforms';
import { FONT_FAMILY, Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import {
  type ChartSeries,
  loadChartData,
  makeVitalsWithConvertedUnitSelector,
} from '#/measurement/readings/chartSlice';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { BASE_LINE, barsOf, labelsOf } from './stepsGeometry';

/** Below this width twelve labels of the usual size touch each other. */
const NARROW = 310;
const HEIGHT = 178;
const GUIDE_LINE = BASE_LINE - 70;

const StepsBarLayer = ({ points, series, width }: { points: ChartPoint[]; series: ChartSeries; width: number }) => (
  <>
    {barsOf(points, series, width).map(({ radius, height, ...place }, index) => (
      <Fragment key={index}>
        <Rect
          testID="steps-bar"
          {...place}
          y={BASE_LINE - height}
          height={height}
          rx={radius}
          fill={Colors.mainColor}
        />
        <Rect {...place} y={BASE_LINE - radius} height={radius} fill={Colors.mainColor} />
      </Fragment>
    ))}
    {labelsOf(series, width).flatMap(({ x, lines, anchor, shift }) =>
      lines.map((line, row) => (
        <SvgText
          key={`${x} ${row}`}
          x={x + row * shift}
          y={BASE_LINE + 24 + row * 18}
          textAnchor={anchor}
          fontFamily={FONT_FAMILY}
          fontSize={width < NARROW ? 11 : 14}
          fill={Colors.secondaryText}
        >
          {line}
        </SvgText>
      )),
    )}
  </>
);

/** The chart shows what the back end has: it loads at first, and again when days have gone up or the network was away. */
function useFreshSeries() {
  const dispatch = useAppDispatch();
  const series = useAppState((state) => state.chart.EXERCISE);
  const submitting = useAppState((state) => state.exercise.submitting);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const isStale = useRef(true);
  useEffect(() => {
    if (submitting || !isConnected) isStale.current = true;
    else if (isStale.current && !series.loading) {
      isStale.current = false;
      void dispatch(loadChartData('EXERCISE'));
    }
  }, [dispatch, submitting, isConnected, series.loading]);
  return series;
}

export function StepsChart() {
  const { f14, f30 } = useFontStyle();
  const width = useWindowDimensions().width - 40;
  const series = useFreshSeries();
  const [select] = useState(makeVitalsWithConvertedUnitSelector);
  const points = useAppState((state) => select(state, { vitalGroupName: 'EXERCISE', vitalName: 'steps' }));
  return (
    <View>
      <Text style={[styles.label, f14]}>{t('AVERAGE STEPS')}</Text>
      <Text testID="average-steps" style={[styles.average, f30]}>
        {C_VALUE(Math.trunc(series.averageStep ?? 0))}
      </Text>
      <Svg testID="steps-chart" aria-hidden width={width} height={HEIGHT}>
        <Line x2={width} y1={GUIDE_LINE} y2={GUIDE_LINE} stroke={Colors.mainColor} opacity={0.1} strokeWidth={2} />
        <StepsBarLayer points={points} series={series} width={width} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { color: Colors.secondaryText },
  average: { marginBottom: 12, color: Colors.text, fontWeight: 'bold' },
});
