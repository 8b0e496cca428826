import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { ReadingThresholds } from '#/vitals/thresholds';
import { judgementOf, type ShownReading } from './judgement';

interface SeverityDotProps {
  measurement: ShownReading;
  thresholds: ReadingThresholds;
}

const SIZE = 12;

/** How the reading stands, in colour and word; nothing when it can't be judged. */
export function SeverityDot({ measurement, thresholds }: SeverityDotProps) {
  const { f18 } = useFontStyle();
  const judgement = judgementOf(measurement, thresholds);
  if (!judgement) return null;
  return (
    <View style={styles.severity}>
      <View style={[styles.dot, { marginTop: (f18.lineHeight - SIZE) / 2, backgroundColor: judgement.color }]} />
      <Text style={[styles.word, f18]}>{t(judgement.word)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  severity: { flexDirection: 'row', flexShrink: 1, gap: 6 },
  dot: { width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
  word: { flexShrink: 1, color: Colors.bodyText },
});
