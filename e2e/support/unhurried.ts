import { setTimeout } from 'node:timers/promises';
import { expect, type Frame, type Locator, type Page } from '@playwright/test';
import { untilModalsRest } from './waits';

/** A little more than what the app takes for a double tap (`src/components/buttons/tapGuard.ts`). */
const PAUSE = 720;
const REACH = 32;
/** A little more than the longest gaps of `useLeadingEdge`: between the choices of one list, and on one button. */
const GAP = { anywhere: 110, sameControl: 1020 };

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

const TAPPING_KEYS = ['Enter', ' ', 'Space'];

/** When each locator was tapped last; under '', any. */
const lastTaps = new Map<string, number>();

function restOfGap(control: string) {
  const since = (name: string) => performance.now() - (lastTaps.get(name) ?? Number.NEGATIVE_INFINITY);
  return Math.max(0, GAP.anywhere - since(''), GAP.sameControl - since(control));
}

function noteTap(control: string) {
  for (const name of ['', control]) lastTaps.set(name, performance.now());
}

/** Playwright waits for a control to stand still in its frame, but not for the frame to have slid in. */
async function frameAtRest(control: Locator): Promise<Frame> {
  if (!String(control).includes('contentFrame()')) return control.page().mainFrame();
  const frame = (await (await control.first().elementHandle())?.ownerFrame())!;
  await (await frame.frameElement()).waitForElementState('stable');
  return frame;
}

/** Playwright scrolls a moving control to other places of its view, which can turn a carousel's page. */
async function untilStill(control: Locator) {
  const handle = await control.first().elementHandle();
  // One that is drawn anew meanwhile is found again by the click.
  await handle?.waitForElementState('stable').catch(() => {});
}

/** While a page or a pop-up leaves, its controls stand beside their namesakes. Playwright then refuses to act at all. */
async function whenAlone(control: Locator, act: () => Promise<void>) {
  try {
    await act();
  } catch (error) {
    if (!String(error).includes('strict mode violation')) throw error;
    await expect(control).toHaveCount(1);
    await act();
  }
}

const patched = new WeakSet<Locator>();

/**
 * Gives the locators a patient's pace, whatever the machine's.
 * - Two `click()`s are never one double tap: the first leaves its spot covered for a moment, and Playwright waits with
 *   a click on a covered spot. The two halves of a `dblclick()` and `page.mouse` stay as they are.
 * - Keys wait until no modal is about to move the focus.
 */
export async function actUnhurriedly(page: Page) {
  await page.context().addInitScript(watchTaps, { pause: PAUSE, reach: REACH });
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  if (patched.has(locators)) return;
  patched.add(locators);

  for (const name of ['click', 'dblclick', 'tap', 'check', 'uncheck'] as const) {
    const act = locators[name];
    locators[name] = async function (this: Locator, options?: { trial?: boolean }) {
      if (options?.trial) return act.call(this, options);
      await setTimeout(restOfGap(String(this)));
      const frame = await frameAtRest(this);
      await untilStill(this);
      await whenAlone(this, () => act.call(this, options));
      noteTap(String(this));
      // The click may have left the page.
      await frame.evaluate(() => dispatchEvent(new Event('rest-finger'))).catch(() => {});
    };
  }

  for (const name of ['fill', 'press', 'pressSequentially'] as const) {
    const act = locators[name];
    locators[name] = async function (this: Locator, keys: string, options?: object) {
      await this.first().waitFor({ state: 'attached' });
      await untilModalsRest(this.page());
      const taps = name === 'press' && TAPPING_KEYS.includes(keys);
      if (taps) await setTimeout(restOfGap(String(this)));
      await whenAlone(this, () => act.call(this, keys, options));
      if (taps) noteTap(String(this));
    };
  }
}
