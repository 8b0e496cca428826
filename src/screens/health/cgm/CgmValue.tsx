/*
 * Draws one glucose number with its unit, an optional line of time above it and an optional trend
 * beside it. CgmValue passes the trend code on, and TrendComponent looks it up in TRENDS, which
 * decides the arrow, the label and whether the arrow is doubled.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { NO_VALUE } from '#/screens/readings/readingTexts';

/**
 * The undefined in the type makes callers handle a code that is not listed, since a plain Record
 * would claim that any number has an entry.
 */
const TRENDS: Record<number, { arrow: string; label: string; twice?: true } | undefined> = {
  1: { arrow: 'arrow-bottom-right', label: 'Falling Slowly' },
  2: { arrow: 'arrow-down', label: 'Falling' },
  3: { arrow: 'arrow-down', label: 'Falling Rapidly', twice: true },
  4: { arrow: 'arrow-right', label: 'Steady' },
  5: { arrow: 'arrow-top-right', label: 'Rising Slowly' },
  6: { arrow: 'arrow-up', label: 'Rising' },
  7: { arrow: 'arrow-up', label: 'Rising Rapidly', twice: true },
};

/**
 * A missing trend becomes 0, which has no entry, so nothing is drawn; the same goes for 8. Code 7
 * draws the up arrow twice, the second pulled 8 to the left so that the pair reads as one sign.
 */
export function TrendComponent({ trend = 0 }: { trend?: number }) {
  const { f16 } = useFontStyle();
  const shown = TRENDS[trend];
  if (!shown) return null;
  const arrow = <Icon name={shown.arrow} size={30} color="black" />;
  return (
    <View style={styles.trend}>
      {arrow}
      {shown.twice && <View style={styles.second}>{arrow}</View>}
      <Text style={[styles.trendLabel, f16]}>{t(shown.label)}</Text>
    </View>
  );
}

interface CgmValueProps {
  /** When it was measured. */
  timeText?: string;
  /**
   * Null and undefined both show the placeholder, whereas 0 would be shown as a number.
   */
  value?: number | null;
  trend?: number;
}

/** A sensor's value is always shown in mg/dL. */
export function CgmValue({ timeText, value, trend }: CgmValueProps) {
  const { f12, f16 } = useFontStyle();
  // An undefined time drops its line altogether. A blank one keeps it, because minHeight holds the
  // line's height, so the value does not jump when a text arrives.
  return (
    <View testID="cgmValue">
      {timeText !== undefined && <Text style={[styles.faint, f16, { minHeight: f16.lineHeight }]}>{timeText}</Text>}
      <View style={styles.row}>
        <Text style={styles.value}>
          {value ?? NO_VALUE}
          <Text style={[styles.faint, f12]}> mg/dL</Text>
        </Text>
        <TrendComponent trend={trend} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  value: { color: Colors.text, fontSize: 52, lineHeight: 62, fontWeight: '600' },
  faint: { color: Colors.secondaryText, fontWeight: '400' },
  trend: { flexDirection: 'row', alignItems: 'center' },
  second: { marginLeft: -8 },
  trendLabel: { color: 'black', fontWeight: '600' },
});
