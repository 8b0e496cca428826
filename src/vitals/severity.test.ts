import {
  decide5TierBP,
  decideBMILevel,
  decideCGMLevel,
  decideHighNormalLowBG,
  decidePOLevel,
  decideTMLevel,
} from './severity';
import { convertThresholds, DEFAULT_THRESHOLDS } from './thresholds';

const UNITS = {
  glucose_before_meal: 'mg/dL',
  glucose_after_meal: 'mg/dL',
  blood_glucose: 'mg/dL',
  systolic: 'mmHg',
  diastolic: 'mmHg',
  temperature: 'F',
};
const thresholds = convertThresholds(DEFAULT_THRESHOLDS, UNITS);

test.each([
  [185, 70, 'Hypertensive Crisis'],
  [118, 120, 'Hypertensive Crisis'],
  [140, 70, 'Hypertension Stage 2'],
  [135, 70, 'Hypertension Stage 1'],
  [125, 85, 'Hypertension Stage 1'],
  [125, 90, 'Hypertension Stage 2'],
  [130, 70, 'Hypertension Stage 1'],
  [125, 75, 'Elevated'],
  [118, 78, 'Normal'],
  [85, 125, 'Low'],
  [110, 58, 'Low'],
  [122, 58, 'Elevated'],
  [120, 58, 'Elevated'],
  [119, 59, 'Low'],
  [119, 60, 'Normal'],
  [90, 70, 'Normal'],
  [89, 70, 'Low'],
])('%d/%d is %s', (systolic, diastolic, severity) => {
  expect(decide5TierBP({ vitals: { systolic, diastolic } }, thresholds)).toBe(severity);
});

test.each([
  [200, 'CriticallyHigh'],
  [131, 'High'],
  [130, 'Normal'],
  [79.6, 'Normal'],
  [79.4, 'Low'],
  [60, 'CriticallyLow'],
])('%d mg/dL before a meal is %s, in either unit', (value, severity) => {
  const meta = { bgVital: 'glucose_before_meal' } as const;
  expect(decideHighNormalLowBG({ vitals: { glucose_before_meal: value }, meta }, thresholds)).toBe(severity);
  const inMmol = convertThresholds(DEFAULT_THRESHOLDS, { ...UNITS, glucose_before_meal: 'mmol/L' });
  expect(decideHighNormalLowBG({ vitals: { glucose_before_meal: value / 18 }, meta }, inMmol)).toBe(severity);
});

test.each([
  [250, 'CRITICAL'],
  [181, 'HIGH'],
  [70, 'NORMAL'],
  [69, 'LOW'],
  [59, 'CRITICAL'],
])('%d mg/dL on the sensor is %s', (blood_glucose, level) => {
  expect(decideCGMLevel({ vitals: { blood_glucose } }, thresholds)).toBe(level);
});

test.each([
  [103, 'CRITICAL'],
  [100.4, 'HIGH'],
  [100.3, 'NORMAL'],
  [95, 'LOW'],
  [94.9, 'CRITICAL'],
])('%d F is %s', (temperature, level) => {
  expect(decideTMLevel({ vitals: { temperature } }, thresholds)).toBe(level);
});

test.each([
  [89, 'CRITICAL'],
  [90, 'LOW'],
  [95, 'NORMAL'],
  [101, 'HIGH'],
])('%d %% oxygen is %s', (oxygen_saturation, level) => {
  expect(decidePOLevel({ vitals: { oxygen_saturation } })).toBe(level);
});

test.each([
  [30, 'OBESE'],
  ['29.9', 'OVERWEIGHT'],
  [24.9, 'NORMAL'],
  ['18.4', 'UNDERWEIGHT'],
  ['--', '--'],
])('a body-mass index of %s is %s', (bmi, level) => {
  expect(decideBMILevel(bmi)).toBe(level);
});

test('what cannot be judged is normal', () => {
  const nothing = { vitals: {} };
  expect(decide5TierBP(nothing, thresholds)).toBe('Normal');
  expect(decide5TierBP({ vitals: { systolic: 190, diastolic: 70 } }, undefined)).toBe('Normal');
  expect(decideHighNormalLowBG(undefined, thresholds)).toBe('Normal');
  expect(decideHighNormalLowBG({ ...nothing, meta: { bgVital: 'glucose_after_meal' } }, thresholds)).toBe('Normal');
  expect(decideTMLevel(nothing, thresholds)).toBe('NORMAL');
  expect(decideCGMLevel(nothing, undefined)).toBe('NORMAL');
  expect(decidePOLevel(nothing)).toBe('NORMAL');
});
