import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Text, TouchableOpacity } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';

export const SEPARATOR = { width: StyleSheet.hairlineWidth, color: 'rgb(170,170,170)' };

interface DialogButtonProps {
  label?: string;
  bold?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A text label on the lower edge of a dialogue card. */
export function DialogButton({ label, bold, onPress, style }: DialogButtonProps) {
  const { f20 } = useFontStyle();
  return (
    <TouchableOpacity role="button" onPress={onPress} style={[styles.button, { minHeight: 2 * f20.lineHeight }, style]}>
      <Text style={[styles.label, f20, bold && styles.bold]}>{label}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    paddingVertical: 6,
    borderTopWidth: SEPARATOR.width,
    borderColor: SEPARATOR.color,
  },
  label: { color: '#007AFF', fontWeight: '400', textAlign: 'center' },
  bold: { fontWeight: 'bold' },
});
