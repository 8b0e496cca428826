/*
 * Checks what happens once a reading has been taken: sending it late after a lost network, the
 * advice for a critical value, and how the result page gets along with chats, reminders, holds and
 * screen readers. The tests bring the app into a certain moment of the measurement, disturb it
 * there by cutting the network or by changing the back end, and then finish the dialogue. The
 * order of these steps is the point of most tests, since the same disturbance earlier or later
 * would exercise another path.
 */
import {
  button,
  expect,
  expectPassing,
  goBack,
  goOffline,
  heading,
  latestPressureOf,
  measure,
  returnFromBackground,
  signIn,
  startReading,
  test,
  untilAnswered,
} from './support';
import { deliverPushes } from './support/pushes';

test('a reading taken offline waits, and is sent when the network returns', async ({ page, context }) => {
  await signIn(page);
  await measure(page, 'healthy monitor');
  // The question has to be on screen before the network goes, so that the measuring happens online
  // and just the answer is given offline.
  await page.getByRole('button', { name: 'Not yet' }).waitFor();
  await goOffline(page);
  await page.getByRole('button', { name: 'Not yet' }).click();

  await page.getByRole('button', { name: 'Information' }).click();
  await expect(page.getByText("The result hasn't been sent")).toBeVisible();
  // Restoring the network is the whole action: the reading must be sent without another tap.
  await expectPassing(page, 'Result has been submitted', () => context.setOffline(false));
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
});

test('a reading taken offline reaches the care team after the app has ended, too', async ({
  page,
  context,
  request,
}) => {
  await signIn(page);
  await measure(page, { bloodPressure: { systolic: 133, diastolic: 84, heartRate: 66 } });
  await page.getByRole('button', { name: 'Not yet' }).waitFor();
  await goOffline(page);
  await page.getByRole('button', { name: 'Not yet' }).click();
  await page.getByRole('button', { name: 'Information' }).waitFor();

  // Leaving the page ends the app while it is still offline, and the network returns when no app
  // is running. The reading can therefore reach the back end only if the app has stored it and
  // sends it after the new start.
  await page.goto('about:blank');
  await context.setOffline(false);
  await page.goto('/');
  const pressure = async () => (await latestPressureOf('maria', request)).systolic_blood_pressure.value;
  await expect.poll(pressure).toBe(133);
});

