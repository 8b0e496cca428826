import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Icon } from '../icons/Icon';
import { Text, TouchableOpacity, type TouchableProps } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

export type ButtonLook = 'filled' | 'outlined' | 'chosen' | 'text';

export interface PillButtonProps extends Omit<TouchableProps, 'children'> {
  /** Already translated. */
  label: string;
  look?: ButtonLook;
  /** In place of the main colour. */
  color?: string;
  size?: 'f14' | 'f16' | 'f18' | 'f20';
  icon?: string;
  /** Shows a spinner and takes no press. */
  busy?: boolean;
  /** As wide as its label, not as its place. */
  compact?: boolean;
  labelStyle?: StyleProp<TextStyle>;
}

function paint(look: ButtonLook, color: string | undefined, disabled?: boolean) {
  const main = color ?? Colors.mainColor;
  if (look === 'filled') return { ground: disabled ? Colors.disabledColor : main, edge: 'transparent', ink: 'white' };
  const ink = disabled ? Colors.faint : (color ?? (look === 'outlined' ? main : Colors.mainText));
  if (look === 'text') return { ground: 'transparent', edge: 'transparent', ink };
  return { ground: look === 'chosen' ? Colors.tint : 'white', edge: disabled ? ink : main, ink };
}

/** The app's wide button. It acts once on a double tap; one that turns pages says `once={false}`. */
export function PillButton(props: PillButtonProps) {
  const { label, look = 'filled', color, size = 'f18', icon, busy, compact, labelStyle, style, ...touchable } = props;
  const font = useFontStyle()[size];
  const { ground, edge, ink } = paint(look, color, props.disabled);
  return (
    <TouchableOpacity
      role="button"
      once
      aria-busy={busy}
      {...touchable}
      accessibilityHint={touchable.accessibilityLabel && label}
      disabled={props.disabled || busy}
      style={[
        styles.button,
        compact && styles.compact,
        { minHeight: Math.max(44, font.lineHeight + 24), backgroundColor: ground, borderColor: edge },
        style,
      ]}
    >
      {busy ? <ActivityIndicator aria-hidden color={ink} /> : icon && <Icon name={icon} size={22} color={ink} />}
      <Text style={[styles.label, font, look === 'text' && styles.plain, { color: ink }, labelStyle]}>{label}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderWidth: 2,
    borderRadius: 100,
  },
  compact: { alignSelf: 'center', paddingHorizontal: 28 },
  label: { flexShrink: 1, fontWeight: 'bold', textAlign: 'center' },
  plain: { fontWeight: '400' },
});
