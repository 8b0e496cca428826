import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { MeasureWithRD6State } from '#/devices/sessions/rd6/rd6State';
import { t } from '#/i18n/translator';
import { PulseWaveChart } from '../shared/PulseWaveChart';

const UNIT_LENGTH = 2.5;
const FULL_GAUGE = 240;
const CELL = 24;
/** The wave's resting line. */
const GAP = Array<number>(5).fill(15);

function useSizes() {
  const window = useWindowDimensions();
  const gridHeight = window.height - (window.height > 568 ? 320 : 280);
  return {
    panelWidth: window.width - 106,
    gridHeight,
    gaugeHeight: gridHeight - 72,
    chartHeight: gridHeight - 40,
  };
}

interface Wave {
  /** The latest stretch that is in `values`. */
  newest: number[] | null;
  values: number[];
  /** A heartbeat has been felt. */
  beating: boolean;
}

const STILL: Wave = { newest: null, values: [], beating: false };

type Sample = Pick<MeasureWithRD6State, 'onlinePressure' | 'onlineHeartBeatFlag' | 'newWaveletArray' | 'errorMessage'>;

/** What the chart shows: the latest stretches, as many as fit. One without values shows as a flat line. */
function usePulseWave({ newWaveletArray, onlineHeartBeatFlag, errorMessage }: Sample, limit: number): Wave {
  const [wave, setWave] = useState(STILL);
  if (errorMessage) {
    if (wave !== STILL) setWave(STILL);
  } else if (newWaveletArray && newWaveletArray !== wave.newest) {
    const gap = wave.values.length > 0 ? GAP : [];
    const added = newWaveletArray.length > 0 ? newWaveletArray : gap;
    setWave({
      newest: newWaveletArray,
      values: [...wave.values, ...added].slice(-limit),
      beating: wave.beating || onlineHeartBeatFlag,
    });
  }
  return wave;
}

function Grid({ width, height }: { width: number; height: number }) {
  const steps = (length: number) => Array.from({ length: Math.ceil(length / CELL) }, (_, index) => index * CELL);
  const lines = [...steps(width).map((x) => `M${x} 0V${height}`), ...steps(height).map((y) => `M0 ${y}H${width}`)];
  return (
    <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
      <Path d={lines.join('')} stroke="#E3EAF2" strokeWidth={1} />
    </Svg>
  );
}

function HeartIndicator({ beating, beat }: { beating: boolean; beat: boolean }) {
  return (
    <View style={styles.heart}>
      {beating ? (
        <Icon name="heart" size={beat ? 28 : 20} color="rgb(255,100,100)" />
      ) : (
        <Icon name="heart-pulse" size={24} color="#AAAAAA" />
      )}
    </View>
  );
}

/** The pressure in the cuff beside the pulse wave. It slides in when the measurement begins. */
export function BpMeasuringView(sample: Sample) {
  const { onlinePressure, onlineHeartBeatFlag, errorMessage } = sample;
  const { width } = useWindowDimensions();
  const { f16 } = useFontStyle();
  const { panelWidth, gridHeight, gaugeHeight, chartHeight } = useSizes();
  const wave = usePulseWave(sample, Math.floor(panelWidth / UNIT_LENGTH));

  const [offset] = useState(() => new Animated.Value(width));
  useEffect(() => {
    Animated.timing(offset, { toValue: 0, duration: 350, useNativeDriver: false }).start();
  }, [offset]);

  const filled = Math.min((onlinePressure * gaugeHeight) / FULL_GAUGE, gaugeHeight - 10);
  return (
    <Animated.View style={[styles.view, { transform: [{ translateX: offset }] }]}>
      <View style={styles.gauge}>
        <Text style={[styles.pressure, f16]}>{onlinePressure}</Text>
        <View style={[styles.column, { height: gaugeHeight }]}>
          <View style={[styles.filling, { height: filled }]} />
        </View>
        <Icon name="icon_BP_Color" size={30} color={onlinePressure > 0 ? Colors.mainColor : '#BBBBBB'} />
      </View>
      <View style={[styles.panel, { width: panelWidth, height: gridHeight }]}>
        <Grid width={panelWidth} height={gridHeight} />
        <View style={styles.panelHeader}>
          <Text style={[styles.panelTitle, f16]}>{t('PULSE WAVE')}</Text>
          <HeartIndicator beating={wave.beating} beat={onlineHeartBeatFlag} />
        </View>
        <View>
          {!errorMessage && (
            <PulseWaveChart
              width={panelWidth}
              height={chartHeight}
              waveletArray={wave.values}
              unitLength={UNIT_LENGTH}
            />
          )}
        </View>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  view: { flexDirection: 'row', justifyContent: 'center', gap: 16 },
  gauge: { alignItems: 'center', width: 44, gap: 6 },
  pressure: { color: '#2D3238', fontWeight: 'bold' },
  column: {
    width: 18,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    borderRadius: 9,
    backgroundColor: '#DDE4EC',
  },
  filling: { borderRadius: 9, backgroundColor: 'rgb(49,119,201)' },
  panel: { overflow: 'hidden', borderRadius: 8, backgroundColor: 'white' },
  panelHeader: { flexDirection: 'row', alignItems: 'center', height: 40, paddingHorizontal: 12 },
  panelTitle: { flex: 1, color: '#6B7178', fontWeight: 'bold' },
  heart: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
});
