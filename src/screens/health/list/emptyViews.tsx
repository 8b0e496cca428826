import { StyleSheet, View } from 'react-native';
import { EmptyState } from '#/components/layout/EmptyState';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { t } from '#/i18n/translator';
import { type ShownGroup, VITAL_GROUPS } from '#/screens/readings/readingTexts';
import type { VitalGroup } from '#/vitals/measurementRecord';

interface GroupProps {
  vitalGroup: VitalGroup<ShownGroup>;
}

export const LoadingView = ({ vitalGroup }: GroupProps) => (
  <LoadingOverlay loading containerStyle={styles.fill} style={styles.shade}>
    <EmptyState picture="timer-sand" text={t(`Loading ${vitalGroup.description} measurements`)} />
  </LoadingOverlay>
);

export const EmptyView = ({ vitalGroup, text }: GroupProps & { text?: string }) => (
  <View style={styles.fill}>
    <EmptyState
      picture={VITAL_GROUPS[vitalGroup.name].icon}
      text={text ?? t(`You don't have any ${vitalGroup.description} measurements`)}
    />
  </View>
);

export const ErrorView = ({ onRetry }: { onRetry: () => void }) => (
  <EmptyState
    text={t('Failed to load measurements')}
    button={{ label: t('Retry'), onPress: onRetry }}
    style={styles.fill}
  />
);

const styles = StyleSheet.create({
  fill: { flex: 1, backgroundColor: 'white' },
  /** The spinner turns under the text. */
  shade: { justifyContent: 'flex-end', paddingBottom: '40%', backgroundColor: 'rgba(0,0,0,0.3)' },
});
