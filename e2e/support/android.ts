import type { Page } from '@playwright/test';

/** What the patient has allowed so far. Only Bluetooth is still to be asked for. */
const ALLOWED = ['notifications', 'exactAlarms', 'camera', 'microphone', 'photos', 'contacts', 'location'];

/** The app on a phone with Android, as after `halvora.android()` in the console. */
export const onAndroid = (page: Page) =>
  page.addInitScript(
    (allowed) => {
      // A frame without an origin has no storage.
      if (origin === 'null') return;
      localStorage.setItem('halvora-android', '15');
      localStorage['halvora-android-permissions'] ??= allowed;
    },
    JSON.stringify(Object.fromEntries(ALLOWED.map((each) => [each, 'granted']))),
  );

/** From now on the patient gives this answer to whatever the phone itself asks. The questions come into the list. */
export function answerPhone(page: Page, allow: boolean) {
  const asked: string[] = [];
  page.removeAllListeners('dialog');
  page.on('dialog', (dialog) => {
    asked.push(dialog.message());
    void (allow ? dialog.accept() : dialog.dismiss());
  });
  return asked;
}
