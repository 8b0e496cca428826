/*
 * Lists the daily sensor averages with their trend chart. The page loads the days on mount and
 * leaves the logbook state on unmount, while the list reads readings, load state, units and
 * thresholds from the store. Retry, the section title and pull-to-refresh all go through the one
 * reload callback that the page hands down. The last-sync line is a separate export that reads the
 * sensor status by itself.
 */
import { useEffect } from 'react';
import { FlatList, RefreshControl, StyleSheet, useWindowDimensions, View } from 'react-native';
import { FittedText } from '#/components/FittedText';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { loadSensorDays } from '#/features/health/healthLoading';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { nextTurn } from '#/lib/nextTurn';
import { makeMeasurementsWithConvertedUnitSelector } from '#/measurement/readings/selectors';
import { exitLogbook, selectTimePeriod } from '#/measurement/readings/view';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { NO_VALUE } from '#/screens/readings/readingTexts';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { notifyItemToMixpanel } from '#/vitals/displayLabels';
import { VITAL_GROUP_CGM } from '#/vitals/vitalGroups';
import { CgmTrendChartContainer } from '../charts/trendChartContainers';
import { EmptyView, ErrorView, LoadingView } from '../list/emptyViews';
import { SectionTitle } from '../list/MeasurementList';
import { MeasurementListItemWrapper } from '../list/MeasurementListItemWrapper';
import { TimePeriodBar } from '../list/TimePeriodBar';
import { useBrandTitle } from './cgmHelpers';

/**
 * Created once, outside the component: a selector made during render would start afresh each time
 * and could reuse nothing.
 */
const selectReadings = makeMeasurementsWithConvertedUnitSelector();

/** In a lower window a chart that stays in place would leave no room for the rows. */
const ROOM_FOR_BOTH = 640;

/** Under the header's title. */
export function CgmLastSyncLine() {
  const { f16 } = useFontStyle();
  const lastSeen = useAppState((state) => state.functionality.cgmStatus?.lastSeen);
  // The timestamp is read as UTC and then moved to the phone's zone, which can change the day:
  // 23:30 UTC on 15 January is shown as 16 January at UTC+1. Without utc() a timestamp that names
  // no zone would be taken for local time.
  const date = lastSeen ? dayjs.utc(lastSeen).local().format('ll') : NO_VALUE;
  const line = `${t('Last sync')}: ${date}`;
  return (
    <FittedText numberOfLines={1} font={f16} style={styles.lastSync}>
      {line}
    </FittedText>
  );
}

function CgmReadingsList({ reload }: { reload: () => void }) {
  const { f12 } = useFontStyle();
  // The height is read live, so turning the device can move the chart: at 844 it stays above the
  // list, at 400 it scrolls away with the rows.
  const pinsChart = useWindowDimensions().height >= ROOM_FOR_BOTH;
  const readings = useAppState((state) => selectReadings(state, { vitalGroupName: 'CGM', height: -1 }));
  // All the hooks stand before the early returns below, because React needs the same hooks to run
  // in the same order on every render.
  const { loading, loadError, lastLoadTime } = useAppState((state) => state.measurements.CGM);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const isDexcom = useAppState((state) => state.functionality.cgmStatus?.cgmBrand === 'DEXCOM');
  const units = useAppState((state) => state.unitSelection);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);

  // These full-size views appear just when there are no rows, so a failed refresh does not wipe
  // out readings already on screen. An error comes first. The loading view needs both a connection
  // and a first load that has not finished; offline, the user gets the empty text instead of an
  // endless wait.
  if (readings.length === 0) {
    if (loadError) return <ErrorView onRetry={reload} />;
    if (isConnected && lastLoadTime === null) return <LoadingView vitalGroup={VITAL_GROUP_CGM} />;
    return <EmptyView vitalGroup={VITAL_GROUP_CGM} text={t("You don't have any measurements")} />;
  }
  // Built once and placed in one of two spots below, either above the list or in its header, so
  // the two layouts cannot drift apart.
  const chart = (
    <>
      <CgmTrendChartContainer />
      {isDexcom && <Text style={[styles.vendor, f12]}>{t('Data from Dexcom')}</Text>}
    </>
  );
  // Pulling is disabled while a load runs, so the gesture cannot start a second one. The header is
  // part of the scrolled content, and the bottom padding of 100 lets the last row scroll well
  // clear of the lower edge.
  return (
    <>
      {pinsChart && chart}
      <FlatList
        showsVerticalScrollIndicator={false}
        data={readings}
        keyExtractor={({ id, tempId }) => id ?? tempId ?? ''}
        renderItem={({ item }) => (
          <MeasurementListItemWrapper
            measurement={item}
            units={units}
            thresholds={thresholds}
            onPress={() => notifyItemToMixpanel('CGM')}
          />
        )}
        ListHeaderComponent={
          <>
            {!pinsChart && chart}
            <SectionTitle title="Your daily average" refreshing={loading} onRefresh={reload} />
          </>
        }
        contentContainerStyle={styles.rows}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={reload} />}
      />
    </>
  );
}

/** The sensor's daily averages of a year, under their trend. */
export function CgmMeasurementListPage({ navigation }: ScreenProps<'CGMMeasurementList'>) {
  const dispatch = useAppDispatch();
  const timePeriod = useAppState((state) => state.measurements.timePeriod);
  useBrandTitle(navigation);
  // With a stable dispatch this loads once per mount. The exit goes through nextTurn instead of
  // being dispatched during the cleanup itself. Picking another period does not rerun the effect:
  // it dispatches selectTimePeriod, and loadSensorDays takes no period.
  useEffect(() => {
    dispatch(loadSensorDays());
    return () => nextTurn(() => dispatch(exitLogbook('CGM')));
  }, [dispatch]);
  return (
    <View style={styles.page}>
      <TimePeriodBar timePeriod={timePeriod} selectTimePeriod={(period) => dispatch(selectTimePeriod('CGM', period))} />
      <CgmReadingsList reload={() => dispatch(loadSensorDays())} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  lastSync: { marginHorizontal: 8, marginTop: -4, marginBottom: 10, color: 'white', textAlign: 'center' },
  vendor: { paddingHorizontal: 10, paddingBottom: 6, color: Colors.secondaryText, textAlign: 'right' },
  rows: { paddingBottom: 100 },
});
