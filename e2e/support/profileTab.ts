import { expect, type Page } from '@playwright/test';

export async function openProfileTab(page: Page) {
  await page.getByTestId('ID_SETTINGS').click();
  await expect(page.getByTestId('ID_PROFILE_USER')).toBeVisible();
}

interface Fiber {
  return: Fiber;
  memoizedProps: { navigation?: { navigate?(route: string): void } } | null;
}

/** No row of the app leads to some pages: messages of the programme do, which name their route. */
export const openRoute = (page: Page, route: string) =>
  page.getByRole('tablist').evaluate((element, name) => {
    const key = Object.keys(element).find((each) => each.startsWith('__reactFiber$'));
    let fiber = element[key as keyof typeof element] as unknown as Fiber;
    while (!fiber.memoizedProps?.navigation?.navigate) fiber = fiber.return;
    fiber.memoizedProps.navigation.navigate(name);
  }, route);
