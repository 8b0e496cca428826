import { LOADING_SCREEN_TIME } from '../src/app/loadingTime.ts';
import { EMPTY_SCREEN, newPage, noteWhenUsable, type Rig, START_BUTTON, usableAt } from './browser.ts';
import { compare, report } from './report.ts';

/** Milliseconds from the request for the page. */
async function timeUntil(selector: string, address: string, ...phone: Parameters<typeof newPage>) {
  const page = await newPage(...phone);
  await page.addInitScript(noteWhenUsable(selector));
  await page.goto(address, { waitUntil: 'commit' });
  const time = await usableAt(page);
  await page.context().close();
  return time;
}

/** From the start to a home tab on which a signed-in patient can begin a reading, against the empty app's screen. */
export async function measureStart({ browser, app, empty, patient }: Rig) {
  const ours = async () => (await timeUntil(START_BUTTON, app, browser, patient)) - LOADING_SCREEN_TIME;
  const theirs = () => timeUntil(EMPTY_SCREEN, empty, browser);
  report(
    `A usable home tab in the browser, less the fixed ${LOADING_SCREEN_TIME} ms`,
    await compare(ours, theirs, 15),
    1.5,
  );
}
