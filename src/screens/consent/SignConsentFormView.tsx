import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_CANCEL_ON_CONSENT_FORM, CLICK_SIGN_ON_CONSENT_FORM } from '#/analytics/events';
import type { SignedConsent } from '#/api/parsers/consentParsers';
import { CloseButton } from '#/components/buttons/CloseButton';
import { InflatingLoadingOverlay } from '#/components/loading/InflatingLoadingOverlay';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { SigningForm, type SigningProps } from './SigningForm';

type Titles = Pick<SignedConsent, 'updatedConsent' | 'consentTitle' | 'consentSubTitle'>;

/** The form as a pop-up that fills the window. */
export function SignConsentFormView(props: SigningProps & Titles & { onPressClose: () => void }) {
  const { updatedConsent, consentTitle, consentSubTitle, onPressClose, ...signing } = props;
  const { f16, f18 } = useFontStyle();
  const title = (updatedConsent && consentTitle) || t('Enrollment Consent');

  const heading = (
    <View style={styles.heading}>
      <Text role="heading" style={[styles.title, f18]}>
        {title}
      </Text>
      {updatedConsent && consentSubTitle ? <Text style={[styles.subtitle, f16]}>{consentSubTitle}</Text> : null}
      <CloseButton onPress={onPressClose} style={styles.cross} />
    </View>
  );
  return (
    <>
      <View style={styles.card}>
        <SigningForm
          {...signing}
          heading={heading}
          onSign={() => track(CLICK_SIGN_ON_CONSENT_FORM)}
          onCancel={() => track(CLICK_CANCEL_ON_CONSENT_FORM)}
        />
      </View>
      {signing.submitting && (
        <View style={StyleSheet.absoluteFill}>
          <InflatingLoadingOverlay />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, alignSelf: 'stretch', overflow: 'hidden', margin: 10, borderRadius: 16 },
  heading: { gap: 6, minHeight: 32 },
  title: { paddingHorizontal: 32, color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  subtitle: { color: Colors.secondaryText, textAlign: 'center' },
  cross: { position: 'absolute', top: -10, right: -10 },
});
