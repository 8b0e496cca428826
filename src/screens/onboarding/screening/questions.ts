import type { QuestionId } from '#/features/onboarding/questionnaire';
import * as choice from './choiceQuestions';
import * as entry from './entryQuestions';

/** The twelve questions by what they ask for. */
export const QUESTIONS = {
  areasOfImprovement: choice.SelfAssignmentQ1,
  diabetesAns: choice.SelfAssignmentQ2BG,
  bloodPressureAns: choice.SelfAssignmentQ2BP,
  CPODAns: choice.SelfAssignmentQ2BO,
  yearsWithCondition: entry.SelfAssignmentQ3,
  seenDoctorInLastSixMonth: choice.SelfAssignmentQ4,
  testRegularly: choice.SelfAssignmentQ5,
  TestFrequency: entry.SelfAssignmentQ6,
  treatments: entry.SelfAssignmentQ7,
  seenSpecialist: choice.SelfAssignmentQ8,
  specialistInfo: entry.SelfAssignmentQ8Info,
  othersAns: choice.SelfAssignmentQ9,
};

export type EditKey = keyof typeof QUESTIONS;

type WithoutCondition<Id> = Id extends `${'BG' | 'BP' | 'BO' | 'HS'}_${infer Rest}` ? Rest : Id;
type Asked = WithoutCondition<QuestionId>;

/** What the wizard's questions ask for. The conditions share them, and stand in front of the id. */
const ASKED_FOR: Record<Asked, EditKey> = {
  Q1_AREAS_OF_IMPROVEMENT: 'areasOfImprovement',
  Q2_PRE_DIABETES: 'diabetesAns',
  Q2_ELEVATED_BLOOD_PRESSURE: 'bloodPressureAns',
  Q2_DISEASE: 'CPODAns',
  Q3_YEARS_WITH_CONDITION: 'yearsWithCondition',
  Q4_SEEN_DOCTOR_PAST_SIX_MONTH: 'seenDoctorInLastSixMonth',
  Q5_TEST_REGULARLY: 'testRegularly',
  Q6_TEST_FREQUENCY: 'TestFrequency',
  TEST_FREQUENCY: 'TestFrequency',
  Q7_TREATMENT: 'treatments',
  Q8_SEEN_SPECIALIST: 'seenSpecialist',
  Q8_SPECIALIST_INFO: 'specialistInfo',
  Q9_OTHER_CONDITIONS: 'othersAns',
};

export const questionWith = (questionId: QuestionId) =>
  QUESTIONS[ASKED_FOR[questionId.replace(/^(BG|BP|BO|HS)_/, '') as Asked] ?? 'areasOfImprovement'];
