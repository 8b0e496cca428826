/*
 * Covers exercise tracking, from switching it on to the charts, with a simulated health platform
 * on the page's side and the local back end on the other. `play` changes what the platform
 * reports, the page is then opened again or restarted, and the tests compare its figures with the
 * readings and goals in the back end. Those lists are read directly, so an expected value comes
 * from the stored data wherever it depends on the patient's history.
 */
import type { Page } from '@playwright/test';
import { goalsOf } from '../local-backend/domains/programmes';
import { readingsOf } from '../local-backend/readings';
import { type Backend, button, expect, expectPassing, heading, play, restart, signIn, test } from './support';

/**
 * Gives a new list at each call but the same reading objects, so a reading taken from it earlier
 * still shows later changes to its steps.
 */
const daysOf = (backend: Backend, username: string) =>
  readingsOf(backend.patient(username)).list.filter(({ type }) => type === 'EXERCISE');

async function press(page: Page, ...names: string[]) {
  for (const name of names) await button(page, name).click();
}

async function openExercise(page: Page) {
  await page.getByTestId('ID_HEALTH').click();
  await page.getByTestId('ID_HEALTH_EXERCISE_SUMMARY').click();
  await expect(heading(page, 'Highlights')).toBeVisible();
}

async function openTracking(page: Page) {
  await page.getByTestId('ID_SETTINGS').click();
  await page.getByText('Exercise Tracking').click();
}

test('the wizard switches tracking on only when the clinic has it; steps go up from that day, and count on past a failure', async ({
  page,
  backend,
}) => {
  await signIn(page, { username: 'wendy' });
  await press(page, 'Activate', 'Not now', 'Activate Now', 'Accept', 'Connect');
  const field = page.getByTestId('ID_EXERCISE_ENTER_GOAL');
  // A goal below the minimum is raised to it, here from 12 to 150. From 2,000, one Increase gives
  // 2,250 a day, which is 7 × 2,250 = 15,750 a week.
  await field.fill('12');
  await expect(field).toHaveValue('150');
  await field.fill('2000');
  await press(page, 'Increase');
  await expect(page.getByText('(15,750 steps/week)')).toBeVisible();

  // The first attempt to save the goal fails. The goal typed must stay in the field, and no steps
  // may be sent until the second attempt succeeds.
  backend.faults.add({ kind: 'refuse', path: 'exercise-goal', times: 1 });
  await press(page, 'Next', 'OK');
  await expect(field).toHaveValue('2,250');
  expect(daysOf(backend, 'wendy')).toEqual([]);
  await expectPassing(page, 'You are all set!', () => press(page, 'Next'));
  expect(goalsOf(backend.patient('wendy'))).toMatchObject([{ target: 15_750, activated: true }]);
  await expect.poll(() => daysOf(backend, 'wendy')).toHaveLength(1);
  const [today] = daysOf(backend, 'wendy');
  expect(new Date(today.date).toDateString()).toBe(new Date().toDateString());
  const before = today.steps?.value ?? 0;

  await expect(page.getByText('You are all set!')).toBeHidden();
  await play(page, 'steps: a brisk walk');
  await restart(page);
  // The walk is added to the day's existing reading, which is why `today` can be polled and the
  // number of days stays at one.
  await expect.poll(() => today.steps?.value).toBeGreaterThanOrEqual(before + 2500);
  expect(daysOf(backend, 'wendy')).toHaveLength(1);
  await openExercise(page);
  await expect(page.getByTestId('steps-bar')).toHaveCount(1);
  await page.getByRole('tab', { name: 'History' }).click();
  await expect(page.getByRole('listitem')).toHaveText([/^Today/]);
  await expect(page.getByRole('img', { name: 'Goal Met' })).toBeVisible();

  // Leaving the screen and opening it again makes the app read the platform once more.
  const reopen = async () => {
    await press(page, 'Go back');
    await openExercise(page);
  };
  // The walk is made while the platform fails, so the stored count must stay below 20,000. Once
  // the failure is lifted, the walk shows up after all: with a single day the average is that
  // day's count, in the twenty or thirty thousands.
  await play(page, { healthPlatform: 'fails', walk: 20_000 });
  await reopen();
  await expect(page.getByTestId('steps-bar')).toHaveCount(1);
  expect(today.steps?.value).toBeLessThan(20_000);
  await play(page, {});
  await reopen();
  await expect(page.getByTestId('average-steps')).toHaveText(/^[23]\d,\d{3}$/);
});

