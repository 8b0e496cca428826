import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text, TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

interface PillButtonProps {
  label: string;
  labelStyle: StyleProp<TextStyle>;
  disabled?: boolean;
  onPress?: () => void;
}

/** The wide button of a pop-up card. */
export function PillButton({ label, labelStyle, disabled, onPress }: PillButtonProps) {
  const { f20 } = useFontStyle();
  return (
    <TouchableOpacity
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.button,
        { minHeight: f20.lineHeight + 20, backgroundColor: disabled ? Colors.disabledColor : Colors.mainColor },
      ]}
    >
      <Text style={[styles.label, labelStyle]}>{label}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 100,
    paddingHorizontal: 16,
  },
  label: { color: 'white', fontWeight: 'bold', textAlign: 'center' },
});
