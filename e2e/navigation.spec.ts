import { expect, restart, signIn, startReading, test, untilStarted } from './support';

const selected = { selected: true };

test('the tabs, the plus menu, and a page and back', async ({ page }) => {
  await signIn(page);
  await expect(page.getByRole('tab', selected)).toHaveAccessibleName('LA_HOME');

  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByRole('heading', { name: 'Health', exact: true })).toBeVisible();
  await page.getByTestId('ID_SETTINGS').click();
  await expect(page.getByRole('heading', { name: 'Profile' })).toBeVisible();

  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId('ID_PLUS_CLOSE').click();
  await expect(page.getByTestId('ID_PLUS_CHAT')).toBeHidden();

  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId('ID_PLUS_TESTING_PLAN').click();
  await expect(page.getByRole('heading', { name: 'Vitals Guide' })).toBeVisible();
  await expect(page.getByTestId('ID_PLUS_CHAT')).toBeHidden();
  await page.getByLabel('Go back').click();
  await expect(page.getByRole('tab', selected)).toHaveAccessibleName('LA_SETTINGS');
});

test('the Tab key visits what a tutorial shows, and turns none of its slides', async ({ page }) => {
  await signIn(page);
  await startReading(page, 'BP');
  const skip = page.getByText('Skip Tutorial');
  await expect(skip).toBeVisible();
  const visited: (string | null)[] = [];
  for (let press = 0; press < 6; press += 1) {
    await page.keyboard.press('Tab');
    visited.push(await page.evaluate(() => document.activeElement?.textContent ?? null));
  }
  expect(visited).toContain('Skip Tutorial');
  expect(visited).not.toContain('Start Measurement');
  await expect(skip).toBeVisible();
});

test('the hint of a first start goes with one tap, which does nothing else', async ({ page }) => {
  await signIn(page, { hints: true });
  await page.getByTestId('hint').click();
  await expect(page.getByTestId('hint')).toBeHidden();
  await expect(page.getByRole('tab', selected)).toHaveAccessibleName('LA_HOME');
  await restart(page);
  await expect(page.getByTestId('hint')).toBeHidden();
});

test('a push from the browser console reaches the app, also one that starts it', async ({ page }) => {
  const received: string[] = [];
  page.on('console', (message) => received.push(message.text()));
  await signIn(page);
  const started = page.waitForEvent('load');
  await page.evaluate(() => simulatedPush?.startWith({ data: { title: 'notifyVisitListChanged' } }));
  await started;
  await untilStarted(page);
  await expect.poll(() => received).toContain('notification handled UIBackgroundFetchResultNoData');
});

test('an error in a screen shows a way out, which starts the app anew', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
  // No screen can be drawn without its text sizes.
  await page.evaluate(() => localStorage.setItem('halvora:functionality', '{"fontStyle":{}}'));
  await page.reload();
  await expect(page.getByText('Something went wrong!')).toBeVisible();
  await page.evaluate(() => localStorage.clear());
  await page.getByRole('button', { name: 'Restart' }).click();
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
});
