import { StyleSheet, useWindowDimensions } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { fitLines } from '#/components/theme/fitText';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';

/** Of the button's share of the window, what its margins and its icon take. */
const AROUND_LABEL = 64;

/** Beside the chat card, or `wide` under it. */
export function CallUsComponent({ wide }: { wide: boolean }) {
  const { width } = useWindowDimensions();
  const { f18 } = useFontStyle();
  const label = t('Call us');
  return (
    <PillButton
      look="outlined"
      icon="iconcall"
      label={label}
      labelStyle={!wide && fitLines(label, f18, 0.4 * width - AROUND_LABEL, 2)}
      onPress={callSupport}
      style={[styles.button, !wide && styles.beside]}
    />
  );
}

const styles = StyleSheet.create({
  button: { paddingHorizontal: 8, borderColor: 'white' },
  beside: { alignSelf: 'center', maxWidth: '40%', marginLeft: 'auto' },
});
