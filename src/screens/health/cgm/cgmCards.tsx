/*
 * Provides the glucose cards of the home and health tabs, and the hook that loads their readings.
 * The home card and the glucose page load through useThreeHours into one shared slice; the health
 * card starts no load and shows what is there. Both cards open the glucose page.
 */
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_HEALTH_TAB_CGM_CHART_ENTRY } from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Card } from '#/components/layout/Card';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { selectCgmTimeRange } from '#/features/health/cgmNewSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { SummaryFrame } from '#/screens/readings/SummaryFrame';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CgmNewChart } from './CgmNewChart';
import { CgmValue } from './CgmValue';
import { getLatestValidCgmReading, useAgeText } from './cgmHelpers';
import { SensorIcon } from './cgmPictures';

/** Loads the last three hours, and leaves them behind for the cards of the tabs. */
export function useThreeHours() {
  const dispatch = useAppDispatch();
  // The cleanup asks for the default range again because the slice holds one set of readings for
  // all views. Without it, a longer range chosen on the glucose page would stay in the store,
  // while the home card goes on drawing a window of three hours.
  useEffect(() => {
    dispatch(selectCgmTimeRange());
    return () => void dispatch(selectCgmTimeRange());
  }, [dispatch]);
}

const MARGIN = 16;
/**
 * Subtracted from the curve's width but not passed to Card, so it has to agree with the inset that
 * Card applies.
 */
const PADDING = 16;

/** The present glucose on the home tab. */
export function CgmHomeCard() {
  const { f18 } = useFontStyle();
  // In a window of 390 by 844 the curve is 326 wide and about 186 high. Below a height of about
  // 682 the minimum of 150 takes over.
  const { width, height } = useWindowDimensions();
  useThreeHours();
  return (
    <View style={styles.section}>
      <Text style={[styles.line, f18]}>{t('Cgm_Home_Copy')}</Text>
      <Card testID="cgmHomeCard" onPress={() => navigate('CgmGlucosePage')}>
        <CgmNewChart mode="HOME" width={width - 2 * (MARGIN + PADDING)} height={Math.max(150, 0.22 * height)} />
      </Card>
    </View>
  );
}

/** The latest value on the health tab. It shows what the home tab or the glucose page has loaded. */
export function CgmCard() {
  const { f18 } = useFontStyle();
  // The selector returns an element of the stored array, not a new object, so the card does not
  // rerender as long as that reading stays the same.
  const latest = useAppState((state) => getLatestValidCgmReading(state.cgmNew.cgmData.rawData));
  const age = useAgeText(latest?.localTime);
  const isFirstTap = useLeadingEdge(1000);
  const open = () => {
    // The guard stands before both calls, so a rejected tap is neither counted nor opens the page
    // again.
    if (!isFirstTap()) return;
    track(CLICK_HEALTH_TAB_CGM_CHART_ENTRY);
    navigate('CgmGlucosePage');
  };
  return (
    <TouchableOpacity {...testTag('HEALTH_CGM_SUMMARY', t('CGM Glucose'))} role="button" onPress={open}>
      <SummaryFrame icon={<SensorIcon />} title={t('CGM Glucose')}>
        <View style={styles.body}>
          {latest ? (
            <CgmValue timeText={age} value={latest.value} trend={latest.trend} />
          ) : (
            <Text style={[styles.empty, f18]}>{t('Empty_CGM')}</Text>
          )}
        </View>
      </SummaryFrame>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, marginHorizontal: MARGIN },
  line: { color: Colors.text },
  body: { paddingTop: 10 },
  empty: { paddingVertical: 20, color: Colors.secondaryText, textAlign: 'center' },
});
