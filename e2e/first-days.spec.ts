/*
 * Plays the first days of a patient: the time before enrolment, the onboarding, the consent form
 * and the guided tours. The tests act for both sides, with backend.move changing things at the
 * back end and deliverPushes bringing the news to the open page, so a move has to come before its
 * delivery. The helpers sign and startTutorial expect the app to be at a place where their first
 * button can be tapped. The tours go through walk, which checks a step before it leads on to the
 * next.
 */
import type { Page } from '@playwright/test';
import { consentsOf } from '../local-backend/domains/consent.ts';
import { visitsOf } from '../local-backend/domains/visits.ts';
import { button, expect, heading, signIn, submitSignIn, test, untilAnswered, withoutHints } from './support';
import { deliverPushes } from './support/pushes';
import { withTextSize } from './support/textSize';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });

/**
 * Needs the consent form to be open. The initials are typed key by key, so the field gets the same
 * key events as from a person.
 */
async function sign(page: Page, initials: string) {
  await button(page, 'Sign').click();
  await page.getByLabel('Please enter your initials below').pressSequentially(initials);
  await button(page, 'Submit').click();
}

/**
 * Goes through the settings tab, so it also serves to start a second tutorial after a first. The
 * name is the one in the list: "Exercise" taps "Start: Exercise".
 */
async function startTutorial(page: Page, name: string) {
  await page.getByTestId('ID_SETTINGS').click();
  await page.getByText('Onboarding Tutorials').click();
  await button(page, `Start: ${name}`).click();
}

test.describe('before enrolment', () => {
  // Granted beforehand, because the browser's own question about them is not part of the page and
  // could not be answered there.
  test.use({ permissions: ['camera', 'microphone'] });
  test.beforeEach(({ page }) => withoutHints(page));

  test('a patient joins her first visit, signs during it, and is led on once enrolled', async ({ page, backend }) => {
    const paula = backend.patient('paula');
    await submitSignIn(page, 'paula');
    await expect(heading(page, 'Hi, Paula')).toBeVisible();
    await expect(page.getByRole('heading', { name: /Pelbrook/ })).toBeVisible();
    await expect(page.getByText(/Your visit will start in [89] days/)).toBeVisible();

    await tab(page, 'History').click();
    await expect(page.getByText('[Finished]')).toHaveCount(1);
    await button(page, 'Schedule a new visit').click();
    await expect(page.getByText(/going to call \(\d{3}\)/)).toBeVisible();
    await button(page, 'Cancel').click();

    await tab(page, 'Home').click();
    await page.evaluate(() => halvora?.speed(10));
    await button(page, 'Start Video call').click();
    await expect(page.getByRole('region', { name: 'Simulated meeting' })).toBeVisible();
    // Polled, because the meeting can be on the screen before the back end has noted the check-in.
    await expect.poll(() => visitsOf(paula).list[1].checkInTime).not.toBeNull();

    await backend.move('enrolment-form', { patient: 'paula' });
    await deliverPushes(page, backend);
    await sign(page, 'PR');
    await button(page, 'Start my journey').click();
    // Read once and without a retry, so the signature has to be stored by the time that the
    // journey is started.
    expect(consentsOf(paula).current('DEFAULT')?.status).toBe('SIGNED');
    await expect(button(page, 'Resume')).toBeVisible();

    await backend.move('enrol', { patient: 'paula' });
    await deliverPushes(page, backend);
    await expect(page.getByText('Here is your monitoring schedule')).toBeVisible();
    // The Account tab belongs to the layout before enrolment, so its absence shows that the app
    // has changed over.
    await expect(tab(page, 'Account')).toBeHidden();
  });

  test('a programme that her signature has opened is there when she starts', async ({ page, backend }) => {
    await submitSignIn(page, 'linh');
    await expect(heading(page, 'Hi, Linh')).toBeVisible();
    await backend.move('enrolment-form', { patient: 'linh' });
    await deliverPushes(page, backend);
    await sign(page, 'LT');
    await expect(button(page, 'Start my journey')).toBeVisible();
    // Unlike in the test before, no push is delivered after this move: the app has to find the
    // enrolment by itself when she starts.
    await backend.move('enrol', { patient: 'linh' });
    await button(page, 'Start my journey').click();
    await expect(page.getByText('Here is your monitoring schedule')).toBeVisible();
  });

  test('without a visit she can change the language, which outlasts the restart, and sign out', async ({ page }) => {
    await submitSignIn(page, 'linh');
    await expect(page.getByText("You don't have any visit yet")).toBeVisible();
    await page.reload();
    await expect(page.getByText("You don't have any visit yet")).toBeVisible();
    await untilAnswered(page);
    await expect(heading(page, 'Pelbrook Family Clinic')).toBeVisible();
    await tab(page, 'Account').click();
    await expect(page.getByText('Jan 05, 1972')).toBeVisible();
    await expect(page.getByText('(555) 010-0003')).toBeVisible();
    await button(page, 'English').click();
    await page.getByRole('radio', { name: 'Español' }).click();

    await tab(page, 'Cuenta').click();
    await expect(button(page, 'Español')).toBeVisible();
    // The app speaks Spanish from here on, so the controls are found by tag and by position
    // instead of by their English names.
    await page.getByTestId('ID_BTN_LOGOUT').click();
    await page.getByRole('dialog').getByRole('button').last().click();
    await expect(page.getByTestId('ID_WT_LOGIN')).toBeVisible();
  });
});

