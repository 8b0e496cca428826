/*
 * Takes one patient through a whole health screening in the browser and compares the outcome with
 * what the local back end has stored for the visit. The helpers act on the page by its labels,
 * while `filed` reads the back end directly, past the app. The test first answers the questions
 * with a restart in between, then corrects answers in review and submits, and at last edits the
 * submitted screening. Later steps build on earlier answers, so their order matters.
 */
import type { Page } from '@playwright/test';
import { visitsOf } from '../local-backend/domains/visits.ts';
import { button, expect, heading, restart, signIn, test, withOlderBackEnd } from './support';

/**
 * Takes radios and checkboxes alike, so a caller needn't know how many answers a question allows.
 * Clicking a checked box clears it: for a question that already has answers, the labels are the
 * changes, not the full choice.
 */
async function choose(page: Page, labels: string[], done = 'Next') {
  for (const name of labels) {
    const choice = page.getByRole('radio', { name, exact: true }).or(page.getByRole('checkbox', { name, exact: true }));
    await choice.click();
  }
  await button(page, done).click();
}

const asks = (page: Page, words: string) => expect(page.getByRole('heading', { name: words })).toBeVisible();
const edit = (page: Page, question: string) => page.getByRole('button', { name: `Edit: ${question}` }).click();

test('the health screening outlasts a kill, is corrected in review, and arrives as given', async ({
  page,
  backend,
}) => {
  test.slow();
  const filed = () => visitsOf(backend.patient('iris')).list[0].selfEvaluation;
  await withOlderBackEnd(page);
  await signIn(page, { username: 'iris' });
  await button(page, 'Start').click();
  await expect(button(page, 'Next')).toBeDisabled();
  await choose(page, ['Others', 'Blood pressure management', 'Glucose management']);
  await choose(page, ['Pre-diabetes']);
  // The field drops the leading zero, so `012` reads `12` when the test comes back to it after the
  // restart.
  await page.getByRole('textbox').pressSequentially('012');

  await button(page, 'Next').click();
  await asks(page, 'Have you seen a doctor');
  // The restart has to wait until storage names the new question, or the screening could resume
  // from an older one.
  await expect.poll(() => page.evaluate(() => localStorage['halvora:selfAssignment'])).toContain('ion":"BG_Q4');
  await restart(page);
  await page.getByText('Continue screening (20%)').click();
  await button(page, 'Go back').click();
  await expect(page.getByRole('textbox')).toHaveValue('12');
  await button(page, 'Next').click();
  await button(page, 'Skip').click();

  await choose(page, ['Yes']);
  await button(page, '1 time').click();
  await choose(page, ['6+ times']);
  // `No Treatment` gives way to the treatments picked after it, and those two are filed as Diet,
  // Oral Medication, not in the order of the clicks.
  await choose(page, ['No Treatment', 'Oral Medication', 'Diet']);
  await choose(page, ['Yes']);
  await page.getByPlaceholder('Full name').fill('Dr. Amin');
  await button(page, 'Next').click();
  await asks(page, 'elevated Blood Pressure');
  await choose(page, ['No']);
  await choose(page, ['Kidney Disease']);

  await expect(heading(page, 'Review Answers')).toBeVisible();
  await edit(page, 'Do you have elevated');
  await choose(page, ['Yes'], 'Done');
  await button(page, 'Sure').click();
  await asks(page, 'years have you had elevated');
  await choose(page, ['Not sure']);
  await button(page, 'Exit').click();
  await button(page, 'Complete it later').click();
  await edit(page, 'Have you checked blood pressure');
  await choose(page, ['Yes'], 'Done');
  await button(page, 'per day').click();
  await choose(page, ['per week'], 'Done');
  await button(page, 'Submit').click();

  await page.getByRole('dialog', { name: 'All Done!' }).getByRole('button').last().click();
  const sugar = {
    name: 'PRE_DIABETES',
    yearsWithCondition: '12',
    testRegularly: 'YES',
    freq: 7,
    unit: 'times/day',
    treatments: ['Diet', 'Oral Medication'],
    specialistInfo: { seenSpecialist: true, contact: 'Dr. Amin::' },
  };
  const pressure = { name: 'HYPERTENSION', yearsWithCondition: '', testRegularly: 'YES', freq: 1, unit: 'times/week' };
  expect(filed()).toMatchObject({
    areasOfImprovement: ['BLOOD_GLUCOSE_MANAGEMENT', 'BLOOD_PRESSURE_MANAGEMENT', 'OTHERS'],
    diabetesAns: 'PRE_DIABETES',
    bloodPressureAns: 'YES',
    CPODAns: null,
    otherAreaAns: ['CHRONIC_KIDNEY_DISEASE'],
  });
  expect(filed()?.evaluations).toEqual([sugar, pressure, { name: 'CHRONIC_KIDNEY_DISEASE' }]);

  await page.getByText('Review health screening').click();
  await edit(page, 'Which areas');
  // This click clears the area, so its answer turns to SKIPPED and its evaluation goes, while the
  // other two evaluations stay.
  await choose(page, ['Blood pressure management'], 'Done');
  await button(page, 'Submit').click();
  await expect.poll(filed).toMatchObject({
    bloodPressureAns: 'SKIPPED',
    evaluations: [sugar, { name: 'CHRONIC_KIDNEY_DISEASE' }],
  });
});
