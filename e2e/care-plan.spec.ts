import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { takingLogOf } from '../local-backend/domains/medications.ts';
import { carePlanChangesOf } from '../local-backend/domains/programmes/carePlan.ts';
import { reportsOf } from '../local-backend/domains/programmes/reports.ts';
import { button, expect, expectPassing, goBack, heading, restart, signIn, test, untilStarted } from './support';
import { deliverPushes } from './support/pushes';

/** Opens the plan, exports it, and reads the file as any PDF reader would. */
async function exportedPlan(page: Page) {
  await page.getByRole('button', { name: 'My Care Plan' }).click();
  await expect(page.getByText(/CARE PLAN/)).toBeAttached();
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()]);
  expect(download.suggestedFilename()).toMatch(/^Halvora_\d{13}\.pdf$/);
  const file = await getDocument({ data: new Uint8Array(await readFile(await download.path())) }).promise;
  let text = '';
  for (let number = 1; number <= file.numPages; number += 1) {
    const sheet = await file.getPage(number);
    expect(sheet.view).toEqual([0, 0, 595, 842]);
    const { items } = await sheet.getTextContent();
    text += items.map((item) => ('str' in item ? item.str + (item.hasEOL ? ' ' : '') : '')).join('');
  }
  await goBack(page);
  return text.replace(/\s+/g, ' ');
}

const inOrder = (...texts: string[]) => new RegExp(texts.join('.*'));

test('the care plan is a real document, in both orders, and takes no note for markup', async ({ page, backend }) => {
  const asked: string[] = [];
  page.on('request', (request) => request.url().includes('elsewhere') && asked.push(request.url()));
  await signIn(page);
  await page.getByTestId('ID_SETTINGS').click();

  const plan = await exportedPlan(page);
  expect(plan).toMatch(inOrder('Maria Lopez', 'Care Team', 'Clinical Goal', 'Nutrition', 'Lifestyle', 'Diagnosis and'));
  expect(plan).toContain('blood pressure to <130/80 mmHg over the next 6 months');
  expect(plan).toContain('Metformin; Oral (PO); Taking; Twice/day; 500 mg; With meal;');
  expect(plan).toContain('E11.9 Type 2 diabetes mellitus');

  const text =
    '<table></table><table><tr><td>a<tr><td>b<td>c</table><p>Doing <b>well</b>.</p><img src="http://localhost:1/elsewhere.png"><p>Keep salt <2 g & walk <!-- daily';
  await backend.move('visit-summary', { patient: 'maria', text });
  carePlanChangesOf(backend.patient('maria')).medication = { note: 'Halve if <b 100 </div> again' };
  const revised = await exportedPlan(page);
  expect(revised).toMatch(
    inOrder('Visit Summary - Clinic Follow Up', 'Diagnosis and', 'Clinical Goal', 'Medication Review'),
  );
  expect(revised).toContain('Doing well. Keep salt <2 g & walk <!-- daily');
  expect(revised).toContain('Note: Halve if <b 100 </div> again');
  expect(revised).not.toContain('Nutrition Understanding');
  expect(asked).toEqual([]);

  backend.faults.add({ kind: 'refuse', path: 'care-plan/search', times: 1 });
  await page.getByRole('button', { name: 'My Care Plan' }).click();
  await button(page, 'Loading failed, tap to refresh').click();
  await expect(page.getByText(/CARE PLAN/)).toBeAttached();
});

test('the guide’s two tabs, the health records and a medication', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_CARE_PLAN').click();
  // Every day before breakfast and after lunch, and three times before dinner.
  await expect(page.getByRole('img', { name: /day, / })).toHaveCount(17);
  await expect(page.getByText('Swipe and tap to see different goals')).toBeVisible();
  await page.getByRole('tab', { name: 'Blood Oxygen' }).click();
  await expect(page.getByText('3 times/week')).toBeInViewport();
  await expect(heading(page, 'Weight')).not.toBeInViewport();
  await expect(page.getByText('Swipe and tap to see different goals')).toBeHidden();
  await heading(page, 'Blood Sugar').scrollIntoViewIfNeeded();
  await expect(page.getByRole('tab', { name: 'Blood Sugar', selected: true })).toBeVisible();

  await page.getByRole('tab', { name: 'Lifestyle' }).click();
  await Promise.all([page.waitForResponse(/enrolled-programs$/), button(page, 'Refresh').last().click()]);
  await expect(page.getByText('Walk 20 minutes after lunch')).toBeVisible();
  await goBack(page);

  await page.getByTestId('ID_HEALTH_RECORDS').click();
  await expect(page.getByText('Apr 12, 1961')).toBeVisible();
  await expect(page.getByText('5 ft 5 in')).toBeVisible();
  await goBack(page);

  await page.getByTestId('ID_HEALTH_MEDICATIONS').click();
  await page.getByRole('button', { name: /Lisinopril/ }).click();
  await expect(page.getByText('Oral', { exact: true })).toBeVisible();
  await expect(page.getByText('Upon waking')).toBeVisible();
});

