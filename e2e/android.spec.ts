/*
 * Runs the app in a browser set up as an Android phone, and checks where controls stand around the
 * keyboard, how refused Bluetooth is asked for again, and what the back key does in a triage.
 * `onAndroid` comes before signing in, and the answers to the phone's questions are settled before
 * a step that may ask them. Positions are polled, as the layout needs a moment to follow the
 * keyboard.
 */
import type { Locator, Page } from '@playwright/test';
import { coveredOn } from './every-route/findings';
import { Walker } from './every-route/walker';
import { BY_NAME, WALKS } from './every-route/walks';
import { button, expect, openRoute, signIn, startReading, test } from './support';
import { answerPhone, onAndroid } from './support/android';
import { withTextSize } from './support/textSize';

/**
 * Counted from the top of the window, so a smaller number means that the keyboard is up. The
 * element is there without the keyboard too, and then gives the edge of the phone's own buttons.
 */
const upperEdge = async (page: Page) => (await page.getByTestId('android-keyboard').boundingBox())!.y;

/** Neither covered by the keyboard or the phone's own buttons, nor so high that those were left out twice. */
const expectRightAbove = (control: Locator) =>
  expect
    .poll(async () => {
      // A control at 500 that is 48 high, under an edge at 560, leaves 12 and passes. An edge at
      // 530 gives -18, which is covered. Returning the bare number lets a failed test show the
      // distance.
      const { y, height } = (await control.boundingBox())!;
      const distance = (await upperEdge(control.page())) - y - height;
      return distance >= 0 && distance < 40 ? 'right above' : distance;
    })
    .toBe('right above');

test('what belongs to a text stands right above the keyboard, on pages and in dialogues', async ({ page }) => {
  await onAndroid(page);
  await withTextSize(page, 'EXTRA_LARGE');
  await signIn(page, { username: 'nora' });
  // Taken before a field is touched: later steps compare with it to tell whether the keyboard is
  // up or gone.
  const buttonsEdge = await upperEdge(page);

  await button(page, 'Sign').click();
  await page.getByLabel('Please enter your initials below').pressSequentially('nq');
  await expect.poll(() => upperEdge(page)).toBeLessThan(buttonsEdge);
  // On a small phone there is more than fits.
  await page.setViewportSize({ width: 320, height: 568 });
  expect(await coveredOn(page)).toEqual([]);
  // `buttonsEdge` was measured at this height, so the comparisons further down need it back.
  await page.setViewportSize({ width: 390, height: 844 });
  // Under these two the sheet has a margin.
  await button(page, 'Cancel').click({ trial: true });
  // The trial before only made sure that Cancel could be hit; this tap really closes the sheet.
  await button(page, 'Submit').click();
  await button(page, 'Start my journey').click();
  await button(page, 'Don’t show me again').click();

  await openRoute(page, 'FoodNoteTextInput');
  await expectRightAbove(button(page, 'Done'));
  await page.goBack();
  // The first press has put the keyboard away.
  await expect.poll(() => upperEdge(page)).toBe(buttonsEdge);
  // The button is still there, so the first press left the page open, and it has moved down with
  // the edge.
  await expectRightAbove(button(page, 'Done'));

  await openRoute(page, 'Chat');
  const field = page.getByRole('textbox', { name: 'Your message' });
  await field.click();
  await expectRightAbove(field);
  // Opening the choices has to put the keyboard away, so "Photo" is measured from the phone's own
  // buttons.
  await button(page, 'Share').click();
  await expect.poll(() => upperEdge(page)).toBe(buttonsEdge);
  await expectRightAbove(button(page, 'Photo'));
  await button(page, 'Close').click();
  await field.fill('Hello');
  await expectRightAbove(button(page, 'SEND'));
  // The phone is turned on its side with the draft still in the field: even at 390 high, SEND has
  // to stay in reach.
  await page.setViewportSize({ width: 844, height: 390 });
  await expectRightAbove(button(page, 'SEND'));
  // It closes under the keyboard.
  await page.evaluate(() => halvora?.open?.('Home'));
  // The tabs have to come to rest at the edge, with no gap left over from the chat's keyboard.
  await expectRightAbove(page.getByTestId('ID_HOME'));
});

test('Bluetooth that was refused for good is given in the phone’s settings', async ({ page }) => {
  const refused = answerPhone(page, false);
  await onAndroid(page);
  await signIn(page);
  const request = page.getByRole('alertdialog', { name: '“Halvora” Would Like to Access Your Bluetooth' });
  // How many questions the phone has been asked in all after each start: the first two starts ask
  // one each, the third adds none. The app's own request still appears all three times.
  for (const questions of [1, 2, 2]) {
    await startReading(page, 'BP');
    await request.waitFor();
    expect(refused).toHaveLength(questions);
    await button(page, 'Later').click();
  }
  // This list starts empty, so it holds only what is asked from here on.
  const given = answerPhone(page, true);
  await startReading(page, 'BP');
  await button(page, 'OK').click();
  await startReading(page, 'BP');
  await button(page, 'Skip Tutorial').waitFor();
  // One question in all: once the settings have allowed it, the second start goes on to the
  // tutorial without asking again.
  expect(given).toEqual(['Android’s settings: allow all that was refused?']);
});

test('the back key leads out of no page of a triage but the tips', async ({ page, backend }) => {
  answerPhone(page, true);
  await onAndroid(page);
  await signIn(page);
  const walker = new Walker(page, backend);
  // The tips are taken out, as the back key may leave them. The other stops are walked in the
  // table's order, each from where the one before ended, so every press has to leave the walker in
  // place.
  const { TriageMeasurementTips, ...stops } = WALKS['a critical blood pressure'].stops;
  for (const [route, way] of Object.entries(stops)) {
    // A stop is either marked to be opened by its route's name or is a function that walks there.
    // The cast only satisfies the type of `openRoute`.
    if (way === BY_NAME) await openRoute(page, route as 'TriageBpMedication');
    else await way(walker);
    await walker.reach(route);
    await page.goBack();
    // The app stands on its own entry of the history again, and has heard of the key.
    await page.waitForFunction(() => history.state !== null);
    // Looked at only after the wait: sooner, the route could seem unchanged merely because the app
    // had not yet dealt with the key.
    expect(await walker.where()).toEqual(['PatientMode', route]);
  }
});
