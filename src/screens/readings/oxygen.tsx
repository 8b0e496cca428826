import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { Vitals } from '#/vitals/measurementRecord';
import { decidePOLevel, getPOColor } from '#/vitals/severity';
import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { RangeBar } from './RangeBar';
import { ReadingCard } from './ReadingCard';

const { criticallyLow = 0, low, high } = DEFAULT_THRESHOLDS.oxygen_saturation;

const BANDS = [
  { level: 'CRITICAL', share: 2, from: 0, to: criticallyLow },
  { level: 'LOW', share: 2, from: criticallyLow, to: low },
  { level: 'NORMAL', share: 5, from: low, to: high },
  { level: 'HIGH', share: 1, from: high, to: high + 5 },
].map((band) => ({ ...band, color: getPOColor(band.level) }));

/** No care plan moves these limits. */
export function OxygenRangeBar({ value, length }: { value: number; length: number }) {
  const level = decidePOLevel({ vitals: { oxygen_saturation: value } });
  return (
    <RangeBar
      length={length}
      bands={BANDS}
      band={BANDS.findIndex((band) => band.level === level)}
      value={Math.min(Math.max(value, 30), high + 1)}
      pill={{ text: t(level), color: getPOColor(level) }}
      labels={[criticallyLow, low, high].map((limit) => `${limit}%`)}
    />
  );
}

const SIZE = 168;
const STROKE = 16;
const RING = { cx: SIZE / 2, cy: SIZE / 2, r: (SIZE - STROKE) / 2, strokeWidth: STROKE, fill: 'none' };
const ROUND = 2 * Math.PI * RING.r;

/** Fills from the top, clockwise. */
function Ring({ percent }: { percent: number }) {
  const [filling] = useState(() => new Animated.Value(0));
  const [filled, setFilled] = useState(0);
  useEffect(() => {
    const listener = filling.addListener(({ value }) => setFilled(value));
    Animated.timing(filling, { toValue: percent, duration: 500, useNativeDriver: false }).start();
    return () => filling.removeListener(listener);
  }, [filling, percent]);
  return (
    <Svg width={SIZE} height={SIZE} style={StyleSheet.absoluteFill}>
      <Circle {...RING} stroke="#ddd" />
      <Circle
        {...RING}
        stroke={Colors.mainColor}
        strokeDasharray={[(ROUND * filled) / 100, ROUND]}
        transform={`rotate(-90 ${SIZE / 2} ${SIZE / 2})`}
      />
    </Svg>
  );
}

interface OxygenGaugeProps {
  /** How far the ring is filled. */
  percent: number;
  saturation: ReactNode;
  perfusion: ReactNode;
  pulse: ReactNode;
}

/** The places of an oximeter's three values. */
export function OxygenGauge({ percent, saturation, perfusion, pulse }: OxygenGaugeProps) {
  const { f14, f16 } = useFontStyle();
  return (
    <>
      <View style={styles.gauge}>
        <Ring percent={percent} />
        <Text style={[styles.label, f16]}>{t('SpO2')}</Text>
        <View style={styles.saturation}>
          {saturation}
          <Text style={[styles.label, f16]}>%</Text>
        </View>
      </View>
      <View style={styles.columns}>
        <View style={styles.column}>
          <Text style={[styles.label, f16]}>{t('PI')}</Text>
          {perfusion}
        </View>
        <View style={styles.column}>
          <Text style={[styles.label, f16]}>
            {t('Pulse')} <Text style={f14}>{t('(bpm)')}</Text>
          </Text>
          {pulse}
        </View>
      </View>
    </>
  );
}

export function OxygenCard({ vitals: { oxygen_saturation = 0, perfusion_index, heart_rate } }: { vitals: Vitals }) {
  const { f30 } = useFontStyle();
  return (
    <ReadingCard barTitle="Oxygen Range" bar={(length) => <OxygenRangeBar value={oxygen_saturation} length={length} />}>
      <OxygenGauge
        percent={oxygen_saturation}
        saturation={<Text style={[styles.value, styles.large]}>{oxygen_saturation}</Text>}
        perfusion={<Text style={[styles.value, f30]}>{perfusion_index || '--'}</Text>}
        pulse={<Text style={[styles.value, f30]}>{heart_rate || '--'}</Text>}
      />
    </ReadingCard>
  );
}

const styles = StyleSheet.create({
  gauge: { width: SIZE, height: SIZE, alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  saturation: { flexDirection: 'row', alignItems: 'baseline', gap: 3 },
  columns: { flexDirection: 'row' },
  column: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  label: { color: Colors.secondaryText, textAlign: 'center' },
  value: { color: Colors.text, fontWeight: 'bold' },
  large: { fontSize: 48, lineHeight: 58 },
});
