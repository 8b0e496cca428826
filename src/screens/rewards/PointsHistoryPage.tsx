import { useEffect } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PointsRecord } from '#/api/records/rewardRecords';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { DashedLine } from '#/components/layout/DashedLine';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { getPatientReward, loadMore, loadPointsList, pointsListSelector } from '#/features/rewards/pointsSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

const LABELS: Record<string, string | undefined> = {
  BG: 'BG measurement',
  BP: 'BP measurement',
  HS: 'Weight measurement',
  PO: 'Spo2 measurement',
  TM: 'Temperature measurement',
  VITALS_MEASUREMENT: '16 days measurement reward',
  MEASUREMENT_MILESTONE_4: '4 days measurement reward',
  MEASUREMENT_MILESTONE_8: '8 days measurement reward',
  MEASUREMENT_MILESTONE_12: '12 days measurement reward',
  VIRTUAL_CLASS: 'Micro class redeemed',
  DISCOUNT: 'Product discount redeemed',
};

function HistoryLine({ points, date, type }: PointsRecord) {
  const { f14, f16, f18 } = useFontStyle();
  return (
    <View style={styles.line}>
      <Text style={[styles.points, { minWidth: 3 * f18.fontSize }, points < 0 ? [styles.spent, f16] : f18]}>
        {`${points < 0 ? '-' : '+'} ${Math.abs(points)}`}
      </Text>
      <Text style={[styles.text, styles.label, f14]}>{`${dayjs(date).format('L')}  ${t(LABELS[type] ?? type)}`}</Text>
    </View>
  );
}

const reload: Thunk<void> = (dispatch) => {
  dispatch(loadPointsList());
  dispatch(getPatientReward());
};

/** Every point earned and spent, the latest first. */
export function PointsHistoryPage() {
  const dispatch = useAppDispatch();
  const { f16, f18 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  const loading = useAppState((state) => state.points.loading);
  const pointsList = useAppState(pointsListSelector);
  const afterScrolling = useTrailingEdge(500);
  useEffect(() => dispatch(reload), [dispatch]);

  const heading = (text: string) => (
    <Text role="heading" style={[styles.heading, f18]}>
      {text}
    </Text>
  );
  return (
    <View style={styles.page}>
      <FlatList
        tabIndex={0}
        data={pointsList}
        ListHeaderComponent={
          <>
            {heading(t('About Health Points'))}
            <Text style={[styles.text, styles.about, f16]}>{t('Health Points Description')}</Text>
            {pointsList.length > 0 && heading(t('My Health Point History'))}
          </>
        }
        renderItem={({ item }) => <HistoryLine {...item} />}
        ItemSeparatorComponent={DashedLine}
        initialNumToRender={20}
        onEndReached={() => afterScrolling(() => dispatch(loadMore()))}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={() => dispatch(reload)} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.panel, { marginBottom: 16 + bottom }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  panel: { margin: 16, paddingHorizontal: 16, paddingBottom: 8, borderRadius: 12, backgroundColor: 'white' },
  heading: { paddingTop: 16, paddingBottom: 6, color: Colors.title, fontWeight: 'bold' },
  text: { color: Colors.bodyText },
  about: { paddingBottom: 16, borderBottomWidth: 1, borderColor: Colors.divider },
  line: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12 },
  points: { paddingRight: 8, color: Colors.mainText, fontWeight: 'bold' },
  spent: { color: Colors.danger },
  label: { flex: 1 },
});
