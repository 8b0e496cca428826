import type { QuestionId } from '#/features/onboarding/questionnaire';
import * as choice from './choiceQuestions';
import * as entry from './entryQuestions';

/** The twelve questions by what they ask for, each with a piece of the ids under which the wizard asks it. */
export const QUESTIONS = {
  areasOfImprovement: { id: 'Q1_', Question: choice.SelfAssignmentQ1 },
  diabetesAns: { id: 'BG_Q2', Question: choice.SelfAssignmentQ2BG },
  bloodPressureAns: { id: 'BP_Q2', Question: choice.SelfAssignmentQ2BP },
  CPODAns: { id: 'BO_Q2', Question: choice.SelfAssignmentQ2BO },
  yearsWithCondition: { id: 'YEARS_WITH_CONDITION', Question: entry.SelfAssignmentQ3 },
  seenDoctorInLastSixMonth: { id: 'SEEN_DOCTOR', Question: choice.SelfAssignmentQ4 },
  testRegularly: { id: 'TEST_REGULARLY', Question: choice.SelfAssignmentQ5 },
  TestFrequency: { id: 'TEST_FREQUENCY', Question: entry.SelfAssignmentQ6 },
  treatments: { id: 'TREATMENT', Question: entry.SelfAssignmentQ7 },
  seenSpecialist: { id: 'SEEN_SPECIALIST', Question: choice.SelfAssignmentQ8 },
  specialistInfo: { id: 'SPECIALIST_INFO', Question: entry.SelfAssignmentQ8Info },
  othersAns: { id: 'Q9_', Question: choice.SelfAssignmentQ9 },
};

export type EditKey = keyof typeof QUESTIONS;

export const questionWith = (questionId: QuestionId) =>
  Object.values(QUESTIONS).find(({ id }) => questionId.includes(id)) ?? QUESTIONS.areasOfImprovement;
