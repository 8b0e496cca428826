import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { timeEvent, track } from '#/analytics/client';
import { EVENT_SHOWED_APP_RATING_DIALOG, TIME_EVENT_ON_APP_RATING_DIALOG } from '#/analytics/events';
import { letDrawFirst } from '#/api/transport/request';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { cancelPolling } from '#/features/carePlan/consentForm';
import { pendingTipsSelector } from '#/features/education/tipsSlice';
import { loadSupportedGroups } from '#/features/health/healthLoading';
import { checkAppDownload } from '#/features/home/appDownloadCheckSlice';
import { appRatingSelector } from '#/features/home/appRatingSlice';
import { checkMandatoryUpgrade } from '#/features/home/appVersionCheckSlice';
import { hasTasks } from '#/features/home/popupConditions';
import { getPatientAssignees } from '#/features/settings/careTeam';
import { nextTurn } from '#/lib/nextTurn';
import { NativeUtils } from '#/platform/nativeUtils';
import { useVisitFollowUp } from '#/screens/carePlan/visits/useVisitFollowUp';
import { TriageTestHelperModal } from '#/screens/results/TriageTestHelperModal';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CallUsComponent } from './cards/CallUsComponent';
import { HeaderGround } from './cards/HeaderGround';
import type { HomeCardProps } from './cards/homeCard';
import { GIFT, giftPlace, HEADER_CHAT, isCustomized, SECTIONS, type Section } from './homeSections';
import { HomeStateProvider, useChangeHomeState, useHomeState, useRefusalNotices } from './homeState';
import { ModalComponent } from './popups/ModalComponent';
import { StartMeasurementCard } from './StartMeasurementCard';

const Place = ({ section: { isShown, Card }, ...props }: HomeCardProps & { section: Section }) =>
  useAppState(isShown) ? <Card {...props} /> : null;

const hasNoCards = (state: AppState) => !hasTasks(state) && pendingTipsSelector(state).length === 0;

const supportedGroups = ({ measurements }: AppState) =>
  measurements.supportedVitalGroups.map(({ name }) => name).join();

/** Loads the readings at first, and asks for news each time the tab comes to the front. */
function useLoads() {
  const dispatch = useAppDispatch();
  const groups = useAppState(supportedGroups);

  const loadReadings = useEffectEvent(() => {
    letDrawFirst();
    nextTurn(() => dispatch(loadSupportedGroups()));
  });
  useEffect(() => {
    if (groups) loadReadings();
  }, [groups]);

  useFocusEffect(
    useCallback(() => {
      letDrawFirst();
      for (const load of [getPatientAssignees, checkMandatoryUpgrade, checkAppDownload]) void dispatch(load());
    }, [dispatch]),
  );
}

/** What is done once in the page's life. */
function useLifecycle() {
  const change = useChangeHomeState();
  const isRatingDue = useAppState(appRatingSelector);
  const begin = useEffectEvent(() => {
    if (isRatingDue) {
      track(EVENT_SHOWED_APP_RATING_DIALOG);
      timeEvent(TIME_EVENT_ON_APP_RATING_DIALOG);
    }
    NativeUtils.canScheduleExactAlarms().then(
      (allowed) => allowed || change({ canScheduleExactAlarms: false }),
      (error) => console.log('exact alarms', error),
    );
  });
  useEffect(() => {
    begin();
    return cancelPolling;
  }, []);
}

const HEADER_HEIGHT = 282;
const TAB_BAR_HEIGHT = 70;
const FEWEST_LINES = 9;

/** A header that stayed in its place would leave the cards a mere slit, so it scrolls with them. */
function useIsLow(customized: boolean) {
  const { width, height } = useWindowDimensions();
  const { f16 } = useFontStyle();
  const header = customized ? 0.64 * width + 190 : HEADER_HEIGHT;
  return height - header - TAB_BAR_HEIGHT < FEWEST_LINES * f16.lineHeight;
}

function Home() {
  useLifecycle();
  useLoads();
  useVisitFollowUp();
  const { appointment, rescheduleSent } = useHomeState();
  // Only the start buttons are left.
  const compact = useAppState(hasNoCards) && !appointment && !rescheduleSent;
  const customized = useAppState(isCustomized);
  const isTester = useAppState(
    ({ mock, measurements }) => mock.isTesting && measurements.supportedVitalGroups.some(({ name }) => name === 'BP'),
  );
  const { top } = useSafeAreaInsets();
  const notices = useRefusalNotices();
  const isLow = useIsLow(customized);
  const isStacked = useIsCramped();

  const header = (
    <View style={[{ paddingTop: customized ? top : 0 }, compact && styles.fill]}>
      <HeaderGround />
      <View style={compact ? styles.centred : styles.start}>
        <StartMeasurementCard {...notices} />
      </View>
      {customized && (
        <View style={[styles.contacts, isStacked && styles.stacked, compact && styles.contactsAtBottom]}>
          <View style={!isStacked && styles.chat}>
            <Place section={HEADER_CHAT} {...notices} />
          </View>
          <CallUsComponent wide={isStacked} />
        </View>
      )}
      <View style={giftPlace(customized, top)}>
        <Place section={GIFT} {...notices} />
      </View>
    </View>
  );

  return (
    <View style={styles.page}>
      {(compact || !isLow) && header}
      {!compact && (
        <ScrollView keyboardShouldPersistTaps="handled" overScrollMode="never" bounces={false}>
          {isLow && header}
          <View style={[styles.content, isTester && styles.clearOfTester]}>
            {SECTIONS.map((section) => (
              <Place key={section.name} section={section} {...notices} />
            ))}
          </View>
        </ScrollView>
      )}
      {isTester && (
        <View style={styles.tester}>
          <TriageTestHelperModal />
        </View>
      )}
      <ModalComponent />
    </View>
  );
}

/** The first page of a signed-in patient: measuring, and the goals of the day. */
export const HomePage = () => (
  <HomeStateProvider>
    <Home />
  </HomeStateProvider>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  fill: { flex: 1 },
  start: { paddingTop: 60, minHeight: HEADER_HEIGHT },
  centred: { flex: 1, justifyContent: 'center' },
  contacts: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingBottom: 15 },
  stacked: { flexDirection: 'column', alignItems: 'stretch' },
  contactsAtBottom: { paddingBottom: 30 },
  chat: { flex: 1, maxWidth: '60%' },
  content: { gap: 16, paddingTop: 20, paddingBottom: 100 },
  clearOfTester: { paddingBottom: 160 },
  tester: { position: 'absolute', right: 16, bottom: 96 },
});
