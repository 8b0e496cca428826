import { StyleSheet, View } from 'react-native';
import { CustomButton } from '#/components/buttons/CustomButton';
import { Icon } from '#/components/icons/Icon';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { VITAL_GROUPS } from '#/screens/readings/readingTexts';
import type { ReadingGroupName, VitalGroup } from '#/vitals/measurementRecord';

/** In place of a list without readings. */
const Notice = ({ icon, text }: { icon: string; text: string }) => {
  const { f24 } = useFontStyle();
  return (
    <View style={styles.notice}>
      <Icon name={icon} size={128} color="#aaa" />
      <Text style={[styles.text, f24]}>{text}</Text>
    </View>
  );
};

interface GroupProps {
  vitalGroup: VitalGroup<ReadingGroupName>;
}

export const LoadingView = ({ vitalGroup }: GroupProps) => (
  <LoadingOverlay loading containerStyle={styles.fill} style={styles.shade}>
    <Notice icon="timer-sand" text={t(`Loading ${vitalGroup.description} measurements`)} />
  </LoadingOverlay>
);

export const EmptyView = ({ vitalGroup }: GroupProps) => (
  <View style={styles.fill}>
    <Notice
      icon={VITAL_GROUPS[vitalGroup.name].icon}
      text={t(`You don't have any ${vitalGroup.description} measurements`)}
    />
  </View>
);

export const ErrorView = ({ onRetry }: { onRetry: () => void }) => {
  const { f18 } = useFontStyle();
  return (
    <View style={[styles.fill, styles.notice]}>
      <Text style={[styles.text, f18]}>{t('Failed to load measurements')}</Text>
      <CustomButton
        title={t('Retry')}
        onPress={onRetry}
        buttonStyle={styles.retry}
        textStyle={[styles.retryLabel, f18]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1, backgroundColor: 'white' },
  /** The spinner turns under the text. */
  shade: { justifyContent: 'flex-end', paddingBottom: '40%', backgroundColor: 'rgba(0,0,0,0.3)' },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
  text: { width: '80%', color: '#6B7178', textAlign: 'center' },
  retry: { minWidth: '30%', paddingHorizontal: 24, borderWidth: 0, borderRadius: 25, backgroundColor: '#999' },
  retryLabel: { color: 'white' },
});
