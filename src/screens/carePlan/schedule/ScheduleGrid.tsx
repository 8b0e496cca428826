import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { VALID_DAYS, VALID_PERIODS } from '#/features/carePlan/tasksRecords';
import { bgProgramScheduleSelector } from '#/features/carePlan/tasksSelectors';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { titleCase } from '#/lib/utilities';
import { useAppState, useClock } from '#/store/useStore';
import { getDisplayLabel } from '#/vitals/displayLabels';

const MEALS = ['Breakfast', 'Lunch', 'Dinner'];
const NIGHT = ['Logbook-Bed-time', 'Logbook-Over-night'];
const SMALL = { fontSize: 12, lineHeight: 16 };
const SIDES = 20;

/** The words shrink until each fits on a line of the cell. */
function Head({ words, columns = 1 }: { words: string; columns?: number }) {
  const width = (columns * (useWindowDimensions().width - SIDES)) / 9;
  return (
    <View style={styles.cell}>
      <Text style={[styles.text, styles.centred, fitText(words.split(/\s|(?<=-)(?=\S)/), SMALL, width - 2)]}>
        {words}
      </Text>
    </View>
  );
}

const Explanation = ({ sign, meaning }: { sign: ReactNode; meaning: string }) => (
  <View style={styles.explanation}>
    {typeof sign === 'string' ? <Text style={styles.text}>{sign}</Text> : sign}
    <Text style={[styles.text, styles.meaning]}>{` = ${meaning}`}</Text>
  </View>
);

/** The week's blood-sugar checks. */
export function ScheduleGrid() {
  const schedule = useAppState(bgProgramScheduleSelector);
  const today = useClock(() => dayjs().format('dddd').toUpperCase());
  const scheduledSign = (
    <View style={[styles.sample, styles.scheduled]}>
      <Icon name="iconcheck" size={14} color="white" />
    </View>
  );
  return (
    <>
      <View style={styles.grid}>
        <View style={[styles.row, styles.header]}>
          <Head words="" />
          {MEALS.map((meal) => (
            <View key={meal} style={styles.meal}>
              <Head words={t(meal)} columns={2} />
              <View style={styles.halves}>
                <Head words={t('Pre')} />
                <Head words={t('Post')} />
              </View>
            </View>
          ))}
          {NIGHT.map((period) => (
            <Head key={period} words={t(period)} />
          ))}
        </View>
        {VALID_DAYS.map((day) => (
          <View key={day} style={[styles.row, day === today && styles.today]}>
            <View style={styles.cell}>
              <Text style={[styles.text, day === today && styles.strong]}>{day[0]}</Text>
            </View>
            {VALID_PERIODS.map((period) =>
              schedule[day][period] ? (
                <View
                  key={period}
                  accessible
                  role="img"
                  aria-label={`${t(`daysOfWeek.${titleCase(day)}`)}, ${getDisplayLabel(period)}`}
                  style={[styles.cell, styles.scheduled]}
                >
                  <Icon name="iconcheck" size={20} color="white" />
                </View>
              ) : (
                <View key={period} style={styles.cell} />
              ),
            )}
          </View>
        ))}
      </View>
      <View style={styles.legend}>
        <Explanation sign={t('Pre')} meaning={t('Before Meal')} />
        <Explanation sign={t('Post')} meaning={t('After Meal')} />
        <Explanation sign={scheduledSign} meaning={t('Scheduled Task')} />
        <Explanation sign={<View style={[styles.sample, styles.today, styles.framed]} />} meaning={t('Current Day')} />
      </View>
    </>
  );
}

const LINE = { borderColor: Colors.divider };

const styles = StyleSheet.create({
  grid: { marginHorizontal: -10, borderTopWidth: 1, borderLeftWidth: 1, ...LINE },
  row: { flexDirection: 'row', height: 40 },
  header: { height: 80 },
  meal: { width: `${200 / 9}%` },
  halves: { flex: 1, flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRightWidth: 1, borderBottomWidth: 1, ...LINE },
  scheduled: { backgroundColor: '#50b0e7' },
  today: { backgroundColor: '#d5e4f4' },
  text: { ...SMALL, color: Colors.bodyText },
  centred: { textAlign: 'center' },
  strong: { color: Colors.text, fontWeight: 'bold' },
  legend: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  explanation: { flexDirection: 'row', alignItems: 'center', width: '50%' },
  meaning: { flexShrink: 1 },
  sample: { alignItems: 'center', justifyContent: 'center', width: 18, height: 18 },
  framed: { borderWidth: 1, borderColor: Colors.faint },
});
