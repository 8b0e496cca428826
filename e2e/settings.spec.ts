import { expect, type Page, test } from '@playwright/test';
import { signIn } from './support';

const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function openProfileTab(page: Page) {
  await page.getByTestId('ID_SETTINGS').click();
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeVisible();
}

async function signOut(page: Page) {
  await openProfileTab(page);
  await page.getByTestId('ID_PROFILE_USER').click();
  await page.getByTestId('ID_BTN_LOGOUT').click();
  await button(page, 'Logout').click();
}

interface Fiber {
  return: Fiber;
  memoizedProps: { navigation?: { navigate?(route: string): void } } | null;
}

/** No row of the app leads to some pages: messages of the programme do, which name their route. */
const openRoute = (page: Page, route: string) =>
  page.getByRole('tablist').evaluate((element, name) => {
    const key = Object.keys(element).find((each) => each.startsWith('__reactFiber$'));
    let fiber = element[key as keyof typeof element] as unknown as Fiber;
    while (!fiber.memoizedProps?.navigation?.navigate) fiber = fiber.return;
    fiber.memoizedProps.navigation.navigate(name);
  }, route);

test('whoever signs out is out at once, and the late answer leaves the next patient alone', async ({ page }) => {
  await signIn(page);
  await page.request.post('/local/faults', {
    data: { kind: 'delay', path: 'auth/logout', milliseconds: 6000, times: 1 },
  });
  const lateAnswer = page.waitForResponse(/auth\/logout/);
  await signOut(page);
  await page.getByTestId('ID_WT_LOGIN').click({ timeout: 2000 });

  await page.getByTestId('ID_EDIT_USER_NAME').fill('james');
  await page.getByTestId('ID_EDIT_PW').fill('halvora-demo');
  await page.getByRole('checkbox').click();
  await page.getByTestId('ID_BTN_LOGIN').click();
  await openProfileTab(page);
  await expect(page.getByTestId('ID_PROFILE_USER')).toContainText('James Carter');

  await lateAnswer;
  await page.reload();
  await openProfileTab(page);
  await expect(page.getByTestId('ID_PROFILE_USER')).toContainText('James Carter');
});

test('the whole app speaks the chosen language, its dates too, and the programme knows', async ({ page }) => {
  await signIn(page);
  await openProfileTab(page);
  await button(page, 'Languages').click();
  await button(page, 'Español').click();
  const told = page.waitForRequest((request) => request.postData()?.includes('"appLanguage":"SP"') ?? false);
  await button(page, 'Yes').click();
  await told;

  await expect(page.getByRole('tab', { name: 'LA_HEALTH' })).toContainText('Salud', { timeout: 15_000 });
  await openProfileTab(page);
  await page.getByTestId('ID_PROFILE_USER').click();
  await expect(heading(page, 'Perfil del usuario')).toBeVisible();
  await expect(page.getByText('ABR 12, 1961')).toBeVisible();
});

test('weights show in the chosen unit', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  const weight = page.getByTestId('ID_HEALTH_HS_SUMMARY');
  await expect(weight).toContainText('lbs');

  await openProfileTab(page);
  await button(page, 'Unit Preferences').click();
  await page.getByRole('radio', { name: 'kg (Kilogram)' }).click();
  await expect(page.getByRole('radio', { name: 'lbs (Pound)' })).not.toBeChecked();
  await page.getByLabel('Go back').click();
  await page.getByTestId('ID_HEALTH').click();
  await expect(weight).toContainText('kg');
});

test('larger texts and the simpler layout last until they are changed back', async ({ page }) => {
  await signIn(page);
  await openRoute(page, 'FontSize');
  const slider = page.getByRole('slider', { name: 'Font Size' });
  await expect(slider).toHaveAttribute('aria-valuenow', '1');
  const { width, height } = (await slider.boundingBox())!;
  await slider.click({ position: { x: width - 5, y: height / 2 } });
  await expect(heading(page, 'Font Size')).toHaveCSS('font-size', '24px');

  await page.getByRole('switch', { name: 'Ease Mode' }).click();
  await expect(page.getByRole('tab')).toHaveCount(3);
  await expect(page.getByRole('tab').first()).toHaveText('Home');
  await openRoute(page, 'FontSize');
  await page.getByRole('switch', { name: 'Ease Mode', checked: true }).click();
  await expect(page.getByRole('tab')).toHaveCount(4);

  await page.reload();
  await openProfileTab(page);
  await expect(heading(page, 'Profile')).toHaveCSS('font-size', '24px');
});
