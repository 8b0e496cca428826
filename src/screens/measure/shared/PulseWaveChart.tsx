import { useState } from 'react';
import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

/** Stays free below the line. */
const BOTTOM = 40;

interface PulseWaveChartProps {
  width: number;
  height: number;
  /** The oldest value first. */
  waveletArray: number[];
  /** From one value to the next. */
  unitLength: number;
  stroke?: ColorValue;
}

/** Draws the newest value at the right edge. The scale widens with the values and never narrows again. */
export function PulseWaveChart(props: PulseWaveChartProps) {
  const { width, height, waveletArray, unitLength, stroke = 'rgb(255,100,100)' } = props;
  const [range, setRange] = useState({ min: 15, max: 60 });
  const min = Math.min(range.min, ...waveletArray);
  const max = Math.max(range.max, ...waveletArray);
  if (min < range.min || max > range.max) setRange({ min, max });

  const scale = (height - BOTTOM) / (max - min);
  const points = waveletArray.map((value, index) => {
    const x = width - (waveletArray.length - index) * unitLength;
    return `${x} ${height - BOTTOM - (value - min) * scale}`;
  });
  return (
    <Svg width={width} height={height}>
      {points.length > 0 && <Path d={`M${points.join('L')}`} fill="none" stroke={stroke} strokeWidth={2} />}
    </Svg>
  );
}
