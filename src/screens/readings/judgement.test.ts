import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import { judgementOf } from './judgement';

const afterMeal = { bgVital: 'glucose_after_meal' } as const;

test.each([
  [VITAL_GROUP_BP, { systolic: 182, diastolic: 95 }, {}, 'Hypertensive Crisis', '#D91515'],
  [VITAL_GROUP_BP, { systolic: 120, diastolic: 80 }, {}, 'Hypertension Stage 1', '#FF862E'],
  [VITAL_GROUP_BP, { systolic: 125, diastolic: 79 }, {}, 'Elevated', '#FDB543'],
  [VITAL_GROUP_BP, { systolic: 88, diastolic: 61 }, {}, 'Low', '#3177C9'],
  [VITAL_GROUP_BG, { glucose_after_meal: 250 }, afterMeal, 'Critical', 'rgb(240, 102, 107)'],
  [VITAL_GROUP_BG, { glucose_after_meal: 70 }, afterMeal, 'Critical', 'rgb(240, 102, 107)'],
  [VITAL_GROUP_BG, { glucose_after_meal: 190 }, afterMeal, 'High', 'rgb(253, 181, 67)'],
  [VITAL_GROUP_BG, { glucose_after_meal: 190 }, {}, 'Normal', 'rgb(54, 204, 141)'],
  [VITAL_GROUP_PO, { oxygen_saturation: 89 }, {}, 'CRITICAL', '#EF4545'],
  [VITAL_GROUP_TM, { temperature: 100.4 }, {}, 'HIGH', '#FF862E'],
])('%j with %j %j is %s', (vitalGroup, vitals, meta, word, color) => {
  expect(judgementOf({ vitalGroup, vitals, meta }, DEFAULT_THRESHOLDS)).toEqual({ word, color });
});

test.each([
  [VITAL_GROUP_HS, { weight: 80 }],
  [VITAL_GROUP_BP, { systolic: 182 }],
  [VITAL_GROUP_BP, { systolic: Number.NaN, diastolic: 80 }],
  [VITAL_GROUP_BG, {}],
  [VITAL_GROUP_TM, { temperature: 0 }],
])('%j with %j has no colour', (vitalGroup, vitals) => {
  expect(judgementOf({ vitalGroup, vitals, meta: {} }, DEFAULT_THRESHOLDS)).toBeNull();
});
