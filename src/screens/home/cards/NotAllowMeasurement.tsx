import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { cancelHideConsent } from '#/features/carePlan/consentForm';
import { t } from '#/i18n/translator';
import { callSupport, WRITTEN_SUPPORT_PHONE } from '#/lib/support';
import { navigate } from '#/navigation/navService';
import { useAppDispatch } from '#/store/useStore';
import { PictureDisc } from './discs';

interface RefusalCardProps {
  icon: string;
  title: string;
  text: string;
  button: string;
  link: string;
  onButton: () => void;
  onLink: () => void;
}

function RefusalCard({ icon, title, text, button, link, onButton, onLink }: RefusalCardProps) {
  const width = useWindowDimensions().width - 40;
  return (
    <View style={[styles.card, { width }]}>
      <PictureDisc icon={icon} />
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
      <PillButton label={button} labelStyle={styles.button} onPress={onButton} />
      <TouchableOpacity role="button" hitSlop={8} onPress={onLink}>
        <Text style={styles.link}>{link}</Text>
      </TouchableOpacity>
    </View>
  );
}

interface NotAllowMeasurementProps {
  dismissNotAllowMeasurementPop: () => void;
}

/** Before the consent form is signed. */
export function NotAllowMeasurement({ dismissNotAllowMeasurementPop }: NotAllowMeasurementProps) {
  const dispatch = useAppDispatch();
  return (
    <RefusalCard
      icon="iconSignForm"
      title={t("Sorry, you can't take vitals measurement yet")}
      text={t('It looks like you haven’t signed the consent form yet')}
      button={t('Sign')}
      link={`${t('Have questions?')} ${t('Chat with us')}`}
      onButton={() => {
        dismissNotAllowMeasurementPop();
        dispatch(cancelHideConsent());
      }}
      onLink={() => {
        navigate('Chat');
        dismissNotAllowMeasurementPop();
      }}
    />
  );
}

interface NotAllowMeasurementDischargedPatientProps {
  dismissDischargedPatientNotAllowMeasurementPop: () => void;
}

export function NotAllowMeasurementDischargedPatient(props: NotAllowMeasurementDischargedPatientProps) {
  const { dismissDischargedPatientNotAllowMeasurementPop: dismiss } = props;
  return (
    <RefusalCard
      icon="iconcall"
      title={t('Sorry, the function is currently unavailable')}
      text={`${t('It looks like you discharged from the Halvora Program')} ${WRITTEN_SUPPORT_PHONE}.`}
      button={t('Contact us')}
      link={t('Got it')}
      onButton={() => {
        dismiss();
        callSupport();
      }}
      onLink={dismiss}
    />
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 16, padding: 24, borderRadius: 16, backgroundColor: 'white' },
  title: { color: '#2D3238', fontSize: 20, lineHeight: 28, fontWeight: 'bold', textAlign: 'center' },
  text: { color: '#6B7178', fontSize: 16, lineHeight: 22, textAlign: 'center' },
  button: { fontSize: 18, lineHeight: 24 },
  link: { color: Colors.mainColor, fontSize: 16, lineHeight: 22, textAlign: 'center' },
});
