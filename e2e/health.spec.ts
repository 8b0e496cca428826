import { expect, signIn, test } from './support';

test('half a year of blood pressures is a scroll away', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_BP_SUMMARY').click();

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
      { intervals: [200], timeout: 90_000 },
    )
    .toBe(true);
});
