import { type APIRequestContext, expect, type Page } from '@playwright/test';

/** The hints that cover the app on its first start. */
const HINTS = ['symptom_log_plus_tooltip_shown', 'symptom_tracker_tab_tooltip_shown'];

/** Opens the app and signs the demo patient in. The hints of a first start stay away unless a test is about them. */
export async function signIn(page: Page, { username = 'maria', password = 'halvora-demo', hints = false } = {}) {
  if (!hints) {
    await page.addInitScript((keys) => {
      for (const key of keys) localStorage.setItem(key, 'true');
    }, HINTS);
  }
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').click();
  await page.getByTestId('ID_TXT_SWITCH_PW').click();
  await page.getByTestId('ID_EDIT_USER_NAME').fill(username);
  await page.getByTestId('ID_EDIT_PW').fill(password);
  await page.getByRole('checkbox').first().click();
  await page.getByTestId('ID_BTN_LOGIN').click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible({ timeout: 15_000 });
}

async function startFromMenu(page: Page) {
  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId('ID_PLUS_BP').click();
}

/** Takes a reading with the simulated monitor, which a patient without one adds first. */
export async function measure(
  page: Page,
  scene: Parameters<NonNullable<typeof halvora>['scene']>[0],
  start = startFromMenu,
) {
  await page.evaluate((chosen) => {
    halvora?.scene(chosen);
    halvora?.speed(10);
  }, scene);
  await start(page);
  const add = page.getByRole('button', { name: 'Add Device' });
  const skip = page.getByRole('button', { name: 'Skip Tutorial' });
  await add.or(skip).waitFor();
  if (await add.isVisible()) await add.click();
  await skip.click();
  await page.getByRole('button', { name: 'Explore by myself' }).click();
  await page.getByRole('button', { name: 'START MEASUREMENT' }).click();
}

/** The blood pressure that the back end got last, as it holds it for the care team. */
export async function latestPressureOf(usernameOrEmail: string, request: APIRequestContext) {
  const login = await request.post('/v1/hv/auth/login', { data: { usernameOrEmail, password: 'halvora-demo' } });
  const { sessionToken } = (await login.json()).data;
  const answer = await request.post('/v1/hv/measurement/search', {
    headers: { 'x-session-token': sessionToken },
    data: { filter: { type: 'BP' }, pageInfo: { size: 1, sort: [{ direction: 'DESC' }] } },
  });
  return (await answer.json()).data.content[0];
}