test('the onboarding is skipped, taken up again where it stopped, and finished', async ({ page }) => {
  await signIn(page, { username: 'james' });
  await startTutorial(page, 'Program Overview');
  await page.getByRole('button', { name: /How to monitor my health/ }).click();
  await button(page, 'Scroll down').click();
  await button(page, 'Go back').click();
  await button(page, 'Skip for now').click();
  await button(page, 'Yes, skip for now').click();
  await button(page, 'Got it').click();
  await expect(heading(page, 'Hi, welcome to Halvora!')).toBeHidden();

  await startTutorial(page, 'Program Overview');
  // Shows that the first round was remembered although it was skipped.
  await expect(page.getByText('Good start, only 4 steps left')).toBeVisible();
  await page.getByRole('button', { name: /Get support from your team/ }).click();
  await button(page, 'Next').click();
  await dialog(page, 'Make virtual visit').getByRole('button').last().click();
  await button(page, 'Next').click();
  await expect(heading(page, 'About Halvora')).toBeVisible();
  // Waiting for each heading keeps the next tap from landing on the page that is about to leave.
  for (const title of ['How to track your progress?', 'Improve health by learning']) {
    await button(page, 'Next').click();
    await expect(heading(page, title)).toBeVisible();
  }
  await button(page, 'Next').click();
  await dialog(page, 'Good to go!').getByRole('button', { name: 'Next' }).click();
  await expect(page.getByText('Here is your monitoring schedule')).toBeVisible();
});

test('a consent form that comes during the onboarding is put off, and signed from the first page', async ({
  page,
  backend,
}) => {
  await signIn(page, { username: 'james' });
  await startTutorial(page, 'Program Overview');
  await backend.move('enrolment-form', { patient: 'james' });
  await deliverPushes(page, backend);
  // Closing the form does not settle the matter: a second question has to be answered before the
  // onboarding goes on.
  await dialog(page, 'Enrollment Consent').getByRole('button', { name: 'Close' }).click();
  await button(page, 'Got it, I’ll Sign It Later').click();
  await page.getByRole('button', { name: /What is the program/ }).click();
  await page.getByRole('link', { name: 'Tap here to sign' }).click();
  await sign(page, 'JC');
  await button(page, 'Start my journey').click();
  await expect(heading(page, 'About Halvora')).toBeVisible();
  // The link has to go once the form is signed, or she would be asked again.
  await expect(page.getByText('Tap here to sign')).toBeHidden();
});

/** The bubble is seen whole, beside its spot, and the pointer reaches from one to the other. */
async function expectPointing(page: Page, words: string, spotText: string) {
  // These are locators, looked up afresh at each use, so a bubble that is redrawn between two
  // checks is still found.
  const [bubble, pointer, spot] = ['bubble', 'pointer', 'spot'].map((part) => page.getByTestId(`tour-${part}`));
  await expect(bubble).toContainText(words);
  await expect(spot).toContainText(spotText);
  await expect(bubble).toBeInViewport({ ratio: 0.99 });
  // Measures anew on each try, because the parts may still be moving into place.
  await expect(async () => {
    const [wedge, target] = [await pointer.boundingBox(), await spot.boundingBox()];
    // A box is null while its element is not visible. Throwing makes toPass try again instead of
    // failing the test.
    if (!wedge || !target) throw new Error('Not drawn yet');
    // The first gap is for a pointer below the spot, the second for one above it. With a spot at y
    // 100 that is 40 high, and a pointer at 141 that is 10 high, they are 1 and -51; the smaller
    // distance is 1, so the two count as touching. An overlap of less than 3 pixels passes as
    // well.
    const gaps = [wedge.y - (target.y + target.height), target.y - (wedge.y + wedge.height)];
    expect(Math.min(...gaps.map(Math.abs))).toBeLessThan(3);
    // Sideways the two have to overlap: the pointer's right edge lies beyond the spot's left, and
    // its left edge before the spot's right.
    expect(wedge.x + wedge.width).toBeGreaterThan(target.x);
    expect(wedge.x).toBeLessThan(target.x + target.width);
  }).toPass();
}

