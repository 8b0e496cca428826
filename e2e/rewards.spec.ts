/*
 * Walks through the rewards: earning points, redeeming a class, a discount and a gift, and what
 * the patient gets for each. Balances and redemptions are read from the local back end and
 * compared with the screen, so the tests need no fixed totals. The video tests change the playback
 * rate of the element itself, which either shortens the wait or makes sure that playing alone
 * cannot explain a position.
 */
import type { Page } from '@playwright/test';
import { balanceOf, redeemsOf } from '../local-backend/domains/rewards';
import { button, expect, expectPassing, goBack, heading, signIn, test, withOlderBackEnd } from './support';

const total = (page: Page) => page.getByTestId('points-total');
/**
 * Writes the number as the page does, with a comma for the thousands: 1250 becomes "1,250".
 */
const written = (points: number) => points.toLocaleString('en-US');
/**
 * The position in seconds, which stays at 0 until the video really plays.
 */
const played = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime);

async function openReward(page: Page, title: string) {
  await button(page, 'My Rewards').click();
  await page.getByRole('button', { name: title }).click();
}

test('the home card leads to the points, their challenges and their history, and can be closed', async ({
  page,
  backend,
}) => {
  await signIn(page);
  const card = page.getByRole('button', { name: /Measurement Reward/ });
  await card.click();
  await expect(total(page)).toHaveText(written(balanceOf(backend.patient('maria'))));
  await page.getByRole('tab', { name: 'Earn Points' }).click();
  await expect(page.getByText('+5 points/measurement (Max 15 pts/day)')).toBeVisible();

  // The list may ask for it before anybody scrolls, while it is still short.
  const secondPage = page.waitForRequest(
    (request) => /reward-details\/search/.test(request.url()) && request.postDataJSON().pageInfo.page === 2,
  );
  await button(page, 'History').click();
  await expect(page.getByText('BP measurement').first()).toBeVisible();
  // Scrolls on until the request comes. An error from the mouse is swallowed, since nobody awaits
  // these calls and a late one may meet a page that is already closed.
  const scrolling = setInterval(() => page.mouse.wheel(0, 1500).catch(() => {}), 700);
  // The wheel acts on whatever lies under the pointer, so the pointer is moved over the list; the
  // first turn comes 700 ms after the timer has started.
  await page.mouse.move(200, 500);
  // The timer is stopped whether the request came or the wait failed, so it cannot go on scrolling
  // the following pages.
  await secondPage.finally(() => clearInterval(scrolling));
  await goBack(page);
  await expect(heading(page, 'About Health Points')).toBeHidden();
  await goBack(page);

  await button(page, 'Close card').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Close card' }).click();
  await expect(card).toBeHidden();
});

