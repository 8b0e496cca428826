/*
 * Shows the translated line that introduces the monitoring schedule, in the text size that
 * `useFontStyle` gives and with a margin at the sides.
 */
import { StyleSheet } from 'react-native';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

export function ScheduleHeading() {
  const { f16 } = useFontStyle();
  return <Text style={[styles.heading, f16]}>{t('Here is your monitoring schedule')}</Text>;
}

const styles = StyleSheet.create({ heading: { paddingHorizontal: 16, color: '#4A5056' } });
