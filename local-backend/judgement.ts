/*
 * Grades a reading as normal, at risk or critical. `severityOf` judges the first kind it finds, in
 * the order pressure, glucose, oxygen, temperature, and converts units before it compares. Where
 * both limits are passed, critical wins.
 */
import type { StoredReading, Value } from './readings.ts';

export type Severity = 'NORMAL' | 'RISK' | 'CRITICAL';

/** The care team's ranges of blood sugar: critically low, low, high, critically high. */
export const GLUCOSE_RANGES = [
  { measure: 'BEFORE_MEAL', unit: 'mg/dL', range: [60, 80, 130, 200] },
  { measure: 'AFTER_MEAL', unit: 'mg/dL', range: [70, 100, 180, 250] },
];

export const inMilligrams = ({ value, unit }: Value) => (unit === 'mmol/L' ? value * 18 : value);
const inFahrenheit = ({ value, unit }: Value) => (unit.endsWith('F') ? value : value * 1.8 + 32);

/**
 * The order decides: 118/58 is Low, but 125/58 is Elevated, as a low diastolic counts only below
 * 120 systolic. From there on the worse number wins: 118/82 is Stage 1.
 */
export function stageOf(systolic: number, diastolic: number) {
  if (systolic < 90 || (systolic < 120 && diastolic < 60)) return 'Low';
  if (systolic >= 180 || diastolic >= 120) return 'Hypertensive Crisis';
  if (systolic >= 140 || diastolic >= 90) return 'Hypertension Stage 2';
  if (systolic >= 130 || diastolic >= 80) return 'Hypertension Stage 1';
  return systolic >= 120 ? 'Elevated' : 'Normal';
}

const severity = (isCritical: boolean, isAtRisk: boolean): Severity =>
  isCritical ? 'CRITICAL' : isAtRisk ? 'RISK' : 'NORMAL';

/** How urgently the care team should look at a reading. Weights and steps are not judged. */
export function severityOf(reading: Partial<StoredReading>): Severity {
  const { systolic_blood_pressure: systolic, diastolic_blood_pressure: diastolic } = reading;
  if (systolic && diastolic) {
    const stage = stageOf(systolic.value, diastolic.value);
    // Both make the app ask its triage questions.
    return severity(stage === 'Low' || stage === 'Hypertensive Crisis', stage !== 'Normal');
  }
  if (reading.blood_glucose) {
    // Rounded before comparing: 3.9 mmol/L is 70.2, so 70, which is critical after a meal and a
    // risk before one. A reading that doesn't say counts as after a meal.
    const value = Math.round(inMilligrams(reading.blood_glucose));
    const [lowest, low, high, highest] = GLUCOSE_RANGES[reading.beforeMeal ? 0 : 1].range;
    return severity(value <= lowest || value >= highest, value < low || value > high);
  }
  if (reading.blood_oxygen) return severity(reading.blood_oxygen.value <= 89, reading.blood_oxygen.value < 95);
  if (reading.body_temperature) {
    // Rounding to a tenth removes what the conversion leaves behind: 38 °C is judged as 100.4, a
    // risk.
    const value = Math.round(inFahrenheit(reading.body_temperature) * 10) / 10;
    return severity(value < 95 || value >= 103, value < 97 || value > 100.3);
  }
  return 'NORMAL';
}