test('a class stops at its preview, is redeemed once, plays whole and asks its survey', async ({ page, backend }) => {
  const maria = backend.patient('maria');
  const before = balanceOf(maria);
  await signIn(page);
  await openReward(page, 'How to read a food label');
  await expect(page.getByText('Video preview')).toBeVisible();
  // At five times the speed, 29 seconds of video take about six.
  await page.locator('video').evaluate((video: HTMLVideoElement) => (video.playbackRate = 5));
  await button(page, 'Play').click();
  await expect(page.getByText('Watch again')).toBeVisible();
  expect(await played(page)).toBeLessThan(29);
  // It will neither reach its end nor, by playing, the place that the slider is set to.
  await page.locator('video').evaluate((video: HTMLVideoElement) => (video.playbackRate = 0.1));

  // The first attempt to redeem is refused once, and Refresh must bring the page back to a state
  // in which it can be tried again.
  backend.faults.add({ kind: 'refuse', path: 'hv/reward-redeem', times: 1 });
  await button(page, 'Redeem with 50 points').click();
  await button(page, 'Refresh').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // Two slow taps in a row must lead to one redemption. The balance below shows it: down by 50,
  // not by 100.
  await expectPassing(page, 'You can watch the full video now', () =>
    button(page, 'Redeem with 50 points').dblclick({ delay: 120 }),
  );
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(balanceOf(maria)).toBe(before - 50);

  await button(page, 'Play').click();
  const slider = page.getByRole('slider');
  // The bar goes by itself, and knows its width only a moment after it has come.
  await expect(async () => {
    // The controls are called up only when the slider is hidden, as a tap while they are showing
    // could send them away.
    if (await slider.isHidden()) await button(page, 'Video controls').click({ position: { x: 20, y: 20 } });
    await slider.click({ position: { x: 170, y: 22 }, delay: 100, timeout: 3000 });
    // At a tenth of the speed, the 25 seconds allowed for the retries play no more than 2.5
    // seconds of video. A position beyond 15 can only come from the slider.
    expect(await played(page)).toBeGreaterThan(15);
  }).toPass({ timeout: 25_000 });
  await expect(page.getByText('Watch again')).toBeHidden();

  await button(page, 'Full screen').click();
  await expect(heading(page, 'How to read a food label')).toBeHidden();
  // The browser's back leaves the full screen first; the app's own back then leaves the video,
  // which brings up the survey.
  await page.goBack();
  await goBack(page);
  await expect(button(page, 'Submit')).toBeDisabled();
  await page.getByRole('radio', { name: '4 / 5' }).click();
  await button(page, 'Submit').click();
  // An array pattern must match in length too, so exactly one survey may be stored.
  await expect.poll(() => redeemsOf(maria)[0].survey).toMatchObject([{ status: 'SUBMITTED' }]);
  await goBack(page);
  await expect(total(page)).toHaveText(written(before - 50));
  await expect(page.getByRole('button', { name: 'How to read a food label' })).toContainText('Redeemed on');
});

test.describe(() => {
  // The group exists to give these permissions to the test inside it and to no other in the file.
  test.use({ permissions: ['clipboard-read', 'clipboard-write', 'notifications'] });

  test('a discount whose video fails at first gives its code, and the shop gets it', async ({ page, context }) => {
    await withOlderBackEnd(page);
    await page.route('**/*.mp4', (route) => route.abort());
    await signIn(page);
    await openReward(page, '20% off a vegetable box');
    await expect(button(page, 'Loading failed, tap to refresh')).toBeVisible();
    // The block on the videos must be lifted before the tap on refresh, or the second attempt
    // would fail as well.
    await page.unrouteAll();
    await button(page, 'Loading failed, tap to refresh').click();
    await button(page, 'Play').click();
    await expect.poll(() => played(page)).toBeGreaterThan(0);

    await button(page, 'Redeem with 200 points').click();
    await expectPassing(page, 'Code copied to clipboard', () => button(page, 'HALVORA20-7106').click());
    expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('HALVORA20-7106');
    const [shop] = await Promise.all([context.waitForEvent('page'), button(page, 'Go To Company Website').click()]);
    // The anchored end makes sure that the code is passed on whole, with nothing after it.
    await expect(shop).toHaveURL(/\/shop\?from=halvora&promo=HALVORA20-7106$/);
  });
});

test('a gift waits for a whole address, and goes to the one chosen from the suggestions', async ({ page, backend }) => {
  await signIn(page);
  await openReward(page, 'Water bottle');
  await expect(button(page, 'Redeem with 400 points')).toBeDisabled();

  await button(page, '+ Add Address').click();
  await expect(button(page, 'Save')).toBeDisabled();
  await page.getByRole('textbox', { name: 'Address', exact: true }).fill('12 Ma');
  await button(page, '12 Main Street, Austin, TX, 78701, USA').click();
  // Eleven digits are typed, and the back end must receive ten: the surplus digit at the end is
  // dropped.
  await page.getByRole('textbox', { name: 'Phone' }).fill('51255501234');
  await button(page, 'Save').click();
  await button(page, 'Redeem with 400 points').click();
  await button(page, 'Got it').click();
  await expect(page.getByText('Austin, TX 78701')).toBeVisible();
  await expect(button(page, 'Edit')).toBeHidden();
  // The pattern is a list with one entry, so a second redemption would fail the check as well.
  expect(redeemsOf(backend.patient('maria'))).toMatchObject([
    {
      shippingInfo: {
        phone: { number: '5125550123' },
        address: { streetName: '12 Main Street', city: 'Austin', state: 'TX', postCode: '78701', country: 'US' },
      },
    },
  ]);
});
