/*
 * One line of a device form, with a bold label on the left and a value or a control of the
 * caller's on the right. The label is translated here, while the value is shown as it comes.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface FormRowProps {
  label: string;
  value?: string | null;
  /** In place of a value. */
  children?: ReactNode;
}

/**
 * Children win over the value, which shows when they are null or undefined. A child of false is
 * not nullish, so a condition written inside the row would leave the right side blank instead of
 * falling back to the value.
 */
export function FormRow({ label, value, children }: FormRowProps) {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.row}>
      <Text style={[styles.label, f16]}>{t(label)}</Text>
      {children ?? <Text style={[styles.value, f16]}>{value}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 20,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
    backgroundColor: 'white',
  },
  label: { color: Colors.title, fontWeight: 'bold' },
  value: { flexShrink: 1, color: Colors.bodyText, textAlign: 'right' },
});
