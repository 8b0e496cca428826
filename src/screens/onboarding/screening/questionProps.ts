import type { ConditionName, Field, InputEvaluation, SelfAssignmentBean } from '#/features/onboarding/questionnaire';

/** A question holds the patient's choice itself, from its start until it hands it over. */
export interface QuestionProps {
  answers: SelfAssignmentBean;
  /** The condition that it is about. */
  name: ConditionName | undefined;
  /** `isYes` comes from the two questions whose "Yes" brings up a further one. */
  onAnswer: (answer: Field, isYes?: boolean) => void;
}

/** All evaluations, with that of the question's condition changed. */
export const evaluationsWith = (
  { answers, name }: QuestionProps,
  change: (held: InputEvaluation) => InputEvaluation,
): Field => ({
  key: 'evaluations',
  value: answers.evaluations.map((evaluation) => (evaluation.name === name ? change(evaluation) : evaluation)),
});
