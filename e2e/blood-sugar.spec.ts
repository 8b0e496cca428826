import type { Page } from '@playwright/test';
import { readingsOf } from '../local-backend/readings';
import { button, expect, expectPassing, heading, play, signIn, startReading, test, untilVideoRuns } from './support';

async function answer(page: Page, doing: string, ...period: string[]) {
  await page.getByRole('checkbox', { name: doing }).click();
  await button(page, 'Next').click();
  for (const name of period) await page.getByRole('radio', { name, exact: true }).click();
  await button(page, 'Next').click();
}

test('the Bluetooth meter: from the tutorial over a used strip to the result and its timer', async ({
  page,
  backend,
}) => {
  const latest = () => readingsOf(backend.patient('sofia')).list.at(-1);
  await signIn(page, { username: 'sofia' });
  await play(page, 'QC6: no strip');
  const spoken = page.waitForResponse(/qc6_english_step_1/);
  await expectPassing(page, 'Device connected!', () => startReading(page, 'BG'));
  expect((await spoken).ok()).toBe(true);
  await button(page, 'Skip Tutorial').click();
  await button(page, 'Tips').click();
  // The two are one switch, which takes one tap in 300 ms.
  await button(page, 'Skip Tips').click({ delay: 300 });

  await play(page, 'QC6: used strip');
  await expect(page.getByText('Test strip might be used. Please insert a new test strip')).toBeVisible();
  await button(page, 'OK').click();
  await play(page, { glucose: 160 });
  await answer(page, 'Took Insulin', 'Lunch', 'After');
  await expect(page.getByText('NORMAL')).toBeVisible();

  await page.getByText('Time Period').click();
  await page.getByRole('radio', { name: 'Before', exact: true }).click();
  await button(page, 'Done').click();
  await expect(page.getByText('HIGH', { exact: true })).toBeVisible();
  await page.getByText('Mood and Symptoms').click();
  await page.getByRole('checkbox', { name: 'Thirsty' }).click();
  await button(page, 'Done').click();
  await page.getByText('Notes for myself').click();
  await page.getByRole('textbox').fill('Late breakfast');
  await button(page, 'Done').click();
  await expect.poll(latest).toMatchObject({
    deviceModel: 'QC6',
    mealType: 'LUNCH',
    beforeMeal: true,
    hadInsulin: true,
    moodTags: ['Thirsty'],
    user_notes: 'Late breakfast',
  });

  await button(page, 'Back to home page').click();
  await expect(heading(page, 'Expel the test strip with the ejector switch')).toBeVisible();
  await button(page, 'Got it').click();
  await button(page, 'Start Timer').click();
  await expect(page.getByText('01:59')).toBeVisible();
});

test('the jack meter opens its page wherever it is plugged in, and shows its video', async ({ page, backend }) => {
  await signIn(page, { username: 'ken' });
  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByTestId('ID_HEALTH_BG_LOGBOOK')).toBeVisible();
  await play(page, 'QA7: no strip, falls asleep', 2);
  await button(page, 'Explore by myself').click();
  await page.getByRole('button', { name: 'Tutorial' }).click();
  await untilVideoRuns(page);
  await button(page, 'Close').click();

  await play(page, 'QA7: no strip, falls asleep', 200);
  await expect(page.getByText('Glucose Meter in Sleep Mode')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('Re-insert Blood Glucose Meter')).toBeVisible();

  await play(page, 'QA7: connection fails');
  await button(page, 'How to handle this issue').click();
  await expect(page.locator('iframe[src*=faqs]')).toBeVisible();
  await page.goBack();

  const { list } = readingsOf(backend.patient('ken'));
  await play(page, 'QA7: low blood sugar');
  await page.getByRole('checkbox').first().waitFor();
  // She measures again before she answers.
  await play(page, { pluggedIn: true, glucose: 48 });
  await expect.poll(() => list).toMatchObject([{ deviceModel: 'QA7' }]);
  for (const value of ['65', '48']) {
    await answer(page, 'None of above applies', 'Before bed');
    await expect(page.getByText(value, { exact: true }).last()).toBeVisible();
    await button(page, 'OK').click();
    await button(page, 'Back to home page').click();
  }
  expect(list).toHaveLength(2);
});

test('by hand: the offer saves once, and its timer and notification outlast a closed app', async ({
  page,
  backend,
}) => {
  await page.clock.install();
  await signIn(page, { username: 'hana' });
  await startReading(page, 'BG');
  await page.getByTestId('ID_BG_SELECT_TIME_PERIOD').click();
  await page.getByTestId('ID_POP_BEFORE_DINNER').click();
  await page.getByTestId('ID_POP_SELECT').click();
  await expect(page.getByTestId('ID_POP_SELECT')).toBeHidden();
  const value = page.getByTestId('ID_BG_ENTER_BG');
  await value.clear();
  await value.pressSequentially('55,5');
  await expect(value).toHaveValue(/^55[.,]5$/);
  await page.getByTestId('ID_BG_SUBMIT').click();
  await button(page, 'Hours −').press('Escape');
  await button(page, 'Hours −').click();
  await button(page, 'Start Timer').dblclick();
  const stored = readingsOf(backend.patient('hana')).list;
  await expect.poll(() => stored).toMatchObject([{ manualInput: true, mealType: 'DINNER', beforeMeal: true }]);
  expect(stored).toMatchObject([{ blood_glucose: { value: expect.closeTo(56 / 18, 1) } }]);

  // The praise for a first reading comes up under the finger of the double tap, which doesn't count for it.
  await page.getByTestId('ID_POPUP_DONE').click();
  await expect(page.getByTestId('ID_POPUP_DONE')).toBeHidden();

  const pending = () => page.evaluate(() => Object.values(JSON.parse(localStorage.pendingLocalNotifications)));
  const reminder = { title: "Time’s up! ⏰ Let's check your blood sugar!" };
  await expect(page.getByText(/^59:\d\d$/)).toBeVisible();

  // A page of the same site that isn't the app.
  await page.goto('/pictures/meter.png');
  expect(await pending()).toMatchObject([reminder]);
  await page.clock.fastForward('30:00');
  await page.goto('/');
  await expect(page.getByText(/^2[89]:\d\d$/)).toBeVisible();
  await page.clock.fastForward('30:00');
  await expect(page.getByText("It's time to check your blood sugar")).toBeVisible();
  expect(stored).toHaveLength(1);
});

test('the logbook: boxes of several readings, missed marks, and half a year by scrolling', async ({ page }) => {
  await signIn(page, { username: 'sofia' });
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_BG_LOGBOOK').click();
  const logbook = page.getByTestId('logbook');

  await logbook
    .getByRole('button', { name: /Before Breakfast: \d+, \d+/ })
    .first()
    .click();
  await page.getByRole('dialog').getByRole('button').nth(1).click();
  await expect(page.getByText('Range Goals')).toBeVisible();
  await page.goBack();
  await logbook.getByRole('button', { name: 'Missed Measurement' }).first().click();
  await expect(heading(page, 'Missed Measurement')).toBeVisible();
  await page.goBack();

  const oldest = new Date();
  oldest.setDate(oldest.getDate() - 179);
  const date = oldest.toLocaleDateString('en-US', { day: '2-digit', month: '2-digit', year: '2-digit' });
  await expect(async () => {
    await logbook.evaluate((list) => {
      list.scrollTop = list.scrollHeight;
    });
    expect(await logbook.getByText(date).count()).toBe(1);
  }).toPass({ intervals: [700] });

  await page.getByRole('tab', { name: 'LIST' }).click();
  await expect(page.getByText('Pre-meal')).toBeVisible();
});
