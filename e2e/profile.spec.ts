/*
 * Drives the profile area of the app in a browser: the picture, insurance cards, supply orders,
 * reminder switches, help pages and the layout in very large text. Each test signs in for itself
 * and works through visible roles and names. Where the screen alone proves too little, a test
 * looks at what the local back end holds or at the request that was sent. Faults, holds and moves
 * change the back end's behaviour during a test, so they have to be set before the tap that is
 * meant to meet them.
 */
import type { Page } from '@playwright/test';
import { customizationOf } from '../local-backend/domains/customization';
import { ordersOf } from '../local-backend/domains/orders';
import {
  button,
  expect,
  expectPassing,
  goBack,
  goOffline,
  heading,
  openProfileTab,
  openRoute,
  pickFromAlbum,
  shoot,
  signIn,
  test,
  withOlderBackEnd,
} from './support';
import { withTextSize } from './support/textSize';

/**
 * The exact match matters because Playwright otherwise takes a name as a part of the label, so
 * that "Name" could also find a longer label with that word in it.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** Width and height of the last picture drawn in this place, as its file has them. */
const sizeOfPicture = (place: ReturnType<Page['locator']>) =>
  place.evaluate((element) => {
    // Without a picture this gives undefined, and a picture that has not loaded yet measures 0 by
    // 0. Callers therefore poll until the real size appears.
    const picture = [...element.querySelectorAll('img')].at(-1);
    return picture && [picture.naturalWidth, picture.naturalHeight];
  });

test('a profile picture goes from camera or album to the back end, and comes back from there', async ({
  page,
  context,
  backend,
}) => {
  await context.grantPermissions(['camera']);
  await signIn(page);
  await openProfileTab(page);
  await page.getByTestId('ID_PROFILE_USER').click();
  const picture = button(page, 'Profile picture');
  await picture.click();
  await pickFromAlbum(page, 'salad');
  await expect(heading(page, 'Preview')).toBeVisible();
  await button(page, 'Retake').click();
  await shoot(page);

  // The fault is used up by one upload: the first Apply is refused and must leave the preview
  // open, and the second one goes through.
  backend.services.faults.add({ kind: 'refuse', path: 'file-manager/upload', times: 1 });
  // Waiting for the response starts together with the tap, so a quick answer cannot be missed.
  // Without this wait the next check could pass before the refusal has even arrived.
  await Promise.all([page.waitForResponse(/file-manager\/upload/), button(page, 'Apply').click()]);
  await expect(heading(page, 'Preview')).toBeVisible();
  await button(page, 'Apply').click();
  await expect(heading(page, 'Preview')).toBeHidden();
  // The upload and the loading of the new picture take their time after the preview has closed,
  // hence the poll.
  await expect.poll(() => sizeOfPicture(picture)).toEqual([600, 600]);

  await goBack(page);
  await expect.poll(() => sizeOfPicture(page.getByTestId('ID_PROFILE_USER'))).toEqual([600, 600]);

  await button(page, 'Clear App Storage').click();
  // The pattern wants a first digit from 1 to 9, so it waits past "0 KB" and reads a real size
  // such as "12.5 KB". The same text must come back in the message about the cleared cache.
  const size = await page.getByText(/^[1-9][\d.]* KB$/).textContent();
  await expectPassing(page, `${size} of cache has been cleared.`, () => button(page, 'Clear').click());
  await goBack(page);
  await button(page, 'Clear App Storage').click();
  await expect(page.getByText('0 KB', { exact: true })).toBeVisible();
  await expect(button(page, 'Clear')).toBeDisabled();
});

test('both sides of an insurance card are sent upright, shown and removed', async ({ page, context }) => {
  await context.grantPermissions(['camera']);
  await withOlderBackEnd(page);
  await signIn(page);
  await openRoute(page, 'HealthRecords');
  await button(page, 'Upload Insurance Card').click();
  await shoot(page);
  // A double tap must not send the card twice, since a further copy would break the count of two
  // cards below.
  await button(page, 'Submit').dblclick();
  await button(page, 'Take picture of another side of your card').click();
  await pickFromAlbum(page, 'salad');
  await button(page, 'Submit').click();

  const cards = page.getByRole('button', { name: /^My Insurance Card \d/ });
  await expect(cards).toHaveCount(2);
  await expect(button(page, 'Add Another Picture')).toBeEnabled();
  const proportions = async (index: number) => {
    // As long as there is no picture, both numbers are undefined and the quotient is NaN. That
    // satisfies neither of the comparisons below, so the polls simply try again.
    const [width, height] = (await sizeOfPicture(cards.nth(index))) ?? [];
    return height / width;
  };
  // One decimal digit of precision accepts a difference below 0.05, so anything between about 1.55
  // and 1.65 passes. A card lying on its side would give a value below 1.
  await expect.poll(() => proportions(0)).toBeCloseTo(1.6, 1);
  await expect.poll(() => proportions(1)).toBeGreaterThan(1);

  // The loop values are the cards left after each removal: one, then none. Waiting for that count
  // keeps the next tap from hitting a card that is just going away.
  for (const left of [1, 0]) {
    await button(page, 'Remove').first().click();
    await button(page, 'Yes, please remove').click();
    await expect(cards).toHaveCount(left);
  }
  await expect(button(page, 'Upload Insurance Card')).toBeVisible();
});

