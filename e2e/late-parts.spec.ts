import type { Page } from '@playwright/test';
import { button, expect, goOffline, latestPressureOf, measure, signIn, test } from './support';
import { METRO } from './support/metro';

test.skip(Boolean(METRO), 'Only an export has files that come late.');

const AREAS = ['chat', 'health', 'carePlan', 'settings', 'education', 'rewards', 'onboarding'];
/** The workbook's packer goes by the name of its build. */
const LIBRARIES = { workbook: 'browser', pdfWriter: 'pdfmake', pdfReader: 'pdf', graphql: 'graphqlEngine' };

const nameOf = (url: string) => /\/js\/web\/(.+)-\w{32}\.js$/.exec(url)?.[1] ?? '';

/** The scripts that have come so far. Those among `withheld` fail, as they would without a network. */
async function watchScripts(page: Page, withheld = new Set<string>()) {
  const arrived: string[] = [];
  const refused: string[] = [];
  page.on('requestfinished', (request) => arrived.push(nameOf(request.url())));
  page.on('requestfailed', (request) => refused.push(nameOf(request.url())));
  await page.route('**/js/web/*.js', (route) =>
    withheld.has(nameOf(route.request().url())) ? route.abort() : route.continue(),
  );
  return { arrived, refused };
}

test('areas come by themselves after the home tab and open off line; libraries come when needed', async ({
  page,
  context,
}) => {
  const withheld = new Set([LIBRARIES.pdfWriter]);
  const { arrived } = await watchScripts(page, withheld);
  await signIn(page);
  await expect.poll(() => arrived).toEqual(expect.arrayContaining([...AREAS, 'jsQR']));
  expect(arrived.filter((name) => [...Object.values(LIBRARIES), 'pubnub', 'es'].includes(name))).toEqual([]);

  await goOffline(page);
  await page.getByTestId('ID_SETTINGS').click();
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeVisible();
  await context.setOffline(false);

  await page.getByTestId('ID_HEALTH').click();
  await button(page, 'Export').click();
  await page.getByRole('checkbox', { name: 'Weight' }).click();
  await button(page, 'Next').click();
  await page.getByRole('radio', { name: 'All results' }).click();
  await Promise.all([page.waitForEvent('download'), button(page, 'Export').last().click()]);
  expect(arrived).toContain(LIBRARIES.workbook);

  await button(page, 'Back to Health page').click();
  await page.getByTestId('ID_SETTINGS').click();
  await page.getByRole('button', { name: 'My Care Plan' }).click();
  const retry = button(page, 'Loading failed, tap to refresh');
  await retry.waitFor();
  withheld.clear();
  await retry.click();
  await expect(page.getByText(/CARE PLAN/)).toBeAttached();
  expect(arrived).toEqual(expect.arrayContaining([LIBRARIES.pdfWriter, LIBRARIES.pdfReader]));
});

test('without any area a critical reading is taken, judged and kept; a waiting screen opens by itself', async ({
  page,
  context,
  request,
}) => {
  const withheld = new Set(AREAS);
  await watchScripts(page, withheld);
  await signIn(page);
  await goOffline(page);
  await measure(page, { bloodPressure: { systolic: 191, diastolic: 124, heartRate: 80 } });
  await button(page, 'Yes').click();
  await page.getByRole('checkbox', { name: 'No, I feel fine' }).click();
  for (const name of ['Submit', 'Got it', 'Back to home page']) await page.getByRole('button', { name }).click();

  await page.getByTestId('ID_SETTINGS').click();
  await expect(page.getByText('Please connect to the internet and try again.')).toBeVisible();
  withheld.clear();
  await context.setOffline(false);
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeVisible();
  await expect.poll(async () => (await latestPressureOf('maria', request)).systolic_blood_pressure.value).toBe(191);
});

test('the slices start without the shared part, and the app is drawn once that has come', async ({ page }) => {
  const withheld = new Set(['__common']);
  const { refused } = await watchScripts(page, withheld);
  await page.goto('/');
  await expect.poll(() => refused.filter((each) => each === '__common').length).toBeGreaterThan(1);
  await expect.poll(() => page.evaluate(() => localStorage['halvora:auth'])).toBeDefined();
  withheld.clear();
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
});

test('a start that loses the network goes on when it is back', async ({ page }) => {
  const withheld = new Set(['en', 'modes']);
  const { refused } = await watchScripts(page, withheld);
  await page.goto('/');
  for (const name of [...withheld]) {
    await expect.poll(() => refused.filter((each) => each === name).length).toBeGreaterThan(name === 'en' ? 3 : 1);
    await expect(page.getByTestId('loading')).toBeVisible();
    withheld.delete(name);
  }
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
});
