import { memo, useEffect, useEffectEvent, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Text, TouchableOpacity } from '#/components/Text';
import { useScrollEnd } from '#/components/useScrollEnd';
import { t } from '#/i18n/translator';
import { clickLogbookBox } from '#/measurement/form/viewing';
import { loadMeasurements, loadMore } from '#/measurement/readings/loading';
import {
  type LogbookCell,
  type LogbookDay,
  MOST_DAYS,
  makeLogbookMeasurementsWithConvertedUnitSelector,
} from '#/measurement/readings/logbook';
import { clickLogbookMissedBox } from '#/measurement/readings/view';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { DAY_PERIODS, type DayPeriod } from '#/vitals/dayPeriods';
import { notifyRefreshToMixpanel, periodLabel } from '#/vitals/displayLabels';
import { ListEnd, usePaging } from '../list/paging';
import { DateBox, gridStyles, LogbookScheduleHeader, MISSED } from './grid';
import { ReadingsPopup } from './ReadingsPopup';

const DATE_WIDTH = 63;
const ROW_HEIGHT = 40;

interface BoxProps {
  cell: LogbookCell;
  /** Its day and period, for who can't see the grid. */
  place: string;
  width: number;
  onPress: () => void;
}

function Box({ cell: { measurements, missedSchedule }, place, width, onPress }: BoxProps) {
  const [newest] = measurements;
  if (!newest && !missedSchedule) return <View style={[gridStyles.box, { width }]} />;
  return (
    <TouchableOpacity
      role="button"
      aria-label={`${place}: ${newest ? measurements.map(({ value }) => value).join(', ') : t('Missed Measurement')}`}
      style={[gridStyles.box, { width, backgroundColor: newest?.color ?? MISSED.ground }]}
      onPress={onPress}
    >
      <Text style={newest ? gridStyles.value : gridStyles.missed}>{newest?.value ?? MISSED.text}</Text>
      {measurements.length > 1 && (
        <Text style={[styles.badge, { backgroundColor: newest.timesColor }]}>{measurements.length}</Text>
      )}
    </TouchableOpacity>
  );
}

const DayRow = memo(({ day, gridBoxWidth }: { day: LogbookDay; gridBoxWidth: number }) => {
  const dispatch = useAppDispatch();
  const isFirstTap = useLeadingEdge(100);
  const open = (period: DayPeriod) => {
    if (!isFirstTap()) return;
    const { measurements, missedSchedule } = day.cells[period];
    track(
      missedSchedule
        ? events.CLICK_MEASUREMENT_MISSED_BOX_ON_LOGBOOK_PAGE
        : events.CLICK_MEASUREMENT_READINGS_BOX_ON_LOGBOOK_PAGE,
    );
    dispatch(missedSchedule ? clickLogbookMissedBox(period) : clickLogbookBox(measurements));
  };
  return (
    <View style={[gridStyles.row, styles.day]}>
      <DateBox date={day.MEASURE_DATE} width={DATE_WIDTH} />
      {DAY_PERIODS.map((period) => (
        <Box
          key={period}
          cell={day.cells[period]}
          place={`${day.MEASURE_DATE}, ${periodLabel(period)}`}
          width={gridBoxWidth}
          onPress={() => open(period)}
        />
      ))}
    </View>
  );
});

/** The blood sugars as a grid of days and periods of the day. */
export function Logbook() {
  const dispatch = useAppDispatch();
  const { width, height } = useWindowDimensions();
  const [selectDays] = useState(makeLogbookMeasurementsWithConvertedUnitSelector);
  const days = useAppState(selectDays);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const { loading, loadingMore, loadMoreError, lastLoadTime, coveredEntries } = useAppState(
    (state) => state.measurements.BG,
  );
  // A page that brings no further day is followed by the next, until the grid is full.
  const count = days.length < MOST_DAYS ? days.length : coveredEntries;
  const { onEndReached, ask } = usePaging({
    count,
    loading: loading || loadingMore,
    loadMoreError,
    loadMore: () => dispatch(loadMore('BG')),
  });
  // The list doesn't tell an end that was reached before its last rows were drawn.
  const onScroll = useScrollEnd(({ y }) => {
    if (days.length < MOST_DAYS && y + height >= days.length * ROW_HEIGHT) onEndReached();
  });

  const fill = useEffectEvent(() => lastLoadTime === null && dispatch(loadMeasurements('BG')));
  useEffect(() => {
    if (isConnected) fill();
  }, [isConnected]);

  const refresh = () => {
    notifyRefreshToMixpanel('BG');
    dispatch(loadMeasurements('BG', true));
  };
  const gridBoxWidth = Math.floor((width - DATE_WIDTH) / DAY_PERIODS.length);

  return (
    <View style={styles.page}>
      <RefreshButton refreshing={loading} onRefresh={refresh} />
      <LogbookScheduleHeader gridBoxWidth={gridBoxWidth} dateWidth={DATE_WIDTH} />
      <FlatList
        testID="logbook"
        showsVerticalScrollIndicator={false}
        data={days}
        keyExtractor={({ MEASURE_DATE }) => MEASURE_DATE}
        renderItem={({ item }) => <DayRow day={item} gridBoxWidth={gridBoxWidth} />}
        getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: index * ROW_HEIGHT, index })}
        initialNumToRender={Math.ceil(height / ROW_HEIGHT - 4)}
        ListFooterComponent={<ListEnd loadingMore={loadingMore} failed={Boolean(loadMoreError)} onRetry={ask} />}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={refresh} />}
        onEndReached={onEndReached}
        onScroll={onScroll}
      />
      <ReadingsPopup />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  day: { height: ROW_HEIGHT },
  badge: {
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 12,
    color: 'white',
    fontSize: 10,
    lineHeight: 12,
    fontWeight: 'bold',
    textAlign: 'center',
  },
});
