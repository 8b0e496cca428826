import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text, TouchableOpacity, type TouchableProps } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

interface TextLinkProps extends TouchableProps {
  /** Already translated. Children follow it in the same line. */
  label: string;
  underlined?: boolean;
  /** Part of a sentence: smaller, and with no room around it. */
  inline?: boolean;
  labelStyle?: StyleProp<TextStyle>;
}

/** Blue words that can be tapped. */
export function TextLink({ label, underlined, inline, labelStyle, children, ...touchable }: TextLinkProps) {
  const { f14, f16 } = useFontStyle();
  return (
    <TouchableOpacity
      role="button"
      hitSlop={8}
      {...touchable}
      accessibilityHint={touchable.accessibilityLabel && label}
      style={[styles.link, touchable.style]}
    >
      <Text
        style={[
          styles.label,
          inline ? [f14, styles.inline] : [f16, styles.alone],
          underlined && styles.underlined,
          labelStyle,
        ]}
      >
        {label}
        {children}
      </Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  link: { maxWidth: '100%' },
  label: { color: Colors.mainText, textAlign: 'center' },
  inline: { textAlign: 'left' },
  alone: { paddingVertical: 8 },
  underlined: { textDecorationLine: 'underline' },
});
