import { expect, test } from '@playwright/test';
import { signIn } from './support';

test('half a year of blood pressures is a scroll away, and a reading keeps its note', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  const card = page.getByTestId('ID_HEALTH_BP_SUMMARY');
  await expect(card).toContainText('mmHg');
  await card.click();

  await page
    .getByRole('button', { name: /\d+\/\d+/ })
    .nth(1)
    .click();
  await page.getByRole('button', { name: 'Notes for myself' }).click();
  const note = `After a walk ${Date.now()}`;
  await page.getByRole('textbox').fill(note);
  await page.getByText('Done', { exact: true }).click();
  await expect(page.getByRole('button', { name: note })).toBeVisible();
  await page.getByRole('button', { name: /back/i }).last().click();

  const oldest = new Date();
  oldest.setDate(oldest.getDate() - 182);
  const date = new Intl.DateTimeFormat('en-US', { year: 'numeric', month: '2-digit', day: '2-digit' }).format(oldest);
  await page.getByText('Measurements', { exact: true }).hover();
  await expect
    .poll(
      async () => {
        await page.mouse.wheel(0, 20_000);
        return page.getByText(date).first().isVisible();
      },
      { intervals: [200], timeout: 30_000 },
    )
    .toBe(true);
});
