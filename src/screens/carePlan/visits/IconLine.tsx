/*
 * Draws one line of text with an optional icon, as plain content or, when onPress is given, as a
 * button.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';

interface IconLineProps {
  icon?: string;
  /** Already translated. */
  children: string;
  /** Of the icon and the words. */
  color?: string;
  strong?: boolean;
  onPress?: () => void;
}

/** One fact of a visit, or a link. */
export function IconLine({ icon, children, color, strong, onPress }: IconLineProps) {
  const { f16 } = useFontStyle();
  // Without a color the icon and the words differ: the icon takes the secondary text colour and
  // the words the normal one. A given color applies to both.
  const content = (
    <>
      {icon && <Icon name={icon} size={20} color={color ?? Colors.secondaryText} />}
      <Text style={[styles.text, f16, { color: color ?? Colors.text }, strong && styles.strong]}>{children}</Text>
    </>
  );
  // Without a handler the line is a plain View, so it isn't announced as a button. With one,
  // hitSlop widens the touch area by 10 on each side.
  if (!onPress) return <View style={styles.line}>{content}</View>;
  return (
    <TouchableOpacity role="button" once hitSlop={10} onPress={onPress} style={styles.line}>
      {content}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flexShrink: 1 },
  strong: { fontWeight: 'bold' },
});
