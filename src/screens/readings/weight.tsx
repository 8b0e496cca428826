import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { WeightChange } from '#/components/values/WeightChange';
import { t } from '#/i18n/translator';
import { decideBMILevel, getBMIColor } from '#/vitals/severity';
import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { format } from '#/vitals/units';
import { CardCarousel } from './CardCarousel';
import { LargeValue } from './LargeValue';
import { RangeBar } from './RangeBar';

/** With one decimal, or "--" for a patient whose height is unknown. */
type Index = string | number | undefined;

const { low, high, criticallyHigh } = DEFAULT_THRESHOLDS.BMI;

const CLASSES = [
  { level: 'UNDERWEIGHT', title: 'Underweight', range: 'Underweight range', share: 3, from: 0, to: low },
  { level: 'NORMAL', title: 'Normal weight', range: 'Normal weight range', share: 4, from: low, to: high },
  { level: 'OVERWEIGHT', title: 'Overweight', range: 'Overweight range', share: 3, from: high, to: criticallyHigh },
  { level: 'OBESE', title: 'Obese', range: 'Obese range', share: 2, from: criticallyHigh, to: criticallyHigh + 40 },
].map((each) => ({ ...each, color: getBMIColor(each.level) }));

export function BmiBar({ BMI }: { BMI: Index }) {
  const { width } = useWindowDimensions();
  const { f14, f16 } = useFontStyle();
  const value = Number(BMI);
  const band = CLASSES.findIndex(({ level }) => level === decideBMILevel(BMI));
  const own = value > 0 ? CLASSES[band] : undefined;
  return (
    <View style={styles.index}>
      <Text style={[styles.plain, styles.centred, f16]}>
        {t('Body Mass Index')}
        {(own || BMI === '--') && <Text style={styles.strong}>{`  ${BMI}`}</Text>}
      </Text>
      <RangeBar
        length={width - 70}
        gap={1}
        bands={CLASSES}
        band={Math.max(band, 0)}
        value={Math.min(Math.max(value, 5), 50)}
        pill={
          own && {
            text: t(own.level),
            color: own.color,
            ink: own.level === 'UNDERWEIGHT' ? Colors.text : undefined,
            width: Math.min(12 * t(own.level).length, 120),
          }
        }
        labels={[low, high, criticallyHigh].map(String)}
      />
      <View style={styles.classes}>
        {CLASSES.map(({ title, range }) => (
          <View key={title} style={styles.class}>
            <Text style={[styles.strong, f16]}>{t(title)}</Text>
            <Text style={[styles.plain, f14]}>{t(range)}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

interface WeightCardsProps {
  unit: string;
  /** In that unit; or the field in which it is typed. */
  weight: number | ReactNode;
  /** Against the weight before, in that unit. Absent, like the index, while there is no weight. */
  change: number | undefined;
  BMI: Index;
  /** The second card has come into view. */
  onIndexShown?: () => void;
}

const NO_VALUE = '-.-';

/** A weight with its change, and the body mass index on its bar. */
export function WeightCards({ unit, weight, change, BMI, onIndexShown }: WeightCardsProps) {
  const { f16, f30 } = useFontStyle();
  const shown = (value: number) => format(value).autoUnit(unit).round();
  const shownChange = change === undefined ? undefined : shown(change);
  return (
    <CardCarousel peekAfter={150} onCardChange={(card) => card === 1 && onIndexShown?.()}>
      <View style={styles.values}>
        <View style={styles.weight}>
          {typeof weight === 'number' ? <LargeValue unit={unit}>{shown(weight)}</LargeValue> : weight}
        </View>
        <View style={styles.halves}>
          <View style={styles.half}>
            <View style={styles.change}>
              {shownChange !== undefined && <WeightChange value={shownChange} size={18} />}
              <Text style={[styles.plain, f30]}>{shownChange === undefined ? NO_VALUE : Math.abs(shownChange)}</Text>
            </View>
            <Text style={[styles.label, f16]}>{unit}</Text>
          </View>
          <View style={[styles.half, styles.second]}>
            <Text style={[styles.plain, f30]}>{BMI ?? NO_VALUE}</Text>
            <Text style={[styles.label, f16]}>BMI</Text>
          </View>
        </View>
      </View>
      <BmiBar BMI={BMI} />
    </CardCarousel>
  );
}

const styles = StyleSheet.create({
  index: { gap: 6, paddingTop: 16 },
  centred: { textAlign: 'center' },
  plain: { color: Colors.bodyText },
  strong: { color: Colors.text, fontWeight: 'bold' },
  label: { color: Colors.secondaryText },
  classes: { gap: 6, paddingHorizontal: 20, paddingVertical: 10, borderTopWidth: 1, borderColor: Colors.divider },
  class: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  values: { flex: 1 },
  weight: { flexGrow: 1, minHeight: 139, justifyContent: 'center' },
  halves: { flexDirection: 'row', minHeight: 105, borderTopWidth: 1, borderColor: Colors.divider },
  half: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  second: { borderLeftWidth: 1, borderColor: Colors.divider },
  change: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
