import { expect, expectPassing, goOffline, latestPressureOf, measure, signIn, test } from './support';

test('a reading taken offline waits, and is sent when the network returns', async ({ page, context }) => {
  await signIn(page);
  await measure(page, 'healthy monitor');
  await page.getByRole('button', { name: 'Not yet' }).waitFor();
  await goOffline(page);
  await page.getByRole('button', { name: 'Not yet' }).click();

  await page.getByRole('button', { name: 'Information' }).click();
  await expect(page.getByText("The result hasn't been sent")).toBeVisible();
  await expectPassing(page, 'Result has been submitted', () => context.setOffline(false));
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
});

test('a reading taken offline reaches the care team after the app has ended, too', async ({
  page,
  context,
  request,
}) => {
  await signIn(page);
  await measure(page, { bloodPressure: { systolic: 133, diastolic: 84, heartRate: 66 } });
  await page.getByRole('button', { name: 'Not yet' }).waitFor();
  await goOffline(page);
  await page.getByRole('button', { name: 'Not yet' }).click();
  await page.getByRole('button', { name: 'Information' }).waitFor();

  await page.goto('about:blank');
  await context.setOffline(false);
  await page.goto('/');
  const pressure = async () => (await latestPressureOf('maria', request)).systolic_blood_pressure.value;
  await expect.poll(pressure).toBe(133);
});

test('after a critical reading without symptoms the reminder comes in five minutes', async ({ page }) => {
  await page.clock.install();
  await signIn(page);
  await measure(page, 'critically high');
  await page.getByRole('button', { name: 'Yes', exact: true }).click();
  await page.getByRole('checkbox', { name: 'No, I feel fine' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Got it' }).click();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
  await page.clock.fastForward('05:02');
  await expect(page.getByText("It's been 5 minutes. Let’s recheck your blood pressure.")).toBeVisible();
});
