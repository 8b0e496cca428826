/*
 * Checks what a patient can do from the profile and settings screens: sign out, and change the
 * language, the weight unit, the text size and the layout. Each test signs in for itself, makes
 * its change through the page, and then looks at another screen or loads the app again to see that
 * the change reached further than the control that was clicked. Two tests also steer the network,
 * by holding back an answer or going off line, to fix the order of events.
 */
import type { Route } from '@playwright/test';
import {
  button,
  expect,
  goBack,
  goOffline,
  heading,
  openProfileTab,
  openRoute,
  restart,
  signIn,
  signInNext,
  signOut,
  test,
  untilAnswered,
} from './support';

test('whoever signs out is out at once, and the late answer leaves the next patient alone', async ({ page }) => {
  await signIn(page);
  // Resolves with the route once the sign-out request is made. That request then hangs until
  // `continue` is called, which leaves time for the next patient to sign in.
  const logout = new Promise<Route>((hold) => page.route('**/auth/logout', hold));
  await signOut(page);
  await signInNext(page, 'james');
  await openProfileTab(page);
  await expect(page.getByTestId('ID_PROFILE_USER')).toContainText('James Carter');

  // The wait for the response is set up before the request is let go, so a quick answer can't slip
  // past it.
  await Promise.all([page.waitForResponse(/auth\/logout/), (await logout).continue()]);
  // The reload shows that the late answer left the stored session alone too, not just the screen.
  await page.reload();
  await openProfileTab(page);
  await expect(page.getByTestId('ID_PROFILE_USER')).toContainText('James Carter');
});

test('the whole app speaks the chosen language, its dates too, and the programme knows', async ({ page }) => {
  await signIn(page);
  await openProfileTab(page);
  // By way of its tutorial, which begins at the top of the list.
  await button(page, 'Onboarding Tutorials').click();
  await page.getByRole('button', { name: /Start.*Language|Language.*Start/ }).click();
  await expect(page.getByText('Welcome to the tutorial!')).toBeVisible();
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeInViewport({ ratio: 1 });
  await button(page, 'Languages').click();
  await button(page, 'Español').click();
  // Off line the new start would end in the browser's own error.
  await goOffline(page);
  await button(page, 'Yes').click();
  await expect(page.getByRole('alertdialog')).toHaveText(/Please check your network connection/);
  await button(page, 'OK').click();
  await page.context().setOffline(false);
  await button(page, 'Español').click();
  // Listening starts before the click, since the request may go out at once. A request without a
  // body has null as its post data, which counts as no match.
  const told = page.waitForRequest((request) => request.postData()?.includes('"appLanguage":"SP"') ?? false);
  await button(page, 'Yes').click();
  await told;

  await expect(page.getByRole('tab', { name: 'LA_HEALTH' })).toContainText('Salud');
  await openProfileTab(page);
  await page.getByTestId('ID_PROFILE_USER').click();
  await expect(heading(page, 'Perfil del usuario')).toBeVisible();
  await expect(page.getByText('ABR 12, 1961')).toBeVisible();
});

test('weights show in the chosen unit', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  // A locator looks the element up anew at each use, so it still works after the trip to the unit
  // settings.
  const weight = page.getByTestId('ID_HEALTH_HS_SUMMARY');
  await expect(weight).toContainText('lbs');

  await openProfileTab(page);
  await button(page, 'Unit Preferences').click();
  await page.getByRole('radio', { name: 'kg (Kilogram)' }).click();
  await expect(page.getByRole('radio', { name: 'lbs (Pound)' })).not.toBeChecked();
  await goBack(page);
  await page.getByTestId('ID_HEALTH').click();
  await expect(weight).toContainText('kg');
});

test('larger texts and the simpler layout last until they are changed back', async ({ page }) => {
  await signIn(page, { username: 'ruth' });
  await button(page, 'Font Size').click();
  const slider = page.getByRole('slider', { name: 'Font Size' });
  await expect(slider).toHaveAttribute('aria-valuenow', '1');
  const { width, height } = (await slider.boundingBox())!;
  // Five pixels inside the right edge still hits the slider, and picks its largest size.
  await slider.click({ position: { x: width - 5, y: height / 2 } });
  await expect(heading(page, 'Font Size')).toHaveCSS('font-size', '24px');

  await page.getByRole('switch', { name: 'Ease Mode' }).click();
  await expect(page.getByRole('tab')).toHaveCount(3);
  await expect(page.getByRole('tab').first()).toHaveText('Home');

  // The programme's record names the usual layout, and arrives after the simple one has opened again.
  await Promise.all([page.waitForResponse(/app-functions/), page.reload()]);
  await untilAnswered(page);
  await expect(page.getByRole('tab')).toHaveCount(4);
  await openRoute(page, 'FontSize');
  await page.getByRole('switch', { name: 'Ease Mode', checked: true }).click();
  await expect(page.getByRole('tab')).toHaveCount(4);
  await openRoute(page, 'FontSize');
  await expect(page.getByRole('switch', { name: 'Ease Mode' })).not.toBeChecked();

  // The size must survive a restart and show on a screen other than the one where it was set.
  await restart(page);
  await openProfileTab(page);
  await expect(heading(page, 'Profile')).toHaveCSS('font-size', '24px');
});
