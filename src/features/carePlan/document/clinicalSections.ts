import type { CarePlanEntry, DiseaseHistoryItem } from '#/api/records/carePlanRecords';
import { CLINICAL_GOALS } from './clinicalGoals';
import { CONDITIONS, STAGES } from './codeTexts';
import { block, type Content, EMPTY, frequency, html, labelled, line, section, textOf, titleForm } from './markup';

/** Gives nothing where the plan lacks the section. An empty list still has its heading. */
export type Section = (entry: CarePlanEntry) => Content;

export const diagnoses: Section = ({ healthCondition }) => {
  const conditions = healthCondition?.healthConditions;
  if (!conditions) return null;
  const cells = (index: number) => [
    html`<td style="width:11%;min-width:50px">${conditions[index]?.code}</td>`,
    html`<td style="width:39%">${conditions[index]?.condition}</td>`,
  ];
  const rows = conditions.map((_, index) => index % 2 === 0 && html`<tr>${cells(index)}${cells(index + 1)}</tr>`);
  return section('Diagnosis and Health Conditions', rows.length > 0 && html`<table class="columns">${rows}</table>`);
};

/** What a patient with such a disease tests at home. */
const HOME_TESTS = {
  HYPERTENSION: 'BP',
  CHRONIC_KIDNEY_DISEASE: 'BP',
  CONGESTIVE_HEART_FAILURE: 'BP',
  DIABETES: 'BG',
  PRE_DIABETES: 'BG',
  CHRONIC_OBSTRUCTIVE_PULMONARY_DISEASE: 'Blood Oxygen',
};

/** An open question has no line. */
const answer = (given: boolean | null | undefined, yes: string, no: string) =>
  typeof given === 'boolean' && line(given ? yes : no);

function diseaseBlock(item: DiseaseHistoryItem) {
  const { disease, yearsWithCondition: years, hasSeenSpecialist, measureFrequency: measuring } = item;
  const name = disease && disease !== 'CUSTOM_DISEASE' ? titleForm(disease) : item.customDisease;
  const duration = line(`Years with this condition: ${years || EMPTY} ${Number(years) > 1 ? 'years' : 'year'}`);
  const specialist = answer(
    hasSeenSpecialist,
    'Patient sees a specialist for this condition',
    "Patient doesn't see a specialist for this condition",
  );
  const test = textOf(HOME_TESTS, disease, '');
  if (!test) {
    return block(12, name, [
      duration,
      answer(item.isTakingMedication, 'Patient is taking medication', 'Patient is not taking medication'),
      specialist,
      hasSeenSpecialist && labelled('Specialist name and contact:', item.nameAndContact),
      line('Other treatment and notes: ', item.otherTreatmentAndNotes),
    ]);
  }
  const tested = `tested home ${test} in the past`;
  return block(12, name, [
    duration,
    answer(item.hasSeenDoctor, 'Has seen a doctor in the past 6 months', 'Has not seen a doctor in the past 6 months'),
    specialist,
    answer(item.hasTestedBefore, `Patient has ${tested}`, `Patient has not ${tested}`),
    labelled('Measure Frequency:', frequency(measuring?.times, measuring?.frequency)),
    labelled('Current treatment:', item.treatmentTypes?.map(titleForm).join(', ') || 'N/A'),
  ]);
}

export const diseaseHistory: Section = (entry) => {
  const items = entry.diseaseHistory?.diseaseHistory;
  return items && section('Disease History', items.map(diseaseBlock));
};

export const clinicalGoals: Section = ({ clinicGoal }) => {
  const blocks = clinicGoal?.doc?.clinicalGoals?.map((goal) =>
    block(
      10,
      goal.customCategory || textOf(CONDITIONS, goal.condition, ''),
      line(goal.customContent || textOf(CLINICAL_GOALS, goal.clinicalGoalName, '')),
    ),
  );
  return blocks && section('Clinical Goal', blocks);
};

const MONITORED = { BG: 'Blood Glucose', BP: 'BP', PO: 'SpO2', HS: 'Weight' };

export const monitoringGoals: Section = ({ enrolledProgram }) => {
  const blocks = enrolledProgram?.vitals?.map(({ type, target, repeat, templateDetails }) => {
    const name = textOf(MONITORED, type, '');
    return name && block(10, name, line(type === 'BG' ? templateDetails?.name || EMPTY : frequency(target, repeat)));
  });
  return blocks && section('Vitals Monitoring Goal', blocks);
};

export const behaviorChange: Section = ({ enrolledProgram, profile }) =>
  enrolledProgram?.vitals &&
  section('Stage of Behavior Change', line(textOf(STAGES, profile?.behaviorChangeInfo?.behaviorChangeLevel)));

export const socialSupport: Section = ({ profile }) =>
  profile &&
  section(
    'Social Support',
    labelled('Community/ Social Support:', profile.communitySupport),
    labelled('Contact information:', profile.contactInfo),
    labelled('Other Providers:', profile.otherProviders),
  );
