import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text, TouchableOpacity, type TouchableProps } from './Text';
import { Colors } from './theme/theme';

interface CustomListRowProps extends Omit<TouchableProps, 'onPress' | 'style' | 'children'> {
  /** Without it the row is a plain box. */
  onPress?: () => void;
  /** Leaves out the slot at the right edge. */
  hideChevron?: boolean;
  /** Keeps the slot, but empty. */
  hideArrow?: boolean;
  chevronStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function CustomListRow(props: CustomListRowProps) {
  const { onPress, hideChevron, hideArrow, chevronStyle, containerStyle, children, ...touchable } = props;
  if (typeof onPress !== 'function') return <View style={[styles.box, containerStyle]}>{children}</View>;
  return (
    <TouchableOpacity
      role="button"
      {...touchable}
      style={[styles.box, styles.row, containerStyle]}
      onPress={() => onPress()}
    >
      <View style={styles.content}>{children}</View>
      {!hideChevron && (
        <View aria-hidden style={styles.slot}>
          {!hideArrow && <Text style={[styles.chevron, chevronStyle]}>›</Text>}
        </View>
      )}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  box: {
    backgroundColor: 'white',
    borderBottomWidth: 1,
    borderColor: Colors.divider,
    paddingHorizontal: 20,
    paddingVertical: 10,
    minHeight: 50,
    justifyContent: 'center',
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  slot: { width: 20, alignItems: 'flex-end' },
  chevron: { fontSize: 28, lineHeight: 28, color: Colors.inactive },
});
