import { Dimensions, Image, StyleSheet, View } from 'react-native';
import sadFace from '#/assets/images/new_bp_work_flow/sadFace.png';
import { CustomButton } from '#/components/buttons/CustomButton';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface SubmitFailedPopupProps {
  retrySubmit: () => void;
  /** Leaves the reading in the upload buffer. */
  dismissPopup: () => void;
}

export function SubmitFailedPopup({ retrySubmit, dismissPopup }: SubmitFailedPopupProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.card}>
      <Image source={sadFace} style={styles.face} />
      <Text style={[styles.title, f18]}>{t('Looks there is an issue of submitting your data, please try again')}</Text>
      <CustomButton
        title={t('Try again')}
        onPress={retrySubmit}
        buttonStyle={[styles.button, { height: 2 * f20.lineHeight }]}
        textStyle={[styles.label, f18]}
      />
      <TouchableOpacity role="button" hitSlop={8} onPress={dismissPopup} style={styles.later}>
        <Text style={[styles.laterLabel, f18]}>{t('Submit later')}</Text>
      </TouchableOpacity>
    </View>
  );
}

const { width } = Dimensions.get('window');

const styles = StyleSheet.create({
  card: { alignItems: 'center', width: width - 40, padding: 24, borderRadius: 16, backgroundColor: 'white' },
  face: { width: 64, height: 64 },
  title: { marginVertical: 20, color: '#333', fontWeight: 'bold', textAlign: 'center' },
  button: { width: width - 120, borderWidth: 0, borderRadius: 100, backgroundColor: Colors.mainColor },
  label: { color: 'white', fontWeight: 'bold' },
  later: { justifyContent: 'center', minHeight: 44, marginTop: 12 },
  laterLabel: { color: Colors.mainColor, textDecorationLine: 'underline', textAlign: 'center' },
});
