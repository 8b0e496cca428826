import { StyleSheet, View } from 'react-native';
import { MeasurementSummaryItemWrapper } from '#/screens/readings/MeasurementSummaryItemWrapper';
import { DetailPageFrame } from './DetailPageFrame';
import type { DetailPageProps } from './detailProps';

/** A reading of a vital group that has no page of its own yet. */
export const PlainDetailPage = (detail: DetailPageProps) => (
  <DetailPageFrame detail={detail}>
    <View style={styles.card}>
      <MeasurementSummaryItemWrapper
        vitalGroupName={detail.group}
        measurement={detail.measurement}
        units={detail.units}
        thresholds={detail.thresholds}
        viewMore={false}
      />
    </View>
  </DetailPageFrame>
);

const styles = StyleSheet.create({
  card: { marginHorizontal: 15, marginTop: 16, borderRadius: 12, overflow: 'hidden' },
});
