import type { Page } from '@playwright/test';
import { conversationOf } from '../local-backend/domains/chat/conversation';
import { symptomLogsOf } from '../local-backend/domains/symptoms';
import { button, expect, goOffline, heading, signIn, test } from './support';

async function rate(page: Page, symptom: string, severity: string) {
  await expect(heading(page, `How severe is "${symptom}"`)).toBeVisible();
  await expect(button(page, 'Next')).toBeDisabled();
  await page.getByRole('radio', { name: severity }).click();
  await button(page, 'Next').click();
}

test('symptoms go from choice and severity to the clinic, and to a chat message that opens them again', async ({
  page,
  backend,
}) => {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_SYMPTOM_LOG_SUMMARY').click();
  await button(page, 'Add').click();
  await button(page, '+ Add Another Symptom').click();
  await expect(button(page, 'Next')).toBeDisabled();
  await page.getByRole('textbox').fill('Chest pain, left arm');
  await page.getByRole('checkbox', { name: 'Nausea' }).click();
  await page.getByRole('checkbox', { name: 'Hair Loss' }).click();
  await button(page, 'Next').click();
  await rate(page, 'Hair Loss', 'Not sure');
  await rate(page, 'Nausea', 'Mild');
  await rate(page, 'Chest pain, left arm', 'Severe');
  await expect(page.getByRole('listitem')).toHaveText([
    'Hair LossNot Sure',
    'NauseaMild',
    'Chest pain, left armSevere',
  ]);
  await button(page, 'Save').click();
  await button(page, 'Yes, send to Care Team').click();

  await expect
    .poll(() => symptomLogsOf(backend.patient('maria')).at(-1)?.symptomList)
    .toEqual([
      { symptom: 'HAIR_LOSS', severity: 'NOT_SURE' },
      { symptom: 'NAUSEA', severity: 'MILD' },
      { manualSymptom: 'Chest pain, left arm', severity: 'SEVERE' },
    ]);
  await expect(heading(page, 'Messages')).toBeVisible();
  await page.getByRole('button', { name: /Chest pain/ }).click();
  await expect(page.getByRole('listitem')).toHaveText(['Hair LossNot Sure', 'NauseaMild', 'Chest pain left armSevere']);
});

test('the empty list opens; a log that was called saved survives a kill, and can be sent on', async ({
  page,
  context,
  backend,
}) => {
  const logs = symptomLogsOf(backend.patient('james'));
  const openList = async () => {
    await page.getByTestId('ID_HEALTH').click();
    await page.getByTestId('ID_HEALTH_SYMPTOM_LOG_SUMMARY').click();
    await expect(heading(page, 'Symptom')).toBeVisible();
  };
  await signIn(page, { username: 'james' });
  await openList();
  await expect(page.getByText('No symptoms have been logged yet').last()).toBeVisible();

  await goOffline(page);
  await button(page, 'Add').click();
  await page.getByRole('checkbox', { name: 'Vomiting' }).click();
  await button(page, 'Next').click();
  await rate(page, 'Vomiting', 'Severe');
  await button(page, 'Save').click();
  await button(page, 'No, save only').click();
  await expect(page.getByText('Symptom Saved!')).toBeVisible();
  await page.goto('about:blank');
  expect(logs).toEqual([]);

  await context.setOffline(false);
  await page.goto('/');
  await expect.poll(() => logs).toMatchObject([{ symptomList: [{ symptom: 'VOMITING', severity: 'SEVERE' }] }]);
  await openList();
  await page.getByRole('button', { name: /Vomiting/ }).click();
  await expect(page.getByRole('listitem')).toHaveText(['VomitingSevere']);
  await button(page, 'Send to My Care Team').click();
  await expect(heading(page, 'Messages')).toBeVisible();
  await expect.poll(() => JSON.stringify(conversationOf(backend.patient('james')).items)).toContain(logs[0].id);
});

test('after one log is saved, the next begins without its symptoms', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId('ID_PLUS_SYMPTOM_TRACKER').click();
  await page.getByRole('checkbox', { name: 'Nausea' }).click();
  await button(page, 'Next').click();
  await rate(page, 'Nausea', 'Mild');
  await button(page, 'Save').click();
  await button(page, 'No, save only').click();
  await button(page, 'View Symptom Logs').click();
  await button(page, 'Add').click();
  await expect(page.getByText('0 selected')).toBeVisible();
});
