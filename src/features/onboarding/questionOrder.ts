import {
  asksForWeight,
  BLOCKS,
  type Block,
  type Field,
  type HealthArea,
  isPositive,
  type QuestionId,
} from './questionnaire';

export const FIRST_QUESTION = 'Q1_AREAS_OF_IMPROVEMENT';
export const WEIGHT_QUESTIONS: QuestionId[] = ['HS_Q5_TEST_REGULARLY', 'HS_Q6_TEST_FREQUENCY'];

/** What is asked of a patient who has the block's condition. */
export const followUpsOf = ({ prefix }: Block): QuestionId[] => [
  `${prefix}_Q3_YEARS_WITH_CONDITION`,
  `${prefix}_Q4_SEEN_DOCTOR_PAST_SIX_MONTH`,
  `${prefix}_Q5_TEST_REGULARLY`,
  prefix === 'BO' ? 'BO_TEST_FREQUENCY' : `${prefix}_Q6_TEST_FREQUENCY`,
  `${prefix}_Q7_TREATMENT`,
  `${prefix}_Q8_SEEN_SPECIALIST`,
  `${prefix}_Q8_SPECIALIST_INFO`,
];

/** The questions of these areas, always in the same order, without those on weight. */
export const questionsOf = (areas: HealthArea[]): QuestionId[] => [
  ...BLOCKS.filter(({ area }) => areas.includes(area)).flatMap((block) => [block.opening, ...followUpsOf(block)]),
  ...(areas.includes('OTHERS') ? (['Q9_OTHER_CONDITIONS'] as const) : []),
];

export const getCandidateQuestions = (areas: HealthArea[]): QuestionId[] => [
  FIRST_QUESTION,
  ...questionsOf(areas),
  ...(areas.includes('OTHERS') ? WEIGHT_QUESTIONS : []),
];

/** The question that only a "Yes" to this one brings up. */
const AFTER_YES: { [Question in QuestionId]?: QuestionId } = {
  BG_Q5_TEST_REGULARLY: 'BG_Q6_TEST_FREQUENCY',
  BP_Q5_TEST_REGULARLY: 'BP_Q6_TEST_FREQUENCY',
  BO_Q5_TEST_REGULARLY: 'BO_TEST_FREQUENCY',
  HS_Q5_TEST_REGULARLY: 'HS_Q6_TEST_FREQUENCY',
  BG_Q8_SEEN_SPECIALIST: 'BG_Q8_SPECIALIST_INFO',
  BP_Q8_SEEN_SPECIALIST: 'BP_Q8_SPECIALIST_INFO',
  BO_Q8_SEEN_SPECIALIST: 'BO_Q8_SPECIALIST_INFO',
};

/** The list once the current question is answered. */
export function listAfter(list: QuestionId[], current: QuestionId, answer: Field, isYes = false): QuestionId[] {
  const branch = (questions: QuestionId[], isAsked: boolean) => {
    if (!isAsked) return list.filter((question) => !questions.includes(question));
    if (list.includes(questions[0])) return list;
    return list.flatMap((question) => (question === current ? [question, ...questions] : [question]));
  };
  if (answer.key === 'areasOfImprovement') return getCandidateQuestions(answer.value);
  if (answer.key === 'otherAreaAns') return branch(WEIGHT_QUESTIONS, asksForWeight(answer.value));
  const block = BLOCKS.find(({ key }) => key === answer.key);
  if (block) return branch(followUpsOf(block), isPositive(answer.value));
  const detail = AFTER_YES[current];
  return detail ? branch([detail], isYes) : list;
}

export const getNextQuestion = (current: QuestionId, list: QuestionId[], skipCount = 0): QuestionId | null =>
  list[list.indexOf(current) + 1 + skipCount] ?? null;

/** A skipped question takes along the one that depends on it, and no other. */
export function questionAfterSkip(current: QuestionId, list: QuestionId[]) {
  const next = getNextQuestion(current, list);
  return next === AFTER_YES[current] ? getNextQuestion(current, list, 1) : next;
}

/** Going back into an earlier block passes over its last question on the specialist. */
export function getPreQuestion(current: QuestionId, list: QuestionId[]): QuestionId {
  const position = list.indexOf(current);
  if (position < 1) return current;
  const previous = list[position - 1];
  return previous.includes('Q8') && !current.includes('Q8') ? (list[position - 2] ?? previous) : previous;
}

export const getProgress = (current: QuestionId, list: QuestionId[]): `${number}%` =>
  `${list.length === 0 ? 0 : Math.round((100 * (list.indexOf(current) + 1)) / list.length)}%`;
