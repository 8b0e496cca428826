const LIPIDS = [
  'Maintain or improve total cholesterol to <200 mg/dl over the next 3-6 months',
  'Maintain or improve LDL to <100 mg/dL over the next 3-6 months',
  'Maintain or improve HDL to >40 mg/dL over the next 3-6 months (men)',
  'Maintain or improve HDL to >50 mg/dL over the next 3-6 months (women)',
  'Maintain or improve triglycerides to <150 mg/dL over the next 3-6 months',
  'Lipid profile will not worsen in the next 12 months',
  'LDL will be reduced to normal range in the next 12 months with nutrition interventions and medication management as needed',
  'HDL will meet AHA standards (>40 for men, >50 for women) in the next 12 months with nutrition interventions and medication management as needed',
  'Maintain or improve lipid profile to normal levels within the next 12 months',
];

const BLOOD_PRESSURE = [
  'Reduce and maintain blood pressure to <130/80 mmHg over the next 6 months without symptoms associated with hypotension',
  'Reduce and maintain blood pressure to <140/90 mmHg over the next 6 months without symptoms associated with hypotension',
  'Reduce and maintain blood pressure to between 130/80-140/90 mmHg over the next 6 months without symptoms associated with hypotension, given advanced age and/or associated risks',
  'Maintain blood pressure at or below 160/90 mmHg due to age and other associated risks without symptoms associated with hypotension over the next 6 months',
  'Minimize hypotensive risk by maintaining blood pressure above 90/60 mmHg without symptoms associated with hypotension over the next 6 months',
];

const WEIGHT_REDUCTION = [
  'Achieve and maintain a healthful weight at a BMI below 30 over the next 6 months',
  'Prevent weight gain over 6 months with nutrition interventions to reduce risk of negative outcomes from other chronic diseases',
  'Aim to lose up to avg 0.5lb/wk with gradual lifestyle changes over the next 6 months with nutrition interventions to reduce risk of negative outcomes from other chronic diseases',
  'Aim to lose up to avg 1lb/wk for the next 3 months with nutrition interventions to reduce risk of negative outcomes from other chronic diseases',
  'Maintain a steady weight over the course of the next 3 months with no more gain or loss exceeding 2lb/week',
];

const WEIGHT_KEEPING = [
  'Maintain current weight in the next 3 months',
  'Gain at least 0.5 lbs weekly in the next 3 months',
  'No further muscle wasting in the next 3 months',
];

/** A goal's code is its condition and its place in the list, counted from 1. */
const GOALS_BY_CONDITION = {
  GLUCOSE_MANAGEMENT: [
    'Maintain or improve Hgb A1C by 0.5% over the next 3 months without symptoms of hypoglycemia',
    'Maintain or improve Hgb A1C to less than 7% over the next 3 months without symptoms of hypoglycemia',
    'Maintain a stable A1C between 6.5-7% over the next 3 months without symptoms of hypoglycemia',
    "Maintain or improve A1C between 7-7.5% over the next 3 months, due to the patient's significant advanced risks due to other complicating conditions, without symptoms of hypoglycemia",
    'Pre-diabetes A1C will not worsen over the next 6 months without symptoms of hypoglycemia',
    'Pre-diabetes A1C will be maintained or improved to below 5.7% in the next 6 months without symptoms of hypoglycemia',
  ],
  WEIGHT_REDUCTION_GLP: [
    '1% weight reduction from baseline per month',
    '2% weight reduction from baseline per month',
    '5% weight reduction from baseline after 3 months',
    '5% weight reduction from baseline after 6 months',
    '10% weight reduction from baseline after 6 months',
    '10% weight reduction from baseline after 6 months',
    '15% weight reduction from baseline after 6 months',
  ],
  CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE: [
    'Maintain oxygen saturation level within or above 88-92% without any symptoms of COPD exacerbation in the next 6 months',
    'Maintain current weight over the next 3-6 months with no significant weight change',
    'Aim for weight gain of 1-3 lbs over the next 3-6 months',
    'Aim for weight loss of 1-3 lbs over the next 3-6 months',
    'No further muscle wasting over the next 3-6 months',
  ],
  CHRONIC_KIDNEY_DISEASE: [
    'Maintain eGFR at or above current level for the next 3-6 months.',
    'Maintain or improve renal panel with in normal range in the next 3-6 months',
    'Maintain or improve serum albumin level to 3.4-5.4 g/dL in the next 3-6 months',
    'Maintain or improve serum potassium level to 3.5-5.0 mmol/L in the next 3-6 months',
    'Maintain or improve serum phosphorus level to 2.5-4.5 mg/dL in the next 3-6 months',
    'Maintain current dry weight in the next 3-6 months',
  ],
  COVID: [
    'The temperature and/or blood oxygen for the duration of the acute COVID illness will be maintained at or near normal levels, and the patient will notify the provider if symptoms worsen.',
  ],
  BLOOD_PRESSURE_MANAGEMENT: BLOOD_PRESSURE,
  LIPID_MANAGEMENT: LIPIDS,
  WEIGHT_REDUCTION,
  CANCER: WEIGHT_KEEPING,
  UNDERWEIGHT: WEIGHT_KEEPING,
  CONGESTIVE_HEART_FAILURE: [
    'Maintain a steady weight over the course of the next 3 months with no more gain or loss exceeding 2lb/week, and without symptoms of exacerbated CHF',
    ...LIPIDS,
    ...BLOOD_PRESSURE,
    ...WEIGHT_REDUCTION.slice(0, 2),
    'Aim to lose up to 0.5lb/wk with gradual lifestyle changes over the next 6 months with nutrition interventions to reduce risk of negative outcomes from other chronic diseases',
    'Aim to lose up to 1lb/wk for the next 3 months with nutrition interventions to reduce risk of negative outcomes from other chronic diseases',
    WEIGHT_REDUCTION[4],
  ],
};

export const CLINICAL_GOALS: Record<string, string> = Object.fromEntries(
  Object.entries(GOALS_BY_CONDITION).flatMap(([condition, goals]) =>
    goals.map((goal, index) => [`${condition}_${index + 1}`, goal]),
  ),
);
