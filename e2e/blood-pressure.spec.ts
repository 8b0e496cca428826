import { expect, test } from '@playwright/test';
import { signIn } from './support';

test('a patient without a monitor adds one, measures, and is asked about a critical reading', async ({ page }) => {
  await signIn(page);
  await page.evaluate(() => {
    halvora?.scene('critically high');
    halvora?.speed(10);
  });
  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId('ID_PLUS_BP').click();
  await page.getByRole('button', { name: 'Add Device' }).click();

  await page.getByRole('button', { name: 'Skip Tutorial' }).click();
  await page.getByRole('button', { name: 'Explore by myself' }).click();
  await page.getByRole('button', { name: 'START MEASUREMENT' }).click();
  await expect(page.getByText('PULSE WAVE')).toBeVisible();
  await expect(page.getByText('185/122')).toBeVisible({ timeout: 15_000 });
  await expect(page.getByText('Have you taken your blood pressure medication today?')).toBeVisible();
});
