/** What a screening is opened for: a new one, a filed one that may still be changed, or one that is only read. */
export const STATUS_CREATE = 0;
export const STATUS_REVIEW = 1;
export const STATUS_VIEW = 2;
/** The extra questions that a change has brought up. */
export const STATUS_EDIT = 3;

/** Stands for an answer left empty when a filed screening is changed. */
export const SKIPPED = 'SKIPPED';

type QuestionBlock = 'BG' | 'BP' | 'BO';

export type QuestionId =
  | 'Q1_AREAS_OF_IMPROVEMENT'
  | 'BG_Q2_PRE_DIABETES'
  | 'BP_Q2_ELEVATED_BLOOD_PRESSURE'
  | 'BO_Q2_DISEASE'
  | `${QuestionBlock}_Q3_YEARS_WITH_CONDITION`
  | `${QuestionBlock}_Q4_SEEN_DOCTOR_PAST_SIX_MONTH`
  | `${QuestionBlock | 'HS'}_Q5_TEST_REGULARLY`
  | `${'BG' | 'BP' | 'HS'}_Q6_TEST_FREQUENCY`
  | 'BO_TEST_FREQUENCY'
  | `${QuestionBlock}_Q7_TREATMENT`
  | `${QuestionBlock}_Q8_SEEN_SPECIALIST`
  | `${QuestionBlock}_Q8_SPECIALIST_INFO`
  | 'Q9_OTHER_CONDITIONS';

export type HealthArea = 'BLOOD_GLUCOSE_MANAGEMENT' | 'BLOOD_PRESSURE_MANAGEMENT' | 'BLOOD_OXYGEN_CONTROL' | 'OTHERS';

export type ConditionName =
  | 'DIABETES'
  | 'PRE_DIABETES'
  | 'HYPERTENSION'
  | 'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE'
  | 'OBESITY'
  | 'HIGH_CHOLESTEROL'
  | 'CHRONIC_KIDNEY_DISEASE'
  | 'CONGESTIVE_HEART_FAILURE'
  | 'HYPERLIPIDEMIA';

export type YesNoAnswer = 'YES' | 'NO' | 'NOT_SURE';
export type DiabetesAnswer = 'DIABETES' | 'PRE_DIABETES' | 'NEITHER' | 'NOT_SURE';
export type OtherCondition =
  'HIGH_CHOLESTEROL' | 'CHRONIC_KIDNEY_DISEASE' | 'CONGESTIVE_HEART_FAILURE' | 'WEIGHT_REDUCTION';

/** What the patient told of one condition. */
export interface InputEvaluation {
  name: ConditionName;
  /** Digits; empty when the patient isn't sure. What was never answered comes back from the server as null. */
  yearsWithCondition?: string | number | null;
  seenDoctorInLastSixMonth?: YesNoAnswer | null;
  testRegularly?: YesNoAnswer | null;
  freq?: number | null;
  unit?: 'times/day' | 'times/week' | 'times/month' | null;
  treatments?: string[] | null;
  /** `contact` is the name, "::" and how to reach them. */
  specialistInfo?: { seenSpecialist?: boolean | null; contact?: string | null } | null;
  comments?: unknown;
  otherTreatment?: unknown;
}

/** The answers for one visit. */
export interface SelfAssignmentBean {
  areasOfImprovement: HealthArea[];
  evaluations: InputEvaluation[];
  diabetesAns: DiabetesAnswer | null;
  bloodPressureAns: YesNoAnswer | null;
  CPODAns: YesNoAnswer | null;
  otherAreaAns: OtherCondition[];
  /** Where to go on; empty at first. */
  currentQuestion: QuestionId | '';
  candidateQuestions: QuestionId[];
  /** These three once it is submitted. */
  id?: string;
  memberId?: string;
  visitId?: string;
}

