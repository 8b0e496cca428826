import { StyleSheet } from 'react-native';
import { TabStrip } from '#/components/bars/TabStrip';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { t } from '#/i18n/translator';
import type { TimePeriod } from '#/vitals/timePeriod';

const PERIODS: { period: TimePeriod; label: string }[] = [
  { period: 'TWO_WEEK', label: '2 WEEKS' },
  { period: 'ONE_MONTH', label: '1 MONTH' },
  { period: 'THREE_MONTH', label: '3 MONTHS' },
  { period: 'TWELVE_MONTH', label: 'YEAR' },
];

interface TimePeriodBarProps {
  timePeriod: TimePeriod;
  selectTimePeriod: (period: TimePeriod) => void;
}

/** Moves the window of the chart under it. */
export function TimePeriodBar({ timePeriod, selectTimePeriod }: TimePeriodBarProps) {
  const isFirstTap = useLeadingEdge(100);
  const choose = (period: TimePeriod) => {
    if (isFirstTap()) requestAnimationFrame(() => selectTimePeriod(period));
  };
  const tabs = PERIODS.map(({ period, label }) => ({ value: period, label: t(label) }));
  return <TabStrip tabs={tabs} selected={timePeriod} onSelect={choose} size="f14" style={styles.bar} />;
}

const styles = StyleSheet.create({ bar: { paddingHorizontal: 10, backgroundColor: 'rgb(248,248,248)' } });
