import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { SummaryFrame, Value } from '#/screens/readings/SummaryFrame';
import { useClock } from '#/store/useStore';

interface WeekSteps {
  completedCount: number;
  totalCount: number;
}

const HEIGHT = 12;

/** The bar of a started week is round at both ends from its first step. */
export function barWidth({ completedCount, totalCount }: WeekSteps, track: number) {
  if (!totalCount) return 0;
  return Math.min(track, (completedCount / totalCount) * (track - HEIGHT) + HEIGHT);
}

interface ExerciseSummaryItemProps {
  measurement: WeekSteps | null;
  /** Already translated. */
  highLights: string;
}

/** The steps of the week against the patient's goal. */
export function ExerciseSummaryItem({ measurement, highLights }: ExerciseSummaryItemProps) {
  const { f14, f18 } = useFontStyle();
  const track = useWindowDimensions().width - 40;
  const time = useClock(() => dayjs().format('LT'));
  const week = measurement ?? { completedCount: 0, totalCount: 0 };
  const [completed, total] = [week.completedCount, week.totalCount].map((count) => C_VALUE(Math.trunc(count)));
  const percentage = week.totalCount ? Math.round((week.completedCount / week.totalCount) * 100) : 0;
  return (
    <SummaryFrame icon="iconexercise_navy" title={t('EXERCISE')}>
      <View style={styles.body}>
        <Value value={completed} unit={t('Steps')} />
        <Text style={[styles.text, f18]}>{time}</Text>
      </View>
      <Text style={[styles.text, f14]}>{`${percentage}% ${t('of weekly goal')} (${completed}/${total})`}</Text>
      <View style={styles.track}>
        <View style={[styles.fill, { width: barWidth(week, track) }]} />
      </View>
      <View style={styles.line} />
      <Text numberOfLines={3} style={[styles.text, f14]}>
        {highLights}
      </Text>
    </SummaryFrame>
  );
}

const styles = StyleSheet.create({
  body: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 8,
  },
  text: { color: Colors.secondaryText },
  track: { height: HEIGHT, marginVertical: 10, borderRadius: HEIGHT / 2, backgroundColor: 'rgba(49,119,201,0.1)' },
  fill: { height: HEIGHT, borderRadius: HEIGHT / 2, backgroundColor: Colors.mainColor },
  line: { height: 1, marginBottom: 8, backgroundColor: Colors.background },
});
