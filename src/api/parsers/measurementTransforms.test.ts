import type { MeasurementRecord } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_PO } from '#/vitals/vitalGroups';
import { convertIncomingTask } from './mealPeriods';
import { parseMeasurementResultList } from './measurementParsers';
import type { ServerEntry } from './measurementRequests';
import {
  convertIncomingMealType,
  convertIncomingThreshold,
  transformIncomingMeasurement,
  transformOutgoingMeasurement,
} from './measurementTransforms';

const UNITS = { glucose_before_meal: 'mg/dL', systolic: 'mmHg', diastolic: 'mmHg', oxygen_saturation: '%' } as never;
const TIME = Date.parse('2025-03-02T07:30:00Z');

const upload = (record: Partial<MeasurementRecord>) =>
  transformOutgoingMeasurement(
    { vitalGroup: VITAL_GROUP_BP, vitals: {}, measuredAt: TIME, meta: {}, ...record },
    UNITS,
  );

test('uploads: no pulse, no device, symptoms', () => {
  const pressure = upload({ vitals: { systolic: 190, diastolic: 80, heart_rate: 0 } });
  expect(pressure).toMatchObject({ heartrate: null, deviceModel: 'RD6', deviceAddress: '000000000000', point: false });
  expect(pressure).not.toHaveProperty('symptom');
  expect(upload({ symptomType: 'HIGH_BP', symptomsList: ['CHEST_PAIN'] })?.symptom).toEqual({
    symptomType: 'HIGH_BP',
    bpSymptomList: ['CHEST_PAIN'],
  });
  expect(upload({ vitalGroup: VITAL_GROUP_PO, vitals: { oxygen_saturation: 96 } })?.perfusionIndex).toBeNull();
  const glucose = upload({ vitalGroup: VITAL_GROUP_BG, vitals: { glucose_before_meal: 0, glucose_after_meal: 108 } });
  expect(glucose).toMatchObject({ glucose: { value: 6, unit: 'mmol/L' }, beforeMeal: false, mealType: 'OTHER' });
});

test.each<[string, Partial<ServerEntry>, object]>([
  [
    'BP',
    { systolic_blood_pressure: { value: 120, unit: 'mmHg' }, heart_rate: null, arrhythmia: 1 },
    { vitals: { systolic: 120, diastolic: 0, heart_rate: 0 }, meta: { arrhythmia: true } },
  ],
  [
    'BG',
    { blood_glucose: { value: 7.2, unit: 'mmol/L' } },
    { vitals: { glucose_after_meal: expect.closeTo(129.6, 9) } },
  ],
  [
    'BG',
    { blood_glucose: { value: 130, unit: 'mg/dL' }, beforeMeal: true, mealType: 'LUNCH' },
    { vitals: { glucose_before_meal: 130 }, meta: { periodOfTheDay: 'BEFORE_LUNCH', mealType: 'lunch' } },
  ],
  ['HS', { body_weight: { value: 80 } }, { vitals: { weight: 80 }, meta: { weight_change: 0 } }],
  ['PO', { blood_oxygen: { value: 97 } }, { vitals: { oxygen_saturation: 97, heart_rate: 0, perfusion_index: 0 } }],
  ['TM', { body_temperature: { value: 36.6 } }, { vitals: { temperature: 36.6 }, meta: { manualInput: false } }],
  ['EXERCISE', { steps: { value: 3000 } }, { value: 3000, resultId: '7' }],
])('a listed %s reading: %j', (type, entry, expected) => {
  const content = [{ id: '7', type, date: '2025-03-02T07:30:00', ...entry }];
  const { measurements } = parseMeasurementResultList({ data: { content, totalSize: 1 } }, type);
  expect(measurements).toEqual([expect.objectContaining({ id: '7', measuredAt: TIME })]);
  expect(measurements[0]).toMatchObject(expected);
});

test('a list holds readings of its group, and missed ones apart', () => {
  const content: ServerEntry[] = [
    { id: '1', type: 'BP', severity: 'MISSED', date: '2025-03-02 07:30:00' },
    { id: '2', type: 'BG', blood_glucose: { value: 6, unit: 'mmol/L' }, date: '2025-03-02' },
    { id: '3', type: 'BP', systolic_blood_pressure: {}, date: '2025-03-02' },
  ];
  const list = parseMeasurementResultList({ data: { content, totalSize: 3 } }, 'BP');
  expect(list).toEqual({
    measurements: [],
    missedMeasurements: [{ ...content[0], measuredAt: TIME }],
    pageInfo: { total: 3 },
  });
  const missed = { id: '4', type: 'BG', severity: 'MISSED', schedule: { mealType: 'DINNER', beforeMeal: true } };
  expect(parseMeasurementResultList({ data: { content: [missed] } }, 'BG').missedMeasurements).toMatchObject([
    { id: '4', meta: { periodOfTheDay: 'BEFORE_DINNER' } },
  ]);
});

test('no answer is too bare to be read', () => {
  const nothing = { measurements: [], missedMeasurements: [], pageInfo: {} };
  for (const answer of [undefined, null, {}, { data: null }, { data: { content: null } }]) {
    expect(parseMeasurementResultList(answer, 'BG')).toMatchObject(nothing);
  }
  for (const type of ['BP', 'BG', 'HS', 'PO', 'TM', 'EXERCISE']) {
    expect(transformIncomingMeasurement({ type })).toMatchObject({ resultId: '' });
    expect(parseMeasurementResultList({ data: { content: [{ severity: 'MISSED', type }] } }, type)).toBeTruthy();
  }
  expect(transformIncomingMeasurement({ type: 'HR' })).toBeUndefined();
});

test.each([
  ['LUNCH', 'ANY_TIME', 'BEFORE_LUNCH'],
  ['BREAKFAST', true, 'BEFORE_BREAKFAST'],
  ['DINNER', 'AFTER_MEAL', 'AFTER_DINNER'],
  ['BREAKFAST', undefined, 'AFTER_BREAKFAST'],
  ['BEDTIME', false, 'BEDTIME'],
  [undefined, true, 'OTHER'],
])('a task for %s, before the meal: %s, is due at %s', (mealType, beforeMeal, periodOfTheDay) => {
  const schedule = { mealType, beforeMeal, target: 1 };
  expect(convertIncomingTask({ type: 'BG', schedule })).toEqual({
    type: 'BG',
    schedule: { ...schedule, periodOfTheDay },
  });
  expect(convertIncomingTask({ type: 'BP', schedule })).toEqual({ type: 'BP', schedule });
});

test('blood sugar ranges: missing outer limits in the unit of the entry', () => {
  const ranges = convertIncomingThreshold([
    { measure: 'BEFORE_MEAL', unit: 'mmol/L', range: [0, 4, 7, 0] },
    { measure: 'AFTER_MEAL', unit: 'mg/dL', range: [null, 90, 170, null] },
    { measure: 'AFTER_MEAL', unit: 'mg/dL', range: [60, '90' as never, 170, 220] },
    { measure: 'WEIGHT', unit: 'kg', range: [1, 2, 3, 4] },
  ]);
  expect(ranges).toEqual({
    glucose_before_meal: { criticallyHigh: 10, high: 7, low: 4, criticallyLow: 2, unit: 'mmol/L' },
    glucose_after_meal: { criticallyHigh: 216, high: 170, low: 90, criticallyLow: 72, unit: 'mg/dL' },
  });
  expect(convertIncomingMealType('BEDTIME')).toBe('lunch');
});
