import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import { CLICK_MEASUREMENT_SCHEDULE_BUTTON_ON_MEASUREMENT_MISSED_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { periodLabel } from '#/vitals/displayLabels';

/** Tells which scheduled blood sugar was missed. */
export function MissedMeasurementPage({ navigation, route }: ScreenProps<'MissedMeasurement'>) {
  const { f20, f24 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  const mealType = route.params?.mealType;
  const openSchedule = () => {
    track(CLICK_MEASUREMENT_SCHEDULE_BUTTON_ON_MEASUREMENT_MISSED_PAGE);
    navigation.navigate('Schedule', { fromScreen: 'MissedMeasurement' });
  };
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom: 24 + bottom }]}
      bounces={false}
      overScrollMode="never"
    >
      <Icon name="information-outline" size={60} color={Colors.faint} />
      <Text role="heading" style={[styles.title, f24]}>
        {t('Missed Measurement')}
      </Text>
      <Text style={[styles.period, f20]}>{mealType && periodLabel(mealType)}</Text>
      <Text style={[styles.text, f20]}>{t('You missed your scheduled blood sugar measurement')}</Text>
      <PillButton label={t('MY BLOOD SUGAR MEASUREMENT SCHEDULE')} color="rgb(13,92,157)" onPress={openSchedule} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { alignItems: 'center', paddingHorizontal: 15, paddingTop: 84 },
  title: { marginTop: 22, color: Colors.bodyText, fontWeight: 'bold', textAlign: 'center' },
  period: { color: Colors.bodyText },
  text: { marginTop: 18, marginBottom: 36, color: Colors.secondaryText, textAlign: 'center' },
});
