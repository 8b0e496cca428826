import type { Locator, Page } from '@playwright/test';
import { DEMO_PASSWORD } from '../local-backend/patients';
import {
  button,
  expect,
  measure,
  play,
  prepareMonitor,
  returnFromBackground,
  signIn,
  startReading,
  test,
  withoutHints,
} from './support';
import { withTextSize } from './support/textSize';

/** Taps a control, and then the same spot once `next` has come there: by the events' own clock, 300 ms later. */
async function doubleTap(page: Page, control: Locator, next: Locator) {
  await control.hover();
  const box = (await control.boundingBox())!;
  const spot = { x: box.x + box.width / 2, y: box.y + box.height / 2, button: 'left', clickCount: 1 } as const;
  const input = await page.context().newCDPSession(page);
  const tapAt = async (timestamp: number) => {
    for (const type of ['mousePressed', 'mouseReleased'] as const) {
      await input.send('Input.dispatchMouseEvent', { type, timestamp, ...spot });
    }
  };
  // The machine's own time, not the test's date.
  const start = (performance.timeOrigin + performance.now()) / 1000;
  await tapAt(start);
  await expect
    .poll(() => next.evaluate((element, { x, y }) => element.contains(document.elementFromPoint(x, y)), spot))
    .toBe(true);
  await tapAt(start + 0.3);
}

/** Presses that a handler has let through have shown their effect by then. */
const nextFrames = (page: Page) =>
  page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))));

const HELP = 'Seek immediate medical assistance';

test('a double tap on "Submit" does not dismiss the advice to call for help, nor does Back', async ({ page }) => {
  await signIn(page);
  await measure(page, 'critically high');
  await button(page, 'Yes').click();
  await page.getByRole('checkbox', { name: 'Chest pain' }).click();
  await doubleTap(page, button(page, 'Submit'), button(page, 'Got it'));
  await page.goBack();
  await nextFrames(page);
  await expect(page.getByText(HELP)).toBeInViewport();
  await expect(button(page, 'Back to home page')).toHaveCount(0);
  await button(page, 'Got it').press('Enter');
  await expect(button(page, 'Back to home page')).toBeVisible();
});

test('a double tap on START does not stop the measurement', async ({ page }) => {
  await signIn(page);
  await play(page, 'healthy monitor');
  await startReading(page, 'BP');
  await prepareMonitor(page);
  // STOP stays for as long as the second tap takes to come.
  await page.evaluate(() => halvora?.speed(0.5));
  await doubleTap(page, button(page, 'START MEASUREMENT'), button(page, 'STOP'));
  await page.evaluate(() => halvora?.speed(10));
  await expect(button(page, 'Not yet')).toBeVisible();
});

test('on a small screen a question stands with its answers, and a list shows that it goes on', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await signIn(page);
  await measure(page, 'critically high');
  const whole = { ratio: 1 };
  await expect(page.getByRole('heading', { name: /medication/ })).toBeInViewport(whole);
  await expect(button(page, "I'm not on any")).toBeInViewport(whole);
  await button(page, 'Yes').click();

  const last = page.getByRole('checkbox').last();
  await expect(button(page, 'Scroll down')).toBeInViewport(whole);
  await expect(last).not.toBeInViewport();
  await button(page, 'Scroll down').click();
  await last.click();
  await page.getByRole('checkbox', { checked: true }).hover();
  await page.mouse.wheel(0, 2000);
  await expect(button(page, 'Scroll down')).toBeHidden();
  await button(page, 'Submit').click();
  await expect(page.getByText(/call 911/)).toBeInViewport(whole);
});

test('in the largest text on a small screen no button hides a critical reading', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await withTextSize(page, 'EXTRA_LARGE');
  await signIn(page);
  await measure(page, 'critically high');
  await expect(page.getByText('185/122')).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('heading', { name: /medication/ })).toBeInViewport({ ratio: 1 });
  await button(page, "I'm not on any").click();
  await expect(page.getByRole('checkbox', { name: 'No, I feel fine' })).toBeVisible();
});

test('the app can be used with keys alone', async ({ page }) => {
  await withoutHints(page);
  await page.goto('/');
  await page.getByTestId('ID_WT_LOGIN').press('Enter');
  await page.getByTestId('ID_TXT_SWITCH_PW').press('Enter');
  await page.getByRole('checkbox').press('Space');
  await expect(page.getByRole('checkbox')).toBeChecked();
  await page.getByRole('textbox', { name: 'Username' }).fill('maria');
  await page.getByRole('textbox', { name: 'Password' }).fill(DEMO_PASSWORD);
  await page.keyboard.press('Enter');

  const menu = page.getByRole('dialog', { name: 'Quick actions' });
  await page.getByTestId('ID_PLUS').press('Enter');
  await expect(menu).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(menu).toBeHidden();

  // Two pages and a tab lie covered now.
  await page.getByTestId('ID_SETTINGS').press('Space');
  await page.getByTestId('ID_PROFILE_USER').press('Enter');
  await page.getByTestId('ID_BTN_LOGOUT').hover();
  let stops = 0;
  for (let press = 0; press < 12; press += 1) {
    await page.keyboard.press('Tab');
    await expect(page.locator('[aria-hidden="true"] :focus')).toHaveCount(0);
    if ((await page.locator('button:focus').count()) === 0) continue;
    await expect(page.locator('button:focus')).toHaveCSS('outline-style', 'solid');
    stops += 1;
  }
  expect(stops).toBeGreaterThan(1);
});

test("the browser's Back button goes back one page, waits at a question and never leaves the app", async ({ page }) => {
  await signIn(page);
  const back = async () => {
    await page.evaluate(() => {
      const returned = new Promise((done) => addEventListener('popstate', ({ state }) => state && done(null)));
      history.back();
      return returned;
    });
    await nextFrames(page);
  };
  await page.getByTestId('ID_SETTINGS').click();
  await page.getByTestId('ID_PROFILE_USER').click();
  await page.getByTestId('ID_BTN_LOGOUT').click();
  await back();
  await page
    .getByRole('dialog', { name: /log ?out/i })
    .getByRole('button', { name: 'Cancel' })
    .click();
  await expect(page.getByTestId('ID_BTN_LOGOUT')).toBeVisible();
  await back();
  await expect(page.getByTestId('ID_BTN_LOGOUT')).toHaveCount(0);
  for (let press = 0; press < 3; press += 1) await back();
  await expect(page.getByTestId('ID_PLUS')).toBeVisible();

  await page.request.post('/local/expire');
  await returnFromBackground(page);
  const alert = page.getByRole('alertdialog', { name: 'Session Expired' });
  await alert.waitFor();
  await back();
  await page.keyboard.press('Escape');
  await nextFrames(page);
  await expect(alert).toBeVisible();
});

test("the page's language is the app's", async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('languageTag', 'vn'));
  await page.goto('/');
  await expect(page.locator('html')).toHaveAttribute('lang', 'vi');
});
