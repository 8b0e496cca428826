import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PillButton, type PillButtonProps } from '../buttons/PillButton';
import { Icon } from '../icons/Icon';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

interface EmptyStateProps {
  /** The name of an icon, or a picture. */
  picture?: ReactNode;
  /** Already translated, like `text`. */
  title?: string;
  text?: string;
  button?: PillButtonProps;
  style?: StyleProp<ViewStyle>;
}

/** Fills the place of a list that is empty or could not be loaded. */
export function EmptyState({ picture, title, text, button, style }: EmptyStateProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={[styles.place, style]}>
      {typeof picture === 'string' ? <Icon name={picture} size={112} color={Colors.faint} /> : picture}
      {title ? <Text style={[styles.title, f20]}>{title}</Text> : null}
      {text ? <Text style={[styles.text, f18]}>{text}</Text> : null}
      {button && <PillButton compact {...button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  title: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { color: Colors.secondaryText, textAlign: 'center' },
});
