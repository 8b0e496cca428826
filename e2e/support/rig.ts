import { setTimeout } from 'node:timers/promises';
import { type BrowserContext, test as base, type CDPSession, expect, type Page } from '@playwright/test';
import { createLocalBackend, type LocalBackend } from '../../local-backend/app';
import { type BrowserApp, exportedApp } from '../../local-backend/browserApp';
import { listen } from '../../local-backend/listen';
import type { Patient } from '../../local-backend/patients';
import { beginTheDay, TIME_ZONE } from './calendar';
import { METRO, snapshotOf } from './metro';
import { tellOfUntitledDialogs, UNTITLED } from './titles';
import { actUnhurriedly } from './unhurried';
import { watchRequests } from './waits';

/** It runs in the test's own process: what its domains remember can be read and set directly. */
export interface Backend extends LocalBackend {
  url: string;
  patient(username: string): Patient;
  /** Makes a move of the care team, as its button beside the phone does. Gives the move's answer. */
  move(name: string, chosen?: { patient?: string; text?: string }): Promise<string>;
}

interface OfWorker {
  browserApp: BrowserApp;
  setDate(context: BrowserContext): Promise<void>;
}

const inTime = (work: Promise<unknown>) =>
  Promise.race([work.then(() => true), setTimeout(3000, false)]).catch(() => false);

/** Why a page that has failed a test answers nothing, if so. */
async function hangOf(page: Page, debuggerOf: CDPSession) {
  if (await inTime(page.evaluate(() => true))) return undefined;
  const isRunning = await inTime(debuggerOf.send('Performance.getMetrics'));
  return isRunning ? 'The page hangs in a loop' : 'The page waits for the answer to a question, or the browser hangs';
}

/** Every test has a new back end on a port of its own, which also serves the app. */
export const test = base.extend<{ backend: Backend }, OfWorker>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from this pattern what a fixture needs
  setDate: [({}, use) => use(beginTheDay()), { scope: 'worker', auto: true }],
  timezoneId: TIME_ZONE,

  browserApp: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from this pattern what a fixture needs
    async ({}, use) => use(METRO ? await snapshotOf(METRO) : exportedApp(process.env.APP_DIST ?? 'dist')),
    { scope: 'worker', timeout: 300_000 },
  ],

  backend: async ({ browserApp }, use) => {
    const backend = createLocalBackend();
    const { url, close } = await listen(backend, { app: browserApp });
    await use({
      ...backend,
      url,
      patient(username) {
        const patient = backend.services.patients.find((each) => each.username === username);
        if (!patient) throw new Error(`There is no patient ${username}`);
        return patient;
      },
      async move(name, chosen = {}) {
        const answer = await fetch(`${url}/local/moves/${name}`, { method: 'POST', body: JSON.stringify(chosen) });
        if (!answer.ok) throw new Error(`${name}: ${await answer.text()}`);
        return answer.text();
      },
    });
    close();
  },

  baseURL: ({ backend }, use) => use(backend.url),

  // Where the app throws, a test fails at some later step: this says why.
  page: async ({ page, setDate }, use, testInfo) => {
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
    const lines: string[] = [];
    page.on('console', (message) => (message.type() === 'error' ? errors : lines).push(message.text()));
    page.on('crash', () => errors.push('The page has crashed'));
    watchRequests(page);
    await setDate(page.context());
    await actUnhurriedly(page);
    await page.addInitScript(tellOfUntitledDialogs, UNTITLED);
    // Else the home tab asks for them. A real grant would refuse every other permission along with it.
    await page.addInitScript(() => {
      if ('Notification' in window)
        Object.defineProperty(Notification, 'permission', { value: 'granted', configurable: true });
    });
    const debuggerOf = await page.context().newCDPSession(page);
    await use(page);
    const hasFailed = testInfo.status !== testInfo.expectedStatus;
    const hang = hasFailed && (await hangOf(page, debuggerOf));
    if (hang) errors.push(hang, ...lines.slice(-30));
    if (hasFailed && errors.length > 0) {
      console.error(`Errors in the page:\n${[...new Set(errors)].map((text) => text.slice(0, 600)).join('\n')}`);
    }
    expect(errors.filter((text) => text.startsWith(UNTITLED))).toEqual([]);
  },
});
