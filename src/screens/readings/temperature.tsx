import { t } from '#/i18n/translator';
import { getLabelByUnit } from '#/vitals/displayLabels';
import { decideTMLevel, getTMColor } from '#/vitals/severity';
import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { convert, format } from '#/vitals/units';
import { LargeValue } from './LargeValue';
import { RangeBar } from './RangeBar';
import { ReadingCard } from './ReadingCard';

interface Temperature {
  /** In the patient's unit. */
  value: number;
  unit: string;
}

const shown = (value: number, unit: string) => format(value).autoUnit(unit).round();

/** Judges the value as it is shown, by the limits as they are shown. No care plan moves them. */
export function TemperatureRangeBar({ value, unit, length }: Temperature & { length: number }) {
  const fixed = DEFAULT_THRESHOLDS.temperature;
  const limits = [fixed.criticallyLow, fixed.low, fixed.high, fixed.criticallyHigh].map((limit = 0) =>
    shown(convert(limit).from(fixed.unit).to(unit), unit),
  );
  const [criticallyLow, low, high, criticallyHigh] = limits;
  const temperature = shown(value, unit);
  const level = decideTMLevel(
    { vitals: { temperature } },
    { temperature: { criticallyLow, low, high, criticallyHigh, unit } },
  );
  const bands = [
    { color: getTMColor('CRITICAL'), share: 1, from: 0, to: criticallyLow },
    { color: getTMColor('LOW'), share: 2, from: criticallyLow, to: low },
    { color: getTMColor('NORMAL'), share: 4, from: low, to: high },
    { color: getTMColor('HIGH'), share: 2, from: high, to: criticallyHigh },
    { color: getTMColor('CRITICAL'), share: 1, from: criticallyHigh, to: 2 * criticallyHigh },
  ];
  return (
    <RangeBar
      length={length}
      bands={bands}
      band={{ CRITICAL: temperature < low ? 0 : 4, LOW: 1, NORMAL: 2, HIGH: 3 }[level]}
      value={temperature}
      pill={{ text: t(level), color: getTMColor(level) }}
      labels={limits.map((limit) => `${limit}${getLabelByUnit(unit)}`)}
    />
  );
}

export function TemperatureCard({ value, unit }: Temperature) {
  return (
    <ReadingCard
      barTitle="Temperature Range"
      bar={(length) => <TemperatureRangeBar value={value} unit={unit} length={length} />}
    >
      <LargeValue unit={unit}>{shown(value, unit)}</LargeValue>
    </ReadingCard>
  );
}