/** Words of the bubble, a text in its spot (null: it points at nothing), and whether the spot itself leads on. */
type TourStep = [words: string, spotText: string | null, isTapped?: true];

/**
 * Takes the steps strictly in their order, so a tour that leaves one out or swaps two fails at the
 * first words that do not appear.
 */
async function walk(page: Page, steps: TourStep[]) {
  for (const [words, spotText, isTapped] of steps) {
    if (spotText === null) await expect(page.getByText(words)).toBeVisible();
    else await expectPointing(page, words, spotText);
    // The click comes after the check, so no step is left unseen. For a tapped step the button is
    // sought inside the spot, which also shows that the tour lets a tap through to it.
    await (isTapped ? page.getByTestId('tour-spot').getByRole('button') : button(page, 'Continue')).click();
  }
}

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('a walk-through of the settings points at its own row, whatever was started before it', async ({ page }) => {
    // The largest strain on the layout here is big text on a small screen. It is set before
    // signing in, so the app has it from its first page.
    await withTextSize(page, 'EXTRA_LARGE');
    await signIn(page);
    // The three run in one session without a reload, so that anything the first leaves behind
    // would show in the next.
    for (const [name, words, row] of [
      ['Language', 'please tap “Languages”', 'Languages'],
      ['Unit Preference', 'please tap “Unit Preferences”', 'Unit Preferences'],
      ['Remove Devices', 'please tap “My Devices”', 'My Devices'],
    ]) {
      await startTutorial(page, name);
      // The row needs an exact match, because the mark's own words contain its name: "please tap
      // “Languages”" would be found as well.
      const [mark, target] = [page.getByText(words), page.getByText(row, { exact: true })];
      await expect(target).toBeInViewport({ ratio: 1 });
      await expect(mark).toBeInViewport({ ratio: 1 });
      await expect(async () => {
        const [above, below] = [await mark.boundingBox(), await target.boundingBox()];
        // The mark has to end above the row, less than 80 pixels away. A mark at y 200 that is 60
        // high and a row at 300 leave 40. If a box is still null, the line throws and toPass tries
        // again.
        expect(below!.y - above!.y - above!.height).toBeLessThan(80);
        expect(below!.y).toBeGreaterThan(above!.y + above!.height);
      }).toPass();
    }
  });

  test('the tour of the vital signs explains the patient’s own vital', async ({ page }) => {
    await signIn(page, { username: 'james' });
    await startTutorial(page, 'Goal tracking of vital signs');
    await dialog(page, 'Hi, James').getByRole('button', { name: 'Start' }).click();
    await walk(page, [
      ['swipe right and left', ''],
      ['chat with your care team', 'Chat with us'],
      ['show your schedules', 'Blood Sugar'],
    ]);
    // Skipping asks first. Whoever then continues has to find the tour at its fourth step, where
    // the next walk begins, and not at its start.
    await button(page, 'Skip tutorial for now').click();
    await button(page, 'Continue Tutorial').click();
    await walk(page, [
      ['The left side', 'Blood Pressure'],
      ['The middle section', 'Blood Pressure'],
      ['The right side', 'Blood Pressure'],
      ['tap the card', 'Blood Pressure', true],
      ['valuable data', null],
      ['detailed monitoring schedule', 'Tap to see my schedule'],
      ['progress circle', '2/6'],
      ['your performance here', '100/83'],
      ['These arrows', ''],
      ['tap the button', 'Check now', true],
    ]);
    await button(page, 'Back to Homepage').click();
    // The tour has led through other pages, so its end has to bring the patient back to the Home
    // tab with no dialog left over.
    await expect(page.getByTestId('ID_HOME')).toHaveAttribute('aria-selected', 'true');
    await expect(page.getByRole('dialog')).toBeHidden();
  });

  test('the tour of the steps can be watched again, and skipped', async ({ page }) => {
    await signIn(page, { username: 'walter' });
    await startTutorial(page, 'Exercise');
    await walk(page, [
      ['see the exercise cards', 'New!', true],
      ['valuable data', null],
      ['progress circle', ''],
      ['your performance here', '1500'],
      ['These arrows', ''],
      ['synced exercise', 'View Details', true],
    ]);
    // Watching again has to bring back a running tour, or there would be nothing to skip. The
    // second "Skip" button answers the question that the first one raises.
    await button(page, 'Watch again').click();
    await button(page, 'Skip tutorial for now').click();
    await button(page, 'Skip for now').click();
    await expect(page.getByTestId('ID_HOME')).toHaveAttribute('aria-selected', 'true');
    // Matched exactly, since a looser search would also find a figure such as "2100 Steps".
    await expect(page.getByText('100 Steps', { exact: true })).toBeHidden();
  });
});
