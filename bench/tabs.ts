import type { Page } from '@playwright/test';
import { EMPTY_SCREEN, newPage, noteWhenUsable, type Rig, START_BUTTON, usableAt } from './browser.ts';
import { compare, report } from './report.ts';

/** A cheap phone's processor is so many times slower than this machine's. */
const SLOWNESS = 6;

/** What the app does by itself after its start is over by then. */
const QUIET_AFTER = 5000;
/** So is what a page on the way does. */
const SETTLED_AFTER = 1500;

const HEALTH_TAB = '[data-testid=ID_HEALTH]';
const PROFILE_TAB = '[data-testid=ID_SETTINGS]';
const PLUS = '[data-testid=ID_PLUS]';
const PRESSURES = '[data-testid=ID_HEALTH_BP_SUMMARY]';

interface Opening {
  /** What leads to the page before, from the home tab on. */
  way?: string[];
  tapped: string;
  /** An element of the page, and words in it. */
  shows: string;
  words?: string;
  aim?: number;
}

const EMPTY_PAGE = { tapped: EMPTY_SCREEN, shows: '[data-testid=page]' };

const PAGES: Record<string, Opening> = {
  'health tab': { tapped: HEALTH_TAB, shows: '[data-testid^=ID_HEALTH_][data-testid$=_SUMMARY]' },
  // It draws as many messages as fill a screen when they are short.
  chat: { tapped: '[data-testid=ID_HOME_CHAT]:has-text("Chat")', shows: '[data-testid=chat-message]', aim: 3 },
  question: { way: [HEALTH_TAB, PRESSURES, 'text=bpm'], tapped: 'text=Medication', shows: 'button', words: 'Not yet' },
  'list of readings': { way: [HEALTH_TAB], tapped: PRESSURES, shows: '[role=heading]', words: 'Measurements' },
  'start of a reading': {
    way: [PLUS],
    tapped: '[data-testid=ID_PLUS_BP]',
    shows: 'button',
    words: 'Cancel',
  },
  logbook: { way: [HEALTH_TAB], tapped: '[data-testid=ID_HEALTH_BG_LOGBOOK]', shows: '[data-testid=logbook] button' },
};

async function openAt(address: string, selector: string, ...phone: Parameters<typeof newPage>) {
  const page = await newPage(...phone);
  await page.goto(address);
  await page.locator(selector).first().waitFor();
  await page.waitForTimeout(QUIET_AFTER);
  return page;
}

/** Milliseconds from the tap to the frame that shows what it opens. */
async function timeToOpen(page: Page, { way = [], tapped, shows, words }: Opening) {
  for (const step of way) {
    await page.locator(step).last().click();
    await page.waitForTimeout(SETTLED_AFTER);
  }
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWNESS });
  await page.evaluate(
    `addEventListener('pointerup', ({ timeStamp }) => { window.tapped = timeStamp }, true); ${noteWhenUsable(shows, words)}; 0`,
  );
  await page.locator(tapped).last().click();
  const time = (await usableAt(page)) - (await page.evaluate<number>('window.tapped'));
  await page.context().close();
  return time;
}

export async function measurePages({ browser, app, empty, patient }: Rig) {
  const theirs = async () => timeToOpen(await openAt(empty, EMPTY_SCREEN, browser), EMPTY_PAGE);
  for (const [name, opening] of Object.entries(PAGES)) {
    const ours = async () => timeToOpen(await openAt(app, START_BUTTON, browser, patient), opening);
    report(
      `The first opening of the ${name} against an empty page, on a processor ${SLOWNESS} times slower`,
      await compare(ours, theirs, 5),
      opening.aim ?? 2.5,
    );
  }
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
