import * as events from '#/analytics/events';
import {
  COPD,
  type ConditionName,
  type DiabetesAnswer,
  type HealthArea,
  type InputEvaluation,
  type OtherCondition,
  type YesNoAnswer,
} from '#/features/onboarding/questionnaire';

export interface Choice<Value> {
  /** Key of a text. */
  label: string;
  value: Value;
  event: string;
}

export interface ChoiceQuestion<Value> {
  title: string;
  choices: Choice<Value>[];
}

export const AREAS: ChoiceQuestion<HealthArea> = {
  title: 'Which areas of health would you like to improve?',
  choices: [
    { label: 'Glucose management', value: 'BLOOD_GLUCOSE_MANAGEMENT', event: events.CLICK_GLUCOSE_MANAGEMENT_ON_Q1 },
    {
      label: 'Blood pressure management',
      value: 'BLOOD_PRESSURE_MANAGEMENT',
      event: events.CLICK_BLOOD_PRESSURE_MANAGEMENT_ON_Q1,
    },
    { label: 'Blood oxygen control', value: 'BLOOD_OXYGEN_CONTROL', event: events.CLICK_BLOOD_OXYGEN_CONTROL_ON_Q1 },
    { label: 'Others', value: 'OTHERS', event: events.CLICK_OTHERS_ON_Q1 },
  ],
};

export const OTHER_CONDITIONS: ChoiceQuestion<OtherCondition> = {
  title: 'Are there any other condition that you have?',
  choices: [
    { label: 'High Cholesterol', value: 'HIGH_CHOLESTEROL', event: events.CLICK_HIGH_CHOLESTEROL_ON_Q9 },
    { label: 'Kidney Disease', value: 'CHRONIC_KIDNEY_DISEASE', event: events.CLICK_KIDNEY_DISEASE_ON_Q9 },
    {
      label: 'Congestive Heart Failure',
      value: 'CONGESTIVE_HEART_FAILURE',
      event: events.CLICK_CONGESTIVE_HEART_FAILURE_ON_Q9,
    },
    { label: 'Weight Reduction', value: 'WEIGHT_REDUCTION', event: events.CLICK_WEIGHT_REDUCTION_ON_Q9 },
  ],
};

export const UNSURE = "I'm not sure";
export const NOT_SURE = 'Not Sure';

const threeWays = (unsure: string, yes: string, no: string, notSure: string): Choice<YesNoAnswer>[] => [
  { label: 'Yes', value: 'YES', event: yes },
  { label: 'No', value: 'NO', event: no },
  { label: unsure, value: 'NOT_SURE', event: notSure },
];

export const DIABETES: ChoiceQuestion<DiabetesAnswer> = {
  title: 'Do you have Diabetes or Pre-diabetes?',
  choices: [
    { label: 'Diabetes', value: 'DIABETES', event: events.CLICK_DIABETES_ON_Q2BG },
    { label: 'Pre-diabetes', value: 'PRE_DIABETES', event: events.CLICK_PRE_DIABETES_ON_Q2BG },
    { label: 'Neither', value: 'NEITHER', event: events.CLICK_NEITHER_ON_Q2BG },
    { label: UNSURE, value: 'NOT_SURE', event: events.CLICK_NOT_SURE_ON_Q2BG },
  ],
};

export const BLOOD_PRESSURE: ChoiceQuestion<YesNoAnswer> = {
  title: 'Do you have elevated Blood Pressure?',
  choices: threeWays(UNSURE, events.CLICK_YES_ON_Q2BP, events.CLICK_NO_ON_Q2BP, events.CLICK_NOT_SURE_ON_Q2BP),
};

export const LUNG_DISEASE: ChoiceQuestion<YesNoAnswer> = {
  title: 'Do you have Chronic obstructive pulmonary disease (COPD)?',
  choices: threeWays(UNSURE, events.CLICK_YES_ON_Q2BO, events.CLICK_NO_ON_Q2BO, events.CLICK_NOT_SURE_ON_Q2BO),
};

export const SEEN_DOCTOR = threeWays(
  NOT_SURE,
  events.CLICK_YES_ON_Q4,
  events.CLICK_NO_ON_Q4,
  events.CLICK_NOT_SURE_ON_Q4,
);
export const TESTS_AT_HOME = threeWays(
  NOT_SURE,
  events.CLICK_YES_ON_Q5,
  events.CLICK_NO_ON_Q5,
  events.CLICK_NOT_SURE_ON_Q5,
);

export const SPECIALIST: ChoiceQuestion<boolean> = {
  title: 'Do you see a specialist for this condition?',
  choices: [
    { label: 'Yes', value: true, event: events.CLICK_YES_ON_Q8 },
    { label: 'No', value: false, event: events.CLICK_NO_ON_Q8 },
  ],
};

export const FREQUENCIES = [
  { label: '1 times', value: 1 },
  { label: '2 times', value: 2 },
  { label: '3 times', value: 3 },
  { label: '4 times', value: 4 },
  { label: '5 times', value: 5 },
  { label: '6+ times', value: 7 },
];

export const UNITS: { label: string; value: NonNullable<InputEvaluation['unit']> }[] = [
  { label: 'per day', value: 'times/day' },
  { label: 'per week', value: 'times/week' },
  { label: 'per month', value: 'times/month' },
];

/** The option with this value, else the first. */
export const optionOf = <Option extends { value: unknown }>(options: Option[], value: unknown) =>
  options.find((option) => option.value === value) ?? options[0];

type Topic = 'years' | 'doctor' | 'testing' | 'frequency' | 'treatments' | 'testingReviewed';

const OF_SUGAR = {
  testing: 'Do you currently measure your home blood sugar?',
  testingReviewed: 'Have you checked blood sugar before?',
  frequency: 'How often do you measure your blood sugar?',
};

const TITLES: { [Name in ConditionName]?: Partial<Record<Topic, string>> } = {
  DIABETES: {
    ...OF_SUGAR,
    years: 'How many years have you had diabetes?',
    doctor: 'Have you seen a doctor for your diabetes in the past 6 months?',
    treatments: 'What do you use to treat diabetes?',
  },
  PRE_DIABETES: {
    ...OF_SUGAR,
    years: 'How many years have you had pre-diabetes?',
    doctor: 'Have you seen a doctor for your pre-diabetes in the past 6 months?',
    treatments: 'What do you use to treat pre-diabetes?',
  },
  HYPERTENSION: {
    years: 'How many years have you had elevated blood pressure?',
    doctor: 'Have you seen a doctor for your elevated blood pressure in the past 6 months?',
    testing: 'Do you currently measure your home blood pressure?',
    testingReviewed: 'Have you checked blood pressure before?',
    frequency: 'How often do you measure your blood pressure?',
    treatments: 'What do you use to treat elevated blood pressure?',
  },
  [COPD]: {
    years: 'How many years have you had COPD?',
    doctor: 'Have you seen a doctor for your COPD in the past 6 months?',
    testing: 'Do you currently measure your home blood oxygen?',
    testingReviewed: 'Have you checked blood oxygen before?',
    frequency: 'How often do you measure your blood oxygen?',
    treatments: 'What do you use to treat COPD?',
  },
  OBESITY: {
    testing: 'Do you have a habit of checking your weight at home?',
    frequency: 'How often do you check your weight?',
  },
};

/** The key of a question on one condition. */
export const titleOf = (name: ConditionName | undefined, topic: Topic) => (name && TITLES[name]?.[topic]) ?? '';
