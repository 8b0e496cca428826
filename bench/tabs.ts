import type { Page } from '@playwright/test';
import { EMPTY_SCREEN, newPage, noteWhenUsable, type Rig, START_BUTTON, usableAt } from './browser.ts';
import { compare, report } from './report.ts';

/** A cheap phone's processor is so many times slower than this machine's. */
const SLOWNESS = 6;

/** What the app does by itself after its start is over by then. */
const QUIET_AFTER = 5000;

const HEALTH_TAB = '[data-testid=ID_HEALTH]';
const HEALTH_CARD = '[data-testid^=ID_HEALTH_][data-testid$=_SUMMARY]';
const PROFILE_TAB = '[data-testid=ID_SETTINGS]';
const EMPTY_PAGE = '[data-testid=page]';

async function openAt(address: string, selector: string, ...phone: Parameters<typeof newPage>) {
  const page = await newPage(...phone);
  await page.goto(address);
  await page.locator(selector).first().waitFor();
  await page.waitForTimeout(QUIET_AFTER);
  return page;
}

/** Milliseconds from the tap to the frame that shows what it opens. */
async function timeToOpen(page: Page, tapped: string, opened: string) {
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWNESS });
  await page.evaluate(
    `addEventListener('pointerup', ({ timeStamp }) => { window.tapped = timeStamp }, true); ${noteWhenUsable(opened)}; 0`,
  );
  await page.locator(tapped).click();
  const time = (await usableAt(page)) - (await page.evaluate<number>('window.tapped'));
  await page.context().close();
  return time;
}

export async function measureHealthTab({ browser, app, empty, patient }: Rig) {
  const ours = async () => timeToOpen(await openAt(app, START_BUTTON, browser, patient), HEALTH_TAB, HEALTH_CARD);
  const theirs = async () => timeToOpen(await openAt(empty, EMPTY_SCREEN, browser), EMPTY_SCREEN, EMPTY_PAGE);
  report(
    `The health tab's first opening against an empty page, on a processor ${SLOWNESS} times slower`,
    await compare(ours, theirs, 7),
    3.5,
  );
}

/** Milliseconds that the page's thread works in a minute in which nobody touches it. */
async function workInAMinute(page: Page) {
  const phone = await page.context().newCDPSession(page);
  await phone.send('Performance.enable');
  const worked = async () => {
    const { metrics } = await phone.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
  };
  const before = await worked();
  await page.waitForTimeout(60_000);
  return (await worked()) - before;
}

export async function measureCoveredHome({ browser, app, patient }: Rig) {
  const open = await openAt(app, START_BUTTON, browser, patient);
  const covered = await openAt(app, START_BUTTON, browser, patient);
  await covered.locator(PROFILE_TAB).click();
  await covered.waitForTimeout(QUIET_AFTER);
  const [ours, theirs] = [await workInAMinute(covered), await workInAMinute(open)];
  for (const page of [open, covered]) await page.context().close();
  report('What runs in a minute on a covered home tab against an open one', { ours, theirs }, 0.1);
}
