/*
 * Tests how the app starts, is held, resumes and shares the browser with a second tab. Before each
 * test a patient signs in and the home tab settles, so a test begins with a stored session and no
 * open requests. Several tests then start the app again through `restartAndHold`, which stops the
 * clock of the loading screen until the test lets it run. That makes the time between drawing the
 * home tab and showing it long enough to look at.
 */
import type { Page } from '@playwright/test';
import { readingsOf } from '../local-backend/readings';
import { LOADING_SCREEN_TIME } from '../src/app/loadingTime';
import {
  button,
  expect,
  goOffline,
  heading,
  measure,
  restart,
  returnFromBackground,
  signIn,
  test,
  untilAnswered,
} from './support';

const startButton = (page: Page) => page.locator('[data-testid*=HOME_START_]').first();

/** Starts the app again, up to a home tab that is drawn behind the loading screen. Gives what ends that screen's time. */
async function restartAndHold(page: Page) {
  // The script runs in the page before the app's own code, and gets the time as an argument
  // because it can't see this module. The first timer set for exactly that time is kept back until
  // the event comes. The real `setTimeout` is then put back, so later timers run as usual, even
  // with the same delay.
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
  // Attached, not visible: the button is in the page already but still covered.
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
  // Gives the hidden tab the chance to send its requests, so that the empty list below means
  // something.
  await untilAnswered(page);
  await expect(page.getByTestId('loading')).toBeVisible();
  await expect(startButton(page)).toBeHidden();
  expect(asked).toEqual([]);

  await endWait();
  await expect(startButton(page)).toBeVisible();
  await expect.poll(() => asked).not.toEqual([]);
});

test('a tab that is hidden before it has drawn a frame loads all the same', async ({ page }) => {
  const endWait = await restartAndHold(page);
  // No frame callback runs from here on, as in a hidden tab. It has to follow the restart, since a
  // new page load would bring the real function back.
  await page.evaluate(() => Object.assign(window, { requestAnimationFrame: () => 0 }));
  const asked = page.waitForRequest(/measurement/);
  await endWait();
  await asked;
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
  // Leaves the app before the fault is cleared and the session ended, so that no running page can
  // send the reading or notice the expiry early.
  await page.goto('about:blank');
  backend.faults.clear();
  await page.request.post('/local/expire');
  const endWait = await restartAndHold(page);
  await button(page, 'Go To Sign in Page').click();
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();

  // The loading time runs out only after the sign-out, and must not bring the home tab back.
  await endWait();
  await untilAnswered(page);
  await expect(startButton(page)).not.toBeAttached();
  await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
});

test('the app goes on after it was held, though it was started anew meanwhile', async ({ page, backend }) => {
  const held = heading(page, 'Please move to the new Halvora app');
  await backend.move('new-app-hold');
  await returnFromBackground(page);
  await expect(held).toBeVisible();
  await untilAnswered(page);
  // The start asks whether the hold still stands.
  await Promise.all([page.waitForResponse(/server-info/), page.reload()]);
  await expect(held).toBeVisible();
  await untilAnswered(page);

  await backend.move('new-app-lift');
  await restart(page);
  await expect(startButton(page)).toBeVisible();
});

test('one tab at a time has the app, and another goes on with what waits there', async ({ page, context, backend }) => {
  // This is the back end's own list, which grows as readings arrive, so the length beforehand is
  // kept as a number.
  const readings = readingsOf(backend.patient('maria')).list;
  const before = readings.length;
  const elsewhere = (tab: Page) => heading(tab, 'Halvora is open in another tab');
  const goOnIn = (tab: Page) => button(tab, 'Use Halvora here').click();

  // It begins with the first one's session, like a duplicate.
  const [other] = await Promise.all([context.waitForEvent('page'), page.evaluate(() => void open('/'))]);
  await expect(elsewhere(other)).toBeVisible();
  await goOffline(page);
  await measure(page, 'healthy monitor');
  await button(page, 'Not yet').click();

  await goOnIn(other);
  await expect(startButton(other)).toBeVisible();
  await expect(elsewhere(page)).toBeVisible();
  // Off line the first tab can't take the app back, so the other one keeps it.
  await goOnIn(page);
  await expect(page.getByText('No Internet Connection')).toBeVisible();
  await expect(startButton(other)).toBeVisible();

  await context.setOffline(false);
  // The first tab gave up the app before its reading was sent, so it is the other tab that
  // delivers it. The count after the last restart shows that it isn't sent twice.
  await expect.poll(() => readings.length).toBe(before + 1);
  await goOnIn(page);
  await expect(startButton(page)).toBeVisible();
  await expect(elsewhere(other)).toBeVisible();
  await restart(page);
  expect(readings).toHaveLength(before + 1);
});

test('a browser that refuses all storage is named as the trouble', async ({ page }) => {
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Access is denied for this document', 'SecurityError');
    };
    // Reading the property is what throws, so even a check whether storage exists fails. The lock
    // request rejects its promise instead of throwing at the call.
    Object.defineProperty(window, 'localStorage', { get: refuse });
    navigator.locks.request = async () => refuse();
  });
  // An init script takes effect with the next page load.
  await page.reload();
  await expect(heading(page, 'Halvora can’t store anything in this browser')).toBeVisible();
  await expect(page.getByRole('button')).toHaveCount(0);
});
