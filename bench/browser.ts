import { readdirSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, sep } from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, chromium, type Page } from '@playwright/test';
import { getMimeType } from 'hono/utils/mime';
import { QUIET_CHROMIUM } from '../e2e/support/chromium.ts';
import { signIn } from '../e2e/support/steps.ts';
import { createLocalBackend } from '../local-backend/app.ts';
import { BUNDLED_HOST } from '../local-backend/browserApp.ts';
import { listen } from '../local-backend/listen.ts';
import { findChromium } from '../scripts/setup.mjs';

const PHONE = { viewport: { width: 390, height: 844 }, permissions: ['notifications'] };
export const START_BUTTON = '[data-testid*=HOME_START_]';
export const EMPTY_SCREEN = '[data-testid=loading]';

/** Serves a folder as a web server would: compressed beforehand. Its scripts call the back end at `host`. */
async function serve(folder: string, host: string) {
  const files = new Map<string, Buffer>();
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!statSync(join(folder, name)).isFile()) continue;
    const bytes = readFileSync(join(folder, name));
    const body = name.endsWith('.js') ? bytes.toString().replaceAll(BUNDLED_HOST, host) : bytes;
    files.set(`/${name.replaceAll(sep, '/')}`, gzipSync(body));
  }
  const server = createServer(({ url = '/' }, response) => {
    const path = url === '/' ? '/index.html' : decodeURIComponent(url.split('?')[0]);
    const headers = { 'Content-Type': getMimeType(path) ?? 'application/octet-stream', 'Content-Encoding': 'gzip' };
    if (files.has(path)) response.writeHead(200, headers).end(files.get(path));
    else response.writeHead(404).end();
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return { address: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() };
}

/** What the browser keeps of a patient who has used the app before. */
async function signedIn(browser: Browser, baseURL: string) {
  const context = await browser.newContext({ ...PHONE, baseURL });
  const page = await context.newPage();
  await signIn(page);
  await page.locator(START_BUTTON).first().waitFor();
  // Her readings and her plan arrive and are stored.
  await page.waitForTimeout(3000);
  const stored = {
    storageState: await context.storageState(),
    // Her session lives with the tab.
    session: await page.evaluate<string>('JSON.stringify(sessionStorage)'),
  };
  await context.close();
  return stored;
}

/**
 * The page's own clock tells when a frame is drawn in which a finger would hit the element that says `words`, or which
 * stands ready to slide in from the right. Text, as the page lacks what our compiler adds.
 */
export const noteWhenUsable = (selector: string, words = '') => `window.usable = new Promise((resolve) => {
  const isThere = (element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return x >= innerWidth || element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  };
  const matches = () => [...document.querySelectorAll('${selector}')].filter((each) => each.textContent.includes('${words}'));
  (function look() {
    if (matches().some(isThere)) setTimeout(() => resolve(performance.now()));
    else requestAnimationFrame(look);
  })();
  setTimeout(resolve, 30000);
})`;

/** The built app with a patient who has used it before, and the empty app, each at its address. */
export interface Rig {
  browser: Browser;
  app: string;
  empty: string;
  patient: Awaited<ReturnType<typeof signedIn>>;
}

export async function inBrowser(appFolder: string, emptyFolder: string, ...measures: ((rig: Rig) => Promise<void>)[]) {
  const backend = await listen(createLocalBackend());
  const { host } = new URL(backend.url);
  const [app, empty] = await Promise.all([serve(appFolder, host), serve(emptyFolder, host)]);
  const browser = await chromium.launch({ executablePath: findChromium(), args: QUIET_CHROMIUM });
  try {
    const patient = await signedIn(browser, app.address);
    for (const measure of measures) await measure({ browser, app: app.address, empty: empty.address, patient });
  } finally {
    await browser.close();
    for (const server of [app, empty, backend]) server.close();
  }
}

/** A page of a phone with nothing in its cache. */
export async function newPage(browser: Browser, { storageState, session = '{}' }: Partial<Rig['patient']> = {}) {
  const context = await browser.newContext({ ...PHONE, storageState });
  const page = await context.newPage();
  await page.addInitScript(`Object.assign(sessionStorage, ${session})`);
  return page;
}

/** When the element that `noteWhenUsable` looks for was there. */
export async function usableAt(page: Page) {
  const time = await page.evaluate<number | undefined>('window.usable');
  if (time === undefined) throw new Error(`Never usable: ${page.url()}`);
  return time;
}
