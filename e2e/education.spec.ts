import type { Page } from '@playwright/test';
import { ARTICLES } from '../local-backend/content/articles';
import { tipsOf } from '../local-backend/domains/tips';
import { button, expect, expectPassing, goBack, heading, measure, signIn, test, withOlderBackEnd } from './support';

const row = (page: Page, title: string) => page.getByRole('button', { name: title });

test('the tab pages to its last article, and one is saved, found again and unsaved', async ({ page, backend }) => {
  await signIn(page);
  await page.getByTestId('ID_EDUCATION').click();
  await expect(page.getByRole('link', { name: 'Build your plate' })).toBeAttached();
  await expect(async () => {
    await page.mouse.move(200, 600);
    await page.mouse.wheel(0, 900);
    await expect(row(page, 'Take care of your test strips')).toBeVisible({ timeout: 500 });
  }).toPass();
  for (const { name } of ARTICLES) await expect(row(page, name)).toHaveCount(1);

  await page.getByRole('tab', { name: 'Blood Pressure' }).click();
  await expect(row(page, 'Begin to walk')).toBeHidden();
  await row(page, 'Less salt, same taste').click();
  backend.faults.add({ kind: 'refuse', path: 'articles/save', times: 1 });
  await expectPassing(page, 'Something went wrong', () => button(page, 'Save').click());
  await button(page, 'Save').click();
  await expect(button(page, 'Saved')).toBeVisible();
  await goBack(page);

  await button(page, 'Saved Articles').click();
  await expect(row(page, 'Less salt, same taste')).toHaveCount(1);
  await button(page, 'Unsave').click();
  await expect(page.getByText('You haven’t saved any articles')).toBeVisible();
});

test('an article takes the height of its page, obeys the size buttons and hears no other frame', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('ID_EDUCATION').click();
  await page.getByRole('tab', { name: 'Blood Pressure' }).click();
  await row(page, 'How to measure your blood pressure at home').click();
  const frame = page.locator('iframe');
  const body = frame.contentFrame().locator('body');
  const spare = async () => Math.abs((await frame.boundingBox())!.height - (await body.boundingBox())!.height);
  await expect(frame).not.toHaveAttribute('sandbox', /allow-same-origin|allow-top-navigation/);
  await expect(frame).toHaveAttribute('sandbox', /allow-scripts/);
  await expect.poll(spare).toBeLessThan(2);

  await button(page, 'Font Size').click();
  await button(page, 'Larger text').click();
  await expect(body).toHaveCSS('font-size', '19.8px');
  await expect.poll(spare).toBeLessThan(2);

  await page.evaluate(
    () =>
      new Promise((delivered) => {
        addEventListener('message', () => requestAnimationFrame(() => setTimeout(delivered, 100)));
        postMessage('5000', '*');
      }),
  );
  expect(await spare()).toBeLessThan(2);

  await expect(heading(page, 'More Reads For You')).toBeAttached();
  await row(page, 'What the two numbers mean').click();
  await expect(body.getByRole('heading', { name: 'What the two numbers mean' })).toBeVisible();
  await body.getByRole('link').click();
  await expect(frame).toHaveAttribute('src', /platform=app/);
  await goBack(page);
  await expect(page.getByRole('tab', { name: 'Blood Pressure' })).toBeVisible();
});

test('on the older back end a blood pressure brings a tip, which can be saved', async ({ page, backend }) => {
  await withOlderBackEnd(page);
  await signIn(page);
  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByTestId('ID_HEALTH_BP_SUMMARY')).toContainText(/\d+\/\d+/);
  await page.getByTestId('ID_HOME').click();
  await measure(page, { bloodPressure: { systolic: 118, diastolic: 76, heartRate: 70 } });
  await button(page, 'Yes, I did').click();
  await button(page, 'Back to home page').click();

  await button(page, 'View more').click();
  await page.getByRole('checkbox', { name: 'Save' }).click();
  await button(page, 'Got it!').click();
  await expect(button(page, 'View more')).toBeHidden();
  await expect.poll(() => tipsOf(backend.patient('maria')).map(({ marked }) => marked)).toEqual([true, true, true]);

  await page.getByTestId('ID_EDUCATION').click();
  await button(page, 'Saved Articles').click();
  await row(page, 'Education Tips').click();
  await expect(button(page, 'View more')).toHaveCount(1);
});
