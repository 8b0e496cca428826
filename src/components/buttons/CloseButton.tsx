import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';

interface CloseButtonProps {
  onPress?: () => void;
  /** For a cross on a page, which says what it closes. */
  label?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

export const CloseButton = ({ onPress, label, color = Colors.secondaryText, style }: CloseButtonProps) => (
  <TouchableOpacity
    role="button"
    once
    aria-label={label ?? t('Close')}
    onPress={onPress}
    style={[styles.button, style]}
  >
    <Icon name="close" size={24} color={color} />
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44 },
});
