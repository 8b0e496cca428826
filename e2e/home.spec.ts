import type { Page } from '@playwright/test';
import {
  expect,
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

test('the tabs of an app that was left open know that a new day has begun', async ({ page }) => {
  await signIn(page, { username: 'james' });
  await expect(page.getByRole('heading', { name: 'Good Morning, James' })).toBeVisible();
  await measure(page, 'healthy monitor');
  await page.getByRole('button', { name: 'Not yet' }).click();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await page.getByTestId('ID_HEALTH').click();
  const card = page.getByTestId('ID_HEALTH_BP_SUMMARY');
  await expect(card).toContainText(/\d:\d\d AM/);

  await page.evaluate(() => {
    const now = Date.now;
    Date.now = () => now() + 34 * 3_600_000;
  });
  await returnFromBackground(page);
  await expect(card).toContainText('12/16/2026');
  await page.getByTestId('ID_HOME').click();
  await expect(page.getByRole('heading', { name: 'Good Evening, James' })).toBeVisible();
});