test('an order is checked, refused, placed and remembered', async ({ page, backend, context }) => {
  // This list is fetched before anything is ordered and read again at the end, so the test relies
  // on it being the back end's live list and not a copy.
  const orders = ordersOf(backend.patient('maria'));
  // Submits the form, expects the reason in a dialog and closes it again, so that the form is free
  // for the next attempt.
  const refusedFor = async (reason: string) => {
    await button(page, 'Submit').click();
    await expect(page.getByRole('dialog')).toContainText(reason);
    await button(page, 'OK').click();
  };
  await signIn(page);
  await openProfileTab(page);
  await button(page, 'Order Supplies').click();
  await expect(page.getByText(/^Last order placed on/)).toBeVisible();
  await button(page, 'Next').click();
  await expect(field(page, 'Name')).toHaveValue('Maria Lopez');
  await refusedFor('Please input valid address');

  await field(page, 'Address').fill('12 Ma');
  await page.getByRole('button', { name: /^12 Main Street, Austin/ }).click();
  // The zip code is typed after a suggestion has filled in the address, and the dialog at the end
  // must show this typed value.
  await field(page, 'Zip code').fill('78702');
  await goOffline(page);
  await refusedFor('Please check your network connection');
  // The network has to be back before the next attempt, or that one would be refused for the
  // connection again instead of for the recent order.
  await context.setOffline(false);

  // The order arises in the back end while the form stays open, so the same Submit now meets a
  // different refusal. Once the orders have been aged, it is accepted.
  await backend.move('order-by-phone', { patient: 'maria' });
  await refusedFor('You’ve already placed an order in the past 30 days');

  await backend.move('age-orders', { patient: 'maria' });
  await button(page, 'Submit').click();
  await expect(heading(page, 'You’ve successfully placed an order.')).toBeVisible();
  // The newest order stands first, so the next line checks the address of the one just placed.
  expect(orders.map(({ status }) => status)).toEqual(['PROCESSING', 'REJECTED', 'PROCESSING', 'DELIVERED']);
  expect(orders[0].shipTo?.address).toMatchObject({ streetName: '12 Main Street', city: 'Austin', state: 'TX' });

  await button(page, 'Got it').click();
  await button(page, 'Place a new order').click();
  await expect(heading(page, 'You’ve already placed an order in the past 30 days.')).toBeVisible();
  await page.getByRole('button', { name: /^Last order placed on/ }).click();
  await expect(page.getByRole('dialog').getByText('Maria Lopez')).toHaveCount(3);
  await expect(page.getByRole('dialog')).toContainText('12 Main Street Austin TX 78702');
  await button(page, 'Close').first().click();
  await button(page, 'Got it').click();
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeVisible();
});

test('without a clinic, supplies come from the shop with a code', async ({ page, context }) => {
  // The test reads the clipboard back itself, which the browser allows only with this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await signIn(page, { username: 'selma' });
  await openProfileTab(page);
  await button(page, 'Order Supplies').click();
  await expectPassing(page, 'Code copied to clipboard', () => button(page, 'MEND42').click());
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('MEND42');
  // The wait for the new tab must begin no later than the tap, or a tab that opens quickly would
  // be missed.
  const [shop] = await Promise.all([context.waitForEvent('page'), button(page, 'Purchase Supplies').click()]);
  await expect(heading(shop, 'Lancets and test strips')).toBeVisible();
  expect(new URL(shop.url()).search).toBe('?utm_source=Halvora_Purchase&utm_medium=App&utm_campaign=General');
});

