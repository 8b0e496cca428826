import { useEffect, useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import { EVENT_LOAD_PDF_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import { Icon } from '#/components/icons/Icon';
import { EmptyState } from '#/components/layout/EmptyState';
import { Spinner } from '#/components/loading/Spinner';
import { Failure } from '#/components/media/overlays';
import { PdfViewer } from '#/components/media/PdfViewer';
import { Colors } from '#/components/theme/theme';
import { loadMyCarePlan } from '#/features/carePlan/carePlanDocument';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { shareFile } from '#/platform/sharing';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

const TAP_GAP = 1000;

/** While a new file is being written there is none to share. */
const shareCarePlan = (): Thunk<void> => (_dispatch, getState) => {
  const path = getState().videoMeeting.carePlanPdf;
  if (path) shareFile({ path, type: 'application/pdf' }).catch((error) => console.log('share the care plan', error));
};

export function MyCarePlanScreen({ navigation, route }: ScreenProps<'MyCarePlan'>) {
  const dispatch = useAppDispatch();
  const loadingCarePlan = useAppState((state) => state.videoMeeting.loadingCarePlan);
  const carePlanPdf = useAppState((state) => state.videoMeeting.carePlanPdf);
  // The older back end keeps none.
  const hasNoCarePlan = useAppState((state) => state.videoMeeting.hasNoCarePlan || !state.functionality.isHV);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const isFirstTap = useLeadingEdge(TAP_GAP);

  // Before the page shows: what hasn't been asked for would look like a failure.
  useLayoutEffect(() => {
    dispatch(loadMyCarePlan());
  }, [dispatch]);

  const offersExport = Boolean(route.params?.shareMyCarePlan);
  useEffect(() => {
    if (carePlanPdf && !offersExport) {
      navigation.setParams({ shareMyCarePlan: () => isFirstTap() && dispatch(shareCarePlan()) });
    }
  }, [carePlanPdf, offersExport, navigation, dispatch, isFirstTap]);

  if (loadingCarePlan) return <Spinner size="large" style={styles.page} />;
  if (carePlanPdf) {
    const report = (error: Error) => trackWithProperties(EVENT_LOAD_PDF_FAILED, { [PROPERTIES_FAILED_REASON]: error });
    return (
      <SafeAreaView edges={['bottom']} style={styles.page}>
        <PdfViewer source={carePlanPdf} onError={report} />
      </SafeAreaView>
    );
  }

  if (!hasNoCarePlan) {
    const retry = () => (isConnected ? dispatch(loadMyCarePlan()) : dispatch(alertNetworkError));
    return (
      <SafeAreaView edges={['bottom']} style={styles.page}>
        <Failure onRetry={retry} />
      </SafeAreaView>
    );
  }

  const askCareTeam = () => {
    if (!isFirstTap()) return;
    navigation.goBack();
    navigate('Chat');
  };
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <EmptyState
        picture={<Icon name="careplan-chart-icon" size={100} color={Colors.faint} />}
        text={t('No care plan available at this time')}
      />
      <PillButton
        look="text"
        color={Colors.mainColor}
        label={t('Ask Care Team')}
        onPress={askCareTeam}
        style={styles.ask}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' }, ask: { height: 120 } });
