import { StyleSheet, type TouchableOpacityProps } from 'react-native';
import { CustomButton } from '#/components/buttons/CustomButton';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface WideButtonProps extends Omit<TouchableOpacityProps, 'style'> {
  /** A key for the translator. */
  title: string;
  look?: 'filled' | 'outlined' | 'chosen';
}

/** The answers of the question pages and the way on from the notices. */
export function WideButton({ title, look = 'filled', ...button }: WideButtonProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <CustomButton
      title={t(title)}
      buttonStyle={[styles.button, styles[look], { minHeight: 2 * f20.lineHeight }]}
      textStyle={[styles.label, f18, look === 'filled' && styles.white]}
      {...button}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    height: 'auto',
    paddingHorizontal: 20,
    paddingVertical: 8,
    borderWidth: 2,
    borderRadius: 100,
    borderColor: Colors.mainColor,
  },
  filled: { backgroundColor: Colors.mainColor },
  outlined: { backgroundColor: 'white' },
  chosen: { backgroundColor: '#D6E6F7' },
  label: { color: Colors.mainColor, fontWeight: 'bold' },
  white: { color: 'white' },
});
