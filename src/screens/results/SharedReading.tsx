import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { WeightChange } from '#/components/values/WeightChange';
import { t } from '#/i18n/translator';
import type { ShareableReading } from '#/measurement/form/selectors';
import { getLabelByUnit, getShortDisplayTimePeriod } from '#/vitals/displayLabels';
import {
  type BgSeverity,
  get5TierSeverityColor,
  get5TierSeverityShortly,
  getPOColor,
  getTMColor,
} from '#/vitals/severity';
import { format } from '#/vitals/units';

const SENTENCES: Record<string, string> = {
  BP: 'My Blood Pressure reading for',
  HS: 'My Weight reading for',
  PO: 'My blood oxygen reading for',
  TM: 'My temperature reading for',
};

/** The key of the words before the reading's time. */
export const sentenceOf = (group: string) => SENTENCES[group] ?? 'My Blood Sugar reading for';

const RED = 'rgb(255,100,100)';
const YELLOW = 'rgb(253, 181, 67)';
const BG_CHIPS: { [S in BgSeverity]?: [label: string, color: string] } = {
  CriticallyHigh: ['CRITICAL', RED],
  CriticallyLow: ['CRITICAL', RED],
  High: ['HIGH', YELLOW],
  Low: ['LOW', YELLOW],
};

/** A chat message names its reading's group and no more. */
export type BriefReading = Pick<ShareableReading, 'vitals' | 'unit' | 'severity'> & { vitalGroup?: { name?: string } };

export function chipOf({ vitalGroup, severity }: BriefReading): [label: string, color: string] | null {
  if (!severity) return null;
  switch (vitalGroup?.name) {
    case 'BG':
      return BG_CHIPS[severity as BgSeverity] ?? ['NORMAL', 'rgb(54, 204, 141)'];
    case 'BP':
      return [get5TierSeverityShortly(severity), get5TierSeverityColor(severity)];
    case 'PO':
      return [severity, getPOColor(severity)];
    case 'TM':
      return [severity, getTMColor(severity)];
    default:
      return null;
  }
}

export function shownValue({ vitalGroup, vitals = {}, unit = '' }: BriefReading) {
  const rounded = (value: number | undefined) =>
    format(value ?? 0)
      .autoUnit(unit)
      .round();
  switch (vitalGroup?.name) {
    case 'BG':
      return rounded(vitals.glucose_before_meal || vitals.glucose_after_meal);
    case 'BP':
      return `${rounded(vitals.systolic)}/${rounded(vitals.diastolic)}`;
    case 'HS':
      return rounded(vitals.weight);
    case 'PO':
      return rounded(vitals.oxygen_saturation);
    case 'TM':
      return rounded(vitals.temperature);
    default:
      return '';
  }
}

/** A reading in brief, as the care team will see it. */
export function SharedReading({ reading }: { reading: ShareableReading }) {
  const { f14, f16, f30 } = useFontStyle();
  const { vitalGroup, meta, unit = '' } = reading;
  const chip = chipOf(reading);
  const change = format(meta?.weight_change ?? 0)
    .decimals(1)
    .round();
  return (
    <View style={styles.reading}>
      {vitalGroup?.name === 'BG' && meta?.periodOfTheDay && (
        <Text style={[styles.period, f16]}>{getShortDisplayTimePeriod(meta.periodOfTheDay)}</Text>
      )}
      <Text style={[styles.value, f30]}>{shownValue(reading)}</Text>
      <Text style={[styles.unit, f14]}>{getLabelByUnit(unit)}</Text>
      {chip && (
        <View style={[styles.chip, { backgroundColor: chip[1] }]}>
          <Text style={[styles.chipLabel, f14]}>{t(chip[0])}</Text>
        </View>
      )}
      {vitalGroup?.name === 'HS' && (
        <View style={styles.change}>
          <WeightChange value={change} />
          <Text style={[styles.unit, f14]}>{` ${Math.abs(change)} ${unit}`}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  reading: { alignItems: 'center', minWidth: 120 },
  period: { color: Colors.text, fontWeight: 'bold' },
  value: { color: Colors.text, fontWeight: 'bold' },
  unit: { color: Colors.secondaryText },
  chip: { minWidth: 70, marginTop: 8, paddingHorizontal: 8, paddingVertical: 3, borderRadius: 100 },
  chipLabel: { color: 'white', fontWeight: 'bold', textAlign: 'center' },
  change: { flexDirection: 'row', alignItems: 'center' },
});