test('after a critical reading without symptoms the reminder comes in five minutes', async ({ page }) => {
  // The clock must be replaced before the app is loaded, so that the timers of the app run on it.
  await page.clock.install();
  await signIn(page);
  await measure(page, 'critically high');
  await page.getByRole('button', { name: 'Yes', exact: true }).click();
  await page.getByRole('checkbox', { name: 'No, I feel fine' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByRole('button', { name: 'Got it' }).click();
  await page.getByRole('button', { name: 'Back to home page' }).click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
  // Five minutes and two seconds, just past the moment when the reminder is due, without really
  // waiting for it.
  await page.clock.fastForward('05:02');
  await expect(page.getByText("It's been 5 minutes. Let’s recheck your blood pressure.")).toBeVisible();
});

test('the first tap after typing a value counts', async ({ page }) => {
  await signIn(page, { username: 'henry' });
  for (const [group, value] of [
    ['TM', '98'],
    ['PO', '97'],
  ] as const) {
    await startReading(page, group);
    await page.getByTestId(`ID_${group}_ENTER_${group}`).fill(value);
    // The field still has the focus after typing. One single tap on the date must open the dialog,
    // or the next line finds no Done button.
    await page.getByRole('button', { name: /2026/ }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Done' }).click();
    await page.goBack();
  }
});

test('a crisis comes to the front of a chat, which keeps its half-written line, and no reminder covers it', async ({
  page,
  backend,
  request,
}) => {
  // Makes the back end issue the push and then hands it to the page; without the second half the
  // page would not learn of it.
  const tapPush = async (name: string) => {
    await backend.move(`push-${name}`);
    await deliverPushes(page, backend);
  };
  await signIn(page);
  await measure(page, 'critically high');
  await tapPush('chat');
  const message = page.getByRole('textbox');
  await message.fill('I feel dizzy');
  // The crisis must appear although the patient is in the middle of a message in the chat.
  await expect(page.getByRole('alert')).toHaveText('Hypertensive Crisis');
  // The measuring reminder arrives while the crisis is showing. If it covered the question, the
  // tap on Yes could not get through.
  await tapPush('measure');
  await button(page, 'Yes').click();
  await page.getByRole('checkbox', { name: 'No, I feel fine' }).click();
  await button(page, 'Submit').click();
  await button(page, 'Got it').click();
  await button(page, 'Back to home page').click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible();
  expect((await latestPressureOf('maria', request)).systolic_blood_pressure.value).toBe(185);
  await tapPush('chat');
  // The locator is looked up again at this moment, so it finds the field of the reopened chat,
  // which must still hold the unsent line.
  await expect(message).toHaveValue('I feel dizzy');
});

test('neither a hold nor an expired session comes between a crisis and its advice', async ({ page, backend }) => {
  // Waiting for the answers makes sure that the app has heard of the change in the back end before
  // the test goes on. Otherwise the advice might appear just because the news was late.
  const comeBack = async () => {
    await returnFromBackground(page);
    await untilAnswered(page);
  };
  await signIn(page);
  await measure(page, 'critically high');
  await button(page, 'Yes').click();
  await backend.move('new-app-hold');
  await comeBack();
  backend.expireSessions();
  await comeBack();
  await page.getByRole('checkbox', { name: 'Chest pain' }).click();
  await button(page, 'Submit').click();
  await expect(heading(page, 'Seek immediate medical assistance')).toBeVisible();
  await button(page, 'Got it').click();
  await button(page, 'Back to home page').click();
  // The two interruptions were only put off: after the advice has been read and the patient is
  // home, both must show.
  await expect(page.getByRole('alertdialog', { name: 'Session Expired' })).toBeVisible();
  await expect(page.getByText('Please move to the new Halvora app')).toBeVisible();
});

test('a result leaves the chat that was opened over its measurement where it is', async ({ page, backend }) => {
  await signIn(page);
  await measure(page, 'healthy monitor');
  await backend.move('push-chat');
  await deliverPushes(page, backend);
  await expect(heading(page, 'Messages')).toBeVisible();
  // The chat covers the result, so the button has to be searched for among hidden elements too.
  // Once it exists the result has arrived, and only then does the repeated check of the heading
  // prove that the chat was not pushed aside.
  await expect(page.getByRole('button', { name: 'Not yet', includeHidden: true })).toHaveCount(1);
  await expect(heading(page, 'Messages')).toBeVisible();
  await goBack(page);
  await expect(button(page, 'Not yet')).toBeVisible();
});

test('a screen reader is told of a crisis at once, and follows the patient from page to page', async ({ page }) => {
  await signIn(page);
  await measure(page, 'critically high');
  await expect(page.getByRole('alert')).toHaveText('Hypertensive Crisis');
  await expect(heading(page, 'Hypertensive Crisis')).toBeVisible();
  await expect(heading(page, 'Blood Pressure')).toBeFocused();
  // Pressing the key instead of clicking follows the way of somebody who works without a pointer.
  await button(page, 'Yes').press('Enter');
  await expect(page.getByRole('checkbox').first()).toBeVisible();
  // The earlier page can still be mounted under the same heading, so the last one is the page just
  // opened.
  await expect(heading(page, 'Blood Pressure').last()).toBeFocused();
  await goBack(page);
  // Going back must return the focus to the button that led away, so that a screen reader
  // continues where it was.
  await expect(button(page, 'Yes')).toBeFocused();
  await button(page, 'Yes').press('Enter');
  await page.getByRole('checkbox', { name: 'Chest pain' }).click();
  await button(page, 'Submit').click();
  await expect(page.getByRole('alert')).toContainText('Seek immediate medical assistance');
  await expect(heading(page, 'Seek immediate medical assistance')).toBeVisible();
});
