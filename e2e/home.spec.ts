import { expect, measure, signIn, startFromHome, submitSignIn, test, withoutHints } from './support';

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
