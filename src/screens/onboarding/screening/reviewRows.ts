import {
  asksForWeight,
  BLOCKS,
  type Block,
  type ConditionName,
  conditionOf,
  evaluationOf,
  type InputEvaluation,
  isPositive,
  NO_TREATMENT,
  type SelfAssignmentBean,
} from '#/features/onboarding/questionnaire';
import { t } from '#/i18n/translator';
import { CONTACT_SEPARATOR } from './entryQuestions';
import type { EditKey } from './questions';
import * as wording from './wording';

export interface AnswerRow {
  /** Key of a text. */
  question: string;
  /** Ready text. */
  answer: string;
  editKey: EditKey;
  condition?: ConditionName;
}

export interface ReviewSection {
  /** Key of a text. */
  name?: string;
  rows: AnswerRow[];
}

const { NOT_SURE, titleOf } = wording;

const labelOf = (choices: wording.Choice<unknown>[], answer: unknown, otherwise: string) =>
  t(choices.find(({ value }) => value === answer)?.label ?? otherwise);

function frequencyText({ freq, unit }: Partial<InputEvaluation>) {
  const [count] = wording.optionOf(wording.FREQUENCIES, freq).label.split(' ');
  return `${count} ${t('times')} ${t(wording.optionOf(wording.UNITS, unit).label)}`;
}

const rowsOn =
  (condition: ConditionName) =>
  (question: string, answer: string, editKey: EditKey): AnswerRow => ({ question, answer, editKey, condition });

function detailRows(name: ConditionName, evaluation: Partial<InputEvaluation> = {}): AnswerRow[] {
  const { seenDoctorInLastSixMonth, testRegularly, treatments, specialistInfo } = evaluation;
  const row = rowsOn(name);
  const years = evaluation.yearsWithCondition ?? '';
  const testing = titleOf(name, 'testingReviewed');
  const contact = specialistInfo?.seenSpecialist && specialistInfo.contact?.replace(CONTACT_SEPARATOR, '\n');
  return [
    row(titleOf(name, 'years'), years === '' ? t(NOT_SURE) : `${years} ${t('Years')}`, 'yearsWithCondition'),
    row(
      titleOf(name, 'doctor'),
      labelOf(wording.SEEN_DOCTOR, seenDoctorInLastSixMonth, NOT_SURE),
      'seenDoctorInLastSixMonth',
    ),
    testRegularly === 'YES'
      ? row(testing, `${t('Yes')},${frequencyText(evaluation)}`, 'TestFrequency')
      : row(testing, labelOf(wording.TESTS_AT_HOME, testRegularly, NOT_SURE), 'testRegularly'),
    row(titleOf(name, 'treatments'), treatments?.map((each) => t(each)).join(', ') || t(NO_TREATMENT), 'treatments'),
    row(wording.SPECIALIST.title, t(specialistInfo?.seenSpecialist ? 'Yes' : 'No'), 'seenSpecialist'),
    ...(contact ? [row('Specialist’s name and contact number', contact, 'specialistInfo')] : []),
  ];
}

function weightRows(evaluation: Partial<InputEvaluation> = {}): AnswerRow[] {
  const row = rowsOn('OBESITY');
  const habit = labelOf(wording.TESTS_AT_HOME, evaluation.testRegularly, NOT_SURE);
  const frequency = row(titleOf('OBESITY', 'frequency'), frequencyText(evaluation), 'TestFrequency');
  return [
    row(titleOf('OBESITY', 'testing'), habit, 'testRegularly'),
    ...(evaluation.testRegularly === 'YES' ? [frequency] : []),
  ];
}

const OPENINGS = {
  BG: { name: 'DIABETES', ...wording.DIABETES },
  BP: { name: 'HYPERTENSION', ...wording.BLOOD_PRESSURE },
  BO: { name: 'BLOOD OXYGEN', ...wording.LUNG_DISEASE },
};

function blockSection(block: Block, answers: SelfAssignmentBean): ReviewSection {
  const { name, title, choices } = OPENINGS[block.prefix];
  const answer = answers[block.key];
  const condition = conditionOf(block, answer);
  const details = isPositive(answer) ? detailRows(condition, evaluationOf(condition, answers.evaluations)) : [];
  return {
    name,
    rows: [{ question: title, answer: labelOf(choices, answer, wording.UNSURE), editKey: block.key }, ...details],
  };
}

function othersSection({ otherAreaAns, evaluations }: SelfAssignmentBean): ReviewSection {
  const { title, choices } = wording.OTHER_CONDITIONS;
  const labels = choices.filter(({ value }) => otherAreaAns.includes(value)).map(({ label }) => t(label));
  const weight = asksForWeight(otherAreaAns) ? weightRows(evaluationOf('OBESITY', evaluations)) : [];
  return {
    name: 'Others',
    rows: [{ question: title, answer: labels.join('\n') || t('No'), editKey: 'othersAns' }, ...weight],
  };
}

/** The answers in words, by the areas that the patient chose. */
export function reviewSections(answers: SelfAssignmentBean): ReviewSection[] {
  const areas = answers.areasOfImprovement;
  const chosen = areas.map((area) => labelOf(wording.AREAS.choices, area, area)).join(', ') || t('No');
  return [
    { rows: [{ question: wording.AREAS.title, answer: chosen, editKey: 'areasOfImprovement' }] },
    ...BLOCKS.filter(({ area }) => areas.includes(area)).map((block) => blockSection(block, answers)),
    ...(areas.includes('OTHERS') ? [othersSection(answers)] : []),
  ];
}
