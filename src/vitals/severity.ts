import type { MeasurementMeta, Vitals } from './measurementRecord';
import { DEFAULT_THRESHOLDS, type ReadingThresholds, type ThresholdRange } from './thresholds';

export type BpSeverity =
  'Low' | 'Normal' | 'Elevated' | 'Hypertension Stage 1' | 'Hypertension Stage 2' | 'Hypertensive Crisis';
export type BgSeverity = 'CriticallyHigh' | 'CriticallyLow' | 'High' | 'Low' | 'Normal';
export type VitalLevel = 'CRITICAL' | 'HIGH' | 'LOW' | 'NORMAL';

/** A reading and the thresholds that judge it hold the patient's units. */
interface Reading {
  vitals: Vitals;
  meta?: Pick<MeasurementMeta, 'bgVital'>;
}

export function decide5TierBP({ vitals }: Reading, thresholds: ReadingThresholds | undefined): BpSeverity {
  const { systolic_5tier: upper, diastolic_5tier: lower } = thresholds ?? {};
  const { systolic = Number.NaN, diastolic = Number.NaN } = vitals;
  if (!upper || !lower) return 'Normal';
  if (systolic < upper.low || (systolic < upper.normal && diastolic < lower.low)) return 'Low';
  if (systolic >= upper.stage2 || diastolic >= lower.stage2) return 'Hypertensive Crisis';
  if (systolic >= upper.stage1 || diastolic >= lower.stage1) return 'Hypertension Stage 2';
  if (systolic >= upper.hyper || diastolic >= lower.hyper) return 'Hypertension Stage 1';
  return systolic >= upper.normal && diastolic < lower.hyper ? 'Elevated' : 'Normal';
}

/** Judges whole mg/dL, as the meters show them. */
export function decideHighNormalLowBG(
  reading: Reading | null | undefined,
  thresholds: ReadingThresholds | null | undefined,
): BgSeverity {
  const bgVital = reading?.meta?.bgVital;
  const range = bgVital && thresholds?.[bgVital];
  if (!reading || !range) return 'Normal';
  const whole = (value = Number.NaN) => Math.round(range.unit === 'mg/dL' ? value : value * 18);
  const value = whole(reading.vitals.glucose_before_meal || reading.vitals.glucose_after_meal);
  if (value >= whole(range.criticallyHigh)) return 'CriticallyHigh';
  if (value <= whole(range.criticallyLow)) return 'CriticallyLow';
  if (value > whole(range.high)) return 'High';
  return value < whole(range.low) ? 'Low' : 'Normal';
}

function levelWithin(value = Number.NaN, range: ThresholdRange | undefined): VitalLevel {
  if (!range) return 'NORMAL';
  const { criticallyHigh = Number.POSITIVE_INFINITY, high, low, criticallyLow = Number.NEGATIVE_INFINITY } = range;
  if (value >= criticallyHigh || value < criticallyLow) return 'CRITICAL';
  if (value > high) return 'HIGH';
  return value < low ? 'LOW' : 'NORMAL';
}

export const decideTMLevel = ({ vitals }: Reading, thresholds: ReadingThresholds | undefined) =>
  levelWithin(vitals.temperature, thresholds?.temperature);

export const decideCGMLevel = ({ vitals }: Reading, thresholds: ReadingThresholds | undefined) =>
  levelWithin(vitals.blood_glucose, thresholds?.blood_glucose);

/** No care plan changes these limits. The lowest one is critical itself. */
export function decidePOLevel({ vitals: { oxygen_saturation: value = Number.NaN } }: Reading): VitalLevel {
  const range = DEFAULT_THRESHOLDS.oxygen_saturation;
  return value === range.criticallyLow ? 'CRITICAL' : levelWithin(value, range);
}

/** Gives back what is no number: "--" stands for a patient whose height is unknown. */
export function decideBMILevel<T extends number | string | undefined>(bmi: T) {
  const value = Number.parseFloat(String(bmi));
  const { criticallyHigh, high, low } = DEFAULT_THRESHOLDS.BMI;
  if (Number.isNaN(value)) return bmi;
  if (value > criticallyHigh) return 'OBESE';
  if (value > high) return 'OVERWEIGHT';
  return value < low ? 'UNDERWEIGHT' : 'NORMAL';
}

const lookUp = (table: Record<string, string>, name: unknown, otherwise: string) =>
  Object.hasOwn(table, String(name)) ? table[String(name)] : otherwise;

const BP_COLORS = {
  'Hypertensive Crisis': '#D91515',
  'Hypertension Stage 2': '#EF4545',
  'Hypertension Stage 1': '#FF862E',
  Elevated: '#FDB543',
  Normal: '#69D376',
  Low: '#3177C9',
};
const BP_SHORT_NAMES = {
  'Hypertensive Crisis': 'Crisis',
  'Hypertension Stage 2': 'Stage 2',
  'Hypertension Stage 1': 'Stage 1',
};
const LEVEL_COLORS = { CRITICAL: '#EF4545', HIGH: '#FF862E', LOW: '#FF862E' };
const BMI_COLORS = { OBESE: '#FF6464', OVERWEIGHT: '#FCA642', UNDERWEIGHT: '#FDD487' };

export const get5TierSeverityColor = (name: unknown) => lookUp(BP_COLORS, name, 'white');
export const get5TierSeverityShortly = (name: string) => lookUp(BP_SHORT_NAMES, name, name);
export const getTMColor = (level: unknown) => lookUp(LEVEL_COLORS, level, '#69D376');
export const getPOColor = getTMColor;
export const getBMIColor = (level: unknown) => lookUp(BMI_COLORS, level, '#36CC8D');
