import type { Page } from '@playwright/test';
import {
  expect,
  letPass,
  measure,
  openProfileTab,
  returnFromBackground,
  setVisibility,
  signIn,
  startFromHome,
  submitSignIn,
  test,
  untilAnswered,
  withoutHints,
} from './support';

test('a reading started from the home page brings the patient closer to the goal of the day', async ({ page }) => {
  await signIn(page, { username: 'james' });
  await expect(page.getByRole('heading', { name: /^Good \w+, James$/ })).toBeVisible();
  const goal = page.getByTestId('ID_HOME_TASK_BP');
  await expect(goal).toContainText('Tap to start');

  await measure(page, 'healthy monitor', startFromHome);
  await page.getByRole('button', { name: 'Not yet' }).click();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(goal).toContainText('Tap to see details');

  await goal.click();
  await expect(page.getByText('2 times per day')).toBeVisible();
  await expect(page.getByText('1/2')).toBeVisible();
  await page.getByTestId('ID_POPUP_CLOSE').click();
  await expect(page.getByText('1/2')).toBeHidden();
});

test('on a small phone the header of the simple layout makes way for the goals', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await withoutHints(page);
  await submitSignIn(page, 'edith');
  await expect(page.getByRole('button', { name: 'Call us' }).last()).toBeInViewport({ ratio: 1 });
  // Her own layout slides in over the usual one, which has the plus button.
  await expect(page.getByTestId('ID_PLUS')).not.toBeAttached();
  const goal = page.getByTestId('ID_HOME_TASK_BP');
  await goal.scrollIntoViewIfNeeded();
  await expect(goal).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('heading', { name: /Edith$/ })).toBeInViewport({ ratio: 1 });
});

/** What changes its look within a longer time than any picture of the app rests between two moves. */
const moving = (page: Page) =>
  page.evaluate(async () => {
    const moved = new Set<Node>();
    const observer = new MutationObserver((changes) => {
      for (const { target } of changes) moved.add(target);
    });
    observer.observe(document.body, { subtree: true, attributeFilter: ['style'] });
    await new Promise((resolve) => setTimeout(resolve, 3500));
    observer.disconnect();
    return moved.size;
  });

test('what moves on the home tab rests while another tab covers it, or the app is hidden', async ({ page }) => {
  await signIn(page);
  await untilAnswered(page);
  // The halo of the start button, and the gift.
  expect(await moving(page)).toBeGreaterThanOrEqual(2);
  await setVisibility(page, 'hidden');
  await expect.poll(() => moving(page)).toBe(0);
  await setVisibility(page, 'visible');
  await expect.poll(() => moving(page)).toBeGreaterThanOrEqual(2);
  await openProfileTab(page);
  await expect.poll(() => moving(page)).toBe(0);
});

const answer = (page: Page, ...names: string[]) =>
  names.reduce((before, name) => before.then(() => page.getByRole('button', { name }).click()), Promise.resolve());

const untilMidnight = (page: Page) => page.evaluate(() => new Date().setHours(24, 0, 0, 0) - Date.now());

test('an app that lives for days knows each new one: left open, put away and killed', async ({ page }) => {
  const greeting = page.getByRole('heading', { name: /^Good \w+, James$/ });
  const goal = page.getByTestId('ID_HOME_TASK_BP');
  const latest = page.getByTestId('ID_HEALTH_BP_SUMMARY');
  await signIn(page, { username: 'james' });
  await measure(page, 'healthy monitor', startFromHome);
  await answer(page, 'Not yet', 'Back to home page');
  await expect(goal).toContainText('Tap to see details');

  await page.getByTestId('ID_HEALTH').click();
  await expect(latest).toContainText(/\d:\d\d AM/);
  await page.getByTestId('ID_HOME').click();
  await letPass(page, (await untilMidnight(page)) - 6000);
  await returnFromBackground(page);
  await expect(greeting).toHaveText('Good Night, James');
  // Nobody touches the phone.
  await expect(greeting).toHaveText('Good Morning, James');
  await expect(goal).toContainText('Tap to start');
  await page.getByTestId('ID_HEALTH').click();
  await expect(latest).toContainText('12/16/2026');
  await page.getByTestId('ID_HOME').click();

  // Only the day's first reading asks about the medication.
  for (const questions of [['Not yet'], []]) {
    await startFromHome(page);
    await answer(page, 'START MEASUREMENT', ...questions, 'Back to home page');
  }
  // The app ends in the second in which the reached goal shows its check mark.
  await page.waitForFunction(() => /animating\W+false/.test(JSON.stringify(localStorage)));
  await page.reload();
  // After three readings the app asks to be rated.
  await answer(page, 'Cancel');
  await page.getByTestId('ID_HEALTH').click();
  await expect(latest).toContainText(/\d:\d\d AM/);
  await setVisibility(page, 'hidden');
  await letPass(page, 18 * 3_600_000 + (await untilMidnight(page)));
  await setVisibility(page, 'visible');
  await expect(latest).toContainText('12/17/2026');
  await page.getByTestId('ID_HOME').click();
  await expect(greeting).toHaveText('Good Evening, James');
  await expect(goal).toContainText('Tap to start');
});