test('the reminder switches show what the back end has accepted', async ({ page, backend }) => {
  const toggle = (name: string) => page.getByRole('switch', { name: `${name} Reminders` });
  await signIn(page);
  await openProfileTab(page);
  await button(page, 'Notification Settings').click();

  // Two refusals for two taps: both switches must end up on again, as the checks below expect.
  backend.services.faults.add({ kind: 'refuse', path: 'app-functions', times: 2 });
  await toggle('Medication').click();
  await toggle('Education Article').click();
  // Holding the answer keeps the switch busy until release is called. Otherwise the busy state
  // could be over before the test looks at it.
  const release = backend.services.faults.hold('app-functions');
  await toggle('Measurement').click();
  await expect(toggle('Measurement')).toHaveAttribute('aria-busy', 'true');
  release();
  await expect(toggle('Measurement')).not.toBeChecked();
  await expect(toggle('Medication')).toBeChecked();
  await expect(toggle('Education Article')).toBeChecked();

  await page.getByRole('radio', { name: 'Monthly' }).click();
  // The tap does not wait for the setting to be stored, so the back end is asked until it has the
  // accepted changes: measurement off, medication still on, articles monthly.
  await expect
    .poll(() => customizationOf(backend.patient('maria')))
    .toMatchObject({ measurementReminder: false, medicationReminder: true, articlePushFrequency: 'MONTHLY' });
  await expect(page.getByRole('radio', { name: 'Monthly' })).toBeChecked();
});

test('help is at hand: manuals, answers, feedback and the care team', async ({ page }) => {
  await withOlderBackEnd(page);
  await signIn(page);
  await openProfileTab(page);
  await button(page, 'User Manuals').click();
  await button(page, 'Orlix Nara').click();
  await expect(heading(page, 'Weigh Yourself With the App')).toBeVisible();
  await goBack(page);
  await expect(heading(page, 'Orlix Nara')).toBeHidden();
  await goBack(page);

  await button(page, 'Frequently Asked Questions').click();
  await page.frameLocator('iframe').getByText('How do I get more strips?').click();
  await expect(heading(page, 'How do I get more strips?')).toBeVisible();
  await goBack(page);
  await expect(heading(page, 'FAQs')).toBeVisible();
  await goBack(page);

  await button(page, 'Feedback').click();
  await expect(button(page, 'Submit')).toBeDisabled();
  await page.getByRole('radio', { name: '3 / 5' }).click();
  // A second choice replaces the first, so the request below must carry a rating of 5 and not 3.
  await page.getByRole('radio', { name: '5 / 5' }).click();
  await page.getByRole('textbox').fill('Larger buttons, please');
  // The promise is left without await on purpose: listening starts before the tap, and the result
  // is collected after it. Requests without a body give null here, which counts as no match.
  const sent = page.waitForRequest((request) => request.postData()?.includes('createFeedback') ?? false);
  await button(page, 'Submit').click();
  expect((await sent).postDataJSON().variables).toMatchObject({ rating: 5, feedback: 'Larger buttons, please' });

  await openRoute(page, 'CareTeam');
  await expect(heading(page, 'Pelbrook Family Clinic Care Team')).toBeVisible();
  // Hidden elements with the same name are left out, because an expectation on a locator with
  // several matches fails.
  await expect(page.getByText('Daniel Ruiz').filter({ visible: true })).toBeVisible();
  await page.getByRole('button', { name: /^Support/ }).click();
  await expect(page.getByRole('dialog')).toContainText(/Call \(\d{3}\) \d{3}-\d{4}/);
});

test('in the largest text on a small screen a row keeps its pill, and the order form its city', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await withTextSize(page, 'EXTRA_LARGE');
  await signIn(page, { username: 'nora' });
  await button(page, 'Close').click();
  await button(page, 'Got it, I’ll Sign It Later').click();
  await button(page, 'Don’t show me again').click();
  await openProfileTab(page);
  // The number of pixels by which the content is wider than its box: content of 300 in a box of
  // 280 gives 20, and 0 means that all of it fits.
  const overhang = (element: Element) => element.scrollWidth - element.clientWidth;
  const row = page.getByRole('button', { name: /Consent Form/ }).filter({ hasText: 'Action needed' });
  await expect.poll(() => row.locator('> div').first().evaluate(overhang)).toBe(0);

  await openRoute(page, 'CreateNewOrder');
  await field(page, 'City').fill('Springfield');
  // Text that is too long for an input scrolls inside it, so the same measure also shows a city
  // that is cut off.
  await expect.poll(() => field(page, 'City').evaluate(overhang)).toBe(0);
});
