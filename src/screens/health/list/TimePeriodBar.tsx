import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CustomButton } from '#/components/buttons/CustomButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { TimePeriod } from '#/vitals/timePeriod';

const PERIODS: { period: TimePeriod; label: string }[] = [
  { period: 'TWO_WEEK', label: '2 WEEKS' },
  { period: 'ONE_MONTH', label: '1 MONTH' },
  { period: 'THREE_MONTH', label: '3 MONTHS' },
  { period: 'TWELVE_MONTH', label: 'YEAR' },
];

const SIDES = 10;
/** Between two labels, in letters. */
const GAP = '   ';

interface TimePeriodBarProps {
  timePeriod: TimePeriod;
  selectTimePeriod: (period: TimePeriod) => void;
}

/** Moves the window of the chart under it. */
export function TimePeriodBar({ timePeriod, selectTimePeriod }: TimePeriodBarProps) {
  const { f14 } = useFontStyle();
  const { width } = useWindowDimensions();
  const isFirstTap = useLeadingEdge(100);
  const labels = PERIODS.map(({ label }) => t(label));
  const size = fitText([labels.join(GAP)], f14, width - 2 * SIDES);
  const choose = (period: TimePeriod) => {
    if (isFirstTap()) requestAnimationFrame(() => selectTimePeriod(period));
  };
  return (
    <View style={styles.bar}>
      {PERIODS.map(({ period }, index) => (
        <CustomButton
          key={period}
          title={labels[index]}
          aria-selected={period === timePeriod}
          onPress={() => choose(period)}
          buttonStyle={[styles.button, period === timePeriod && styles.chosen]}
          textStyle={[styles.label, size, period === timePeriod && styles.chosenLabel]}
        />
      ))}
    </View>
  );
}

const GROUND = 'rgb(248,248,248)';

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    paddingHorizontal: SIDES,
    borderBottomWidth: 0.6,
    borderColor: Colors.background,
    backgroundColor: GROUND,
  },
  button: {
    flexGrow: 1,
    height: 44,
    borderWidth: 0,
    borderTopWidth: 3,
    borderBottomWidth: 3,
    borderColor: GROUND,
    backgroundColor: GROUND,
  },
  chosen: { borderBottomColor: Colors.header },
  label: { color: 'rgb(85,85,85)', fontWeight: 'bold' },
  chosenLabel: { color: Colors.header },
});
