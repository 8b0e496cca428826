import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { transformMHRChart } from '#/api/parsers/chartTransforms';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { Text, TouchableOpacity } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import * as charts from '#/screens/health/charts/trendCharts';
import { getLabelByUnit } from '#/vitals/displayLabels';
import type { ThresholdRange } from '#/vitals/thresholds';
import { badgeOf, type PatientMeasures, type Report } from './badges';
import {
  countOf,
  fastingSentence,
  leadSentence,
  type Period,
  periodSentence,
  periodsOf,
  type ReportGroup,
} from './sentences';

const HEADS = {
  BP: { icon: 'icon_BP_Color', color: '#3f79ba', title: 'Blood Pressure' },
  BG: { icon: 'icon_BG_Color', color: '#f29388', title: 'Blood Sugar' },
  HS: { icon: 'icon_Weight_Color', color: '#40beb6', title: 'Weight' },
  PO: { icon: 'icon_BO_Color', color: '#8f65a8', title: 'Blood Oxygen' },
  TM: { icon: 'icon_Temp_Color', color: '#ed9746', title: 'Temperature' },
};

const DARK_GROUNDS = ['#D91515', '#3177C9', '#2860A2'];
const inkOn = (ground: string) => ({ color: DARK_GROUNDS.includes(ground) ? 'white' : 'black' });

/** No line ends between a figure and its unit. */
const keptWithUnit = (text: string) => text.replace(/ (?=\S+$)/, '\u00A0');

interface SectionProps {
  group: ReportGroup;
  report: Report;
  measures: PatientMeasures;
}

const safeRange = (range: ThresholdRange | undefined) => range && { min: range.low, max: range.high };

function MonthChart({ group, report, measures: { BGUnit, HSUnit, TMUnit, thresholds } }: SectionProps) {
  const windowWidth = useWindowDimensions().width - 60;
  const unit = { BP: 'mmHg', BG: BGUnit, HS: HSUnit, PO: '%', TM: TMUnit }[group];
  const chart = transformMHRChart({ vitalGroupName: group, preferredUnit: unit }, report[group]?.data);
  if (!chart) return null;
  const { yMin, yMax, systolic = [], diastolic = [], beforeMeal = [], afterMeal = [] } = chart;
  const tMin = dayjs(report.startDate).startOf('day').valueOf();
  const tMax = dayjs(report.endDate).endOf('day').valueOf();
  const axes = { tMin, tMax, yMin, yMax, windowWidth, unit: getLabelByUnit(unit) };
  switch (group) {
    case 'BP':
      return <charts.BpTrendChart {...axes} systolic={systolic} diastolic={diastolic} />;
    case 'BG':
      return (
        <charts.BgTrendChart
          {...axes}
          beforeMeal={beforeMeal}
          afterMeal={afterMeal}
          beforeMealSafeRange={safeRange(thresholds.glucose_before_meal)}
          afterMealSafeRange={safeRange(thresholds.glucose_after_meal)}
        />
      );
    case 'HS':
      return <charts.WeightTrendChart {...axes} weight={chart.weight ?? []} />;
    case 'PO':
      return <charts.SpO2TrendChart {...axes} oxygen_saturation={chart.oxygen_saturation ?? []} />;
    case 'TM':
      return <charts.TemperatureTrendChart {...axes} temperature={chart.temperature ?? []} />;
  }
}

const LEAST_SEGMENT = 50;

/** Splits the readings by period of the day. Every segment has room for its count. */
function PeriodBar({ periods, total }: { periods: Period[]; total: number }) {
  const { f14 } = useFontStyle();
  const shared = useWindowDimensions().width - 70 - LEAST_SEGMENT * periods.length;
  return (
    <View style={styles.bar}>
      {periods.map(({ label, color, count }, index) => {
        const width = LEAST_SEGMENT + (count * shared) / total;
        const corners = [index === 0 && styles.first, index === periods.length - 1 && styles.last];
        return (
          <View key={label} style={[styles.period, { width }]}>
            <View style={[styles.segment, corners, { backgroundColor: color }]}>
              <Text style={[styles.strong, f14, inkOn(color)]}>{count}</Text>
            </View>
            <Text style={[styles.strong, styles.centred, fitText([t(label)], f14, width), { color }]}>{t(label)}</Text>
          </View>
        );
      })}
    </View>
  );
}

/** The card of one vital group in a monthly report. */
export function VitalSection({ onExplain, ...props }: SectionProps & { onExplain: () => void }) {
  const { group, report, measures } = props;
  const { f16, f18 } = useFontStyle();
  const section = report[group] ?? {};
  const total = countOf(section, 'all');
  const { icon, color, title } = HEADS[group];
  const badge = badgeOf(group, report, measures);
  return (
    <Card role="region" aria-label={t(title)} style={styles.card}>
      <View style={styles.row}>
        <Icon name={icon} size={32} color={color} />
        <Text role="heading" style={[styles.text, styles.strong, f18]}>
          {t(title)}
        </Text>
      </View>
      {total === 0 ? (
        <Text style={[styles.text, f16]}>{t('Measure at least 1 time to view analysis')}</Text>
      ) : (
        <>
          <Text style={[styles.text, f16]}>{leadSentence(group, section)}</Text>
          <View style={[styles.badge, { backgroundColor: badge.color }]}>
            <Text style={[styles.strong, styles.centred, f18, inkOn(badge.color)]}>{keptWithUnit(badge.text)}</Text>
          </View>
          <View style={styles.chart}>
            <MonthChart {...props} />
          </View>
          {countOf(section, 'fasting') > 0 && (
            <TouchableOpacity
              role="button"
              aria-label={fastingSentence(section) || t('Fasting Reading')}
              hitSlop={10}
              onPress={onExplain}
              style={styles.row}
            >
              {total > 1 && <Text style={[styles.text, f16]}>{fastingSentence(section)}</Text>}
              <Icon name="iconinformation" size={15} color={Colors.secondaryText} />
            </TouchableOpacity>
          )}
          <Text style={[styles.text, f16]}>{periodSentence(group, section)}</Text>
          <PeriodBar periods={periodsOf(group, section)} total={total} />
        </>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 19 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, color: Colors.text },
  strong: { fontWeight: 'bold' },
  centred: { textAlign: 'center' },
  badge: { padding: 10, borderRadius: 8 },
  chart: {
    marginHorizontal: -10,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
  },
  bar: { flexDirection: 'row' },
  period: { flexShrink: 1, gap: 4 },
  segment: { alignItems: 'center', justifyContent: 'center', height: 31 },
  first: { borderTopLeftRadius: 6, borderBottomLeftRadius: 6 },
  last: { borderTopRightRadius: 6, borderBottomRightRadius: 6 },
});
