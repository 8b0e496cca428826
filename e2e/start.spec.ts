import type { Page } from '@playwright/test';
import { LOADING_SCREEN_TIME } from '../src/app/loadingTime';
import { button, expect, measure, signIn, test, untilAnswered } from './support';

const startButton = (page: Page) => page.locator('[data-testid*=HOME_START_]').first();

/** Starts the app again, up to a home tab that is drawn behind the loading screen. Gives what ends that screen's time. */
async function restartAndHold(page: Page) {
  await page.addInitScript((time) => {
    const setTimer = window.setTimeout;
    const held = (work: () => void, milliseconds?: number) => {
      if (milliseconds !== time) return setTimer(work, milliseconds);
      window.setTimeout = setTimer;
      addEventListener('time-is-up', work);
    };
    Object.assign(window, { setTimeout: held });
  }, LOADING_SCREEN_TIME);
  await page.goto('/');
  await expect(startButton(page)).toBeAttached();
  return () => page.evaluate(() => dispatchEvent(new Event('time-is-up')));
}

test.beforeEach(async ({ page }) => {
  await signIn(page);
  await expect(startButton(page)).toBeVisible();
  await untilAnswered(page);
});

test('the home tab that is drawn ahead shows nothing and asks nothing before its time', async ({ page }) => {
  const asked: string[] = [];
  page.on('request', (request) => request.url().includes('app-version-config') && asked.push(request.url()));
  const endWait = await restartAndHold(page);
  await untilAnswered(page);
  await expect(page.getByTestId('loading')).toBeVisible();
  await expect(startButton(page)).toBeHidden();
  expect(asked).toEqual([]);

  await endWait();
  await expect(startButton(page)).toBeVisible();
  await expect.poll(() => asked).not.toEqual([]);
});

test('a patient who signs out during the loading screen stays signed out, and her home tab goes', async ({
  page,
  backend,
}) => {
  // The start sends the waiting reading, and so learns at once that the session is over.
  backend.faults.add({ kind: 'drop', path: 'insert-from-app' });
  await measure(page, 'healthy monitor');
  await button(page, 'Not yet').click();
  await page.getByText('Submit later').click();
  await untilAnswered(page);
  await page.goto('about:blank');
  backend.faults.clear();
  await page.request.post('/local/expire');
  const endWait = await restartAndHold(page);
  await button(page, 'Go To Sign in Page').click();
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();

  await endWait();
  await untilAnswered(page);
  await expect(startButton(page)).not.toBeAttached();
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
});
