import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import {
  CLICK_ITEM_ON_CONSENT_FORM_HISTORY_PAGE,
  EVENT_LOAD_PDF_FAILED,
  PROPERTIES_FAILED_REASON,
} from '#/analytics/events';
import type { SignedConsent } from '#/api/parsers/consentParsers';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CustomListRow } from '#/components/CustomListRow';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PdfViewer } from '#/components/media/PdfViewer';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import {
  loadConsent,
  loadConsentHistory,
  submitPatientConsent,
  viewConsentForm,
} from '#/features/carePlan/consentForm';
import { dismissErrorMessage } from '#/features/carePlan/videoMeetingSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ConsentFormSubmitted } from './ConsentFormSubmitted';
import { SigningForm } from './SigningForm';

const reportFailure = (error: Error) =>
  trackWithProperties(EVENT_LOAD_PDF_FAILED, { [PROPERTIES_FAILED_REASON]: error });

const SignedForm = ({ fileUrl }: Pick<SignedConsent, 'fileUrl'>) => (
  <SafeAreaView edges={['bottom']} style={styles.page}>
    {fileUrl ? <PdfViewer source={fileUrl} onError={reportFailure} /> : null}
  </SafeAreaView>
);

/** The signed form, or the form to sign. */
export function ConsentFormScreen({ navigation }: ScreenProps<'ConsentForm'>) {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const { consentEntry, signedConsentList, submitting, errorMessage, showSubmittedPopInSettingScreen } = useAppState(
    (state) => state.videoMeeting,
  );
  const { id, consent, content, fileUrl, updatedConsent, consentSubTitle } = consentEntry;

  useEffect(() => {
    dispatch(loadConsentHistory());
    dispatch(loadConsent(true));
  }, [dispatch]);
  useEffect(() => navigation.setParams({ signedConsentList }), [navigation, signedConsentList]);

  if (consent) {
    return (
      <>
        <SignedForm fileUrl={fileUrl} />
        <DimmedModal waitsForPage visible={showSubmittedPopInSettingScreen}>
          <ConsentFormSubmitted text={t('You have enrolled in our program')} button={t('Got it')} />
        </DimmedModal>
      </>
    );
  }

  const subtitle = updatedConsent && consentSubTitle;
  const ask = () => {
    navigation.goBack();
    navigate('Chat');
  };
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <SigningForm
        key={id}
        heading={
          <Text role="heading" style={[styles.title, f18, !subtitle && styles.bold]}>
            {subtitle || t('Enrollment Consent')}
          </Text>
        }
        footer={<PillButton label={t('Ask Care Team Questions')} look="text" onPress={ask} />}
        content={id ? content : null}
        submitting={submitting}
        errorMessage={errorMessage}
        onPressSubmit={(initials) => dispatch(submitPatientConsent(content, initials, true))}
        dismissErrorMessage={() => dispatch(dismissErrorMessage())}
      />
    </SafeAreaView>
  );
}

export function ConsentFormHistoryScreen() {
  const dispatch = useAppDispatch();
  const { f16, f18 } = useFontStyle();
  const signedConsentList = useAppState((state) => state.videoMeeting.signedConsentList);
  const isFirstTap = useLeadingEdge(1000);

  useEffect(() => {
    dispatch(loadConsentHistory());
  }, [dispatch]);

  const open = (entry: SignedConsent) => {
    if (!isFirstTap()) return;
    trackWithProperties(CLICK_ITEM_ON_CONSENT_FORM_HISTORY_PAGE, {
      consentId: entry.id,
      signatureAt: entry.signatureAt,
    });
    dispatch(viewConsentForm(entry));
  };
  return (
    <FlatList
      style={styles.list}
      data={signedConsentList}
      renderItem={({ item }) => (
        <CustomListRow containerStyle={styles.row} onPress={() => open(item)}>
          <View style={styles.texts}>
            <Text style={[styles.name, f18]}>{t('Consent Form')}</Text>
            {item.signatureAt ? (
              <Text style={[styles.date, f16]}>{`${t('Signed on')} ${dayjs(item.signatureAt).format('L')}`}</Text>
            ) : null}
          </View>
        </CustomListRow>
      )}
    />
  );
}

export const ConsentFormItemScreen = () => (
  <SignedForm fileUrl={useAppState((state) => state.videoMeeting.viewConsentFormEntry?.fileUrl)} />
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  title: { color: Colors.text, textAlign: 'center' },
  bold: { fontWeight: 'bold' },
  list: { flex: 1, backgroundColor: Colors.background },
  row: { minHeight: 90 },
  texts: { flex: 1 },
  name: { color: Colors.text, fontWeight: '500' },
  date: { marginTop: 4, color: '#515457' },
});
