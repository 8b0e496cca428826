import { useRef } from 'react';
import { type GestureResponderEvent, type NativeTouchEvent, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Line, Polyline, Rect, Text as SvgText } from 'react-native-svg';
import type { CgmReading, CgmThresholds } from '#/api/cgmApi';
import { FONT_FAMILY } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { CgmRange } from '#/features/health/cgmNewSlice';
import { t } from '#/i18n/translator';
import { isBrowser } from '#/platform/os';
import { boundsOf, timeOfSample } from './cgmHelpers';
import { CURVE_COLORS, colorOf, piecesOf, ticksOf, valueAxisOf } from './curve';

export type CgmMode = 'HOME' | 'CGM' | 'LANDSCAPE';

interface CgmCurveProps {
  readings: CgmReading[];
  thresholds?: CgmThresholds;
  mode: CgmMode;
  time: CgmRange;
  width: number;
  height: number;
  /** The reading under the finger. */
  pointed?: CgmReading;
  onPoint: (reading?: CgmReading) => void;
}

const LABEL_WIDTH = 30;
const TOP = 10;
const BOTTOM = 24;
const INTERVALS = [0, 1, 2, 3, 4];

interface LabelProps {
  x: number;
  y: number;
  anchor: 'start' | 'middle' | 'end';
  color?: string;
  text: string | number;
}

const Label = ({ x, y, anchor, color = Colors.secondaryText, text }: LabelProps) => (
  <SvgText x={x} y={y + 4} textAnchor={anchor} fill={color} fontSize={12} fontFamily={FONT_FAMILY}>
    {text}
  </SvgText>
);

export function CgmCurve({ readings, thresholds, mode, time, width, height, pointed, onPoint }: CgmCurveProps) {
  const isCompact = mode === 'HOME';
  const bounds = boundsOf(thresholds);
  const times = readings.map(timeOfSample);
  const [start, end] = [Math.min(...times), Math.max(...times)];
  const [lowest, highest] = valueAxisOf(readings);
  const [left, right, floor] = [isCompact ? 2 : LABEL_WIDTH, width - LABEL_WIDTH, height - BOTTOM];
  const x = (at: number) => (end > start ? left + ((at - start) / (end - start)) * (right - left) : right);
  const y = (value: number) => floor - ((Math.max(value, lowest) - lowest) / (highest - lowest)) * (floor - TOP);

  const isTurned = mode === 'LANDSCAPE';
  /** The curve's beginning on the page: Android tells a move's place in whatever the finger has come to. */
  const beginning = useRef(0);
  const placeOnPage = ({ pageX, pageY }: NativeTouchEvent) => (isTurned ? pageY : pageX);
  const point = ({ nativeEvent }: GestureResponderEvent) => {
    const touched = placeOnPage(nativeEvent) - beginning.current;
    const distances = times.map((at) => Math.abs(x(at) - touched));
    onPoint(readings[distances.indexOf(Math.min(...distances))]);
  };
  const touch = (event: GestureResponderEvent) => {
    const { locationX, locationY } = event.nativeEvent;
    // A browser tells the place on the screen, not in the view that was turned.
    beginning.current = placeOnPage(event.nativeEvent) - (isTurned && isBrowser() ? locationY : locationX);
    point(event);
  };
  const touches = !isCompact && {
    onStartShouldSetResponder: () => true,
    onResponderGrant: touch,
    onResponderMove: point,
    onResponderRelease: () => onPoint(),
    onResponderTerminate: () => onPoint(),
  };
  const boundLabel = isCompact
    ? ({ x: right + 4, anchor: 'start' } as const)
    : ({ x: left - 4, anchor: 'end' } as const);

  return (
    <View testID="cgmCurve" role="img" aria-label={t('CGM Glucose')} style={{ width, height }} {...touches}>
      <Svg width={width} height={height} style={styles.drawing}>
        {!isCompact &&
          INTERVALS.map((step) => {
            const value = lowest + (step * (highest - lowest)) / 4;
            return (
              <G key={step}>
                <Line x1={left} x2={right} y1={y(value)} y2={y(value)} stroke={Colors.divider} />
                <Label x={right + 6} y={y(value)} anchor="start" text={Math.round(value)} />
              </G>
            );
          })}
        <Rect
          x={left}
          y={y(bounds.high)}
          width={right - left}
          height={y(bounds.low) - y(bounds.high)}
          fill="rgba(0, 0, 0, 0.03)"
        />
        <Label {...boundLabel} y={y(bounds.high)} color={CURVE_COLORS.high} text={bounds.high} />
        <Label {...boundLabel} y={y(bounds.low)} color={CURVE_COLORS.low} text={bounds.low} />
        {readings.length > 0 &&
          ticksOf(start, end, time).map((tick) => (
            <G key={tick.time}>
              <Line x1={x(tick.time)} x2={x(tick.time)} y1={floor} y2={floor + 2} stroke={Colors.secondaryText} />
              <Label x={Math.max(16, x(tick.time))} y={floor + 14} anchor="middle" text={tick.label} />
            </G>
          ))}
        {piecesOf(readings, bounds).map(({ color, points }, index) => (
          <Polyline
            key={index}
            points={points.map(([at, value]) => `${x(at).toFixed(1)},${y(value).toFixed(1)}`).join(' ')}
            fill="none"
            stroke={color}
            strokeWidth={2.5}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        ))}
        {pointed && (
          <G transform={`translate(${x(timeOfSample(pointed))} 0)`}>
            <Line y1={TOP} y2={floor} stroke={Colors.text} strokeWidth={1.5} />
            {typeof pointed.value === 'number' && (
              <G fill={colorOf(pointed.value, bounds)}>
                <Circle cy={y(pointed.value)} r={17.5} opacity={0.2} />
                <Circle cy={y(pointed.value)} r={6} stroke="white" strokeWidth={2} />
              </G>
            )}
          </G>
        )}
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ drawing: { pointerEvents: 'none', userSelect: 'none' } });
