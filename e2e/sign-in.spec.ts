/*
 * Drives the ways into and out of the app: the text message code, the password, an expired
 * session, a forgotten password and two patients sharing one phone. The tests work through the
 * page, and use requests under `/local/` to read text messages, end sessions and set or clear
 * faults in the back end. The small helpers at the top cover steps that several tests repeat.
 * Faults and stored readings carry over from one step to the next within a test, so the order of
 * sign-ins and sign-outs is part of what is checked.
 */
import type { Page } from '@playwright/test';
import {
  button,
  expect,
  expectPassing,
  goOffline,
  heading,
  measure,
  restart,
  signIn,
  signInNext,
  signOut,
  test,
} from './support';

const codeBoxes = (page: Page) => page.locator('input[autocomplete="one-time-code"]');
const home = (page: Page) => page.getByTestId('ID_HOME');

/** Reads the patient's latest text message. */
async function latestCode(page: Page): Promise<string> {
  // The newest message is last in the list. Call this after the page shows that a code was sent,
  // because an empty list makes it throw and an early call gives an older code.
  const messages = await (await page.request.get('/local/messages')).json();
  return messages.at(-1).code;
}

/** The slides turn by themselves, and don't come back: the page looks at every frame. */
const slideComes = (page: Page, title: string) =>
  page.waitForFunction((words) => {
    // Runs in the page, so it can use nothing from this module but the title passed in. A missing
    // heading or one partly off screen gives a falsy value, and the wait then tries again.
    const titles = [...document.querySelectorAll('[role=heading]')];
    const place = titles.find(({ textContent }) => textContent === words)?.getBoundingClientRect();
    return place && place.left >= 0 && place.right <= innerWidth;
  }, title);

/**
 * Waits for the message to go as well, so that the next step neither clicks behind the dialog nor
 * takes an old message for a new one.
 */
async function dismissError(page: Page, message: string) {
  await expect(page.getByText(message)).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText(message)).toBeHidden();
}

test('a new patient reads the terms and signs in with the code of a text message', async ({ page }) => {
  await page.goto('/');
  // Both waits start together. One after the other, the second could begin after its slide had
  // already gone by.
  await Promise.all([
    slideComes(page, 'Measure your vital signs easily and quickly'),
    slideComes(page, 'Get strong support from your personal care team'),
  ]);
  await page.getByTestId('ID_WT_LOGIN').click();

  await page.getByRole('link', { name: 'Terms & Conditions' }).click();
  const terms = page.frameLocator('iframe');
  await expect(terms.getByRole('heading', { name: 'Not for emergencies' })).toBeVisible();
  await terms.getByRole('link', { name: 'Privacy Policy' }).click();
  await expect(terms.getByRole('heading', { name: 'Who sees it' })).toBeVisible();
  await page.getByLabel('Go back').click();

  await page.getByLabel('Mobile Number').fill('5550100002');
  await expect(page.getByLabel('Mobile Number')).toHaveValue('(555) 010-0002');
  // The message goes away by itself, so the watch for it has to be running when the button is
  // clicked.
  await expectPassing(page, 'are required for login', () => button(page, 'Sign in').click());
  await expect(page.getByText('are required for login')).toBeHidden();
  await page.getByRole('checkbox').click();
  await button(page, 'Sign in').click();
  await button(page, 'OK').click();

  // How an iPhone fills the code in.
  await expect(page.getByText('From Messages')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText(/Resend after \d\d Seconds/)).toBeVisible();

  const code = await latestCode(page);
  // Whatever code was sent, this one differs: `1234` is tried unless it happens to be the real
  // code, and then `4321` is.
  const wrongCode = code === '1234' ? '4321' : '1234';
  // No button follows: a complete code is checked as soon as it is filled in.
  await codeBoxes(page).fill(wrongCode);
  await dismissError(page, 'This code seems to be invalid. Verification failed');
  await expect(codeBoxes(page)).toHaveValue(wrongCode);
  await codeBoxes(page).fill(code);
  await expect(home(page)).toBeVisible();
});

test('a phone number keeps its digits, wherever the patient changes it', async ({ page }) => {
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').click();
  const field = page.getByLabel('Mobile Number');
  // The country code is dropped, so that the ten digits after `+1` fill the pattern.
  await field.pressSequentially('+1 555 010 0002');
  await expect(field).toHaveValue('(555) 010-0002');

  // From the dash on backwards: the digit goes, and the next one comes in its place.
  for (let step = 0; step < 4; step++) await field.press('ArrowLeft');
  // The caret stands right after the dash, at `(555) 010-|0002`. The dash is only formatting, so
  // the zero before it is deleted, and the remaining nine digits are laid out again as `(555)
  // 010-002`. The caret must stay behind `01`, or the 9 typed next would land in the wrong place.
  await field.press('Backspace');
  await expect(field).toHaveValue('(555) 010-002');
  await field.press('9');
  await expect(field).toHaveValue('(555) 019-0002');
  await field.press('Backspace');
  await field.press('8');
  await expect(field).toHaveValue('(555) 018-0002');
});