test('a dose leaves the log only once the back end has it', async ({ page, backend }) => {
  const logged = () => takingLogOf(backend.patient('maria')).map(({ status }) => status);
  const dose = page.getByRole('group', { name: 'Metformin' });
  await signIn(page);
  await backend.move('push-medication', { patient: 'maria' });
  await deliverPushes(page, backend);
  await expect(page.getByText('08:00 AM')).toBeVisible();

  backend.faults.add({ kind: 'refuse', path: 'taking-log', times: 1 });
  await button(page, 'Log All as Taken').click();
  await expect(page.getByRole('alert')).toHaveText('Submit Failed');
  await expect(page.getByRole('group')).toHaveCount(3);

  await dose.getByRole('button', { name: 'Skipped' }).click();
  await expect(dose).toBeHidden();
  expect(logged()).toEqual(['Skipped']);
  await expectPassing(page, 'Medication taking status logged!', () => button(page, 'Log All as Taken').click());
  expect(logged()).toEqual(['Skipped', 'Taken', 'Taken']);

  await backend.move('push-medication', { patient: 'maria' });
  await deliverPushes(page, backend);
  await expect(page.getByText(/logged all medications for \w+day, \d\d\/\d\d\/\d{4}/)).toBeVisible();
});

test('a new monthly report is announced once, tells the month and takes an answer', async ({ page, backend }) => {
  const [report] = reportsOf(backend.patient('rosa'));
  const { BP } = report.record() as unknown as { BP: { data: unknown[]; measurementDays: number } };
  await signIn(page, { username: 'rosa' });
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /report|view|check/i })
    .click();

  const pressure = page.getByRole('region', { name: 'Blood Pressure' });
  await expect(pressure).toContainText(`You took ${BP.data.length} measurements in ${BP.measurementDays} days.`);
  await expect(pressure).toContainText(/you took \d+ measurements in the Morning and \d+ in the Evening\./);
  const line = await pressure.locator('path[stroke="rgb(255, 147, 0)"][fill="none"]').getAttribute('d');
  expect(line?.split('L')).toHaveLength(BP.data.length);
  await expect(page.getByRole('region', { name: 'Weight' })).toContainText(/\d\slbs/);
  await expect(page.getByRole('region', { name: 'Temperature' })).toContainText(/Normal - 9\d(\.\d)?\s°F/);

  await page.getByRole('button', { name: /fasting readings/ }).click();
  await expect(page.getByText('Paired Reading', { exact: true })).toBeVisible();
  await button(page, 'Got it').click();
  await page.getByRole('radio', { name: 'Yes' }).click();
  await expect(page.getByRole('radio', { name: 'Yes' })).toBeChecked();
  await expect.poll(() => report.record().review).toEqual({ isHelpful: 'YES' });

  await Promise.all([page.waitForResponse(/monthly-summary-report\/search/), restart(page)]);
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HOME').click();
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('the report speaks the patient’s language and units', async ({ page, backend }) => {
  const { HS } = reportsOf(backend.patient('maria'))[0].record() as unknown as {
    HS: { data: { body_weight: { value: number } }[] };
  };
  await signIn(page);
  await page.getByTestId('ID_SETTINGS').click();
  await button(page, 'Unit Preferences').click();
  await page.getByRole('radio', { name: 'kg (Kilogram)' }).click();
  await goBack(page);
  await button(page, 'Languages').click();
  await button(page, 'Español').click();
  await button(page, 'Yes').click();
  await expect(page.getByTestId('ID_HEALTH')).toContainText('Salud');
  await untilStarted(page);
  await backend.move('push-report', { patient: 'maria' });
  await deliverPushes(page, backend);

  const weight = page.getByRole('region', { name: 'Peso' });
  await expect(weight).toContainText(`Hizo ${HS.data.length} mediciones en`);
  await expect(weight).toContainText(`${Number(HS.data[0].body_weight.value.toFixed(1))} kg`);
  // The badge's average, and the chart's unit after it.
  await expect(page.getByRole('region', { name: 'Azúcar en la sangre' })).toContainText(/ - \d{2,3}\smg\/dL.*mg\/dL/);
});
