import { customizationOf } from '../local-backend/domains/customization';
import { button, expect, goOffline, heading, signIn, test } from './support';

const FAILED = 'Looks like the authorization of your Dexcom device is failed.';

test("linking at the vendor's: a refusal and a foreign callback fail, the own one leads to the readings", async ({
  page,
  backend,
}) => {
  const callbacks: string[] = [];
  page.on('request', (request) => {
    if (new URL(request.url()).pathname.includes('partner-callback')) callbacks.push(request.resourceType());
  });
  const vendor = page.frameLocator('iframe');
  await signIn(page, { username: 'eli' });
  await page.getByTestId('ID_HOME_START_CGM').click();
  await button(page, 'Authorize').click();
  await vendor.getByRole('button', { name: 'Deny' }).click();
  await expect(heading(page, FAILED)).toBeVisible();

  await page.getByRole('dialog').getByRole('button', { name: 'Authorize' }).click();
  await vendor.locator('[name=state]').evaluate((field) => field.setAttribute('value', '1018'));
  await vendor.getByRole('button', { name: 'Allow' }).click();
  await expect(heading(page, FAILED)).toBeVisible();
  expect(callbacks).toEqual([]);

  await page.getByRole('dialog').getByRole('button', { name: 'Authorize' }).click();
  await vendor.getByRole('button', { name: 'Allow' }).click();
  await button(page, 'Got it').click();
  await expect(page.getByText(/^Last sync: \w+ \d+, \d{4}$/)).toBeVisible();
  await expect(page.getByText('Your daily average')).toBeVisible();
  expect(callbacks).toEqual(['fetch']);
  expect(customizationOf(backend.patient('eli')).dexcomToken).toEqual({ tokenStatus: 'VALID' });
});

test('a day of the sensor: colours, gaps, and the value under the finger', async ({ page }) => {
  await signIn(page, { username: 'dana' });
  await page.getByTestId('cgmHomeCard').click();
  await page.getByRole('tab', { name: '24h' }).click();
  const curve = page.getByTestId('cgmCurve').last();
  await expect(curve.locator('polyline[stroke=red]')).not.toHaveCount(0);
  await expect(curve.locator('polyline[stroke=orange]')).not.toHaveCount(0);
  const pieces = await curve
    .locator('polyline')
    .evaluateAll((lines) => lines.map((line) => line.getAttribute('points')?.split(' ') ?? []));
  expect(pieces.some((points, index) => index > 0 && points[0] !== pieces[index - 1].at(-1))).toBe(true);
  await expect(page.getByText('Goal: ≥ 75%')).toBeVisible();

  const [x] = ((await curve.locator('polyline[stroke=red]').first().getAttribute('points')) ?? '').split(',');
  const value = page.getByTestId('cgmValue').last();
  await curve.hover({ position: { x: Number(x), y: 50 } });
  await page.mouse.down();
  await expect(value).toContainText(/^\d:\d\dAM[4-8]\d mg\/dL/);
  await page.mouse.up();
  await expect(value).toContainText('ago');
});

test('without a network the last value keeps growing older', async ({ page }) => {
  await page.clock.install();
  await signIn(page, { username: 'dana' });
  const card = page.getByTestId('cgmHomeCard');
  await expect(card).toContainText(/(seconds|mins?) ago/);
  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByTestId('ID_HEALTH_CGM_SUMMARY').first()).toContainText(/(seconds|mins?) ago/);
  await page.getByTestId('ID_HOME').click();
  await goOffline(page);
  await page.clock.fastForward('02:10:00');
  await expect(card).toContainText('2 hours ago');
  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByTestId('ID_HEALTH_CGM_SUMMARY').first()).toContainText('2 hours ago');
});
