import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { getLabelByUnit } from '#/vitals/displayLabels';

/** The main value of a reading, or the field for it, with its unit. */
export function LargeValue({ unit, children }: { unit: string; children: number | ReactElement }) {
  const { f18, f50 } = useFontStyle();
  return (
    <View style={styles.row}>
      {typeof children === 'number' ? <Text style={[styles.value, f50]}>{children}</Text> : children}
      <Text style={[styles.unit, f18]}>{getLabelByUnit(unit)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'center', gap: 6 },
  value: { color: Colors.text, fontWeight: 'bold' },
  unit: { color: Colors.secondaryText },
});
