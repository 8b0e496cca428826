import type { Locator, Page } from '@playwright/test';
import { consentsOf } from '../local-backend/domains/consent';
import { readingsOf } from '../local-backend/readings';
import {
  button,
  expect,
  goOffline,
  heading,
  measure,
  openRoute,
  returnFromBackground,
  setVisibility,
  signIn,
  signOut,
  test,
} from './support';
import { deliverPushes } from './support/pushes';

const BLOCKER = 'Please move to the new Halvora app';

/** The address that a button opens outside the app. */
async function openedBy(page: Page, name: string) {
  const opening = page.context().waitForEvent('page');
  await button(page, name).click();
  const opened = await opening;
  await opened.waitForURL(/^http/);
  await opened.close();
  return opened.url();
}

test('pop-ups that are due together come one after the other, and lead on', async ({ page, backend }) => {
  await signIn(page);
  await expect(page.getByTestId('ID_HOME_TASK_BP')).toBeVisible();
  await page.getByTestId('ID_HEALTH').click();
  for (const move of ['new-app-invite', 'update-optional', 'consent-updated']) await backend.move(move);
  await page.getByTestId('ID_HOME').click();

  await expect(heading(page, 'Updated Consent Form')).toBeVisible();
  await button(page, 'Close').click();
  await button(page, 'Got it, I’ll Sign It Later').click();
  expect(await openedBy(page, 'Update now')).toMatch(/\/pages\/store$/);
  expect(await openedBy(page, 'Download Now')).toMatch(/\/pages\/new-app$/);

  await button(page, 'Learn More').click();
  await expect(button(page, 'Chat with Care Team')).toBeVisible();
  const site = page.frameLocator('iframe');
  await site.getByRole('link', { name: 'Do my devices still work?' }).click();
  await expect(heading(page, 'Do my devices still work?')).toBeVisible();
  await button(page, 'Go back').click();
  await expect(heading(page, 'Support for Halvora+')).toBeVisible();
  await button(page, 'Go back').click();

  // The update was offered once; the invitation is still open, and leaves its card.
  await expect(heading(page, 'The new Halvora app is here')).toBeVisible();
  await button(page, 'Close').click();
  await page.getByRole('button', { name: /Halvora\+ is here!/ }).click();
  await expect(button(page, 'Download Now')).toBeVisible();
});

test('an announcement leads to its page and does not come back', async ({ page, backend }) => {
  await backend.move('chat-announcement');
  await signIn(page);
  await expect(heading(page, 'Free classes this month')).toBeVisible();
  await button(page, 'Virtual Class').click();
  await button(page, 'Go back').click();
  await expect(page.getByTestId('ID_HOME_TASK_BP')).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a mandatory update stays, whatever the patient does', async ({ page, backend }) => {
  await backend.move('update-forced');
  await signIn(page);
  await button(page, 'Call us for help').click();
  await expect(button(page, 'Call 1 (800) 555-0142')).toBeVisible();
  await button(page, 'Cancel').click();
  await openedBy(page, 'Update now');
  await page.keyboard.press('Escape');
  await expect(heading(page, 'A new version is here')).toBeVisible();
  await expect(button(page, 'Update later')).toBeHidden();
});

test('the app is held while the back end demands it, and goes on afterwards', async ({ page, backend }) => {
  await backend.move('new-app-address', { text: 'javascript:alert(1)' });
  await Promise.all([page.waitForResponse(/check-download-new-app$/, { timeout: 0 }), signIn(page)]);
  await page.getByTestId('ID_HEALTH').click();
  await backend.move('new-app-hold');
  await returnFromBackground(page);
  await expect(heading(page, BLOCKER)).toBeVisible();
  // The address that the back end named is no store's: the app takes its own.
  expect(await openedBy(page, 'Open Halvora+')).toMatch(/\/pages\/new-app$/);

  await backend.move('new-app-lift');
  await returnFromBackground(page);
  await expect(page.getByTestId('ID_HOME_START_BP')).toBeVisible();
});

test('a waiting reading is sent before the app ends for good', async ({ page, backend }) => {
  const readings = readingsOf(backend.patient('james')).list;
  const before = readings.length;
  await signIn(page, { username: 'james' });
  backend.faults.add({ kind: 'drop', path: 'insert-from-app' });
  await measure(page, 'healthy monitor');
  await button(page, 'Not yet').click();
  // It takes the place of "Submitting result" in the same dialogue, and screen readers are told.
  await expect(heading(page, 'Looks there is an issue of submitting your data, please try again.')).toBeFocused();
  await button(page, 'Submit later').click();
  await button(page, 'Back to home page').click();
  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByText('Some of the data wasn’t uploaded')).toBeVisible();

  backend.faults.clear();
  await backend.move('new-app-block', { patient: 'james' });
  await page.getByTestId('ID_HOME').click();
  await expect(heading(page, BLOCKER).last()).toBeVisible();
  expect(readings).toHaveLength(before + 1);

  await expect.poll(() => page.evaluate(() => localStorage.getItem('blockerFlag'))).toBe('true');
  await page.reload();
  await expect(button(page, 'Call Support')).toBeVisible();
});

