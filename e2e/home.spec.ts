import type { Page } from '@playwright/test';
import { expect, measure, signIn, test } from './support';

const startFromHome = (page: Page) => page.getByTestId('ID_HOME_START_BP').click();

test('a reading started from the home page brings the patient closer to the goal of the day', async ({ page }) => {
  await signIn(page, { username: 'james' });
  await expect(page.getByRole('heading', { name: /^Good \w+, James$/ })).toBeVisible();
  const goal = page.getByTestId('ID_HOME_TASK_BP');
  await expect(goal).toContainText('Tap to start');

  await measure(page, 'healthy monitor', startFromHome);
  await page.getByRole('button', { name: 'Not yet' }).click();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(goal).toContainText('Tap to see details');

  await goal.click();
  await expect(page.getByText('2 times per day')).toBeVisible();
  await expect(page.getByText('1/2')).toBeVisible();
  await page.getByTestId('ID_POPUP_CLOSE').click();
  await expect(page.getByText('1/2')).toBeHidden();
});
