import { Dimensions, StyleSheet, type TouchableOpacityProps, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CustomButton } from '#/components/buttons/CustomButton';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface BottomSubmitBarProps extends TouchableOpacityProps {
  /** A key for the translator; "Submit" without one. */
  title?: string;
  onPress: () => void;
}

/** Closes the bottom of a page with its last action. */
export function BottomSubmitBar({ title, ...button }: BottomSubmitBarProps) {
  const { f18, f20 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { minHeight: 4 * f20.fontSize + bottom, paddingBottom: bottom }]}>
      <CustomButton
        title={t(title || 'Submit')}
        buttonStyle={[styles.button, { height: 2 * f20.lineHeight }]}
        textStyle={[styles.label, f18]}
        {...button}
      />
    </View>
  );
}

const BLUE = '#3377CB';

const styles = StyleSheet.create({
  bar: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgb(250,250,250)' },
  button: {
    width: Dimensions.get('window').width - 80,
    borderWidth: 2,
    borderRadius: 100,
    borderColor: BLUE,
    backgroundColor: 'white',
  },
  label: { color: BLUE, fontWeight: '400' },
});