test('the third reading brings the question for a rating, and few stars a form for words', async ({
  page,
  backend,
}) => {
  await signIn(page, { username: 'james' });
  await measure(page, 'healthy monitor');
  await button(page, 'Not yet').click();
  for (const _reading of ['second', 'third']) {
    await button(page, 'Back to home page').click();
    await expect(page.getByText('Back to home page')).toHaveCount(0);
    await page.getByTestId('ID_HOME_START_BP').click();
    await button(page, 'START MEASUREMENT').click();
  }
  await button(page, 'Back to home page').click();

  await expect(heading(page, 'Enjoying Halvora?')).toBeVisible();
  await expect(button(page, 'Submit')).toBeDisabled();
  await page.getByRole('radio').nth(1).click();
  await button(page, 'Submit').click();
  await page.getByRole('textbox').fill('Larger numbers, please');
  await goOffline(page);
  await button(page, 'Submit').click();
  await expect(button(page, 'Submit')).toBeDisabled();
  await page.context().setOffline(false);
  await expect(page.getByRole('dialog')).toBeHidden();

  // Signing out sends the events that have gathered.
  await signOut(page);
  const received = async () => (await (await fetch(`${backend.url}/local/analytics`)).json()).events;
  const data = expect.objectContaining({ rating: 2, feedback: 'Larger numbers, please' });
  await expect
    .poll(received)
    .toContainEqual(
      expect.objectContaining({ event: 'EVENT_USER_FEEDBACK', properties: expect.objectContaining({ data }) }),
    );
});

test('a page that a notification opens lies over an open question, which waits for the way back', async ({
  page,
  backend,
}) => {
  await signIn(page);
  await page.getByTestId('ID_SETTINGS').click();
  await page.getByTestId('ID_PROFILE_USER').click();
  await page.getByTestId('ID_BTN_LOGOUT').click();
  const question = page.getByRole('dialog', { name: /log ?out/i });
  await expect(question).toBeVisible();
  await expect(page.locator('[role=dialog]:focus, [role=dialog] :focus')).toBeVisible();

  await backend.move('push-chat');
  await deliverPushes(page, backend);
  await expect(heading(page, 'Messages')).toBeFocused();
  await expect(question).toBeHidden();
  await button(page, 'Go back').click();
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByTestId('ID_BTN_LOGOUT')).toBeFocused();
});

test('the questions and lists of a page are dialogues with a title, and go when they are answered', async ({
  page,
}) => {
  await signIn(page);
  const dialog = page.getByRole('dialog');
  const answer = async (title: string | RegExp, label: string) => {
    await expect(dialog).toHaveAccessibleName(title);
    await dialog.getByRole('button', { name: label, exact: true }).click();
  };
  await openRoute(page, 'Timer');
  await button(page, 'Start Timer').click();
  await openRoute(page, 'Timer');
  await button(page, 'Cancel').click();
  await answer('Cancel Timer', 'Yes');
  await expect(dialog).toHaveAccessibleName('Your timer has been cancelled successfully.');
  await expect(dialog).toBeHidden();

  await openRoute(page, 'ReviewSupplies');
  await page.getByRole('button', { name: /^Lancets/ }).click();
  await answer('Lancets', 'Close');
  await openRoute(page, 'AddAddress');
  await button(page, 'State').click();
  await answer('State', 'Done');
  await openRoute(page, 'SymptomTracker');
  await page.getByRole('checkbox', { name: 'Nausea' }).click();
  await button(page, 'Go back').last().click();
  await answer(/^Are you sure you want to exit/, 'Yes, Exit');
  await expect(dialog).toBeHidden();
});

/** What each kind of notification opens. */
const OPENED: Record<string, (page: Page) => Locator> = {
  measure: (page) => page.getByTestId('ID_HOME').and(page.getByRole('tab', { selected: true })),
  article: (page) => page.getByTestId('page-EducationDetail').or(page.locator('iframe[src*="/articles/"]')),
  report: (page) => heading(page, 'Monthly Health Report'),
  medication: (page) => heading(page, 'Log Medications'),
  chat: (page) => heading(page, 'Messages'),
  'new-app': (page) => button(page, 'Download Now'),
  consent: (page) => heading(page, 'New terms'),
};

for (const app of ['in front', 'behind', 'closed']) {
  test(`a tapped notification leads to what it is about, with the app ${app}`, async ({ page, backend }) => {
    test.slow(app === 'closed', 'The app starts anew for each notification');
    await signIn(page);
    await page.getByTestId('ID_HEALTH').click();
    for (const [kind, opened] of Object.entries(OPENED)) {
      if (kind === 'new-app') await backend.move('new-app-invite');
      if (kind === 'consent')
        consentsOf(backend.patient('maria')).send({ updatedConsent: true, consentTitle: 'New terms' });
      await backend.move(`push-${kind}`);
      if (app === 'behind') await setVisibility(page, 'hidden');
      await deliverPushes(page, backend, { closed: app === 'closed' });
      if (app === 'behind') await setVisibility(page, 'visible');
      await expect(opened(page), kind).toBeVisible();
    }
  });
}
