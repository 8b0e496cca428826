import { expect, type Page, test } from '@playwright/test';
import { signIn } from './support';

/** Takes a reading with the simulated monitor, which a patient without one adds first. */
async function measure(page: Page, scene: Parameters<NonNullable<typeof halvora>['scene']>[0]) {
  await page.evaluate((chosen) => {
    halvora?.scene(chosen);
    halvora?.speed(10);
  }, scene);
  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId('ID_PLUS_BP').click();
  const add = page.getByRole('button', { name: 'Add Device' });
  const skip = page.getByRole('button', { name: 'Skip Tutorial' });
  await add.or(skip).waitFor();
  if (await add.isVisible()) await add.click();
  await skip.click();
  await page.getByRole('button', { name: 'Explore by myself' }).click();
  await page.getByRole('button', { name: 'START MEASUREMENT' }).click();
}

test('a reading taken offline waits, and is sent when the network returns', async ({ page, context }) => {
  await signIn(page);
  await measure(page, 'healthy monitor');
  await page.getByRole('button', { name: 'Not yet' }).waitFor({ timeout: 15_000 });
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Not yet' }).click();

  await page.getByRole('button', { name: 'Information' }).click();
  await expect(page.getByText("The result hasn't been sent")).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('Result has been submitted')).toBeVisible();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
});

test('after a critical reading without symptoms the reminder comes in five minutes', async ({ page }) => {
  await page.clock.install();
  await signIn(page);
  await measure(page, 'critically high');
  await page.getByRole('button', { name: 'Yes', exact: true }).click({ timeout: 15_000 });
  await page.getByRole('checkbox', { name: 'No, I feel fine' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Got it' }).click();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
  await page.clock.runFor('05:02');
  await expect(page.getByText('Hello, it’s time to recheck BP!')).toBeVisible();
});
