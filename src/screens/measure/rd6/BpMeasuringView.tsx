import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { MeasureWithRD6State } from '#/devices/sessions/rd6/rd6State';
import { t } from '#/i18n/translator';
import { SlideIn, useLiveWave, WaveGrid } from '../shared/liveWave';
import { PulseWaveChart } from '../shared/PulseWaveChart';

const UNIT_LENGTH = 2.5;
const FULL_GAUGE = 240;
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

type Sample = Pick<MeasureWithRD6State, 'onlinePressure' | 'onlineHeartBeatFlag' | 'newWaveletArray' | 'errorMessage'>;

function HeartIndicator({ beating, beat }: { beating: boolean; beat: boolean }) {
  return (
    <View style={styles.heart}>
      {beating ? (
        <Icon name="heart" size={beat ? 28 : 20} color="rgb(255,100,100)" />
      ) : (
        <Icon name="heart-pulse" size={24} color={Colors.faint} />
      )}
    </View>
  );
}

/** The pressure in the cuff beside the pulse wave. It slides in when the measurement begins. */
export function BpMeasuringView(sample: Sample) {
  const { onlinePressure, onlineHeartBeatFlag, errorMessage } = sample;
  const { f16 } = useFontStyle();
  const { panelWidth, gridHeight, gaugeHeight, chartHeight } = useSizes();
  const wave = useLiveWave(sample.newWaveletArray, {
    limit: Math.floor(panelWidth / UNIT_LENGTH),
    gap: GAP,
    isCleared: errorMessage !== null,
  });
  const [hasBeaten, setHasBeaten] = useState(false);
  const beating = !errorMessage && (hasBeaten || onlineHeartBeatFlag);
  if (beating !== hasBeaten) setHasBeaten(beating);

  const filled = Math.min((onlinePressure * gaugeHeight) / FULL_GAUGE, gaugeHeight - 10);
  return (
    <SlideIn style={styles.view}>
      <View style={styles.gauge}>
        <Text style={[styles.pressure, f16]}>{onlinePressure}</Text>
        <View style={[styles.column, { height: gaugeHeight }]}>
          <View style={[styles.filling, { height: filled }]} />
        </View>
        <Icon name="icon_BP_Color" size={30} color={onlinePressure > 0 ? Colors.mainColor : Colors.inactive} />
      </View>
      <View style={[styles.panel, { width: panelWidth, height: gridHeight }]}>
        <WaveGrid width={panelWidth} height={gridHeight} />
        <View style={styles.panelHeader}>
          <FittedText numberOfLines={1} font={f16} style={styles.panelTitle}>
            {t('PULSE WAVE')}
          </FittedText>
          <HeartIndicator beating={beating} beat={onlineHeartBeatFlag} />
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
    </SlideIn>
  );
}

const styles = StyleSheet.create({
  view: { flexDirection: 'row', justifyContent: 'center', gap: 16 },
  gauge: { alignItems: 'center', width: 44, gap: 6 },
  pressure: { color: Colors.text, fontWeight: 'bold' },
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
  panelTitle: { flex: 1, alignSelf: 'center', color: Colors.secondaryText, fontWeight: 'bold' },
  heart: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
});