test('a health platform that refuses leaves tracking off', async ({ page, backend }) => {
  await signIn(page, { username: 'james' });
  await openTracking(page);
  await play(page, 'steps: refused');
  await page.getByRole('switch').click();
  await press(page, 'Accept', 'Connect');
  await expect(heading(page, 'We failed to access Apple Health data')).toBeVisible();
  await press(page, 'Got it');
  await expect(page.getByRole('switch')).not.toBeChecked();
  // Without access to the steps no goal may be stored either, not even an inactive one.
  expect(goalsOf(backend.patient('james'))).toEqual([]);
});

test('the summary shows all four periods; the goal is changed; connecting anew brings the missing days', async ({
  page,
  backend,
}) => {
  const goals = goalsOf(backend.patient('walter'));
  // Start of the day that many days ago, in local time. `midnight(-1)` is the start of tomorrow,
  // so as an excluded upper end it takes in all of today.
  const midnight = (daysAgo: number) => new Date(Date.now() - daysAgo * 86_400_000).setHours(0, 0, 0, 0);
  const periods = {
    '2 Ws': [midnight(14), midnight(-1)],
    '1 M': [midnight(31), midnight(-1)],
    '3 Ms': [midnight(91 + new Date().getDay()), midnight(-1)],
    '1 Y': [0, new Date(midnight(0)).setDate(16)],
  };
  // His last phone fell silent three days ago, and this one may not read steps yet.
  const { list } = readingsOf(backend.patient('walter'));
  // Changes the back end's list in place, since a filtered copy would leave its data as they were.
  // The filter runs before the splice empties the list. Gone are today, yesterday and the day
  // before.
  list.splice(0, list.length, ...list.filter(({ date }) => date < midnight(2)));
  const missing = () => daysOf(backend, 'walter').filter(({ date }) => date > midnight(2));
  await signIn(page, { username: 'walter' });
  await openExercise(page);
  for (const [name, [from, until]] of Object.entries(periods)) {
    await page.getByRole('tab', { name }).click();
    // Days outside the period yield an empty list and vanish, while a day without a step count
    // stays as 0 and lowers the average. The sum below has no starting value, so each period needs
    // at least one day.
    const steps = daysOf(backend, 'walter').flatMap(({ date, steps }) =>
      date >= from && date < until ? (steps?.value ?? 0) : [],
    );
    await expect(page.getByTestId('steps-bar')).toHaveCount(steps.length);
    const average = Math.round(steps.reduce((sum, each) => sum + each) / steps.length);
    await expect(page.getByTestId('average-steps')).toHaveText(average.toLocaleString('en-US'));
  }

  // One Decrease leads to 33,250 a week, which is 4,750 a day.
  await press(page, 'Tap to set a new goal', 'Edit', 'Decrease', 'Save');
  await expect(page.getByText('33,250', { exact: true })).toBeVisible();
  await expect.poll(() => goals.at(-1)).toMatchObject({ target: 33_250, activated: true });

  await restart(page);
  await openTracking(page);
  await page.getByRole('switch', { checked: true }).click();
  // Switching off keeps the target and only marks the goal as inactive, so connecting anew can go
  // on from it.
  await expect.poll(() => goals.at(-1)).toMatchObject({ target: 33_250, activated: false });
  expect(missing()).toEqual([]);
  await page.getByRole('switch', { checked: false }).click();
  await press(page, 'Accept', 'Connect', 'Next');
  // The three days cut out above come back once the platform is connected.
  await expect.poll(() => missing().length).toBeGreaterThanOrEqual(3);
  const dates = daysOf(backend, 'walter').map(({ date }) => new Date(date).toDateString());
  // A set drops repeated dates, so equal sizes mean that no day was stored twice when the gap was
  // filled.
  expect(new Set(dates).size).toBe(dates.length);
});
