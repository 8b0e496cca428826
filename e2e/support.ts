import { expect, type Page } from '@playwright/test';

/** The hints that cover the app on its first start. */
const HINTS = ['symptom_log_plus_tooltip_shown', 'symptom_tracker_tab_tooltip_shown'];

/** Opens the app and signs the demo patient in. The hints of a first start stay away unless a test is about them. */
export async function signIn(page: Page, { username = 'maria', password = 'halvora-demo', hints = false } = {}) {
  if (!hints) {
    await page.addInitScript((keys) => {
      for (const key of keys) localStorage.setItem(key, 'true');
    }, HINTS);
  }
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').click();
  await page.getByTestId('ID_TXT_SWITCH_PW').click();
  await page.getByTestId('ID_EDIT_USER_NAME').fill(username);
  await page.getByTestId('ID_EDIT_PW').fill(password);
  await page.getByRole('checkbox').first().click();
  await page.getByTestId('ID_BTN_LOGIN').click();
  await expect(page.getByTestId('ID_HOME')).toBeVisible({ timeout: 15_000 });
}
