import type { Page } from '@playwright/test';
import { DEMO_PASSWORD } from '../../local-backend/patients';
import type { BareRoute } from '../../src/navigation/routes';
import { button, expect, measure, openRoute, signIn, test, untilAnswered, withoutHints } from '../support';

/* Takes the README's pictures anew: docs/architecture.md has the command. */

async function take(page: Page, name: string) {
  await untilAnswered(page);
  // What fades or slides in comes to rest.
  await page.waitForTimeout(1500);
  // Only testers see it.
  const helper = page.getByText('Triage Test Helper');
  await helper.evaluateAll((labels) => labels.map((each) => each.parentElement?.remove()));
  await page.screenshot({ path: `docs/pictures/${name}.png` });
}

const open = (route: BareRoute) => (page: Page) => openRoute(page, route);
const tap = (testId: string) => (page: Page) => page.getByTestId(testId).click();
const stay = async () => {};

/** Each picture with its patient, and the way to its page. */
const PICTURES: [string, string, (page: Page) => Promise<unknown>][] = [
  ['home', 'maria', stay],
  ['health', 'maria', tap('ID_HEALTH')],
  ['chart', 'maria', open('BpMeasurementList')],
  ['chat', 'maria', open('Chat')],
  ['plan', 'maria', open('MyCarePlan')],
  ['meals', 'maria', open('FoodDiary')],
  ['learn', 'maria', tap('ID_EDUCATION')],
  ['rewards', 'maria', open('MyPoints')],
  ['sensor', 'dana', open('CgmGlucosePage')],
  [
    'report',
    'rosa',
    (page) =>
      page
        .getByRole('dialog')
        .getByRole('button', { name: /report|view|check/i })
        .click(),
  ],
  ['first', 'paula', stay],
  ['visit', 'vera', stay],
  ['steps', 'walter', open('ExerciseList')],
  [
    'measure',
    'maria',
    async (page) => {
      await measure(page, 'healthy monitor');
      await page.evaluate(() => halvora?.speed(1));
      await page.waitForTimeout(8000);
    },
  ],
  [
    'triage',
    'maria',
    async (page) => {
      await measure(page, 'critically high');
      await expect(button(page, "I'm not on any")).toBeVisible();
    },
  ],
  [
    'result',
    'maria',
    async (page) => {
      await measure(page, 'healthy monitor');
      await button(page, 'Yes, I did').click();
      await expect(page.getByRole('dialog')).toBeVisible();
      await expect(page.getByRole('dialog')).toBeHidden();
    },
  ],
];

for (const [name, username, lead] of PICTURES) {
  test(name, async ({ page }) => {
    await signIn(page, { username });
    await lead(page);
    await take(page, name);
  });
}

test('start', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await withoutHints(page);
  await page.goto('/phone');
  const app = page.frameLocator('iframe');
  await app.getByTestId('ID_WT_LOGIN').click();
  await app.getByTestId('ID_TXT_SWITCH_PW').click();
  await app.getByTestId('ID_EDIT_USER_NAME').fill('maria');
  await app.getByTestId('ID_EDIT_PW').fill(DEMO_PASSWORD);
  await app.getByRole('checkbox').click();
  await app.getByTestId('ID_BTN_LOGIN').click();
  await expect(app.getByTestId('ID_HOME')).toBeVisible();
  await page.getByText('Visits', { exact: true }).click();
  await take(page, 'start');
});
