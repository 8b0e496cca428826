import { StyleSheet, View } from 'react-native';
import { FittedText } from '#/components/FittedText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { Urgent } from '#/components/Urgent';
import { t } from '#/i18n/translator';
import type { Vitals } from '#/vitals/measurementRecord';
import { type BpSeverity, decide5TierBP, get5TierSeverityColor } from '#/vitals/severity';
import type { ReadingThresholds } from '#/vitals/thresholds';

/** From the lowest pressure to the highest, each with the place of its name above the bar. */
const STAGES: { stage: BpSeverity; label: object }[] = [
  { stage: 'Low', label: { marginLeft: '4%' } },
  { stage: 'Normal', label: { marginLeft: '16.5%' } },
  { stage: 'Elevated', label: { marginLeft: '33%' } },
  { stage: 'Hypertension Stage 1', label: { textAlign: 'right' } },
  { stage: 'Hypertension Stage 2', label: { textAlign: 'right' } },
  { stage: 'Hypertensive Crisis', label: { textAlign: 'right' } },
];

interface BpStageBarProps {
  measurement: { vitals: Vitals };
  thresholds: ReadingThresholds | undefined;
  /** Without margins at the sides. */
  preview?: boolean;
}

/** Where a blood pressure lies on the scale of six stages. */
export function BpStageBar({ measurement, thresholds, preview }: BpStageBarProps) {
  const { f18 } = useFontStyle();
  const { systolic, diastolic } = measurement.vitals;
  if (!systolic || !diastolic) return null;

  const present = decide5TierBP(measurement, thresholds);
  const index = STAGES.findIndex(({ stage }) => stage === present);
  const centre = `${((index + 0.5) / STAGES.length) * 100}%` as const;
  const name = (
    <FittedText role="heading" numberOfLines={1} font={f18} style={[styles.name, STAGES[index].label]}>
      {t(present)}
    </FittedText>
  );
  return (
    <View style={[styles.block, preview && styles.narrow]}>
      {present === 'Hypertensive Crisis' ? <Urgent words={t(present)}>{name}</Urgent> : name}
      <View style={[styles.marker, { left: centre, borderTopColor: get5TierSeverityColor(present) }]} />
      <StageScale />
    </View>
  );
}

/** The bare scale. */
export const StageScale = () => (
  <View style={styles.bar}>
    {STAGES.map(({ stage }) => (
      <View key={stage} style={[styles.box, { backgroundColor: get5TierSeverityColor(stage) }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  block: { justifyContent: 'center', minHeight: 84, paddingHorizontal: 20 },
  narrow: { paddingHorizontal: 4 },
  name: { color: Colors.title, fontWeight: 'bold' },
  marker: {
    width: 0,
    marginLeft: -8,
    marginTop: 4,
    marginBottom: 3,
    borderLeftWidth: 8,
    borderRightWidth: 8,
    borderTopWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  bar: { flexDirection: 'row', height: 8, borderRadius: 4, overflow: 'hidden', gap: 1 },
  box: { flex: 1 },
});
