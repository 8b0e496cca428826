import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';

interface ElevatedDownArrowProps {
  onPress?: () => void;
  wrapperStyle?: StyleProp<ViewStyle>;
  iconContainerStyle?: StyleProp<ViewStyle>;
  iconProps?: Partial<ComponentProps<typeof Icon>>;
}

/** Floats above the lower edge of its parent. */
export const ElevatedDownArrow = ({ onPress, wrapperStyle, iconContainerStyle, iconProps }: ElevatedDownArrowProps) => (
  <View style={[styles.strip, wrapperStyle]}>
    <TouchableOpacity
      role="button"
      aria-label={t('Scroll down')}
      style={[styles.button, iconContainerStyle]}
      onPress={() => onPress?.()}
    >
      <Icon name="arrow-downward" size={28} color="white" {...iconProps} />
    </TouchableOpacity>
  </View>
);

const styles = StyleSheet.create({
  strip: { position: 'absolute', left: 0, right: 0, bottom: 20, alignItems: 'center', pointerEvents: 'box-none' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 50,
    height: 50,
    borderRadius: 25,
    backgroundColor: Colors.mainColor,
    boxShadow: '0 2px 4px rgba(0,0,0,0.3)',
  },
});
