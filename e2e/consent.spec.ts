import type { Page } from '@playwright/test';
import { consentsOf } from '../local-backend/domains/consent';
import { readingsOf } from '../local-backend/readings';
import { button, expect, goOffline, heading, measure, restart, signIn, startFromHome, test } from './support';
import { deliverPushes } from './support/pushes';

const formText = (page: Page) => page.frameLocator('iframe').getByText('I agree to take part');
const initials = (page: Page) => page.getByRole('textbox', { name: 'Please enter your initials below' });

async function sign(page: Page, letters: string) {
  await button(page, 'Sign').click();
  await expect(button(page, 'Submit')).toBeDisabled();
  await initials(page).pressSequentially(letters);
  await button(page, 'Submit').click();
}

test('a patient who puts the form off cannot measure until she has signed it', async ({ page, backend }) => {
  const nora = backend.patient('nora');
  await signIn(page, { username: 'nora' });
  await expect(formText(page)).toBeVisible();
  await button(page, 'Close').click();
  await button(page, 'Got it, I’ll Sign It Later').click();
  // The pop-up that waited behind the form.
  await expect(heading(page, 'New Rewards Available')).toBeVisible();
  await button(page, 'Don’t show me again').click();

  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toMatch(/consentHidden\\*":true/);
  await restart(page);
  await startFromHome(page);
  await expect(heading(page, "Sorry, you can't take vitals measurement yet")).toBeVisible();
  await button(page, 'Sign').click();
  await expect(formText(page)).toBeVisible();

  await backend.move('consent-refuse', { patient: 'nora', text: 'The clinic is renewing its forms' });
  await sign(page, 'nq');
  await expect(page.getByText('The clinic is renewing its forms')).toBeVisible();
  await button(page, 'OK').click();
  await expect(initials(page)).toHaveValue('N.Q.');
  await button(page, 'Submit').click();
  await button(page, 'Start my journey').click();
  expect(consentsOf(nora).forms).toMatchObject([{ status: 'SIGNED', signature: { initials: 'N.Q.' } }]);

  const before = readingsOf(nora).list.length;
  await measure(page, 'healthy monitor', startFromHome);
  await button(page, 'Not yet').click();
  await expect.poll(() => readingsOf(nora).list.length).toBe(before + 1);
});

test('an updated form is signed on the profile tab, where both signed forms can be read', async ({
  page,
  backend,
  context,
}) => {
  await signIn(page);
  await expect(page.getByTestId('ID_HOME_TASK_BP')).toBeVisible();
  await backend.move('consent-updated');
  await deliverPushes(page, backend);
  await expect(heading(page, 'Updated Consent Form')).toBeVisible();
  await button(page, 'Close').click();
  await button(page, 'Got it, I’ll Sign It Later').click();

  await page.getByTestId('ID_SETTINGS').click();
  await page.getByText('Consent Form', { exact: true }).click();
  await goOffline(page);
  await sign(page, 'ml');
  await expect(page.getByRole('alertdialog')).toHaveText(/Please check your network connection/);
  await button(page, 'OK').click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await context.setOffline(false);
  await button(page, 'Submit').click();
  await button(page, 'Done').click();
  await expect(page.getByText('Signed by Maria Lopez, M.L.')).toBeVisible();

  await button(page, 'History').click();
  const rows = page.getByRole('button', { name: /Signed on/ });
  await expect(rows).toHaveCount(2);
  await rows.getByText('Signed on 03/05/2024').click();
  await expect(page.getByText('Signed by Maria Lopez on 2024-03-05')).toBeVisible();
});