export const NO_ANSWERS: SelfAssignmentBean = {
  areasOfImprovement: [],
  evaluations: [],
  diabetesAns: null,
  bloodPressureAns: null,
  CPODAns: null,
  otherAreaAns: [],
  currentQuestion: '',
  candidateQuestions: [],
};

/** A visit's entry with every field present. What the server holds as null or as skipped is unanswered. */
export function answersOf(entry: Partial<SelfAssignmentBean> = {}): SelfAssignmentBean {
  const given = Object.entries(entry).filter(([, value]) => value != null && value !== SKIPPED);
  return { ...NO_ANSWERS, ...Object.fromEntries(given) };
}

/** One field of the answers with its new value. */
export type Field = {
  [Key in keyof SelfAssignmentBean]-?: { key: Key; value: SelfAssignmentBean[Key] };
}[keyof SelfAssignmentBean];

export const COPD = 'CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE';

/** The areas whose first question asks whether the patient has the condition at all, in the order of asking. */
export const BLOCKS = [
  {
    prefix: 'BG',
    area: 'BLOOD_GLUCOSE_MANAGEMENT',
    key: 'diabetesAns',
    opening: 'BG_Q2_PRE_DIABETES',
    conditions: ['DIABETES', 'PRE_DIABETES'],
  },
  {
    prefix: 'BP',
    area: 'BLOOD_PRESSURE_MANAGEMENT',
    key: 'bloodPressureAns',
    opening: 'BP_Q2_ELEVATED_BLOOD_PRESSURE',
    conditions: ['HYPERTENSION'],
  },
  { prefix: 'BO', area: 'BLOOD_OXYGEN_CONTROL', key: 'CPODAns', opening: 'BO_Q2_DISEASE', conditions: [COPD] },
] as const;

export type Block = (typeof BLOCKS)[number];

/** The patient has the condition that a block's first question asks for. */
export const isPositive = (answer: unknown) => answer === 'YES' || answer === 'DIABETES' || answer === 'PRE_DIABETES';

/** The condition that a block's answer is filed under, whatever it says. */
export const conditionOf = (block: Block, answer: unknown): ConditionName =>
  answer === 'PRE_DIABETES' ? answer : block.conditions[0];

/** The condition that a question is about. */
export function getName(question: QuestionId, diabetesAns: DiabetesAnswer | null): ConditionName | undefined {
  if (question.startsWith('HS')) return 'OBESITY';
  const block = BLOCKS.find(({ prefix }) => question.startsWith(prefix));
  return block && conditionOf(block, block.prefix === 'BG' ? diabetesAns : null);
}

export const asksForWeight = (others: OtherCondition[]) =>
  others.includes('CONGESTIVE_HEART_FAILURE') || others.includes('WEIGHT_REDUCTION');

export const evaluationOf = (name: ConditionName | undefined, evaluations: InputEvaluation[]) =>
  evaluations.find((evaluation) => evaluation.name === name);

export const NO_TREATMENT = 'No Treatment';

const FOR_DIABETES = ['Diet', 'Exercise', 'Oral Medication', 'Insulin Medication', 'Herbal Medication', NO_TREATMENT];

const TREATMENTS: { [Name in ConditionName]?: string[] } = {
  DIABETES: FOR_DIABETES,
  PRE_DIABETES: FOR_DIABETES,
  HYPERTENSION: ['Diet', 'Exercise', 'Oral Medication', 'Herbal Medication', NO_TREATMENT],
  [COPD]: ['Diet', 'Exercise', 'Oral Medication', 'Herbal Medication', 'Oxygen Therapy', NO_TREATMENT],
};

/** The treatments to choose from. Each is both the stored value and the key of its text. */
export function getPotentialTreatments(name: ConditionName | undefined, evaluations: InputEvaluation[]) {
  const chosen = evaluationOf(name, evaluations)?.treatments ?? [];
  return ((name && TREATMENTS[name]) ?? []).map((treatment) => ({ treatment, selected: chosen.includes(treatment) }));
}
