import {
  asksForWeight,
  BLOCKS,
  type Block,
  type ConditionName,
  conditionOf,
  evaluationOf,
  type Field,
  type HealthArea,
  type InputEvaluation,
  isPositive,
  type OtherCondition,
  type QuestionId,
  type SelfAssignmentBean,
} from './questionnaire';
import { followUpsOf, questionsOf, WEIGHT_QUESTIONS } from './questionOrder';

/** What an answer changes beside its own field. */
interface Outcome {
  changes: Partial<SelfAssignmentBean>;
  /** The questions that it brings up. */
  toAsk?: QuestionId[];
}

const OTHER_CONDITIONS: ConditionName[] = [
  'HIGH_CHOLESTEROL',
  'CHRONIC_KIDNEY_DISEASE',
  'OBESITY',
  'CONGESTIVE_HEART_FAILURE',
];

const without = (evaluations: InputEvaluation[], names: readonly ConditionName[]) =>
  evaluations.filter(({ name }) => !names.includes(name));

/** A condition keeps its details for as long as the patient says that they have it. */
function conditionAnswered(held: SelfAssignmentBean, block: Block, answer: unknown): Outcome {
  const name = conditionOf(block, answer);
  const isKept = isPositive(answer) && evaluationOf(name, held.evaluations) !== undefined;
  const evaluations = isKept ? held.evaluations : [...without(held.evaluations, block.conditions), { name }];
  const isNew = isPositive(answer) && !(isKept && isPositive(held[block.key]));
  return { changes: { evaluations }, toAsk: isNew ? followUpsOf(block) : undefined };
}

function othersAnswered(held: SelfAssignmentBean, others: OtherCondition[]): Outcome {
  const weight = evaluationOf('OBESITY', held.evaluations);
  const named = OTHER_CONDITIONS.filter((name) =>
    name === 'OBESITY' ? asksForWeight(others) : others.some((other) => other === name),
  ).map((name) => (name === 'OBESITY' && weight) || { name });
  return {
    changes: { evaluations: [...without(held.evaluations, OTHER_CONDITIONS), ...named] },
    toAsk: asksForWeight(others) && !weight ? WEIGHT_QUESTIONS : undefined,
  };
}

/** An area that is no longer chosen takes its answers with it. */
function areasAnswered(held: SelfAssignmentBean, areas: HealthArea[]): Outcome {
  const dropped = BLOCKS.filter(({ area }) => !areas.includes(area));
  const hasOthers = areas.includes('OTHERS');
  const names = [...dropped.flatMap(({ conditions }) => conditions), ...(hasOthers ? [] : OTHER_CONDITIONS)];
  return {
    changes: {
      ...Object.fromEntries(dropped.map(({ key }) => [key, null])),
      otherAreaAns: hasOthers ? held.otherAreaAns : [],
      evaluations: without(held.evaluations, names),
    },
    toAsk: questionsOf(areas.filter((area) => !held.areasOfImprovement.includes(area))),
  };
}

function outcomeOf(held: SelfAssignmentBean, field: Field): Outcome {
  if (field.key === 'areasOfImprovement') return areasAnswered(held, field.value);
  if (field.key === 'otherAreaAns') return othersAnswered(held, field.value);
  const block = BLOCKS.find(({ key }) => key === field.key);
  return block ? conditionAnswered(held, block, field.value) : { changes: {} };
}

/** The answers with one field changed, and the evaluations and the questions still to ask kept in step. */
export function withField(held: SelfAssignmentBean, field: Field, mayRebuild: boolean): SelfAssignmentBean {
  const { changes, toAsk } = outcomeOf(held, field);
  const list = mayRebuild && toAsk && { currentQuestion: toAsk.at(0) ?? ('' as const), candidateQuestions: toAsk };
  return { ...held, ...changes, ...list, [field.key]: field.value };
}
