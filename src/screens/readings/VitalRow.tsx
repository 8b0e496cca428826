import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface VitalRowProps {
  /** A key for the translator. */
  label: string;
  unit: string;
  /** Before the value. */
  marker?: ReactNode;
  /** The value, or the field that takes it. */
  children: ReactNode;
}

/** One measured value on a card: its name and unit on the left, the number on the right. */
export function VitalRow({ label, unit, marker, children }: VitalRowProps) {
  const { f14, f18 } = useFontStyle();
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <Text style={[styles.label, f18]}>{t(label)}</Text>
        <Text style={[styles.unit, f14]}>{unit}</Text>
      </View>
      <View style={styles.value}>
        {marker}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 72,
    marginHorizontal: 20,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: Colors.background,
  },
  name: { flexShrink: 1 },
  label: { color: Colors.text, fontWeight: 'bold' },
  unit: { color: Colors.secondaryText },
  value: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
