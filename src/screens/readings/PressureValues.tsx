import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { Vitals } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import type { VitalUnits } from '#/vitals/vitalUnits';
import { BpStageBar } from './BpStageBar';
import { HeartbeatMarker } from './HeartbeatMarker';
import { roundedText } from './readingTexts';
import { VitalRow } from './VitalRow';

const ROWS = [
  { label: 'SYS', vital: 'systolic' },
  { label: 'DIA', vital: 'diastolic' },
  { label: 'PULSE', vital: 'heart_rate' },
] as const;

export interface PressureValuesProps {
  vitals: Vitals;
  units: VitalUnits;
  thresholds: ReadingThresholds;
  arrhythmia?: boolean;
  /** Opens the explanation of the irregular-heartbeat sign. */
  onExplain: () => void;
}

/** A blood pressure with its stage and the pulse, in large numbers. */
export const PressureValues = ({ vitals, units, thresholds, arrhythmia, onExplain }: PressureValuesProps) => (
  <View>
    <BpStageBar measurement={{ vitals }} thresholds={thresholds} />
    {ROWS.map(({ label, vital }) => (
      <VitalRow
        key={vital}
        label={label}
        unit={units[vital]}
        marker={vital === 'heart_rate' && <HeartbeatMarker arrhythmia={arrhythmia} onExplain={onExplain} />}
      >
        <Text style={styles.value}>{roundedText(vitals[vital])}</Text>
      </VitalRow>
    ))}
  </View>
);

const styles = StyleSheet.create({
  value: { color: Colors.text, fontSize: 44, lineHeight: 54, fontWeight: 'bold' },
});
