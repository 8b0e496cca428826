import { type APIRequestContext, expect, type Page } from '@playwright/test';
import { DEMO_PASSWORD } from '../../local-backend/patients';
import type { ReadingType } from '../../local-backend/readings';
import type { BareRoute } from '../../src/navigation/routes';
import { untilAnswered, untilIdle } from './waits';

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

/** The tabs show, and the app has what it loads at its start. */
export async function untilStarted(page: Page) {
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
  await untilAnswered(page);
}

/** Opens the app and signs the demo patient in. The hints of a first start stay away unless a test is about them. */
export async function signIn(page: Page, { username = 'maria', password = DEMO_PASSWORD, hints = false } = {}) {
  if (!hints) await withoutHints(page);
  await submitSignIn(page, username, password);
  await untilStarted(page);
}

/** Starts a signed-in patient's app anew, and cuts off nothing that is on its way. */
export async function restart(page: Page) {
  await untilAnswered(page);
  await page.reload();
  await untilStarted(page);
}

/** The network goes while nothing is on its way, and the app has heard of it. */
export async function goOffline(page: Page) {
  await untilAnswered(page);
  await page.context().setOffline(true);
  await page.waitForFunction(() => !navigator.onLine);
  await untilIdle(page);
}

export const setVisibility = (page: Page, ...states: DocumentVisibilityState[]) =>
  page.evaluate((values) => {
    for (const value of values) {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  }, states);

export const returnFromBackground = (page: Page) => setVisibility(page, 'hidden', 'visible');

export async function openProfileTab(page: Page) {
  await page.getByTestId('ID_SETTINGS').click();
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeVisible();
}

/** No row of the app leads to some pages: messages of the programme do, which name their route. */
export const openRoute = (page: Page, route: BareRoute) => page.evaluate((name) => halvora?.open?.(name), route);

/** A camera's preview or a film has begun. */
export const untilVideoRuns = (page: Page) =>
  page.waitForFunction(() => [...document.querySelectorAll('video')].some(({ currentTime }) => currentTime > 0));

export async function shoot(page: Page) {
  await untilVideoRuns(page);
  await button(page, 'Take a Photo').last().click();
}

export async function pickFromAlbum(page: Page, picture: string) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'Photo from Album').click()]);
  await chooser.setFiles(`local-backend/pictures/${picture}.png`);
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

export type Scene = Parameters<HalvoraConsole['scene']>[0];

export const play = (page: Page, scene: Scene, speed = 10) =>
  page.evaluate(
    (chosen) => {
      // A new scene plans its first step at the speed that it finds.
      halvora?.speed(chosen.speed);
      halvora?.scene(chosen.scene);
    },
    { scene, speed },
  );

export async function startReading(page: Page, group: ReadingType) {
  await page.getByTestId('ID_PLUS').click();
  await page.getByTestId(`ID_PLUS_${group}`).click();
}

export const startFromHome = (page: Page) => page.getByTestId('ID_HOME_START_BP').click();

/** From the start of a first blood pressure to its START button. A patient without a monitor adds one on the way. */
export async function prepareMonitor(page: Page) {
  const [add, skip] = [button(page, 'Add Device'), button(page, 'Skip Tutorial')];
  await add.or(skip).waitFor();
  if (await add.isVisible()) await add.click();
  await skip.click();
  await button(page, 'Explore by myself').click();
}

/** Takes a reading with the simulated monitor. */
export async function measure(page: Page, scene: Scene, start = (on: Page) => startReading(on, 'BP')) {
  await play(page, scene);
  await start(page);
  await prepareMonitor(page);
  await button(page, 'START MEASUREMENT').click();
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
