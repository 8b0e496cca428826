import { expect, type Page, type Request } from '@playwright/test';

/** What the page had queued is done by then, the effects of its last drawing too. */
export const untilIdle = (page: Page) =>
  page.evaluate(() => new Promise<void>((done) => requestIdleCallback(() => done(), { timeout: 1000 })));

const openRequests = new WeakMap<Page, Set<Request>>();

export function watchRequests(page: Page) {
  const open = new Set<Request>();
  openRequests.set(page, open);
  page.on('request', (request) => {
    // Players and the messaging service hold their requests open.
    if (request.resourceType() !== 'media' && !request.url().includes('/subscribe')) open.add(request);
  });
  page.on('requestfinished', (request) => open.delete(request));
  page.on('requestfailed', (request) => open.delete(request));
  page.on('domcontentloaded', () => open.clear());
}

/** The addresses whose answers the app waits for. */
export const askedBy = (page: Page) => [...(openRequests.get(page) ?? [])].map((request) => request.url());

/** The app has got all that it asked for, and asks nothing more because of it. */
export const untilAnswered = (page: Page) =>
  expect
    .poll(
      async () => {
        if (askedBy(page).length === 0) await untilIdle(page);
        return askedBy(page);
      },
      { intervals: [30] },
    )
    .toEqual([]);

/** A modal takes the focus when it has faded in, and gives it back when it has faded out. */
export async function untilModalsRest(page: Page) {
  await page.waitForFunction(() => {
    return document.querySelector('[aria-modal][aria-busy="true"]') === null;
  });
  await untilIdle(page);
}

/**
 * For words that go by themselves: on a busy machine they come and go between two looks of a test. The page watches
 * for them instead, from before their cause.
 */
export async function expectPassing(page: Page, words: string | RegExp, cause: () => Promise<unknown>) {
  const watch = await page.evaluateHandle((wanted) => {
    const says = (text: string) => (typeof wanted === 'string' ? text.includes(wanted) : wanted.test(text));
    const isShown = () => {
      const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
      for (let text = texts.nextNode(); text; text = texts.nextNode()) {
        if (says(text.nodeValue ?? '') && text.parentElement?.checkVisibility()) return true;
      }
      return false;
    };
    if (isShown()) throw new Error(`"${wanted}" shows before its cause`);
    const found = { hasShown: false };
    const observer = new MutationObserver(() => {
      found.hasShown = isShown();
      if (found.hasShown) observer.disconnect();
    });
    observer.observe(document.body, { subtree: true, childList: true, characterData: true });
    return found;
  }, words);
  await cause();
  await expect
    .poll(() => watch.evaluate(({ hasShown }) => hasShown), { message: `"${words}" shows`, intervals: [50] })
    .toBe(true);
}