test('whoever is signed in stays so until the session expires, and is told once', async ({ page }) => {
  await signIn(page);
  await restart(page);
  // The user name may be stored in the open, but the session token may not.
  const plainStorage = await page.evaluate(() => JSON.stringify(localStorage));
  expect(plainStorage).toContain('maria');
  expect(plainStorage).not.toContain('session-');

  // Ends the session in the back end alone. The app finds out when it asks for something after the
  // reload.
  await page.request.post('/local/expire');
  await page.reload();
  await expect(page.getByRole('alertdialog', { name: 'Session Expired' })).toBeVisible();
  await button(page, 'Go To Sign in Page').click();
  await page.getByTestId('ID_WT_LOGIN').click();
  // The notice must not come up a second time on the way back to the sign-in form.
  await expect(page.getByRole('alertdialog')).toBeHidden();

  // The way of the last sign-in, with the name filled in.
  await expect(page.getByTestId('ID_EDIT_USER_NAME')).toHaveValue('maria');
  await page.getByTestId('ID_EDIT_PW').fill('halvora-demo');
  await page.getByRole('checkbox').click();
  await page.getByTestId('ID_BTN_LOGIN').click();
  await expect(home(page)).toBeVisible();
});

test('a sign-in that fails says why, and keeps what was typed', async ({ page, context }) => {
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').click();
  await page.getByTestId('ID_TXT_SWITCH_PW').click();
  await page.getByRole('checkbox').click();
  await page.getByTestId('ID_EDIT_USER_NAME').fill('maria');
  await page.getByTestId('ID_EDIT_PW').fill('not-my-password');
  await page.getByTestId('ID_BTN_LOGIN').click();
  await dismissError(page, 'Invalid username or password');

  await goOffline(page);
  // Nothing is typed again before this click, so the form must have kept both fields after the
  // first failure.
  await page.getByTestId('ID_BTN_LOGIN').click();
  await dismissError(page, 'Network request failed');
  await context.setOffline(false);

  // The password is accepted this time, but the request that follows it is refused once. The
  // sign-in then counts as failed, and a second click with the same fields goes through.
  await page.request.post('/local/faults', { data: { kind: 'refuse', path: 'enrolled-programs', times: 1 } });
  await page.getByTestId('ID_EDIT_PW').fill('halvora-demo');
  await page.getByTestId('ID_BTN_LOGIN').click();
  await dismissError(page, 'Failed to get app information');
  await page.getByTestId('ID_BTN_LOGIN').click();
  await expect(home(page)).toBeVisible();
});

test('a forgotten password is replaced in three steps', async ({ page }) => {
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').click();
  await page.getByText('Forget Password').click();

  await expect(heading(page, 'Verify your identity')).toBeVisible();
  const send = button(page, 'Send verification code');
  await page.getByLabel('Username').fill('omar');
  const phoneNumber = page.getByLabel('Mobile Number').last();
  await phoneNumber.fill('5550100001');
  await send.click();
  await expect(page.getByText('does not match our records')).toBeVisible();
  await phoneNumber.fill('5550100004');
  // Changing the number is enough to clear the message, before anything is sent again.
  await expect(page.getByText('does not match our records')).toBeHidden();
  await send.click();

  await expect(heading(page, 'Enter your verification code')).toBeVisible();
  await codeBoxes(page).fill(await latestCode(page));
  await button(page, 'Continue').click();

  await expect(heading(page, 'Create a new password')).toBeVisible();
  const confirmation = page.getByLabel('Confirm new password');
  // The confirmation opens for typing only after the first field has been filled.
  await expect(confirmation).not.toBeEditable();
  await page.getByLabel('Create password').fill('Better-2-remember');
  await confirmation.fill('Better-3');
  await expect(page.getByText('The passwords you entered do not match')).toBeVisible();
  await confirmation.fill('Better-2-remember');
  await button(page, 'Confirm password').click();
  await button(page, 'Return to sign in').click();

  // Signing in with the new password proves that the back end has really replaced it.
  await signIn(page, { username: 'omar', password: 'Better-2-remember' });
});

test('of two patients on one phone neither sends what is the other’s, and nothing goes out twice', async ({ page }) => {
  // Collects the member of each reading the back end accepted. Dropped or refused attempts don't
  // count, so an entry stands for one stored reading, and a repeated send would show up as a
  // second entry.
  const stored: string[] = [];
  page.on('response', (response) => {
    const isReading = response.url().endsWith('/measurement/insert-from-app');
    if (isReading && response.ok()) stored.push(response.request().postDataJSON().memberId);
  });
  await signIn(page, { username: 'james' });
  // Without `times` the fault stays until it is deleted below, so the reading can't get out while
  // James is signed in.
  await page.request.post('/local/faults', { data: { kind: 'drop', path: 'insert-from-app' } });
  await measure(page, 'healthy monitor');
  await button(page, 'Not yet').click();
  await page.getByText('Submit later').click();
  await button(page, 'Back to home page').click();
  await signOut(page);

  await page.request.delete('/local/faults');
  // Maria's first sign-in breaks off halfway and her second succeeds. Neither may send the reading
  // James left behind.
  await page.request.post('/local/faults', { data: { kind: 'refuse', path: 'enrolled-programs', times: 1 } });
  await signInNext(page, 'maria');
  await dismissError(page, 'Failed to get app information');
  await page.getByTestId('ID_BTN_LOGIN').click();
  await expect(home(page)).toBeVisible();
  await signOut(page);
  expect(stored).toEqual([]);

  await signInNext(page, 'james');
  await expect.poll(() => stored).toEqual(['1002']);
  await restart(page);
  await signOut(page);
  // The restart and the second sign-out are further chances to send the same reading again, and
  // must not take them.
  expect(stored).toEqual(['1002']);
});
