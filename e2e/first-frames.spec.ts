import type { Page } from '@playwright/test';
import { post } from '../local-backend/domains/chat/conversation';
import { articleLink, text } from '../local-backend/domains/chat/seed';
import { expect, goBack, signIn, test } from './support';

/** From where to where the elements reach as soon as any is visible, before a frame could show them. */
const firstDrawing = (page: Page, selector: string) =>
  page.evaluateHandle((wanted) => {
    const drawn = { top: Number.NaN, bottom: Number.NaN };
    new MutationObserver((_, observer) => {
      const elements = [...document.querySelectorAll(wanted)].filter((element) => element.checkVisibility());
      const places = elements.map((element) => element.getBoundingClientRect());
      if (places.length === 0) return;
      observer.disconnect();
      drawn.top = Math.min(...places.map(({ top }) => top));
      drawn.bottom = Math.max(...places.map(({ bottom }) => bottom));
    }).observe(document.body, { subtree: true, childList: true, attributes: true });
    return drawn;
  }, selector);

test('the health tab fills the screen at once without blood sugar and blood pressure', async ({ page }) => {
  await signIn(page, { username: 'henry' });
  const drawn = await firstDrawing(page, '[data-testid^=ID_HEALTH_]');
  await page.getByTestId('ID_HEALTH').click();
  await expect(page.getByTestId('ID_HEALTH_FOOD_LOG_SUMMARY')).toBeVisible();
  const tabs = (await page.getByTestId('ID_HEALTH').boundingBox())!;
  expect((await drawn.jsonValue()).bottom).toBeGreaterThan(tabs.y);
});

test('short messages fill the chat at once when the patient returns to it', async ({ page, backend }) => {
  const james = backend.patient('james');
  const say = (payload: object) => post(james, { publisher: james.memberId, userRole: 'patient', ...payload });
  for (let count = 0; count < 20; count += 1) say(text('Yes'));
  say(articleLink('', 'ten-minutes-after-meals'));
  for (let count = 0; count < 6; count += 1) say(text('Yes'));
  await signIn(page, { username: 'james' });
  await page.getByRole('button').filter({ hasText: 'Chat with us' }).click();
  const list = page.getByRole('log');
  await list.getByRole('link', { name: 'Ten minutes after a meal' }).last().click();
  await expect(list).toHaveCount(0);

  const drawn = await firstDrawing(page, '[data-testid=chat-message]');
  await goBack(page);
  const { y } = (await list.boundingBox())!;
  const padding = 8;
  expect((await drawn.jsonValue()).top).toBeLessThanOrEqual(y + padding);
});
