/*
 * Checks the export of readings from the Health page to the downloaded workbook, which is compared
 * with what the back end stores. Both tests begin with chooseGroups, which signs in and stops
 * where a period is chosen. The second one covers the exports that end in a message.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { readingsOf } from '../local-backend/readings';
import { readWorkbook } from '../src/testing/workbookTesting';
import { button, expect, signIn, test } from './support';

async function chooseGroups(page: Page, ...groups: string[]) {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  await button(page, 'Export').click();
  await expect(button(page, 'Next')).toBeDisabled();
  for (const name of groups) await page.getByRole('checkbox', { name }).click();
  await button(page, 'Next').click();
}

async function download(page: Page) {
  // The wait begins together with the click; begun afterwards, it could miss the download.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').last().click()]);
  return { name: file.suggestedFilename(), sheets: readWorkbook(readFileSync(await file.path())) };
}

test('"All results" downloads every reading, far beyond those that the phone has loaded', async ({ page, backend }) => {
  await chooseGroups(page, 'Weight', 'Blood Pressure');
  await page.getByRole('radio', { name: 'All results' }).click();
  const { name, sheets } = await download(page);

  const stored = readingsOf(backend.patient('maria')).newestFirst('BP').reverse();
  expect(name).toMatch(/^Orlix Halvora_Measurement Data \([\d-]+ - [\d-]+\)\.xlsx$/);
  // Weight was ticked first, so the order of the sheets does not follow the order of the ticks.
  expect(Object.keys(sheets)).toEqual(['Blood Pressure', 'Weight']);
  // The readings begin at the tenth row, and the third column holds the systolic value. Comparing
  // whole lists checks number and order too, oldest first.
  expect(sheets['Blood Pressure'].rows.slice(9).map((row) => row[2])).toEqual(
    stored.map((reading) => reading.systolic_blood_pressure?.value),
  );
  await button(page, 'Back to Health page').click();
  await expect(page.getByRole('radio')).toHaveCount(0);
});

test('a period of its own takes whole days, and a page that fails shares nothing', async ({ page, backend }) => {
  await chooseGroups(page, 'Blood Pressure');
  await page.getByRole('radio', { name: 'Other' }).click();
  // Export has to stay disabled until both dates are confirmed, so it is checked before each.
  for (const field of ['From', 'To']) {
    await expect(button(page, 'Export').last()).toBeDisabled();
    await page.getByRole('button', { name: `${field} __` }).click();
    await button(page, 'Confirm').click();
  }
  await button(page, 'Export').last().click();
  await expect(page.getByText('There is no data in the selected time range')).toBeVisible();
  await button(page, 'OK').click();

  await page.getByRole('button', { name: /^From/ }).click();
  await page
    .getByLabel('Year')
    .getByText(String(new Date().getFullYear() - 1))
    .click();
  await button(page, 'Confirm').click();
  // Added this late so that the first export still gets its answer.
  backend.faults.add({ kind: 'drop', path: 'measurement/search' });
  await button(page, 'Export').last().click();
  await expect(page.getByText('There is an error to generate the report')).toBeVisible();
});
