import { type ComponentType, memo, useEffect, useEffectEvent } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { FittedText } from '#/components/FittedText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { VitalGroupState } from '#/measurement/readings/state';
import { notifyItemToMixpanel, notifyRefreshToMixpanel, notifyTimeDurationToMixpanel } from '#/vitals/displayLabels';
import type { MeasurementRecord, ReadingGroupName, VitalGroup } from '#/vitals/measurementRecord';
import type { ReadingThresholds } from '#/vitals/thresholds';
import type { TimePeriod } from '#/vitals/timePeriod';
import type { VitalUnits } from '#/vitals/vitalUnits';
import { EmptyView, ErrorView, LoadingView } from './emptyViews';
import { MeasurementListItemWrapper } from './MeasurementListItemWrapper';
import { ListEnd, usePaging } from './paging';
import { TimePeriodBar } from './TimePeriodBar';

type LoadState = Pick<VitalGroupState, 'lastLoadTime' | 'loading' | 'loadError' | 'loadingMore' | 'loadMoreError'>;

export interface MeasurementListProps extends LoadState {
  /** In the patient's units, newest first. */
  measurements: MeasurementRecord[];
  vitalGroup: VitalGroup<ReadingGroupName>;
  preferredUnits: VitalUnits;
  thresholds: ReadingThresholds;
  isConnected: boolean;
  timePeriod: TimePeriod;
  /** The chart above the readings. */
  ListHeaderComponent: ComponentType;
  loadMeasurements: (force: boolean) => void;
  loadMore: () => void;
  viewMeasurement: (measurement: MeasurementRecord) => void;
  selectTimePeriod: (period: TimePeriod) => void;
}

interface RowProps extends Omit<Parameters<typeof MeasurementListItemWrapper>[0], 'onPress'> {
  onOpen: (measurement: MeasurementRecord) => void;
}

/** The list draws itself anew with every page that comes; the rows that it has stay as they are. */
const Row = memo(({ onOpen, ...row }: RowProps) => (
  <MeasurementListItemWrapper {...row} onPress={() => onOpen(row.measurement)} />
));

/** The readings of one vital group under the chart that shows their trend. */
export function MeasurementList(props: MeasurementListProps) {
  const { measurements, vitalGroup, preferredUnits, thresholds, isConnected, timePeriod } = props;
  const { lastLoadTime, loading, loadError, loadingMore, loadMoreError, ListHeaderComponent } = props;
  const { onEndReached, ask } = usePaging({ ...props, count: measurements.length, loading: loading || loadingMore });
  const isEmpty = measurements.length === 0;

  const fill = useEffectEvent(() => {
    if (lastLoadTime === null) props.loadMeasurements(false);
    else if (isEmpty) props.loadMore();
  });
  // Once for each opening, and when the phone comes online: a group without readings has nothing else to ask for.
  useEffect(() => {
    if (isConnected) fill();
  }, [isConnected]);

  const selectTimePeriod = (period: TimePeriod) => {
    if (!isEmpty) notifyTimeDurationToMixpanel(vitalGroup.name, period);
    props.selectTimePeriod(period);
  };
  const refresh = () => {
    notifyRefreshToMixpanel(vitalGroup.name);
    props.loadMeasurements(true);
  };
  const { viewMeasurement } = props;
  const open = (measurement: MeasurementRecord) => {
    viewMeasurement(measurement);
    notifyItemToMixpanel(measurement.vitalGroup.name);
  };

  const content = () => {
    if (isEmpty && loadError) return <ErrorView onRetry={() => props.loadMeasurements(true)} />;
    if (isEmpty && isConnected && (lastLoadTime === null || loadingMore))
      return <LoadingView vitalGroup={vitalGroup} />;
    if (isEmpty) return <EmptyView vitalGroup={vitalGroup} />;
    return (
      <FlatList
        showsVerticalScrollIndicator={false}
        data={measurements}
        keyExtractor={({ id, tempId }) => id ?? tempId ?? ''}
        renderItem={({ item }) => (
          <Row measurement={item} units={preferredUnits} thresholds={thresholds} onOpen={open} />
        )}
        ListHeaderComponent={
          <>
            <ListHeaderComponent />
            <SectionTitle title="Measurements" refreshing={loading} onRefresh={refresh} />
          </>
        }
        ListFooterComponent={<ListEnd loadingMore={loadingMore} failed={Boolean(loadMoreError)} onRetry={ask} />}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={refresh} />}
        onEndReached={onEndReached}
        style={styles.list}
      />
    );
  };

  return (
    <View style={styles.page}>
      <TimePeriodBar timePeriod={timePeriod} selectTimePeriod={selectTimePeriod} />
      {content()}
    </View>
  );
}

export const SectionTitle = ({ title, ...refresh }: { title: string } & Parameters<typeof RefreshButton>[0]) => {
  const { f18 } = useFontStyle();
  return (
    <View style={styles.section}>
      <FittedText role="heading" font={f18} style={styles.sectionTitle}>
        {t(title)}
      </FittedText>
      <RefreshButton {...refresh} />
    </View>
  );
};

const LINE = 'rgb(223, 223, 223)';

const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { flex: 1, backgroundColor: Colors.background },
  section: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopWidth: 0.5,
    borderBottomWidth: 0.5,
    borderColor: LINE,
    backgroundColor: Colors.background,
  },
  sectionTitle: {
    flex: 1,
    alignSelf: 'center',
    marginLeft: 20,
    paddingVertical: 6,
    color: Colors.bodyText,
    fontWeight: 'bold',
  },
});
