import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import { ListRow } from '#/components/layout/ListRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import {
  type DaySection,
  makeOfflineMeasurementsFromDeviceWithConvertedUnitSelector,
  selectAllMeasurements,
  selectSpecificMeasurement,
  toggleSkippedData,
} from '#/measurement/readings/deviceMemory';
import { weightText } from '#/screens/readings/OfflineWeightUploadPanel';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { BottomSubmitBar } from './BottomSubmitBar';

const fromScale = makeOfflineMeasurementsFromDeviceWithConvertedUnitSelector();

function Days({ days }: { days: DaySection[] }) {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const unit = useAppState((state) => state.unitSelection.weight);
  const isFirstTap = useLeadingEdge(100);
  const mark = (tempId: string | undefined) => {
    if (!isFirstTap()) return;
    track(events.CLICK_UPLOAD_ICON_ON_SELECT_YOUR_WEIGHT_PAGE);
    dispatch(selectSpecificMeasurement('HS', tempId));
  };
  return days.map(({ title, data }) => (
    <View key={title}>
      <Text role="heading" style={[styles.day, f16]}>
        {title}
      </Text>
      {data.map((reading) => (
        <ListRow
          key={reading.tempId}
          title={weightText(reading, unit)}
          value={dayjs(reading.measuredAt).format('LT')}
          right={<Icon name="arrow-up-circle-outline" size={26} color={Colors.mainColor} />}
          hideChevron
          onPress={() => mark(reading.tempId)}
        />
      ))}
    </View>
  ));
}

/** The weights that a scale has kept, by day. Those that were skipped before are uploaded only while they show. */
export function SelectYourWeightPage() {
  const dispatch = useAppDispatch();
  const { newData, skippedData } = useAppState((state) => fromScale(state, { vitalGroupName: 'HS' }));
  const showSkippedData = useAppState((state) => state.measurements.showSkippedData);
  const isFirstTap = useLeadingEdge(100);

  const open = useEffectEvent(() => dispatch(toggleSkippedData(newData.length === 0)));
  useEffect(() => {
    open();
    return () => dispatch(toggleSkippedData(false));
  }, [dispatch]);

  const toggle = () => {
    if (!isFirstTap()) return;
    track(showSkippedData ? events.CLICK_HPS_ON_SELECT_YOUR_WEIGHT_PAGE : events.CLICK_SPS_ON_SELECT_YOUR_WEIGHT_PAGE);
    dispatch(toggleSkippedData(!showSkippedData));
  };
  const uploadAll = () => {
    track(events.CLICK_UPLOAD_ALL_ON_SELECT_YOUR_WEIGHT_PAGE);
    dispatch(selectAllMeasurements('HS'));
  };

  return (
    <View style={styles.page}>
      <ScrollView>
        <Days days={newData} />
        {skippedData.length > 0 && (
          <PillButton
            look="text"
            size="f16"
            once={false}
            icon={showSkippedData ? 'chevron-up' : 'chevron-down'}
            label={t(showSkippedData ? 'HIDE PREVIOUSLY SKIPPED' : 'SHOW PREVIOUSLY SKIPPED')}
            onPress={toggle}
          />
        )}
        {showSkippedData && <Days days={skippedData} />}
      </ScrollView>
      <BottomSubmitBar title="UPLOAD ALL" onPress={uploadAll} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  day: { paddingHorizontal: 20, paddingTop: 16, paddingBottom: 6, color: Colors.bodyText, fontWeight: 'bold' },
});
