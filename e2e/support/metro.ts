import { setTimeout } from 'node:timers/promises';
import { stripVTControlCharacters } from 'node:util';
import { type BrowserApp, metroApp } from '../../local-backend/browserApp';

/** With `E2E_METRO=http://localhost:8081` the tests take the app from a running Metro server, not from `dist/`. */
export const METRO = process.env.E2E_METRO;

/** Sits out a restart of Metro. */
async function patiently<T>(ask: () => Promise<T>, tries = 60): Promise<T> {
  try {
    return await ask();
  } catch (error) {
    if (tries === 0) throw error;
    await setTimeout(1000);
    return patiently(ask, tries - 1);
  }
}

async function download(address: string | URL) {
  const answer = await fetch(address);
  const text = await answer.text();
  // Metro stumbles over an edit that comes while it bundles, and gets it right the next time.
  if (!answer.ok && text.includes('Got unexpected undefined')) throw new Error(text);
  return { ok: answer.ok, text };
}

/** One script in production mode, with all that would load late: no edit reaches a page that is under test. */
export async function bundleFrom(metro: string, entry?: string) {
  const { text: page } = await patiently(() => download(metro));
  const address = new URL(/src="([^"]+\.bundle[^"]*)"/.exec(page)![1].replaceAll('&amp;', '&'), metro);
  if (entry) address.pathname = `/${entry}.bundle`;
  for (const setting of ['dev', 'hot', 'lazy', 'minify']) address.searchParams.set(setting, 'false');
  const { ok, text: script } = await patiently(() => download(address));
  if (!ok) throw new Error(`The app doesn't bundle:\n${stripVTControlCharacters(JSON.parse(script).message)}`);
  return { page, script };
}

/** The app as Metro bundles it at this moment. */
export async function snapshotOf(metro: string): Promise<BrowserApp> {
  const { page, script } = await bundleFrom(metro);
  const files = metroApp(metro);
  return async (address) => {
    if (['/', '/app'].includes(address.pathname))
      return new Response(page, { headers: { 'content-type': 'text/html' } });
    if (!address.pathname.endsWith('.bundle')) return patiently(() => files(address));
    return new Response(script, { headers: { 'content-type': 'text/javascript; charset=utf-8' } });
  };
}
