import { convert, isConvertible } from './units';

export interface ThresholdRange {
  criticallyHigh?: number;
  high: number;
  low: number;
  criticallyLow?: number;
  unit: string;
}

/** Where each stage of blood pressure begins. */
export interface FiveTierRange {
  stage2: number;
  stage1: number;
  hyper: number;
  normal: number;
  low: number;
  criticallyLow?: number;
  unit: string;
}

export interface VitalThresholds {
  glucose_before_meal: ThresholdRange;
  glucose_after_meal: ThresholdRange;
  systolic: ThresholdRange;
  diastolic: ThresholdRange;
  oxygen_saturation: ThresholdRange;
  temperature: ThresholdRange;
  blood_glucose: ThresholdRange;
  systolic_5tier: FiveTierRange;
  diastolic_5tier: FiveTierRange;
  BMI: { criticallyHigh: number; high: number; low: number };
}

/** The thresholds in the patient's units. */
export type ConvertedThresholds = Omit<VitalThresholds, 'oxygen_saturation' | 'BMI'>;

/** What a reading carries of them: a loaded one has the ranges of its blood sugar only. */
export type ReadingThresholds = Partial<ConvertedThresholds>;

export const DEFAULT_THRESHOLDS: VitalThresholds = {
  glucose_before_meal: { criticallyHigh: 200, high: 130, low: 80, criticallyLow: 60, unit: 'mg/dL' },
  glucose_after_meal: { criticallyHigh: 250, high: 180, low: 100, criticallyLow: 70, unit: 'mg/dL' },
  systolic: { high: 140, low: 90, unit: 'mmHg' },
  diastolic: { high: 90, low: 60, unit: 'mmHg' },
  oxygen_saturation: { high: 100, low: 95, criticallyLow: 89, unit: '%' },
  temperature: { criticallyHigh: 103, high: 100.3, low: 97, criticallyLow: 95, unit: 'F' },
  blood_glucose: { criticallyHigh: 250, high: 180, low: 70, criticallyLow: 60, unit: 'mg/dL' },
  systolic_5tier: { stage2: 180, stage1: 140, hyper: 130, normal: 120, low: 90, criticallyLow: 0, unit: 'mmHg' },
  diastolic_5tier: { stage2: 120, stage1: 90, hyper: 80, normal: 80, low: 60, criticallyLow: 0, unit: 'mmHg' },
  BMI: { criticallyHigh: 29.9, high: 24.9, low: 18.5 },
};

/** A range that the care team set for a task. */
export interface TaskThreshold {
  measure?: string | null;
  /** Critically low, low, high, critically high; the outer two may be missing. */
  range?: (number | null | undefined)[] | null;
  unit?: string | null;
}

interface CriticalLimits {
  criticallyHigh: number;
  criticallyLow: number;
}

/** In mmol/L, for ranges without outer limits. */
const MISSING_CRITICAL_LIMITS: Record<'glucose_before_meal' | 'glucose_after_meal', CriticalLimits> = {
  glucose_before_meal: { criticallyHigh: 10, criticallyLow: 2 },
  glucose_after_meal: { criticallyHigh: 12, criticallyLow: 4 },
};

const MEASURES = {
  SYSTOLIC: 'systolic',
  DIASTOLIC: 'diastolic',
  BEFORE_MEAL: 'glucose_before_meal',
  AFTER_MEAL: 'glucose_after_meal',
} as const;

type TaskVital = (typeof MEASURES)[keyof typeof MEASURES];

const vitalOf = (measure: unknown): TaskVital | undefined =>
  Object.hasOwn(MEASURES, String(measure)) ? MEASURES[measure as keyof typeof MEASURES] : undefined;

const fromMmol = (value: number, unit: string) =>
  isConvertible('mmol/L', unit) ? convert(value).from('mmol/L').to(unit) : value;

/** The ranges that the entries set; a later entry replaces an earlier one, and unusable ones are passed over. */
export function rangesOfTasks(entries: readonly TaskThreshold[]): { [V in TaskVital]?: ThresholdRange } {
  const ranges: { [V in TaskVital]?: ThresholdRange } = {};
  for (const { measure, range, unit: givenUnit } of entries) {
    const vital = vitalOf(measure);
    if (!vital || !Array.isArray(range) || range.length !== 4) continue;
    const [criticallyLow, low, high, criticallyHigh] = range;
    if (typeof low !== 'number' || typeof high !== 'number') continue;
    const unit = givenUnit ?? '';
    if (vital === 'systolic' || vital === 'diastolic') {
      ranges[vital] = { high, low, unit };
      continue;
    }
    const missing = MISSING_CRITICAL_LIMITS[vital];
    ranges[vital] = {
      criticallyHigh: criticallyHigh || fromMmol(missing.criticallyHigh, unit),
      high,
      low,
      criticallyLow: criticallyLow || fromMmol(missing.criticallyLow, unit),
      unit,
    };
  }
  return ranges;
}

type PreferredUnits = Record<
  'glucose_before_meal' | 'glucose_after_meal' | 'blood_glucose' | 'systolic' | 'diastolic' | 'temperature',
  string
>;

const RANGE_LIMITS = ['criticallyHigh', 'high', 'low', 'criticallyLow'] as const;
const STAGE_LIMITS = ['stage2', 'stage1', 'hyper', 'normal', 'low'] as const;

/** A range in another unit, with the limits that it has. */
function convertRange<R extends { unit: string }>(
  key: keyof ConvertedThresholds,
  own: R | undefined,
  limits: readonly (keyof R)[],
  unit: string,
) {
  // Numbers in a unit that nobody knows can't be compared with a reading; the standard range can.
  const range = (isConvertible(own?.unit, unit) ? own : DEFAULT_THRESHOLDS[key]) as unknown as R;
  const values = limits
    .filter((limit) => typeof range[limit] === 'number')
    .map((limit) => [
      limit,
      convert(range[limit] as number)
        .from(range.unit)
        .to(unit),
    ]);
  return { ...Object.fromEntries(values), unit } as R;
}

export function convertThresholds(thresholds: VitalThresholds, units: PreferredUnits): ConvertedThresholds {
  const range = (key: keyof PreferredUnits) => convertRange(key, thresholds[key], RANGE_LIMITS, units[key]);
  const stages = (key: 'systolic_5tier' | 'diastolic_5tier', unit: string) =>
    convertRange(key, thresholds[key], STAGE_LIMITS, unit);
  return {
    glucose_before_meal: range('glucose_before_meal'),
    glucose_after_meal: range('glucose_after_meal'),
    blood_glucose: range('blood_glucose'),
    systolic: range('systolic'),
    diastolic: range('diastolic'),
    systolic_5tier: stages('systolic_5tier', units.systolic),
    diastolic_5tier: stages('diastolic_5tier', units.diastolic),
    temperature: range('temperature'),
  };
}

/** The ranges of blood sugar that a reading carries. */
export function convertGlucoseThresholds(thresholds: ReadingThresholds, units: PreferredUnits): ReadingThresholds {
  const range = (key: 'glucose_before_meal' | 'glucose_after_meal') =>
    convertRange(key, thresholds[key], RANGE_LIMITS, units[key]);
  return { glucose_before_meal: range('glucose_before_meal'), glucose_after_meal: range('glucose_after_meal') };
}
