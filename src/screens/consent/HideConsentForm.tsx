import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';

/** The profile tab in small, in the patient's language, with a finger at the form's row. */
const WhereToSign = () => (
  <View aria-hidden style={styles.picture}>
    <Text style={styles.pictureHeader}>{t('Profile')}</Text>
    <View style={styles.otherRow} />
    <View style={styles.formRow}>
      <Icon name="iconSignForm" size={22} color={Colors.mainColor} />
      <Text numberOfLines={1} style={styles.formRowText}>
        {t('Consent Form')}
      </Text>
      <Icon name="icontap" size={26} color={Colors.text} />
    </View>
    <View style={styles.otherRow} />
  </View>
);

interface HideConsentFormProps {
  updatedConsent?: boolean | null;
  onSignItLater: () => void;
  dismissHideConsentPop: () => void;
}

/** For a patient who closes the form without signing. */
export function HideConsentForm({ updatedConsent, onSignItLater, dismissHideConsentPop }: HideConsentFormProps) {
  const { f16 } = useFontStyle();
  const ask = () => {
    navigate('Chat');
    onSignItLater();
  };
  return (
    <PopupCard
      title={t('Have questions about the consent form?')}
      buttons={[
        { label: t('Go Back'), onPress: dismissHideConsentPop },
        { label: t('Got it, I’ll sign it later'), onPress: onSignItLater },
      ]}
    >
      <PillButton label={t('Tap Here to Ask Care Team')} look="text" onPress={ask} />
      {updatedConsent ? (
        <View style={styles.divider}>
          <View style={styles.line} />
          <Text style={[styles.text, f16]}>{t('or')}</Text>
          <View style={styles.line} />
        </View>
      ) : null}
      <Text style={[styles.text, f16]}>
        {updatedConsent
          ? t('You can always sign this consent form')
          : t('To protect your privacy, the function of vitals measurements won’t be available')}
      </Text>
      <WhereToSign />
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  text: { color: Colors.bodyText, textAlign: 'center' },
  divider: { flexDirection: 'row', alignSelf: 'stretch', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: 1, backgroundColor: Colors.divider },
  picture: {
    gap: 8,
    width: 254,
    maxWidth: '100%',
    height: 128,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: Colors.background,
  },
  pictureHeader: { backgroundColor: Colors.header, color: 'white', fontSize: 14, lineHeight: 28, textAlign: 'center' },
  otherRow: { height: 14, marginHorizontal: 12, borderRadius: 4, backgroundColor: 'white' },
  formRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 40,
    marginHorizontal: 8,
    paddingHorizontal: 10,
    borderWidth: 2,
    borderRadius: 8,
    borderColor: Colors.mainColor,
    backgroundColor: 'white',
  },
  formRowText: { flex: 1, color: Colors.text, fontSize: 14, fontWeight: 'bold' },
});
