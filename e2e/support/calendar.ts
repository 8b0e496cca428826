import type { BrowserContext, Page } from '@playwright/test';

/** Far from midnight and from the end of a week or a month, in a zone whose days aren't those of UTC. */
const START = process.env.E2E_START ?? '2026-12-16T10:00';
export const TIME_ZONE = 'America/Chicago';

/** Only the date moves: timers and animations run as ever. */
function shiftDate(by: number) {
  const realNow = Date.now;
  Date.now = () => realNow() + by;
  globalThis.Date = new Proxy(Date, {
    construct: (real, values, made) => Reflect.construct(real, values.length > 0 ? values : [Date.now()], made),
  });
}

/**
 * Whenever the tests run, they and their back ends begin on the same morning, or at `E2E_START=2027-01-01T00:05`.
 * Gives what brings a browser to that time too.
 */
export function beginTheDay() {
  process.env.TZ = TIME_ZONE;
  const shift = Date.parse(START) - Date.now();
  shiftDate(shift);
  return async (context: BrowserContext) => void (await context.addInitScript(shiftDate, shift));
}

/** Sets the phone's clock ahead, for the running app and for those that are started later. */
export async function letPass(page: Page, milliseconds: number) {
  await page.context().addInitScript(shiftDate, milliseconds);
  await page.evaluate(shiftDate, milliseconds);
}
