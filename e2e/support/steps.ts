import { type APIRequestContext, expect, type Page } from '@playwright/test';
import { DEMO_PASSWORD } from '../../local-backend/patients';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
export const goBack = (page: Page) => button(page, 'Go back').last().click();

/** The hints that cover the app on its first start. */
const HINTS = ['symptom_log_plus_tooltip_shown', 'symptom_tracker_tab_tooltip_shown'];

export const withoutHints = (page: Page) =>
  page.addInitScript((keys) => {
    // A frame without an origin has no storage.
    if (origin !== 'null') for (const key of keys) localStorage.setItem(key, 'true');
  }, HINTS);

/** Before a sign-in: the app will talk to the older back end, as after `halvora.olderBackEnd()` in the console. */
export const withOlderBackEnd = (page: Page) =>
  page.addInitScript(() => origin !== 'null' && localStorage.setItem('halvora-older-back-end', 'true'));

/** Opens the app and signs the demo patient in. The hints of a first start stay away unless a test is about them. */
export async function signIn(page: Page, { username = 'maria', password = DEMO_PASSWORD, hints = false } = {}) {
  if (!hints) await withoutHints(page);
  await submitSignIn(page, username, password);
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
}

/** Opens the app and sends the sign-in form, wherever that leads. It doesn't wait for the pages to slide in. */
export async function submitSignIn(page: Page, username: string, password = DEMO_PASSWORD) {
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').dispatchEvent('click');
  await page.getByTestId('ID_TXT_SWITCH_PW').dispatchEvent('click');
  await page.getByTestId('ID_EDIT_USER_NAME').fill(username);
  await page.getByTestId('ID_EDIT_PW').fill(password);
  await page.getByRole('checkbox').first().dispatchEvent('click');
  await page.getByTestId('ID_BTN_LOGIN').dispatchEvent('click');
}

/** Signs in on a phone whose last patient used a password. */
export async function signInNext(page: Page, username: string) {
  await page.getByTestId('ID_WT_LOGIN').click();
  await page.getByTestId('ID_EDIT_USER_NAME').fill(username);
  await page.getByTestId('ID_EDIT_PW').fill(DEMO_PASSWORD);
  await page.getByRole('checkbox').click();
  await page.getByTestId('ID_BTN_LOGIN').click();
}

export async function signOut(page: Page) {
  await page.getByTestId('ID_SETTINGS').click();
  await page.getByTestId('ID_PROFILE_USER').click();
  await page.getByTestId('ID_BTN_LOGOUT').click();
  await button(page, 'Logout').click();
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
  const login = await request.post('/v1/hv/auth/login', { data: { usernameOrEmail, password: DEMO_PASSWORD } });
  const { sessionToken } = (await login.json()).data;
  const answer = await request.post('/v1/hv/measurement/search', {
    headers: { 'x-session-token': sessionToken },
    data: { filter: { type: 'BP' }, pageInfo: { size: 1, sort: [{ direction: 'DESC' }] } },
  });
  return (await answer.json()).data.content[0];
}
