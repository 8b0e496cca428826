import type { Locator, Page } from '@playwright/test';

/** A little more than what the app takes for a double tap (`src/components/buttons/tapGuard.ts`). */
const PAUSE = 720;
const REACH = 32;

function watchTaps({ pause, reach }: { pause: number; reach: number }) {
  let last: { x: number; y: number } | undefined;
  addEventListener('pointerup', ({ clientX, clientY }) => (last = { x: clientX, y: clientY }), true);
  addEventListener('rest-finger', () => {
    if (!last) return;
    const finger = document.body.appendChild(document.createElement('div'));
    finger.dataset.resting = 'finger';
    finger.style.cssText = `position:fixed;z-index:99999;left:${last.x - reach}px;top:${last.y - reach}px;padding:${reach}px;border-radius:50%`;
    finger.animate([], pause).onfinish = () => finger.remove();
    last = undefined;
  });
}

const patched = new WeakSet<Locator>();

/**
 * Two `click()`s of a test are never one double tap: the first leaves its spot covered for a moment, and Playwright
 * waits with a click on a covered spot. Clicks elsewhere don't wait. `dblclick()` and `page.mouse` stay as they are.
 */
export async function tapUnhurriedly(page: Page) {
  await page.context().addInitScript(watchTaps, { pause: PAUSE, reach: REACH });
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  if (patched.has(locators)) return;
  patched.add(locators);
  for (const name of ['click', 'tap', 'check', 'uncheck'] as const) {
    const act = locators[name];
    locators[name] = async function (this: Locator, options?: object) {
      await act.call(this, options);
      // The click may have left the page.
      await this.page()
        .evaluate(() => dispatchEvent(new Event('rest-finger')))
        .catch(() => {});
    };
  }
}
