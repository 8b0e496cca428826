import type { ReactElement } from 'react';
import { t } from '#/i18n/translator';
import { getDisplayTimePeriod } from '#/vitals/displayLabels';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import { type BgSeverity, decideHighNormalLowBG } from '#/vitals/severity';
import type { ReadingThresholds, ThresholdRange } from '#/vitals/thresholds';
import { format } from '#/vitals/units';
import { AnnotationRow } from './AnnotationRow';
import { BG_JUDGEMENTS } from './judgement';
import { LargeValue } from './LargeValue';
import { RangeBar } from './RangeBar';
import { ReadingCard } from './ReadingCard';

type Sugar = Pick<MeasurementRecord, 'vitals' | 'meta'>;

const shown = (value: number | undefined, unit: string) =>
  format(value ?? 0)
    .autoUnit(unit)
    .round();

const glucoseOf = ({ vitals }: Sugar, unit: string) =>
  shown(vitals.glucose_before_meal || vitals.glucose_after_meal, unit);

const ZONES: BgSeverity[] = ['CriticallyLow', 'Low', 'Normal', 'High', 'CriticallyHigh'];

interface BgThresholdBarProps {
  value: number;
  unit: string;
  range: ThresholdRange;
  severity: BgSeverity;
  length: number;
}

function BgThresholdBar({ value, unit, range, severity, length }: BgThresholdBarProps) {
  const limits = [range.criticallyLow, range.low, range.high, range.criticallyHigh].map((limit) => shown(limit, unit));
  const ends = [0, ...limits, 2 * limits[3]];
  const bands = ZONES.map((zone, index) => ({
    color: BG_JUDGEMENTS[zone].color,
    share: zone === 'Normal' ? 2 : 1,
    from: ends[index],
    to: ends[index + 1],
  }));
  const { word, color } = BG_JUDGEMENTS[severity];
  return (
    <RangeBar
      length={length}
      bands={bands}
      band={ZONES.indexOf(severity)}
      // The pointer stops in the middle of the last band.
      value={Math.min(value, 1.5 * limits[3])}
      pill={{ text: t(word.toUpperCase()), color }}
      labels={limits.map(String)}
      ends={['0', '...']}
    />
  );
}

interface BloodSugarCardProps {
  /** In the patient's unit. */
  reading: Sugar;
  unit: string;
  /** These judge the reading. */
  thresholds: ReadingThresholds;
  /** These label the bar; without them there is none. */
  limits: ReadingThresholds | undefined;
  /** Takes the value's place. */
  field?: ReactElement;
}

/** A blood sugar within the ranges of its period of the day. */
export function BloodSugarCard({ reading, unit, thresholds, limits, field }: BloodSugarCardProps) {
  const value = glucoseOf(reading, unit);
  const range = reading.meta.bgVital && limits?.[reading.meta.bgVital];
  const severity = decideHighNormalLowBG(reading, thresholds);
  return (
    <ReadingCard
      barTitle="Range Goals"
      bar={range && ((length) => <BgThresholdBar {...{ value, unit, range, severity, length }} />)}
    >
      <LargeValue unit={unit}>{field ?? value}</LargeValue>
    </ReadingCard>
  );
}

/** What the patient may have done before a blood sugar, by the flag that tells it. */
export const DOINGS = { hadMedicine: 'Took Oral Meds', hadInsulin: 'Took Insulin', hadActivity: 'Exercised' };

export type Doing = keyof typeof DOINGS;

interface BloodSugarRowsProps {
  reading: Pick<MeasurementRecord, Doing | 'moodTags' | 'meta'>;
  noneApplies: boolean;
  editMoods: () => void;
  editPeriod: () => void;
  editDoings: () => void;
}

export function BloodSugarRows({ reading, noneApplies, editMoods, editPeriod, editDoings }: BloodSugarRowsProps) {
  const listed = (keys: string[]) => keys.map((key) => t(key)).join(', ');
  const done = (Object.keys(DOINGS) as Doing[]).filter((flag) => reading[flag]).map((flag) => DOINGS[flag]);
  return (
    <>
      <AnnotationRow
        title="Mood and Symptoms"
        action="Choose"
        description={listed(reading.moodTags ?? [])}
        placeholder={t('You haven’t choose any')}
        onPress={editMoods}
      />
      <AnnotationRow
        title="Time Period"
        action="Edit"
        description={getDisplayTimePeriod(reading.meta.periodOfTheDay)}
        onPress={editPeriod}
      />
      <AnnotationRow
        title="Medication & Activities"
        action="Edit"
        description={noneApplies ? t('None applies') : listed(done)}
        onPress={editDoings}
      />
    </>
  );
}
