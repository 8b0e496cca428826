import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';

interface LoginHeaderBackButtonProps {
  navigation?: { goBack(): void };
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ViewStyle>;
}

export const LoginHeaderBackButton = ({ navigation, onPress, style, imageStyle }: LoginHeaderBackButtonProps) => (
  <TouchableOpacity
    role="button"
    aria-label={t('Back')}
    hitSlop={12}
    style={[styles.place, style]}
    onPress={() => {
      navigation?.goBack();
      onPress?.();
    }}
  >
    <Icon name="arrow-left" size={28} color={Colors.text} style={imageStyle} />
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  place: { marginLeft: 20, alignSelf: 'flex-start' },
});
