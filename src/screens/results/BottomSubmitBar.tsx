import { StyleSheet, type TouchableOpacityProps, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface BottomSubmitBarProps extends TouchableOpacityProps {
  /** A key for the translator; "Submit" without one. */
  title?: string;
  onPress: () => void;
}

/** Closes the bottom of a page with its last action. */
export function BottomSubmitBar({ title, ...button }: BottomSubmitBarProps) {
  const { f20 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { minHeight: 4 * f20.fontSize + bottom, paddingBottom: 8 + bottom }]}>
      <PillButton label={t(title || 'Submit')} look="outlined" labelStyle={styles.label} {...button} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { justifyContent: 'center', paddingHorizontal: 40, paddingTop: 8, backgroundColor: 'rgb(250,250,250)' },
  label: { fontWeight: '400' },
});
