import { StyleSheet } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_MEASUREMENT_SCHEDULE_BUTTON_ON_MEASUREMENT_MISSED_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { periodLabel } from '#/vitals/displayLabels';

/** Tells which scheduled blood sugar was missed. */
export function MissedMeasurementPage({ navigation, route }: ScreenProps<'MissedMeasurement'>) {
  const { f20, f24 } = useFontStyle();
  const mealType = route.params?.mealType;
  const openSchedule = () => {
    track(CLICK_MEASUREMENT_SCHEDULE_BUTTON_ON_MEASUREMENT_MISSED_PAGE);
    navigation.navigate('Schedule', { fromScreen: 'MissedMeasurement' });
  };
  return (
    <ScrollingPage contentContainerStyle={styles.content}>
      <Icon name="information-outline" size={60} color={Colors.faint} />
      <Text role="heading" style={[styles.title, f24]}>
        {t('Missed Measurement')}
      </Text>
      <Text style={[styles.period, f20]}>{mealType && periodLabel(mealType)}</Text>
      <Text style={[styles.text, f20]}>{t('You missed your scheduled blood sugar measurement')}</Text>
      <PillButton label={t('MY BLOOD SUGAR MEASUREMENT SCHEDULE')} color="rgb(13,92,157)" onPress={openSchedule} />
    </ScrollingPage>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingHorizontal: 15, paddingTop: 84, paddingBottom: 24 },
  title: { marginTop: 22, color: Colors.bodyText, fontWeight: 'bold', textAlign: 'center' },
  period: { color: Colors.bodyText },
  text: { marginTop: 18, marginBottom: 36, color: Colors.secondaryText, textAlign: 'center' },
});
