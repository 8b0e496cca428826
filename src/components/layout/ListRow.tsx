import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CustomListRow } from '../CustomListRow';
import { Icon } from '../icons/Icon';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

export interface ListRowProps extends Omit<ComponentProps<typeof CustomListRow>, 'children'> {
  /** Already translated, like `subtitle` and `value`. */
  title: string;
  subtitle?: string;
  /** The name of an icon, or a picture. */
  left?: ReactNode;
  value?: string;
  right?: ReactNode;
}

/** A white row of a list; with `onPress` it is a button with a chevron. */
export function ListRow({ title, subtitle, left, value, right, containerStyle, ...row }: ListRowProps) {
  const { f14, f16, f18 } = useFontStyle();
  return (
    <CustomListRow {...row} containerStyle={[styles.row, containerStyle]}>
      <View style={[styles.content, row.disabled && styles.inert]}>
        {typeof left === 'string' ? <Icon name={left} size={28} color={Colors.mainColor} /> : left}
        <View style={styles.texts}>
          <Text style={[styles.title, f18]}>{title}</Text>
          {subtitle ? <Text style={[styles.secondary, f14]}>{subtitle}</Text> : null}
        </View>
        {value ? <Text style={[styles.secondary, styles.value, f16]}>{value}</Text> : null}
        {right}
      </View>
    </CustomListRow>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56 },
  content: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 14 },
  inert: { opacity: 0.5 },
  texts: { flex: 1 },
  title: { color: Colors.title },
  secondary: { color: Colors.secondaryText },
  value: { maxWidth: '50%', textAlign: 'right' },
});
